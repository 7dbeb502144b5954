#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A button that plays a note in a "Genius Game". "Image Released" and "Image Pressed" are the images of the
/// button. "Image Path" is the image of the light that appears on the button.
class DTOGeniusNote : public DTOSprite {
    RECORD(DTOGeniusNote, DTOSprite, "Genius Note")
    FIELD(std::string, ImagePressed, "Image Pressed")
    FIELD(std::string, ImageReleased, "Image Released")
    /// The next three durations apply when the reader presses the button. When the game plays the melody, the
    /// durations of the game apply. If all three durations are 0, the light does not appear.
    FIELD(float, LightUpDuration, "Light Up Duration")
    FIELD(float, LightOutDuration, "Light Out Duration")
    FIELD(float, LightOnDuration, "Light On Duration")

public:
    void calculateShape() override { calculateShapeFromImage(getImageReleased()); }
};

} // namespace pagemoor
