#pragma once

#include "DTO/util/AssertError.h"
#include "Viewer/item/Action.h"

/// Base classes for the actions. With these classes, most actions need only a few lines.
namespace pagemoor {

/// An action with a record of the class `Dto`.
template <class Dto, class Base = Action>
class ActionOf : public Base {
public:
    using Record = Dto;
    ActionOf(PageItem& owner, const Ptr<Dto>& record) : Base(owner, record) {}

protected:
    /// Returns the record of the action.
    const Dto& getRecord() const { return static_cast<const Dto&>(*this->record); }
    /// Returns the target as an object of class `Item`. If the target has another class, shows an error to
    /// the book authors and returns null. The message contains `errorFile` and `errorLine`, by which book
    /// authors recognise the error. These values never change (see `showAssertError`).
    template <class Item>
    Item* requireTarget(const char* errorFile, int errorLine) const {
        auto* item = dynamic_cast<Item*>(this->getTarget());
        if (item) return item;
        showAssertError(errorFile, "getBaseAction", errorLine);
        if (auto* target = this->getTarget()) this->reportUnsuitableTarget(*target);
        return nullptr;
    }
};

/// An action whose engine action runs on the nodes that draw the item, for example on the image of a sprite.
/// Fades, tints and image changes use this base class. Movements use `ActionOf`, because they change the item
/// itself.
template <class Dto>
class ActionOnDrawnNodes : public ActionOf<Dto> {
public:
    using ActionOf<Dto>::ActionOf;

protected:
    bool runsOnDrawnNodes() const override { return true; }
};

/// An action whose effect is a call of `callback`. `callback` is called after the delay of the action, and
/// again at each repetition. If the target is not an object of the class `Item`, an error is logged instead.
template <class Dto, class Item = PageItem, class Base = Action>
class ActionCall : public ActionOf<Dto, Base> {
public:
    using ActionOf<Dto, Base>::ActionOf;

    Ptr<engine::Action> getBaseAction() override {
        return this->createCallWithTarget([this](PageItem& target) {
            if (auto* item = dynamic_cast<Item*>(&target))
                callback(*item);
            else
                this->reportUnsuitableTarget(target);
        });
    }

protected:
    virtual void callback(Item& target) = 0;
    /// Returns an engine action that calls `callback`. If the target is not an object of the class `Item`, an
    /// error is shown immediately (see `requireTarget`).
    Ptr<engine::Action> checkTargetAndCreateCall(const char* errorFile, int errorLine) {
        this->template requireTarget<Item>(errorFile, errorLine);
        return ActionCall::getBaseAction();
    }
    /// Returns an engine action that calls `callback`, but does not end before `seconds` have passed. This
    /// delays the "Next Action In Sequence".
    Ptr<engine::Action> createCallWithDuration(float seconds) {
        return engine::runTogether({ActionCall::getBaseAction(), engine::delay(seconds)});
    }
};

/// Converts the whole numbers in a record to a point.
inline Point makePoint(int x, int y) { return {float(x), float(y)}; }

} // namespace pagemoor
