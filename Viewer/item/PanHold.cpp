#include "Viewer/item/PanHold.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/screen/PMLayerPanZoom.h"

namespace pagemoor {

PMLayerPanZoom* PanHold::take() {
    if (!layer.get()) layer = owner.getPage().getPanZoomLayer();
    return layer.get();
}

void PanHold::stopPan() {
    stopped = true;
    if (auto* held = take()) held->setEnablePan(false);
}

void PanHold::invertPan() {
    inverted = true;
    if (auto* held = take()) held->setInvertPanDirection(true);
}

void PanHold::release() {
    if (auto* held = layer.get()) {
        if (inverted) held->setInvertPanDirection(false);
        if (stopped) held->setEnablePan(true);
    }
    layer = nullptr;
    stopped = inverted = false;
}

} // namespace pagemoor
