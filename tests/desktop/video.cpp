#include "desktop/Reel.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "platform/android/PMJniHelper.h"
#include "platform/android/jni/CameraJni.h"
#include "tests/engine/Screen.h"
#include "tests/platform/JavaSide.h"
#include "utility/Clock.h"

using namespace pagemoor;
using desktop::Reel;
using engine::Director;
using kiv::util::Clock;
using testing::ElementsAre;

namespace {

/// A video of three seconds, which is red, green and blue for one second each. It has a continuous tone of
/// 440 Hz.
const std::string colours = TEST_DATA "/colours.mp4";

/// Returns the name of a colour, with a tolerance for the changes by video compression.
std::string nameOf(engine::Color4 c) {
    if (c.r > 200 && c.g < 60 && c.b < 60) return "red";
    if (c.r < 60 && c.g > 200 && c.b < 60) return "green";
    if (c.r < 60 && c.g < 60 && c.b > 200) return "blue";
    return c.r + c.g + c.b < 20 ? "black" : "another";
}

TEST(ReelTest, FindsThePictureOfATimeWhereverItWasBefore) {
    Reel reel(colours, Reel::Pictures);
    EXPECT_NEAR(*reel.getSeconds(Reel::Wait), 3, 0.05);
    const std::pair<double, const char*> asked[] = {{0, "red"},    {0.95, "red"},  {1, "green"},
                                                    {2.5, "blue"}, {1.5, "green"}, {99, "blue"},
                                                    {99, "blue"},  {0.4, "red"}};
    for (auto [time, colour] : asked) {
        auto picture = reel.at(time, Reel::Wait);
        ASSERT_TRUE(picture) << time;
        EXPECT_EQ(picture->width, 64);
        auto* pixel = &picture->pixels[(24 * 64 + 32) * 4];
        EXPECT_EQ(nameOf({pixel[0], pixel[1], pixel[2]}), colour) << time;
    }
}

TEST(ReelTest, TellsHowFilmsFromPhonesStand) {
    std::string film = *kiv::util::readFile(colours);
    // Replaces the matrix of the first track. The new matrix rotates the image clockwise by 90 degrees.
    const auto matrix = film.find("tkhd") + 44;
    film.replace(matrix, 20, std::string("\0\0\0\0\0\1\0\0\0\0\0\0\xff\xff\0\0\0\0\0\0", 20));
    const std::string upright = testing::TempDir() + "upright.mp4";
    std::ofstream(upright, std::ios::binary) << film;
    EXPECT_EQ(Reel(upright, Reel::Pictures).at(0, Reel::Wait)->quarterTurns, 1);
    EXPECT_EQ(Reel(colours, Reel::Pictures).at(0, Reel::Wait)->quarterTurns, 0);
}

TEST(ReelTest, GoesOnWhenTheSoundOfAFilmChanges) {
    // The sound is stereo for one second, then mono with half the sample rate.
    Reel reel(TEST_DATA "/changing.ts", Reel::Sound);
    std::vector<float> heard(desktop::Decoder::samplesPerSecond * 4);
    std::int64_t next = 0;
    while (reel.sound(next, heard, 1)) {
        std::ranges::fill(heard, 0.f);
        std::this_thread::sleep_for(std::chrono::milliseconds(4));
    }
    EXPECT_NEAR(double(next) / desktop::Decoder::samplesPerSecond, 2, 0.2);
}

TEST(ReelTest, IsLeftWhileItLooksForAPlace) {
    bool awaited = true;
    desktop::Decoder film(colours, Reel::Pictures, [&] { return awaited; });
    awaited = false;
    EXPECT_LT(film.read(2.9)->begin, 0.5);
}

TEST(ReelTest, SaysWhyAFileCannotBePlayed) {
    const std::string cut = testing::TempDir() + "cut.mp4", text = testing::TempDir() + "text.mp4";
    std::filesystem::copy_file(colours, cut, std::filesystem::copy_options::overwrite_existing);
    std::filesystem::resize_file(cut, 900);
    std::ofstream(text) << "Once upon a time";
    const std::pair<std::string, const char*> files[] = {
        {"", "No such file"}, {cut, ""}, {text, "damaged"}, {TEST_DATA "/tone.mp3", "no pictures"}};
    for (auto& [file, problem] : files) {
        Reel reel(file, Reel::Pictures);
        EXPECT_EQ(reel.getSeconds(Reel::Wait), 0) << file;
        EXPECT_THAT(reel.getProblem(), testing::HasSubstr(problem));
        EXPECT_FALSE(reel.at(1, Reel::Wait));
    }
}

class VideoTest : public JavaSide {
protected:
    VideoTest() {
        engine::testWindow();
        Director::shared().setFrameSize({100, 50});
        Director::shared().setDesignResolutionSize({100, 50}, engine::ResolutionPolicy::ShowAll);
        Director::shared().runScene(engine::make<engine::Scene>());
        Clock::stopAt(0);
        ended.clear();
        auto hear = +[](JNIEnv*, jclass, jlong view) { ended.push_back(view); };
        JNINativeMethod native{const_cast<char*>("nativeDidFinishPlayback"), const_cast<char*>("(J)V"),
                               reinterpret_cast<void*>(hear)};
        JNIEnv* env = PMJniHelper::getJNIEnv();
        env->RegisterNatives(env->FindClass("org/pagemoor/lib/PMVideoView"), &native, 1);
        std::filesystem::copy_file(colours, data / "package/fox.mp4");
    }
    ~VideoTest() override {
        reopen();
        Director::shared().end();
        Clock::release();
    }

    void later(double seconds) {
        Clock::advance(std::int64_t(seconds * 1e6));
        java.deliverAnswers();
        Director::shared().step(float(seconds));
        Director::shared().draw();
    }
    /// Returns the name of a pixel's colour. The origin is the upper left corner.
    static std::string at(int x, int y) {
        return nameOf(engine::Renderer::shared().capture()->getPixel(x, y));
    }

    static inline std::vector<std::int64_t> ended;
};

TEST_F(VideoTest, KeepsItsTimeAndTellsOfItsEnd) {
    setVideoFilePathJni("fox.mp4");
    loadViewJni(true, 0.5f, true, 1);
    setCurrentVideoViewJni(7);
    later(5);
    EXPECT_TRUE(isPausedVideoJni());
    EXPECT_EQ(getVideoCurrentTimeJni(), 0.5f);
    playVideoJni();
    later(1);
    EXPECT_EQ(getVideoCurrentTimeJni(), 1.5f);
    setVideoCurrentTimeJni(2.5f, false);
    for (int i = 0; i < 3; ++i) later(1);
    EXPECT_THAT(ended, ElementsAre(7));
    EXPECT_NEAR(getVideoCurrentTimeJni(), 3, 0.05);
    setVideoCurrentTimeJni(2.5f, false);
    stopVideoJni(); // the end is not reported, because the video was stopped
    later(2);
    later(1);
    EXPECT_EQ(ended.size(), 1u);
}

TEST_F(VideoTest, EndsAtOnceWhenItCannotBePlayed) {
    write("package/story.mp4", "Once upon a time");
    for (const char* name : {"story.mp4", "missing.mp4"}) {
        CapturedLog log;
        setVideoFilePathJni(name);
        loadViewJni(true, 0, false, 1);
        setCurrentVideoViewJni(8);
        later(0.1);
        later(0.1);
        EXPECT_THAT(ended, ElementsAre(8)) << name;
        EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr(name)));
        ended.clear();
    }
}

TEST_F(VideoTest, ShowsThePictureOfItsTimeBehindInFrontAndOnTheWholeScreen) {
    auto cover = engine::make<engine::ColorLayer>(engine::Color4{0, 0, 255}, engine::Size{20, 50});
    cover->setPosition({20, 0});
    auto scene = engine::make<engine::Scene>();
    scene->addChild(cover);
    Director::shared().replaceScene(scene);
    later(0.1);

    setVideoFilePathJni("fox.mp4");
    setVideoRectJni(10, 0, 40, 20);
    loadViewJni(false, 0, false, 1);
    later(0.5);
    EXPECT_THAT((std::vector{at(5, 5), at(15, 5), at(30, 5), at(45, 5), at(45, 25)}),
                ElementsAre("black", "red", "blue", "red", "black"));
    loadViewFrontJni(false, 0, false, 1);
    later(1.5);
    EXPECT_EQ(at(30, 5), "green");

    // The video of 4:3 is centred in the screen of 2:1.
    setFullScreenVideoJni(true);
    later(0.1);
    EXPECT_THAT((std::vector{at(5, 45), at(30, 45), at(95, 45)}), ElementsAre("black", "green", "black"));
    setFullScreenVideoJni(false);
    later(0.1);
    EXPECT_THAT((std::vector{at(15, 5), at(30, 45)}), ElementsAre("green", "blue"));
    stopVideoJni();
    later(0.1);
    EXPECT_THAT((std::vector{at(15, 5), at(30, 5)}), ElementsAre("black", "blue"));
}

} // namespace
