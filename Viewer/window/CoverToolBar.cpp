#include "Viewer/window/CoverToolBar.h"

#include "Viewer/page/BasePage.h"
#include "Viewer/window/VolumeControl.h"

namespace pagemoor {

// --- The window

PopupWindow::PopupWindow(Ptr<DTOPopupWindow> description) : PageItemContainer(description) {
    setScale(description->getScaleWindow());
    if (description->getWindow()) adopt(Sprite::spriteWithDTO(description->getWindow()));
    if (description->getCloseButton())
        adopt(ClosePopupButton::closePopupButtonWithDTO(description->getCloseButton()));
    if (description->getDtoVolumeSlider())
        adopt(VolumeButton::volumeButtonWithDTO(description->getDtoVolumeSlider()));
    if (description->getDtoMuteButton())
        adopt(MuteButton::muteButtonWithDTO(description->getDtoMuteButton()));
    BasePage::setActiveItems(getChildren(), false);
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
    growing = runAction(engine::scaleTo(time, scale, scale));
    BasePage::setActiveItems(getChildren(), !closed);
}

bool ClosePopupButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    if (auto* window = findParent<PopupWindow>()) window->closeWindow();
    return true;
}

// --- The bar

WindowButton::WindowButton(Ptr<DTOWindowButton> description) : BaseButton(description) {
    if (!description->getWindow()) return;
    window = PopupWindow::popupWindowWithDTO(description->getWindow());
    addChild(window, window->getDepth());
}

bool WindowButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    if (window) window->isClosed() ? window->openWindow() : window->closeWindow();
    return true;
}

WindowToolBar::WindowToolBar(Ptr<DTOWindowToolBar> description) : SlidingToolBar(description) {
    for (const auto& button : description->getButtons()) {
        buttons.push_back(WindowButton::windowButtonWithDTO(button));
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

CoverToolBar::CoverToolBar(Ptr<DTOCoverToolBar> description) : PageItemContainer(description) {
    Ptr<WindowToolBar> bar;
    if (description->getDtoWindowToolBar())
        adopt(bar = WindowToolBar::windowToolBarWithDTO(description->getDtoWindowToolBar()));
    if (!description->getButtonShowHide()) return;
    auto button = BaseButton::BaseButtonWithDTO(description->getButtonShowHide());
    if (bar) button->setCallback(bar.get(), &WindowToolBar::callbackShowHideBar);
    adopt(button);
}

} // namespace pagemoor
