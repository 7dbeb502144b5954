/*
 * Holds the rules for combining items with actions. One table gives the group of each listed
 * action class, a second one gives the groups that each listed item class accepts, and
 * `acceptsAction` checks whether the two values have a bit in common. A third table leads from an
 * action to the type name of the item it is made for. All lookups go up the chain of base classes
 * until they find an entry, so a new class needs its own entry only if it must differ from its
 * base class.
 */
#include "DTO/kinds/acceptedActions.h"

#include "DTO/records.h"

#include <unordered_map>

namespace pagemoor {

namespace {

/// Groups of actions. A class of items accepts either all actions of a group or none of them. To add an
/// action, add its record to the group of a similar action in `getActionGroups`.
enum ActionGroups : unsigned {
    // The values must stay distinct powers of two. If two groups shared a bit, an item that
    // accepts one of them would also accept the other.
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

    // These masks are shorthand for the item table, and each one extends the one before. `Touch`,
    // for example, is 1 + 2 + 4 + 8 + 16 for `Move`, plus 32 and 64, which is 127. Actions are
    // registered with single groups and not with these masks.
    Every = Plain | Book,
    Move = Every | Jump | Turn | Hide,
    Touch = Move | Collide | Scale,
    Lively = Touch | Physics | Impulse | Fade,
    Sprite = Lively | Animation | Picture | Shaders | Badge,
};

using Table = std::unordered_map<const RecordClass*, unsigned>;

// Adds all classes of the template list with the same value. A class that is already in the table
// keeps its earlier value, because `emplace` does not overwrite.
template <class... Records>
void addClasses(Table& table, unsigned kinds) {
    (table.emplace(&Records::recordClass(), kinds), ...);
}

const Table& getActionGroups() {
    // A local static is initialized once, even if several threads make the first call together.
    // Returning a reference to it is possible because it lives until the program ends.
    static const Table table = [] {
        Table t;
        // Apart from `DTOVideo`, each item class listed in `getAcceptedGroups` accepts this group,
        // so an action belongs here only if it makes sense for nearly any item.
        addClasses<DTOActionDoNothing, DTOActionActivate, DTOActionChangeDepth, DTOActionChangeShape,
                   DTOActionDeactivate, DTOActionSaveScreenshot, DTOActionSetTouched, DTOActionSoundEffect,
                   DTOActionStopAllActions, DTOStopSoundEffect, DTOActionZoomTo, DTOActionPanTo,
                   DTOActionForLanguage>(t, Plain);
        addClasses<DTOActionFadeToBackgroundMusic, DTOActionGoToPage, DTOActionSetVariable,
                   DTOActionVariableEqualTo, DTOActionRandomRunOtherAction, DTOActionVerifyIfBadgeIsOwned,
                   DTOActionRefreshPage>(t, Book);
        addClasses<DTOActionJump, DTOActionMoveBy, DTOActionMoveTo, DTOActionSpringEffect>(t, Jump);
        addClasses<DTOActionBezier, DTOActionRotate>(t, Turn);
        addClasses<DTOActionSetNotVisible>(t, Hide);
        addClasses<DTOActionOnCollides>(t, Collide);
        addClasses<DTOActionScale>(t, Scale);
        addClasses<DTOActionSetPhysics>(t, Physics);
        addClasses<DTOActionApplyImpulse>(t, Impulse);
        addClasses<DTOActionBlink, DTOActionFadeTo, DTOFadeIn, DTOFadeOut, DTOActionToggleFadeInFadeOut>(
            t, Fade);
        addClasses<DTOActionAnimation>(t, Animation);
        addClasses<DTOActionChangeBaseSprite>(t, Picture);
        addClasses<DTOActionShaders>(t, Shaders);
        addClasses<DTOActionEarnBadge>(t, Badge);
        addClasses<DTOActionGoToBlock, DTOActionNextBlock, DTOActionNextPopUpBlock, DTOActionPreviousBlock,
                   DTOActionPreviousPopUpBlock>(t, Blocks);
        addClasses<DTOActionTranslateScroll>(t, Scroll);
        addClasses<DTOActionStartNarration, DTOActionStopNarration>(t, Narration);
        addClasses<DTOActionStartMovie, DTOActionStopVideo, DTOActionMaximizeMinimizeVideo>(t, Film);
        addClasses<DTOActionFadeToVideoSound, DTOActionToggleVideo, DTOActionResumeVideo,
                   DTOActionVideoGoToTime, DTOActionPauseVideo>(t, FilmControl);
        // Only the mask of `DTOSpriteFactory` contains this group, so other listed items do not
        // accept `DTOActionNewSprite`.
        addClasses<DTOActionNewSprite>(t, Sprites);
        addClasses<DTOActionStartParticles, DTOActionStopParticles>(t, Particles);
        addClasses<DTOActionStopTime>(t, Time);
        addClasses<DTOUpdateScore, DTOActionVerifyScoreAndExecuteCorrespondingAction>(t, Score);
        addClasses<DTOActionStartGeniusGame>(t, Genius);
        return t;
    }();
    return table;
}

const Table& getAcceptedGroups() {
    static const Table table = [] {
        Table t;
        // Because `DTOPageItem` is listed, an item class derived from it always finds a value.
        // Without a nearer entry it accepts just `Plain` and `Book`.
        addClasses<DTOPageItem, DTOSpriteSquares, DTOVolumeButton, DTOPopupWindow, DTOCoverToolBar,
                   DTOWindowToolBar, DTOMenuOptionItem, DTOFindingGameTarget, DTOChangeRadiusButton>(t,
                                                                                                     Every);
        addClasses<DTOPageSelectorItem, DTOPMPopupContainer, DTOPhotoItem, DTORecordingItem, DTOSlideWindow,
                   DTOQuizQuestion, DTOMemoryGame, DTOMemoryCard>(t, Move);
        addClasses<DTOPMPopupDelegate, DTOSavePrintButton, DTOSlideButton, DTOQuizQuestionAnswer,
                   DTONextQuestionButton, DTOStartQuizButton>(t, Touch);
        addClasses<DTOSimpleButton, DTOPauseMenu, DTOSendEmailButton, DTOChangePencilButton>(t,
                                                                                             Touch | Physics);
        addClasses<DTOPageItemContainer, DTOBaseButton, DTOText>(t, Lively);
        addClasses<DTOPageNavigationItem, DTOPMModalLayer>(t, Lively & ~Impulse);
        // Sprites without an entry of their own, such as `DTOSpriteBubble` and
        // `DTOSpriteWithGravity`, also get this mask.
        addClasses<DTOSprite, DTOImageWord>(t, Sprite);
        addClasses<DTOSpriteFadeOut, DTOGeniusNote>(t, Lively | Animation | Picture);
        // The parentheses are needed: `&` binds more tightly than `|`, so without them `~Physics`
        // would apply to `Picture` alone, and the bit in `Lively` would remain.
        addClasses<DTOPuzzlePiece, DTOSlidePuzzlePiece, DTOSwapPuzzlePiece>(
            t, (Lively | Animation | Picture) & ~Physics);
        addClasses<DTOPuzzle, DTOSlidePuzzle, DTOSwapPuzzle, DTOSevenDifferencesGame, DTOColorByArea,
                   DTOFindingGame>(t, Lively | Badge);

        // `DTOSprite3D` derives from `DTOPageItem` and not from `DTOSprite`, so it gets nothing
        // from the entry of sprites. Its mask is 31 + 128 = 159, without `Scale` and `Fade`.
        addClasses<DTOSprite3D>(t, Move | Physics);
        addClasses<DTOSpriteFactory>(t, Move | Sprites);
        addClasses<DTOParticles>(t, Move | Scale | Particles);
        // A separate entry is needed to add `Blocks`, and it has to name the groups of the base
        // class again, since masks are not merged along the chain.
        addClasses<DTOPageItemBlock>(t, Lively | Blocks);
        addClasses<DTOPMScrollContainer>(t, Lively | Scroll);
        addClasses<DTOTextWithNarration>(t, Lively | Narration);
        addClasses<DTOPMTime>(t, Lively | Time);
        addClasses<DTOPMScore>(t, Lively | Score);
        addClasses<DTOGeniusGame>(t, Lively | Badge | Genius);
        addClasses<DTOQuiz>(t, Move | Badge);
        // `Every` and `Hide` are named separately because `Move` would also bring in `Jump` and
        // `Turn`, which these items do not accept.
        addClasses<DTOArea, DTOColorByLineRegion>(t, Every | Fade | Picture | Collide | Scale | Hide);
        addClasses<DTOPencil>(t, Every | Animation | Fade | Picture | Collide | Scale | Hide);
        addClasses<DTONumberColorPencil>(t, Every | Turn | Scale | Hide);
        addClasses<DTOEraserButton>(t, Every | Animation | Picture | Collide | Scale | Hide);
        addClasses<DTOSticker>(t, Every | Animation | Picture | Fade | Scale | Hide);
        addClasses<DTOVideoContainer>(t, Lively | Film | FilmControl);
        // All items except the next two accept at least the groups `Plain` and `Book`.
        addClasses<DTOVideo>(t, Film);
        // The mask is 1 + 4 + 8 + 64 + 16 = 93. `DTOActionRotate` has the value 8 and is accepted;
        // `DTOActionGoToPage` has the value 2, which is not in 93.
        addClasses<DTOLine>(t, Plain | Jump | Turn | Scale | Hide);
        return t;
    }();
    return table;
}

using Items = std::unordered_map<const RecordClass*, std::string_view>;

// Maps each action to one item name. An action listed under two items would keep the first, so the
// order of the calls would matter.
template <class Item, class... Actions>
void put(Items& items) {
    (items.emplace(&Actions::recordClass(), Item::typeName), ...);
}

/// Returns the value that a table contains for a class, or for its nearest base class in the table.
template <class Map>
typename Map::mapped_type findForClass(const Map& table, const RecordClass* recordClass) {
    // The loop ends after the root class, whose `base` is null. A null `recordClass` skips the
    // loop and gives the default value.
    for (; recordClass; recordClass = recordClass->base)
        if (auto found = table.find(recordClass); found != table.end()) return found->second;
    // The default value has to mean "nothing" for both kinds of table: no groups for a mask, and
    // an empty text for a type name.
    return {};
}

} // namespace

std::string_view getItemTypeFor(const RecordClass& action) {
    static const Items items = [] {
        Items t;
        // Being named here does not make an action acceptable to the item. That depends only on
        // the two tables of groups, so a new action may need an entry in both places.
        put<DTOVideoContainer, DTOActionStartMovie, DTOActionStopVideo, DTOActionMaximizeMinimizeVideo,
            DTOActionFadeToVideoSound, DTOActionToggleVideo, DTOActionResumeVideo, DTOActionVideoGoToTime,
            DTOActionPauseVideo, DTOActionResumeSerialet>(t);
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
    // An action derived from a listed class gives the same item as that class. The result is empty
    // if the whole chain has no entry.
    return findForClass(items, &action);
}

bool acceptsAction(const RecordClass& item, const RecordClass& action) {
    // The order of the arguments matters, because each class is looked up in its own table.
    // `DTOSpriteFactory` with `DTOActionMoveTo` gives the common bit 4 and is accepted; with
    // `DTOActionScale`, bit 64 is not in its mask, so the result is false.
    return findForClass(getAcceptedGroups(), &item) & findForClass(getActionGroups(), &action);
}

} // namespace pagemoor
