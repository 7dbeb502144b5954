#include "Viewer/window/CoverToolBar.h"

#include "DTO/widget/DTOClosePopupButton.h"
#include "Viewer/window/VolumeControl.h"

namespace pagemoor {

// --- Window

PopupWindow::PopupWindow(Page& page, Ptr<DTOPopupWindow> description) : PageItemContainer(page, description) {
    setScale(areHiddenItemsRevealed() ? 1 : description->getScaleWindow());
    if (description->getWindow()) addItem(make<Sprite>(getPage(), description->getWindow()));
    if (description->getCloseButton())
        addItem(make<ClosePopupButton>(getPage(), description->getCloseButton()));
    if (description->getDtoVolumeSlider())
        addItem(make<VolumeButton>(getPage(), description->getDtoVolumeSlider()));
    if (description->getDtoMuteButton())
        addItem(make<MuteButton>(getPage(), description->getDtoMuteButton()));
    setActiveItems(getChildren(), false);
}

void PopupWindow::openWindow() {
    if (!closed) return;
    if (auto* bar = findParent<WindowToolBar>()) {
        if (!bar->isFullyOpen()) return;
        bar->checkStatusBar();
    }
    closed = false;
    animateScale(1);
}

void PopupWindow::closeWindow() {
    if (closed) return;
    closed = true;
    animateScale(0);
}

void PopupWindow::animateScale(float scale) {
    constexpr float time = 0.3f;
    if (scaleAction) stopAction(scaleAction.get());
    scaleAction = runUnstoppableAction(engine::scaleTo(time, scale, scale));
    setActiveItems(getChildren(), !closed);
    setContentMuted(closed);
}

bool ClosePopupButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    if (auto* window = findParent<PopupWindow>()) window->closeWindow();
    if (!isReachable()) runMainAction(); // a hidden button does not react to the end of the touch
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
    if (window) {
        if (window->isClosed())
            window->openWindow();
        else
            window->closeWindow();
    }
    return true;
}

WindowToolBar::WindowToolBar(Page& page, Ptr<DTOWindowToolBar> description)
    : SlidingToolBar(page, description) {
    for (const auto& button : description->getButtons()) {
        buttons.push_back(make<WindowButton>(getPage(), button));
        addItem(buttons.back());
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
        addItem(bar = make<WindowToolBar>(getPage(), description->getDtoWindowToolBar()));
    if (!description->getButtonShowHide()) return;
    if (bar)
        addItem(make<ShowHideButton>(getPage(), description->getButtonShowHide(), *bar));
    else
        addItem(make<BaseButton>(getPage(), description->getButtonShowHide()));
}

} // namespace pagemoor
