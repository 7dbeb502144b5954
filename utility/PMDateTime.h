#pragma once

#include <string>

namespace pagemoor {

enum DateField { DateDay = 0, DateMonth = 1, DateYear = 2, DateHour = 3, DateMinute = 4, DateSecond = 5 };

/// Dates as texts, as "2026-12-20 23:32:05". A text that is no such date counts as none.
class PMDateTime {
public:
    static std::string getCurrentDateTime(bool local);
    /// 0 without a date.
    static int getFromDateTime(const std::string& date, int field);
    /// The same day, month or year.
    static bool isSameDate(const std::string& a, const std::string& b, int field);

    /// How much later `a` is than `b`; 0 without two dates.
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

    /// With days, months or years added; 31 January and a month is 3 March, or the 2nd in a leap year. Empty
    /// without a date.
    static std::string add(const std::string& date, int amount, int field);
};

} // namespace pagemoor
