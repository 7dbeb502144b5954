#pragma once

#include "Viewer/pm/book/page/item/Behavior/Polygon.h"
#include "Viewer/pm/book/page/item/PageItem.h"

namespace pagemoor {

/// The outline of an item: what a finger hits, and what its body collides with. Polygons are in metres, seen
/// from the item's anchor.
class Shape {
public:
    virtual ~Shape() = default;
    /// Null for no description, or for a named outline that the page's shape files do not hold.
    static std::unique_ptr<Shape> factoryShape(PageItem& owner, const Ptr<DTOShape>& description);

    /// Takes the owner's size and edges of this moment; called when the owner enters the scene.
    virtual void setUp() {}
    virtual void onExit() {}
    /// A point in points, relative to the owner's anchor. Points at infinity or nowhere hit nothing.
    virtual bool collides(float x, float y) const;
    /// Fits the outline to a scale that the owner is about to have.
    virtual void setShapeScale(float scale) { shapeScale = scale; }
    float getShapeScale() const { return shapeScale; }
    const std::vector<b2PolygonShape>& getB2Shapes() const { return polygons; }

protected:
    explicit Shape(PageItem& owner);

    PageItem& owner;
    float pointsPerMetre = 32; ///< as everywhere on the page
    float shapeScale = 1;
    std::vector<b2PolygonShape> polygons;
};

/// A box around the owner's content. With a scale it is the body's box that grows: touches come in the
/// owner's own space, which grows with it.
class ShapeBoundingBox : public Shape {
public:
    explicit ShapeBoundingBox(PageItem& owner) : Shape(owner) {}
    void setUp() override;
    void setShapeScale(float scale) override;
    bool collides(float x, float y) const override;
    /// Another box, in points seen from the anchor.
    void setBox(Size size, Point centre);

private:
    void fitContent(float scale);

    float boxScale = 1;
};

/// The traced outline of a picture: what lies within an odd number of its lines is inside, so it can have
/// holes.
class CalculatedShape : public Shape {
public:
    explicit CalculatedShape(PageItem& owner) : Shape(owner) {}
    void setUp() override;
    void onExit() override { polygons.clear(); }
    bool collides(float x, float y) const override;
};

/// An outline drawn by the book's makers, by its name in the page's shape files.
class ShapeFromCache : public Shape {
public:
    /// Throws `KIVException` for a name that no shape file holds.
    ShapeFromCache(PageItem& owner, const std::string& bodyName);
    const std::string& getBodyName() const { return bodyName; }

private:
    std::string bodyName;
};

} // namespace pagemoor
