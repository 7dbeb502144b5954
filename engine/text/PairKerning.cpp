#include "engine/text/PairKerning.h"

#include <bit>
#include <set>

namespace engine {

namespace {

constexpr unsigned pairs = 2, extension = 9; // types of lookups in the "GPOS" table
// The bit for the horizontal advance in the format of a value. For each bit in its format, a value contains a
// number of two bytes.
constexpr unsigned xAdvance = 4;

unsigned sizeOf(unsigned valueFormat) { return 2 * unsigned(std::popcount(valueFormat)); }

} // namespace

PairKerning::PairKerning(std::vector<std::uint8_t> table) : data(std::move(table)) {
    Offset features = at(6), lookupList = at(8);
    // Several features may refer to the same lookup. The set contains each lookup only once.
    std::set<unsigned> used;
    for (unsigned i = 0; i < countAt(features); ++i) {
        Offset record = features + 2 + 6 * i;
        if (at(record) != ('k' << 8 | 'e') || at(record + 2) != ('r' << 8 | 'n')) continue;
        Offset feature = features + at(record + 4);
        for (unsigned j = 0; j < countAt(feature + 2); ++j) used.insert(at(feature + 4 + 2 * j));
    }
    for (unsigned index : used)
        if (index < countAt(lookupList)) addLookup(lookupList + at(lookupList + 2 + 2 * index));
}

void PairKerning::addLookup(Offset lookup) {
    Subtables subtables;
    for (unsigned i = 0; i < countAt(lookup + 4); ++i) {
        Offset subtable = lookup + at(lookup + 6 + 2 * i);
        unsigned kind = at(lookup);
        if (kind == extension) {
            kind = at(subtable + 2);
            subtable += Offset(at(subtable + 4)) << 16 | at(subtable + 6);
        }
        if (kind == pairs && subtable < data.size()) subtables.push_back(subtable);
    }
    if (!subtables.empty()) lookups.push_back(std::move(subtables));
}

/// Finds the record of a glyph by binary search, or returns 0. Each record begins with a glyph, or with the
/// first and the last glyph of a range. The records are sorted by this first number.
PairKerning::Offset PairKerning::findRecord(Offset first, unsigned count, unsigned size, unsigned glyph,
                                            bool isRange) const {
    unsigned low = 0, high = count;
    while (low < high) {
        unsigned middle = (low + high) / 2;
        Offset record = first + Offset(middle) * size;
        if (glyph < at(record))
            high = middle;
        else if (glyph > at(record + (isRange ? 2 : 0)))
            low = middle + 1;
        else
            return record;
    }
    return 0;
}

int PairKerning::coverageIndex(Offset coverage, unsigned glyph) const {
    bool isRange = at(coverage) == 2;
    Offset first = coverage + 4;
    Offset record = findRecord(first, at(coverage + 2), isRange ? 6 : 2, glyph, isRange);
    if (!record) return -1;
    return isRange ? int(at(record + 4) + glyph - at(record)) : int((record - first) / 2);
}

unsigned PairKerning::classOf(Offset classes, unsigned glyph) const {
    if (at(classes) == 1) {
        unsigned index = glyph - at(classes + 2);
        return index < at(classes + 4) ? at(classes + 6 + 2 * Offset(index)) : 0;
    }
    Offset record = findRecord(classes + 4, at(classes + 2), 6, glyph, true);
    return record ? at(record + 4) : 0;
}

/// Returns the offset of the two values of a pair, or 0 if the subtable does not contain the pair.
PairKerning::Offset PairKerning::findValues(Offset subtable, unsigned first, unsigned second,
                                            unsigned valuesSize) const {
    int index = coverageIndex(subtable + at(subtable + 2), first);
    if (index < 0) return 0;
    if (at(subtable) == 1) {
        Offset set = subtable + at(subtable + 10 + 2 * Offset(index));
        Offset record = findRecord(set + 2, at(set), 2 + valuesSize, second, false);
        return record ? record + 2 : 0;
    }
    unsigned row = classOf(subtable + at(subtable + 8), first),
             column = classOf(subtable + at(subtable + 10), second);
    if (row >= at(subtable + 12) || column >= at(subtable + 14)) return 0;
    return subtable + 16 + (Offset(row) * at(subtable + 14) + column) * valuesSize;
}

int PairKerning::find(unsigned first, unsigned second) const {
    int sum = 0;
    for (const Subtables& subtables : lookups)
        for (Offset subtable : subtables) {
            unsigned format = at(subtable + 4);
            Offset values = findValues(subtable, first, second, sizeOf(format) + sizeOf(at(subtable + 6)));
            if (!values) continue;
            if (format & xAdvance) sum += std::int16_t(at(values + sizeOf(format & (xAdvance - 1))));
            break;
        }
    return sum;
}

} // namespace engine
