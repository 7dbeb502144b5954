#include "Viewer/page/RecordingPage.h"

#include "Viewer/media/RecordingItem.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

RecordingPage::RecordingPage(Book& book, const Ptr<DTORecordingPage>& record)
    : BookPage(book, record), StoryRecorder(static_cast<BasePage&>(*this)) {
    Ptr<MicRecording> recording;
    if (record->getMicRecording())
        addPageItem(recording = make<MicRecording>(*this, record->getMicRecording()));
    initStory(recording, record->getPageSelector(), record->getTextStyle(),
              book.getDTO()->getInitialStoryPageIndex());
    if (getPageSelector()) addPageItem(getPageSelector());
    addNextButton(*record);
    addHint(*record);
}

void RecordingPage::addNextButton(const DTORecordingPage& record) {
    auto picture = [] { return PMResourceManager::spriteFromFileOrSpriteSheet("btnNext.png"); };
    auto look = picture();
    if (!look) return;
    auto button = make<engine::MenuItem>(look, picture(), [this] { StoryRecorder::callbackNextPage(); });
    Point place{float(record.getNextPositionX()), float(record.getNextPositionY())};
    if (auto text = record.getTextStyle()) {
        constexpr float besideText = 50;
        if (place.x == 0) place.x = float(text->getPositionX()) + float(text->getWidth()) + besideText;
        if (place.y == 0) place.y = float(text->getPositionY()) + float(text->getHeight());
    }
    button->setPosition(place);
    getMenu().addChild(button);
}

void RecordingPage::addHint(const DTORecordingPage& record) {
    const std::string language = getBook().getLanguage();
    hintImage = PMResourceManager::spriteFromFileOrSpriteSheet(language == "PT-BR"   ? "ouvir.png"
                                                               : language == "ES-MX" ? "escuchat.png"
                                                                                     : "hear.png");
    if (!hintImage) return;
    hintImage->setVisible(false);
    hintImage->setPosition({float(record.getHintPlayPositionX()), float(record.getHintPlayPositionY())});
    getItemContainer(*this).addChild(hintImage);
}

void RecordingPage::onEnterTransitionDidFinish() {
    BookPage::onEnterTransitionDidFinish();
    goToPage(getStoryPage());
}

void RecordingPage::goToPage(int pageIndex) {
    if (!showPage(pageIndex, getItemContainer(*this)) || !hintImage) return;
    hintImage->setVisible(MicRecording::hasAlreadyRecorded(getBook().findRecordingFileName(pageIndex)));
}

bool RecordingPage::isLastPage(int pageIndex) const {
    const int last = getBook().getDTO()->getLastStoryIndex();
    return last != -1 && pageIndex + 1 >= last;
}

} // namespace pagemoor
