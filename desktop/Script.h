#pragma once

#include "desktop/Player.h"

#include <iosfwd>

namespace desktop {

/// Runs the commands of a script and prints their output. Each line contains one command. README.md lists all
/// commands.
class Script {
public:
    Script(Player& player, std::ostream& out, std::filesystem::path pictures);

    /// Runs a script. If a command fails, throws a `std::runtime_error` with the name of the script and the
    /// line number.
    void play(std::istream& lines, const std::string& name);

private:
    class Words;
    struct Command;
    static const std::vector<Command> commands;

    void playLine(const std::string& line);
    engine::Point readPoint(Words& words);
    void touch(Player::Phase phase, const Player::Fingers& where);
    /// Returns the position of the current finger. Throws an exception if this finger is not down.
    engine::Point getPlace() const;

    // --- The commands. Each function reads the arguments of a command and runs it.
    void frames(Words&);
    void tap(Words&);
    void press(Words&);
    void move(Words&);
    void release(Words&);
    void pinch(Words&);
    void resize(Words&);
    void tilt(Words&);
    void type(Words&);
    void settings(Words&);
    void page(Words&);
    void items(Words&);
    void calls(Words&);
    void complaints(Words&);
    void runs(Words&);
    void picture(Words&);
    /// Returns the app. Throws an exception if it is not in design mode.
    App& designed();
    void turn(Words&);
    void zoom(Words&);
    void select(Words&);

    Player& player;
    std::ostream& out;
    std::filesystem::path pictures;
    Player::Fingers fingers; ///< all fingers that are down
    int finger = 1;          ///< the finger that the commands use
    double frameTime = 1 / 60.;
};

} // namespace desktop
