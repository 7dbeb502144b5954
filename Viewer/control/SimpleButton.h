#pragma once

#include "DTO/widget/DTOSimpleButton.h"
#include "Viewer/control/BaseButton.h"

namespace pagemoor {

/// The plain button.
class SimpleButton : public BaseButton {
public:
    SimpleButton(BasePage& page, Ptr<DTOSimpleButton> dto) : BaseButton(page, std::move(dto)) {}
};

} // namespace pagemoor
