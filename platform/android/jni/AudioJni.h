#pragma once

#include "platform/android/JavaClass.h"

/// Calls to the Java side for sounds, the activity indicator and web addresses.
namespace pagemoor {

inline constexpr JavaClass audioJava{"org/pagemoor/lib/PMHelper", "libPMAudioEngine"};

inline void preloadBackgroundMusicJNI(const std::string& path) {
    audioJava.call("preloadBackgroundMusic", path);
}
inline void playBackgroundMusicJNI(const std::string& path, bool loop) {
    audioJava.call("playBackgroundMusic", path, loop);
}
inline void setBackgroundMusicVolumeJNI(float volume) { audioJava.call("setBackgroundMusicVolume", volume); }
inline float getBackgroundMusicVolumeJNI() { return audioJava.callOr(-1.0f, "getBackgroundMusicVolume"); }
inline void pauseBackgroundMusicJNI() { audioJava.call("pauseBackgroundMusic"); }
inline void resumeBackgroundMusicJNI() { audioJava.call("resumeBackgroundMusic"); }
inline void stopBackgroundMusicJNI() { audioJava.call("stopBackgroundMusic"); }
inline void rewindBackgroundMusicJNI() { audioJava.call("rewindBackgroundMusic"); }
inline bool isBackgroundMusicPlayingJNI() { return audioJava.call<bool>("isBackgroundMusicPlaying"); }

inline void preloadNarrationJNI(const std::string& path) { audioJava.call("preloadNarration", path); }
inline void playNarrationJNI(const std::string& path, bool loop) {
    audioJava.call("playNarration", path, loop);
}
inline void setNarrationVolumeJNI(float volume) { audioJava.call("setNarrationVolume", volume); }
inline void pauseNarrationJNI() { audioJava.call("pauseNarration"); }
inline void resumeNarrationJNI() { audioJava.call("resumeNarration"); }
inline void stopNarrationJNI() { audioJava.call("stopNarration"); }

inline void preloadEffectJNI(const std::string& path) { audioJava.call("preloadEffect", path); }
inline void unloadEffectJNI(const std::string& path) { audioJava.call("unloadEffect", path); }
/// Returns an id for this playback of the sound, or 0 if the sound cannot be played.
inline int playEffectJNI(const std::string& path, bool loop, float volume) {
    return audioJava.call<int>("playEffect", path, loop, volume);
}
inline void setEffectsVolumeJNI(float volume) { audioJava.call("setEffectsVolume", volume); }
inline float getEffectsVolumeJNI() { return audioJava.callOr(-1.0f, "getEffectsVolume"); }
inline void pauseAllEffectsJNI() { audioJava.call("pauseAllEffects"); }
inline void resumeAllEffectsJNI() { audioJava.call("resumeAllEffects"); }
inline void stopEffectByFilePath(const std::string& path) { audioJava.call("stopEffectByFilePath", path); }
inline void stopEffectJNI(int id) { audioJava.call("stopEffect", id); }
inline void pauseEffectJNI(int id) { audioJava.call("pauseEffect", id); }
inline void resumeEffectJNI(int id) { audioJava.call("resumeEffect", id); }
inline void stopAllEffectsJNI() { audioJava.call("stopAllEffects"); }
inline void endJNI() { audioJava.call("end"); } ///< stops all sounds and unloads their files

inline float getSystemVolumeJNI() { return audioJava.callOr(-1.0f, "getSystemVolume"); }
inline void setSystemVolumeJNI(float volume) { audioJava.call("setSystemVolume", volume); }
/// Returns no value if the Java side does not respond.
inline std::optional<bool> isSystemMuteJNI() { return audioJava.tryCall<bool>("isSystemMute"); }
inline float getAudioFileDurationInSecondsJNI(const std::string& path) {
    return audioJava.callOr(-1.0f, "getAudioFileDurationInSeconds", path);
}

inline void showActivityIndicatorJni() { audioJava.call("showActivityIndicator"); }
inline void hideActivityIndicatorJni() { audioJava.call("hideActivityIndicator"); }
inline void openUrlJni(const std::string& address) { audioJava.call("openUrl", address); }

} // namespace pagemoor
