#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

enum class InputMode { Any, Email, Numeric, PhoneNumber, Url, Decimal, SingleLine };
enum class InputFlag { Password, Sensitive, InitialCapsWord, InitialCapsSentence, InitialCapsAllCharacters };
enum class ReturnType { Default, Done, Send, Search, Go };

/// The settings of a text field, which the keyboard or text dialog of the device needs.
struct TextInput {
    std::string title, text;
    InputMode inputMode = InputMode::Any;
    /// Whether the text is hidden, and which letters become capitals. `Sensitive` stands for a visible text
    /// without automatic capitals.
    InputFlag inputFlag = InputFlag::Sensitive;
    ReturnType returnKeyType = ReturnType::Default;
    int maxLength = 0; ///< in characters, or 0 for no limit
};

/// Functions of the device's operating system that the engine uses. They return immediately, without waiting
/// for the reader. All texts are UTF-8.
class SystemServices {
public:
    virtual ~SystemServices();

    virtual void showMessage(const std::string& text, const std::string& title) = 0;
    /// Shows the activity indicator. A single call of `hideActivityIndicator` hides it, even if this function
    /// was called several times.
    virtual void showActivityIndicator() = 0;
    virtual void hideActivityIndicator() = 0;
    /// Opens the keyboard or a text dialog. The typed text must be passed to the field that
    /// `EditBox::getOpenBox` returns.
    virtual void openTextInput(const TextInput& input) = 0;
    virtual void closeTextInput() = 0;
    virtual void enableAccelerometer(bool enabled) = 0;
    /// Returns the language of the device as two letters, for example "en".
    virtual std::string getLanguage() = 0;
    virtual void quitApp() = 0;

    /// Returns an instance of `RecordingServices` if `setSharedInstance` was not called.
    static SystemServices& shared();
    /// If `services` is null, a new instance of `RecordingServices` is used.
    static void setSharedInstance(std::unique_ptr<SystemServices> services);
};

/// Stores all calls instead of using the device. Used in tests.
class RecordingServices : public SystemServices {
public:
    struct Message {
        std::string text, title;
        bool operator==(const Message&) const = default;
    };
    std::vector<Message> messages;
    bool activityIndicatorShown = false, accelerometerEnabled = false, wasQuitRequested = false;
    std::unique_ptr<TextInput> textInput; ///< null while no text input is open
    std::string language = "en";

    void showMessage(const std::string& text, const std::string& title) override {
        messages.push_back({text, title});
    }
    void showActivityIndicator() override { activityIndicatorShown = true; }
    void hideActivityIndicator() override { activityIndicatorShown = false; }
    void openTextInput(const TextInput& input) override { textInput = std::make_unique<TextInput>(input); }
    void closeTextInput() override { textInput.reset(); }
    void enableAccelerometer(bool enabled) override { accelerometerEnabled = enabled; }
    std::string getLanguage() override { return language; }
    void quitApp() override { wasQuitRequested = true; }
};

} // namespace engine
