#pragma once

#include <string>

namespace pagemoor {

/// Records the reader's voice into one file. The device has one microphone, for the first recorder until
/// another is used. What is being recorded when that goes is kept.
class SoundRecorder {
public:
    /// The last recording may be in another file, until there is a new one.
    explicit SoundRecorder(const std::string& fileName, const std::string& lastRecording = {});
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
    void takeMicrophone(const std::string& forFile);

    static SoundRecorder* current; ///< has the microphone; null for none
    const std::string file;
    std::string lastRecording, prepared; ///< the latter is the file that the device has
    bool recording = false;
};

} // namespace pagemoor
