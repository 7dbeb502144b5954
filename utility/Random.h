#pragma once

#include <cstdint>
#include <utility>
#include <vector>

namespace kiv::util {

/// The one stream of chance that all games, gates and springs draw from. Who needs a fresh order seeds it
/// anew, which changes the draws of everybody after him.
class Random {
public:
    /// From 0 to 2^31 - 1.
    static std::int32_t draw();
    /// From 0 to count - 1; 0 when there is nothing to choose from.
    static int below(int count) { return count > 0 ? draw() % count : 0; }
    /// From 0 up to, but without, 1.
    static double fraction() { return draw() / 2147483648.0; }
    /// From -1 up to, but without, 1.
    static float deviation() { return float(fraction() * 2 - 1); }
    /// GIVEN: each place swaps with any, which favours some orders a little; games are the same every time.
    template <class T>
    static void shuffle(std::vector<T>& list) {
        if (off) return;
        for (auto& place : list) std::swap(place, list[std::size_t(below(int(list.size())))]);
    }

    /// So many different numbers, from 0 to one less than `from`.
    static std::vector<int> pick(int count, int from);
    /// For makers who look at a page: from now on lists keep their order, and the first of them are picked.
    static void switchOff(bool isOff) { off = isOff; }

    static void seed(std::int64_t seed);
    static void seedWithTime();
    /// The same for a game that is about to be laid out. Games of the same second are laid out differently.
    static void seedForGame();
    /// From now on `seedWithTime` takes this instead of the time, so that a run can be repeated. Seeds at
    /// once.
    static void replaceTimeSeed(std::int64_t seed);
    static void restoreTimeSeed();

private:
    static inline bool off = false;
};

} // namespace kiv::util
