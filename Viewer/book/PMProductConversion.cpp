#include "Viewer/book/PMProductConversion.h"

#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "format/BrokerResolver.h"

namespace pagemoor {

namespace {
constexpr int newestVersion = 4;
}

bool PMProductConversion::isToConvert(const std::string& path) {
    return BrokerResolver::getProductVersion(path) < newestVersion;
}

bool PMProductConversion::conversion(const std::string& path) {
    if (!isToConvert(path) || !ProductManager::sharedInstance().openFile(path)) return false;
    begin();
    return true;
}

void PMProductConversion::initializeConversion(const kiv::util::Ptr<DTOProduct>& book) {
    PMEventController::EmitBookChanged(book);
    begin();
}

/// A book opens on its first page, in a moment: that one is built in the new mode already.
void PMProductConversion::begin() {
    PMEventController::EmitBookConversionStarted(ProductManager::sharedInstance().getPageCount());
    PMEventController::EmitModeChanged(EMode::Conversion);
    count = 0;
}

void PMProductConversion::onPageConversionDidFinish(int index, const std::string& language) {
    PMEventController::EmitPageConversionDidFinish(index, language);
    count = 0;
    auto& manager = ProductManager::sharedInstance();
    if (index + 1 < manager.getPageCount()) return manager.goToPage(index + 1, false, false);

    if (const auto& book = ProductMonitor::Get().getBook()) book->setViewerVersion(newestVersion);
    PMEventController::EmitModeChanged(EMode::Design);
    PMEventController::EmitBookConversionDidFinish();
}

} // namespace pagemoor
