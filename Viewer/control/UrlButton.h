#pragma once

#include "DTO/widget/DTOUrlButton.h"
#include "Viewer/control/LockedButton.h"

namespace pagemoor {

/// Opens a web page.
class UrlButton : public LockedButton {
public:
    explicit UrlButton(Ptr<DTOUrlButton> dto) : LockedButton(std::move(dto)) {}
    static Ptr<UrlButton> urlButtonWithDTO(Ptr<DTOUrlButton> dto) { return make<UrlButton>(std::move(dto)); }

    void onSuccess() override;

private:
    void logButtonPressedEvent();
};

} // namespace pagemoor
