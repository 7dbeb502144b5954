#include "Viewer/page/RecordingPage.h"

#include "Viewer/media/RecordingItem.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

RecordingPage::RecordingPage(Book& book, const Ptr<DTORecordingPage>& description)
    : BookPage(book, description), StoryRecorder(static_cast<BasePage&>(*this)) {
    Ptr<MicRecording> recording;
    if (description->getMicRecording())
        addPageItem(recording = make<MicRecording>(*this, description->getMicRecording()));
    initStory(recording, description->getPageSelector(), description->getTextStyle(),
              book.getDTO()->getInitialStoryPageIndex());
    if (getPageSelector()) addPageItem(getPageSelector());
    addNextButton(*description);
    addHint(*description);
}

void RecordingPage::addNextButton(const DTORecordingPage& description) {
    auto picture = [] { return PMResourceManager::spriteFromFileOrSpriteSheet("btnNext.png"); };
    auto look = picture();
    if (!look) return;
    auto button = make<engine::MenuItem>(look, picture(), [this] { StoryRecorder::callbackNextPage(); });
    Point place{float(description.getNextPositionX()), float(description.getNextPositionY())};
    if (auto text = description.getTextStyle()) {
        constexpr float besideText = 50;
        if (place.x == 0) place.x = float(text->getPositionX()) + float(text->getWidth()) + besideText;
        if (place.y == 0) place.y = float(text->getPositionY()) + float(text->getHeight());
    }
    button->setPosition(place);
    getMenu().addChild(button);
}

void RecordingPage::addHint(const DTORecordingPage& description) {
    const std::string language = getBook().getLanguage();
    hintImage = PMResourceManager::spriteFromFileOrSpriteSheet(language == "PT-BR"   ? "ouvir.png"
                                                               : language == "ES-MX" ? "escuchat.png"
                                                                                     : "hear.png");
    if (!hintImage) return;
    hintImage->setVisible(false);
    hintImage->setPosition(
        {float(description.getHintPlayPositionX()), float(description.getHintPlayPositionY())});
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
