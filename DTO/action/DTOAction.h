#pragma once

#include "DTO/DTO.h"

#include <string>

namespace pagemoor {

class DTOPage;
class DTOPageItem;

/// An action of a page item. The action runs, for example, when the page opens, when the reader touches the
/// item, or when another action starts it. Actions refer to each other by their ids.
class DTOAction : public DTOBookNode {
    RECORD(DTOAction, DTOBookNode, "Action")
    FIELD(float, SoundVolume, "Sound Volume", 1)
    /// Actions that start together with this action. They do not wait for its "Delay To Run". If there are
    /// any, this action lasts at least 0.3 seconds before it starts "Next Action In Sequence". Actions that
    /// change the page or remove their item have no minimum duration.
    ACTION_IDS(SimultaneousActions, "Simultaneous Actions")
    /// Repeats the sound until a "Stop Sound Effect" action runs or the page closes. With "While Touched" the
    /// sound ends when the finger is lifted.
    FIELD(bool, SoundLoop, "Sound Loop")
    FIELD(bool, RunOnClick, "Run OnClick")
    /// Whether the item can start other actions while this action runs. With 0, the item is busy until this
    /// action, its simultaneous actions and all next actions have ended.
    FIELD(bool, IsForceAction, "Is Force Action", true)
    /// How often the action runs. 0 has the same effect as 1. An action without a duration runs all
    /// repetitions at once, so its sound is heard only once. The simultaneous and next actions run only once.
    FIELD(int, PlayCount, "Play Count", 1)
    /// Moves the image of the item by this distance while the action runs. Use this key only for actions that
    /// change the image, such as "Animation". Other actions would put the item in the lower left corner of
    /// the page. In a button, the values are not a distance, but the position of the centre of the image,
    /// measured from the lower left corner of the button.
    FIELD(int, ImageOffsetX, "Image Offset X")
    FIELD(int, ImageOffsetY, "Image Offset Y")
    /// Repeats the action without end. If there is a "Delay To Run", it comes before each repetition.
    /// Otherwise there is no pause between the repetitions, so they can follow the beat of music.
    /// If the action has no duration, its sound is repeated without a pause.
    FIELD(bool, RepeatForever, "Repeat Forever")
    /// Whether the action starts when the page opens. In the second and later blocks of a "Page Item Block",
    /// most of these actions run while the block is still hidden. For a movement that the reader should see,
    /// use the key "Action On Enter Block" of the block.
    FIELD(bool, StartOnEnter, "Start On Enter")
    ACTION_ID(NextActionInSequence, "Next Action In Sequence")
    /// The action that the next touch of the item starts. If this key is missing, the next touch starts the
    /// first action with "Run OnClick" that is not running. This key has no effect if this action was started
    /// by "Start On Enter", "Simultaneous Actions" or "Next Action In Sequence".
    ACTION_ID(NextActionForNextTouch, "Next Action For Next Touch")
    FIELD(std::string, SoundEffect, "Sound Effect")
    /// The time in seconds before the action starts. A repeated action waits before each repetition.
    FIELD(float, DelayToRun, "Delay To Run")
    /// Whether the action runs only while a finger is on the item. Such an action must be started before the
    /// touch, usually with "Start On Enter" 1. It is then paused until a finger touches the item.
    FIELD(bool, IsWhileTouched, "While Touched")
    /// The languages in which the action exists, for example "EN-US;FR-FR". An empty text stands for all
    /// languages.
    FIELD(std::string, Language, "Language")
    /// How the speed changes. 0: constant speed, 1: slow at the beginning, 2: slow at the end, 3: slow at
    /// both. The other types have three values each, in the same order. 4 to 6: exponential, 7 to 9: sine, 10
    /// to 12: elastic, 13 to 15: bounce, 16 to 18: the item moves back a little before the start or beyond
    /// the target. The action "Jump" ignores this key.
    FIELD(int, EaseType, "Ease Type")
    /// How much the speed changes if "Ease Type" is 1, 2 or 3. A usual value is 2. With 0 or 1 the speed is
    /// constant. Other ease types ignore this value.
    FIELD(float, EaseRate, "Ease Rate")
    /// An action that runs after the duration of the "Sound Effect", even if the sound was stopped earlier.
    /// "Next Action In Sequence" also waits for this time.
    ACTION_ID(ActionWhenSoundFinished, "Action When Sound Finished")

public:
    DTOAction() { updateMap(getId(), getId()); }

    /// Returns whether a field contains the ids of actions, or the actions themselves.
    static bool areReferencedBy(const Field& field);

    void addToSimultaneousActions(const std::string& actionId);
    bool simultaneousActionsContains(const std::string& actionId) const;

    /// The next two functions return the position of the item that has this action, relative to the page.
    float getOwnerOffsetX() const;
    float getOwnerOffsetY() const;

    /// Makes a copied action start other copied actions, and not the original ones. Must be called on each
    /// copy after all actions of the item `source` were copied to the item `copied`. `original` is the action
    /// from which this copy was made.
    void correctActionIdsAfterCopy(const DTOPageItem& source, const DTOPageItem& copied,
                                   const DTOAction& original);
    /// Replaces the name of the old owner in the action's name by the name of the new owner. Afterwards,
    /// several actions on the page can have the same name.
    void updateNameAfterCopy(DTOPage* page, const std::string& oldOwnerName);

    /// Returns the id of the latest copy of an action. Returns the id itself if the action was not copied,
    /// and an empty text if no action ever had this id.
    static std::string getUpdatedActionId(const std::string& id);
    static Strings getUpdatedActionIdsVector(const Strings& ids);
    /// Stores `copiedId` as the id of the latest copy of an action. For a new action, which has no copy yet,
    /// both ids must be equal.
    static void updateMap(const std::string& id, const std::string& copiedId);

protected:
    void onCopiedFrom(const DTO& source) override;
};

} // namespace pagemoor
