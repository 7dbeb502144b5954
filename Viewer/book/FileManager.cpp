#include "Viewer/book/FileManager.h"

#include "DTO/book/DTOPage.h"
#include "Viewer/book/ProductMonitor.h"
#include "format/BrokerResolver.h"
#include "utility/FilePath.h"
#include "utility/Files.h"
#include "utility/PMEventController.h"

namespace pagemoor {

FileManager& FileManager::SharedInstance() {
    static FileManager manager;
    return manager;
}

bool FileManager::openFile(const std::string& path) {
    auto book = BrokerResolver::Load(path);
    if (!book) return false;
    auto name = path.rfind('/') + 1;
    folderPath = path.substr(0, name);
    fileName = path.substr(name);
    // Whoever hears of the book may ask for it.
    ProductMonitor::Get().setBook(book);
    emitBookChanged();
    return true;
}

void FileManager::emitBookChanged() {
    kiv::util::Ptr<DTOProduct> book = ProductMonitor::Get().getBook();
    if (!book) return;
    PMEventController::EmitBookChanged(book);
    // A book with its pages in files of their own has none in memory yet.
    if (auto pages = book->getPages(); !pages.empty()) PMEventController::EmitPageChanged(pages.front());
}

std::string FileManager::getAbsoluteFilePathForAuxFiles(const std::string& list) const {
    return folderPath + FilePath::getRelativeFilePathForAuxFiles(fileName, list);
}

std::string FileManager::getFilePathForPage(const DTOPage& page) const {
    using kiv::util::safeFileName;
    const std::string name = safeFileName(FilePath::getASCIIFileNameForPage(page.getName()));
    return FilePath::getFolderForPage(FilePath::getBookName(fileName), name) + "/" +
           safeFileName(page.getId()) + ".plist";
}

kiv::util::Ptr<DTO> FileManager::getById(const std::string& id) const {
    const auto& book = ProductMonitor::Get().getBook();
    return book ? book->find(id) : nullptr;
}

} // namespace pagemoor
