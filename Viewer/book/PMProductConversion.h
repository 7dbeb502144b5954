#pragma once

#include <string>

namespace pagemoor {

/// Brings a book of an older format up to date, for its makers: runs it page by page, so that every item can
/// write down in its description what it became, and then marks it as new. Only the book in memory changes.
class PMProductConversion {
public:
    static bool isToConvert(const std::string& path);
    /// Opens the book and begins. False when it is new already or cannot be read.
    static bool conversion(const std::string& path);

    // --- The items of the page that still have to write down their state
    static int getCount() { return count; }
    static void increaseCount() { ++count; }
    static void decreaseCount() { --count; }
    /// Of an item that takes a while for that, so that what holds it can wait.
    static constexpr const char* timer = "applyConversion";

    /// Goes on with the next page, or ends after the last one.
    static void onPageConversionDidFinish(int index, const std::string& language);
    /// No page is left.
    static void finish();

private:
    static inline int count = 0;
};

} // namespace pagemoor
