#pragma once

#include "DTO/widget/DTOSimpleButton.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// A button that only has the features of `BaseButton`.
class SimpleButton : public BaseButton {
public:
    SimpleButton(Page& page, Ptr<DTOSimpleButton> dto) : BaseButton(page, std::move(dto)) {}
};

} // namespace pagemoor
