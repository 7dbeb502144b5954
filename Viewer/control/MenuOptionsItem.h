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

    /// With a look of its own for being chosen it fades as other buttons do.
    Looks getLooks() override { return selectedImage ? BaseButton::getLooks() : Looks{look.get()}; }
    void onTouchEnded(Point point) override;
    void onButtonPressed() override;

private:
    /// The pictures follow it, paler while the option is not chosen.
    class Look : public engine::Node {
    public:
        explicit Look(MenuOptionsItem& option) : option(option) {}
        void setOpacity(std::uint8_t opacity) override;
        void setColor(Color3 color) override;
        float share = 1; ///< of its opacity

    private:
        MenuOptionsItem& option;
    };

    Ptr<Look> look = make<Look>(*this);
    std::string method;
    WeakPtr<MenuOptions> menu;
};

} // namespace pagemoor
