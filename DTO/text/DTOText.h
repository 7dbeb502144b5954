#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Words on the page.
class DTOText : public DTOPageItem {
    RECORD(DTOText, DTOPageItem, "Text")
    FIELD(std::string, DefaultFontDefinition, "Default Font Definition Name")
    FIELD(std::string, TextAlign, "Text Align")
    OWNED(DTOTextWord, DtoTextWord, "Text Word")
    FIELD(std::string, Text, "Text")
    FIELD(std::string, TextCode, "Text Code")
    FIELD(int, Width, "Width")
    FIELD(int, Height, "Height")
    FIELD(std::string, FontForText, "Font For Text")
    FIELD(bool, JustifyText, "Justify Text")
    FIELD(bool, CenterText, "Center Text")
    FIELD(bool, RightText, "Right Text")
    FIELD(float, LineHeightFactor, "Line Height Factor", 1)
    FIELD(float, ParagraphHeightFactor, "Paragraph Height Factor", 1)
    FIELD(bool, OnlySpaceAsDelimiter, "Only Space As Delimiter")

public:
    DTOText() { fieldText = "00:00"; }
    /// A text in the place of one of another kind.
    explicit DTOText(const DTOText* text);

    bool isUsingFontDefinition(const std::string& id) const override {
        return getFontForText() == id || DTOPageItem::isUsingFontDefinition(id);
    }
};

} // namespace pagemoor
