#pragma once

#include "engine/scene/Touch.h"
#include "engine/system/Services.h"
#include "engine/text/Label.h"

namespace engine {

class EditBox;

class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(EditBox&) {}
    virtual void editBoxEditingDidEnd(EditBox&) {}
    /// The reader changed the text; `setText` does not count.
    virtual void editBoxTextChanged(EditBox&, const std::string& /*text*/) {}
    virtual void editBoxReturn(EditBox&) {}
};

/// A field for one line of text. A touch opens it; then it gets what is typed until another field opens, the
/// reader touches elsewhere or presses return, or it leaves the screen. A text that is longer than the field
/// scrolls with the caret.
class EditBox : public Node, public TargetedTouchDelegate, public StandardTouchDelegate {
public:
    /// The background stretches to the size; null for none.
    explicit EditBox(Size size, Ptr<Node> background = nullptr);
    ~EditBox() override;

    const std::string& getText() const { return text; }
    /// UTF-8. Cut at the maximum length; line ends become blanks.
    void setText(std::string_view text);
    /// Shows while the field is empty.
    void setPlaceholder(std::string_view text);

    void setFont(std::string_view name, float size);
    void setFontColor(Color3 color);
    void setPlaceholderFont(std::string_view name, float size);
    void setPlaceholderColor(Color3 color);
    void setOpacity(std::uint8_t opacity) override;
    void setContentSize(Size size) override;

    int getMaxLength() const { return input.maxLength; }
    /// In characters; 0 or less for no limit.
    void setMaxLength(int characters);
    void setInputMode(InputMode mode) { input.mode = mode; }
    void setInputFlag(InputFlag flag);
    void setReturnType(ReturnType type) { input.returnType = type; }
    InputMode getInputMode() const { return input.mode; }
    InputFlag getInputFlag() const { return input.flag; }

    /// A disabled field shows its text, and neither opens nor changes.
    void setEnabled(bool enabled);
    void setTouchEnabled(bool enabled);

    /// A counted delegate may die before the field; any other must outlive it.
    void setDelegate(EditBoxDelegate* delegate);

    /// What a touch does. An open field asks for the keyboard again.
    void open();
    void close();
    bool isOpen() const { return getOpen() == this; }

    // --- For whoever has the keyboard
    /// The field that gets what is typed; null when none is open.
    static EditBox* getOpen();
    void insertText(std::string_view utf8);
    void deleteBackward();
    void deleteForward();
    void moveCaret(int characters);
    /// Tells the delegate, then closes.
    void pressReturn();
    /// The whole text at once, as a dialog or a script gives it, and return.
    void answer(std::string_view utf8);

    void onEnter() override;
    void onExit() override;
    void draw(Renderer& renderer, const Affine& toScreen) override;
    kiv::util::IPtr* getTouchOwner() override { return this; }
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    /// Any touch of the screen while the field is open.
    void touchesBegan(const std::vector<Touch>& touches) override;

private:
    /// How many characters still fit beside those that are there.
    std::size_t room(std::size_t taken) const;
    Ptr<Label> makeLabel(const Ptr<Label>& old, std::string_view fontName, float size);
    void showText();
    void placeLabels();
    float getCaretPosition() const;
    void listenToTouches();
    void askForKeyboard();
    bool isUnder(const Touch& touch) const;
    /// The byte at which the next or the previous character begins.
    std::size_t step(std::size_t from, int direction) const;
    /// A change by the reader.
    void replace(std::size_t from, std::size_t to, std::string_view with);
    template <class... Args>
    void tell(void (EditBoxDelegate::*event)(EditBox&, Args...), std::type_identity_t<Args>... args);

    TextInput input; ///< its texts are filled in when the field opens
    std::string text, placeholder;
    std::size_t caret = 0; ///< in bytes
    float scrolled = 0;
    bool caretShown = false, enabled = true, touchEnabled = true;
    EditBoxDelegate* delegate = nullptr;
    WeakPtr<kiv::util::IPtr> delegateObject;
    bool delegateIsCounted = false;
    Ptr<Node> background;
    Ptr<Node> window; ///< what shows of the text
    Ptr<Label> label, placeholderLabel;
};

} // namespace engine
