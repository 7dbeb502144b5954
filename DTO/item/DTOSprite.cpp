/*
 * Calculates the shape of a sprite from the pixels of its image, and reads the size of that image.
 * Each outer outline becomes one shape in the edges set, and that shape holds the triangles that
 * fill the outline around its holes.
 */
#include "DTO/item/DTOSprite.h"

#include "DTO/item/DTOConnectedShape.h"
#include "DTO/util/BookPicture.h"
#include "utility/OptBoundary.h"
#include "utility/TimeMeasure.h"
#include "utility/Triangulation.h"

namespace pagemoor {

using kiv::util::make;
namespace edges = kiv::math::edges;

void DTOSprite::calculateShape() {
    kiv::util::timeMeasure::TimeMeasure measure("DTOSprite::calculateShape");
    auto image = readBookPicture(getImagePath());
    if (!image) return; // an old outline is better than none
    setEdgesSet(Records());
    setDirty();

    edges::OptBoundary outlines;
    outlines.createPoints(image->getPixels().data(), image->getWidth(), image->getHeight(),
                          image->hasAlpha());
    for (int i = 0; i < outlines.count(); ++i) {
        const edges::Polyline& outline = outlines.get(i);
        // Holes are handled together with the outline that contains them, and two points or fewer
        // enclose no area.
        if (outline.isHole() || outline.count() <= 2) continue;
        std::vector<std::vector<edges::BasePoint>> holes;
        // A nested outline that is not a hole is left out here, because the outer loop visits it
        // as an outline of its own.
        for (int nested : outline.getNested())
            if (const auto& hole = outlines.get(nested); hole.isHole() && hole.count() > 3)
                holes.push_back(hole.getPoints());

        // Two separate spots, one of them with a hole, give two shapes. The hole only changes the
        // triangles of its own spot.
        auto shape = make<DTOConnectedShape>();
        addToEdgesSet(shape);
        for (const auto& corners : edges::triangulate(outline.getPoints(), holes)) {
            auto triangle = make<DTOConnectedShape>();
            Points points;
            for (auto corner : corners) points.push_back({float(corner.x), float(corner.y)});
            triangle->setEdges(points);
            triangle->setVersion("2.0");
            shape->addToPolygon(triangle);
        }
    }
}

kiv::math::Size DTOSprite::getContentSize() const {
    auto image = readBookPicture(getImagePath());
    return image ? image->getSize() : kiv::math::Size();
}

} // namespace pagemoor
