#include "Viewer/media/SoundRecorder.h"

#include "Viewer/book/ProductManager.h"
#include "engine/system/Files.h"
#include "platform/android/jni/CameraJni.h"

namespace pagemoor {

SoundRecorder* SoundRecorder::current = nullptr;

SoundRecorder::SoundRecorder(const std::string& fileName) : file(getFilePathForSoundRecorder(fileName)) {
    if (!current) takeMicrophone();
}

SoundRecorder::~SoundRecorder() {
    if (current != this) return;
    current = nullptr;
    releaseRecorderJni();
}

void SoundRecorder::takeMicrophone() {
    if (std::exchange(current, this) != this) setOutputFileJni(file);
}

std::string SoundRecorder::getFilePathForSoundRecorder(const std::string& fileName) {
    const auto* book = ProductManager::sharedInstance().getBook();
    return book ? book->getFilePathForRecording(fileName) : engine::files::getWritablePath() + fileName;
}

void SoundRecorder::startRecording() {
    takeMicrophone();
    recording = true;
    startRecordingJni();
}

void SoundRecorder::stopRecording() {
    recording = false;
    stopRecordingJni();
}

void SoundRecorder::playLastRecording() {
    takeMicrophone();
    playRecordingJni();
}

float SoundRecorder::getInputPower() const { return getAvgPowerJni(); }

} // namespace pagemoor
