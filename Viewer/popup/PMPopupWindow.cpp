#include "Viewer/popup/PMPopupWindow.h"

#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupNavigation.h"
#include "platform/android/Analytics.h"

namespace pagemoor {

PMPopupWindow::PMPopupWindow(Page& page, Ptr<DTOPMPopupWindow> record, PMPopup& popup, ItemCreation children)
    : PageItemContainer(page, record, children), popup(&popup) {
    for (const auto& navigation : record->getPopupNavigations())
        addItem(make<PMPopupNavigation>(getPage(), navigation, *this));
    if (!record->getCancelButton()) return;
    auto button = make<BaseButton>(getPage(), record->getCancelButton());
    button->setCallback(&popup, &PMPopup::closeWindow);
    addChild(button, button->getDepth());
    cancelButton = button;
}

void PMPopupWindow::changeCurrentPopup(int index) {
    if (Ptr<PMPopup> held = popup.lock()) held->changeCurrentPopup(index);
}

std::vector<PageItem*> PMPopupWindow::getOrderedItems() {
    auto ordered = PageItemContainer::getOrderedItems();
    ordered.push_back(cancelButton.get());
    return ordered;
}

bool PMPopupWindow::pageitemOnTouchBegan(Point point) {
    PageItemContainer::pageitemOnTouchBegan(point);
    return true;
}

// --- Opacity

namespace {

/// Calls `visit` for each node that draws something. Page items are skipped, because their own opacity has no
/// effect.
void forEachDrawnNode(const engine::Node& node, const std::function<void(engine::Node&)>& visit) {
    for (const auto& child : node.getChildren()) {
        if (!dynamic_cast<PageItem*>(child.get())) visit(*child);
        forEachDrawnNode(*child, visit);
    }
}

} // namespace

void PMPopupWindow::setVisibleItems(std::uint8_t opacity, float duration) {
    forEachDrawnNode(*this, [&](engine::Node& look) { look.runAction(engine::fadeTo(duration, opacity)); });
}

void PMPopupWindow::initOriginalOpacity() {
    originalOpacities.clear();
    forEachDrawnNode(
        *this, [this](engine::Node& look) { originalOpacities.emplace_back(&look, look.getOpacity()); });
}

void PMPopupWindow::restoreOpacityItems(float duration) {
    for (const auto& [look, opacity] : std::exchange(originalOpacities, {}))
        if (auto* shown = look.get()) shown->runAction(engine::fadeTo(duration, opacity));
}

// --- Notifications

namespace {

void collectPopupItems(const engine::Node& node, std::vector<Ptr<engine::Node>>& found) {
    for (const auto& child : node.getChildren()) {
        if (auto* inner = dynamic_cast<PMPopup*>(child.get()); inner && inner->isClosed()) continue;
        collectPopupItems(*child, found);
        if (dynamic_cast<IPopupItem*>(child.get())) found.push_back(child);
    }
}

} // namespace

std::vector<Ptr<engine::Node>> PMPopupWindow::getPopupItems() const {
    std::vector<Ptr<engine::Node>> found;
    collectPopupItems(*this, found);
    return found;
}

void PMPopupWindow::notifyItems(void (IPopupItem::*event)()) {
    for (const auto& item : getPopupItems()) (dynamic_cast<IPopupItem*>(item.get())->*event)();
}

void PMPopupWindow::openWindow() {
    setContentMuted(false);
    if (getAnalyticsEventName() == "sign_in_selected")
        FlurryAnalytics::logEvent(getAnalyticsEventName(), false);
    if (getAnalyticsEventName() == "register_page_viewed")
        FlurryAnalytics::logEvent(getAnalyticsEventName(), true);
    for (const auto& id : getDTOAs<DTOPMPopupWindow>()->getActionsOnPopupOpen()) runActionById(id);
    notifyItems(&IPopupItem::onPopupOpen);
}

void PMPopupWindow::openedWindow() {
    setActive(true);
    notifyItems(&IPopupItem::onPopupOpened);
}

void PMPopupWindow::changedWindow() {
    setActive(true);
    notifyItems(&IPopupItem::onPopupChanged);
}

void PMPopupWindow::closeWindow() {
    setContentMuted(true);
    if (getAnalyticsEventName() == "register_page_viewed")
        FlurryAnalytics::logEvent("register_page_viewed_end", {{"newsletter", "NA"}}, false);
    notifyItems(&IPopupItem::onPopupClose);
}

void PMPopupWindow::closedWindow() {
    setActive(false);
    notifyItems(&IPopupItem::onPopupClosed);
}

void PMPopupWindow::restoreToOriginal() { notifyItems(&IPopupItem::restoreToOriginal); }

} // namespace pagemoor
