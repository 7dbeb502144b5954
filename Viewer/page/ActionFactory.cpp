#include "DTO/book/ErrorContext.h"
#include "Viewer/action/Accounts.h"
#include "Viewer/action/ActionJump.h"
#include "Viewer/action/Appearance.h"
#include "Viewer/action/ControlFlow.h"
#include "Viewer/action/Effects.h"
#include "Viewer/action/Games.h"
#include "Viewer/action/GeneralAction.h"
#include "Viewer/action/Motion.h"
#include "Viewer/action/Navigation.h"
#include "Viewer/action/Popups.h"
#include "Viewer/action/Sound.h"
#include "Viewer/action/Sprites.h"
#include "Viewer/action/Store.h"
#include "Viewer/action/Texts.h"
#include "Viewer/action/Values.h"
#include "Viewer/action/Videos.h"
#include "Viewer/item/ActionDelegate.h"
#include "Viewer/item/Kinds.h"

namespace pagemoor {

namespace {

/// A row of the table below: a class of records, and the function that creates their actions.
struct Kind {
    const RecordClass& (*recordClass)();
    Ptr<Action> (*create)(PageItem& owner, const Ptr<DTOAction>& record);
};

template <class Runtime>
constexpr Kind kind() {
    using Dto = typename Runtime::Record;
    return {&Dto::recordClass, [](PageItem& owner, const Ptr<DTOAction>& record) -> Ptr<Action> {
                return make<Runtime>(owner, static_cast<Dto*>(record.get()));
            }};
}

/// Actions that are missing in this table can be read from a book and saved, but have no effect of their own
/// on a page.
constexpr Kind kinds[] = {
    // --- Motion
    kind<ActionMoveBy>(),
    kind<ActionMoveTo>(),
    kind<ActionMoveFromTouchableArea>(),
    kind<ActionBezier>(),
    kind<ActionJump>(),
    kind<ActionRotate>(),
    kind<RotateByGravity>(),
    kind<ActionScale>(),
    kind<ActionSpringEffect>(),
    kind<ActionTranslateScroll>(),
    kind<ActionChangeDepth>(),
    kind<ActionApplyImpulse>(),
    kind<ActionSetPhysics>(),
    kind<GeneralAction>(),

    // --- Appearance
    kind<ActionFadeIn>(),
    kind<ActionFadeOut>(),
    kind<ActionFadeTo>(),
    kind<ActionToggleFadeInFadeOut>(),
    kind<ActionTint>(),
    kind<ActionBlink>(),
    kind<AnimationSquare>(),
    kind<ActionAnimation>(),
    kind<ActionChangeBaseSprite>(),
    kind<ActionSetNotVisible>(),
    kind<ActionActivate>(),
    kind<ActionDeactivate>(),
    kind<ActionSetTouched>(),
    kind<ActionChangeShape>(),
    kind<ActionGoToKeyFrame>(),
    kind<ActionTriggerCameraFrameTransition>(),

    // --- Control flow
    kind<ActionDoNothing>(),
    kind<ActionSoundEffect>(),
    kind<ActionForLanguage>(),
    kind<ActionRandomRunOtherAction>(),
    kind<ActionTriggerWithPosition>(),
    kind<ActionOnCollides>(),
    kind<ActionPauseAllActions>(),
    kind<ActionResumeAllActions>(),
    kind<ActionStopAllActions>(),

    // --- Pages and blocks
    kind<ActionGoToPage>(),
    kind<ActionNextPage>(),
    kind<ActionBackPage>(),
    kind<ActionRefreshPage>(),
    kind<ActionSetLanguage>(),
    kind<ActionOpenLastApp>(),
    kind<ActionGoToBlock>(),
    kind<ActionNextBlock>(),
    kind<ActionPreviousBlock>(),
    kind<ActionNextPopUpBlock>(),
    kind<ActionPreviousPopUpBlock>(),

    // --- Popups and forms
    kind<ActionOpenPMPopup>(),
    kind<ActionClosePMPopup>(),
    kind<ActionPopupNavigation>(),
    kind<ActionClearFields>(),

    // --- Sound
    kind<ActionChangeBackgroundMusic>(),
    kind<ActionFadeToBackgroundMusic>(),
    kind<ActionStopSoundEffect>(),

    // --- Videos
    kind<ActionStartMovie>(),
    kind<ActionStopVideo>(),
    kind<ActionPauseVideo>(),
    kind<ActionResumeVideo>(),
    kind<ActionResumeSerialet>(),
    kind<ActionToggleVideo>(),
    kind<ActionVideoGoToTime>(),
    kind<ActionFadeToVideoSound>(),
    kind<ActionMaximizeMinimizeVideo>(),

    // --- Texts
    kind<ActionUpdateEmail>(),
    kind<ActionUpdateText>(),
    kind<ActionStartNarration>(),
    kind<ActionStopNarration>(),
    kind<ActionStartTime>(),
    kind<ActionStopTime>(),

    // --- Values and messages
    kind<ActionSetVariable>(),
    kind<ActionVariableEqualTo>(),
    kind<ActionEarnBadge>(),
    kind<ActionResetOwnedBadges>(),
    kind<ActionUpdateItem>(),
    kind<ActionShowCCMessage>(),
    kind<ShowHideActivityIndicator>(),

    // --- Games
    kind<ActionStartGeniusGame>(),
    kind<UpdateScore>(),

    // --- Sprite factories and particles
    kind<ActionNewSprite>(),
    kind<ActionDestroySprite>(),
    kind<ActionRunActionOnOldestChild>(),
    kind<ActionStartParticles>(),
    kind<ActionStopParticles>(),

    // --- Effects
    kind<ActionShaders>(),
    kind<ActionSaveScreenshot>(),
    kind<ActionRefreshLastPrintscreen>(),
    kind<ActionZoomTo>(),
    kind<ActionPanTo>(),

    // --- Accounts
    kind<ActionLogin>(),
    kind<ActionRegister>(),
    kind<ActionRegisterSimplified>(),
    kind<ActionForgotPassword>(),
    kind<ActionChangePassword>(),
    kind<ActionLogoff>(),
    kind<ActionSyncBooks>(),
    kind<ActionValidateLogin>(),

    // --- The store
    kind<ActionPurchase>(),
    kind<ActionPurchaseAllMissingApps>(),
    kind<ActionRestorePurchased>(),
    kind<ActionUpdatePackProducts>(),

    // --- Conditions
    kind<ActionVerifyConnectivity>(),
    kind<ActionVerifyIfTheFileWasDownloaded>(),
    kind<ActionVerifyIfBadgeIsOwned>(),
    kind<ActionVerifyIfPageHasCustomNarration>(),
    kind<ActionWithCondition>(),
};

/// Returns whether the action plays a sound or starts other actions. Actions of all classes can do this.
bool hasSoundOrNextAction(const DTOAction& action) {
    return !action.getSoundEffect().empty() || !action.getSimultaneousActions().empty() ||
           !action.getNextActionInSequence().empty() || !action.getNextActionForNextTouch().empty();
}

} // namespace

Ptr<Action> ActionDelegate::factoryAction(PageItem& owner, const Ptr<DTOAction>& record) {
    if (!record) return nullptr;
    ErrorContext place(*record);
    const Kind* kind = findKindForRecord(kinds, *record);
    if (!kind) return nullptr;
    const bool isSupported =
        &kind->recordClass() == &record->getClass() && !record->isInstanceOf<DTOActionPanTo>();
    if (!isSupported && !hasSoundOrNextAction(*record)) reportUnsupportedRecord(*record);
    return kind->create(owner, record);
}

} // namespace pagemoor
