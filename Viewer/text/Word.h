#pragma once

#include "DTO/text/DTOTextWord.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/text/FontByWord.h"

namespace pagemoor {

class Text;

/// A part of a text: a word, an image, or a delimiter (a blank or a dash between two words). All words and
/// delimiters of a text have the same id and the same settings, because they use the same `DTOTextWord`.
class Word : public PageItem {
public:
    Word(Page& page, Text& text, Ptr<DTOWord> record);

    /// Returns whether an image is shown instead of a word.
    virtual bool isImage() const { return false; }
    /// Returns whether the narration highlights this part together with the word before it. This is the case
    /// for all delimiters (see `FontByWord::isDelimiter`).
    virtual bool isDelimiter() const { return false; }
    /// Called when the narration of the text has reached this word.
    virtual void onRead() {}
    /// Returns by how much the font moves its letters up or down. The scale of the word is not included.
    float getBaselineOffset() const { return baselineOffset; }
    float getWordScale() const { return wordScale; }
    /// Returns the height before the word is scaled.
    virtual float getNaturalHeight() const { return getContentSize().height; }
    /// Returns the width of a blank in the font of this word.
    virtual float getSpaceWidthWithFont() const { return 0; }
    /// Called when the layout has raised an image, so that it is level with the words beside it. The
    /// parameter is the distance.
    virtual void setVerticalOffset(float /*y*/) {}

    bool getActive() override;
    /// Returns (0, 0), because a word moves together with its text when the size of the screen changes.
    Point getOffsetForScreenSize() const override { return {}; }

protected:
    bool usesItemCopyNameOfParent() const override { return false; }

    WeakPtr<Text> owner;
    float wordScale = 1, baselineOffset = 0;
};

/// A word that is displayed as letters.
class TextWord : public Word {
public:
    TextWord(Page& page, Text& owner, Ptr<DTOTextWord> record, const FontByWord& word);

    const std::string& getText() const { return text; }
    /// Returns null if the font is missing. The word then has no width.
    engine::Label* getLabel() const { return label.get(); }
    bool isDelimiter() const override { return delimiter; }
    float getNaturalHeight() const override { return label ? label->getContentSize().height : 0; }
    float getSpaceWidthWithFont() const override;

    DrawnNodes getDrawnNodes() override { return {label.get()}; }
    void setOpacity(std::uint8_t opacity) override { setOpacityOfDrawnNodes(opacity); }
    void setColor(Color3 color) override;
    Color3 getOriginalColor() const override { return originalColor; }

protected:
    /// Adds a label that shows the word. The label is drawn in front of the existing labels.
    Ptr<engine::Label> addLabel(const FontDefinition::Typeface& face);
    /// Returns the font for a word that has no font definition in the book.
    static FontDefinition::Typeface createTypefaceFromFile(const std::string& file);
    FontDefinition::Typeface getFace() const;

    std::shared_ptr<FontDefinition> font; ///< null if the word has no font definition in the book

private:
    std::string text;
    bool delimiter;
    Ptr<engine::Label> label;
    Color3 originalColor; ///< the colour of the font
};

} // namespace pagemoor
