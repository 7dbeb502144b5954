#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A face in which a text is set: a bitmap font file or a TrueType one, its size and colour.
class DTOLabelDefinition : public DTO {
    RECORD(DTOLabelDefinition, DTO, "Label Definition")
    FIELD(int, FontSize, "Font Size", -1)
    FIELD(std::string, FontFilePath, "Font File Path")
    FIELD(std::string, TtfDefinition, "TTF Definition") ///< without effect
    FIELD(std::string, Family, "Family")
    FIELD(Color3, FontColor, "Font Color", 0, 0, 0)
    FIELD(float, FontOffSetY, "Font Offset Y")
    FIELD(std::string, Extension, "Extension", ".fnt")
    FIELD(float, StrokeWidth, "Stroke Width")  ///< without effect
    FIELD(Color3, StrokeColor, "Stroke Color") ///< without effect
    FIELD(std::string, FileId, "File ID")      ///< without effect

public:
    /// The name of a face without its weight, and whether that was bold.
    static std::pair<std::string, bool> breakdownFontName(std::string_view name);
    /// Makes it a bitmap font whose file is still to be painted.
    void createFont(const std::string& name, const std::string& family, int size, Color3 color,
                    Color3 strokeColor, float strokeWidth, const std::string& ttfDefinition);
};

} // namespace pagemoor
