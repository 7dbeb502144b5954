#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A text on the page.
class DTOText : public DTOPageItem {
    RECORD(DTOText, DTOPageItem, "Text")
    /// The name of the font that is used if the book has no font with the id in "Font For Text".
    FIELD(std::string, DefaultFontDefinition, "Default Font Definition Name")
    /// "center", "right" or "justify". With another value, the keys "Justify Text", "Center Text" and "Right
    /// Text" apply.
    FIELD(std::string, TextAlign, "Text Align")
    OWNED(DTOTextWord, DtoTextWord, "Text Word")
    FIELD(std::string, Text, "Text")
    /// The message that is shown if "Text" is empty: COVER_NARRATION_ON, COVER_NARRATION_OFF or
    /// COVER_NARRATION_CUSTOM.
    FIELD(std::string, TextCode, "Text Code")
    FIELD(int, Width, "Width")
    /// Only for books of the first format.
    FIELD(int, Height, "Height")
    FIELD(std::string, FontForText, "Font For Text")
    FIELD(bool, JustifyText, "Justify Text")
    FIELD(bool, CenterText, "Center Text")
    FIELD(bool, RightText, "Right Text")
    FIELD(float, LineHeightFactor, "Line Height Factor", 1)
    /// The additional distance before a new paragraph, as a multiple of the height of a word. A paragraph
    /// begins at "\p" between two spaces.
    FIELD(float, ParagraphHeightFactor, "Paragraph Height Factor", 1)
    FIELD(bool, OnlySpaceAsDelimiter, "Only Space As Delimiter")

public:
    /// Creates a text with a placeholder. Texts from book files do not contain the placeholder.
    DTOText() { fieldText = "00:00"; }
    /// Copies only the fields that the class `DTOText` has, even if `text` belongs to a derived class.
    explicit DTOText(const DTOText* text);

    bool hasAnchorPoint() const override { return true; }
    bool isUsingFontDefinition(const std::string& id) const override {
        return getFontForText() == id || DTOPageItem::isUsingFontDefinition(id);
    }
};

} // namespace pagemoor
