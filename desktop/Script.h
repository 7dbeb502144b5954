#pragma once

#include "desktop/Player.h"

#include <iosfwd>

namespace desktop {

/// Plays the commands of a text, one a line, and prints what they ask for. README.md lists them.
class Script {
public:
    Script(Player& player, std::ostream& out, std::filesystem::path pictures);

    /// Throws a `std::runtime_error` that names the line which could not be played.
    void play(std::istream& lines, const std::string& name);

private:
    class Words;
    struct Command;
    static const std::vector<Command> commands;

    void playLine(const std::string& line);
    engine::Point readPoint(Words& words);
    void touch(Player::Phase phase, const Player::Fingers& where);
    /// Where the finger that plays is. Throws when it is not down.
    engine::Point getPlace() const;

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
    /// The app, when its pages are being designed.
    App& designed();
    void turn(Words&);
    void zoom(Words&);
    void select(Words&);

    Player& player;
    std::ostream& out;
    std::filesystem::path pictures;
    Player::Fingers fingers; ///< that are down
    int finger = 1;          ///< the one that plays
    double frameTime = 1 / 60.;
};

} // namespace desktop
