#pragma once

#include "desktop/SimulatedDevice.h"

#include <iosfwd>

namespace desktop {

/// Runs the commands of a script and prints their output. Each line contains one command. README.md lists all
/// commands.
class Script {
public:
    Script(SimulatedDevice& device, std::ostream& out, std::filesystem::path pictureFolder);

    /// Runs a script. If a command fails, throws a `std::runtime_error` with the name of the script and the
    /// line number.
    void play(std::istream& lines, const std::string& name);

private:
    class Arguments;
    struct Command;
    static const std::vector<Command> commands;

    void runLine(const std::string& line);
    engine::Point readPoint(Arguments& arguments);
    void touch(SimulatedDevice::Phase phase, const SimulatedDevice::Fingers& fingers);
    /// Returns the position of the current finger. Throws an exception if this finger is not down.
    engine::Point getFingerPosition() const;

    // --- The commands. Each function reads the arguments of a command and runs it.
    void runFrames(Arguments&);
    void tap(Arguments&);
    void pressFinger(Arguments&);
    void moveFinger(Arguments&);
    void releaseFinger(Arguments&);
    void pinch(Arguments&);
    void resizeWindow(Arguments&);
    void tiltDevice(Arguments&);
    void typeText(Arguments&);
    void changeSettings(Arguments&);
    void printCurrentPage(Arguments&);
    void printItems(Arguments&);
    void printJavaCalls(Arguments&);
    void printBookErrors(Arguments&);
    void printActionLog(Arguments&);
    void savePicture(Arguments&);
    /// Returns the app. Throws an exception if it is not in design mode.
    App& getDesignApp();
    void showPage(Arguments&);
    void zoomPage(Arguments&);
    void selectItem(Arguments&);

    SimulatedDevice& device;
    std::ostream& output;
    std::filesystem::path pictureFolder;
    SimulatedDevice::Fingers pressedFingers; ///< all fingers that are down
    int currentFinger = 1;                   ///< the number of the finger that the commands use
    double frameDuration = 1 / 60.;
};

} // namespace desktop
