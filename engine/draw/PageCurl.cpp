#include "engine/draw/PageCurl.h"

#include <numbers>
#include <vector>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float shadowWidth = 1.6f; ///< the width of the shadow, as a multiple of the curl radius

/// A polygon on the flat page, before the page is rolled up.
using Polygon = std::vector<Point>;

/// The geometry of a page curl. The page wraps around an invisible roll that moves across it.
class Curl {
public:
    Curl(const Rect& page, float progress) : page(page) {
        // At first the roll is tilted, so that the corner of the page rises before the rest of the edge.
        float tilt = 0.5f * (1 - progress) * (1 - progress);
        direction = {std::cos(tilt), -std::sin(tilt)};
        radius = page.size.width * (0.03f + 0.05f * progress);
        float first = along({page.maxX(), page.minY()}), last = along({page.minX(), page.maxY()});
        start = first + (last - (1.1f + shadowWidth) * radius - first) * progress;
        end = first - start;
    }

    float getRadius() const { return radius; }
    /// Returns the `distance` of the lower right corner of the page.
    float getEndDistance() const { return end; }
    Point getDirection() const { return direction; }
    /// Returns how far a point is beyond the line where the paper begins to rise. The result is negative
    /// where the page is still flat.
    float distance(Point p) const { return along(p) - start; }

    /// Returns the part of the page whose points have a `distance` between `from` and `to`.
    Polygon cutStrip(float from, float to) const {
        Polygon whole{{page.minX(), page.minY()},
                      {page.maxX(), page.minY()},
                      {page.maxX(), page.maxY()},
                      {page.minX(), page.maxY()}};
        return clipPolygon(clipPolygon(whole, from, 1), to, -1);
    }

    /// Returns the screen position of a point of the page after it is rolled up.
    Point roll(Point p) const {
        float d = distance(p);
        if (d <= 0) return p;
        float seen = radius * std::sin(std::min(d / radius, pi)) - std::max(0.0f, d - pi * radius);
        return p + direction * (seen - d);
    }

    /// Returns the brightness of the paper at a point. The front becomes darker as the paper rises, and the
    /// back becomes brighter again.
    float getBrightness(Point p) const {
        float angle = std::clamp(distance(p) / radius, 0.0f, pi);
        if (angle < pi / 2) return 1 - 0.4f * std::sin(angle) * std::sin(angle);
        return std::min(1.0f, 0.6f + 0.42f * std::sin((angle - pi / 2) * 1.2f));
    }

private:
    float along(Point p) const { return p.x * direction.x + p.y * direction.y; }

    /// Returns the part of a polygon whose points have a `distance` above `limit` (if `side` is 1) or below
    /// `limit` (if `side` is -1).
    Polygon clipPolygon(const Polygon& piece, float limit, float side) const {
        Polygon kept;
        for (std::size_t i = 0; i < piece.size(); ++i) {
            Point a = piece[i], b = piece[(i + 1) % piece.size()];
            float insideA = (distance(a) - limit) * side, insideB = (distance(b) - limit) * side;
            if (insideA >= 0) kept.push_back(a);
            if ((insideA >= 0) != (insideB >= 0))
                kept.push_back(a + (b - a) * (insideA / (insideA - insideB)));
        }
        return kept;
    }

    Rect page;
    Point direction;
    float radius, start, end;
};

Color4 grey(float light, float alpha = 1) {
    auto byte = [](float fraction) { return std::uint8_t(std::clamp(fraction, 0.0f, 1.0f) * 255 + 0.5f); };
    return {byte(light), byte(light), byte(light), byte(alpha)};
}

/// Draws the part of the page whose points have a `Curl::distance` between `from` and `to`. This part is
/// divided into narrow strips, so that the curl looks round. `corner` converts a point of the page to a
/// vertex.
template <class MakeVertex>
void drawStrips(Renderer& renderer, const Curl& curl, float from, float to, Texture* texture,
                MakeVertex&& corner) {
    constexpr int strips = 16;
    for (int strip = 0; strip < strips && from < to; ++strip) {
        float width = (to - from) / strips;
        Polygon piece = curl.cutStrip(from + width * float(strip), from + width * float(strip + 1));
        for (std::size_t i = 2; i < piece.size(); ++i) {
            Vertex triangle[] = {corner(piece[0]), corner(piece[i - 1]), corner(piece[i])};
            renderer.drawTriangles(triangle, texture);
        }
    }
}

} // namespace

void drawPageCurl(Renderer& renderer, Texture* picture, const Rect& page, const Point (&corners)[2],
                  float progress) {
    const Curl curl(page, progress);
    const float radius = curl.getRadius(), end = curl.getEndDistance();
    const float top = std::min(end, pi / 2 * radius), back = std::min(end, pi * radius);
    const float everything = 2 * (page.size.width + page.size.height);

    auto print = [&](Point p, float alpha) {
        Point seen = curl.roll(p);
        float x = (p.x - page.minX()) / page.size.width, y = (p.y - page.minY()) / page.size.height;
        return Vertex{seen.x, seen.y, corners[0].x + (corners[1].x - corners[0].x) * x,
                      corners[0].y + (corners[1].y - corners[0].y) * y, grey(curl.getBrightness(p), alpha)};
    };
    auto paper = [&](Point p) {
        Point seen = curl.roll(p);
        return Vertex{seen.x, seen.y, 0, 0, grey(0.98f * curl.getBrightness(p))};
    };

    renderer.pushClip(page);
    // The shadow of the roll on the page below.
    float edge = radius * std::sin(top / radius), reach = shadowWidth * std::min(radius, end);
    drawStrips(renderer, curl, edge, edge + reach, nullptr, [&](Point p) {
        float left = 1 - (curl.distance(p) - edge) / reach;
        return Vertex{p.x, p.y, 0, 0, grey(0, 0.4f * left * left)};
    });
    // The front of the page, up to the top of the roll.
    drawStrips(renderer, curl, -everything, 0, picture, [&](Point p) { return print(p, 1); });
    drawStrips(renderer, curl, 0, top, picture, [&](Point p) { return print(p, 1); });
    // The shadow to the left of the roll. It consists of many faint layers, so that its edge is soft.
    constexpr int shadows = 16;
    for (int i = 1; i <= shadows; ++i) {
        Point shift = (curl.getDirection() * -1 + Point{0, -0.3f}) * (0.045f * radius * float(i));
        drawStrips(renderer, curl, top, end, nullptr, [&](Point p) {
            Point seen = curl.roll(p) + shift;
            return Vertex{seen.x, seen.y, 0, 0, grey(0, 0.022f)};
        });
    }
    // The back of the page. The print of the front shines through faintly.
    for (auto [from, to] : {std::pair(top, back), std::pair(back, end)}) {
        drawStrips(renderer, curl, from, to, nullptr, paper);
        drawStrips(renderer, curl, from, to, picture, [&](Point p) { return print(p, 0.12f); });
    }
    renderer.popClip();
}

} // namespace engine
