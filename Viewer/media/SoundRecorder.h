#pragma once

#include <string>

namespace pagemoor {

/// Records the reader's voice into one file. The device has one microphone, for the first recorder until
/// another is used. What is being recorded when that goes is kept.
class SoundRecorder {
public:
    explicit SoundRecorder(const std::string& fileName);
    ~SoundRecorder();
    SoundRecorder(const SoundRecorder&) = delete;
    SoundRecorder& operator=(const SoundRecorder&) = delete;

    /// Each title has recordings of its own.
    static std::string getFilePathForSoundRecorder(const std::string& fileName);

    void startRecording();
    void stopRecording();
    bool isRecording() const { return recording; }
    static bool isInUse() { return current; }
    void playLastRecording();
    /// How loud it is now.
    float getInputPower() const;

private:
    void takeMicrophone();

    static SoundRecorder* current; ///< has the microphone; null for none
    const std::string file;
    bool recording = false;
};

} // namespace pagemoor
