#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOLabelDefinition : public DTO {
    RECORD(DTOLabelDefinition, DTO, "Label Definition")
    FIELD(int, FontSize, "Font Size", -1)
    FIELD(std::string, FontFilePath, "Font File Path")
    FIELD(std::string, TtfDefinition, "TTF Definition")
    FIELD(std::string, Family, "Family")
    FIELD(Color3, FontColor, "Font Color", 0, 0, 0)
    FIELD(float, FontOffSetY, "Font Offset Y")
    FIELD(std::string, Extension, "Extension", ".fnt")
    FIELD(float, StrokeWidth, "Stroke Width")
    FIELD(Color3, StrokeColor, "Stroke Color")
    FIELD(std::string, FileId, "File ID")
};

} // namespace pagemoor
