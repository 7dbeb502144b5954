#include "engine/text/Label.h"

#include "engine/draw/Program.h"
#include "engine/draw/Renderer.h"
#include "utility/CharEncode.h"

#include <algorithm>
#include <cmath>

namespace engine {

using kiv::util::CharEncode;

Label::Label(Ptr<Font> font, std::string text, TextAlign align)
    : font(std::move(font)), text(std::move(text)), align(align) {
    setAnchorPoint({0.5f, 0.5f});
    measureText();
}

Ptr<Label> Label::create(std::string text, Ptr<Font> font, TextAlign align) {
    return font ? make<Label>(std::move(font), std::move(text), align) : nullptr;
}

void Label::setString(std::string newText) {
    if (newText == text) return;
    text = std::move(newText);
    measureText();
}

void Label::measureText() {
    lines.clear();
    float width = 0;
    std::u32string line;
    auto finishLine = [&] {
        lines.push_back(font->layOutLine(line));
        width = std::max(width, lines.back().width);
        line.clear();
    };
    for (std::string_view rest = text; !rest.empty();) {
        char32_t character = CharEncode::takeCharacter(rest);
        if (character == '\n')
            finishLine();
        else
            line += character;
    }
    finishLine();
    setContentSize({width, font->getLineHeight() * float(lines.size())});
    glyphs.clear();
    glyphVersion = unsetGlyphVersion;
}

float Label::getPenPosition(std::size_t character) const {
    const Font::Line& line = lines.front();
    auto placed =
        std::ranges::find_if(line.glyphs, [&](auto& glyph) { return glyph.character >= character; });
    return placed == line.glyphs.end() ? line.width : placed->penPosition;
}

void Label::createGlyphs(Font& imageFont) {
    glyphs.clear();
    const float imageScale = &imageFont == font.get() ? 1 : 0.5f;
    auto roundToPixel = [&](float x) { return imageFont.roundToPixel(x / imageScale) * imageScale; };
    float top = getContentSize().height;
    for (const Font::Line& line : lines) {
        float free = getContentSize().width - line.width;
        float left = align == TextAlign::Left ? 0 : align == TextAlign::Right ? free : free / 2;
        for (const Font::PlacedGlyph& placed : line.glyphs) {
            Font::Glyph glyph = imageFont.getGlyph(placed);
            if (!glyph.texture) continue;
            Point position{roundToPixel(left + placed.penPosition + placed.offset.x),
                           roundToPixel(top - font->getAscent() + placed.offset.y)};
            glyph.bounds = {position + glyph.bounds.origin * imageScale, glyph.bounds.size * imageScale};
            glyphs.push_back(glyph);
        }
        top -= font->getLineHeight();
    }
}

void Label::draw(Renderer& renderer, const Affine& toScreen) {
    const float scale = std::sqrt(std::abs(toScreen.a * toScreen.d - toScreen.b * toScreen.c));
    Font& imageFont = scale < 1.25f ? *font : font->getFontInDoubleSize();
    const bool hasOtherFont = std::exchange(glyphFont, &imageFont) != &imageFont;
    if (unsigned version = imageFont.updateGlyphsAndGetVersion(); hasOtherFont || version != glyphVersion) {
        createGlyphs(imageFont);
        // `createGlyphs` may have created new character images. The second call copies them to the graphics
        // memory.
        glyphVersion = imageFont.updateGlyphsAndGetVersion();
    }
    Affine place = alignToPixels(renderer, toScreen);
    Color4 color(getColor(), getOpacity());
    for (const Font::Glyph& glyph : glyphs) {
        const Rect &r = glyph.bounds, &t = glyph.textureRect;
        Point corners[] = {place({r.minX(), r.minY()}), place({r.maxX(), r.minY()}),
                           place({r.minX(), r.maxY()}), place({r.maxX(), r.maxY()})};
        renderer.drawQuad({{corners[0].x, corners[0].y, t.minX(), t.maxY(), color},
                           {corners[1].x, corners[1].y, t.maxX(), t.maxY(), color},
                           {corners[2].x, corners[2].y, t.minX(), t.minY(), color},
                           {corners[3].x, corners[3].y, t.maxX(), t.minY(), color}},
                          glyph.texture, Blend::Premultiplied, getShaderProgram().get());
    }
}

Affine Label::alignToPixels(const Renderer& renderer, Affine toScreen) {
    Point place{toScreen.tx, toScreen.ty};
    bool still = std::exchange(lastScreenPosition, place).value_or(place) == place;
    bool plain = toScreen.a == 1 && toScreen.b == 0 && toScreen.c == 0 && toScreen.d == 1;
    if (!still || !plain) return toScreen;
    Point origin = renderer.getView().viewPort.origin;
    float scale = renderer.getScale();
    toScreen.tx = (std::round(origin.x + place.x * scale) - origin.x) / scale;
    toScreen.ty = (std::round(origin.y + place.y * scale) - origin.y) / scale;
    return toScreen;
}

} // namespace engine
