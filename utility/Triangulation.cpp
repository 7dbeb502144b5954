#include "utility/Triangulation.h"

#include "utility/Polygons.h"

#include <algorithm>
#include <deque>
#include <limits>

namespace kiv::math::edges {

namespace {

// The maximum width and height. Coordinates in larger areas could overflow the 64-bit products below.
constexpr int maxExtent = 16000;
constexpr int none = -1;

constexpr int nextCorner(int corner) { return corner == 2 ? 0 : corner + 1; }
constexpr int previousCorner(int corner) { return corner == 0 ? 2 : corner - 1; }

/// A side of a triangle. `face` is the neighbouring triangle that shares this side. `lineCount` is the number
/// of closed lines that run along this side.
struct Side {
    int face = none;
    int lineCount = 0;
    /// The number of closed lines around the neighbouring triangle, minus the number of closed lines around
    /// this triangle. Clockwise lines surround holes and count as -1.
    int depthChange = 0;
};

/// A triangle with its corners in counter-clockwise order. Each side has the same index as the opposite
/// corner.
struct Face {
    std::array<int, 3> corners;
    std::array<Side, 3> sides;
};

struct Edge {
    int from, to;
};

/// Returns whether `d` is inside the circle through `a`, `b` and `c`.
bool isInCircle(BasePoint a, BasePoint b, BasePoint c, BasePoint d) {
    BasePoint x = a - d, y = b - d, z = c - d;
    return x.dist2() * y.cross(z) + y.dist2() * z.cross(x) + z.dist2() * x.cross(y) > 0;
}

/// A constrained Delaunay triangulation of a rectangle. First the points are added one by one, then the
/// lines. All calculations use integers, so rounding errors are impossible.
class Mesh {
public:
    Mesh(BasePoint low, BasePoint high)
        : points{low, {high.x, low.y}, high, {low.x, high.y}}, faceOf{0, 0, 0, 1},
          faces{{{0, 1, 2}, {Side{}, Side{1}, Side{}}}, {{0, 2, 3}, {Side{}, Side{}, Side{0}}}} {}

    /// Adds a point and returns its index. If the point already exists, returns its old index. The point must
    /// be inside the rectangle, and not on its border.
    int addPoint(BasePoint p) {
        int first = findFace(p), second = int(faces.size()), third = second + 1;
        Face old = faces[first];
        for (int corner : old.corners)
            if (points[corner] == p) return corner;

        int point = int(points.size());
        points.push_back(p);
        faceOf.push_back(first);
        auto [a, b, c] = old.corners;
        faces[first] = {{point, a, b}, {old.sides[2], Side{second}, Side{third}}};
        faces.push_back({{point, b, c}, {old.sides[0], Side{third}, Side{first}}});
        faces.push_back({{point, c, a}, {old.sides[1], Side{first}, Side{second}}});
        replaceNeighbour(old.sides[0].face, first, second);
        replaceNeighbour(old.sides[1].face, first, third);
        faceOf[b] = first;
        faceOf[c] = second;
        restoreDelaunay({first, second, third});
        return point;
    }

    /// Adds a closed line, which is given by the indexes of its points. The area to the left of the line is
    /// inside. If the line crosses an existing line, returns false and adds nothing.
    bool addLine(const std::vector<int>& line) {
        std::vector<Edge> built;
        for (std::size_t i = 0; i < line.size(); ++i) {
            int to = line[(i + 1) % line.size()];
            for (int from = line[i]; from != to;) {
                int next = createEdgeTowards(from, to);
                if (next == none) {
                    for (Edge edge : built) addLineToEdge(edge, -1);
                    return false;
                }
                built.push_back({from, next});
                addLineToEdge(built.back(), 1);
                from = next;
            }
        }
        return true;
    }

    /// Returns the triangles inside the lines. A triangle is inside if more lines surround it
    /// counter-clockwise than clockwise, so clockwise lines cut out holes.
    std::vector<Triangle> getInside() const {
        std::vector<Triangle> inside;
        constexpr int unknown = std::numeric_limits<int>::min();
        std::vector<int> depths(faces.size(), unknown), open{faceOf[0]};
        depths[faceOf[0]] = 0;
        while (!open.empty()) {
            int depth = depths[open.back()];
            const Face& face = faces[open.back()];
            open.pop_back();
            auto [a, b, c] = face.corners;
            if (depth > 0) inside.push_back({points[a], points[b], points[c]});
            for (const Side& side : face.sides) {
                if (side.face == none || depths[side.face] != unknown) continue;
                depths[side.face] = depth + side.depthChange;
                open.push_back(side.face);
            }
        }
        return inside;
    }

private:
    int cornerOf(int face, int point) const {
        const auto& corners = faces[face].corners;
        return corners[0] == point ? 0 : corners[1] == point ? 1 : 2;
    }

    int sideTo(int face, int neighbour) const {
        const auto& sides = faces[face].sides;
        return sides[0].face == neighbour ? 0 : sides[1].face == neighbour ? 1 : 2;
    }

    void replaceNeighbour(int face, int from, int to) {
        if (face != none) faces[face].sides[sideTo(face, from)].face = to;
    }

    std::int64_t orientation(int a, int b, int c) const {
        return edges::orientation(points[a], points[b], points[c]);
    }

    /// Returns the triangle that contains `p`. The search begins at the point that was added last, because
    /// consecutive points of a line are close together.
    int findFace(BasePoint p) const {
        int face = faceOf.back();
        for (int side = 0; side < 3; ++side) {
            const Face& f = faces[face];
            if (edges::orientation(points[f.corners[nextCorner(side)]],
                                   points[f.corners[previousCorner(side)]], p) >= 0)
                continue;
            face = f.sides[side].face;
            side = -1;
        }
        return face;
    }

    /// Calls `isRight` for each triangle around a point, until `isRight` returns true.
    template <class Visit>
    void visitAround(int point, Visit isRight) const {
        int start = faceOf[point];
        for (bool left : {true, false}) {
            int face = start;
            do {
                int corner = cornerOf(face, point);
                if (isRight(face, corner)) return;
                face = faces[face].sides[left ? nextCorner(corner) : previousCorner(corner)].face;
            } while (face != none && face != start);
            if (face == start) return;
        }
    }

    struct SideReference {
        int face = none, side = 0;
    };
    /// Returns the triangle to the left of an edge, and the index of the side at which the edge lies. If no
    /// triangle has this edge, `face` is `none`.
    SideReference find(Edge edge) const {
        SideReference place;
        visitAround(edge.from, [&](int face, int corner) {
            if (faces[face].corners[nextCorner(corner)] != edge.to) return false;
            place = {face, previousCorner(corner)};
            return true;
        });
        return place;
    }

    void addLineToEdge(Edge edge, int lines) {
        SideReference left = find(edge), right = find({edge.to, edge.from});
        Side &inner = faces[left.face].sides[left.side], &outer = faces[right.face].sides[right.side];
        inner.lineCount += lines;
        outer.lineCount += lines;
        inner.depthChange -= lines;
        outer.depthChange += lines;
    }

    int getOppositePoint(SideReference place) const {
        int neighbour = faces[place.face].sides[place.side].face;
        return faces[neighbour].corners[sideTo(neighbour, place.face)];
    }

    /// Two adjacent triangles form a quadrilateral. This function replaces the side between them by the other
    /// diagonal. The corner opposite the old side becomes the first corner of both triangles.
    void flip(SideReference place) {
        int left = place.face, right = faces[left].sides[place.side].face;
        Face f = faces[left], g = faces[right];
        int i = place.side, j = sideTo(right, left);
        int p = f.corners[i], a = f.corners[nextCorner(i)], b = f.corners[previousCorner(i)],
            d = g.corners[j];
        faces[left] = {{p, a, d}, {g.sides[nextCorner(j)], Side{right}, f.sides[previousCorner(i)]}};
        faces[right] = {{p, d, b}, {g.sides[previousCorner(j)], f.sides[nextCorner(i)], Side{left}}};
        replaceNeighbour(g.sides[nextCorner(j)].face, right, left);
        replaceNeighbour(f.sides[nextCorner(i)].face, left, right);
        faceOf[p] = faceOf[a] = faceOf[d] = left;
        faceOf[b] = right;
    }

    bool violatesDelaunay(SideReference place) const {
        const Face& f = faces[place.face];
        const Side& side = f.sides[place.side];
        if (side.face == none || side.lineCount > 0) return false;
        auto [a, b, c] = f.corners;
        // If a new point lies on an existing side, it creates a triangle without area, which must be removed.
        return orientation(a, b, c) == 0 ||
               isInCircle(points[a], points[b], points[c], points[getOppositePoint(place)]);
    }

    /// Restores the Delaunay property after a point was added. `changed` contains the triangles around this
    /// point. The point must be their first corner.
    void restoreDelaunay(std::vector<int> changed) {
        while (!changed.empty()) {
            SideReference place{changed.back(), 0};
            changed.pop_back();
            if (!violatesDelaunay(place)) continue;
            changed.push_back(place.face);
            changed.push_back(faces[place.face].sides[0].face);
            flip(place);
        }
    }

    /// Creates an edge from the point `from` towards the point `to`. The edge ends at the first point on the
    /// way. Returns that point, or `none` if another line is in the way.
    int createEdgeTowards(int from, int to) {
        int reached = none;
        Edge first{};
        visitAround(from, [&](int face, int corner) {
            int right = faces[face].corners[nextCorner(corner)],
                left = faces[face].corners[previousCorner(corner)];
            std::int64_t side = orientation(from, to, right);
            bool ahead = (points[right] - points[from]).inner(points[to] - points[from]) > 0;
            if (side == 0 && ahead) reached = right;
            first = {right, left};
            return reached != none || (side < 0 && orientation(from, to, left) > 0);
        });
        if (reached != none) return reached;

        std::deque<Edge> crossing;
        for (Edge edge = first; reached == none;) {
            SideReference place = find(edge);
            if (faces[place.face].sides[place.side].lineCount > 0) return none;
            crossing.push_back(edge);
            int next = getOppositePoint(place);
            std::int64_t side = orientation(from, to, next);
            if (side == 0) reached = next;
            (side > 0 ? edge.to : edge.from) = next;
        }
        clear(crossing, from, reached);
        return reached;
    }

    /// Flips the edges in `crossing` until no edge crosses the line between the points `from` and `to`.
    void clear(std::deque<Edge> crossing, int from, int to) {
        std::vector<Edge> made;
        while (!crossing.empty()) {
            Edge edge = crossing.front();
            crossing.pop_front();
            SideReference place = find(edge);
            int p = faces[place.face].corners[place.side], d = getOppositePoint(place);
            if (orientation(p, edge.from, d) <= 0 || orientation(d, edge.to, p) <= 0) {
                crossing.push_back(edge); // this edge can be flipped only after its neighbours
                continue;
            }
            flip(place);
            std::int64_t a = orientation(from, to, p), b = orientation(from, to, d);
            if ((a < 0 && b > 0) || (a > 0 && b < 0))
                crossing.push_back({p, d});
            else if (a != 0 || b != 0)
                made.push_back({p, d});
        }
        for (bool changed = true; changed;) {
            changed = false;
            for (Edge& edge : made) {
                SideReference place = find(edge);
                if (!violatesDelaunay(place)) continue;
                edge = {faces[place.face].corners[place.side], getOppositePoint(place)};
                flip(place);
                changed = true;
            }
        }
    }

    std::vector<BasePoint> points;
    std::vector<int> faceOf; ///< for each point, one of the triangles around it
    std::vector<Face> faces;
};

} // namespace

std::vector<Triangle> triangulate(const std::vector<BasePoint>& outline,
                                  const std::vector<std::vector<BasePoint>>& holes) {
    if (outline.size() < 3) return {};
    BasePoint low = outline[0], high = outline[0];
    auto widen = [&](const std::vector<BasePoint>& line) {
        for (BasePoint p : line) {
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
    };
    widen(outline);
    for (const auto& hole : holes) widen(hole);
    if (std::int64_t(high.x) - low.x > maxExtent || std::int64_t(high.y) - low.y > maxExtent) return {};

    Mesh mesh(low - BasePoint{1, 1}, high + BasePoint{1, 1});
    auto addPoints = [&](const std::vector<BasePoint>& line, bool counterClockwise) {
        std::vector<int> numbers;
        for (BasePoint p : line) numbers.push_back(mesh.addPoint(p));
        if (isCounterClockwise(line) != counterClockwise) std::reverse(numbers.begin(), numbers.end());
        return numbers;
    };
    std::vector<int> border = addPoints(outline, true);
    std::vector<std::vector<int>> gaps;
    for (const auto& hole : holes) gaps.push_back(addPoints(hole, false));

    if (!mesh.addLine(border)) return {};
    for (const auto& gap : gaps) mesh.addLine(gap);
    return mesh.getInside();
}

} // namespace kiv::math::edges
