#include "desktop/Conversion.h"

#include "DTO/book/DTOFilePathPage.h"
#include "DTO/util/FilePath.h"
#include "Viewer/book/PMProductConversion.h"
#include "Viewer/book/ProductManager.h"
#include "format/BrokerResolver.h"
#include "utility/Log.h"

#include <iostream>
#include <set>
#include <stdexcept>

namespace desktop {

using pagemoor::BrokerResolver;
using pagemoor::FilePath;
using pagemoor::ProductManager;

namespace {

/// Writes the open book into a folder.
class BookWriter {
public:
    explicit BookWriter(std::filesystem::path folder) : folder(std::move(folder)) {}

    /// Writes a page into a file of its own. Does nothing if the page is stored in the book file, or if it is
    /// already written.
    void savePage(int index) {
        const auto& book = ProductManager::sharedInstance().getBook()->getDTO();
        auto entry = book->getFilePathPage(index);
        if (!entry || !savedPages.insert(index).second) return;
        // A page with an absolute path remains in its old file.
        std::filesystem::path path = entry->getFilePathPage();
        if (auto page = path.is_absolute() ? nullptr : book->getDtoPage(index))
            allWritten = BrokerResolver::SavePage(page.get(), folder / path) && allWritten;
    }
    /// Writes the book file and all pages that are not written yet. Returns the path of the book file.
    std::string save() {
        const auto& book = ProductManager::sharedInstance().getBook()->getDTO();
        for (int i = 0; i < book->getFilePathsPagesSize(); ++i) savePage(i);
        const std::string file = folder / "book.plist";
        if (!BrokerResolver::Save(book.get(), file) || !allWritten)
            throw std::runtime_error("the file " + file + " cannot be written");
        return file;
    }

private:
    const std::filesystem::path folder;
    std::set<int> savedPages;
    bool allWritten = true;
};

struct Conversion : pagemoor::PMEventListener {
    /// Converts the open book. Returns false if it already has the newest format.
    bool run(SimulatedDevice& device) {
        if (!pagemoor::PMProductConversion::conversion(device.getApp().getBookFile())) return false;
        while (!done) device.runFrame();
        return true;
    }
    void onBookConversionDidFinish() override { done = true; }

private:
    bool done = false;
};

struct SavingConversion : Conversion {
    explicit SavingConversion(BookWriter& copy) : copy(copy) {}
    /// If the page has a file of its own, writes the converted page immediately, because the page may be
    /// removed from memory when other pages open.
    void onPageConversionDidFinish(int index, std::string) override {
        copy.savePage(index);
        pages.insert(index);
        const int count = ProductManager::sharedInstance().getBook()->getPageCount();
        std::cout << "Page " << index << " was converted. The last page has the number " << count - 1
                  << std::endl;
    }

    BookWriter& copy;
    std::set<int> pages; ///< the indices of all converted pages
};

} // namespace

std::string convertBookToNewestFormat(SimulatedDevice& device, const std::filesystem::path& folder) {
    BookWriter copy(folder);
    SavingConversion conversion(copy);
    if (!conversion.run(device)) return {};
    if (conversion.pages.empty()) throw std::runtime_error("the book has no page that can be shown");
    const auto& book = ProductManager::sharedInstance().getBook()->getDTO();
    for (int i = 0; i < book->getPagesSize(); ++i) {
        if (conversion.pages.contains(i)) continue;
        const auto entry = book->getFilePathPage(i);
        kiv::util::log::Log::WriteError(
            (entry ? entry->getFilePathPage() : "Page " + std::to_string(i)) +
            " was not converted, because the page is missing, is damaged or has an unknown class");
    }
    book->reportUnreadablePages();
    // If an earlier conversion has saved a list that the book does not contain any more, the converted book
    // would load this list.
    for (const char* list : FilePath::allLists)
        std::filesystem::remove(folder / FilePath::getRelativeFilePathForAuxFiles("book.plist", list));
    return copy.save();
}

bool convertBookForDesignMode(SimulatedDevice& device) {
    App& app = device.getApp();
    const std::string file = app.getBookFile();
    if (!app.isInDesignMode() || file.empty() || BrokerResolver::getProductVersion(file) > 1) return false;
    if (!Conversion().run(device)) return false;
    // Waits until the last converted page is completely open.
    while (ProductManager::sharedInstance().getBook()->isChangingPage()) device.runFrame();
    app.showPage(0);
    return true;
}

std::string saveBookIfChanged(const std::filesystem::path& folder) {
    const auto* book = ProductManager::sharedInstance().getBook();
    for (int i = 0; book && i < book->getPageCount(); ++i)
        if (auto page = book->getDTO()->getDtoPage(i); page && page->getNeedToBeSaved())
            return BookWriter(folder).save();
    return {};
}

} // namespace desktop
