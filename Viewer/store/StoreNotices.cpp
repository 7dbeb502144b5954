#include "Viewer/store/StoreNotices.h"

#include "DTO/util/BookFolder.h"
#include "Viewer/book/Page.h"
#include "services/shared/NetworkStatusInterface.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

// --- Connection

BadConnectionWarning::BadConnectionWarning(Page& page, Ptr<DTOSprite> record)
    : Sprite(page, std::move(record)) {
    setVisibleAndTouchable(false);
}

Ptr<BadConnectionWarning> BadConnectionWarning::createWithDTO(Page& page, Ptr<DTOSprite> record) {
    return record ? make<BadConnectionWarning>(page, std::move(record)) : nullptr;
}

void BadConnectionWarning::hideAfter(float seconds) {
    scheduleOnce("good", seconds, [this](float) { setVisibleAndTouchable(false); });
}

void BadConnectionWarning::onConnectionWeaknessChanged(bool weak) {
    if (!NetworkStatusInterface::sharedInstance().isReachable()) return setVisibleAndTouchable(false);
    if (!weak) return hideAfter(10);
    unschedule("good");
    setVisibleAndTouchable(true);
}

void BadConnectionWarning::onConnectionWeaknessMonitoringFinished() { hideAfter(20); }

// --- Texts

StatusTexts::StatusTexts(const Page& page, const std::string& errorTextId, Ptr<PageItem> loadingText)
    : errorText(page.findItem(errorTextId)), loadingText(std::move(loadingText)) {
    if (errorText && !PageItem::areHiddenItemsRevealed()) errorText.get()->setVisibleAndTouchable(false);
}

void StatusTexts::showConnectionErrorText() {
    auto* text = errorText.get();
    if (errorShown || !text) return;
    errorShown = true;
    hideLoadingText();
    text->setVisibleAndTouchable(true);
    text->runBaseAction(engine::fadeIn(0.3f));
}

void StatusTexts::hideConnectionErrorText() {
    if (!errorShown) return;
    if (auto* text = errorText.get()) {
        text->runBaseAction(engine::fadeOut(0.3f));
        text->scheduleOnce("hide", 0.3f, [text](float) { text->setVisibleAndTouchable(false); });
    }
    errorText = nullptr;
}

void StatusTexts::hideLoadingText() {
    if (loadingText) loadingText->setVisibleAndTouchable(false);
}

// --- Images

std::string getPathInTitlesFolder(const std::string& titlesFolder, const std::string& file) {
    std::string path = titlesFolder + '/' + file;
    return resolveBookPath(path).empty() ? "" : path;
}

Ptr<Sprite> createSpriteWithImage(Page& page, const Ptr<DTOSprite>& templateRecord, const std::string& path,
                                  Ptr<engine::Sprite> image) {
    if (!templateRecord || path.empty()) return nullptr;
    const WritableFolderAccess reach;
    if (!image) image = PMResourceManager::spriteFromFileOrSpriteSheet(path);
    if (!image) return nullptr;
    auto record = cast<DTOSprite>(templateRecord->backup());
    record->setImagePath(path);
    return make<Sprite>(page, record, image);
}

} // namespace pagemoor
