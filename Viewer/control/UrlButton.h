#pragma once

#include "DTO/widget/DTOUrlButton.h"
#include "Viewer/control/ParentGatedButton.h"

namespace pagemoor {

/// A button that opens a web page. An adult may have to answer a question first (see `ParentGatedButton`).
class UrlButton : public ParentGatedButton {
public:
    UrlButton(Page& page, Ptr<DTOUrlButton> record) : ParentGatedButton(page, std::move(record)) {}

    void onSuccess() override;

private:
    void logButtonPressedEvent();
};

} // namespace pagemoor
