#pragma once

#include "DTO/action/DTOAction.h"
#include "Viewer/pm/book/page/item/PageItem.h"

#include <set>

namespace pagemoor {

/// Something that an item can do. A kind says in `getBaseAction` which engine action it is; everything that
/// all kinds share is put around that on each run, from the inside out: offset, ease, sound, delay,
/// repetition, what starts with it and what follows it.
///
/// Actions find each other by id across the whole page. What outlives its item or its page does nothing.
class Action : public kiv::util::IPtr {
public:
    Action(PageItem& owner, Ptr<DTOAction> dto);
    ~Action() override;

    const std::string& getActionId() const { return actionId; }
    /// The item that the action acts on. Null once it is gone.
    PageItem* getTarget() const { return target.get(); }
    PageItem* getOwner() const { return owner.get(); }
    void setOwner(PageItem& item) { target = &item; }

    enum class Force { No, Yes };
    /// Runs unless the target is being removed or, without force, is busy. Answers whether it ran.
    virtual bool runAction(Force force = Force::No);
    /// Runs whatever the target does.
    virtual bool forceRunAction();
    /// Forgets the run; the motion on the screen goes on.
    virtual void stopAction();
    /// While-touched kinds with more than an engine action to hold still.
    virtual void pauseAction() {}
    virtual void resumeAction() {}
    virtual void onExit();

    /// Makes a while-touched action go on or stand still.
    void setSpeed(float speed);
    bool isThisActionDone() const;
    /// Also asks what runs with it and after it.
    bool isChainOfActionsDone() const;
    bool isRunning() const { return !running.empty(); }
    bool isToRunOnClick() const { return dto->getRunOnClick(); }
    bool isForceAction() const { return dto->getIsForceAction(); }
    bool isWhileTouched() const { return dto->getIsWhileTouched(); }
    bool startsOnEnter() const { return dto->getStartOnEnter(); }
    const std::string& getNextActionForNextTouch() const { return nextActionForNextTouch; }
    /// Takes the entry in the page's registry, whoever had it.
    void registerAction();

    /// The id of this copy's action, when `id` lies inside an area that the page repeats.
    static std::string initIdTemplateIfNecessary(const std::string& id, const std::string& udid);

protected:
    /// A fresh engine action for each run, or null when there is nothing to run.
    virtual Ptr<engine::Action> getBaseAction() = 0;
    /// Runs an engine action with all that the description puts around it. Answers whether there was one.
    bool run(Ptr<engine::Action> base);
    /// Puts around an engine action what the description asks for. A kind may have its own way.
    virtual Ptr<engine::Action> wrap(Ptr<engine::Action> base);
    /// An engine action that does the work if this action is still there by then.
    Ptr<engine::Action> callBack(std::function<void()> work);

    template <class T>
    Ptr<T> getDTOAs() const {
        return cast<T>(dto);
    }

    WeakPtr<PageItem> owner, target;
    Ptr<DTOAction> dto;
    /// Whether the engine action runs on what shows the item (its picture, its children) or on its node.
    bool runThroughItem = true;

private:
    bool isChainDone(std::set<const Action*>& asked) const;
    Ptr<engine::Action> withSound(Ptr<engine::Action> base);
    Ptr<engine::Action> withSimultaneousActions(Ptr<engine::Action> base);
    Ptr<engine::Action> withNextAction(Ptr<engine::Action> base);

    std::string actionId, nextActionInSequence, nextActionForNextTouch;
    std::vector<std::string> simultaneousActions;
    EngineActions running;
};

} // namespace pagemoor
