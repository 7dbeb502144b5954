#pragma once

#include "DTO/widget/DTOSimpleButton.h"
#include "Viewer/control/BaseButton.h"

namespace pagemoor {

/// The plain button.
class SimpleButton : public BaseButton {
public:
    explicit SimpleButton(Ptr<DTOSimpleButton> dto) : BaseButton(std::move(dto)) {}
    static Ptr<SimpleButton> simpleButtonWithDTO(Ptr<DTOSimpleButton> dto) {
        return make<SimpleButton>(std::move(dto));
    }
};

} // namespace pagemoor
