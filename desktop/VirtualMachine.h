#pragma once

#include <functional>
#include <string>
#include <vector>

namespace desktop {

/// The Java virtual machine, which runs the Java side of the app in this process. There is only one, and it
/// must be used on the drawing thread.
///
///     auto& java = VirtualMachine::shared();
///     java.openDataFolder("books/store", true);
///     // in each frame, before the engine steps:
///     java.deliverResponsesToApp();
class VirtualMachine {
public:
    /// Starts Java on the first call. Throws a `KIVException` if this fails.
    static VirtualMachine& shared();

    /// Opens a data folder, and discards the titles, downloads, purchases and account of the previous folder.
    /// "package/" contains the app's own book, the app writes its files to "files/", and "settings.json"
    /// describes the device. If `hasWindow` is false, dialogs are answered automatically, unless the setting
    /// "dialogs" is "hold".
    void openDataFolder(const std::string& dataFolder, bool hasWindow);

    /// Waits until all data of the app is saved. Must be called at the end of the program.
    void saveAppData();

    /// Delivers all waiting responses and events to the app. Must be called between two frames.
    void deliverResponsesToApp();

    /// Returns the calls from C++ to Java since the last call of this function, for example
    /// `PMHelper.playNarration("a.wav", false)`. If the program has a window, the list is empty.
    std::vector<std::string> takeJavaCalls();

    /// Overrides values of "settings.json" without changing the file. Returns false if `json` is not a JSON
    /// object.
    bool changeSettings(const std::string& json);
    /// Notifies the app that the device is short of memory.
    void reportLowMemory();
    /// Answers the oldest open dialog. Without a window, dialogs only remain open if the setting "dialogs" is
    /// "hold".
    void answerDialog(bool confirmed);

    // --- Functions through which the app controls its window. They are null if there is no window.
    std::function<void()> minimiseWindow;
    std::function<void()> closeWindow;
    std::function<void(bool)> showBusyCursor;

private:
    VirtualMachine();
    std::vector<std::string> recordedJavaCalls;
};

} // namespace desktop
