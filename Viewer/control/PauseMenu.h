#pragma once

#include "DTO/widget/DTOPauseMenu.h"
#include "Viewer/control/BaseButton.h"

namespace pagemoor {

/// Leads from a title back to the store front.
class PauseMenu : public BaseButton {
public:
    explicit PauseMenu(Ptr<DTOPauseMenu> dto) : BaseButton(std::move(dto)) {}
    static Ptr<PauseMenu> PauseMenuWithDTO(Ptr<DTOPauseMenu> dto) { return make<PauseMenu>(std::move(dto)); }
    void onButtonPressed() override;
};

} // namespace pagemoor
