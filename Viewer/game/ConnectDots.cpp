#include "Viewer/game/ConnectDots.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/Shape.h"
#include "utility/Log.h"

namespace pagemoor {

namespace {

/// An infinite line through two points.
struct PMLine {
    Point from, to;

    float length() const { return from.distance(to); }
    float distance(Point p) const {
        Point way = to - from, aside = p - from;
        return length() == 0 ? aside.length() : std::abs(way.x * aside.y - way.y * aside.x) / length();
    }
};

} // namespace

ConnectDots::ConnectDots(PageItem& owner, const Ptr<DTOConnectDots>& description)
    : Paint(owner, description), description(description) {
    setConditionToConnect(description->getConditionToConnect());
    initDots(*description);
}

void ConnectDots::initDots(const DTOConnectDots& game) {
    for (const auto& dot : game.getDotList()) dots.push_back(make<Dot>(owner.getPage(), dot));
    if (std::ranges::all_of(dots, [](const auto& dot) { return dot->getCircle().radius <= 0; }))
        kiv::util::log::Log::WriteError("no finger reaches a dot without a \"Circle Radius\"");
    for (const auto& dot : dots)
        for (const auto& id : dot->getDTOAs<DTODot>()->getConnectDotsId())
            if (auto other = std::ranges::find(dots, id, &Dot::getId); other != dots.end())
                dot->addConnectDot(**other);
}

void ConnectDots::setConditionToConnect(int c) {
    if (c == StraightLine || c == InsideShape || c == Anything) condition = c;
}

// --- Touch

void ConnectDots::pageitemOnTouchBegan(const engine::Touch& touch) {
    pan.invertPan();
    if (!assureTextureIsAssigned()) return;
    kept = texture->getPixels();
    stillInside = true;
    last = inItem(touch);
    Point onPage = owner.getPage().convertToItemsPoint(touch.getLocation());
    path = {onPage};
    currentDot = dotAt(onPage);
}

void ConnectDots::onTouchMoved(const engine::Touch& touch) {
    Point now = inItem(touch);
    if (!now.isFinite()) return;
    // A fast finger moves far between two events. Therefore all points between its two positions are checked,
    // and not only the new position.
    auto way = brushesBetween(std::exchange(last, now), now);
    way.push_back(now);
    for (std::size_t i = 0; i + 1 < way.size() && stillInside && !kept.empty(); ++i) {
        std::size_t before = stroke.size();
        paintBrush(way[i]);
        stillInside = condition != InsideShape || checkIfStrokeIsInsideTheShape(before);
        if (stillInside)
            follow(owner.getPage().convertToItemsPoint(owner.convertToWorldSpace(way[i + 1])));
        else
            applyWrongColorAndRemoveTrackPixels();
    }
    if (checkPaintedPixels()) {
        kept = texture->getPixels();
        stroke.clear();
    }
}

void ConnectDots::onTouchEnded(const engine::Touch& touch) {
    if (touch.getLocation().isFinite()) owner.getPage().setLayerZoomPoint(touch.getLocation());
    ConnectDots::onTouchLost();
}

void ConnectDots::onTouchLost() {
    pan.release();
    takeBack(stroke, paintColor);
    takeBackWrong();
    kept.clear();
    if (currentDot) currentDot->setReached(false);
    currentDot = nullptr;
}

void ConnectDots::update(float dt) {
    constexpr float timeToSeeIt = 0.8f;
    if (wrongTime >= 0 && (wrongTime += dt) > timeToSeeIt) takeBackWrong();
    Paint::update(dt);
}

// --- Dots

Dot* ConnectDots::dotAt(Point onPage, const Dot* except) const {
    for (const auto& dot : dots)
        if (dot.get() != except && dot->getCircle().contains(onPage)) return dot.get();
    return nullptr;
}

void ConnectDots::follow(Point onPage) {
    path.push_back(onPage);
    if (currentDot && currentDot->isReached() && currentDot->getCircle().contains(onPage)) keepStroke();
    if (!hasLinksLeft()) return;
    Dot* dot = dotAt(onPage, currentDot);
    if (!dot) return;
    Dot* previous = std::exchange(currentDot, dot);
    if (!previous) return applyWrongColorAndRemoveTrackPixels();
    if (!dot->canConnect(*previous) || !checkSequence(*dot, *previous)) {
        applyWrongColorAndRemoveTrackPixels();
        return owner.runActionById(description->getActionOnConnectionIsWrong());
    }
    if (!checkCondition(*dot, *previous)) return applyWrongColorAndRemoveTrackPixels();

    dot->setReached(true);
    ++currentDotIndex;
    dot->removeConnectDot(*previous);
    previous->removeConnectDot(*dot);
    path.clear();
    keepStroke();
    if (!hasLinksLeft()) return owner.runActionById(description->getActionOnFinishGame());
    owner.runActionById(description->getActionOnDotConnected());
    dot->onDotConnected();
}

bool ConnectDots::checkSequence(const Dot& dot, const Dot& previous) const {
    if (!description->getSequential()) return true;
    auto first = std::ranges::find_if(dots, [&](const auto& d) { return d == &dot || d == &previous; });
    return first - dots.begin() == currentDotIndex;
}

bool ConnectDots::checkCondition(const Dot& dot, const Dot& previous) const {
    // A line that leaves the shape was already rejected in `onTouchMoved`.
    if (condition != StraightLine) return true;
    PMLine line{previous.getCircle().centre, dot.getCircle().centre};
    return std::ranges::all_of(path, [&](Point p) { return line.distance(p) <= line.length() / 10 + 25; });
}

// --- Pixels

void ConnectDots::paintRow(int y, int first, int last) {
    for (int x = std::max(first, 0); x <= std::min(last, texture->getPixelWidth() - 1); ++x)
        setPixelCheckingLogic({x, y});
}

void ConnectDots::setPixelCheckingLogic(PMPixel pixel) {
    if (texture->getPixel(pixel.x, pixel.y) == paintColor) return;
    if (texture->setPixel(pixel.x, pixel.y, paintColor)) stroke.push_back(pixel);
}

bool ConnectDots::checkIfStrokeIsInsideTheShape(std::size_t from) const {
    float tolerance = description->getTolerance();
    const Point around[] = {{0, 0},
                            {tolerance, tolerance},
                            {-tolerance, -tolerance},
                            {-tolerance, tolerance},
                            {tolerance, -tolerance}};
    Point anchor = owner.getAnchorPointInPoints();
    // Some pixels can be skipped, because the outline of the shape is less precise than this distance.
    std::size_t step = std::size_t(std::clamp(radius, 5.0f, 50.0f));
    for (; from < stroke.size(); from += step) {
        Point p = Point{float(stroke[from].x), float(texture->getPixelHeight() - stroke[from].y)} - anchor;
        auto isInside = [&](Point aside) { return owner.getShape()->collides(p.x + aside.x, p.y + aside.y); };
        if (std::ranges::none_of(around, isInside)) return false;
    }
    return true;
}

void ConnectDots::keepStroke() {
    for (PMPixel p : stroke) kept[texture->indexOf(p.x, p.y)] = paintColor;
    stroke.clear();
}

void ConnectDots::applyWrongColorAndRemoveTrackPixels() {
    for (PMPixel p : stroke) texture->setPixel(p.x, p.y, description->getWrongPaintColor());
    wrong.insert(wrong.end(), stroke.begin(), stroke.end());
    stroke.clear();
    path.clear();
    if (wrongTime < 0) wrongTime = 0;
}

void ConnectDots::takeBackWrong() {
    takeBack(wrong, description->getWrongPaintColor());
    wrongTime = -1;
}

/// Restores the pixels that still have the colour `shown`. Pixels with another colour belong to a newer line.
void ConnectDots::takeBack(std::vector<PMPixel>& pixels, Color4 shown) {
    for (PMPixel p : pixels)
        if (texture->getPixel(p.x, p.y) == shown)
            texture->setPixel(p.x, p.y, kept[texture->indexOf(p.x, p.y)]);
    pixels.clear();
}

// --- Maze

MazeByLine::MazeByLine(PageItem& owner, const Ptr<DTOMazeByLine>& description)
    : ConnectDots(owner, description), dotsLeft(dots) {}

void MazeByLine::onTouchMoved(const engine::Touch& touch) {
    if (!dotsLeft.empty()) keepStroke();
    ConnectDots::onTouchMoved(touch);
}

void MazeByLine::follow(Point onPage) { mazePath.push_back(onPage); }

void MazeByLine::onTouchEnded(const engine::Touch& touch) {
    if (stillInside) keepStroke();
    auto way = std::exchange(mazePath, {});
    ConnectDots::onTouchEnded(touch);
    for (Point p : way)
        if (auto dot = std::ranges::find_if(dotsLeft, [p](auto& d) { return d->getCircle().contains(p); });
            dot != dotsLeft.end())
            reach(*dot);
}

void MazeByLine::reach(Ptr<Dot> dot) {
    std::erase(dotsLeft, dot);
    if (dotsLeft.empty()) return owner.runActionById(description->getActionOnFinishGame());
    owner.runActionById(description->getActionOnDotConnected());
    dot->onDotConnected();
}

void MazeByLine::onTouchLost() {
    mazePath.clear();
    ConnectDots::onTouchLost();
}

} // namespace pagemoor
