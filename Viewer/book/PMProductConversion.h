#pragma once

#include <string>

namespace pagemoor {

/// Converts a book to the newest version of the file format. Each page is shown once, and every item writes
/// its current state into its record. Only the book in memory changes, not the file.
class PMProductConversion {
public:
    static bool isToConvert(const std::string& path);
    /// Opens a book and starts its conversion. Returns false if the book already has the newest version or
    /// cannot be read.
    static bool conversion(const std::string& path);

    // --- The number of items on the current page that are not converted yet
    static int getCount() { return count; }
    static void increaseCount() { ++count; }
    static void decreaseCount() { --count; }
    /// The name of the timer that an item uses if its conversion takes some time. Containers wait until the
    /// timers of their items have ended.
    static constexpr const char* itemConversionTimerName = "applyConversion";

    /// Continues with the next page. After the last page, the conversion ends.
    static void onPageConversionDidFinish(int index, const std::string& language);
    /// Ends the conversion, and returns to design mode.
    static void finishConversion();

private:
    static inline int count = 0;
};

} // namespace pagemoor
