#pragma once

#include "DTO/DTO.h"

#include <string>

namespace pagemoor {

class DTOPage;
class DTOPageItem;

/// Something that a page item can do when its page is entered, when it is touched, or when another action
/// asks for it. Actions name one another by their ids.
class DTOAction : public DTOBookNode {
    RECORD(DTOAction, DTOBookNode, "Action")
    FIELD(float, SoundVolume, "Sound Volume", 1)
    ACTION_IDS(SimultaneousActions, "Simultaneous Actions") ///< what follows them waits for 0.3 s at least
    /// Until "Stop Sound Effect" or the next page. What is played "While Touched" ends with the touch.
    FIELD(bool, SoundLoop, "Sound Loop")
    FIELD(bool, RunOnClick, "Run OnClick")
    /// With 0 nothing but what starts with it or follows it begins on its item before all that has ended:
    /// neither by touches nor chosen by other actions.
    FIELD(bool, IsForceAction, "Is Force Action", true)
    FIELD(int, PlayCount, "Play Count", 1) ///< 0 is once too; what starts with it or follows it comes once
    FIELD(int, ImageOffsetX, "Image Offset X")
    FIELD(int, ImageOffsetY, "Image Offset Y")
    FIELD(bool, RepeatForever, "Repeat Forever") ///< in time, also with music
    FIELD(bool, StartOnEnter, "Start On Enter")
    ACTION_ID(NextActionInSequence, "Next Action In Sequence")
    ACTION_ID(NextActionForNextTouch, "Next Action For Next Touch")
    FIELD(std::string, SoundEffect, "Sound Effect")
    FIELD(float, DelayToRun, "Delay To Run")
    FIELD(bool, IsWhileTouched, "While Touched") ///< wants "Start On Enter" too
    FIELD(std::string, Language, "Language")
    FIELD(int, EaseType, "Ease Type") ///< 1 to 18, as in engine::Ease
    FIELD(float, EaseRate, "Ease Rate")
    ACTION_ID(ActionWhenSoundFinished, "Action When Sound Finished")

public:
    DTOAction() { updateMap(getId(), getId()); }

    void addToSimultaneousActions(const std::string& actionId);
    bool simultaneousActionsContains(const std::string& actionId) const;

    /// The place of the page item that holds the action, with its offset.
    float getOwnerOffsetX() const;
    float getOwnerOffsetY() const;

    /// Names the copies among the actions of `copied` instead of the originals among those of `source`.
    void correctActionIdsAfterCopy(const DTOPageItem& source, const DTOPageItem& copied,
                                   const DTOAction& original);
    /// Names the action after its new owner, and apart from the other actions of the page.
    void updateNameAfterCopy(DTOPage* page, const std::string& oldOwnerName);

    /// The latest copy of every action: ids that were copied name it, the others themselves. An id that no
    /// action ever had becomes empty.
    static std::string getUpdatedActionId(const std::string& id);
    static Strings getUpdatedActionIdsVector(const Strings& ids);
    static void updateMap(const std::string& id, const std::string& copiedId);

protected:
    void onCopied(const DTO& source) override;
};

} // namespace pagemoor
