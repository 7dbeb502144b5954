#pragma once

#include "DTO/book/DTOFontDefinition.h"
#include "engine/text/Label.h"

#include <string>

namespace pagemoor {

/// A font of a book. It contains several typefaces, because a narrated word changes its typeface when it is
/// read aloud, and again afterwards.
class FontDefinition {
public:
    struct Typeface {
        std::string file; ///< the file of a bitmap font, or the file or family of a TrueType font
        std::string fileExtension;
        int size = 0;
        /// The size for which a bitmap font was made, or 0 if its file does not contain the size. For a
        /// TrueType font, this is the same as `size`.
        int bitmapFontSize = 0;
        kiv::math::Color3 color{0, 0, 0};
        float offsetY = 0;

        bool isBitmap() const { return fileExtension == ".fnt"; }
        /// Returns the scale factor for labels with this typeface.
        float getScale() const {
            return isBitmap() && bitmapFontSize != 0 ? float(size) / bitmapFontSize : 1;
        }
        /// Creates a label whose anchor point is its lower left corner. Returns null if the font does not
        /// exist.
        Ptr<engine::Label> createLabel(const std::string& text) const;
    };

    explicit FontDefinition(const DTOFontDefinition& record);

    std::string id, name;
    /// Whether the images of the letters already have the right colour.
    bool hasColoredLetters;
    /// `afterReadingStrokeTypeface` draws an outline over the words that have been read.
    Typeface mainTypeface, highlightTypeface, afterReadingTypeface, afterReadingStrokeTypeface;
};

} // namespace pagemoor
