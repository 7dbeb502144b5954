#pragma once

#include "DTO/text/DTOTextDictionaryLang.h"

namespace pagemoor {

/// What the services ask of the running book. Whoever runs one answers.
class RunningBook {
public:
    /// One that knows nothing, as long as there is no other.
    static const RunningBook& shared();
    /// It must live until the program ends or another takes its place; null for none.
    static void install(const RunningBook* book);
    virtual ~RunningBook() = default;

    virtual std::string getLanguage() const { return {}; }
    /// What the program says in that language; never null.
    virtual Ptr<DTOTextDictionaryLang> getTextDictionaryLang() const;
    /// Of the title, or "0" for the store front.
    virtual std::string getProductId() const { return {}; }
};

/// An entry of the message table, as `&Texts::getYES`.
using Texts = DTOTextDictionaryLang;
using Message = const std::string& (Texts::*)() const;

/// Tells the reader something in the words of the running book, if it has any for it.
void showMessage(Message title, Message text);

} // namespace pagemoor
