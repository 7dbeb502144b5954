#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A box in which the reader can type a text.
class DTOTextBox : public DTOPageItem {
    RECORD(DTOTextBox, DTOPageItem, "Text Box")
    FIELD(std::string, Field, "Field") ///< without effect
    FIELD(std::string, Background, "Background")
    FIELD(int, Width, "Width", 200)
    FIELD(int, Height, "Height", 20)
    FIELD(std::string, Text, "Text")
    FIELD(Color3, TextColor, "Text Color", 0, 0, 0)
    FIELD(std::string, PlaceHolder, "Place Holder")
    FIELD(Color3, PlaceHolderColor, "Place Holder Color", 0, 0, 0)
    FIELD(int, MaxLength, "Max Length", 150)
    /// The kind of text: "any", "email", "numeric", "phone number", "url", "decimal" or "single line".
    FIELD(std::string, InputMode, "Input Mode")
    /// How the text appears: "password" hides it, and "sensitive" shows it as it is typed. "caps word", "caps
    /// sentence" and "caps all characters" turn letters into capitals.
    FIELD(std::string, InputFlag, "Input Flag")
    FIELD(bool, Enabled, "Enabled", true)
    FIELD(std::string, FontPath, "Font Path") ///< a font file, or the name of a font
    FIELD(int, FontSize, "Font Size", 15)
    FIELD(std::string, FontForText, "Font For Text") ///< without effect
};

} // namespace pagemoor
