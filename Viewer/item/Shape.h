#pragma once

#include "Viewer/assets/Polygon.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// The outline of an item: what a finger hits, and what its body collides with. It is in metres, seen from
/// the item's anchor, and in the item's own space: where the item is scaled, it is too.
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
    /// The same for a finger, which hits a growing item where it is going to be.
    bool collidesWithFinger(float x, float y) const;
    /// A scale that the owner is about to have. It counts until `endShapeScale`.
    virtual void setShapeScale(Point scale) { coming = scale; }
    void endShapeScale() { coming.reset(); }
    /// The owner's, or the one that it is about to have.
    Point getShapeScale() const { return coming.value_or(Point{owner.getScaleX(), owner.getScaleY()}); }
    const std::vector<Outline>& getB2Shapes() const { return outlines; }
    /// Where the outlines begin, in points seen from the anchor.
    virtual Point getOrigin() const { return {}; }
    /// Around all outlines, in points of the owner's space seen from its anchor. Empty without any.
    Rect getBox() const;

protected:
    explicit Shape(PageItem& owner);

    PageItem& owner;
    float pointsPerMetre = 32; ///< as everywhere on the page
    std::vector<Outline> outlines;

private:
    std::optional<Point> coming;
};

/// A box around the owner's content.
class ShapeBoundingBox : public Shape {
public:
    explicit ShapeBoundingBox(PageItem& owner) : Shape(owner) {}
    void setUp() override;
    void setShapeScale(Point scale) override;
    /// Another box, in points seen from the anchor.
    void setBox(Size size, Point centre);
};

/// The traced outline of a picture: what lies within an odd number of its lines is inside, so it can have
/// holes.
class CalculatedShape : public Shape {
public:
    explicit CalculatedShape(PageItem& owner) : Shape(owner) {}
    void setUp() override;
    void onExit() override { outlines.clear(); }
    /// The corner of the picture.
    Point getOrigin() const override { return -owner.getAnchorPointInPoints(); }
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
