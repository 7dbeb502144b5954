#include "desktop/MediaStream.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "platform/android/PMJniHelper.h"
#include "platform/android/jni/CameraJni.h"
#include "tests/engine/DrawingTest.h"
#include "tests/platform/JavaTest.h"
#include "utility/Clock.h"

using namespace pagemoor;
using desktop::MediaStream;
using engine::Director;
using kiv::util::Clock;
using testing::ElementsAre;

namespace {

/// A video of three seconds, which is red, green and blue for one second each. It has a continuous tone of
/// 440 Hz.
const std::string colourVideo = TEST_DATA "/colours.mp4";

/// Returns the name of a colour, with a tolerance for the changes by video compression.
std::string getColourName(engine::Color4 c) {
    if (c.r > 200 && c.g < 60 && c.b < 60) return "red";
    if (c.r < 60 && c.g > 200 && c.b < 60) return "green";
    if (c.r < 60 && c.g < 60 && c.b > 200) return "blue";
    return c.r + c.g + c.b < 20 ? "black" : "another";
}

TEST(MediaStreamTest, FindsTheImageOfAnyTime) {
    MediaStream stream(colourVideo, MediaStream::Pictures);
    EXPECT_NEAR(*stream.getDuration(MediaStream::Wait), 3, 0.05);
    const std::pair<double, const char*> asked[] = {{0, "red"},    {0.95, "red"},  {1, "green"},
                                                    {2.5, "blue"}, {1.5, "green"}, {99, "blue"},
                                                    {99, "blue"},  {0.4, "red"}};
    for (auto [time, colour] : asked) {
        auto picture = stream.getImage(time, MediaStream::Wait);
        ASSERT_TRUE(picture) << time;
        EXPECT_EQ(picture->width, 64);
        auto* pixel = &picture->pixels[(24 * 64 + 32) * 4];
        EXPECT_EQ(getColourName({pixel[0], pixel[1], pixel[2]}), colour) << time;
    }
}

TEST(MediaStreamTest, ReadsTheRotationAndTheShapeOfPixels) {
    std::string film = *kiv::util::readFile(colourVideo);
    // Replaces the matrix of the first track. The new matrix rotates the image clockwise by 90 degrees.
    const auto matrix = film.find("tkhd") + 44;
    film.replace(matrix, 20, std::string("\0\0\0\0\0\1\0\0\0\0\0\0\xff\xff\0\0\0\0\0\0", 20));
    film[film.find("pasp") + 7] = 2; // makes each pixel twice as wide as high
    const std::string changed = testing::TempDir() + "changed.mp4";
    std::ofstream(changed, std::ios::binary) << film;
    auto picture = MediaStream(changed, MediaStream::Pictures).getImage(0, MediaStream::Wait);
    EXPECT_EQ(picture->quarterTurns, 1);
    EXPECT_EQ(picture->width, 128);
    EXPECT_EQ(MediaStream(colourVideo, MediaStream::Pictures).getImage(0, MediaStream::Wait)->quarterTurns,
              0);
}

TEST(MediaStreamTest, UsesTheColourSpaceOfAVideo) {
    // The first video contains its colour space and its range. The second one contains neither, but is so
    // large that phones use the colour space of high definition.
    for (const char* file : {TEST_DATA "/orange-tagged.mp4", TEST_DATA "/orange-hd.mp4"}) {
        auto picture = MediaStream(file, MediaStream::Pictures).getImage(0, MediaStream::Wait);
        ASSERT_TRUE(picture) << file;
        EXPECT_NEAR(picture->pixels[0], 224, 3) << file;
        EXPECT_NEAR(picture->pixels[1], 128, 3) << file;
        EXPECT_NEAR(picture->pixels[2], 48, 3) << file;
    }
}

TEST(MediaStreamTest, KnowsFormatsThatTabletsCannotPlay) {
    // The first video has 10 bits for each colour. The second video has the format AV1.
    for (auto [file, isPlayable] : {std::pair(TEST_DATA "/orange-tagged.mp4", false),
                                    {TEST_DATA "/orange-av1.mp4", false},
                                    {TEST_DATA "/colours.mp4", true}}) {
        MediaStream stream(file, MediaStream::Pictures);
        stream.getDuration(MediaStream::Wait);
        EXPECT_EQ(stream.isPlayableOnTablets(), isPlayable) << file;
    }
}

TEST(MediaStreamTest, ContinuesWhenTheSoundFormatChanges) {
    // The sound is stereo for one second, then mono with half the sample rate.
    MediaStream stream(TEST_DATA "/changing.ts", MediaStream::Sound);
    std::vector<float> heard(desktop::Decoder::samplesPerSecond * 4);
    std::int64_t next = 0;
    while (stream.mixSound(next, heard)) {
        std::ranges::fill(heard, 0.f);
        std::this_thread::sleep_for(std::chrono::milliseconds(4));
    }
    EXPECT_NEAR(double(next) / desktop::Decoder::samplesPerSecond, 2, 0.2);
}

TEST(MediaStreamTest, StopsSeekingWhenItIsNoLongerNeeded) {
    bool awaited = true;
    desktop::Decoder film(colourVideo, MediaStream::Pictures, [&] { return awaited; });
    awaited = false;
    EXPECT_LT(film.read(2.9)->startTime, 0.5);
}

TEST(MediaStreamTest, ReportsWhyAFileCannotBePlayed) {
    const std::string cut = testing::TempDir() + "cut.mp4", text = testing::TempDir() + "text.mp4";
    std::filesystem::copy_file(colourVideo, cut, std::filesystem::copy_options::overwrite_existing);
    std::filesystem::resize_file(cut, 900);
    std::ofstream(text) << "Once upon a time";
    const std::pair<std::string, const char*> files[] = {
        {"", "No such file"}, {cut, "damaged"}, {text, "damaged"}, {TEST_DATA "/tone.mp3", "no video"}};
    for (auto& [file, problem] : files) {
        MediaStream stream(file, MediaStream::Pictures);
        EXPECT_EQ(stream.getDuration(MediaStream::Wait), 0) << file;
        EXPECT_THAT(stream.getError(), testing::HasSubstr(problem));
        EXPECT_FALSE(stream.getImage(1, MediaStream::Wait));
    }
}

class VideoTest : public JavaTest {
protected:
    VideoTest() {
        engine::getTestWindow();
        Director::shared().setWindowSize({100, 50});
        Director::shared().setDesignSize({100, 50}, engine::ResolutionPolicy::ShowAll);
        Director::shared().runScene(engine::make<engine::Scene>());
        Clock::freezeAllClocksAt(0);
        endedViews.clear();
        auto hear = +[](JNIEnv*, jclass, jlong view) { endedViews.push_back(view); };
        JNINativeMethod native{const_cast<char*>("nativeDidFinishPlayback"), const_cast<char*>("(J)V"),
                               reinterpret_cast<void*>(hear)};
        JNIEnv* env = PMJniHelper::getJNIEnv();
        env->RegisterNatives(env->FindClass("org/pagemoor/lib/PMVideoView"), &native, 1);
        std::filesystem::copy_file(colourVideo, data / "package/fox.mp4");
    }
    ~VideoTest() override {
        reopen();
        Director::shared().end();
        Clock::release();
    }

    void advanceTime(double seconds) {
        Clock::advance(std::int64_t(seconds * 1e6));
        java.deliverResponsesToApp();
        Director::shared().step(float(seconds));
        Director::shared().draw();
    }
    /// Returns the name of a pixel's colour. The origin is the upper left corner.
    static std::string getPixelColour(int x, int y) {
        return getColourName(engine::Renderer::shared().capture()->getPixel(x, y));
    }

    static inline std::vector<std::int64_t> endedViews;
};

TEST_F(VideoTest, HasATimeAndReportsItsEnd) {
    setVideoFilePathJni("fox.mp4");
    loadViewJni(true, 0.5f, true, 1);
    setCurrentVideoViewJni(7);
    advanceTime(5);
    EXPECT_TRUE(isPausedVideoJni());
    EXPECT_EQ(getVideoCurrentTimeJni(), 0.5f);
    playVideoJni();
    advanceTime(1);
    EXPECT_EQ(getVideoCurrentTimeJni(), 1.5f);
    setVideoCurrentTimeJni(2.5f, false);
    for (int i = 0; i < 3; ++i) advanceTime(1);
    EXPECT_THAT(endedViews, ElementsAre(7));
    EXPECT_NEAR(getVideoCurrentTimeJni(), 3, 0.05);
    playVideoJni(); // starts again from the beginning
    advanceTime(1);
    EXPECT_EQ(getVideoCurrentTimeJni(), 1);
    setVideoCurrentTimeJni(2.5f, false);
    stopVideoJni(); // the end is not reported, because the video was stopped
    advanceTime(2);
    advanceTime(1);
    EXPECT_EQ(endedViews.size(), 1u);
}

TEST_F(VideoTest, EndsImmediatelyIfItCannotBePlayed) {
    write("package/story.mp4", "Once upon a time");
    for (const char* name : {"story.mp4", "missing.mp4"}) {
        CapturedLog log;
        setVideoFilePathJni(name);
        loadViewJni(true, 0, false, 1);
        setCurrentVideoViewJni(8);
        advanceTime(0.1);
        advanceTime(0.1);
        EXPECT_THAT(endedViews, ElementsAre(8)) << name;
        EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr(name)));
        endedViews.clear();
    }
}

TEST_F(VideoTest, IsShownBehindTheBookInFrontAndInFullScreen) {
    auto cover = engine::make<engine::ColorLayer>(engine::Color4{0, 0, 255}, engine::Size{20, 50});
    cover->setPosition({20, 0});
    auto scene = engine::make<engine::Scene>();
    scene->addChild(cover);
    Director::shared().replaceScene(scene);
    advanceTime(0.1);

    setVideoFilePathJni("fox.mp4");
    setVideoRectJni(10, 0, 40, 20);
    loadViewJni(false, 0, false, 1);
    advanceTime(0.5);
    EXPECT_THAT((std::vector{getPixelColour(5, 5), getPixelColour(15, 5), getPixelColour(30, 5),
                             getPixelColour(45, 5), getPixelColour(45, 25)}),
                ElementsAre("black", "red", "blue", "red", "black"));
    loadViewFrontJni(false, 0, false, 1);
    advanceTime(1.5);
    EXPECT_EQ(getPixelColour(30, 5), "green");

    // The video of 4:3 is centred in the screen of 2:1.
    setFullScreenVideoJni(true);
    advanceTime(0.1);
    EXPECT_THAT((std::vector{getPixelColour(5, 45), getPixelColour(30, 45), getPixelColour(95, 45)}),
                ElementsAre("black", "green", "black"));
    setFullScreenVideoJni(false);
    advanceTime(0.1);
    EXPECT_THAT((std::vector{getPixelColour(15, 5), getPixelColour(30, 45)}), ElementsAre("green", "blue"));
    stopVideoJni();
    advanceTime(0.1);
    EXPECT_THAT((std::vector{getPixelColour(15, 5), getPixelColour(30, 5)}), ElementsAre("black", "blue"));
}

} // namespace
