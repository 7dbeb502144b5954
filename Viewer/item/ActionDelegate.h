#pragma once

#include "Viewer/item/Action.h"

namespace pagemoor {

/// The list of actions of one item. This class starts the actions, for example when the reader taps the item
/// or when the page opens.
class ActionDelegate {
public:
    explicit ActionDelegate(PageItem& owner) : owner(owner) {}

    /// Creates the actions from the record of the item. Does nothing if the actions already exist, if
    /// `getInitializeActions` of the record returns false, and in design mode.
    void initActionList();
    /// Registers all actions of the item under their ids. If other actions have the same ids, the actions of
    /// this item replace them.
    void registerActions();
    /// Starts the actions with "Start On Enter". If the item is in a hidden block of a `PageItemBlock`, some
    /// of these actions do not start yet (see `Action::waitsForVisibleBlock`).
    void onEnter();
    /// Called each time the block of the item becomes visible. Starts the actions with "Start On Enter" that
    /// could not start while the block was hidden.
    void onBlockShown();
    void onExit();

    /// Starts the action for a tap on the item. If the previous action has named a successor for the next tap
    /// ("Next Action For Next Touch"), the tap starts this successor. Otherwise the tap starts the first
    /// action with "Run OnClick" that is not running.
    void runAction() { runTouchAction(Action::Force::No); }
    void forceRunAction() { runTouchAction(Action::Force::Yes); }
    /// Marks the running actions with "Run OnClick" as approved by an adult. Must be called when an adult has
    /// answered the question of a parental gate, because the tap that opened the gate may already have
    /// started these actions.
    void setApprovedByAdult();
    /// Starts an action. Returns false if the action did not start. With `setTargetToOwner`, the action
    /// changes this item from now on, even if the action belongs to another item.
    bool runActionById(const std::string& id, bool setTargetToOwner = false);
    void forceRunActionById(const std::string& id, bool setTargetToOwner = false);
    /// Starts an action when its item appears (see `Action::prepareFirstFrame`).
    void runActionOnAppearance(const std::string& id);
    void stopActionById(const std::string& id);
    /// Calls `stop`, which may stop actions of the item. Taps no longer start the actions that it has
    /// stopped.
    void stopAndDisableTap(const std::function<void()>& stop);
    /// Starts `action`. Returns false if `action` is null or did not start.
    bool start(Ptr<Action> action, Action::Force force = Action::Force::No, bool setTargetToOwner = false);
    /// Continues or pauses all actions with "While Touched".
    void pauseAndResumeActions(bool resume);

    /// Returns whether the item is busy with an action that blocks its other actions ("Is Force Action" 0).
    /// While the item is busy, its other actions can only be started with `Force::Yes`.
    bool isRunningAction() const;
    const std::vector<Ptr<Action>>& getActions() const { return actions; }
    /// Returns null if the item itself has no action with this id.
    Ptr<Action> getActionById(const std::string& id) const;
    bool existsAction(const DTOAction& record) const { return getActionById(record.getId()) != nullptr; }

    /// Creates the action for a record. Returns null if the class of the record has no effect. Defined in
    /// `Viewer/page/ActionFactory.cpp`, because this folder does not know the classes of actions.
    static Ptr<Action> factoryAction(PageItem& owner, const Ptr<DTOAction>& record);

private:
    void runTouchAction(Action::Force force);

    PageItem& owner;
    std::vector<Ptr<Action>> actions;
    /// The id of the action that the next tap starts. If several copies of an item contain this id,
    /// `nextTapItemCopyName` specifies the copy (see `PageItem::getItemCopyName`).
    std::string nextTapActionId, nextTapItemCopyName;
};

} // namespace pagemoor
