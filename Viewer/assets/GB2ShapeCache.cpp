/*
 * Loads physics shapes from property lists, converts them from points to metres and creates Box2D
 * fixtures from them. `addShapesWithFile` stores checked outlines with their properties under a
 * body name, and the other functions look them up through `findFixtures`. Both sides compose
 * accents in the name first, so the two spellings meet at one key. Stored definitions have no
 * shape pointer; it is set on a copy just before `CreateFixture`. Files must be loaded before
 * bodies ask for their shapes.
 */
#include "Viewer/assets/GB2ShapeCache.h"

#include "utility/CharEncode.h"
#include "utility/GeometryText.h"
#include "utility/KIVException.h"
#include "utility/Log.h"
#include "utility/Plist.h"

namespace pagemoor {

using kiv::util::CharEncode;

namespace {

b2Vec2 toMetres(std::string_view text, float pointsPerMetre) {
    auto p = kiv::math::toPoint(text);
    return {p.x / pointsPerMetre, p.y / pointsPerMetre};
}

/// Reads a number and limits it to the range from 0 to 10000. With larger values, the physics world would
/// calculate infinite numbers.
float readPositive(DictionaryNode fixture, const char* key) {
    // The comparison is also false for NaN, which therefore becomes 0 like a negative number. A
    // value of 20000 becomes 10000.
    float value = fixture.getFloatValue(key);
    return value > 0 ? std::min(value, 1e4f) : 0;
}

b2FixtureDef readFixtureProperties(DictionaryNode fixture) {
    b2FixtureDef def;
    def.density = readPositive(fixture, "density");
    def.friction = readPositive(fixture, "friction");
    def.restitution = readPositive(fixture, "restitution");
    def.isSensor = fixture.getIntValue("isSensor") != 0;
    // Without filter keys, a fixture belongs to category 1 and accepts all 16 categories. The
    // casts keep the low 16 bits, so a mask of -1 also becomes 0xFFFF.
    def.filter.categoryBits = std::uint16_t(fixture.getIntValue("filter_categoryBits", 1));
    def.filter.maskBits = std::uint16_t(fixture.getIntValue("filter_maskBits", 0xFFFF));
    def.filter.groupIndex = std::int16_t(fixture.getIntValue("filter_groupIndex"));
    return def;
}

} // namespace

bool GB2ShapeCache::addShapesWithFile(const std::string& path) {
    Plist file;
    auto found = file.open(path) ? file.getRootNode().getDictionary("bodies") : DictionaryNode();
    if (!found) {
        kiv::util::log::Log::WriteError("No physics shapes were found in the file " + path);
        return false;
    }
    // A page has only one physics world, so the first file determines the scale for all files.
    float ratio = file.getRootNode().getDictionary("metadata").getFloatValue("ptm_ratio", pointsPerMetre);
    // Must happen before the loop, which divides by this value: at 32, a coordinate of 64 points
    // becomes 2 metres. A ratio of 0, below 0 or NaN keeps the current value.
    if (fixturesByName.empty() && ratio > 0) pointsPerMetre = ratio;

    for (const auto& [name, value] : found) {
        // Starts with an empty list, so a body that was loaded before under this name is replaced,
        // not extended.
        auto& fixtures = fixturesByName[CharEncode::composeAccents(name)] = {};
        for (auto entry : value.dictionary().getArray("fixtures")) {
            auto fixture = entry.dictionary();
            b2FixtureDef stuff = readFixtureProperties(fixture);
            if (auto described = fixture.getDictionary("circle")) {
                b2Vec2 centre = toMetres(described.getStringValue("position"), pointsPerMetre);
                if (auto circle = createCircle(centre, described.getFloatValue("radius") / pointsPerMetre))
                    fixtures.emplace_back(*circle, stuff);
            }
            // Each polygon becomes its own fixture with the properties read above. One that
            // `createPolygon` rejects, for example because it has 9 corners, is left out while the
            // rest of the body is kept.
            for (auto corners : fixture.getArray("polygons")) {
                std::vector<b2Vec2> points;
                for (auto corner : corners.array())
                    points.push_back(toMetres(corner.getValue(), pointsPerMetre));
                if (auto polygon = createPolygon(points)) fixtures.emplace_back(*polygon, stuff);
            }
        }
    }
    return true;
}

const std::vector<GB2ShapeCache::Fixture>* GB2ShapeCache::findFixtures(const std::string& name) const {
    const auto found = fixturesByName.find(CharEncode::composeAccents(name));
    return found == fixturesByName.end() ? nullptr : &found->second;
}

void GB2ShapeCache::addFixturesToBody(b2Body& body, const std::string& name) const {
    const auto* fixtures = findFixtures(name);
    if (!fixtures) return;
    // Copies each entry, because the cache is shared by all bodies and must not keep the shape
    // pointer. The pointer to the local outline is sufficient, since Box2D clones the shape in
    // `CreateFixture`.
    for (auto [outline, stuff] : *fixtures) {
        stuff.shape = &getB2Shape(outline);
        body.CreateFixture(&stuff);
    }
}

void GB2ShapeCache::changeScale(b2Body& body, const std::string& name, float factor) const {
    const auto* fixtures = findFixtures(name);
    if (!fixtures) return;
    for (auto [outline, stuff] : *fixtures) {
        // Scaled shapes pass the same checks as loaded ones. With a factor of 0.001, the corners
        // of a 1 metre square merge into one, so no fixture is added.
        auto create = [&](const auto& shape) {
            if (!shape) return;
            stuff.shape = &*shape;
            body.CreateFixture(&stuff);
        };
        if (auto* circle = std::get_if<b2CircleShape>(&outline)) {
            create(createCircle(circle->m_p, circle->m_radius * factor));
        } else {
            const auto& polygon = std::get<b2PolygonShape>(outline);
            // Only the first `m_count` elements of the fixed-size vertex array are set.
            std::vector<b2Vec2> corners(polygon.m_vertices, polygon.m_vertices + polygon.m_count);
            for (b2Vec2& corner : corners) corner *= factor;
            create(createPolygon(corners));
        }
    }
}

std::vector<Outline> GB2ShapeCache::getShapes(const std::string& name) const {
    const auto* fixtures = findFixtures(name);
    // A known name whose shapes were all rejected does not throw; it gives an empty vector.
    if (!fixtures) throw kiv::util::KIVException("Shape file not found.");
    std::vector<Outline> outlines;
    for (const auto& fixture : *fixtures) outlines.push_back(fixture.outline);
    return outlines;
}

} // namespace pagemoor
