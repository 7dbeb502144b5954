#pragma once

#include "Viewer/item/Action.h"

namespace pagemoor {

/// The actions of one item, and the one place where everything that starts them arrives: entering the page, a
/// tap, a collision, an id. A tap runs the action that the last one left for the next touch, else the first
/// that is done and meant for taps.
class ActionDelegate {
public:
    explicit ActionDelegate(PageItem& owner) : owner(owner) {}

    /// Builds the actions from the item's description, once.
    void initActionList();
    /// Makes them the ones that their ids lead to, whoever was before.
    void registerActions();
    void onEnter();
    /// Begins what `onEnter` left out, since its item was not shown yet.
    void onShown();
    void onExit();

    void runAction() { runTouchAction(Action::Force::No); }
    void forceRunAction() { runTouchAction(Action::Force::Yes); }
    /// An adult has answered at the gate that a touch has opened: that counts for what the touch began, too.
    void passGate();
    /// With `takeOver` the action acts on this item from then on, whichever it belongs to. Answers whether it
    /// ran.
    bool runActionById(const std::string& id, bool takeOver = false);
    void forceRunActionById(const std::string& id, bool takeOver = false);
    void stopActionById(const std::string& id);
    /// Nothing happens without an action.
    bool start(Ptr<Action> action, Action::Force force = Action::Force::No, bool takeOver = false);
    /// While-touched actions go on as long as a finger holds the item.
    void pauseAndResumeActions(bool resume);

    /// Some action is under way that others have to wait for.
    bool isRunningAction() const;
    const std::vector<Ptr<Action>>& getActions() const { return actions; }
    /// Null when this item has none of that id.
    Ptr<Action> getActionById(const std::string& id) const;
    bool existsAction(const DTOAction& description) const {
        return getActionById(description.getId()) != nullptr;
    }

    /// The runtime kind of a description, or null when it has none. Written where the kinds are known, in
    /// `page/ActionFactory.cpp`.
    static Ptr<Action> factoryAction(PageItem& owner, const Ptr<DTOAction>& description);

private:
    void runTouchAction(Action::Force force);
    /// By the id that the item has for it.
    Action* findAction(const std::string& id) const;

    PageItem& owner;
    std::vector<Ptr<Action>> actions;
    std::string nextActionForNextTouch, copyOfNext; ///< where it was named
};

} // namespace pagemoor
