#pragma once

#include <string>

/// Services that pages and the store call alike on every platform. What this one lacks accepts its calls and
/// does nothing.
namespace pagemoor {

class BonjourClientDelegate;
class DTOTextDictionaryLang;

class ChartBoostInterface {
public:
    static ChartBoostInterface& sharedInstance();
    void showInterstitial();
    void cacheInterstitial() {}
};

/// A letter for the reader to send.
class EmailInterface {
public:
    struct Letter {
        std::string to, subject, body;
        std::string attachment, attachmentName; ///< a file, and how it is called in the letter
    };

    void setSubject(const std::string& text) { letter.subject = text; }
    void setTo(const std::string& address) { letter.to = address; }
    void setBodyText(const std::string& text) { letter.body = text; }
    void attachPhotoJPEG(const std::string& path, const std::string& name) {
        letter.attachment = path;
        letter.attachmentName = name;
    }
    /// The Java side opens a composer and is told nothing of the letter: one that can fill it in asks for it.
    void showModal();
    /// The last one that was shown.
    static const Letter& getCurrentLetter();

private:
    Letter letter;
};

/// The pictures of the device.
class GalleryInterface {
public:
    /// Below the writable folder.
    std::string getFilePath(const std::string& name) const;
    std::string getAppFilePath(const std::string& /*name*/) const { return {}; }
    /// Tells the reader that it is saved, in the words of the open book.
    void saveImageOnGallery(const std::string& path, const DTOTextDictionaryLang& messages);
};

class ImageToFacebook {
public:
    static void postImageToFacebook(const std::string& /*path*/) {}
};

class Cursor {
public:
    static void showWaitingCursor() {}
};

class WifiTransferInterface {
public:
    static WifiTransferInterface& sharedInstance();
    void start(BonjourClientDelegate* /*delegate*/, unsigned long /*address*/) {}
    std::string getLastApp() const { return {}; }
};

} // namespace pagemoor
