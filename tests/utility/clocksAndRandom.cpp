#include "utility/Clock.h"
#include "utility/GUID.h"
#include "utility/MemoryMonitor.h"
#include "utility/Random.h"

#include <gmock/gmock.h>
#include <set>

using namespace kiv::util;

TEST(Identifiers, AreWellFormedAndUnique) {
    std::set<std::string> seen;
    for (int i = 0; i < 1000; ++i) {
        std::string id = GUID::newUUID();
        EXPECT_THAT(id, testing::MatchesRegex("\\{[0-9A-F]{8,16}-[0-9A-F]{4,8}-[0-9A-F]{4,8}-[0-9A-F]{4,8}-"
                                              "[0-9A-F]{12,24}\\}"));
        EXPECT_TRUE(seen.insert(id).second);
    }
}

TEST(RandomNumbers, MatchTheCLibraryAndCanBeRepeated) {
    srand48(222);
    Random::seed(222);
    for (int i = 0; i < 10; ++i) EXPECT_EQ(Random::nextInteger(), lrand48());

    Random::setFixedSeed(7);
    std::int32_t first = Random::nextInteger();
    GUID::newUUID(); // must not take a number from the same generator
    std::int32_t second = Random::nextInteger();
    Random::seedWithTime();
    EXPECT_EQ(Random::nextInteger(), first);
    EXPECT_EQ(Random::nextInteger(), second);

    // Games that begin in the same second must still get different random numbers.
    Random::seedForGame();
    std::int32_t deal = Random::nextInteger();
    Random::seedForGame();
    EXPECT_NE(Random::nextInteger(), deal);

    // The same must be true after a constant seed. But a seed for a game must not be replaced.
    auto getNextAfter = [](auto seed) {
        seed();
        Random::makeUnpredictable();
        return Random::nextInteger();
    };
    EXPECT_NE(getNextAfter([] { Random::seed(222); }), getNextAfter([] { Random::seed(222); }));
    EXPECT_EQ(getNextAfter([] { Random::seedWithTime(); }), first);
    Random::clearFixedSeed();
}

TEST(RandomNumbers, DifferInEachGameOfAReader) {
    std::set<std::int32_t> deals;
    for (int second : {100, 200, 300}) {
        Clock::freezeAllClocksAt(second * 1'000'000);
        Random::seedForGame();
        deals.insert(Random::nextInteger());
    }
    Clock::release();
    EXPECT_EQ(deals.size(), 3);
}

TEST(Clocks, CanBeFrozenAndAdvanced) {
    Clock::freezeAllClocksAt(5'000'000);
    Clock::advance(1'500'000);
    EXPECT_EQ(Clock::seconds(), 6);
    EXPECT_EQ(Clock::secondsSince1970(), 6);
    EXPECT_EQ(Clock::microseconds(), 6'500'000);
    EXPECT_EQ(Clock::processorTime(), 1'500'000);
    Clock::release();
    EXPECT_GT(Clock::secondsSince1970(), 1'000'000'000);
    EXPECT_LT(Clock::seconds(), 1'000'000'000); // independent of the time of day, which can be corrected
}

TEST(MemoryMonitor, GroupsObjectNamesByCycle) {
    pagemoor::MemoryMonitor monitor;
    monitor.addNewObject("page");
    monitor.newCycle();
    monitor.addNewObject("page");
    monitor.addNewObject("sprite");
    using Cycles = std::vector<std::vector<std::string>>;
    EXPECT_EQ(monitor.getObjectNamesByCycle(), (Cycles{{"page"}, {"sprite"}}));
    monitor.removeObject("page");
    EXPECT_EQ(monitor.getObjectNamesByCycle(), (Cycles{{}, {"sprite"}}));
}
