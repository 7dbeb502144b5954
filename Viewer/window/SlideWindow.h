#pragma once

#include "DTO/widget/DTOSlideWindow.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

class SlideButton;
class SlideWindowContainer;
class Sprite;

/// A panel that slides into view and out again. Its items are there only meanwhile: each opening builds them
/// anew.
class SlideWindow : public PageItemContainer {
public:
    SlideWindow(Page& page, Ptr<DTOSlideWindow> dto, SlideWindowContainer& container, bool startsOpen);
    ~SlideWindow() override;
    static Ptr<SlideWindow> SlideWindowWithDTO(Page& page, Ptr<DTOSlideWindow> dto,
                                               SlideWindowContainer& container, bool startsOpen);

    /// Belongs to this window, but lies beside it. Null when the description has none.
    const Ptr<SlideButton>& getSlideButton() const { return slideButton; }
    bool isOpen() const { return state == State::Open; }
    virtual void open();
    virtual void open(float duration);
    virtual void close();

    /// The tab goes where the window goes.
    void setPosition(Point p) override;
    std::vector<PageItem*> getOrderedItems() override;
    /// Its items are written down too.
    void applyConversion() override;

private:
    enum class State { Open, Closed, Closing, Opening };
    void slide(float duration, Point target);
    void arrive();
    void onOpenWindow();
    void onCloseWindow();

    WeakPtr<SlideWindowContainer> container;
    Ptr<Sprite> background;
    Ptr<SlideButton> slideButton;
    Ptr<engine::Action> sliding;
    State state = State::Closed;
    bool runsActionOnOpened;
};

} // namespace pagemoor
