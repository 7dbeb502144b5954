#pragma once

#include "DTO/text/DTOPopupText.h"
#include "DTO/widget/DTOPMDescription.h"
#include "DTO/widget/DTOScrollBar.h"
#include "Viewer/scroll/SlidingSprite.h"
#include "Viewer/text/Text.h"
#include "engine/scene/Glide.h"

#include <optional>

namespace pagemoor {

class ScrollBar;

/// A text that scrolls up and down behind a band. Its words fade where they leave the band.
class PopupText : public PageItem {
public:
    PopupText(Page& page, Ptr<DTOPopupText> dto);

    /// Null when the description has none.
    Text* getText() const { return text.get(); }
    /// Moves with the text.
    void setScrollBar(ScrollBar* bar);
    /// How much of the text is outside the band.
    float getScrollable() const { return scrollable; }
    /// As far as there is text.
    void translationOnYContainer(float way);
    void setVelocity(float pointsPerFrame) { glide.setSpeed(pointsPerFrame); }
    /// Back to the first line.
    void restoreToOriginal();

    std::vector<PageItem*> getOrderedItems() override { return {text.get()}; }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    void onEnter() override;
    void update(float dt) override;

protected:
    bool scrollsByDrags() const override { return scrollable > 0; }
    Point getScrolled() override { return PageItem::getScrolled() + Point{0, scrolled}; }
    bool forwardsDrags() const override;

private:
    void scrollWithBar(float way);
    /// Takes the limits of a text that is new. Its first line stands where that of the one before did.
    void measure();
    void fadeToWords();

    Ptr<Text> text;
    WeakPtr<ScrollBar> scrollBar;
    float visibleRange;
    std::string measuredText;
    std::optional<float> top; ///< where the first line stands; nothing before there are words
    float scrollable = 0, scrolled = 0;
    engine::Glide<float> glide{1.02f};
};

class ScrollBar : public SlidingSprite {
public:
    ScrollBar(Page& page, Ptr<DTOScrollBar> dto, PopupText* text);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;

private:
    WeakPtr<PopupText> text;
};

/// A text that may be longer than its room, with a bar that shows where one is in it.
class PMDescription : public PageItem {
public:
    PMDescription(Page& page, Ptr<DTOPMDescription> dto);

    /// Null when the description has none.
    PopupText* getPopupText() const { return popupText.get(); }
    ScrollBar* getScrollBar() const { return scrollBar.get(); }
    std::vector<PageItem*> getOrderedItems() override { return {popupText.get(), scrollBar.get()}; }

private:
    Ptr<PopupText> popupText;
    Ptr<ScrollBar> scrollBar;
};

} // namespace pagemoor
