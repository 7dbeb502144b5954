#include "Viewer/media/PrintButtons.h"

#include "DTO/text/DTOTextDictionaryLang.h"
#include "Viewer/item/PageScreenshot.h"
#include "platform/android/Facades.h"
#include "services/preferences/SharedDataInterface.h"

namespace pagemoor {

namespace {

std::string getImagePath(const PageItem& button) {
    return button.getBook().getFilePathForRecording(lastScreenshotFile);
}

} // namespace

// --- Saving

void SavePrintButton::onButtonPressed() {
    constexpr float margin = 0.3f; // the seconds between an action of the book and the saving of the image
    auto record = getDTOAs<DTOSavePrintButton>();
    auto saving = engine::sequence({
        engine::createCallAction([this, record] { runActionById(record->getActionBeforeSave()); }),
        engine::delay(margin),
        engine::createCallAction([this] {
            if (savePageScreenshot(getPage(), getPrintRect()))
                GalleryInterface().saveImageOnGallery(getImagePath(*this),
                                                      *getBook().getTextDictionaryLang());
        }),
        engine::delay(record->getEstimatedTimeToSave() + margin),
        engine::createCallAction([this, record] { runActionById(record->getActionAfterSave()); }),
    });
    runUnstoppableAction(saving);
}

Rect SavePrintButton::getPrintRect() const {
    auto record = getDTOAs<DTOSavePrintButton>();
    const Rect part(record->getPrintAreaX(), record->getPrintAreaY(), record->getPrintAreaWidth(),
                    record->getPrintAreaHeight());
    if (part.size.isEmpty()) return getRectOnScreen(part);
    // Use the layers without the transforms of the page's camera and of the reader's zoom. Otherwise the
    // button would save another part of the screen than the book specifies.
    const engine::Node& viewLayer = *getPage().getCameraLayer().getParent();
    return viewLayer.getTransformToParent()(getPage().getItemContainer(*this).getTransformToParent()(part));
}

// --- Sharing and sending

void FacebookButton::onButtonPressed() {
    if (savePageScreenshot(getPage(), getPrintRect()))
        ImageToFacebook::postImageToFacebook(getImagePath(*this));
}

void SendPrintButton::onButtonPressed() {
    auto record = getDTOAs<DTOSendPrintButton>();
    const Rect part(record->getSendPrintAreaX(), record->getSendPrintAreaY(), record->getSendPrintAreaWidth(),
                    record->getSendPrintAreaHeight());
    if (!savePageScreenshot(getPage(), getRectOnScreen(part))) return;

    EmailInterface email; // Compatibility: existing books send this Portuguese text in every language
    email.setSubject("Olha o meu fundo do mar!");
    email.attachPhotoJPEG(getImagePath(*this), "minhaFoto.jpg");
    const std::string site = SharedDataInterface::getStringForKey("product-web-site");
    email.setBodyText("Oi, \n\n este é o meu próprio fundo do  mar! " +
                      (site.empty() ? site : "<" + site + ">"));
    email.showModal();
}

void SendEmailButton::onSuccess() {
    auto record = getDTOAs<DTOSendEmailButton>();
    EmailInterface email;
    email.setSubject(record->getEmailSubject());
    email.setTo(record->getEmailTo());
    email.showModal();
}

} // namespace pagemoor
