#pragma once

#include <string>

namespace pagemoor {

/// An object that is notified when the reader selects an option of a menu.
class MenuOptionsDelegate {
public:
    virtual ~MenuOptionsDelegate() = default;
    virtual void onSelectOption(const std::string& option) = 0;
};

} // namespace pagemoor
