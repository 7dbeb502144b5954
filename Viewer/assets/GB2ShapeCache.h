#pragma once

#include "Viewer/assets/Polygon.h"

#include <map>
#include <string>
#include <vector>

namespace pagemoor {

/// The shapes of physics bodies. Book authors draw them with an editor and save them in shape files under the
/// name of the body.
///
/// Some operating systems store "á" as "a" and a separate accent. Both spellings are the same name.
class GB2ShapeCache {
public:
    /// Adds all bodies of a shape file. Returns false and logs an error if the file contains no bodies.
    bool addShapesWithFile(const std::string& path);

    /// Adds all shapes with this name to a body. Does nothing if the name is unknown.
    void addFixturesToBody(b2Body& body, const std::string& name) const;
    /// Scales all shapes with this name by `factor`, and adds them to a body. The centres of circles are not
    /// scaled. In spite of its name, the function does not change the shapes that the body already has.
    void changeScale(b2Body& body, const std::string& name, float factor) const;
    /// Returns the shapes with this name in the order of the file. Throws a `KIVException` with the text
    /// "Shape file not found." if the name is unknown.
    std::vector<Outline> getShapes(const std::string& name) const;
    /// Returns the number of points in a metre. It is defined in the first shape file.
    float getPointsPerMetre() const { return pointsPerMetre; }

private:
    struct Fixture {
        Outline outline;
        b2FixtureDef properties; ///< the density, friction and other properties, without the shape
    };
    /// Returns null if the name is unknown.
    const std::vector<Fixture>* findFixtures(const std::string& name) const;

    std::map<std::string, std::vector<Fixture>> fixturesByName;
    float pointsPerMetre = 32;
};

} // namespace pagemoor
