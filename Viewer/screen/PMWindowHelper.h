#pragma once

#include "engine/picture/Image.h"
#include "engine/scene/Director.h"

#include <string>
#include <vector>

namespace pagemoor {

class DTOOffsetByResolution;

/// Brings three sizes together: the screen in pixels; the design, 1363 x 768 points, in which everything is
/// placed and of which a screen shows the middle; and the book, which lies in the middle of the design.
class PMWindowHelper {
public:
    using Point = kiv::math::Point;
    using Rect = kiv::math::Rect;
    using Size = kiv::math::Size;

    /// Which side of the book fills the screen. Other values leave the book as it is.
    enum ResizePolicy { FitHeight = 0, FitWidth = 1 };

    static PMWindowHelper& sharedInstance();

    // --- The screen
    Size getScreenSize() const { return engine::Director::shared().getFrameSize(); }
    float getScreenWidth() const { return getScreenSize().width; }
    float getScreenHeight() const { return getScreenSize().height; }
    /// A part of the screen's width or height, in pixels.
    float getX(float fraction) const { return getScreenWidth() * fraction; }
    float getY(float fraction) const { return getScreenHeight() * fraction; }

    // --- The design
    static constexpr Size getGLDesignSize() { return {1363, 768}; }
    float getGLWidth() const { return engine::Director::shared().getDesignSize().width; }
    float getGLHeight() const { return engine::Director::shared().getDesignSize().height; }
    /// Pixels for a point of the design.
    float getScaleX() const { return getScreenWidth() / getGLWidth(); }
    float getScaleY() const { return getScreenHeight() / getGLHeight(); }
    float getResolutionRatio() const { return getScaleX(); }
    /// The part that can be seen.
    Rect getVisibleRect() const;
    /// The width that can be seen when the whole height is.
    float getVisibleFrameSize() const { return getGLHeight() * getScreenWidth() / getScreenHeight(); }
    /// How much of the design the screen cuts off, at each of two sides.
    Point getBleedingOffset() const { return getVisibleRect().origin; }

    // --- The book
    Size getPMDesignSize() const { return pmDesignSize; }
    /// A book without a size keeps the one that was.
    void onPMDesignSizeChanged(Size size) {
        if (!size.isEmpty()) pmDesignSize = size;
    }
    int getResizePolicy() const { return resizePolicy; }
    void onPMResizePolicyChanged(int policy) { resizePolicy = policy; }
    /// Pixels for a point of the book.
    float getScale() const;
    /// Where the book's lower left corner lies in the design: scaled to fill one side of it, and as it is.
    Point getItemsOffset() const;
    /// Where the page lies in the design.
    Rect getPageRect() const { return {getItemsOffset(), pmDesignSize}; }
    Point getDifferenceBetweenPMAndGLDesignSizes() const;
    /// How much more than the book the screen shows at each of two sides; below 0 when it shows less.
    Point getCutAreaOffset(bool absolute) const;
    /// Moves a point by fractions of the way from the book's border to that of what can be seen, so that it
    /// keeps its distance to the latter.
    Point convertPercentageToBleeding(Point fractions) const;
    Point addBleedingToPoint(Point p, Point fractions) const {
        return p + convertPercentageToBleeding(fractions);
    }
    Point subBleedingToPoint(Point p, Point fractions) const {
        return p - convertPercentageToBleeding(fractions);
    }
    /// The first that is meant for exactly this screen, or null.
    kiv::util::Ptr<DTOOffsetByResolution> getCurrentOffsetFromResolutionList(
        const std::vector<kiv::util::Ptr<DTOOffsetByResolution>>& offsets) const;
    /// How much a page must be enlarged to fill a screen of that shape.
    float getResolutionZoomAdjustment(float width, float height) const;
    float getResolutionZoomAdjustment() const {
        return getResolutionZoomAdjustment(getScreenWidth(), getScreenHeight());
    }
    Point convertFromWorldToScreenPosition(Point p) const;

    // --- Pictures of the screen, upright
    /// From a place in the design, and a size in the page, to pixels of the screen.
    Rect convertScreenshotRectToFrameSpace(const Rect& rect) const;
    /// Of a part in pixels; what lies outside the screen is left out. Null when nothing is left.
    engine::Ptr<engine::Image> createImageFromPrintScreen(const Rect& pixels) const;
    engine::Ptr<engine::Image> createImageFromPrintScreen() const;
    /// Writes a part of the design, or all of it, to a file. Answers whether it is there.
    bool savePrintScreenAt(const std::string& path, const Rect& rect) const;
    bool savePrintScreenAt(const std::string& path) const;

private:
    Size pmDesignSize{1024, 768};
    int resizePolicy = FitHeight;
};

} // namespace pagemoor
