#include "utility/GUID.h"

#include <array>
#include <cstdio>
#include <random>

namespace kiv::util {

namespace {

struct Generator {
    std::mt19937 draw;
    std::uint32_t count = 0;

    Generator() {
        // The time is not used as the seed, because two devices that start in the same second would then
        // create the same identifiers.
        std::random_device device;
        std::seed_seq seed{device(), device(), device(), device()};
        draw.seed(seed);
    }
};

Generator& generator() {
    static Generator g;
    return g;
}

} // namespace

std::string GUID::newUUID() {
    Generator& g = generator();
    std::array<unsigned, 8> x;
    for (unsigned& value : x) value = std::uint32_t(g.draw());
    x[0] += g.count++;
    char text[80];
    std::snprintf(text, sizeof text, "{%04X%04X-%04X-%04X-%04X-%04X%04X%04X}", x[0], x[1], x[2], x[3], x[4],
                  x[5], x[6], x[7]);
    return text;
}

void GUID::seed(std::uint64_t seed) {
    generator().draw.seed(std::mt19937::result_type(seed));
    generator().count = 0;
}

} // namespace kiv::util
