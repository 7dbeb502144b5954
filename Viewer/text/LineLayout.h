#pragma once

#include "Viewer/text/FontByWord.h"

namespace pagemoor {

/// Arranges words in lines. The first line is at 0, and the others are below it.
///
/// Compatibility: existing books rely on the exact position of each word. Therefore a line includes the width
/// of its blanks, even at its end, and some words after a line break are placed without checking whether they
/// fit.
class LineLayout {
public:
    struct Style {
        int width = 0;
        /// If several of these flags are set, the first one is used.
        bool justified = false, centred = false, rightAligned = false;
        float lineHeightFactor = 1, paragraphSpacingFactor = 1;
        float tabWidth = 0;
    };
    struct Item {
        float width = 0;
        float baselineOffset = 0;
        bool isImage = false;
        bool isBlank = false;
        std::vector<ESpecialCharacters> precedingSpecialCharacters = {};
        Point position = {}; ///< the result of the layout
        float raisedBy = 0;  ///< how far an image is raised to be level with the words
    };

    /// Calculates `position` and `raisedBy` for each item. The distance between the lines depends on
    /// `wordHeight`.
    LineLayout(const Style& style, float wordHeight, std::vector<Item>& items);

private:
    struct Spacing {
        float wordGap = 0; ///< additional width after each word of a justified line
        float lineIndent = 0;
    };
    struct Line {
        std::size_t firstItem; ///< the index of the first item in the line
        bool startsParagraph = false;
    };

    /// Returns whether only blanks follow, from this item to the next `LineEnd`. These blanks stay in their
    /// line. Otherwise they would start a new line, which would look empty.
    bool isBlankBeforeLineEnd(const Item& item) const;
    /// Returns whether the next item, which would end at `itemEndX`, no longer fits into the line.
    bool isLineFull(const Item& next, float itemEndX) const;
    int countLineBreaksBefore(const Item& item, float itemEndX) const;
    float getWordGap(float usedWidth, int words) const;
    float getLineIndent(float usedWidth) const;
    void measureLines();
    void positionItemsHorizontally();
    void positionLinesVertically();

    const Style& style;
    const float wordHeight;
    std::vector<Item>& items;
    std::vector<Spacing> spacings; ///< the spacing of each line
    std::vector<Line> lines{{0}};
};

} // namespace pagemoor
