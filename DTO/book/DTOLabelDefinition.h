#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A font file with a size and a colour. If "Extension" is ".fnt", the font is the bitmap font in "Font File
/// Path". If it is ".ttf", the font is the TrueType font in "Family".
class DTOLabelDefinition : public DTO {
    RECORD(DTOLabelDefinition, DTO, "Label Definition")
    FIELD(int, FontSize, "Font Size", -1)
    FIELD(std::string, FontFilePath, "Font File Path")
    FIELD(std::string, TtfDefinition, "TTF Definition") ///< without effect
    FIELD(std::string, Family, "Family")
    FIELD(Color3, FontColor, "Font Color", 0, 0, 0)
    /// Moves the second and all later lines of a text. Only the value of the font "Main" has an effect.
    FIELD(float, FontOffSetY, "Font Offset Y")
    FIELD(std::string, Extension, "Extension", ".fnt")
    FIELD(float, StrokeWidth, "Stroke Width")  ///< without effect
    FIELD(Color3, StrokeColor, "Stroke Color") ///< without effect
    FIELD(std::string, FileId, "File ID")      ///< without effect

public:
    /// Removes spaces, hyphens and the words "Regular" and "Bold" from a font name. Returns the new name, and
    /// whether "Bold" was removed.
    static std::pair<std::string, bool> breakdownFontName(std::string_view name);
    /// Sets the fields for a new bitmap font. The font file itself must still be created.
    void createFont(const std::string& name, const std::string& family, int size, Color3 color,
                    Color3 strokeColor, float strokeWidth, const std::string& ttfDefinition);
};

} // namespace pagemoor
