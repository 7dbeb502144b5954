#pragma once

#include "DTO/widget/DTOPauseMenu.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// A button that closes the open book and returns to the store front.
class PauseMenu : public BaseButton {
public:
    PauseMenu(Page& page, Ptr<DTOPauseMenu> record) : BaseButton(page, std::move(record)) {}
    void onButtonPressed() override;
};

} // namespace pagemoor
