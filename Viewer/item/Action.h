#pragma once

#include "DTO/action/DTOAction.h"
#include "DTO/kinds/audience.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/PageItem.h"

#include <optional>
#include <unordered_set>

namespace pagemoor {

/// Something that an item can do. A kind says in `getBaseAction` which engine action it is; everything that
/// all kinds share is put around that on each run, from the inside out: offset, ease, sound, delay,
/// repetition, what starts with it and what follows it.
///
/// Actions name each other by ids. What is named in a copy of a repeated area is looked for there, then on
/// the whole page. An action that outlives its item does nothing.
class Action : public kiv::util::IPtr {
public:
    Action(PageItem& owner, Ptr<DTOAction> description);

    const std::string& getActionId() const { return actionId; }
    /// The item that the action acts on. Null once it is gone.
    PageItem* getTarget() const { return target.get(); }
    void setOwner(PageItem& item) { target = &item; }

    enum class Force { No, Yes };
    /// Runs unless the target is being removed or, without force, is busy. Answers whether it ran.
    bool runAction(Force force = Force::No);
    /// Runs whatever the target does.
    bool forceRunAction();
    /// Forgets the run; the motion on the screen goes on.
    virtual void stopAction();
    /// Its motion was stopped, if that is so: a tap does not begin it again.
    void noteStop() { last.wasStopped = isThisActionDone(); }
    /// Whether an engine action belongs to the run whose work is being done just now.
    static bool isAtWork(const engine::Task& task);
    void onExit();

    /// A finger has come down on the item, and may be about to start it.
    virtual void onFingerDown() {}

    // --- While-touched actions
    /// A finger came or went: the action goes on or stands still, and so does a sound that goes round.
    void setTouched(bool touched);
    virtual void setSpeed(float speed);
    virtual void pauseAction() {}
    virtual void resumeAction() {}

    /// It never ran, or its run has ended, was stopped, or went with the picture that it ran on.
    bool isThisActionDone() const;
    /// Also asks what runs with it and after it.
    bool isChainOfActionsDone() const;
    /// Its last run was set off where an adult had answered at a gate, and so is all that it leads to.
    bool isBehindGate() const { return last.behindGate; }
    void passGate() { last.behindGate = true; }
    bool isToRunOnClick() const { return description->getRunOnClick(); }
    bool waitsForTap() const { return isToRunOnClick() && isThisActionDone() && !last.wasStopped; }
    /// A collision starts it, this one too.
    virtual bool isToRunOnCollide() const { return false; }
    /// Nobody whom a pause holds can run it.
    virtual bool opensWindow() const { return false; }
    bool isForceAction() const { return description->getIsForceAction(); }
    bool isWhileTouched() const { return description->getIsWhileTouched(); }
    /// For a collision that lasts: the action takes time, and that is over.
    virtual bool mayRunAgain() const { return takesTime && isChainOfActionsDone(); }
    /// Sixty times a second in a collision that lasts.
    virtual void collisionGoesOn();
    bool startsOnEnter() const { return description->getStartOnEnter(); }
    /// It is heard or moves the camera, or leads to what does.
    bool needsAudience() const { return pagemoor::needsAudience(*description); }
    const std::string& getNextActionForNextTouch() const { return description->getNextActionForNextTouch(); }
    /// The copy of a repeated area in which the action names others; mostly empty.
    const std::string& getCopy() const { return copy; }

    /// Takes the entry in the page's registry, whoever had it.
    void registerAction();

    /// A fresh engine action for each run, or null when there is nothing to run.
    virtual Ptr<engine::Action> getBaseAction() = 0;

protected:
    /// Whether the engine action runs on what shows the item (its picture, its children) or on its node.
    virtual bool runsOnLooks() const { return false; }
    virtual bool isFade() const { return false; }
    virtual engine::Node& getNode(PageItem& item) const { return item; }
    /// Whether it goes on with its work, and with nothing that is around it, as long as two things touch.
    virtual bool worksInCollision() const { return false; }
    /// Puts around an engine action what the description asks for.
    virtual Ptr<engine::Action> wrap(Ptr<engine::Action> base);
    /// An engine action that does the work if this action and its target are still there by then, and if no
    /// newer one has taken over the aspect that it belongs to.
    Ptr<engine::Action> callBack(std::function<void(PageItem& target)> work,
                                 std::optional<engine::Aspect> aspect = {});
    /// Where the target stands when the book names this place for it.
    Point placeFor(Point named) const { return target ? target.get()->placeFor(named) : named; }
    /// The page goes with it: whatever follows has to begin at once.
    virtual bool endsPage() const { return false; }
    /// Tells the makers of the book that an item of this kind cannot do it.
    void complainOfTarget(const PageItem& target) const;
    /// Who goes by an id for this action: in its own copy of a repeated area, then on the page. Or null.
    PageItem* findItem(const std::string& id) const { return page.findItem(id, copy); }
    Action* findAction(const std::string& id) const { return page.findAction(id, copy); }
    /// Runs another action unless the target is busy.
    void runOther(const std::string& id);
    void forceRunOther(const std::string& id);

    /// What is known of the last run. Each one begins anew.
    struct {
        WeakPtr<Action> cause; ///< when another action started it
        bool behindGate = false;
        /// What did not work: nothing follows it, even when it runs anew meanwhile.
        std::shared_ptr<bool> failed = std::make_shared<bool>(false);
        bool hasStartedOther = false; ///< by its own choice
        bool wasStopped = false;
        bool hushed = false; ///< its sound went round until the finger was lifted
    } last;
    const Ptr<DTOAction> description;
    Page& page; ///< of the item that has the action

private:
    bool run(Ptr<engine::Action> base);
    bool isPilingUp();
    bool isChainDone(std::unordered_set<const Action*>& asked) const;
    Ptr<engine::Action> callOnce(std::function<void()> work);
    Ptr<engine::Action> withSound(Ptr<engine::Action> base);
    Ptr<engine::Action> withSimultaneousActions(Ptr<engine::Action> base);
    Ptr<engine::Action> withNextAction(Ptr<engine::Action> base);

    WeakPtr<PageItem> target;
    const std::string copy, actionId;
    bool takesTime = false; ///< known once it ran
    float soundLength = -1; ///< seconds; asked for once it is needed
    EngineActions running;
    /// Every run that may still go on, the last one too.
    std::vector<WeakPtr<engine::Action>> runs;
};

} // namespace pagemoor
