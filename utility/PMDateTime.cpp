/*
 * Reads dates from text into `std::tm` fields, calculates with them, and writes them back to text.
 * One format string serves both directions, so a written date can be parsed again. Nothing is kept
 * between calls, and a text that does not parse ends each function early with a neutral result.
 */
#include "utility/PMDateTime.h"

#include "utility/Clock.h"

#include <ctime>
#include <optional>

namespace pagemoor {

namespace {

constexpr const char* dateFormat = "%Y-%m-%d %H:%M:%S";

std::string write(const std::tm& parts) {
    char text[80];
    return {text, std::strftime(text, sizeof text, dateFormat, &parts)};
}

// The fields start at zero because `strptime` sets only those that the format names.
std::optional<std::tm> parse(const std::string& date) {
    std::tm parts{};
    if (!strptime(date.c_str(), dateFormat, &parts)) return {};
    return parts;
}

} // namespace

std::string PMDateTime::getCurrentDateTime(bool local) {
    std::time_t now = kiv::util::Clock::secondsSince1970();
    std::tm parts{};
    return write(local ? *localtime_r(&now, &parts) : *gmtime_r(&now, &parts));
}

int PMDateTime::getFromDateTime(const std::string& date, int field) {
    auto parts = parse(date);
    if (!parts) return 0;
    // `DateYear` has no case of its own: it and unknown values get the year.
    switch (field) {
    case DateDay: return parts->tm_mday;
    case DateMonth: return parts->tm_mon + 1;
    case DateHour: return parts->tm_hour;
    case DateMinute: return parts->tm_min;
    case DateSecond: return parts->tm_sec;
    default: return parts->tm_year + 1900;
    }
}

bool PMDateTime::isSameDate(const std::string& a, const std::string& b, int field) {
    auto x = parse(a), y = parse(b);
    if (!x || !y || field < DateDay || field > DateYear) return false;
    // Larger units must match too, so May 2025 and May 2026 are different months.
    return x->tm_year == y->tm_year && (field == DateYear || x->tm_mon == y->tm_mon) &&
           (field != DateDay || x->tm_mday == y->tm_mday);
}

// Dates are calculated without a time zone. Otherwise the change to or from daylight saving time would add or
// remove an hour.

float PMDateTime::getDiffInSeconds(const std::string& a, const std::string& b) {
    auto x = parse(a), y = parse(b);
    return x && y ? float(std::difftime(timegm(&*x), timegm(&*y))) : 0;
}

std::string PMDateTime::add(const std::string& date, int amount, int field) {
    auto parts = parse(date);
    if (!parts) return {};
    if (field == DateDay) parts->tm_mday += amount;
    if (field == DateMonth) parts->tm_mon += amount;
    if (field == DateYear) parts->tm_year += amount;
    // `timegm` carries fields that are out of range: 20 December plus 15 days is day 35, which
    // becomes 4 January.
    std::time_t time = timegm(&*parts);
    return write(*gmtime_r(&time, &*parts));
}

} // namespace pagemoor
