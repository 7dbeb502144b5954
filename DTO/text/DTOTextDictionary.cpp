#include "DTO/text/DTOTextDictionary.h"

#include "DTO/text/DTOTextDictionaryLang.h"

namespace pagemoor {

Ptr<DTOTextDictionaryLang> DTOTextDictionary::getLanguage(const std::string& code) const {
    for (const auto& table : getDic())
        if (table->getLanguage() == code) return table;
    return kiv::util::make<DTOTextDictionaryLang>();
}

} // namespace pagemoor
