#pragma once

#include "Viewer/page/BasePage.h"
#include "engine/scene/Touch.h"

namespace pagemoor {

/// Tells the page's items of touches that no item claimed, whatever becomes of them, as touches that begin.
class PageTouchDelegate : public engine::StandardTouchDelegate {
public:
    explicit PageTouchDelegate(BasePage& page) : page(page) {}
    void onEnter() { engine::TouchDispatcher::shared().addStandardDelegate(*this); }
    void onExit() { engine::TouchDispatcher::shared().removeDelegate(*this); }

    kiv::util::IPtr* getTouchOwner() override { return &page; }
    void touchesBegan(const std::vector<engine::Touch>& touches) override { tell(touches); }
    void touchesMoved(const std::vector<engine::Touch>& touches) override { tell(touches); }
    void touchesEnded(const std::vector<engine::Touch>& touches) override { tell(touches); }

private:
    void tell(const std::vector<engine::Touch>& touches) {
        for (const auto& item : std::vector(page.getPageItems()))
            item->NotCollidesTouchOnTouchBegan(touches.front());
    }

    BasePage& page;
};

} // namespace pagemoor
