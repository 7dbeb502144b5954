#pragma once

#include "Viewer/text/FontByWord.h"

namespace pagemoor {

/// Breaks a row of words into lines and stacks the lines downwards from 0.
///
/// Books are made against the places that this gives, to the point. So blanks count in the width of their
/// line, also at its end, and a word next to a break is not always asked whether it still fits.
class LineLayout {
public:
    struct Style {
        int width = 0;
        bool justify = false, centre = false, right = false; ///< the first one counts
        float lineHeightFactor = 1, paragraphHeightFactor = 1;
        float tabWidth = 0;
    };
    struct Item {
        float width = 0;
        float fontOffset = 0;
        bool isImage = false;
        std::vector<ESpecialCharacters> before = {};
        Point position = {}; ///< the answer
        float raise = 0;     ///< of it, what puts a picture level with the words beside it
    };

    /// Lines are as high as one word.
    LineLayout(const Style& style, float wordHeight, std::vector<Item>& items);

private:
    struct Spacing {
        float gap = 0; ///< after each word of a justified line
        float offset = 0;
    };
    struct Line {
        std::size_t first; ///< of its items
        bool isParagraph = false;
    };

    /// Whether the next item has no room in its line any more.
    bool isFull(const Item& next, float end) const;
    int breaksBefore(const Item& item, float end) const;
    float gapFor(float usedWidth, int words) const;
    float offsetFor(float usedWidth) const;
    void measureLines();
    void placeInLines();
    void stackLines();

    const Style& style;
    const float wordHeight;
    std::vector<Item>& items;
    std::vector<Spacing> spacings; ///< of each line
    std::vector<Line> lines{{0}};
};

} // namespace pagemoor
