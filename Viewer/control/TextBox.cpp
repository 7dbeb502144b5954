#include "Viewer/control/TextBox.h"

#include "DTO/book/ErrorContext.h"
#include "engine/scene/NineSlice.h"
#include "services/shared/PMResourceManager.h"
#include "utility/PMStringUtil.h"
#include "utility/StringUtil.h"

namespace pagemoor {

namespace {

const std::vector<std::string> inputModeNames = {"any", "email",   "numeric",    "phone number",
                                                 "url", "decimal", "single line"};
const std::vector<std::string> inputFlagNames = {"password", "sensitive", "caps word", "caps sentence",
                                                 "caps all characters"};

/// Converts a name to an enumeration value, which is the index of the name in `names`. Returns `old` if the
/// name is empty or unknown. Reports an unknown name.
template <class Value>
Value parseEnumName(const char* key, const std::string& name, const std::vector<std::string>& names,
                    Value old) {
    auto found = std::ranges::find(names, PMStringUtil::ToLowerCase(name));
    if (found != names.end()) return Value(found - names.begin());
    if (!name.empty()) reportInvalidValue(key, names, name);
    return old;
}

Ptr<engine::Node> makeBackground(const std::string& picture) {
    if (picture.empty()) return nullptr;
    if (auto frame = engine::NineSlice::fromFrameName(picture)) return frame;
    return engine::NineSlice::fromFile(PMResourceManager::fullPathFromRelativePath(picture));
}

} // namespace

TextBox::TextBox(Page& page, Ptr<DTOTextBox> record) : PageItem(page, record) {
    Size size{float(record->getWidth()), float(record->getHeight())};
    setContentSize(size);
    editBox = make<engine::EditBox>(size, makeBackground(record->getBackground()));
    std::string font = resolveFont(record->getFontPath());
    float fontSize = float(record->getFontSize());
    editBox->setFont(font, fontSize);
    editBox->setFontColor(record->getTextColor());
    editBox->setPlaceholderFont(font, fontSize);
    editBox->setPlaceholderColor(record->getPlaceHolderColor());
    editBox->setPlaceholder(record->getPlaceHolder());
    editBox->setMaxLength(record->getMaxLength());
    editBox->setText(record->getText());
    editBox->setReturnKeyType(engine::ReturnType::Done);
    editBox->setInputMode(
        parseEnumName("Input Mode", record->getInputMode(), inputModeNames, editBox->getInputMode()));
    editBox->setInputFlag(
        parseEnumName("Input Flag", record->getInputFlag(), inputFlagNames, editBox->getInputFlag()));
    editBox->setEnabled(record->getEnabled());
    editBox->setTouchEnabled(false); // `onTouchEnded` of the text box opens the edit box instead
    addChild(editBox);
    // A disabled text box gets no shape, because it would block the items below it.
    if (record->getEnabled()) shapeWithoutDTO();
}

std::string TextBox::getValue() const {
    const std::string& text = editBox->getText();
    const bool isPassword = editBox->getInputFlag() == engine::InputFlag::Password;
    return isPassword ? text : kiv::util::StringUtil::Trim(text);
}

bool TextBox::collides(float x, float y) { return editBox->isVisibleOnScreen() && PageItem::collides(x, y); }

void TextBox::onTouchEnded(Point point) {
    if (isTapAt(point)) editBox->open();
    PageItem::onTouchEnded(point);
}

} // namespace pagemoor
