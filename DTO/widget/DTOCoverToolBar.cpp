#include "DTO/widget/DTOCoverToolBar.h"

#include "DTO/widget/DTOWindowToolBar.h"

namespace pagemoor {

void DTOCoverToolBar::calculateShape() {
    auto window = getDtoWindowToolBar();
    calculateShapeFromImage(window ? window->getBarBackground() : "");
}

} // namespace pagemoor
