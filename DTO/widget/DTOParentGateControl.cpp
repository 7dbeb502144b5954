#include "DTO/widget/DTOParentGateControl.h"

#include "DTO/widget/DTOParentGateLiteralDigits.h"

namespace pagemoor {

Strings DTOParentGateControl::getLiteralDigitsForLanguage(const std::string& code) const {
    for (const auto& digits : getLiteralDigits())
        if (digits->getLanguage() == code) return digits->getDigits();
    return {};
}

} // namespace pagemoor
