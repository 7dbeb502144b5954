#include "Viewer/window/CoverToolBar.h"

#include "DTO/widget/DTOClosePopupButton.h"
#include "Viewer/window/VolumeControl.h"

namespace pagemoor {

// --- Window

PopupWindow::PopupWindow(Page& page, Ptr<DTOPopupWindow> description) : PageItemContainer(page, description) {
    setScale(isAllSeen() ? 1 : description->getScaleWindow());
    if (description->getWindow()) adopt(make<Sprite>(getPage(), description->getWindow()));
    if (description->getCloseButton())
        adopt(make<ClosePopupButton>(getPage(), description->getCloseButton()));
    if (description->getDtoVolumeSlider())
        adopt(make<VolumeButton>(getPage(), description->getDtoVolumeSlider()));
    if (description->getDtoMuteButton()) adopt(make<MuteButton>(getPage(), description->getDtoMuteButton()));
    setActiveItems(getChildren(), false);
}

void PopupWindow::openWindow() {
    if (!closed) return;
    if (auto* bar = findParent<WindowToolBar>()) {
        if (!bar->isOut()) return;
        bar->checkStatusBar();
    }
    closed = false;
    grow(1);
}

void PopupWindow::closeWindow() {
    if (closed) return;
    closed = true;
    grow(0);
}

void PopupWindow::grow(float scale) {
    constexpr float time = 0.3f;
    if (growing) stopAction(growing.get());
    growing = runToEnd(engine::scaleTo(time, scale, scale));
    setActiveItems(getChildren(), !closed);
    silent = closed;
}

bool ClosePopupButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    if (auto* window = findParent<PopupWindow>()) window->closeWindow();
    return true;
}

// --- Tool bar

WindowButton::WindowButton(Page& page, Ptr<DTOWindowButton> description) : BaseButton(page, description) {
    if (!description->getWindow()) return;
    window = make<PopupWindow>(getPage(), description->getWindow());
    addChild(window, window->getDepth());
}

bool WindowButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    if (window) window->isClosed() ? window->openWindow() : window->closeWindow();
    return true;
}

WindowToolBar::WindowToolBar(Page& page, Ptr<DTOWindowToolBar> description)
    : SlidingToolBar(page, description) {
    for (const auto& button : description->getButtons()) {
        buttons.push_back(make<WindowButton>(getPage(), button));
        adopt(buttons.back());
    }
}

void WindowToolBar::checkStatusBar() {
    for (const auto& button : buttons)
        if (auto* window = button->getWindow()) window->closeWindow();
}

void WindowToolBar::callbackShowHideBar() {
    checkStatusBar();
    SlidingToolBar::callbackShowHideBar();
}

CoverToolBar::CoverToolBar(Page& page, Ptr<DTOCoverToolBar> description)
    : PageItemContainer(page, description) {
    Ptr<WindowToolBar> bar;
    if (description->getDtoWindowToolBar())
        adopt(bar = make<WindowToolBar>(getPage(), description->getDtoWindowToolBar()));
    if (!description->getButtonShowHide()) return;
    if (bar)
        adopt(make<ShowHideButton>(getPage(), description->getButtonShowHide(), *bar));
    else
        adopt(make<BaseButton>(getPage(), description->getButtonShowHide()));
}

} // namespace pagemoor
