#include "engine/text/EditBox.h"

#include "engine/draw/Primitives.h"
#include "engine/scene/ClippingNode.h"
#include "utility/CharEncode.h"

#include <algorithm>

namespace engine {

using kiv::util::CharEncode;

namespace {

EditBox* currentBox = nullptr;

/// The horizontal distance between the edge of the field and its text.
constexpr float textMargin = 8;
constexpr float caretWidth = 2;

bool isContinuationByte(char byte) { return (byte & 0xC0) == 0x80; }

std::size_t countCharacters(std::string_view text) {
    return text.size() - std::size_t(std::ranges::count_if(text, isContinuationByte));
}

/// Returns valid UTF-8 in which line breaks and other control characters are replaced by spaces.
std::string toSingleLine(std::string_view text) {
    std::string tidied = CharEncode::getUTF8String(text);
    std::ranges::replace_if(
        tidied, [](unsigned char c) { return c < ' '; }, ' ');
    return tidied;
}

std::string firstCharacters(std::string_view text, std::size_t count) {
    std::string_view rest = text;
    while (count-- && !rest.empty()) CharEncode::takeCharacter(rest);
    return std::string(text.substr(0, text.size() - rest.size()));
}

} // namespace

EditBox::EditBox(Size size, Ptr<Node> background)
    : background(background), textClippingNode(kiv::util::make<ClippingNode>()) {
    if (background) {
        background->setAnchorPoint({0, 0});
        addChild(background, -1);
    }
    textClippingNode->setPosition({textMargin, 0});
    addChild(textClippingNode);
    setContentSize(size);
    setFont("", 0);
    setPlaceholderFont("", 0);
}

EditBox::~EditBox() {
    if (!isOpen()) return;
    currentBox = nullptr;
    SystemServices::shared().closeTextInput();
}

// --- Text

void EditBox::setText(std::string_view newText) {
    text = firstCharacters(toSingleLine(newText), countFreeCharacters(0));
    caret = text.size();
    updateLabels();
}

void EditBox::setPlaceholder(std::string_view text) {
    placeholder = toSingleLine(text);
    updateLabels();
}

void EditBox::setMaxLength(int characters) {
    input.maxLength = std::max(characters, 0);
    if (countCharacters(text) > countFreeCharacters(0)) setText(text);
}

void EditBox::setInputFlag(InputFlag flag) {
    input.inputFlag = flag;
    updateLabels();
}

std::size_t EditBox::countFreeCharacters(std::size_t usedCharacters) const {
    if (!input.maxLength) return text.npos;
    std::size_t all = std::size_t(input.maxLength);
    return all > usedCharacters ? all - usedCharacters : 0;
}

// --- Appearance

Ptr<Label> EditBox::replaceLabel(const Ptr<Label>& old, std::string_view fontName, float size) {
    if (!(size > 0)) size = getContentSize().height * 2 / 3;
    Ptr<Font> font = Font::load(fontName, size);
    if (!font) return old;
    auto made = make<Label>(font, "");
    made->setAnchorPoint({0, 0.5f});
    if (font->getSize() > 0) made->setScale(size / font->getSize());
    if (old) {
        made->setColor(old->getColor());
        textClippingNode->removeChild(old.get());
    }
    made->setOpacity(getOpacity());
    textClippingNode->addChild(made);
    return made;
}

void EditBox::setFont(std::string_view name, float size) {
    label = replaceLabel(label, name, size);
    updateLabels();
}

void EditBox::setPlaceholderFont(std::string_view name, float size) {
    placeholderLabel = replaceLabel(placeholderLabel, name, size);
    updateLabels();
}

void EditBox::setFontColor(Color3 color) {
    if (label) label->setColor(color);
}

void EditBox::setPlaceholderColor(Color3 color) {
    if (placeholderLabel) placeholderLabel->setColor(color);
}

void EditBox::setOpacity(std::uint8_t opacity) {
    Node::setOpacity(opacity);
    for (Node* part : std::initializer_list<Node*>{background.get(), label.get(), placeholderLabel.get()})
        if (part) part->setOpacity(opacity);
}

void EditBox::setContentSize(Size size) {
    Node::setContentSize(size);
    if (background) background->setContentSize(size);
    textClippingNode->setContentSize({std::max(0.0f, size.width - 2 * textMargin), size.height});
    positionLabels();
}

void EditBox::updateLabels() {
    if (label) {
        std::string shown = text;
        if (input.inputFlag == InputFlag::Password) {
            shown.clear();
            for (std::size_t i = countCharacters(text); i > 0; --i) shown += "•";
        }
        label->setString(shown);
    }
    if (placeholderLabel) {
        placeholderLabel->setString(placeholder);
        placeholderLabel->setVisible(text.empty());
    }
    positionLabels();
}

float EditBox::getCaretPosition() const {
    std::size_t before = countCharacters(std::string_view(text).substr(0, caret));
    return label ? label->getPenPosition(before) * label->getScale() : 0;
}

void EditBox::positionLabels() {
    Size size = textClippingNode->getContentSize();
    float caretAt = getCaretPosition(), hidden = caretAt + caretWidth - size.width;
    scrollOffset = isOpen() ? std::clamp(scrollOffset, std::max(0.0f, hidden), std::max(0.0f, caretAt)) : 0;
    if (label) label->setPosition({-scrollOffset, size.height / 2});
    if (placeholderLabel) placeholderLabel->setPosition({0, size.height / 2});
}

void EditBox::draw(Renderer& renderer, const Affine& toScreen) {
    if (!isOpen() || !caretShown || !label) return;
    float x = textMargin + getCaretPosition() - scrollOffset, height = label->boundingBox().size.height;
    primitives::fillRectangle(renderer, toScreen,
                              {x, (getContentSize().height - height) / 2, caretWidth, height},
                              {label->getColor(), getOpacity()});
}

// --- Touches

void EditBox::setEnabled(bool isEnabled) {
    enabled = isEnabled;
    if (!enabled) close();
}

void EditBox::setTouchEnabled(bool enabled) {
    touchEnabled = enabled;
    updateTouchRegistration();
}

void EditBox::updateTouchRegistration() {
    TouchDispatcher& dispatcher = TouchDispatcher::shared();
    TargetedTouchDelegate& self = *this;
    if (bool wanted = touchEnabled && isRunning(); wanted == dispatcher.hasDelegate(self))
        return;
    else if (wanted)
        dispatcher.addTargetedDelegate(self, 0);
    else
        dispatcher.removeDelegate(self);
}

void EditBox::onEnter() {
    Node::onEnter();
    updateTouchRegistration();
}

void EditBox::onExit() {
    close();
    Node::onExit();
    updateTouchRegistration();
}

bool EditBox::containsTouch(const Touch& touch) const {
    return Rect({}, getContentSize()).contains(convertToNodeSpace(touch.getLocation()));
}

bool EditBox::touchBegan(const Touch& touch) {
    return enabled && isVisibleOnScreen() && containsTouch(touch);
}

void EditBox::touchEnded(const Touch& touch) {
    if (containsTouch(touch)) open();
}

void EditBox::touchesBegan(const std::vector<Touch>& touches) {
    if (!containsTouch(touches.front())) close();
}

// --- Keyboard input

EditBox* EditBox::getOpenBox() { return currentBox; }

void EditBox::setDelegate(EditBoxDelegate* newDelegate) {
    delegate = newDelegate;
    auto* object = dynamic_cast<kiv::util::IPtr*>(newDelegate);
    weakDelegate = object;
    isDelegateRefCounted = object;
}

template <class... Args>
void EditBox::notifyDelegate(void (EditBoxDelegate::*event)(EditBox&, Args...),
                             std::type_identity_t<Args>... args) {
    if (!delegate || (isDelegateRefCounted && !weakDelegate)) return;
    Ptr<kiv::util::IPtr> kept = weakDelegate.lock();
    (delegate->*event)(*this, args...);
}

void EditBox::requestKeyboard() {
    input.title = placeholder;
    input.text = text;
    SystemServices::shared().openTextInput(input);
}

void EditBox::open() {
    if (!enabled) return;
    if (isOpen()) return requestKeyboard(); // the device may have closed the keyboard without a notification
    Ptr<EditBox> kept = this;
    if (currentBox) currentBox->close();
    currentBox = this;
    caret = text.size();
    caretShown = true;
    schedule("caret", 0.5f, [this](float) { caretShown = !caretShown; });
    TouchDispatcher::shared().addStandardDelegate(*this, 0, TouchDispatcher::ReceivedTouches::All);
    positionLabels();
    requestKeyboard();
    notifyDelegate(&EditBoxDelegate::editBoxEditingDidBegin);
}

void EditBox::close() {
    if (!isOpen()) return;
    Ptr<EditBox> kept = this;
    currentBox = nullptr;
    unschedule("caret");
    TouchDispatcher::shared().removeDelegate(static_cast<StandardTouchDelegate&>(*this));
    positionLabels();
    SystemServices::shared().closeTextInput();
    notifyDelegate(&EditBoxDelegate::editBoxEditingDidEnd);
}

void EditBox::replaceText(std::size_t from, std::size_t to, std::string_view with) {
    std::string changed = text;
    changed.replace(from, to - from, with);
    if (changed == text) return;
    text = std::move(changed);
    caret = from + with.size();
    caretShown = true;
    updateLabels();
    Ptr<EditBox> kept = this;
    // The delegate gets a copy of the text, because it may change the text of the field.
    notifyDelegate(&EditBoxDelegate::editBoxTextChanged, std::string(text));
}

void EditBox::insertText(std::string_view utf8) {
    replaceText(caret, caret,
                firstCharacters(toSingleLine(utf8), countFreeCharacters(countCharacters(text))));
}

std::size_t EditBox::findCharacterBoundary(std::size_t from, int direction) const {
    if (direction < 0 ? from == 0 : from >= text.size()) return from;
    do from += std::size_t(direction);
    while (from > 0 && from < text.size() && isContinuationByte(text[from]));
    return from;
}

void EditBox::deleteBackward() { replaceText(findCharacterBoundary(caret, -1), caret, ""); }
void EditBox::deleteForward() { replaceText(caret, findCharacterBoundary(caret, 1), ""); }

void EditBox::moveCaret(int characters) {
    for (; characters < 0 && caret > 0; ++characters) caret = findCharacterBoundary(caret, -1);
    for (; characters > 0 && caret < text.size(); --characters) caret = findCharacterBoundary(caret, 1);
    caretShown = true;
    positionLabels();
}

void EditBox::pressReturn() {
    Ptr<EditBox> kept = this;
    close();
    notifyDelegate(&EditBoxDelegate::editBoxReturn);
}

void EditBox::submitText(std::string_view utf8) {
    Ptr<EditBox> kept = this;
    replaceText(0, text.size(), firstCharacters(toSingleLine(utf8), countFreeCharacters(0)));
    // The delegate may have closed the field when it was notified of the new text.
    if (isOpen()) pressReturn();
}

} // namespace engine
