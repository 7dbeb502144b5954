#pragma once

#include "Viewer/assets/Polygon.h"

#include <map>
#include <string>
#include <vector>

namespace pagemoor {

/// The outlines and the stuff of bodies, drawn by a book's makers and kept in shape files under their names.
class GB2ShapeCache {
public:
    /// Adds the bodies of a file. False, with a line in the log, when it is no shape file.
    bool addShapesWithFile(const std::string& path);

    /// Creates on a body all fixtures of a name. Nothing for an unknown one.
    void addFixturesToBody(b2Body& body, const std::string& name) const;
    /// The same in another size. Round parts grow where they are.
    void changeScale(b2Body& body, const std::string& name, float factor) const;
    /// What a name is made of, in the order of the file. Throws `KIVException` "Shape file not found." when
    /// no file has it.
    std::vector<Outline> getShapes(const std::string& name) const;
    /// Points for one metre, as the first file says.
    float getPointsPerMetre() const { return pointsPerMetre; }

private:
    struct Fixture {
        Outline outline;
        b2FixtureDef stuff; ///< without the outline
    };
    std::map<std::string, std::vector<Fixture>> bodies;
    float pointsPerMetre = 32;
};

} // namespace pagemoor
