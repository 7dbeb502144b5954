#pragma once

#include <string>

namespace pagemoor {

/// Records the reader's voice into a file. Only one `SoundRecorder` can use the microphone at a time: the one
/// that recorded or played last. If an object is deleted while it records, the recorded sound is kept.
class SoundRecorder {
public:
    /// `lastRecording` is the file that is played until there is a new recording. By default it is
    /// `fileName`.
    explicit SoundRecorder(const std::string& fileName, const std::string& lastRecording = {});
    ~SoundRecorder();
    SoundRecorder(const SoundRecorder&) = delete;
    SoundRecorder& operator=(const SoundRecorder&) = delete;

    /// Returns the path of a recording. Each book has its own recordings.
    static std::string getFilePathForSoundRecorder(const std::string& fileName);

    void startRecording();
    void stopRecording();
    bool isRecording() const { return recording; }
    static bool isMicrophoneInUse() { return current; }
    void playLastRecording();
    /// Returns the current volume at the microphone.
    float getInputPower() const;

private:
    void prepareMicrophone(const std::string& outputFile);

    static SoundRecorder* current; ///< the recorder that uses the microphone, or null
    const std::string file;
    std::string lastRecording, lastPathSentToDevice;
    bool recording = false;
};

} // namespace pagemoor
