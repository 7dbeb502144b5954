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
    if (auto* held = take(); held && !std::exchange(stopped, true)) ++held->stops;
}

void PanHold::invertPan() {
    if (auto* held = take(); held && !std::exchange(inverted, true)) ++held->inversions;
}

void PanHold::release() {
    if (auto* held = layer.get()) {
        held->inversions -= inverted;
        held->stops -= stopped;
    }
    layer = nullptr;
    stopped = inverted = false;
}

} // namespace pagemoor
