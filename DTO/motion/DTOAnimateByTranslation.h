#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// An animation that runs while a finger moves along "Direction Vector". If the finger moves in the opposite
/// direction, the animation runs backwards.
class DTOAnimateByTranslation : public DTOPageItemContainer {
    RECORD(DTOAnimateByTranslation, DTOPageItemContainer, "Animate By Translation")
    FIELD(bool, EnableInertia, "Enable Inertia")
    FIELD(Point, Direction, "Direction Vector", 1, 0)
    FIELD(std::string, FilePMSquare, "File PMSquare")
    FIELD(int, TranslationCenterX, "Translation Center X") ///< without effect
    FIELD(int, TranslationCenterY, "Translation Center Y") ///< without effect
    FIELD(float, ScaleToLoad, "Scale To Load")             ///< use the same value as in "Animate Sprite"
    /// In spite of its name, this action runs when the animation appears, and not when it is touched.
    ID_OF(DTOAction, ActionWhenTouch, "Action When Touch")
    OWNED(DTOSpriteSquares, AnimateSprite, "Animate Sprite")
    FIELD(bool, UseAnimateWithSpriteSheets, "Use Animate With SpriteSheets", true)
    FIELD(std::string, SpriteFolderPath, "Sprite Folder Path")
    ID_OF(DTOAction, ActionWhenLowSpeed, "Action When Low Speed")
    ID_OF(DTOAction, ActionWhenHighSpeed, "Action When High Speed")
    FIELD(float, VelocityThreshold, "Velocity Threshold")
    /// The time between two runs of "Action When Low Speed".
    FIELD(float, DeltaTimeToExecutionAction, "Delta Time To Execute Action")
};

} // namespace pagemoor
