#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace engine {

/// How much closer two letters stand, from the "GPOS" table in which newer font files keep that. FreeType
/// reads only the older "kern" table.
class PairKerning {
public:
    /// The bytes of the table; none for a font without one.
    explicit PairKerning(std::vector<std::uint8_t> table);

    bool isEmpty() const { return lookups.empty(); }
    /// Glyph indexes to font units; negative is closer.
    int find(unsigned first, unsigned second) const;

private:
    using Offset = std::size_t;
    using Subtables = std::vector<Offset>;

    /// A big-endian number; 0 past the end, so that no damaged table can lead anywhere else.
    unsigned at(Offset offset) const {
        return offset + 1 < data.size() ? unsigned(data[offset] << 8 | data[offset + 1]) : 0;
    }
    /// How many entries a list has, as far as anybody will look: lists of lists multiply in damaged tables.
    unsigned countAt(Offset offset) const { return std::min(at(offset), 1000u); }
    void addLookup(Offset lookup);
    Offset findRecord(Offset first, unsigned count, unsigned size, unsigned glyph, bool isRange) const;
    int coverageIndex(Offset coverage, unsigned glyph) const;
    unsigned classOf(Offset classes, unsigned glyph) const;
    Offset findValues(Offset subtable, unsigned first, unsigned second, unsigned valuesSize) const;

    std::vector<std::uint8_t> data;
    std::vector<Subtables> lookups; ///< of the first subtable that knows a pair, the value counts
};

} // namespace engine
