#pragma once

#include <string>

namespace pagemoor {

enum DateField { DateDay = 0, DateMonth = 1, DateYear = 2, DateHour = 3, DateMinute = 4, DateSecond = 5 };

/// Functions for dates in the form "2026-12-20 23:32:05". Text after the seconds is ignored. Texts in any
/// other form are invalid dates.
class PMDateTime {
public:
    static std::string getCurrentDateTime(bool local);
    /// Returns one part of a date, for example its month. `field` is a value of `DateField`. Returns 0 if the
    /// date is invalid.
    static int getFromDateTime(const std::string& date, int field);
    /// Returns whether both dates are on the same day, in the same month or in the same year. `field` is
    /// `DateDay`, `DateMonth` or `DateYear`.
    static bool isSameDate(const std::string& a, const std::string& b, int field);

    /// Returns the seconds from `b` to `a`, or 0 if one of the dates is invalid. The result is negative if
    /// `a` is earlier.
    static float getDiffInSeconds(const std::string& a, const std::string& b);
    static int getDiffInMinutes(const std::string& a, const std::string& b) {
        return int(getDiffInSeconds(a, b) / 60);
    }
    static int getDiffInHours(const std::string& a, const std::string& b) {
        return int(getDiffInSeconds(a, b) / 3600);
    }
    static int getDiffInDays(const std::string& a, const std::string& b) {
        return int(getDiffInSeconds(a, b) / 86400);
    }

    /// Adds days, months or years to a date. A day that does not exist is moved into the next month: 31
    /// January plus one month is 3 March, or 2 March in a leap year. Returns an empty text if the date is
    /// invalid.
    static std::string add(const std::string& date, int amount, int field);
};

} // namespace pagemoor
