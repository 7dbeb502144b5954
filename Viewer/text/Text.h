#pragma once

#include "DTO/text/DTOText.h"
#include "Viewer/text/LineLayout.h"
#include "Viewer/text/Word.h"

namespace pagemoor {

/// A block of text, an item a word. Lines are as wide as the description says, and the last one stands on the
/// item's lower edge. Fingers touch the words, never the text itself.
class Text : public PageItem {
public:
    Text(Page& page, Ptr<DTOText> description);
    static Ptr<Text> textWithDTO(Page& page, Ptr<DTOText> description) {
        return build<Text>(page, std::move(description));
    }

    /// As the reader sees it, without the signs for fonts and breaks.
    const std::string& getText() const { return shownText; }
    /// With them.
    const std::string& getWrittenText() const { return text; }
    /// Lays a new text out in the same place.
    virtual void updateText(const std::string& text);
    /// The delimiters among them.
    const std::vector<Ptr<Word>>& getWords() const { return words; }
    /// From the last line to the top of the first one; 0 without words.
    float getContainerHeight() const { return getContentSize().height; }
    /// Where the first line has its top.
    float getContainerInit() const { return getContainerHeight(); }

    bool collides(float, float) override { return false; }
    void setVisible(bool visible) override;
    void setOpacity(std::uint8_t opacity) override;
    Looks getLooks() override { return {look.get()}; }
    std::vector<PageItem*> getOrderedItems() override;
    Point placeFor(Point named) const override { return PageItem::placeFor(named) + Point{0, float(hang)}; }
    /// Writes down in the description, and in the actions that lead it to a place, where it really stands.
    void writeHang() const;

protected:
    /// In two steps, since the finished kind of text makes the words.
    template <class Kind>
    static Ptr<Kind> build(auto&&... arguments) {
        auto text = make<Kind>(std::forward<decltype(arguments)>(arguments)...);
        static_cast<Text&>(*text).initWithDTO();
        return text;
    }
    virtual void initWithDTO();
    virtual Ptr<Word> createTextWord(const FontByWord& word);

    Ptr<DTOTextWord> wordDescription; ///< shared by all words

private:
    /// What fades, tints and turns the text does so to this; the words follow, those too that come meanwhile.
    class Look : public engine::Node {
    public:
        explicit Look(Text& text) : text(&text) {}
        void setOpacity(std::uint8_t opacity) override;
        void setColor(Color3 color) override;
        Color3 getOwnColor() const override { return ownColor; }
        void setRotation(float degrees) override;
        /// As the words are until something tints them.
        void takeColor();
        void applyTo(Word& word) const;

    private:
        /// Null once the text is deleted. The action that removes the text may still change the look.
        WeakPtr<Text> text;
        bool tinted = false;
        Color3 ownColor; ///< of the first word
    };

    void initStyle(const DTOText& description);
    void showText(std::string text);
    void placeWords(std::vector<LineLayout::Item> row);
    float topOfFirstLine() const;

    std::string text, shownText;
    std::vector<Ptr<Word>> words;
    Ptr<Look> look = make<Look>(*this);
    std::string defaultFontName;
    bool onlySpaceAsDelimiter;
    LineLayout::Style style;
    /// How much higher it stands than the book says: in those of the first format a text hangs from the top
    /// of its box, in all others it stands on its last line.
    int hang = 0;
};

} // namespace pagemoor
