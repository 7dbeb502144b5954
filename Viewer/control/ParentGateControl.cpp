#include "Viewer/control/ParentGateControl.h"

#include "DTO/item/DTOBaseButton.h"
#include "DTO/item/DTOSprite.h"
#include "DTO/text/DTORuntimeText.h"
#include "DTO/text/DTOTextDictionaryLang.h"
#include "Viewer/book/Page.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/popup/ParentGatePopup.h"
#include "Viewer/text/Text.h"
#include "utility/Numbers.h"
#include "utility/Random.h"

namespace pagemoor {

namespace {

constexpr Color3 white{255, 255, 255}, wrongAnswerTint{255, 10, 71};

bool isDigit(char c) { return c >= '0' && c <= '9'; }

} // namespace

ParentGateControl::ParentGateControl(Page& page, Ptr<DTOParentGateControl> record)
    : TextBox(page, record), digitWords(record->getLiteralDigitsForLanguage(page.getBook().getLanguage())) {
    auto add = [this](const auto& part) { addChild(part, part->getDepth()); };
    if (record->getDigitsText()) add(digitsText = Text::textWithDTO(getPage(), record->getDigitsText()));
    if (record->getTextboxSprite()) add(frame = make<Sprite>(getPage(), record->getTextboxSprite()));
    if (record->getOkButton()) {
        add(okButton = make<BaseButton>(getPage(), record->getOkButton()));
        okButton->setCallback(this, &ParentGateControl::okPressed);
    }
    getEditBox().setDelegate(this);
    // A text field with "Enabled" 0 has no shape yet. It needs one, because the gate enables the field when
    // it opens.
    shapeWithoutDTO();
    updateTextComponent();
}

ParentGateControl::~ParentGateControl() = default;

std::vector<PageItem*> ParentGateControl::getOrderedItems() {
    return {okButton.get(), digitsText.get(), frame.get()};
}

// --- Question

bool ParentGateControl::usesMultiplication() const {
    return getDTOAs<DTOParentGateControl>()->getMathProblemType() == 1;
}

/// Changes both operands, so that a new question appears.
void ParentGateControl::generateRandomDigits() {
    // A `SpriteFactory` seeds the generator with a constant. The question would then always be the same.
    kiv::util::Random::makeUnpredictable();
    for (int& operand : operands) {
        int previous = operand;
        while (operand == previous) operand = kiv::util::Random::nextIntegerBelow(9) + 1;
    }
    correctAnswer = usesMultiplication() ? operands[0] * operands[1] : operands[0] + operands[1];
}

std::string ParentGateControl::getQuestion() const {
    auto messages = getBook().getTextDictionaryLang();
    auto wordFor = [this](int number) {
        return std::size_t(number) < digitWords.size() ? digitWords[std::size_t(number)]
                                                       : std::to_string(number);
    };
    return wordFor(operands[0]) + " " +
           (usesMultiplication() ? messages->getTimesMessage() : messages->getPlusMessage()) + " " +
           wordFor(operands[1]) + " = ?";
}

void ParentGateControl::updateTextComponent() {
    clear();
    generateRandomDigits();
    if (digitsText && !digitWords.empty()) digitsText->updateText(getQuestion());
}

// --- Answer

bool ParentGateControl::validateParentGateField(const std::string& text) const {
    return kiv::util::toInt(text) == correctAnswer;
}

void ParentGateControl::editBoxTextChanged(engine::EditBox& box, const std::string& text) {
    tintFrame(white);
    std::string digits = text;
    std::erase_if(digits, [](char c) { return !isDigit(c); });
    if (digits != text) box.setText(digits);
    if (digits.empty()) return;
    if (validateParentGateField(digits)) return onSuccess();
    if (digits.size() != 2) return;
    updateTextComponent();
    tintFrame(wrongAnswerTint);
}

void ParentGateControl::onSuccess() {
    if (auto* gate = findParent<ParentGatePopup>()) gate->hide(true);
    getEditBox().setEnabled(false);
}

void ParentGateControl::okPressed() {
    tintFrame(white);
    updateTextComponent();
}

void ParentGateControl::editBoxEditingDidBegin(engine::EditBox&) { tintFrame(white); }
void ParentGateControl::editBoxEditingDidEnd(engine::EditBox& box) { tintFrameIfWrong(box.getText()); }

void ParentGateControl::editBoxReturn(engine::EditBox& box) { tintFrameIfWrong(box.getText()); }

void ParentGateControl::tintFrameIfWrong(const std::string& answer) {
    if (!answer.empty() && !validateParentGateField(answer)) tintFrame(wrongAnswerTint);
}

void ParentGateControl::tintFrame(Color3 color) {
    if (frame) frame->runBaseAction(engine::tintTo(0, color));
}

void ParentGateControl::onPopupOpened() {
    tintFrame(white);
    getEditBox().setEnabled(true);
    getEditBox().open();
}

} // namespace pagemoor
