#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace engine {

/// Reads the kerning of a font: the corrections of the distance between certain pairs of letters. Newer font
/// files store the kerning in the "GPOS" table. FreeType reads only the older "kern" table.
class PairKerning {
public:
    /// `table` contains the bytes of the "GPOS" table. It is empty if the font has no such table.
    explicit PairKerning(std::vector<std::uint8_t> table);

    bool isEmpty() const { return lookups.empty(); }
    /// Returns by how much the distance between two glyphs must be changed. The glyphs are given by their
    /// indexes in the font. The result is in font units, and negative if the glyphs move closer together.
    int find(unsigned firstGlyph, unsigned secondGlyph) const;

private:
    using Offset = std::size_t;
    using Subtables = std::vector<Offset>;

    /// Reads a big-endian number of two bytes. Returns 0 after the end of the table, so that a damaged table
    /// cannot cause an invalid memory access.
    unsigned readNumber(Offset offset) const {
        return offset + 1 < kerningTable.size()
                   ? unsigned(kerningTable[offset] << 8 | kerningTable[offset + 1])
                   : 0;
    }
    /// Reads the length of a list. The result is at most 1000, because nested lists in a damaged table could
    /// otherwise take very long to read.
    unsigned readCount(Offset offset) const { return std::min(readNumber(offset), 1000u); }
    void addLookup(Offset lookup);
    Offset findRecord(Offset firstRecord, unsigned count, unsigned recordSize, unsigned glyph,
                      bool isRange) const;
    int getCoverageIndex(Offset coverage, unsigned glyph) const;
    unsigned getGlyphClass(Offset classes, unsigned glyph) const;
    Offset findPairValues(Offset subtable, unsigned firstGlyph, unsigned secondGlyph,
                          unsigned valuesSize) const;

    std::vector<std::uint8_t> kerningTable;
    /// The parts of the "GPOS" table that contain kerning values, in groups. If several parts of a group
    /// contain the same two glyphs, only the first of these parts is used.
    std::vector<Subtables> lookups;
};

} // namespace engine
