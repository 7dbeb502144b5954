#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOTextDictionaryLang;

/// The messages that the program shows to the reader, in all languages of the book.
class DTOTextDictionary : public DTO {
    RECORD(DTOTextDictionary, DTO, "Text Dictionary")
    LIST(DTOTextDictionaryLang, Dic, "Text Dictionary Language")

public:
    /// Returns the messages in a language. If the book does not contain them, returns the default messages,
    /// which are in English.
    Ptr<DTOTextDictionaryLang> getLanguage(const std::string& code);
};

} // namespace pagemoor
