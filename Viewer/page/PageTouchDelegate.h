#pragma once

#include "Viewer/page/BasePage.h"
#include "engine/scene/Touch.h"

namespace pagemoor {

/// If no item has claimed a touch, notifies all items directly on the page about this touch. The items cannot
/// distinguish whether a touch has begun, moved or ended. If several touches change at the same time, only
/// the first touch is reported.
class PageTouchDelegate : public engine::StandardTouchDelegate {
public:
    explicit PageTouchDelegate(BasePage& page) : page(page) {}
    void onEnter() { engine::TouchDispatcher::shared().addStandardDelegate(*this); }
    void onExit() { engine::TouchDispatcher::shared().removeDelegate(*this); }

    kiv::util::IPtr* getTouchOwner() override { return &page; }
    void touchesBegan(const std::vector<engine::Touch>& touches) override { notifyItems(touches); }
    void touchesMoved(const std::vector<engine::Touch>& touches) override { notifyItems(touches); }
    void touchesEnded(const std::vector<engine::Touch>& touches) override { notifyItems(touches); }

private:
    void notifyItems(const std::vector<engine::Touch>& touches) {
        for (const auto& item : std::vector(page.getPageItems()))
            item->NotCollidesTouchOnTouchBegan(touches.front());
    }

    BasePage& page;
};

} // namespace pagemoor
