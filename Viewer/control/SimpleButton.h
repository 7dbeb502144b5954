#pragma once

#include "DTO/widget/DTOSimpleButton.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// The plain button.
class SimpleButton : public BaseButton {
public:
    SimpleButton(Page& page, Ptr<DTOSimpleButton> dto) : BaseButton(page, std::move(dto)) {}
};

} // namespace pagemoor
