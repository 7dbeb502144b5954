#pragma once

#include "DTO/text/DTOTextWord.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/text/FontByWord.h"

namespace pagemoor {

class Text;

/// An item in the row that makes up a text. All words of a text share one description.
class Word : public PageItem {
public:
    Word(Page& page, Text& owner, Ptr<DTOWord> description);

    /// Stands for a word as a picture.
    virtual bool isImage() const { return false; }
    /// Stands between words and is not read.
    virtual bool isDelimiter() const { return false; }
    /// Its text is read aloud and has come to this word.
    virtual void onRead() {}
    /// How far the font moves its letters up.
    float getFontOffset() const { return fontOffset; }
    float getWordScale() const { return wordScale; }
    /// Before its font scales it.
    virtual float getNaturalHeight() const { return getContentSize().height; }
    /// How much room a blank beside it would take.
    virtual float getSpaceWidthWithFont() const { return 0; }
    /// Tells a picture how far it was raised from its line, to be level with the words beside it.
    virtual void setVerticalOffset(float /*y*/) {}

    bool getActive() override;
    /// The edges of the screen move the whole text.
    Point getScreenOffset() const override { return {}; }

protected:
    bool inheritsUDID() const override { return false; }

    WeakPtr<Text> owner;
    float wordScale = 1, fontOffset = 0;
};

/// A word shown in letters.
class TextWord : public Word {
public:
    TextWord(Page& page, Text& owner, Ptr<DTOTextWord> description, const FontByWord& word);

    const std::string& getText() const { return text; }
    /// Null when its font is missing; the word then takes no room.
    engine::Label* getLabel() const { return label.get(); }
    bool isDelimiter() const override { return delimiter; }
    float getNaturalHeight() const override { return label ? label->getContentSize().height : 0; }
    float getSpaceWidthWithFont() const override;

    Looks getLooks() override { return {label.get()}; }
    void setOpacity(std::uint8_t opacity) override { setOpacityOfLooks(opacity); }
    void setColor(Color3 color) override;

protected:
    /// Another label for the same word, above the others.
    Ptr<engine::Label> addLabel(const FontDefinition::Face& face);
    /// The face of words that the book gives no font definition.
    static FontDefinition::Face plainFace(const std::string& file);
    FontDefinition::Face getFace() const;

    std::shared_ptr<FontDefinition> font; ///< null for a plain word

private:
    std::string text;
    bool delimiter;
    Ptr<engine::Label> label;
};

} // namespace pagemoor
