#include "desktop/Script.h"

#include "engine/scene/Director.h"
#include "tests/engine/TestWindow.h"

#include <gtest/gtest.h>

#include <sstream>

using namespace desktop;

namespace {

struct EmptyApp : App {
    void launch() override {
        auto scene = engine::make<engine::Scene>();
        auto hidden = engine::make<engine::Node>();
        hidden->setVisible(false);
        scene->addChild(hidden);
        items = {{"Node", "hidden", "", "", hidden}};
        engine::Director::shared().runScene(scene);
    }
    void enterBackground() override {}
    void enterForeground() override {}
    std::string getBookFile() const override { return "book"; }
    int getPageIndex() const override { return 0; }
    std::vector<Item> getItems() const override { return items; }
    std::vector<Item> items;
};

} // namespace

TEST(Script, ReportsTheLineOfAnInvalidCommand) {
    const std::pair<const char*, const char*> cases[] = {
        {"jump 1 2", "unknown command \"jump\""},
        {"frames", "the arguments are wrong. The command is written as: frames N"},
        {"frames 0", "the arguments are wrong. The command is written as: frames N"},
        {"frames 2 3", "the arguments are wrong. The command is written as: frames N"},
        {"tap 10", "the arguments are wrong. The command is written as: tap POINT"},
        {"tap nan 10", "the arguments are wrong. The command is written as: tap POINT"},
        {"tap @nobody", "no visible item has the id \"nobody\""},
        {"tap @hidden", "no visible item has the id \"hidden\""},
        {"release", "no finger touches the screen"},
        {"move 1 2", "no finger touches the screen"},
        {"picture a.gif", "the arguments are wrong. The command is written as: picture NAME.png"},
        {"type hello", "no text input is open"},
        {"turn 1", "this command only works with --mode design"},
        {"turn 1.5", "the arguments are wrong. The command is written as: turn PAGE"},
        {"zoom 0", "the arguments are wrong. The command is written as: zoom FACTOR"},
        {"settings offline",
         "the arguments are wrong. The command is written as: settings {\"NAME\": VALUE}"},
    };
    EmptyApp app;
    SimulatedDevice device(engine::getTestWindow(), app);
    for (auto [line, problem] : cases) {
        std::istringstream lines(std::string("# a comment\n\n") + line + "\n");
        std::ostringstream out;
        try {
            Script(device, out, ".").play(lines, "lines");
            ADD_FAILURE() << line;
        } catch (const std::runtime_error& e) {
            EXPECT_EQ(e.what(), std::string("lines:3: ") + problem);
        }
    }
}
