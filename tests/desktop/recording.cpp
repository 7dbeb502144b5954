#include "engine/system/Files.h"
#include "platform/android/CameraController.h"
#include "platform/android/PMJniHelper.h"
#include "platform/android/jni/AudioJni.h"
#include "platform/android/jni/CameraJni.h"
#include "tests/platform/JavaTest.h"
#include "utility/Clock.h"

#include <thread>

using namespace pagemoor;

namespace {

using Recording = JavaTest;

TEST_F(Recording, SavesPhotosInTheGallery) {
    auto& camera = CameraController::sharedInstance();
    EXPECT_FALSE(camera.hasCamera());
    write("camera/back.jpg", "back");
    EXPECT_TRUE(camera.hasCamera());
    EXPECT_FALSE(camera.hasFrontAndBackCamera());
    int saved = 0;
    camera.setPhotoSaveDidFinishCallback([&] { ++saved; });
    camera.takePicture("photo.jpg");
    EXPECT_EQ(saved, 0);
    java.deliverResponsesToApp();
    EXPECT_EQ(saved, 1);
    const std::string photo = camera.getFilePath();
    EXPECT_EQ(photo, (data / "files/photo.jpg").string());
    // In the first round, the front camera has no image. In the second round, the path is not allowed.
    for (const char* name : {"photo.jpg", "../photo.jpg"}) {
        camera.swapCameras();
        camera.takePicture(name);
        java.deliverResponsesToApp();
        EXPECT_EQ(camera.getFilePath(), "") << name;
    }
    EXPECT_EQ(saved, 3);
    camera.setPhotoSaveDidFinishCallback(nullptr);
    saveImageOnGalleryJni(photo);
    // The folder `files/` can be a link to another disk.
    const std::filesystem::path disk = data.string() + "-disk";
    std::filesystem::rename(data / "files", disk);
    std::filesystem::create_directory_symlink(disk, data / "files");
    saveImageOnGalleryJni(photo);
    std::filesystem::remove_all(disk);
    EXPECT_TRUE(exists(data / "gallery/2-photo.jpg"));
}

TEST_F(Recording, ReadsTheRotationOfAPhoto) {
    using namespace std::string_literals;
    auto& camera = CameraController::sharedInstance();
    // The photo has an irrelevant segment, then an Exif segment whose second entry is the rotation.
    std::string photo = "\xFF\xD8\xFF\xE0\0\4--\xFF\xE1\0\x28"s
                        "Exif\0\0II*\0\x8\0\0\0\2\0"s
                        "\x0F\1"s +
                        std::string(10, '\0') + "\x12\1\3\0\1\0\0\0\6\0\0\0\xFF\xDA"s;
    std::pair<char, int> ways[] = {{6, 90}, {8, 270}, {3, 180}, {1, 0}, {0, 0}};
    for (auto [way, angle] : ways) {
        photo[photo.size() - 6] = way;
        write("camera/back.jpg", photo);
        camera.takePicture("photo.jpg");
        java.deliverResponsesToApp();
        EXPECT_EQ(camera.getRotationAngle(), angle);
    }
}

TEST_F(Recording, SavesTheSoundOfTheMicrophone) {
    using kiv::util::Clock;
    Clock::freezeAllClocksAt(0);
    EXPECT_EQ(getAvgPowerJni(), 0);
    setOutputFileJni(engine::files::getWritablePath() + "fox/ENUS3.wav");
    startRecordingJni();
    Clock::advance(1'500'000);
    EXPECT_EQ(getAvgPowerJni(), 0); // there is no microphone file, so the recording is silent
    stopRecordingJni();
    EXPECT_NEAR(getAudioFileDurationInSecondsJNI((data / "files/fox/ENUS3.wav").string()), 1.5, 0.01);

    // Makes the recorded sound loud, and uses it as the sound of the microphone.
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

TEST_F(Recording, UsesTheRealMicrophoneIfThereIsAWindow) {
    java.openDataFolder(data.string(), true);
    kiv::util::Clock::freezeAllClocksAt(0); // the simulated microphone would not record anything
    setOutputFileJni("live.wav");
    startRecordingJni();
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    getAvgPowerJni();
    stopRecordingJni();
    // The dummy driver delivers silence in real time.
    EXPECT_GT(getAudioFileDurationInSecondsJNI((data / "files/live.wav").string()), 0.1);
    // If the reader only taps the button, the recording has no duration. It must not replace the previous
    // recording.
    reopen();
    setOutputFileJni("live.wav");
    startRecordingJni();
    stopRecordingJni();
    kiv::util::Clock::release();
    EXPECT_GT(getAudioFileDurationInSecondsJNI((data / "files/live.wav").string()), 0.1);
}

} // namespace
