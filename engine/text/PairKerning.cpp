#include "engine/text/PairKerning.h"

#include <bit>
#include <set>

namespace engine {

namespace {

// The "GPOS" table consists of lookups. A lookup of the type `pairs` contains kerning values. A lookup of the
// type `extension` contains the positions of subtables that belong to another type.
constexpr unsigned pairs = 2, extension = 9;
// The format of a kerning value is a set of bits. For each bit that is set, the value contains a number of
// two bytes. `xAdvance` is the bit for the horizontal advance.
constexpr unsigned xAdvance = 4;

unsigned sizeOf(unsigned valueFormat) { return 2 * unsigned(std::popcount(valueFormat)); }

} // namespace

PairKerning::PairKerning(std::vector<std::uint8_t> table) : kerningTable(std::move(table)) {
    Offset features = readNumber(6), lookupList = readNumber(8);
    // Several features may refer to the same lookup. The set contains each lookup only once.
    std::set<unsigned> used;
    for (unsigned i = 0; i < readCount(features); ++i) {
        Offset record = features + 2 + 6 * i;
        if (readNumber(record) != ('k' << 8 | 'e') || readNumber(record + 2) != ('r' << 8 | 'n')) continue;
        Offset feature = features + readNumber(record + 4);
        for (unsigned j = 0; j < readCount(feature + 2); ++j) used.insert(readNumber(feature + 4 + 2 * j));
    }
    for (unsigned index : used)
        if (index < readCount(lookupList)) addLookup(lookupList + readNumber(lookupList + 2 + 2 * index));
}

void PairKerning::addLookup(Offset lookup) {
    Subtables subtables;
    for (unsigned i = 0; i < readCount(lookup + 4); ++i) {
        Offset subtable = lookup + readNumber(lookup + 6 + 2 * i);
        unsigned kind = readNumber(lookup);
        if (kind == extension) {
            kind = readNumber(subtable + 2);
            subtable += Offset(readNumber(subtable + 4)) << 16 | readNumber(subtable + 6);
        }
        if (kind == pairs && subtable < kerningTable.size()) subtables.push_back(subtable);
    }
    if (!subtables.empty()) lookups.push_back(std::move(subtables));
}

/// Finds the record of a glyph by binary search, and returns its offset, or 0 if there is none. Each record
/// begins with the number of a glyph. If `isRange` is true, the record applies to several glyphs, and the
/// number of the last one follows.
PairKerning::Offset PairKerning::findRecord(Offset firstRecord, unsigned count, unsigned recordSize,
                                            unsigned glyph, bool isRange) const {
    unsigned low = 0, high = count;
    while (low < high) {
        unsigned middle = (low + high) / 2;
        Offset record = firstRecord + Offset(middle) * recordSize;
        if (glyph < readNumber(record))
            high = middle;
        else if (glyph > readNumber(record + (isRange ? 2 : 0)))
            low = middle + 1;
        else
            return record;
    }
    return 0;
}

int PairKerning::getCoverageIndex(Offset coverage, unsigned glyph) const {
    bool isRange = readNumber(coverage) == 2;
    Offset first = coverage + 4;
    Offset record = findRecord(first, readNumber(coverage + 2), isRange ? 6 : 2, glyph, isRange);
    if (!record) return -1;
    return isRange ? int(readNumber(record + 4) + glyph - readNumber(record)) : int((record - first) / 2);
}

unsigned PairKerning::getGlyphClass(Offset classes, unsigned glyph) const {
    if (readNumber(classes) == 1) {
        unsigned index = glyph - readNumber(classes + 2);
        return index < readNumber(classes + 4) ? readNumber(classes + 6 + 2 * Offset(index)) : 0;
    }
    Offset record = findRecord(classes + 4, readNumber(classes + 2), 6, glyph, true);
    return record ? readNumber(record + 4) : 0;
}

/// Returns the offset of the kerning values of two glyphs, or 0 if the subtable does not contain this pair.
/// The value for the first glyph is followed by the value for the second glyph.
PairKerning::Offset PairKerning::findPairValues(Offset subtable, unsigned firstGlyph, unsigned secondGlyph,
                                                unsigned valuesSize) const {
    int index = getCoverageIndex(subtable + readNumber(subtable + 2), firstGlyph);
    if (index < 0) return 0;
    if (readNumber(subtable) == 1) {
        Offset set = subtable + readNumber(subtable + 10 + 2 * Offset(index));
        Offset record = findRecord(set + 2, readNumber(set), 2 + valuesSize, secondGlyph, false);
        return record ? record + 2 : 0;
    }
    unsigned row = getGlyphClass(subtable + readNumber(subtable + 8), firstGlyph),
             column = getGlyphClass(subtable + readNumber(subtable + 10), secondGlyph);
    if (row >= readNumber(subtable + 12) || column >= readNumber(subtable + 14)) return 0;
    return subtable + 16 + (Offset(row) * readNumber(subtable + 14) + column) * valuesSize;
}

int PairKerning::find(unsigned firstGlyph, unsigned secondGlyph) const {
    int sum = 0;
    for (const Subtables& subtables : lookups)
        for (Offset subtable : subtables) {
            unsigned format = readNumber(subtable + 4);
            Offset values = findPairValues(subtable, firstGlyph, secondGlyph,
                                           sizeOf(format) + sizeOf(readNumber(subtable + 6)));
            if (!values) continue;
            if (format & xAdvance) sum += std::int16_t(readNumber(values + sizeOf(format & (xAdvance - 1))));
            break;
        }
    return sum;
}

} // namespace engine
