#pragma once

#include "DTO/util/AssertBox.h"
#include "Viewer/item/Action.h"

/// The forms in which kinds of actions are written. Most kinds are a few lines: a name, the class of their
/// description, and what they do with it.
namespace pagemoor {

/// Knows its description as the class that it is.
template <class Dto, class Base = Action>
class ActionOf : public Base {
public:
    using Description = Dto;
    ActionOf(PageItem& owner, const Ptr<Dto>& dto) : Base(owner, dto) {}

protected:
    const Dto& dto() const { return static_cast<const Dto&>(*this->description); }
    /// The target as the kind of item that the action is made for. When it is none, the makers of the book
    /// are told so, and the action goes on without it.
    template <class Item>
    Item* requireTarget(const char* file, int line) const {
        auto* item = dynamic_cast<Item*>(this->getTarget());
        if (item) return item;
        assertBox(file, "getBaseAction", line);
        if (auto* target = this->getTarget()) this->complainOfTarget(*target);
        return nullptr;
    }
};

/// Changes what shows the item: a sprite's picture, the children of a container.
template <class Dto>
class ActionOnLook : public ActionOf<Dto> {
public:
    using ActionOf<Dto>::ActionOf;

protected:
    bool runsOnLooks() const override { return true; }
};

/// Does its work when the engine comes to it: after the delay, and each time that it is repeated. Nothing
/// happens when the target is no `Item`.
template <class Dto, class Item = PageItem, class Base = Action>
class ActionCall : public ActionOf<Dto, Base> {
public:
    using ActionOf<Dto, Base>::ActionOf;

    Ptr<engine::Action> getBaseAction() override {
        return this->callBack([this](PageItem& target) {
            auto* item = dynamic_cast<Item*>(&target);
            item ? callback(*item) : this->complainOfTarget(target);
        });
    }

protected:
    virtual void callback(Item& target) = 0;
    /// Tells the makers of the book, by a place in the code, when the target is no `Item`.
    Ptr<engine::Action> checked(const char* file, int line) {
        this->template requireTarget<Item>(file, line);
        return ActionCall::getBaseAction();
    }
    /// What follows waits until so many seconds after the work.
    Ptr<engine::Action> lasting(float seconds) {
        return engine::spawn({ActionCall::getBaseAction(), engine::delay(seconds)});
    }
};

/// Books give points as whole numbers.
inline Point pointOf(int x, int y) { return {float(x), float(y)}; }

} // namespace pagemoor
