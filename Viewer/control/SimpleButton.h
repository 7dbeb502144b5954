#pragma once

#include "DTO/widget/DTOSimpleButton.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// A button that only has the features of `BaseButton`.
class SimpleButton : public BaseButton {
public:
    SimpleButton(Page& page, Ptr<DTOSimpleButton> record) : BaseButton(page, std::move(record)) {}
};

} // namespace pagemoor
