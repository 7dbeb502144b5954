#include "DTO/widget/DTOParentGateControl.h"

#include "DTO/util/PMLanguage.h"
#include "DTO/widget/DTOParentGateLiteralDigits.h"

namespace pagemoor {

Strings DTOParentGateControl::getLiteralDigitsForLanguage(const std::string& code) const {
    Strings forAll;
    for (const auto& digits : getLiteralDigits()) {
        if (PMLanguage::containsLanguage(digits->getLanguage(), code)) return digits->getDigits();
        if (digits->getLanguage().empty() && forAll.empty()) forAll = digits->getDigits();
    }
    return forAll;
}

} // namespace pagemoor
