#pragma once

#include "DTO/widget/DTOMenuOptionItem.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class MenuOptions;

/// One choice of an options menu.
class MenuOptionsItem : public BaseButton {
public:
    MenuOptionsItem(Page& page, MenuOptions& menu, Ptr<DTOMenuOptionItem> dto);

    /// What the choice means to the page.
    const std::string& getMethod() const { return method; }
    /// Choices whose meanings are part of one another belong together.
    bool equalTo(const MenuOptionsItem& other) const;
    /// The opacity is for an option without a look of its own for being chosen.
    void showChosen(bool chosen, std::uint8_t opacityNotChosen);

    void onTouchEnded(Point point) override;
    void onButtonPressed() override;

private:
    std::string method;
    WeakPtr<MenuOptions> menu;
};

} // namespace pagemoor
