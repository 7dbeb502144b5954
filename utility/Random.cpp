#include "utility/Random.h"

#include "utility/Clock.h"
#include "utility/SetIfDifferent.h"

#include <algorithm>
#include <optional>

namespace kiv::util {

namespace {

// The 48-bit generator of the C library (`lrand48`). It is implemented here, so that all platforms produce
// the same numbers.
std::uint64_t generatorState = 0x1234ABCD330E;
std::optional<std::int64_t> fixedSeed;
std::int64_t lastGameSecond = 0, gamesInSecond = 0;
bool hasConstantSeed = false;

} // namespace

std::int32_t Random::nextInteger() {
    generatorState = (generatorState * 0x5DEECE66D + 0xB) & 0xFFFFFFFFFFFF;
    return std::int32_t(generatorState >> 17);
}

std::vector<int> Random::pickDistinctIndexes(int count, int listSize) {
    std::vector<int> picked;
    while (int(picked.size()) < std::min(count, listSize)) {
        int next = isShuffleDisabled ? int(picked.size()) : nextIntegerBelow(listSize);
        if (std::ranges::find(picked, next) == picked.end()) picked.push_back(next);
    }
    return picked;
}

void Random::seed(std::int64_t seed) {
    generatorState = std::uint64_t(std::uint32_t(seed)) << 16 | 0x330E;
    hasConstantSeed = true;
}

void Random::seedWithTime() {
    seed(fixedSeed.value_or(Clock::secondsSince1970()));
    hasConstantSeed = false;
}

void Random::seedForGame() {
    // The difference between the seeds of two games that begin in the same second. It must be large, because
    // the following seconds are themselves the seeds of later games.
    constexpr std::int64_t apart = 100'003;
    if (setIfDifferent(lastGameSecond, Clock::secondsSince1970())) gamesInSecond = 0;
    seed(fixedSeed.value_or(Clock::secondsSince1970()) + apart * gamesInSecond++);
    hasConstantSeed = false;
}

void Random::makeUnpredictable() {
    if (hasConstantSeed) seedForGame();
}

void Random::setFixedSeed(std::int64_t seed) {
    fixedSeed = seed;
    seedWithTime();
}

void Random::clearFixedSeed() { fixedSeed.reset(); }

} // namespace kiv::util
