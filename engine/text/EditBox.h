#pragma once

#include "engine/scene/Touch.h"
#include "engine/system/SystemServices.h"
#include "engine/text/Label.h"

namespace engine {

class EditBox;

/// Receives the events of an `EditBox`.
class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(EditBox&) {}
    virtual void editBoxEditingDidEnd(EditBox&) {}
    /// Called when the reader has changed the text. Not called after `setText`.
    virtual void editBoxTextChanged(EditBox&, const std::string& /*text*/) {}
    /// Called when the reader has pressed the return key. The field is already closed.
    virtual void editBoxReturn(EditBox&) {}
};

/// An input field for one line of text. A touch opens the field. An open field receives the typed text. It
/// closes for example when another field opens, or when the reader touches another part of the screen or
/// presses return. If the text is longer than the field, the text scrolls with the caret.
class EditBox : public Node, public TargetedTouchDelegate, public StandardTouchDelegate {
public:
    /// The background is stretched to the size of the field. It may be null.
    explicit EditBox(Size size, Ptr<Node> background = nullptr);
    ~EditBox() override;

    const std::string& getText() const { return text; }
    /// Sets a UTF-8 text. Line breaks become spaces. A text that is too long is cut at the maximum length.
    void setText(std::string_view newText);
    /// Sets the text that is shown while the field is empty.
    void setPlaceholder(std::string_view text);

    void setFont(std::string_view name, float size);
    void setFontColor(Color3 color);
    void setPlaceholderFont(std::string_view name, float size);
    void setPlaceholderColor(Color3 color);
    void setOpacity(std::uint8_t opacity) override;
    void setContentSize(Size size) override;

    int getMaxLength() const { return input.maxLength; }
    /// Sets the maximum number of characters. There is no limit if `characters` is 0 or negative.
    void setMaxLength(int characters);
    void setInputMode(InputMode mode) { input.inputMode = mode; }
    void setInputFlag(InputFlag flag);
    void setReturnKeyType(ReturnType type) { input.returnKeyType = type; }
    InputMode getInputMode() const { return input.inputMode; }
    InputFlag getInputFlag() const { return input.inputFlag; }

    /// A disabled field shows its text, but the reader cannot open or change it.
    void setEnabled(bool isEnabled);
    /// If touches are disabled, the field can still be opened with `open`.
    void setTouchEnabled(bool enabled);

    /// The delegate must exist as long as the field, unless the delegate is an `IPtr` object.
    void setDelegate(EditBoxDelegate* newDelegate);

    /// Opens the field, as a touch does. If the field is already open, requests the keyboard again.
    void open();
    void close();
    bool isOpen() const { return getOpenBox() == this; }

    // --- Called by the keyboard or text dialog
    /// Returns the field that receives the typed text, or null if no field is open.
    static EditBox* getOpenBox();
    void insertText(std::string_view utf8);
    void deleteBackward();
    void deleteForward();
    void moveCaret(int characters);
    /// Closes the field, then calls `EditBoxDelegate::editBoxReturn`.
    void pressReturn();
    /// Replaces the whole text and presses return. Used by text dialogs and scripts.
    void submitText(std::string_view utf8);

    void onEnter() override;
    void onExit() override;
    void draw(Renderer& renderer, const Affine& toScreen) override;
    kiv::util::IPtr* getTouchOwner() override { return this; }
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    /// Closes the field if the touch is outside it. Called for every touch while the field is open.
    void touchesBegan(const std::vector<Touch>& touches) override;

private:
    /// Returns how many characters can still be added if the text already has `usedCharacters` characters.
    std::size_t countFreeCharacters(std::size_t usedCharacters) const;
    Ptr<Label> replaceLabel(const Ptr<Label>& old, std::string_view fontName, float size);
    void updateLabels();
    void positionLabels();
    float getCaretPosition() const;
    void updateTouchRegistration();
    void requestKeyboard();
    bool containsTouch(const Touch& touch) const;
    /// Returns the byte offset of the next character. If `direction` is -1, returns that of the previous
    /// character.
    std::size_t findCharacterBoundary(std::size_t from, int direction) const;
    /// Replaces a part of the text and notifies the delegate. Used for changes by the reader.
    void replaceText(std::size_t from, std::size_t to, std::string_view with);
    template <class... Args>
    void notifyDelegate(void (EditBoxDelegate::*event)(EditBox&, Args...),
                        std::type_identity_t<Args>... args);

    TextInput input; ///< the keyboard settings; `title` and `text` are only set when the field opens
    std::string text, placeholder;
    std::size_t caret = 0; ///< the position of the caret, as a byte offset in the text
    float scrollOffset = 0;
    bool caretShown = false, enabled = true, touchEnabled = true;
    EditBoxDelegate* delegate = nullptr;
    /// A weak reference to `delegate` if the delegate is an `IPtr` object, otherwise null.
    WeakPtr<kiv::util::IPtr> weakDelegate;
    bool isDelegateRefCounted = false;
    Ptr<Node> background;
    Ptr<Node> textClippingNode; ///< hides the parts of the text that are outside the field
    Ptr<Label> label, placeholderLabel;
};

} // namespace engine
