#pragma once

#include "DTO/widget/DTOTextBox.h"

namespace pagemoor {

/// The question of a parental gate, and the text box for its answer.
class DTOParentGateControl : public DTOTextBox {
    RECORD(DTOParentGateControl, DTOTextBox, "Parent Gate Control")
    /// The text that shows the question, for example "two plus three = ?". "DTO Literal Digits" contains the
    /// words for the numbers. Without these words, no question is shown.
    OWNED(DTORuntimeText, DigitsText, "Digits Text")
    LIST(DTOParentGateLiteralDigits, LiteralDigits, "DTO Literal Digits")
    OWNED(DTOSprite, TextboxSprite, "Textbox Sprite")
    /// A button that asks a new question. The reader does not press this button to confirm the answer,
    /// because a right answer opens the gate at once.
    OWNED(DTOBaseButton, OkButton, "Ok Button")
    /// 1: multiplication, other values: addition.
    FIELD(int, MathProblemType, "Math Problem Type")

public:
    /// Returns the words for the digits 0, 1, 2 and so on. Returns an empty list if there are no words for
    /// this language.
    Strings getLiteralDigitsForLanguage(const std::string& code) const;
};

} // namespace pagemoor
