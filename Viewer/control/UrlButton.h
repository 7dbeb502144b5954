#pragma once

#include "DTO/widget/DTOUrlButton.h"
#include "Viewer/control/LockedButton.h"

namespace pagemoor {

/// A button that opens a web page. An adult may have to answer a question first (see `LockedButton`).
class UrlButton : public LockedButton {
public:
    UrlButton(Page& page, Ptr<DTOUrlButton> dto) : LockedButton(page, std::move(dto)) {}

    void onSuccess() override;

private:
    void logButtonPressedEvent();
};

} // namespace pagemoor
