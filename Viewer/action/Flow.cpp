/*
 * Decides which other action an item runs next, and stops those that are running. The language,
 * random and position callbacks pick ids from the record and hand them to `runActionById`. The
 * collision checks only answer yes or no: one looks at the item last hit, the other at the action
 * that the hit starts.
 */
#include "Viewer/action/Flow.h"

#include "DTO/action/DTOLangAction.h"
#include "Viewer/body/PhysicsBody.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/page/BasePage.h"
#include "Viewer/page/IdManager.h"
#include "Viewer/page/PMWindowHelper.h"
#include "utility/Random.h"

namespace pagemoor {

void ActionForLanguage::callback(PageItem& target) {
    auto language = ProductManager::sharedInstance().getLanguage();
    // The loop does not stop at the first match, so entries without a language run in addition to
    // the matching ones.
    for (const auto& choice : dto().getVectorLangAction())
        if (choice->getLanguage().empty() || choice->getLanguage() == language)
            target.runActionById(choice->getActionId());
}

ActionRandomRunOtherAction::ActionRandomRunOtherAction(PageItem& owner,
                                                       const Ptr<DTOActionRandomRunOtherAction>& dto)
    : ActionCall(owner, dto) {
    kiv::util::Random::seedWithTime();
}

void ActionRandomRunOtherAction::callback(PageItem& target) {
    // Shared by all actions of this kind: those that draw from the same choice take turns too.
    static std::vector<std::string> drawn;
    const auto& choice = dto().getRandomActions();
    auto wasDrawn = [](const std::string& id) { return std::ranges::find(drawn, id) != drawn.end(); };
    // At least one id must be undrawn after this line, or the loop below would never end. With A,
    // B and C, once A and C are drawn, the loop repeats until it hits B. A list like A, A, B has
    // only two different ids to draw, so the size alone is not enough.
    if (drawn.size() >= choice.size() || std::ranges::all_of(choice, wasDrawn)) drawn.clear();
    if (choice.empty()) return;
    const std::string* next;
    do next = &choice[std::size_t(kiv::util::Random::below(int(choice.size())))];
    while (wasDrawn(*next));
    drawn.push_back(*next);
    target.runActionById(*next);
}

void ActionTriggerWithPosition::callback(PageItem& target) {
    if (!target.getParent()) return;
    // The position is relative to the parent, so it goes through world space into the space of the
    // page's container before the distance is measured.
    Point position = target.getParent()->convertToWorldSpace(target.getPosition());
    if (auto* page = ProductManager::sharedInstance().getCurrentPage())
        position = page->getItemContainer(target).convertToNodeSpace(position);
    Point reference = PMWindowHelper::sharedInstance().addBleedingToPoint(
        dto().getReferencePoint(), {dto().getBleedingX(), dto().getBleedingY()});
    // A distance equal to the threshold counts as near.
    bool isNear = position.distance(reference) <= dto().getDistanceThreshold();
    target.runActionById(isNear ? dto().getActionWhenDistanceLower() : dto().getActionWhenDistanceHigher());
}

bool ActionOnCollides::isToRunAction() const {
    auto* body = getTarget() ? getTarget()->getPhysicsBody() : nullptr;
    auto* other = body ? body->getLastCollidedItem() : nullptr;
    return other && other->getId() == dto().getCollidedObjectId();
}

bool ActionOnCollides::mayRunAgain() const {
    auto* started =
        getTarget()
            ? findAction(initIdTemplateIfNecessary(dto().getOnCollidesActionId(), getTarget()->getUDID()))
            : nullptr;
    // Without a target or a matching action the answer is false.
    return started && started->mayRunAgain();
}

void ActionStopAllActions::callback(PageItem& target) {
    auto stop = [](PageItem& item) {
        item.stopAllActions();
        item.stopAllBaseActions();
    };
    stop(target);
    // The list is built from the children, so the target needs its own call above.
    for (auto* item : BasePage::getAllPageItems(target.getChildren())) stop(*item);
}

} // namespace pagemoor
