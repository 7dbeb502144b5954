#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// A storage for texts and lists of texts. Numbers are stored as texts. Code that needs a new key should use
/// `UserPreferencesController` instead.
class SharedDataInterface {
public:
    static std::string getStringForKey(const std::string& key);
    static void setStringForKey(const std::string& key, const std::string& text);

    static std::vector<std::string> getStringListForKey(const std::string& key);
    static void setStringListForKey(const std::string& key, const std::vector<std::string>& texts);
    static void addToStringList(const std::string& key, const std::string& text);
    static void clearStringList(const std::string& key) { setStringListForKey(key, {}); }

    // --- `fallback` is returned if the key has no text. A text that is not a number is read as 0.
    static int getIntForKey(const std::string& key, int fallback);
    static void setIntForKey(const std::string& key, int value);
    static float getFloatForKey(const std::string& key, float fallback);
    static void setFloatForKey(const std::string& key, float value);
    static bool getBoolForKey(const std::string& key, bool fallback);
    static void setBoolForKey(const std::string& key, bool value);

    static void removeAllItems();
};

} // namespace pagemoor
