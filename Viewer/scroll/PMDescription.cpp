#include "Viewer/scroll/PMDescription.h"

#include "Viewer/item/Shape.h"
#include "Viewer/scroll/PMScrollContainer.h"

namespace pagemoor {

namespace {

/// The height of the visible part of the text is "Visible Range Text" plus this number of points.
constexpr float descent = 10;

/// A text whose words cannot be touched, so that a finger on a word scrolls the text. The words stay inactive
/// even when a popup activates all its items.
class ScrolledText : public Text {
public:
    using Text::Text;
    static Ptr<Text> textWithDTO(Page& page, Ptr<DTOText> record) {
        return createText<ScrolledText>(page, std::move(record));
    }
    bool getActive() override { return false; }
    /// Shows or hides the whole text. The single words are shown and hidden by `PopupText`.
    void setVisible(bool visible) override { PageItem::setVisible(visible); }
};

} // namespace

// --- The text

PopupText::PopupText(Page& page, Ptr<DTOPopupText> record)
    : PageItem(page, record), visibleHeight(record->getVisibleRange()) {
    if (auto textRecord = record->getText()) {
        text = ScrolledText::textWithDTO(getPage(), textRecord);
        addChild(text, text->getDepth());
    }
}

void PopupText::setScrollBar(ScrollBar* bar) { scrollBar = bar; }

void PopupText::onEnter() {
    PageItem::onEnter();
    updateScrollLimits();
    if (scrollRange > 0) scrollsNewTexts = true;
}

void PopupText::updateScrollLimits() {
    if (!text || text->getText() == lastMeasuredText) return;
    scrollTextAndBar(-scrollOffset);
    const float height = text->getContainerHeight();
    if (!textTop) textTop = text->boundingBox().maxY();
    lastMeasuredText = text->getText();
    text->setPositionY(text->getPosition().y + *textTop - text->boundingBox().maxY());
    scrollRange = std::max(0.0f, height - visibleHeight);
    inertialMotion.stop();
    fadeToWords();

    auto* box = dynamic_cast<ShapeBoundingBox*>(getShape());
    if (!box || !getContentSize().isEmpty()) return;
    const Rect whole = text->boundingBox();
    const Rect shown(whole.minX(), whole.maxY() - visibleHeight - descent, whole.size.width,
                     visibleHeight + descent);
    box->setBox(shown.size, shown.centre());
}

void PopupText::fadeToWords() {
    const Affine toBox = text->getTransformToParent();
    for (const auto& word : text->getWords()) {
        float y = toBox(word->getPosition()).y;
        float outside = std::max(y - *textTop, *textTop - visibleHeight - descent - y);
        word->setOpacity(outside <= 0 ? 255 : outside <= 5 ? 160 : outside <= 10 ? 80 : 0);
        word->setVisible(outside <= 10); // otherwise a "Fade In" would show the word
    }
}

void PopupText::translationOnYContainer(float distance) {
    if (scrollRange == 0) return;
    constexpr float beyond = 10;
    distance = std::clamp(scrollOffset + distance, -beyond, scrollRange + beyond) - scrollOffset;
    scrollOffset += distance;
    text->setPositionY(text->getPosition().y + distance);
    fadeToWords();
}

void PopupText::scrollTextAndBar(float distance) {
    if (scrollRange == 0) return;
    translationOnYContainer(distance);
    if (auto* bar = scrollBar.get())
        bar->translateOwner({0, convertScrollDistance(distance, scrollRange, bar->getRange().height)});
}

void PopupText::restoreToOriginal() {
    inertialMotion.stop();
    translationOnYContainer(-scrollOffset);
}

// --- Touches on the text

bool PopupText::letsContainerScroll() const {
    return scrollRange == 0 ||
           !PMScrollContainer::isInsideScrollContainer(*this, PMScrollContainer::ScrollType::Vertical);
}

bool PopupText::pageitemOnTouchBegan(Point point) {
    PageItem::pageitemOnTouchBegan(point);
    inertialMotion.beginDrag();
    return true;
}

void PopupText::onTouchMoved(Point point) {
    float way = convertOffsetToNodeSpace(lastFingerPosition, point).y;
    PageItem::onTouchMoved(point);
    scrollTextAndBar(way);
    inertialMotion.moveWithFinger(way);
}

void PopupText::onTouchEnded(Point point) {
    PageItem::onTouchEnded(point);
    inertialMotion.endDrag(isDragged() ? 0.1f : 0);
}

void PopupText::update(float dt) {
    PageItem::update(dt);
    if (scrollsNewTexts) updateScrollLimits();
    if (float way = inertialMotion.step(dt); way != 0) scrollTextAndBar(way);
}

// --- The scroll bar

ScrollBar::ScrollBar(Page& page, Ptr<DTOScrollBar> record, PopupText* scrolledText)
    : SlidingSprite(page, record), scrolledText(scrolledText) {}

bool ScrollBar::pageitemOnTouchBegan(Point point) {
    SlidingSprite::pageitemOnTouchBegan(point);
    if (auto* scrolled = scrolledText.get()) scrolled->setVelocity(0);
    return true;
}

void ScrollBar::onTouchMoved(Point point) {
    Point way = getParent()->convertOffsetToNodeSpace(lastFingerPosition, point);
    SlidingSprite::onTouchMoved(point);
    auto* scrolled = scrolledText.get();
    if (!scrolled || scrolled->getScrollRange() == 0) return;
    translateOwner(way);
    scrolled->translationOnYContainer(
        convertScrollDistance(way.y, getRange().height, scrolled->getScrollRange()));
}

// --- The text with its scroll bar

PMDescription::PMDescription(Page& page, Ptr<DTOPMDescription> record) : PageItem(page, record) {
    if (auto textRecord = record->getPopupText()) {
        popupText = make<PopupText>(getPage(), textRecord);
        popupText->setPosition({0, 0});
        addChild(popupText, popupText->getDepth());
    }
    if (auto barRecord = record->getScrollBar()) {
        scrollBar = make<ScrollBar>(getPage(), barRecord, popupText.get());
        addChild(scrollBar, scrollBar->getDepth());
    }
    if (popupText) popupText->setScrollBar(scrollBar.get());
}

} // namespace pagemoor
