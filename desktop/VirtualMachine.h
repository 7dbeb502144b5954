#pragma once

#include <functional>
#include <string>
#include <vector>

namespace desktop {

/// The app's Java side, in this process. There is one for the life of the program, on the thread that draws.
///
///     auto& java = VirtualMachine::shared();
///     java.open("books/store", true);
///     // each frame, before the engine steps:
///     java.deliverAnswers();
class VirtualMachine {
public:
    /// Starts it with the first use. Throws `KIVException` when that fails.
    static VirtualMachine& shared();

    /// Begins afresh with a folder of data: "package/" is the app's own book, "files/" is where it may write,
    /// and "settings.json" says what kind of device this is. Without a window dialogs answer themselves.
    void open(const std::string& dataFolder, bool window);

    /// Waits until all that the app remembers is written; for the end of the program.
    void save();

    /// Answers and events wait until the picture stands still: this lets them in.
    void deliverAnswers();

    /// What the library asked of the Java side since the last time, each as `PMHelper.playNarration("a.wav",
    /// false)`.
    std::vector<std::string> takeCalls();

    /// Changes what "settings.json" says, for this run. False for a text that is no JSON object.
    bool changeSettings(const std::string& json);
    /// The device runs short of memory.
    void lowMemory();
    /// The reader's answer to a dialog that the settings hold open.
    void answerDialog(bool confirmed);

    // --- What the app wants of the window. Null while there is none.
    std::function<void()> minimise;
    std::function<void()> close;
    std::function<void(bool)> showBusy;

private:
    VirtualMachine();
    std::vector<std::string> calls;
};

} // namespace desktop
