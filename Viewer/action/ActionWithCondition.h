#pragma once

#include "DTO/action/DTOActionWithCondition.h"
#include "Viewer/action/ActionOf.h"
#include "services/shared/IWSResponse.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

/// Ends in success or failure, and runs one list of actions or the other. Kinds find out in their own way;
/// this one alone does neither.
class ActionWithCondition : public ActionOf<DTOActionWithCondition>, public IWSResponse {
public:
    using ActionOf::ActionOf;

    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
    void satisfyCondition(bool result) { result ? onSuccess() : onFailure({}, {}); }
    using IWSResponse::onSuccess;
    void onSuccess() override;
    /// Tells the reader a moment later, unless there is nothing to tell.
    void onFailure(const std::string& title, const std::string& message) override;

protected:
    /// Titles come from outside: until the reader has touched one, nothing in it acts for him in the store,
    /// and fails.
    bool requireReader();
    /// A purchase waits for an adult where its button has a gate, and nothing follows it until then.
    bool requireAdult(PageItem& button);
    /// Fails, and says why in the words of the running book.
    void refuse(Message title, Message text);
    /// Runs them one after the other, whatever their items do.
    void runActionsById(const Strings& ids);
};

/// A question that is answered at once.
template <class Dto>
struct ActionVerify : ActionCall<Dto, PageItem, ActionWithCondition> {
    using ActionCall<Dto, PageItem, ActionWithCondition>::ActionCall;
    void callback(PageItem&) override { this->satisfyCondition(verify()); }
    bool worksInCollision() const override { return !this->last.hasStartedOther; }
    virtual bool verify() const = 0;
};

} // namespace pagemoor
