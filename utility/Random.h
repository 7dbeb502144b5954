#pragma once

#include <cstdint>
#include <utility>
#include <vector>

namespace kiv::util {

/// The random number generator that most parts of the program share, for example games and actions. A new
/// seed therefore affects all of them.
class Random {
public:
    /// Returns a number from 0 to 2^31 - 1.
    static std::int32_t nextInteger();
    /// Returns a number from 0 to `limit` - 1, or 0 if `limit` is not positive.
    static int nextIntegerBelow(int limit) { return limit > 0 ? nextInteger() % limit : 0; }
    /// Returns a number that is at least 0 and less than 1.
    static double nextFraction() { return nextInteger() / 2147483648.0; }
    /// Returns a number that is at least -1 and less than 1.
    static float nextSignedFraction() { return float(nextFraction() * 2 - 1); }
    /// Shuffles a list. Some orders are slightly more likely than others. Compatibility: the layout of games
    /// depends on this algorithm. With another algorithm, the same seed would give another layout.
    template <class T>
    static void shuffle(std::vector<T>& list) {
        if (isShuffleDisabled) return;
        for (auto& place : list) std::swap(place, list[std::size_t(nextIntegerBelow(int(list.size())))]);
    }

    /// Returns the indexes of `count` different elements of a list that has `listSize` elements. The order is
    /// random.
    static std::vector<int> pickDistinctIndexes(int count, int listSize);
    /// Disables or enables the shuffling of lists. If shuffling is disabled, `pickDistinctIndexes` returns
    /// the first indexes, so a page looks the same every time a book author opens it.
    static void setShuffleDisabled(bool isDisabled) { isShuffleDisabled = isDisabled; }

    /// Seeds the generator with a constant, so that the same random numbers follow each time.
    static void seed(std::int64_t seed);
    static void seedWithTime();
    /// Seeds the generator for a new game. Games that begin in the same second get different seeds.
    static void seedForGame();
    /// If the last seed was a constant, seeds the generator for a new game.
    static void makeUnpredictable();
    /// Seeds the generator with a fixed value. `seedWithTime` and `seedForGame` then use this value instead
    /// of the time, so that a run can be repeated.
    static void setFixedSeed(std::int64_t seed);
    static void clearFixedSeed();

private:
    static inline bool isShuffleDisabled = false;
};

} // namespace kiv::util
