#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOTextDictionaryLang;

/// What the program says to the reader, in every language of the book.
class DTOTextDictionary : public DTO {
    RECORD(DTOTextDictionary, DTO, "Text Dictionary")
    LIST(DTOTextDictionaryLang, Dic, "Text Dictionary Language")

public:
    /// What the program says in a language; in English when the book has no such table.
    Ptr<DTOTextDictionaryLang> getLanguage(const std::string& code);
};

} // namespace pagemoor
