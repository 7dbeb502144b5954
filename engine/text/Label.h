#pragma once

#include "engine/scene/Node.h"
#include "engine/text/Font.h"

#include <optional>
#include <string>

namespace engine {

enum class TextAlign { Left, Centre, Right };

/// A node that shows a text in one font. Its content is as wide as the longest line, and each line has the
/// line height of the font. The anchor point is the centre. Consecutive labels with the same font are
/// usually drawn in one call.
class Label : public Node {
public:
    /// The text is UTF-8. A line feed character begins a new line.
    Label(Ptr<Font> font, std::string text, TextAlign align = TextAlign::Left);
    /// Returns null if `font` is null.
    static Ptr<Label> create(std::string text, Ptr<Font> font, TextAlign align = TextAlign::Left);

    const std::string& getString() const { return text; }
    void setString(std::string newText);
    const Ptr<Font>& getFont() const { return font; }

    /// Returns the x coordinate at which a character of the first line begins. If the character is connected
    /// with the previous one, returns the coordinate after both of them.
    float getPenPosition(std::size_t character) const;

    void draw(Renderer& renderer, const Affine& toScreen) override;

private:
    void measureText();
    /// `imageFont` is the font of the label in its normal size or in twice the size.
    void createGlyphs(Font& imageFont);
    /// Moves a label to whole pixels, so that its text is sharp. A label that is moving stays unchanged,
    /// because its motion would no longer be smooth. Scaled and rotated labels stay unchanged too.
    Affine alignToPixels(const Renderer& renderer, Affine toScreen);

    static constexpr unsigned unsetGlyphVersion = ~0u;

    Ptr<Font> font;
    std::string text;
    TextAlign align;
    std::vector<Font::Line> lines;
    /// The images of the glyphs, with positions in the node. They are created when the label is first
    /// drawn.
    std::vector<Font::Glyph> glyphs;
    Font* glyphFont = nullptr; ///< the font that contains the images in `glyphs`
    /// The result of `Font::updateGlyphsAndGetVersion` when `glyphs` was created.
    unsigned glyphVersion = unsetGlyphVersion;
    std::optional<Point> lastScreenPosition;
};

} // namespace engine
