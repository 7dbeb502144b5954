#pragma once

#include "DTO/book/DTOFontDefinition.h"
#include "engine/text/Label.h"

#include <string>

namespace pagemoor {

/// A named font of a book, in the four looks that a narrated word goes through.
class FontDefinition {
public:
    struct Face {
        std::string file; ///< a bitmap font's file, or the family of a TrueType font
        std::string extension;
        int size = 0;
        int nativeSize = 0; ///< the size that a bitmap font was made at; 0 when its file does not tell
        kiv::math::Color3 color{0, 0, 0};
        float offsetY = 0;

        bool isBitmap() const { return extension == ".fnt"; }
        /// What its labels are scaled by.
        float getScale() const { return isBitmap() && nativeSize != 0 ? float(size) / nativeSize : 1; }
        /// A text in this face, its lower left corner on its place. Null when there is no such font.
        Ptr<engine::Label> createLabel(const std::string& text) const;
    };

    explicit FontDefinition(const DTOFontDefinition& description);

    std::string id, name;
    /// Its faces come with their colours drawn in.
    bool wasGeneratedByBuilder;
    Face main, highlight, afterReading, strokeAfterReading;
};

} // namespace pagemoor
