#pragma once

#include "Viewer/assets/Polygon.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// The outlines of an item. They define where the item can be touched, and where its body collides. They are
/// stored in metres, relative to the point `getOrigin`, and without the scale of the item.
class Shape {
public:
    virtual ~Shape() = default;
    /// Creates the shape for a record. Returns null if the record is null, or if no shape file of the page
    /// contains the shape.
    static std::unique_ptr<Shape> factoryShape(PageItem& owner, const Ptr<DTOShape>& record);

    /// Calculates the outlines from the current size of the item, or from the outline of its image.
    virtual void calculateOutlines() {}
    virtual void onExit() {}
    /// Returns whether a point is inside the shape. The coordinates are in points, relative to the item's
    /// anchor point. Returns false if they are infinite or not numbers.
    virtual bool collides(float x, float y) const;
    /// Like `collides`, but uses the scale from `setShapeScale` instead of the current scale of the item.
    bool collidesWithFinger(float x, float y) const;
    /// Sets the scale that the item will have at the end of a running animation. Only a `ShapeBoundingBox`
    /// uses this scale: its body gets the scale immediately, and touches use it until `useCurrentItemScale`
    /// is called.
    virtual void setShapeScale(Point /*scale*/) {}
    void useCurrentItemScale() { scaleAfterAnimation.reset(); }
    /// Returns the scale from `setShapeScale`, or the current scale of the item.
    Point getShapeScale() const {
        return scaleAfterAnimation.value_or(Point{owner.getScaleX(), owner.getScaleY()});
    }
    /// Returns the scale for the area of an immaterial body. Only an "Action Scale" changes this scale, and
    /// only for a `ShapeBoundingBox`.
    float getAreaScale() const { return areaScale; }
    const std::vector<Outline>& getB2Shapes() const { return outlines; }
    /// Returns the origin of the outlines, in points relative to the item's anchor point. For most shapes,
    /// the origin is the anchor point itself.
    virtual Point getOrigin() const { return {}; }
    /// Returns the bounding box of all outlines, in points relative to the item's anchor point. The scale of
    /// the item is not included. Returns an empty rectangle if there are no outlines.
    Rect getBox() const;

protected:
    explicit Shape(PageItem& owner);

    PageItem& owner;
    float pointsPerMetre = 32; ///< the same value for all shapes of the page
    std::vector<Outline> outlines;
    std::optional<Point> scaleAfterAnimation;
    float areaScale = 1; ///< see `getAreaScale`
};

/// A rectangle around the content of the item.
class ShapeBoundingBox : public Shape {
public:
    explicit ShapeBoundingBox(PageItem& owner) : Shape(owner) {}
    void calculateOutlines() override;
    void setShapeScale(Point scale) override;
    bool isScaledByAnimation() const { return scaleAfterAnimation.has_value(); }
    void setAreaScale(float scale) { areaScale = scale; }
    /// Replaces the rectangle. `centre` is in points, relative to the item's anchor point.
    void setBox(Size size, Point centre);
};

/// The outline of an image, which is calculated from its pixels. The shape can have holes: a point is inside
/// the shape if an odd number of its outlines surrounds the point.
class CalculatedShape : public Shape {
public:
    explicit CalculatedShape(PageItem& owner) : Shape(owner) {}
    void calculateOutlines() override;
    void onExit() override { outlines.clear(); }
    /// Returns the lower left corner of the image.
    Point getOrigin() const override { return -owner.getAnchorPointInPoints(); }
    bool collides(float x, float y) const override;
};

/// A shape that a book author has drawn and saved in a shape file. It is found by its name.
class ShapeFromCache : public Shape {
public:
    /// Throws a `KIVException` if no shape file of the page contains this name.
    ShapeFromCache(PageItem& owner, const std::string& bodyName);
    const std::string& getBodyName() const { return bodyName; }

private:
    std::string bodyName;
};

} // namespace pagemoor
