/*
 * Stores every value as a text or a list of texts in the preferences of the Java side. Numbers are
 * converted on the way, and a truth value passes through the functions for whole numbers, so it is
 * stored as the text of 1 or 0. The getters for numbers use their fallback when the text is empty.
 */
#include "services/preferences/SharedDataInterface.h"

#include "platform/android/jni/PreferencesJni.h"
#include "utility/Numbers.h"
#include "utility/StringUtil.h"

namespace pagemoor {

using kiv::util::StringUtil;

std::string SharedDataInterface::getStringForKey(const std::string& key) { return getStringForKeyJni(key); }
void SharedDataInterface::setStringForKey(const std::string& key, const std::string& text) {
    setStringForKeyJni(key, text);
}

std::vector<std::string> SharedDataInterface::getStringListForKey(const std::string& key) {
    return getStringListForKeyJni(key);
}
void SharedDataInterface::setStringListForKey(const std::string& key, const std::vector<std::string>& texts) {
    setStringListForKeyJni(key, texts);
}
// Reads the whole list and writes it back with the new text at the end. A text that is already in
// the list is added again.
void SharedDataInterface::addToStringList(const std::string& key, const std::string& text) {
    auto texts = getStringListForKey(key);
    texts.push_back(text);
    setStringListForKey(key, texts);
}

int SharedDataInterface::getIntForKey(const std::string& key, int fallback) {
    std::string text = getStringForKey(key);
    return text.empty() ? fallback : kiv::util::toInt(text);
}
void SharedDataInterface::setIntForKey(const std::string& key, int value) {
    setStringForKey(key, StringUtil::itoa(value));
}
float SharedDataInterface::getFloatForKey(const std::string& key, float fallback) {
    std::string text = getStringForKey(key);
    return text.empty() ? fallback : kiv::util::toFloat(text);
}
void SharedDataInterface::setFloatForKey(const std::string& key, float value) {
    setStringForKey(key, StringUtil::ftoa(value));
}
// Only 1 is read as true. A stored 2, or a text that is not a number, gives false even if the
// fallback is true.
bool SharedDataInterface::getBoolForKey(const std::string& key, bool fallback) {
    return getIntForKey(key, fallback) == 1;
}
void SharedDataInterface::setBoolForKey(const std::string& key, bool value) { setIntForKey(key, value); }

void SharedDataInterface::removeAllItems() { removeAllItemsJni(); }

} // namespace pagemoor
