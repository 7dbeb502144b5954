#pragma once

#include "DTO/text/DTOPopupText.h"
#include "DTO/widget/DTOPMDescription.h"
#include "DTO/widget/DTOScrollBar.h"
#include "Viewer/scroll/SlidingSprite.h"
#include "Viewer/text/Text.h"
#include "engine/scene/InertialMotion.h"

#include <optional>

namespace pagemoor {

class ScrollBar;

/// A text that can be scrolled vertically. Only a part of it is visible, and the words fade out at the edges
/// of this part.
class PopupText : public PageItem {
public:
    PopupText(Page& page, Ptr<DTOPopupText> record);

    /// Returns null if the book defines no text.
    Text* getText() const { return text.get(); }
    /// Sets the scroll bar that moves together with the text.
    void setScrollBar(ScrollBar* bar);
    /// Returns how far the text can be scrolled, or 0 if all of it is visible.
    float getScrollRange() const { return scrollRange; }
    /// Scrolls the text by a distance, but at most 10 points past its beginning or end.
    void translationOnYContainer(float distance);
    void setVelocity(float pointsPerFrame) { inertialMotion.setSpeed(pointsPerFrame); }
    /// Scrolls back to the first line.
    void restoreToOriginal();

    std::vector<PageItem*> getOrderedItems() override { return {text.get()}; }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    void onEnter() override;
    void update(float dt) override;

protected:
    bool scrollsByDrags() const override { return scrollRange > 0; }
    Point getScrollPosition() override { return PageItem::getScrollPosition() + Point{0, scrollOffset}; }
    bool letsContainerScroll() const override;

private:
    void scrollTextAndBar(float distance);
    /// Calculates the scroll limits if the text has changed. The first line keeps its position.
    void updateScrollLimits();
    void fadeToWords();

    Ptr<Text> text;
    WeakPtr<ScrollBar> scrollBar;
    float visibleHeight;
    std::string lastMeasuredText;
    std::optional<float> textTop; ///< the y coordinate of the top of the text; empty until there is a text
    float scrollRange = 0, scrollOffset = 0;
    /// Whether the first text was long enough to be scrolled. If it was not, later texts cannot be scrolled
    /// either, and all their lines are visible.
    bool scrollsNewTexts = false;
    engine::InertialMotion<float> inertialMotion{1.02f};
};

class ScrollBar : public SlidingSprite {
public:
    ScrollBar(Page& page, Ptr<DTOScrollBar> record, PopupText* scrolledText);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;

private:
    WeakPtr<PopupText> scrolledText;
};

/// A text with a scroll bar.
class PMDescription : public PageItem {
public:
    PMDescription(Page& page, Ptr<DTOPMDescription> record);

    /// Returns null if the book defines no text.
    PopupText* getPopupText() const { return popupText.get(); }
    ScrollBar* getScrollBar() const { return scrollBar.get(); }
    std::vector<PageItem*> getOrderedItems() override { return {popupText.get(), scrollBar.get()}; }

private:
    Ptr<PopupText> popupText;
    Ptr<ScrollBar> scrollBar;
};

} // namespace pagemoor
