#pragma once

#include <string>

namespace pagemoor {

/// Hears what was chosen in an options menu.
class MenuOptionsDelegate {
public:
    virtual ~MenuOptionsDelegate() = default;
    virtual void onSelectOption(const std::string& option) = 0;
};

} // namespace pagemoor
