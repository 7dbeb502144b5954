#pragma once

#include "Viewer/text/Word.h"

namespace pagemoor {

class TextWithNarration;

/// A word of a text that is read aloud. It is highlighted when it is read, can look different afterwards, and
/// plays its own sound when it is touched.
class TextWordWithNarration : public TextWord {
public:
    /// The settings that a book can make for single words.
    struct WordSettings {
        std::string soundFolder;
        /// Not used if the word has a `FontDefinition`, which contains both fonts.
        std::string highlightFont, fontAfterReading;
    };
    TextWordWithNarration(Page& page, TextWithNarration& owner, Ptr<DTOTextWord> record,
                          const FontByWord& word, const WordSettings& choice);

    /// Adds a delimiter that follows this word. The delimiter is highlighted together with the word.
    void addDelimiter(const Ptr<Word>& delimiter) { followingDelimiters.emplace_back(delimiter); }
    void onRead() override;
    void highlight();

    /// Includes the labels that are visible after the reading, because they must fade together with the text.
    DrawnNodes getDrawnNodes() override { return {getLabel(), labelAfterReading.get(), strokeLabel.get()}; }
    bool pageitemOnTouchBegan(Point point) override;
    /// Returns the name of the sound file for this word, or an empty string if the word has no sound. Logs an
    /// error if the text has a folder with sounds, but this folder does not contain the sound.
    std::string findSound() const;

private:
    Ptr<engine::Label> addHiddenLabel(FontDefinition::Typeface face);

    std::string soundFolder;
    Ptr<engine::Label> highlightLabel, labelAfterReading;
    /// Appears on top of `labelAfterReading`, for example as an outline ("Stroke After Reading").
    Ptr<engine::Label> strokeLabel;
    std::vector<WeakPtr<Word>> followingDelimiters;
};

/// Shows a highlight for a moment. It is used for words and for images in a text.
void flashHighlight(engine::Node& highlight);

} // namespace pagemoor
