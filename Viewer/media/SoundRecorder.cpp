#include "Viewer/media/SoundRecorder.h"

#include "Viewer/book/ProductManager.h"
#include "engine/system/Files.h"
#include "platform/android/jni/CameraJni.h"

namespace pagemoor {

SoundRecorder::SoundRecorder(const std::string& fileName) {
    setOutputFileJni(getFilePathForSoundRecorder(fileName));
}
SoundRecorder::~SoundRecorder() { releaseRecorderJni(); }

std::string SoundRecorder::getFilePathForSoundRecorder(const std::string& fileName) {
    const auto* book = ProductManager::sharedInstance().getBook();
    return book ? book->getFilePathForRecording(fileName) : engine::files::getWritablePath() + fileName;
}

void SoundRecorder::startRecording() {
    recording = true;
    startRecordingJni();
}

void SoundRecorder::stopRecording() {
    recording = false;
    stopRecordingJni();
}

void SoundRecorder::playLastRecording() { playRecordingJni(); }
float SoundRecorder::getInputPower() const { return getAvgPowerJni(); }

} // namespace pagemoor
