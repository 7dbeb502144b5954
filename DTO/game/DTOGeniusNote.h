#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A key that plays a note. "Image Released" and "Image Pressed" show the key, and "Image Path" shows the
/// light on it.
class DTOGeniusNote : public DTOSprite {
    RECORD(DTOGeniusNote, DTOSprite, "Genius Note")
    FIELD(std::string, ImagePressed, "Image Pressed")
    FIELD(std::string, ImageReleased, "Image Released")
    FIELD(float, LightUpDuration, "Light Up Duration")
    FIELD(float, LightOutDuration, "Light Out Duration")
    FIELD(float, LightOnDuration, "Light On Duration")

public:
    void calculateShape() override { calculateShapeOf(getImageReleased()); }
};

} // namespace pagemoor
