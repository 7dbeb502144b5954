/*
 * Saves and reads texts, numbers, flags and lists of texts by key, while the values themselves
 * stay on the Java side. In the first storage, a reader hands its fallback to Java and uses it
 * again if the call gives no result. Values in a map need the name of the map as well as a key.
 * The second storage takes no fallbacks. Writers return nothing, so a caller cannot tell from them
 * whether a value was saved.
 */
#pragma once

#include "platform/android/JavaClass.h"

/// Calls to the Java side for saved values. There are two separate storages. Functions that end with `JNI`
/// access the storage of `UserPreferencesController`, and functions that end with `Jni` access the storage of
/// `SharedDataInterface`.
namespace pagemoor {

inline constexpr JavaClass preferencesJava{"org/pagemoor/lib/jni/PMUserPreferencesControllerJni",
                                           "libPMUserPreferencesController", "Failed to find class of %s",
                                           nullptr};

inline void setStringForKeyJNI(const std::string& key, const std::string& value) {
    preferencesJava.call("setStringForKey", key, value);
}
inline std::string getStringForKeyJNI(const std::string& key, const std::string& fallback) {
    // The fallback goes to the Java method as an argument and to `callOr` for a call without a
    // result. A caller cannot tell a saved value that equals the fallback from a failed call.
    return preferencesJava.callOr(fallback, "getStringForKey", key, fallback);
}
inline void setBoolForKeyJNI(const std::string& key, bool value) {
    preferencesJava.call("setBoolForKey", key, value);
}
inline bool getBoolForKeyJNI(const std::string& key, bool fallback) {
    return preferencesJava.callOr(fallback, "getBoolForKey", key, fallback);
}
inline void setIntForKeyJNI(const std::string& key, int value) {
    preferencesJava.call("setIntForKey", key, value);
}
inline int getIntForKeyJNI(const std::string& key, int fallback) {
    // If the call fails, a fallback of 3 gives 3 and not 0, so choose a fallback that is also
    // right for this case.
    return preferencesJava.callOr(fallback, "getIntForKey", key, fallback);
}

// `map` is the name of a map in the storage, not its contents. It comes before the key, and since
// both are texts, the compiler does not notice if they are swapped.
inline int getIntFromMapJNI(const std::string& map, const std::string& key, int fallback) {
    return preferencesJava.callOr(fallback, "getIntFromMap", map, key, fallback);
}
inline void saveIntToMapJNI(const std::string& map, const std::string& key, int value) {
    preferencesJava.call("saveIntToMap", map, key, value);
}
inline std::string getStringFromMapJNI(const std::string& map, const std::string& key,
                                       const std::string& fallback) {
    return preferencesJava.callOr(fallback, "getStringFromMap", map, key, fallback);
}
inline void saveStringToMapJNI(const std::string& map, const std::string& key, const std::string& value) {
    preferencesJava.call("saveStringToMap", map, key, value);
}
inline float getFloatFromMapJNI(const std::string& map, const std::string& key, float fallback) {
    return preferencesJava.callOr(fallback, "getFloatFromMap", map, key, fallback);
}
inline void saveFloatToMapJNI(const std::string& map, const std::string& key, float value) {
    preferencesJava.call("saveFloatToMap", map, key, value);
}
inline bool getBoolFromMapJNI(const std::string& map, const std::string& key, bool fallback) {
    return preferencesJava.callOr(fallback, "getBoolFromMap", map, key, fallback);
}
inline void saveBoolToMapJNI(const std::string& map, const std::string& key, bool value) {
    preferencesJava.call("saveBoolToMap", map, key, value);
}

inline constexpr JavaClass sharedDataJava{"org/pagemoor/lib/PMHelper", "PMSharedDataJni",
                                          "Failed to find class of %s", nullptr};
// The reader and the writer of lists use the same Java class and tag as `sharedDataJava`, but
// their messages name the function that failed. These texts contain no %s, so they must be changed
// by hand if a function is renamed.
inline constexpr JavaClass sharedListReader{"org/pagemoor/lib/PMHelper", "PMSharedDataJni",
                                            "getStringListForKeyJni failed: class not found.",
                                            "getStringListForKeyJni failed: method not found."};
inline constexpr JavaClass sharedListWriter{"org/pagemoor/lib/PMHelper", "PMSharedDataJni",
                                            "setStringListForKeyJni failed: class not found.",
                                            "setStringListForKeyJni failed: method not found."};

// Differs from `setStringForKeyJNI` only in the case of the last letters and takes the same
// parameters. A slip in the name therefore compiles, and writes to the other storage.
inline void setStringForKeyJni(const std::string& key, const std::string& value) {
    sharedDataJava.call("setStringForKey", key, value);
}
inline std::string getStringForKeyJni(const std::string& key) {
    return sharedDataJava.call<std::string>("getStringForKey", key);
}
inline void setStringListForKeyJni(const std::string& key, const std::vector<std::string>& texts) {
    // The vector is wrapped in `JavaList`, while `setSKUListJNI` passes a plain vector. The form
    // has to agree with the parameter type of the Java method.
    sharedListWriter.call("setStringListForKey", key, JavaList{texts});
}
inline std::vector<std::string> getStringListForKeyJni(const std::string& key) {
    return sharedListReader.call<std::vector<std::string>>("getStringListForKey", key);
}
// Takes no key and calls only the class of the second storage. No call goes to `preferencesJava`.
inline void removeAllItemsJni() { sharedDataJava.call("removeAllItems"); }

} // namespace pagemoor
