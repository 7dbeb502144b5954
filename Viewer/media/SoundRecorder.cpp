#include "Viewer/media/SoundRecorder.h"

#include "Viewer/book/ProductManager.h"
#include "engine/system/Files.h"
#include "platform/android/jni/CameraJni.h"
#include "utility/SetIfDifferent.h"

namespace pagemoor {

SoundRecorder* SoundRecorder::current = nullptr;

SoundRecorder::SoundRecorder(const std::string& fileName, const std::string& lastRecording)
    : file(getFilePathForSoundRecorder(fileName)),
      lastRecording(lastRecording.empty() ? file : getFilePathForSoundRecorder(lastRecording)) {
    if (!current) prepareMicrophone(file);
}

SoundRecorder::~SoundRecorder() {
    if (current != this) return;
    current = nullptr;
    releaseRecorderJni();
}

void SoundRecorder::prepareMicrophone(const std::string& outputFile) {
    if (kiv::util::setIfDifferent(current, this) || lastPathSentToDevice != outputFile)
        setOutputFileJni(lastPathSentToDevice = outputFile);
}

std::string SoundRecorder::getFilePathForSoundRecorder(const std::string& fileName) {
    const auto* book = ProductManager::sharedInstance().getBook();
    return book ? book->getFilePathForRecording(fileName) : engine::files::getWritablePath() + fileName;
}

void SoundRecorder::startRecording() {
    prepareMicrophone(lastRecording = file);
    recording = true;
    startRecordingJni();
}

void SoundRecorder::stopRecording() {
    recording = false;
    stopRecordingJni();
}

void SoundRecorder::playLastRecording() {
    prepareMicrophone(lastRecording);
    playRecordingJni();
}

float SoundRecorder::getInputPower() const { return getAvgPowerJni(); }

} // namespace pagemoor
