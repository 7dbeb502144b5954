#pragma once

#include "DTO/text/DTOTextDictionaryLang.h"

namespace pagemoor {

/// Gives the services access to the open book. The module that opens books derives a class from this one, and
/// passes an instance to `setSharedInstance`.
class RunningBook {
public:
    /// Returns the shared instance. If none is set, returns an object with default messages.
    static const RunningBook& shared();
    /// Sets the shared instance, or removes it if `book` is null. The object must exist until it is replaced.
    static void setSharedInstance(const RunningBook* book);
    virtual ~RunningBook() = default;

    virtual std::string getLanguage() const { return {}; }
    /// Returns the messages of the app in the language of the book. The result is never null.
    virtual Ptr<DTOTextDictionaryLang> getTextDictionaryLang() const;
    /// Returns the product id of the open book, or "0" if the store front is open.
    virtual std::string getProductId() const { return {}; }
};

/// `Texts` contains all messages of the app in one language. `Message` selects one of them, for example
/// `&Texts::getYES`.
using Texts = DTOTextDictionaryLang;
using Message = const std::string& (Texts::*)() const;

/// Shows a message in the language of the open book. Does nothing if `text` is empty in this language.
void showMessage(Message title, Message text);

} // namespace pagemoor
