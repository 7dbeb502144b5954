/*
 * Runs a text script, one command per line, on a simulated device and prints results in a form
 * that can be compared between runs. `play` passes each line to `runLine`, which finds the command
 * in a table and calls it with the remaining words. The commands share the frame duration, the
 * current finger and the positions of all pressed fingers, so the result of a line depends on the
 * lines before it. Touches go through `touch`, which keeps these positions up to date. The first
 * error ends the script with an exception that names the line.
 */
#include "desktop/Script.h"

#include "DTO/book/ErrorContext.h"
#include "Viewer/screen/ActionLog.h"
#include "desktop/VirtualMachine.h"
#include "engine/scene/Director.h"
#include "engine/text/EditBox.h"
#include "utility/StringUtil.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <charconv>
#include <iomanip>
#include <regex>
#include <sstream>

namespace desktop {

using engine::Director;
using engine::EditBox;
using engine::Point;

namespace {

/// Thrown when a command has the wrong arguments.
struct WrongArguments {};

struct ScreenArea {
    Point centre;
    engine::Size size;
    bool visible = true;
};

ScreenArea getScreenArea(const engine::Node& node) {
    const engine::Affine toWorld = node.getTransformToWorld();
    const engine::Size size = node.getContentSize();
    const Point corner = toWorld({0, 0});
    ScreenArea place;
    place.centre = toWorld({size.width / 2, size.height / 2});
    // The size is measured along the transformed edges and is not a bounding box. An item of 100 x
    // 50 that is rotated by 90 degrees still has the size 100 x 50, and with a scale of 2 it has
    // 200 x 100.
    place.size = {toWorld({size.width, 0}).distance(corner), toWorld({0, size.height}).distance(corner)};
    place.visible = node.isVisibleOnScreen();
    return place;
}

/// Converts a number to text with at most two decimals. More decimals could differ between computers.
std::string toText(float number) {
    char text[64];
    std::snprintf(text, sizeof text, "%.2f", double(number));
    std::string s = text;
    // The decimal point stops the removal of zeros, so "100.00" becomes "100." and then "100".
    // "12.50" becomes "12.5". A tiny negative number such as -0.001 gives "-0.00", then "-0", and
    // finally "0".
    s.erase(s.find_last_not_of('0') + 1);
    if (s.back() == '.') s.pop_back();
    return s == "-0" ? "0" : s;
}

std::string toJson(const Item& item) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> json(buffer);
    auto text = [&](const char* key, const std::string& value) {
        json.Key(key);
        json.String(value.data(), rapidjson::SizeType(value.size()));
    };
    auto number = [&](const char* key, float value) {
        json.Key(key);
        const std::string digits = toText(value);
        // The digits are written as they are. If the writer formatted the float itself, 0.1 would
        // appear as 0.10000000149011612.
        json.RawValue(digits.data(), digits.size(), rapidjson::kNumberType);
    };
    const ScreenArea place = getScreenArea(*item.node);
    json.StartObject();
    text("class", item.className);
    text("id", item.id);
    text("name", item.name);
    number("x", place.centre.x);
    number("y", place.centre.y);
    number("width", place.size.width);
    number("height", place.size.height);
    number("scale", item.node->getScale());
    number("rotation", item.node->getRotation());
    number("opacity", float(item.opacity));
    json.Key("visible");
    json.Bool(place.visible);
    text("text", item.text);
    json.EndObject();
    return buffer.GetString();
}

/// Replaces random ids by "{...}", and generated names such as "Item 27" by "Item ...". Otherwise the
/// expected output of a script would change whenever the program creates more objects than before.
std::string hideGeneratedNames(std::string text) {
    constexpr std::size_t shortest = 40;
    for (std::size_t begin = text.find('{'); begin != text.npos; begin = text.find('{', begin + 1)) {
        // Only braces around at least 40 uppercase hexadecimal digits or hyphens are replaced. The
        // opening brace of a JSON object is kept, because a quotation mark follows it.
        const std::size_t end = text.find_first_not_of("0123456789ABCDEF-", begin + 1);
        if (end != text.npos && text[end] == '}' && end - begin > shortest)
            text.replace(begin + 1, end - begin - 1, "...");
    }
    // The quotation marks belong to the pattern, so a longer name that merely contains "Item 27"
    // is not changed.
    static const std::regex generatedName("\"Item [0-9]+\"");
    return std::regex_replace(text, generatedName, "\"Item ...\"");
}

/// Removes the current folder from paths, so that the output does not depend on the folder in which the book
/// is stored. Also replaces generated ids and names.
std::string shortenPaths(const std::string& text) {
    return hideGeneratedNames(
        kiv::util::StringUtil::Replace(text, std::filesystem::current_path().string() + "/", ""));
}

} // namespace

/// The arguments of a command.
class Script::Arguments {
public:
    explicit Arguments(const std::string& line) : line(line) {}

    std::string next() {
        std::string word;
        // A word ends at a space unless it is in quotation marks, so an argument with spaces can
        // be written as "two words". A missing word is an error.
        if (!(line >> std::quoted(word))) throw WrongArguments();
        return word;
    }
    float readNumber() { return parse<float>(next()); }
    int readPositiveInteger() {
        const int n = parse<int>(next());
        if (n < 1) throw WrongArguments();
        return n;
    }
    bool isAtEnd() { return (line >> std::ws).eof(); }
    std::string readRest() {
        std::string text;
        // Quotation marks are kept here, unlike in `next`. The text may be empty. Afterwards the
        // line is at its end, so `runLine` finds no surplus arguments.
        std::getline(line >> std::ws, text);
        return text;
    }

    template <class Number>
    static Number parse(const std::string& word) {
        Number n;
        auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), n);
        // The whole word must be a number, so "12px" is refused, and so is "1.5" for an integer.
        // `from_chars` accepts "inf" and "nan" for floats, which the last condition refuses. `n`
        // has a value only if there was no error, so the error must be checked first.
        if (error != std::errc() || end != word.data() + word.size() || !std::isfinite(float(n)))
            throw WrongArguments();
        return n;
    }

private:
    std::istringstream line;
};

struct Script::Command {
    std::string name, parameters;
    std::function<void(Script&, Arguments&)> play;
};

// `runLine` searches this table by name. The second column is only shown in error messages, so it
// must be changed together with the function that reads the arguments.
const std::vector<Script::Command> Script::commands = {
    {"frames", "N", &Script::runFrames},
    {"rate", "N", [](Script& s, Arguments& words) { s.frameDuration = 1. / words.readPositiveInteger(); }},
    {"finger", "N", [](Script& s, Arguments& words) { s.currentFinger = words.readPositiveInteger(); }},
    {"tap", "POINT", &Script::tap},
    {"press", "POINT", &Script::pressFinger},
    {"move", "POINT [N]", &Script::moveFinger},
    {"release", "", &Script::releaseFinger},
    {"pinch", "POINT D1 D2 [N]", &Script::pinch},
    {"back", "", [](Script&, Arguments&) { Director::shared().onBackKeyPressed(); }},
    {"background", "", [](Script& s, Arguments&) { s.device.getApp().enterBackground(); }},
    {"foreground", "", [](Script& s, Arguments&) { s.device.getApp().enterForeground(); }},
    {"lose-context", "", [](Script& s, Arguments&) { s.device.simulateContextLoss(); }},
    {"low-memory", "", [](Script&, Arguments&) { VirtualMachine::shared().reportLowMemory(); }},
    {"resize", "WIDTH HEIGHT", &Script::resizeWindow},
    {"tilt", "X Y Z", &Script::tiltDevice},
    {"type", "TEXT", &Script::typeText},
    {"settings", "{\"NAME\": VALUE}", &Script::changeSettings},
    {"page", "", &Script::printCurrentPage},
    {"items", "[ID...]", &Script::printItems},
    {"calls", "", &Script::printJavaCalls},
    {"complaints", "", &Script::printBookErrors},
    {"runs", "", &Script::printActionLog},
    {"picture", "NAME.png", &Script::savePicture},
    {"turn", "PAGE", &Script::showPage},
    {"zoom", "FACTOR", &Script::zoomPage},
    {"select", "ID", &Script::selectItem},
};

Script::Script(SimulatedDevice& device, std::ostream& out, std::filesystem::path pictureFolder)
    : device(device), output(out), pictureFolder(std::move(pictureFolder)) {}

void Script::play(std::istream& lines, const std::string& name) {
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        try {
            runLine(line);
        } catch (const std::exception& problem) {
            // Empty lines and comments are counted too, so the number matches the line in the
            // script.
            throw std::runtime_error(name + ":" + std::to_string(number) + ": " + problem.what());
        }
    }
}

void Script::runLine(const std::string& line) {
    Arguments words(line);
    if (words.isAtEnd()) return;
    const std::string name = words.next();
    // A comment needs its own line. In "tap 10 20 # here", the rest counts as surplus arguments.
    if (name.starts_with('#')) return;
    auto command = std::find_if(commands.begin(), commands.end(), [&](auto& c) { return c.name == name; });
    if (command == commands.end()) throw std::runtime_error("unknown command \"" + name + "\"");
    try {
        command->play(*this, words);
        // Surplus arguments are noticed only after the command has run, because each command
        // decides how many words it reads.
        if (!words.isAtEnd()) throw WrongArguments();
    } catch (WrongArguments) {
        throw std::runtime_error("the arguments are wrong. The command is written as: " + name +
                                 (command->parameters.empty() ? "" : " ") + command->parameters);
    }
    // The output is written immediately. Otherwise it would be lost if the program crashes.
    output.flush();
}

Point Script::readPoint(Arguments& arguments) {
    const std::string word = arguments.next();
    // A point is either two numbers or "@ID", which stands for the centre of an item. Several
    // items can have the same id, and the first visible one is taken. Page buttons are searched
    // only if no such item is found.
    if (!word.starts_with('@')) {
        const float x = Arguments::parse<float>(word);
        return {x, arguments.readNumber()};
    }
    for (const Item& item : device.getApp().getItems()) {
        if (item.id != word.substr(1)) continue;
        if (const ScreenArea place = getScreenArea(*item.node); place.visible) return place.centre;
    }
    if (auto button = device.getApp().findPageButton(word.substr(1)); button && button->isVisibleOnScreen())
        return getScreenArea(*button).centre;
    throw std::runtime_error("no visible item has the id \"" + word.substr(1) + "\"");
}

void Script::touch(SimulatedDevice::Phase phase, const SimulatedDevice::Fingers& fingers) {
    // All fingers are checked before the device receives the touch. If one finger of a pinch is
    // already down, neither finger is pressed.
    if (phase == SimulatedDevice::Phase::Began)
        for (const auto& [id, place] : fingers)
            if (pressedFingers.contains(id))
                throw std::runtime_error("this finger already touches the screen");
    device.touch(phase, fingers);
    for (const auto& [id, place] : fingers)
        if (phase == SimulatedDevice::Phase::Ended)
            pressedFingers.erase(id);
        else
            pressedFingers[id] = place;
}

Point Script::getFingerPosition() const {
    auto place = pressedFingers.find(currentFinger);
    if (place == pressedFingers.end()) throw std::runtime_error("no finger touches the screen");
    return place->second;
}

void Script::runFrames(Arguments& words) {
    // After "rate 30", the command "frames 15" lets half a second pass.
    for (int n = words.readPositiveInteger(); n > 0; --n) device.runFrame(frameDuration);
}

void Script::tap(Arguments& words) {
    const Point point = readPoint(words), slip{1, 2}; // real fingers always move a little
    touch(SimulatedDevice::Phase::Began, {{currentFinger, point}});
    touch(SimulatedDevice::Phase::Moved, {{currentFinger, point + slip}});
    touch(SimulatedDevice::Phase::Moved, {{currentFinger, point}});
    // The app runs one frame while the finger is down. No frame follows the release, so a script
    // needs `frames` to see what happens afterwards.
    device.runFrame(frameDuration);
    touch(SimulatedDevice::Phase::Ended, {{currentFinger, point}});
}

void Script::pressFinger(Arguments& words) {
    touch(SimulatedDevice::Phase::Began, {{currentFinger, readPoint(words)}});
}

void Script::moveFinger(Arguments& words) {
    // The start is the last known position of the finger, so a finger that is not pressed causes
    // an error before the point is read.
    const Point from = getFingerPosition(), to = readPoint(words);
    const int n = words.isAtEnd() ? 1 : words.readPositiveInteger();
    for (int i = 1; i <= n; ++i) {
        // The steps are equal, and a frame follows each one. From (0, 0) to (100, 40) with N = 4,
        // the finger moves to (25, 10), (50, 20), (75, 30) and (100, 40).
        touch(SimulatedDevice::Phase::Moved, {{currentFinger, from + (to - from) * (float(i) / n)}});
        device.runFrame(frameDuration);
    }
}

void Script::releaseFinger(Arguments&) {
    touch(SimulatedDevice::Phase::Ended, {{currentFinger, getFingerPosition()}});
}

void Script::pinch(Arguments& words) {
    const Point middle = readPoint(words);
    const float from = words.readNumber(), to = words.readNumber();
    const int n = words.isAtEnd() ? 1 : words.readPositiveInteger();
    // The current finger and the finger with the next number lie on a horizontal line around the
    // middle. For "pinch 100 50 40 80 2", they begin at x = 80 and 120. The distance then grows to
    // 60 and 80, so they end at x = 60 and 140.
    auto apart = [&](float distance) {
        const Point way{distance / 2, 0};
        return SimulatedDevice::Fingers{{currentFinger, middle - way}, {currentFinger + 1, middle + way}};
    };
    touch(SimulatedDevice::Phase::Began, apart(from));
    for (int i = 1; i <= n; ++i) {
        device.runFrame(frameDuration);
        touch(SimulatedDevice::Phase::Moved, apart(from + (to - from) * i / n));
    }
    device.runFrame(frameDuration);
    touch(SimulatedDevice::Phase::Ended, apart(to));
}

void Script::resizeWindow(Arguments& words) {
    const int width = words.readPositiveInteger(), height = words.readPositiveInteger();
    Director::shared().setWindowSize({float(width), float(height)});
}

void Script::tiltDevice(Arguments& words) {
    // The numbers are read into variables first, because C++ does not fix the order in which
    // function arguments are evaluated.
    const float x = words.readNumber(), y = words.readNumber(), z = words.readNumber();
    Director::shared().reportAcceleration(x, y, z);
}

void Script::typeText(Arguments& words) {
    const std::string text = words.readRest();
    EditBox* field = EditBox::getOpenBox();
    if (!field) throw std::runtime_error("no text input is open");
    field->submitText(text);
}

void Script::changeSettings(Arguments& words) {
    // The settings are read as the rest of the line, because `next` would remove quotation marks
    // that the JSON text needs.
    if (!VirtualMachine::shared().changeSettings(words.readRest())) throw WrongArguments();
}

void Script::printCurrentPage(Arguments&) {
    output << shortenPaths(device.getApp().getBookFile()) << " " << device.getApp().getPageIndex() << "\n";
}

void Script::printItems(Arguments& words) {
    std::vector<std::string> ids;
    while (!words.isAtEnd()) ids.push_back(words.next());
    // Items are printed in the order of the app, not in the order of the ids. An id without an
    // item prints nothing and is not an error.
    for (const Item& item : device.getApp().getItems())
        if (ids.empty() || std::ranges::find(ids, item.id) != ids.end())
            output << hideGeneratedNames(toJson(item)) << "\n";
}

void Script::printJavaCalls(Arguments&) {
    for (const std::string& call : VirtualMachine::shared().takeJavaCalls())
        output << shortenPaths(call) << "\n";
}

void Script::printBookErrors(Arguments&) {
    for (const std::string& line : pagemoor::BookErrorLog::shared().takeNewErrors())
        output << shortenPaths(line) << "\n";
}

void Script::printActionLog(Arguments&) {
    for (const std::string& line : pagemoor::ActionLog::takeLines())
        output << hideGeneratedNames(line) << "\n";
}

App& Script::getDesignApp() {
    App& app = device.getApp();
    // The commands `turn`, `zoom` and `select` get the app from here, so they fail before they
    // change anything in another mode.
    if (!app.isInDesignMode()) throw std::runtime_error("this command only works with --mode design");
    return app;
}

void Script::showPage(Arguments& words) {
    // Any integer is accepted here, also 0, and the app decides whether the page exists.
    const int page = Arguments::parse<int>(words.next());
    if (!getDesignApp().showPage(page)) throw std::runtime_error("there is no page " + std::to_string(page));
}

void Script::zoomPage(Arguments& words) {
    const float factor = words.readNumber();
    if (factor <= 0) throw WrongArguments();
    getDesignApp().zoomPage(factor);
}

void Script::selectItem(Arguments& words) {
    // The id is written without "@", unlike in a point: "select fox", but "tap @fox".
    const std::string id = words.next();
    if (!getDesignApp().selectItem(id)) throw std::runtime_error("no item has the id \"" + id + "\"");
}

void Script::savePicture(Arguments& words) {
    const std::filesystem::path file = words.next();
    // The comparison is case-sensitive, so "a.PNG" is refused. The name ".png" is refused too,
    // because it counts as a name without an extension.
    if (file.extension() != ".png") throw WrongArguments();
    device.savePicture(pictureFolder / file);
}

} // namespace desktop
