/*
 * Shows message boxes one at a time above the scene and reports which button was chosen. `open`
 * appends a box to a queue, and `showNext` puts the front one into the overlay of the director. A
 * finished touch on a button leads to `close`, which removes the front box, shows the next and
 * then calls back. The constructor does the whole layout once, from the bottom up, and `draw` only
 * paints the background and the button shapes, because the texts are child labels.
 */
#include "desktop/MessageBox.h"

#include "engine/draw/Primitives.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <sstream>

namespace desktop {
namespace {

using namespace engine;

constexpr float width = 640, margin = 44, gap = 24, buttonHeight = 68, maxTextWidth = width - 2 * margin;
constexpr Color4 paper{255, 251, 240}, edge{214, 196, 168}, shade{30, 24, 48, 110};
constexpr Color4 confirmColor{196, 74, 38}, otherColor{112, 100, 122}, pressedColor{70, 50, 70};
constexpr Color3 ink{62, 48, 66};

/// All open message boxes, of which only the first is visible. The list is never deleted, because message
/// boxes cannot be deleted after the window was closed.
std::deque<Ptr<MessageBox>>& getMessageBoxes() {
    static auto& all = *new std::deque<Ptr<MessageBox>>;
    return all;
}

Ptr<Label> write(const std::string& text, const char* font, float size) {
    return Label::create(text, Font::loadTrueTypeFont(font, size), TextAlign::Centre);
}

/// Creates a label whose lines are broken between words, so that they fit into the box.
Ptr<Label> createParagraph(const std::string& text, const char* font, float size) {
    // This one label serves first to measure the candidate lines and then as the result.
    Ptr<Label> label = write("", font, size);
    std::string broken;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::string fits;
        std::istringstream words(line);
        for (std::string word; words >> word;) {
            label->setString(fits + ' ' + word);
            // The first word of a line is accepted without regard to its width, so a word that is
            // too wide gets a line of its own instead of an empty line before it.
            if (!fits.empty() && label->getContentSize().width > maxTextWidth) {
                broken += fits + '\n';
                fits.clear();
            }
            fits += (fits.empty() ? "" : " ") + word;
        }
        broken += fits + '\n';
    }
    // Removes the line break after the last line. Empty text produces no lines, and `pop_back`
    // must not be called on an empty string.
    if (!broken.empty()) broken.pop_back();
    label->setString(broken);
    return label;
}

/// Creates a label and reduces its font size until the label is not higher than `height`. Otherwise there
/// would be no space for the buttons. If a word is wider than the box, the font size is reduced too, but not
/// below `minReadableSize`.
Ptr<Label> createFittingParagraph(float height, const std::string& text, const char* font, float size) {
    constexpr float minReadableSize = 12;
    Ptr<Label> label = createParagraph(text, font, size);
    // The text is wrapped again for each size, because more words fit into a line when the font is
    // smaller. Sizes go from 27 to 24.3, then 21.87, and so on.
    while ((label->getContentSize().height > height && size > 1) ||
           (label->getContentSize().width > maxTextWidth && size > minReadableSize))
        label = createParagraph(text, font, size *= 0.9f);
    return label;
}

void roundedRectangle(Renderer& renderer, const Affine& toScreen, const Rect& rect, float radius,
                      Color4 color) {
    std::vector<Point> corners;
    const Point centres[] = {{rect.maxX() - radius, rect.maxY() - radius},
                             {rect.minX() + radius, rect.maxY() - radius},
                             {rect.minX() + radius, rect.minY() + radius},
                             {rect.maxX() - radius, rect.minY() + radius}};
    constexpr int steps = 10;
    // Each corner is a quarter circle of 11 points, and the polygon joins the arcs with straight
    // sides. For example, corner 1 with `i` = 5 gives 90 * 1.5 = 135 degrees, the middle of its
    // arc. The radius must not exceed half of the shorter side, or the arcs would overlap.
    for (int corner = 0; corner < 4; ++corner) {
        for (int i = 0; i <= steps; ++i) {
            float angle = kiv::math::degreesToRadians(90 * (float(corner) + float(i) / steps));
            corners.push_back(centres[corner] + Point{std::cos(angle), std::sin(angle)} * radius);
        }
    }
    primitives::fillPolygon(renderer, toScreen, corners, color);
}

} // namespace

void MessageBox::open(const std::string& title, const std::string& text,
                      const std::vector<std::string>& buttonTexts, AnswerCallback answer) {
    getMessageBoxes().push_back(
        Ptr<MessageBox>::adopt(new MessageBox(title, text, buttonTexts, std::move(answer))));
    showNext();
}

MessageBox* MessageBox::getOpen() {
    return getMessageBoxes().empty() ? nullptr : getMessageBoxes().front().get();
}

void MessageBox::removeAll() {
    // Only the front box can be in the overlay, and it must be found before the list is cleared.
    // The answer callbacks are not called.
    if (MessageBox* open = getOpen()) open->removeFromParent();
    getMessageBoxes().clear();
}

void MessageBox::showNext() {
    constexpr int aboveVideos = 1;
    MessageBox* next = getOpen();
    // A box that already has a parent is on the screen, so opening another one behind it changes
    // nothing here.
    if (next && !next->getParent()) Director::shared().getOverlay().addChild(next, aboveVideos);
}

MessageBox::MessageBox(const std::string& title, const std::string& text,
                       const std::vector<std::string>& buttonTexts, AnswerCallback answer)
    : onAnswer(std::move(answer)) {
    float y = margin;
    // Starts at minus one gap, because there is one gap fewer than buttons. Two buttons of width
    // 170 give -24 + 194 + 194 = 364, so the first begins at x = 138 and the second at 332.
    float total = -gap;
    std::vector<Ptr<Label>> labels;
    for (auto& buttonText : buttonTexts) {
        labels.push_back(write(buttonText, "Andika Bold", 27));
        // The x coordinate stays 0 until the widths of all buttons are known.
        buttonAreas.push_back(
            {0, y, std::max(170.0f, labels.back()->getContentSize().width + 64), buttonHeight});
        total += buttonAreas.back().size.width + gap;
    }
    float x = (width - total) / 2;
    for (std::size_t i = 0; i < buttonTexts.size(); ++i) {
        buttonAreas[i].origin.x = x;
        labels[i]->setPosition(buttonAreas[i].centre());
        addChild(labels[i]);
        x += buttonAreas[i].size.width + gap;
    }
    if (!buttonTexts.empty()) y += buttonHeight + margin * 0.8f;
    // The height left for both texts. It is chosen so that the finished box stays at least one
    // margin lower than the visible area. The heading may take a third, and the paragraph gets
    // what the heading leaves.
    const float rest = Director::shared().getVisibleSize().height - y - gap - 2 * margin;
    Ptr<Label> heading = createFittingParagraph(rest / 3, title, "Andika Bold", 36);
    Ptr<Label> paragraph =
        createFittingParagraph(rest - heading->getContentSize().height, text, "Andika", 27);
    // The paragraph comes first because `y` grows upwards from the buttons. An empty text is
    // skipped together with its gap.
    for (auto& label : {paragraph, heading}) {
        if (label->getString().empty()) continue;
        float height = label->getContentSize().height;
        label->setPosition({width / 2, y + height / 2});
        label->setColor(ink);
        addChild(label);
        y += height + gap;
    }
    // Takes back the gap that was added after the last label and puts the upper margin in its
    // place.
    setContentSize({width, y - gap + margin});
    setAnchorPoint({0.5f, 0.5f});
    setPosition(Rect({}, Director::shared().getDesignSize()).centre());
}

int MessageBox::findButton(Point p) const {
    Point here = convertToNodeSpace(p);
    auto hit = std::find_if(buttonAreas.begin(), buttonAreas.end(),
                            [&](auto& button) { return button.contains(here); });
    return hit == buttonAreas.end() ? -1 : int(hit - buttonAreas.begin());
}

void MessageBox::touchEnded(Point p) {
    // The pressed button is reset even if the finger was lifted elsewhere, so its highlight does
    // not remain. The box closes only if the finger is still on the same button.
    int button = std::exchange(pressedButton, -1);
    if (button >= 0 && button == findButton(p)) close(button);
}

void MessageBox::close(int button) {
    // A box without buttons cannot be answered. It stays open until `removeAll`.
    if (buttonAreas.empty()) return;
    // The list and the overlay may hold the last references to this box. This one keeps `onAnswer`
    // alive until the call has returned.
    Ptr<MessageBox> self = this;
    getMessageBoxes().pop_front();
    removeFromParent();
    showNext();
    // Called last, when the queue is consistent again, so the callback can open another box. That
    // box goes behind those already waiting.
    onAnswer(button);
}

void MessageBox::draw(Renderer& renderer, const Affine& toScreen) {
    Director& director = Director::shared();
    primitives::fillRectangle(renderer, {}, director.getVisibleRect(), shade);
    Rect paperRect({}, getContentSize());
    // The edge is the same shape, 3 units larger on each side. Its radius is larger by 3 too,
    // which makes the border equally wide around the corners.
    roundedRectangle(renderer, toScreen, {-3, -3, paperRect.size.width + 6, paperRect.size.height + 6}, 35,
                     edge);
    roundedRectangle(renderer, toScreen, paperRect, 32, paper);
    for (std::size_t i = 0; i < buttonAreas.size(); ++i) {
        Color4 color = int(i) == pressedButton ? pressedColor : i == 0 ? confirmColor : otherColor;
        roundedRectangle(renderer, toScreen, buttonAreas[i], buttonHeight / 2, color);
    }
}

} // namespace desktop
