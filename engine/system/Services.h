#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

enum class InputMode { Any, Email, Numeric, PhoneNumber, Url, Decimal, SingleLine };
enum class InputFlag { Password, Sensitive, InitialCapsWord, InitialCapsSentence, InitialCapsAllCharacters };
enum class ReturnType { Default, Done, Send, Search, Go };

/// What a keyboard or a text dialog needs to know of the field that it writes to.
struct TextInput {
    std::string title, text;
    InputMode mode = InputMode::Any;
    InputFlag flag = InputFlag::Sensitive;
    ReturnType returnType = ReturnType::Default;
    int maxLength = 0; ///< in characters; 0 for no limit
};

/// What the device around the picture does for the engine. None of it waits for the reader. Texts are UTF-8.
class Services {
public:
    virtual ~Services();

    virtual void showMessage(const std::string& text, const std::string& title) = 0;
    /// Not counted: one `hide` ends it.
    virtual void showActivityIndicator() = 0;
    virtual void hideActivityIndicator() = 0;
    /// Brings up the keyboard or a dialog. What is typed goes to `EditBox::getOpen`.
    virtual void openTextInput(const TextInput& input) = 0;
    virtual void closeTextInput() = 0;
    virtual void enableAccelerometer(bool enabled) = 0;
    /// Two letters, as "en".
    virtual std::string getLanguage() = 0;
    virtual void terminate() = 0;

    /// The ones in charge: those installed last, or the recording ones below.
    static Services& shared();
    /// Null brings the recording ones back, with nothing recorded.
    static void install(std::unique_ptr<Services> services);
};

/// For runs without a window: keeps what it was asked for.
class RecordingServices : public Services {
public:
    struct Message {
        std::string text, title;
        bool operator==(const Message&) const = default;
    };
    std::vector<Message> messages;
    bool activityIndicatorShown = false, accelerometerEnabled = false, terminated = false;
    std::unique_ptr<TextInput> textInput; ///< while one is open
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
    void terminate() override { terminated = true; }
};

} // namespace engine
