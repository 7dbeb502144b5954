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
    if (auto* held = take(); held && !std::exchange(stopped, true)) held->setEnablePan(false);
}

void PanHold::invertPan() {
    if (auto* held = take(); held && !std::exchange(inverted, true)) held->setInvertPanDirection(true);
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
