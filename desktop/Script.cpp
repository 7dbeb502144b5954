#include "desktop/Script.h"

#include "DTO/book/BookPlace.h"
#include "Viewer/screen/Diary.h"
#include "desktop/VirtualMachine.h"
#include "engine/scene/Director.h"
#include "engine/text/EditBox.h"
#include "utility/StringUtil.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <charconv>
#include <iomanip>
#include <sstream>

namespace desktop {

using engine::Director;
using engine::EditBox;
using engine::Point;

namespace {

/// Thrown when a command has the wrong arguments.
struct Misused {};

struct Place {
    Point middle;
    engine::Size size;
    bool visible = true;
};

Place placeOnScreen(const engine::Node& node) {
    const engine::Affine toWorld = node.nodeToWorld();
    const engine::Size size = node.getContentSize();
    const Point corner = toWorld({0, 0});
    Place place;
    place.middle = toWorld({size.width / 2, size.height / 2});
    place.size = {toWorld({size.width, 0}).distance(corner), toWorld({0, size.height}).distance(corner)};
    place.visible = node.isShown();
    return place;
}

/// Converts a number to text with at most two decimals. More decimals could differ between computers.
std::string toText(float number) {
    char text[64];
    std::snprintf(text, sizeof text, "%.2f", double(number));
    std::string s = text;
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
        json.RawValue(digits.data(), digits.size(), rapidjson::kNumberType);
    };
    const Place place = placeOnScreen(*item.node);
    json.StartObject();
    text("class", item.className);
    text("id", item.id);
    text("name", item.name);
    number("x", place.middle.x);
    number("y", place.middle.y);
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

/// Replaces random ids by "{...}". They would differ in the expected output whenever the program creates more
/// objects than before.
std::string withoutChance(std::string text) {
    constexpr std::size_t shortest = 40;
    for (std::size_t begin = text.find('{'); begin != text.npos; begin = text.find('{', begin + 1)) {
        const std::size_t end = text.find_first_not_of("0123456789ABCDEF-", begin + 1);
        if (end != text.npos && text[end] == '}' && end - begin > shortest)
            text.replace(begin + 1, end - begin - 1, "...");
    }
    return text;
}

/// Shortens paths below the current folder. The output is then the same wherever the book is stored.
std::string seenFromHere(const std::string& text) {
    return withoutChance(
        kiv::util::StringUtil::Replace(text, std::filesystem::current_path().string() + "/", ""));
}

} // namespace

/// The arguments of a command.
class Script::Words {
public:
    explicit Words(const std::string& line) : line(line) {}

    std::string next() {
        std::string word;
        if (!(line >> std::quoted(word))) throw Misused();
        return word;
    }
    float number() { return parse<float>(next()); }
    int count() {
        const int n = parse<int>(next());
        if (n < 1) throw Misused();
        return n;
    }
    bool atEnd() { return (line >> std::ws).eof(); }
    std::string rest() {
        std::string text;
        std::getline(line >> std::ws, text);
        return text;
    }

    template <class Number>
    static Number parse(const std::string& word) {
        Number n;
        auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), n);
        if (error != std::errc() || end != word.data() + word.size() || !std::isfinite(float(n)))
            throw Misused();
        return n;
    }

private:
    std::istringstream line;
};

struct Script::Command {
    std::string name, takes;
    std::function<void(Script&, Words&)> play;
};

const std::vector<Script::Command> Script::commands = {
    {"frames", "N", &Script::frames},
    {"rate", "N", [](Script& s, Words& words) { s.frameTime = 1. / words.count(); }},
    {"finger", "N", [](Script& s, Words& words) { s.finger = words.count(); }},
    {"tap", "POINT", &Script::tap},
    {"press", "POINT", &Script::press},
    {"move", "POINT [N]", &Script::move},
    {"release", "", &Script::release},
    {"pinch", "POINT D1 D2 [N]", &Script::pinch},
    {"back", "", [](Script&, Words&) { Director::shared().backKeyPressed(); }},
    {"background", "", [](Script& s, Words&) { s.player.getApp().enterBackground(); }},
    {"foreground", "", [](Script& s, Words&) { s.player.getApp().enterForeground(); }},
    {"lose-context", "", [](Script& s, Words&) { s.player.loseContext(); }},
    {"low-memory", "", [](Script&, Words&) { VirtualMachine::shared().lowMemory(); }},
    {"resize", "WIDTH HEIGHT", &Script::resize},
    {"tilt", "X Y Z", &Script::tilt},
    {"type", "TEXT", &Script::type},
    {"settings", "{\"NAME\": VALUE}", &Script::settings},
    {"page", "", &Script::page},
    {"items", "[ID...]", &Script::items},
    {"calls", "", &Script::calls},
    {"complaints", "", &Script::complaints},
    {"runs", "", &Script::runs},
    {"picture", "NAME.png", &Script::picture},
    {"turn", "PAGE", &Script::turn},
    {"zoom", "FACTOR", &Script::zoom},
    {"select", "ID", &Script::select},
};

Script::Script(Player& player, std::ostream& out, std::filesystem::path pictures)
    : player(player), out(out), pictures(std::move(pictures)) {}

void Script::play(std::istream& lines, const std::string& name) {
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        try {
            playLine(line);
        } catch (const std::exception& problem) {
            throw std::runtime_error(name + ":" + std::to_string(number) + ": " + problem.what());
        }
    }
}

void Script::playLine(const std::string& line) {
    Words words(line);
    if (words.atEnd()) return;
    const std::string name = words.next();
    if (name.starts_with('#')) return;
    auto command = std::find_if(commands.begin(), commands.end(), [&](auto& c) { return c.name == name; });
    if (command == commands.end()) throw std::runtime_error("unknown command \"" + name + "\"");
    try {
        command->play(*this, words);
        if (!words.atEnd()) throw Misused();
    } catch (Misused) {
        throw std::runtime_error("to be written as: " + name + (command->takes.empty() ? "" : " ") +
                                 command->takes);
    }
    // Write the output immediately. Otherwise it would be lost if the program crashes.
    out.flush();
}

Point Script::readPoint(Words& words) {
    const std::string word = words.next();
    if (!word.starts_with('@')) {
        const float x = Words::parse<float>(word);
        return {x, words.number()};
    }
    for (const Item& item : player.getApp().getItems()) {
        if (item.id != word.substr(1)) continue;
        if (const Place place = placeOnScreen(*item.node); place.visible) return place.middle;
    }
    if (auto button = player.getApp().findPageButton(word.substr(1)); button && button->isShown())
        return placeOnScreen(*button).middle;
    throw std::runtime_error("no visible item has the id \"" + word.substr(1) + "\"");
}

void Script::touch(Player::Phase phase, const Player::Fingers& where) {
    if (phase == Player::Phase::Began)
        for (const auto& [id, place] : where)
            if (fingers.contains(id)) throw std::runtime_error("the finger is down already");
    player.touch(phase, where);
    for (const auto& [id, place] : where)
        if (phase == Player::Phase::Ended)
            fingers.erase(id);
        else
            fingers[id] = place;
}

Point Script::getPlace() const {
    auto place = fingers.find(finger);
    if (place == fingers.end()) throw std::runtime_error("no finger is down");
    return place->second;
}

void Script::frames(Words& words) {
    for (int n = words.count(); n > 0; --n) player.frame(frameTime);
}

void Script::tap(Words& words) {
    const Point point = readPoint(words), slip{1, 2}; // real fingers always move a little
    touch(Player::Phase::Began, {{finger, point}});
    touch(Player::Phase::Moved, {{finger, point + slip}});
    touch(Player::Phase::Moved, {{finger, point}});
    player.frame(frameTime);
    touch(Player::Phase::Ended, {{finger, point}});
}

void Script::press(Words& words) { touch(Player::Phase::Began, {{finger, readPoint(words)}}); }

void Script::move(Words& words) {
    const Point from = getPlace(), to = readPoint(words);
    const int n = words.atEnd() ? 1 : words.count();
    for (int i = 1; i <= n; ++i) {
        touch(Player::Phase::Moved, {{finger, from + (to - from) * (float(i) / n)}});
        player.frame(frameTime);
    }
}

void Script::release(Words&) { touch(Player::Phase::Ended, {{finger, getPlace()}}); }

void Script::pinch(Words& words) {
    const Point middle = readPoint(words);
    const float from = words.number(), to = words.number();
    const int n = words.atEnd() ? 1 : words.count();
    auto apart = [&](float distance) {
        const Point way{distance / 2, 0};
        return Player::Fingers{{finger, middle - way}, {finger + 1, middle + way}};
    };
    touch(Player::Phase::Began, apart(from));
    for (int i = 1; i <= n; ++i) {
        player.frame(frameTime);
        touch(Player::Phase::Moved, apart(from + (to - from) * i / n));
    }
    player.frame(frameTime);
    touch(Player::Phase::Ended, apart(to));
}

void Script::resize(Words& words) {
    const int width = words.count(), height = words.count();
    Director::shared().setFrameSize({float(width), float(height)});
}

void Script::tilt(Words& words) {
    const float x = words.number(), y = words.number(), z = words.number();
    Director::shared().accelerate(x, y, z);
}

void Script::type(Words& words) {
    const std::string text = words.rest();
    EditBox* field = EditBox::getOpen();
    if (!field) throw std::runtime_error("no text input is open");
    field->answer(text);
}

void Script::settings(Words& words) {
    if (!VirtualMachine::shared().changeSettings(words.rest())) throw Misused();
}

void Script::page(Words&) {
    out << seenFromHere(player.getApp().getBookFile()) << " " << player.getApp().getPageIndex() << "\n";
}

void Script::items(Words& words) {
    std::vector<std::string> ids;
    while (!words.atEnd()) ids.push_back(words.next());
    for (const Item& item : player.getApp().getItems())
        if (ids.empty() || std::ranges::find(ids, item.id) != ids.end())
            out << withoutChance(toJson(item)) << "\n";
}

void Script::calls(Words&) {
    for (const std::string& call : VirtualMachine::shared().takeCalls()) out << seenFromHere(call) << "\n";
}

void Script::complaints(Words&) {
    for (const std::string& line : pagemoor::BookLog::shared().takeComplaints())
        out << seenFromHere(line) << "\n";
}

void Script::runs(Words&) {
    for (const std::string& line : pagemoor::Diary::take()) out << withoutChance(line) << "\n";
}

App& Script::designed() {
    App& app = player.getApp();
    if (!app.isDesigned()) throw std::runtime_error("this needs --mode design");
    return app;
}

void Script::turn(Words& words) {
    const int page = Words::parse<int>(words.next());
    if (!designed().showPage(page)) throw std::runtime_error("there is no page " + std::to_string(page));
}

void Script::zoom(Words& words) {
    const float factor = words.number();
    if (factor <= 0) throw Misused();
    designed().zoom(factor);
}

void Script::select(Words& words) {
    const std::string id = words.next();
    if (!designed().select(id)) throw std::runtime_error("no item has the id \"" + id + "\"");
}

void Script::picture(Words& words) {
    const std::filesystem::path file = words.next();
    if (file.extension() != ".png") throw Misused();
    player.savePicture(pictures / file);
}

} // namespace desktop
