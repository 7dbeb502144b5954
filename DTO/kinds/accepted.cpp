/*
 * Decides whether a class of items accepts a class of actions, and names the class of items that
 * an action is made for. Each listed action class belongs to one group, which is a bit in `Kinds`,
 * and each listed item class has a mask of the groups it accepts. An action is accepted if its bit
 * is in the mask of the item. A class that is not listed takes the value of its nearest listed
 * base class. The tables are built at their first use and do not change afterwards.
 */
#include "DTO/kinds/accepted.h"

#include "DTO/records.h"

#include <unordered_map>

namespace pagemoor {

namespace {

/// Groups of actions. A class of items accepts either all actions of a group or none of them.
enum Kinds : unsigned {
    // Each group needs a bit of its own, because masks are joined with `|`, reduced with `& ~` and
    // compared with `&`.
    Plain = 1 << 0,
    Book = 1 << 1,
    Jump = 1 << 2,
    Turn = 1 << 3,
    Hide = 1 << 4,
    Collide = 1 << 5,
    Scale = 1 << 6,
    Physics = 1 << 7,
    Impulse = 1 << 8,
    Fade = 1 << 9,
    Animation = 1 << 10,
    Picture = 1 << 11,
    Shaders = 1 << 12,
    Badge = 1 << 13,
    Blocks = 1 << 14,
    Scroll = 1 << 15,
    Narration = 1 << 16,
    Film = 1 << 17,
    FilmControl = 1 << 18,
    Sprites = 1 << 19,
    Particles = 1 << 20,
    Time = 1 << 21,
    Score = 1 << 22,
    Genius = 1 << 23,

    // In spite of its name, `Every` contains only two groups. Each later mask contains the one
    // before it: `Move` is 31, `Touch` 127, `Lively` 1023 and `Sprite` 16383. A group added to
    // `Move` therefore also reaches all items with the larger masks.
    Every = Plain | Book,
    Move = Every | Jump | Turn | Hide,
    Touch = Move | Collide | Scale,
    Lively = Touch | Physics | Impulse | Fade,
    Sprite = Lively | Animation | Picture | Shaders | Badge,
};

using Table = std::unordered_map<const RecordClass*, unsigned>;

// The key is the address of the record class, so lookups work only with that same object.
// `emplace` keeps the first entry: if a class is listed twice, the second mask is ignored.
template <class... Records>
void put(Table& table, unsigned kinds) {
    (table.emplace(&Records::recordClass(), kinds), ...);
}

const Table& kindsOfActions() {
    // The lambda runs once, at the first call, and the finished table is constant from then on.
    static const Table table = [] {
        Table t;
        put<DTOActionDoNothing, DTOActionActivate, DTOActionChangeDepth, DTOActionChangeShape,
            DTOActionDeactivate, DTOActionSaveScreenshot, DTOActionSetTouched, DTOActionSoundEffect,
            DTOActionStopAllActions, DTOStopSoundEffect, DTOActionZoomTo, DTOActionPanTo,
            DTOActionForLanguage>(t, Plain);
        put<DTOActionFadeToBackgroundMusic, DTOActionGoToPage, DTOActionSetVariable, DTOActionVariableEqualTo,
            DTOActionRandomRunOtherAction, DTOActionVerifyIfBadgeIsOwned, DTOActionRefreshPage>(t, Book);
        put<DTOActionJump, DTOActionMoveBy, DTOActionMoveTo, DTOActionSpringEffect>(t, Jump);
        put<DTOActionBezier, DTOActionRotate>(t, Turn);
        put<DTOActionSetNotVisible>(t, Hide);
        put<DTOActionOnCollides>(t, Collide);
        put<DTOActionScale>(t, Scale);
        put<DTOActionSetPhysics>(t, Physics);
        put<DTOActionApplyImpulse>(t, Impulse);
        put<DTOActionBlink, DTOActionFadeTo, DTOFadeIn, DTOFadeOut, DTOActionToggleFadeInFadeOut>(t, Fade);
        put<DTOActionAnimation>(t, Animation);
        put<DTOActionChangeBaseSprite>(t, Picture);
        put<DTOActionShaders>(t, Shaders);
        // Only earning a badge is in this group. The test whether a badge is owned is in `Book`,
        // so many more items accept it.
        put<DTOActionEarnBadge>(t, Badge);
        put<DTOActionGoToBlock, DTOActionNextBlock, DTOActionNextPopUpBlock, DTOActionPreviousBlock,
            DTOActionPreviousPopUpBlock>(t, Blocks);
        put<DTOActionTranslateScroll>(t, Scroll);
        put<DTOActionStartNarration, DTOActionStopNarration>(t, Narration);
        // The video actions are split into two groups because `DTOVideo` accepts only this one: it
        // can be started, stopped and maximized, but not paused. `DTOVideoContainer` accepts both.
        put<DTOActionStartMovie, DTOActionStopVideo, DTOActionMaximizeMinimizeVideo>(t, Film);
        put<DTOActionFadeToVideoSound, DTOActionToggleVideo, DTOActionResumeVideo, DTOActionVideoGoToTime,
            DTOActionPauseVideo>(t, FilmControl);
        put<DTOActionNewSprite>(t, Sprites);
        put<DTOActionStartParticles, DTOActionStopParticles>(t, Particles);
        put<DTOActionStopTime>(t, Time);
        put<DTOUpdateScore, DTOActionVerifyScoreAndExecuteCorrespondingAction>(t, Score);
        put<DTOActionStartGeniusGame>(t, Genius);
        return t;
    }();
    return table;
}

const Table& acceptedByItems() {
    static const Table table = [] {
        Table t;
        // The entry of `DTOPageItem` is also the fallback for items derived from it that have no
        // nearer entry. `DTOTouchableArea`, for example, gets `Every`: it can go to a page, but it
        // cannot jump.
        put<DTOPageItem, DTOSpriteSquares, DTOVolumeButton, DTOPopupWindow, DTOCoverToolBar, DTOWindowToolBar,
            DTOMenuOptionItem, DTOFindingGameTarget, DTOChangeRadiusButton>(t, Every);
        put<DTOPageSelectorItem, DTOPMPopupContainer, DTOPhotoItem, DTORecordingItem, DTOSlideWindow,
            DTOQuizQuestion, DTOMemoryGame, DTOMemoryCard>(t, Move);
        put<DTOPMPopupDelegate, DTOSavePrintButton, DTOSlideButton, DTOQuizQuestionAnswer,
            DTONextQuestionButton, DTOStartQuizButton>(t, Touch);
        put<DTOSimpleButton, DTOPauseMenu, DTOSendEmailButton, DTOChangePencilButton>(t, Touch | Physics);
        put<DTOPageItemContainer, DTOBaseButton, DTOText>(t, Lively);
        // The mask is 1023 without 256, which is 767. `DTOPhotoPageNavigationItem` has no entry
        // and takes this one from its base class.
        put<DTOPageNavigationItem, DTOPMModalLayer>(t, Lively & ~Impulse);
        put<DTOSprite, DTOImageWord>(t, Sprite);
        // An entry replaces that of the base class and adds nothing to it. `DTOSpriteFadeOut`
        // therefore has 4095 and lacks `Shaders` and `Badge`, although it is a `DTOSprite`.
        put<DTOSpriteFadeOut, DTOGeniusNote>(t, Lively | Animation | Picture);
        put<DTOPuzzlePiece, DTOSlidePuzzlePiece, DTOSwapPuzzlePiece>(t, (Lively | Animation | Picture) &
                                                                            ~Physics);
        put<DTOPuzzle, DTOSlidePuzzle, DTOSwapPuzzle, DTOSevenDifferencesGame, DTOColorByArea,
            DTOFindingGame>(t, Lively | Badge);

        put<DTOSprite3D>(t, Move | Physics);
        put<DTOSpriteFactory>(t, Move | Sprites);
        put<DTOParticles>(t, Move | Scale | Particles);
        // `Lively` must be repeated here, because the lookup stops at this entry and does not
        // reach `DTOPageItemContainer`.
        put<DTOPageItemBlock>(t, Lively | Blocks);
        put<DTOPMScrollContainer>(t, Lively | Scroll);
        put<DTOTextWithNarration>(t, Lively | Narration);
        put<DTOPMTime>(t, Lively | Time);
        put<DTOPMScore>(t, Lively | Score);
        put<DTOGeniusGame>(t, Lively | Badge | Genius);
        put<DTOQuiz>(t, Move | Badge);
        put<DTOArea, DTOColorByLineRegion>(t, Every | Fade | Picture | Collide | Scale | Hide);
        put<DTOPencil>(t, Every | Animation | Fade | Picture | Collide | Scale | Hide);
        put<DTONumberColorPencil>(t, Every | Turn | Scale | Hide);
        put<DTOEraserButton>(t, Every | Animation | Picture | Collide | Scale | Hide);
        put<DTOSticker>(t, Every | Animation | Picture | Fade | Scale | Hide);
        put<DTOVideoContainer>(t, Lively | Film | FilmControl);
        // These two items do not accept the actions in `Every`.
        put<DTOVideo>(t, Film);
        put<DTOLine>(t, Plain | Jump | Turn | Scale | Hide);
        return t;
    }();
    return table;
}

using Items = std::unordered_map<const RecordClass*, std::string_view>;

// The number of arguments distinguishes this function from the other `put`. The table holds views,
// so the text of `typeName` must live as long as the table.
template <class Item, class... Actions>
void put(Items& items) {
    (items.emplace(&Actions::recordClass(), Item::typeName), ...);
}

/// Returns the value that a table contains for a class, or for its nearest base class in the table.
template <class Map>
typename Map::mapped_type lookUp(const Map& table, const RecordClass* recordClass) {
    // Starts with the class itself, so its own entry takes precedence over those of its base
    // classes.
    for (; recordClass; recordClass = recordClass->base)
        if (auto found = table.find(recordClass); found != table.end()) return found->second;
    // For a mask this is 0, which matches no action. For a name it is an empty view.
    return {};
}

} // namespace

std::string_view itemFor(const RecordClass& action) {
    static const Items items = [] {
        Items t;
        // This table is independent of the masks. `DTOVideo` also accepts `DTOActionStartMovie`,
        // but the name returned for that action is that of `DTOVideoContainer`.
        put<DTOVideoContainer, DTOActionStartMovie, DTOActionStopVideo, DTOActionMaximizeMinimizeVideo,
            DTOActionFadeToVideoSound, DTOActionToggleVideo, DTOActionResumeVideo, DTOActionVideoGoToTime,
            DTOActionPauseVideo>(t);
        put<DTOSerialetItem, DTOActionResumeSerialet>(t);
        put<DTOPageItemBlock, DTOActionGoToBlock, DTOActionNextBlock, DTOActionNextPopUpBlock,
            DTOActionPreviousBlock, DTOActionPreviousPopUpBlock>(t);
        put<DTOPMScrollContainer, DTOActionTranslateScroll>(t);
        put<DTOSinglePMPopupDelegate, DTOActionOpenPopup, DTOActionClosePMPopup>(t);
        put<DTOPMPopupWindow, DTOActionPopupNavigation>(t);
        put<DTOForm, DTOActionClearFields, DTOActionBaseServer>(t);
        put<DTOText, DTOActionUpdateText>(t);
        put<DTOTextWithNarration, DTOActionStartNarration, DTOActionStopNarration>(t);
        put<DTOPMTime, DTOActionStartTime, DTOActionStopTime>(t);
        put<DTOPMScore, DTOUpdateScore>(t);
        put<DTOSpriteFactory, DTOActionNewSprite, DTOActionRunActionOnOldestChild>(t);
        put<DTOParticles, DTOActionStartParticles, DTOActionStopParticles>(t);
        put<DTOSpriteSquares, DTOAnimationPMSquare>(t);
        put<DTOCamera, DTOActionGoToKeyFrame>(t);
        put<DTOCameraFrame, DTOActionTriggerCameraFrameTransition>(t);
        put<DTOGeniusGame, DTOActionStartGeniusGame>(t);
        put<DTOSimpleButton, DTOActionPurchaseAllMissingApps>(t);
        return t;
    }();
    return lookUp(items, &action);
}

bool acceptsAction(const RecordClass& item, const RecordClass& action) {
    // Any common bit converts to true. `DTOSpriteFadeOut` with `DTOActionAnimation` gives 4095 &
    // 1024 = 1024, so it is accepted; with `DTOActionShaders` it gives 4095 & 4096 = 0. A class
    // without an entry in its whole chain of base classes gives 0, and so false.
    return lookUp(acceptedByItems(), &item) & lookUp(kindsOfActions(), &action);
}

} // namespace pagemoor
