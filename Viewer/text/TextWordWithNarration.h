#pragma once

#include "Viewer/text/Word.h"

namespace pagemoor {

class TextWithNarration;

/// A word that lights up while it is read, may look different once it was, and says itself when it is
/// touched.
class TextWordWithNarration : public TextWord {
public:
    /// What a book can choose for single words.
    struct Choice {
        std::string soundFolder;
        std::string highlightFont, afterReadingFont; ///< of words without a font definition
    };
    TextWordWithNarration(Page& page, TextWithNarration& owner, Ptr<DTOTextWord> description,
                          const FontByWord& word, const Choice& choice);

    /// A delimiter lights up with the word before it.
    void addComplementaryText(const Ptr<Word>& delimiter) { complementaryTexts.emplace_back(delimiter); }
    void onRead() override;
    void highlight();

    /// A text that fades takes along what its words have become.
    Looks getLooks() override { return {getLabel(), afterReadingLabel.get(), strokeLabel.get()}; }
    bool pageitemOnTouchBegan(Point point) override;
    /// The name of a sound that says the word. Empty when the book has none, and its makers are told.
    std::string findSound() const;

private:
    Ptr<engine::Label> addHiddenLabel(FontDefinition::Face face);

    std::string soundFolder;
    Ptr<engine::Label> highlightLabel, afterReadingLabel, strokeLabel;
    std::vector<WeakPtr<Word>> complementaryTexts;
};

/// Shows a highlight for a moment, as words and the pictures among them do.
void flash(engine::Node& highlight);

} // namespace pagemoor
