#include "Viewer/text/LineLayout.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace pagemoor {

namespace {

bool isAfterLineEnd(const LineLayout::Item& item) {
    return std::ranges::find(item.precedingSpecialCharacters, ESpecialCharacters::LineEnd) !=
           item.precedingSpecialCharacters.end();
}

} // namespace

LineLayout::LineLayout(const Style& style, float wordHeight, std::vector<Item>& items)
    : style(style), wordHeight(wordHeight), items(items) {
    for (Item& item : items) item.width = std::ceil(item.width);
    measureLines();
    positionItemsHorizontally();
    positionLinesVertically();
}

bool LineLayout::isBlankBeforeLineEnd(const Item& item) const {
    if (!item.isBlank || !item.precedingSpecialCharacters.empty()) return false;
    const auto next = std::find_if(items.begin() + (&item - items.data()) + 1, items.end(),
                                   [](const Item& other) { return !other.isBlank || isAfterLineEnd(other); });
    return next != items.end() && isAfterLineEnd(*next);
}

bool LineLayout::isLineFull(const Item& next, float itemEndX) const {
    return itemEndX > float(style.width) && !isAfterLineEnd(next) && !isBlankBeforeLineEnd(next);
}

int LineLayout::countLineBreaksBefore(const Item& item, float itemEndX) const {
    if (items.size() > 1 && isLineFull(item, itemEndX)) return 1;
    return int(std::ranges::count_if(item.precedingSpecialCharacters,
                                     [](auto special) { return special != ESpecialCharacters::Tab; }));
}

float LineLayout::getWordGap(float usedWidth, int words) const {
    return style.justified && words > 1 ? std::trunc((float(style.width) - usedWidth) / float(words - 1)) : 0;
}

float LineLayout::getLineIndent(float usedWidth) const {
    const float rest = float(style.width) - usedWidth;
    if (style.justified) return 0;
    return style.centred ? std::trunc(rest / 2) : style.rightAligned ? rest : 0;
}

void LineLayout::measureLines() {
    spacings.emplace_back();
    float x = 0;
    int words = 0;
    for (const Item& item : items) {
        float end = x + item.width;
        // If a blank before a line end does not fit, it does not count. Otherwise a centred or right-aligned
        // line would begin to the left of its box.
        if (end > float(style.width) && isBlankBeforeLineEnd(item)) continue;
        for (int breaks = countLineBreaksBefore(item, end); breaks > 0; --breaks) {
            // Only full lines are justified.
            spacings.back() = {isLineFull(item, end) ? getWordGap(x, words) : 0, getLineIndent(x)};
            spacings.emplace_back();
            x = 0, words = 0, end = item.width;
        }
        x = end;
        ++words;
    }
    spacings.back().lineIndent = getLineIndent(x);
}

void LineLayout::positionItemsHorizontally() {
    float x = 0;
    // The number of words that are still placed without checking whether they fit into the line.
    // Compatibility: existing books rely on the resulting positions.
    int untested = 0;
    for (std::size_t i = 0; i < items.size(); ++i) {
        Item& item = items[i];
        const bool followsLineEnd = isAfterLineEnd(item);
        const int breaks = untested > 0 && !followsLineEnd ? 0 : countLineBreaksBefore(item, x + item.width);
        untested = followsLineEnd ? 1 : std::max(0, untested + 2 * breaks - 1);
        if (breaks > 0) x = 0;
        lines.resize(lines.size() + breaks, {i});
        for (auto special : item.precedingSpecialCharacters) {
            if (special == ESpecialCharacters::Tab) x += style.tabWidth;
            if (special == ESpecialCharacters::ParagraphBreak) lines.back().startsParagraph = true;
        }
        const Spacing spacing = lines.size() <= spacings.size() ? spacings[lines.size() - 1] : Spacing();
        item.position.x = x + spacing.lineIndent;
        x += item.width + spacing.wordGap;
    }
}

void LineLayout::positionLinesVertically() {
    float y = 0;
    for (std::size_t k = 0; k < lines.size(); ++k) {
        std::size_t end = k + 1 < lines.size() ? lines[k + 1].firstItem : items.size();
        std::span line(items.begin() + lines[k].firstItem, items.begin() + end);
        if (k > 0) y -= std::ceil(wordHeight * style.lineHeightFactor);
        if (lines[k].startsParagraph) y -= std::ceil(wordHeight * style.paragraphSpacingFactor);
        bool hasWords = !std::ranges::all_of(line, &Item::isImage);
        for (Item& item : line) {
            // Fonts can have different baseline offsets. From the second line on, all words are aligned with
            // the first one in the line.
            item.position.y = k > 0 ? y + std::trunc(line.front().baselineOffset) - item.baselineOffset : y;
            if (item.isImage && hasWords) item.position.y += item.raisedBy = wordHeight / 2;
        }
    }
}

} // namespace pagemoor
