#pragma once

#include "DTO/widget/DTOUrlButton.h"
#include "Viewer/pm/book/page/item/button/BaseButton.h"

namespace pagemoor {

/// Opens a web page. So that no child does it by chance, an adult answers at a gate or holds the button down
/// for some seconds.
class UrlButton : public BaseButton {
public:
    explicit UrlButton(Ptr<DTOUrlButton> dto) : BaseButton(std::move(dto)) {}
    static Ptr<UrlButton> urlButtonWithDTO(Ptr<DTOUrlButton> dto) { return make<UrlButton>(std::move(dto)); }

    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;
    void onSuccess() override;

private:
    bool isLocked() const;
    void openingFailed();
    void logButtonPressedEvent();

    std::int64_t touchBegan = 0; ///< whole seconds of the wall clock
};

} // namespace pagemoor
