#pragma once

#include "DTO/widget/DTOMenuOptionItem.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class MenuOptions;

/// An option of a menu.
class MenuOptionsItem : public BaseButton {
public:
    MenuOptionsItem(Page& page, MenuOptions& menu, Ptr<DTOMenuOptionItem> record);

    /// Returns the name of the setting that the option selects, for example "NarrationOn" or a language.
    const std::string& getSettingName() const { return settingName; }
    /// Returns whether this option and `other` always appear selected together. This is the case if the
    /// setting name of one option contains the setting name of the other.
    bool equalTo(const MenuOptionsItem& other) const;
    /// Changes the appearance of the option. `opacityNotSelected` is only used if the option has no special
    /// image for the selected state.
    void showSelected(bool selected, std::uint8_t opacityNotSelected);

    /// Returns the nodes whose opacity and colour are changed by fades and tints. If the option has no
    /// special image for the selected state, it is paler while it is not selected. Fades must keep this
    /// difference, so they change the `ImageProxy` instead of the images.
    DrawnNodes getDrawnNodes() override {
        return selectedImage ? BaseButton::getDrawnNodes() : DrawnNodes{imageProxy.get()};
    }
    void onTouchEnded(Point point) override;
    void onButtonPressed() override;

private:
    /// An invisible node that passes its colour and opacity on to the images of the option. While the option
    /// is not selected, the images get only a part of the opacity.
    class ImageProxy : public engine::Node {
    public:
        explicit ImageProxy(MenuOptionsItem& option) : option(option) {}
        void setOpacity(std::uint8_t opacity) override;
        void setColor(Color3 color) override;
        float opacityFactor = 1; ///< the opacity of the images relative to this node, from 0 to 1

    private:
        MenuOptionsItem& option;
    };

    Ptr<ImageProxy> imageProxy = make<ImageProxy>(*this);
    std::string settingName;
    WeakPtr<MenuOptions> menu;
};

} // namespace pagemoor
