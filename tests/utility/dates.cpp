#include "tests/utility/CapturedLog.h"
#include "utility/Clock.h"
#include "utility/PMDateTime.h"
#include "utility/TimeMeasure.h"

#include <gmock/gmock.h>

using namespace pagemoor;
using kiv::util::Clock;

TEST(Dates, AreComparedAndAdded) {
    const std::string leap = "2024-02-29 13:05:09";
    int parts[] = {29, 2, 2024, 13, 5, 9, 2024};
    for (int field = 0; field < 7; ++field) EXPECT_EQ(PMDateTime::getFromDateTime(leap, field), parts[field]);
    EXPECT_TRUE(PMDateTime::isSameDate(leap, "2024-02-01 00:00:00", DateMonth));
    EXPECT_FALSE(PMDateTime::isSameDate(leap, "2024-02-01 00:00:00", DateDay));
    EXPECT_FALSE(PMDateTime::isSameDate("", leap, DateYear));

    EXPECT_EQ(PMDateTime::getDiffInSeconds("2024-01-01 00:00:00", "2024-01-01 00:01:30"), -90);
    EXPECT_EQ(PMDateTime::getDiffInMinutes("2024-01-01 00:00:00", "2024-01-01 00:01:30"), -1);
    EXPECT_EQ(PMDateTime::getDiffInDays("2024-03-01 00:00:00", "2024-02-28 12:00:00"), 1);
    EXPECT_EQ(PMDateTime::getDiffInSeconds("", leap), 0);

    EXPECT_EQ(PMDateTime::add("2023-01-31 10:00:00", 1, DateMonth), "2023-03-03 10:00:00");
    EXPECT_EQ(PMDateTime::add("2023-01-31 10:00:00", -1, DateYear), "2022-01-31 10:00:00");
    EXPECT_EQ(PMDateTime::add("2023-12-31 10:00:00", 1, DateDay), "2024-01-01 10:00:00");
    EXPECT_EQ(PMDateTime::add("2023-01-31 10:00:00", 9, DateHour), "2023-01-31 10:00:00");
    EXPECT_EQ(PMDateTime::add("soon", 1, DateDay), "");
}

TEST(Dates, UseTheFrozenClock) {
    Clock::freezeAllClocksAt(86399'000'000);
    EXPECT_EQ(PMDateTime::getCurrentDateTime(false), "1970-01-01 23:59:59");
    Clock::release();
}

TEST(TimeMeasures, LogTheProcessorTimeOfTheirScope) {
    static kiv::util::timeMeasure::LogTimeMeasure listener;
    kiv::util::timeMeasure::TimeMeasure::Registry(&listener);
    CapturedLog log;
    Clock::freezeAllClocksAt(0);
    {
        PMTimeMonitor monitor("100%s");
        kiv::util::timeMeasure::TimeMeasure measure("load");
        Clock::advance(12'500);
    }
    Clock::release();
    EXPECT_THAT(log.lines, testing::ElementsAre("load -> [12ms]", "100%s -> [0.012500 s]"));
}
