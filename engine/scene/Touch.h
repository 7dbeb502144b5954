#pragma once

#include "engine/system/Basics.h"

#include <memory>
#include <utility>
#include <vector>

namespace engine {

/// One finger. Locations are in view coordinates: design points, origin at the top left, y down.
struct Touch {
    int id = 0;
    Point locationInView, previousLocationInView;
    float strayed = 0; ///< how far it has been from where it came down
    /// So far a finger may slip in a tap. What scrolls does not follow it before.
    static constexpr float unsteady = 15;
    /// Once it has gone so far, its way tells a scroll from a pull, and a pinch from a palm and a tap.
    static constexpr float decided = 6;

    /// In the world's space: origin at the bottom left, y up.
    Point getLocation() const;
    Point getPreviousLocation() const;
};

/// Gets whole touches: it claims one by answering true, and alone hears what becomes of it.
class TargetedTouchDelegate {
public:
    /// A dying delegate leaves the dispatcher by itself.
    virtual ~TargetedTouchDelegate();
    /// What must live until a step of this delegate returns, since the step may remove it from the screen.
    virtual kiv::util::IPtr* getTouchOwner() = 0;
    virtual bool touchBegan(const Touch& touch) = 0;
    virtual void touchMoved(const Touch&) {}
    virtual void touchEnded(const Touch&) {}
    virtual void touchCancelled(const Touch&) {}
};

/// Gets all fingers of a moment at once.
class StandardTouchDelegate {
public:
    virtual ~StandardTouchDelegate();
    virtual kiv::util::IPtr* getTouchOwner() = 0;
    virtual void touchesBegan(const std::vector<Touch>&) {}
    virtual void touchesMoved(const std::vector<Touch>&) {}
    virtual void touchesEnded(const std::vector<Touch>&) {}
    virtual void touchesCancelled(const std::vector<Touch>&) {}
};

/// Hands touches out. Targeted delegates are asked by ascending priority, equals in the order in which they
/// came; a touch that one of them claimed and swallows reaches nobody else but those standard delegates that
/// see claimed touches too.
///
/// Delegates may come, go and change priority at any moment; a dispatch under way ends with the order in
/// which it began, without those that left.
class TouchDispatcher {
public:
    static TouchDispatcher& shared();

    void addTargetedDelegate(TargetedTouchDelegate& delegate, int priority, bool swallows = true);
    enum class Sees { Unclaimed, All };
    void addStandardDelegate(StandardTouchDelegate& delegate, int priority = 0, Sees sees = Sees::Unclaimed);
    void removeDelegate(TargetedTouchDelegate& delegate);
    void removeDelegate(StandardTouchDelegate& delegate);
    void removeAllDelegates();
    bool hasDelegate(const TargetedTouchDelegate& delegate) const;
    /// 0 for one that is not registered.
    int getPriority(const TargetedTouchDelegate& delegate) const;
    void setPriority(const TargetedTouchDelegate& delegate, int priority);
    void setDispatchEvents(bool enabled);
    /// Whoever has claimed a finger that is down hears that it is cancelled, and no more of it.
    void cancelClaims();

    // --- From the window
    enum class Phase { Began, Moved, Ended, Cancelled };
    /// Points as the window has them, already in view coordinates. Unknown ids of later phases do nothing.
    void dispatch(Phase phase, const std::vector<std::pair<int, Point>>& fingers);

private:
    TouchDispatcher();
    ~TouchDispatcher();
    struct State;
    std::unique_ptr<State> state;
};

} // namespace engine
