#pragma once

#include "engine/scene/Node.h"
#include "engine/text/Font.h"

#include <optional>
#include <string>

namespace engine {

enum class TextAlign { Left, Centre, Right };

/// Shows a text in one font. The content size is that of the text before scaling: its width along the pen,
/// and one line height per line, whatever the letters. The anchor is the middle. Labels of one font that
/// follow each other are drawn in one call.
class Label : public Node {
public:
    /// The text is UTF-8; a line feed in it begins a new line.
    Label(Ptr<Font> font, std::string text, TextAlign align = TextAlign::Left);
    /// Null when there is no font.
    static Ptr<Label> create(std::string text, Ptr<Font> font, TextAlign align = TextAlign::Left);

    const std::string& getString() const { return text; }
    void setString(std::string text);
    const Ptr<Font>& getFont() const { return font; }

    /// Where the pen stands before the character of that index, in the first line.
    float getPenPosition(std::size_t character) const;

    void draw(Renderer& renderer, const Affine& toScreen) override;

private:
    struct Letter {
        char32_t character;
        float pen; ///< where the pen stands before it
    };
    struct Line {
        std::vector<Letter> letters;
        float width = 0;
    };
    void measure();
    void layOut();
    /// A text at rest is moved by less than a pixel, so that it shows sharp; while it moves it glides.
    Affine toWholePixels(const Renderer& renderer, Affine toScreen);

    static constexpr unsigned none = ~0u;

    Ptr<Font> font;
    std::string text;
    TextAlign align;
    std::vector<Line> lines;
    std::vector<Font::Glyph> quads; ///< placed in the node; made when the label is first drawn
    unsigned fontVersion = none;    ///< of the font when they were made
    std::optional<Point> lastPlace;
};

} // namespace engine
