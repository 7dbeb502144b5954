/*
 * Keeps the current page from panning, or makes it pan the other way, until released. At most one
 * layer is held, with one of the two changes, and release undoes just that one.
 */
#include "Viewer/pm/book/page/item/touch/PanHold.h"

#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "Viewer/pm/book/page/PMLayerPanZoom.h"

namespace pagemoor {

void PanHold::take() {
    release();
    if (auto* page = ProductManager::sharedInstance().getCurrentPage()) layer = page->getPanZoomLayer();
}

void PanHold::stopPan() {
    take();
    // Set only after take, whose release still needs the old value to undo the earlier hold.
    inverted = false;
    if (auto* held = layer.get()) held->setEnablePan(false);
}

void PanHold::invertPan() {
    take();
    inverted = true;
    if (auto* held = layer.get()) held->setInvertPanDirection(true);
}

void PanHold::release() {
    if (auto* held = layer.get()) inverted ? held->setInvertPanDirection(false) : held->setEnablePan(true);
    layer = nullptr;
}

} // namespace pagemoor
