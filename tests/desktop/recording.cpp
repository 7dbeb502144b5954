#include "engine/Files.h"
#include "platform/android/CameraController.h"
#include "platform/android/PMJniHelper.h"
#include "platform/android/jni/AudioJni.h"
#include "platform/android/jni/CameraJni.h"
#include "tests/platform/JavaSide.h"
#include "utility/Clock.h"

using namespace pagemoor;

namespace {

using Recording = JavaSide;

TEST_F(Recording, TakesPicturesAndKeepsThemInTheGallery) {
    auto& camera = CameraController::sharedInstance();
    EXPECT_FALSE(camera.hasCamera());
    write("camera/back.jpg", "back");
    EXPECT_TRUE(camera.hasCamera());
    EXPECT_FALSE(camera.hasFrontAndBackCamera());
    int saved = 0;
    camera.setPhotoSaveDidFinishCallback([&] { ++saved; });
    camera.takePicture("photo.jpg");
    EXPECT_EQ(saved, 0);
    java.deliverAnswers();
    EXPECT_EQ(saved, 1);
    EXPECT_EQ(camera.getFilePath(), (data / "files/photo.jpg").string());
    camera.swapCameras(); // nothing to see there
    camera.takePicture("photo.jpg");
    camera.takePicture("../photo.jpg");
    java.deliverAnswers();
    EXPECT_EQ(saved, 1);
    camera.setPhotoSaveDidFinishCallback(nullptr);
    for (int i = 0; i < 2; ++i) saveImageOnGalleryJni(camera.getFilePath());
    EXPECT_TRUE(exists(data / "gallery/2-photo.jpg"));
}

TEST_F(Recording, TellsHowThePhotoWasHeld) {
    using namespace std::string_literals;
    auto& camera = CameraController::sharedInstance();
    // A part without interest, then one whose second entry is the way up.
    std::string photo = "\xFF\xD8\xFF\xE0\0\4--\xFF\xE1\0\x28"s
                        "Exif\0\0II*\0\x8\0\0\0\2\0"s
                        "\x0F\1"s +
                        std::string(10, '\0') + "\x12\1\3\0\1\0\0\0\6\0\0\0\xFF\xDA"s;
    std::pair<char, int> ways[] = {{6, 90}, {8, 270}, {3, 180}, {1, 0}, {0, 0}};
    for (auto [way, angle] : ways) {
        photo[photo.size() - 6] = way;
        write("camera/back.jpg", photo);
        camera.takePicture("photo.jpg");
        java.deliverAnswers();
        EXPECT_EQ(camera.getRotationAngle(), angle);
    }
}

TEST_F(Recording, WritesWhatTheMicrophoneHears) {
    using kiv::util::Clock;
    Clock::stopAt(0);
    EXPECT_EQ(getAvgPowerJni(), 0);
    setOutputFileJni(engine::files::getWritablePath() + "fox/ENUS3.wav");
    startRecordingJni();
    Clock::advance(1'500'000);
    EXPECT_EQ(getAvgPowerJni(), 0); // silence
    stopRecordingJni();
    EXPECT_NEAR(getAudioFileDurationInSecondsJNI((data / "files/fox/ENUS3.wav").string()), 1.5, 0.01);

    // The same file, loud, is what it hears next.
    std::filesystem::path microphone = data / "microphone.wav";
    rename(data / "files/fox/ENUS3.wav", microphone);
    std::fstream(microphone, std::ios::in | std::ios::out).seekp(44) << std::string(60000, '\x40');
    reopen();
    setOutputFileJni("fox/again.wav");
    startRecordingJni();
    Clock::advance(4'000'000);
    EXPECT_NEAR(getAvgPowerJni(), 50, 1);
    stopRecordingJni();
    EXPECT_NEAR(getAudioFileDurationInSecondsJNI((data / "files/fox/again.wav").string()), 4, 0.01);
    Clock::release();
}

TEST_F(Recording, KeepsTheTimeOfVideos) {
    using kiv::util::Clock;
    static std::vector<std::int64_t> ended;
    auto hear = +[](JNIEnv*, jclass, jlong view) { ended.push_back(view); };
    JNINativeMethod native{const_cast<char*>("nativeDidFinishPlayback"), const_cast<char*>("(J)V"),
                           reinterpret_cast<void*>(hear)};
    JNIEnv* env = PMJniHelper::getJNIEnv();
    env->RegisterNatives(env->FindClass("org/pagemoor/lib/PMVideoView"), &native, 1);
    Clock::stopAt(0);
    auto later = [&](double seconds) { Clock::advance(std::int64_t(seconds * 1e6)), java.deliverAnswers(); };

    write("package/fox.mp4", "");
    write("package/fox.mp4.seconds", "10");
    setVideoFilePathJni("fox.mp4");
    loadViewJni(true, 2000, true, 1);
    setCurrentVideoViewJni(7);
    later(5);
    EXPECT_TRUE(isPausedVideoJni());
    EXPECT_EQ(getVideoCurrentTimeJni(), 2);
    playVideoJni();
    later(3);
    EXPECT_EQ(getVideoCurrentTimeJni(), 5);
    setVideoCurrentTimeJni(9000, false);
    later(2);
    later(1);
    later(1);
    EXPECT_THAT(ended, testing::ElementsAre(7));
    EXPECT_EQ(getVideoCurrentTimeJni(), 10);
    setVideoCurrentTimeJni(9000, false);
    stopVideoJni(); // by hand: no end to tell of
    later(2);
    later(1);
    EXPECT_EQ(ended.size(), 1u);

    // Ten seconds of 600 units each, as an MP4 file tells.
    std::string head("\0\0\0\x8skip\0\0\0\x24moov\0\0\0\x1cmvhd\0\0\0\0........\0\0\x2\x58\0\0\x17\x70", 44);
    write("package/owl.mp4", head);
    setVideoFilePathJni("owl.mp4");
    loadViewFrontJni(true, 0, false, 1);
    EXPECT_EQ(getVideoDurationJni(), 10);
    Clock::release();
}

} // namespace
