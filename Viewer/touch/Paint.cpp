#include "Viewer/touch/Paint.h"

#include "DTO/util/AssertError.h"
#include "Viewer/plain/Sprite.h"
#include "utility/Random.h"

#include <numbers>

namespace pagemoor {

namespace {

/// A length that is larger than the distance between any two pixels of an image.
constexpr float maxDistance = 2 * engine::Image::maxSide;

/// Returns how many pixels of a row are inside a disc, on each side of its centre. Returns -1 if the row is
/// outside the disc. `row` is the distance between the row and the centre.
int getHalfWidth(float radius, int row) {
    float square = radius * radius - float(row) * float(row);
    return radius < 0 || square < 0 ? -1 : int(std::sqrt(square));
}

} // namespace

Paint::Paint(PageItem& owner, const Ptr<DTOPaint>& record)
    : OnTouchMove(owner, record), paintColor(record->getPaintColor()), radius(record->getRadius()),
      record(record), pixelsToTriggerAction(record->getPixelsToTriggerAction()) {}

bool Paint::assureTextureIsAssigned() {
    // The image of the item may have changed since the last touch.
    auto* sprite = dynamic_cast<Sprite*>(&owner);
    texture = sprite ? sprite->getMutableTexture() : nullptr;
    if (!texture && !std::exchange(textureMissing, true))
        showAssertError("Viewer/pm/book/page/item/./touch/Paint", "assureTextureIsAssigned",
                        sprite ? 48 : 45);
    return texture != nullptr;
}

PMPixel Paint::toPixel(Point inItem) const {
    return {int(std::floor(std::clamp(inItem.x, -maxDistance, maxDistance))),
            texture->getPixelHeight() - int(std::ceil(std::clamp(inItem.y, -maxDistance, maxDistance)))};
}

// --- Touch

void Paint::pageitemOnTouchBegan(const engine::Touch& touch) {
    panOverride.preventPanning();
    lastFingerPosition = getPositionInItem(touch);
    paintAtTouch(touch);
}

void Paint::onTouchMoved(const engine::Touch& touch) {
    Point now = getPositionInItem(touch);
    if (!now.isFinite() || !assureTextureIsAssigned()) return;
    for (Point p : getBrushPositions(std::exchange(lastFingerPosition, now), now)) paintWithBrushAt(p);
    if (!record->getPaintCircleEnabled()) paintWithBrushAt(now);
    runActionIfEnoughPainted();
}

std::vector<Point> Paint::getBrushPositions(Point from, Point to) const {
    float step = radius / 3;
    if (record->getPaintCircleEnabled()) {
        if (radius >= 45)
            step = radius / 1.5f;
        else if (radius >= 30)
            step = radius / 2;
    }
    step = std::max(step, 1.0f);
    std::vector<Point> brushes{from};
    float length = std::min(from.distance(to), maxDistance);
    for (float way = step; way <= length; way += step) brushes.push_back(from + (to - from) * (way / length));
    return brushes;
}

bool Paint::runActionIfEnoughPainted() {
    if (pixelsToTriggerAction <= 0 || paintedPixels < pixelsToTriggerAction) return false;
    pixelsToTriggerAction = -1;
    if (record->getPaintAllAfterFinished()) texture->fill(paintColor);
    owner.runActionById(record->getActionOnColor());
    return record->getPaintAllAfterFinished();
}

void Paint::update(float) {
    if (texture) texture->apply();
}

// --- Brushes

void Paint::paintAtPoint(Point point) {
    if (assureTextureIsAssigned()) paintWithBrushAt(point);
}

void Paint::paintAtTouch(const engine::Touch& touch) { paintAtPoint(getPositionInItem(touch)); }

void Paint::paintWithBrushAt(Point inItem) {
    if (record->getPaintCircleEnabled())
        paintFilledCircle(toPixel(inItem), record->getCirclePrecision());
    else
        paintRectAt(toPixel(inItem));
}

void Paint::paintRow(int y, int first, int last) { texture->fillRow(y, first, last, paintColor); }

void Paint::paintFilledCircle(PMPixel centre, float step) {
    if (radius <= 0) return;
    // Compatibility: each ring counts as 15 painted pixels, independent of its size. Existing books rely on
    // this number.
    constexpr int pixelsOfRing = 15;
    if (step <= 0) step = 1;
    const float reach = std::min(radius, maxDistance);
    auto rings = std::int64_t(std::ceil(reach / step));
    paintedPixels += rings * pixelsOfRing;
    if (step <= 1) return paintRing(centre, -1, std::ceil(radius) - 0.5f);
    for (float ring = 0; ring < reach; ring += step) paintOptimizedCircle(centre, ring);
}

void Paint::paintOptimizedCircle(PMPixel centre, float ringRadius) {
    ringRadius = std::round(ringRadius);
    paintRing(centre, ringRadius - 0.5f, ringRadius + 0.5f);
}

void Paint::paintRing(PMPixel centre, float inner, float outer) {
    outer = std::min(outer, maxDistance);
    int height = texture->getPixelHeight(), reach = int(outer);
    for (int y = std::max(centre.y - reach, 0); y <= std::min(centre.y + reach, height - 1); ++y) {
        int wide = getHalfWidth(outer, y - centre.y), hole = getHalfWidth(inner, y - centre.y);
        if (hole < 0) {
            paintRow(y, centre.x - wide, centre.x + wide);
        } else {
            paintRow(y, centre.x - wide, centre.x - hole - 1);
            paintRow(y, centre.x + hole + 1, centre.x + wide);
        }
    }
}

void Paint::paintRectAt(PMPixel corner) {
    if (radius <= 0) return;
    int side = int(std::min(radius, maxDistance));
    for (int y = 0; y <= side; ++y) {
        int cut = y == 0 || y == side;
        paintRow(corner.y + y, corner.x + cut, corner.x + side - cut);
    }
}

void Paint::paintCircleAt(PMPixel centre, float angleStep, int from) {
    if (angleStep <= 0) return;
    for (float angle = angleStep * float(kiv::util::Random::nextFraction());
         angle < 2 * std::numbers::pi_v<float>; angle += angleStep)
        paintVector(centre, {std::cos(angle), std::sin(angle)}, from, int(std::min(radius, maxDistance)));
}

void Paint::paintVector(PMPixel origin, Point direction, int from, int to) {
    if (!assureTextureIsAssigned()) return;
    for (int k = from; k <= to; ++k) {
        int x = origin.x + int(std::round(direction.x * float(k)));
        int y = origin.y - int(std::round(direction.y * float(k)));
        if (texture->getPixel(x, y) != paintColor && texture->setPixel(x, y, paintColor)) ++paintedPixels;
    }
}

void Paint::movedEraserButton(Point from, Point to, float height) {
    if (!assureTextureIsAssigned()) return;
    const Affine toItem = owner.getTransformToParent().inverse();
    auto [left, right] = std::minmax({toItem(from).x, toItem(to).x});
    for (int y = 0; y < int(std::min(height, float(texture->getPixelHeight()))); ++y)
        paintRow(y, toPixel({left, 0}).x, toPixel({right, 0}).x);
}

} // namespace pagemoor
