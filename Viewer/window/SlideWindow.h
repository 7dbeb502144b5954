#pragma once

#include "DTO/widget/DTOSlideWindow.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

class SlideButton;
class SlideWindowContainer;
class Sprite;

/// A window that slides in and out. Its items are created when the window opens, and deleted when it has
/// closed.
class SlideWindow : public PageItemContainer {
public:
    SlideWindow(Page& page, Ptr<DTOSlideWindow> record, SlideWindowContainer& container, bool startsOpen);
    ~SlideWindow() override;
    static Ptr<SlideWindow> SlideWindowWithDTO(Page& page, Ptr<DTOSlideWindow> record,
                                               SlideWindowContainer& container, bool startsOpen);

    /// Returns the button that opens and closes the window, or null. The button is not a child of the window,
    /// but of its container.
    const Ptr<SlideButton>& getSlideButton() const { return slideButton; }
    bool isOpen() const { return state == State::Open; }
    virtual void open();
    virtual void open(float duration);
    virtual void close();

    /// Moves the window and its button.
    void setPosition(Point p) override;
    std::vector<PageItem*> getOrderedItems() override;
    /// Called when the book is converted to the newest version of the file format. Opens the window first,
    /// because its items do not exist while the window is closed, and could not be converted.
    void applyConversion() override;

private:
    enum class State { Open, Closed, Closing, Opening };
    Point getOpenPosition() const;
    void slideTo(float duration, Point target);
    void finishSliding();
    void onOpenWindow();
    void onCloseWindow();
    void runActionOnClosed();

    static constexpr const char* closedTimerName = "closed";
    WeakPtr<SlideWindowContainer> container;
    Ptr<Sprite> background;
    Ptr<SlideButton> slideButton;
    Ptr<engine::Action> slideAction;
    State state = State::Closed;
    /// Whether the next opening runs "Action On Opened". For the first opening, this is the value of "Run
    /// Action On Opened on First Time". Later it is always true.
    bool runsActionOnNextOpening;
};

} // namespace pagemoor
