#pragma once

#include "DTO/widget/DTOTextBox.h"

namespace pagemoor {

/// Asks a question that only grown-ups can answer.
class DTOParentGateControl : public DTOTextBox {
    RECORD(DTOParentGateControl, DTOTextBox, "Parent Gate Control")
    OWNED(DTORuntimeText, DigitsText, "Digits Text")
    LIST(DTOParentGateLiteralDigits, LiteralDigits, "DTO Literal Digits")
    OWNED(DTOSprite, TextboxSprite, "Textbox Sprite")
    OWNED(DTOBaseButton, OkButton, "Ok Button")
    FIELD(int, MathProblemType, "Math Problem Type")

public:
    /// The words for 0, 1, 2 and so on; empty for a language that the gate does not speak.
    Strings getLiteralDigitsForLanguage(const std::string& code) const;
};

} // namespace pagemoor
