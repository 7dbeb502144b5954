#pragma once

#include "engine/picture/Image.h"
#include "engine/scene/Director.h"

#include <string>
#include <vector>

namespace pagemoor {

class DTOOffsetByResolution;

/// Converts positions and sizes between three areas:
/// * the screen, in pixels
/// * the design area of 1363 x 768 points, whose middle part is visible on the screen
/// * the book, which is in the middle of the design area
class PMWindowHelper {
public:
    using Point = kiv::math::Point;
    using Rect = kiv::math::Rect;
    using Size = kiv::math::Size;

    /// Specifies whether the height or the width of the book is fitted to the screen. If a book file contains
    /// another value, the width is fitted, but `getScale` returns 1.
    enum ResizePolicy { FitHeight = 0, FitWidth = 1 };

    static PMWindowHelper& sharedInstance();

    // --- The screen
    Size getScreenSize() const { return engine::Director::shared().getWindowSize(); }
    float getScreenWidth() const { return getScreenSize().width; }
    float getScreenHeight() const { return getScreenSize().height; }
    /// Converts a fraction of the screen's width or height to pixels.
    float getX(float fraction) const { return getScreenWidth() * fraction; }
    float getY(float fraction) const { return getScreenHeight() * fraction; }

    // --- The design area
    static constexpr Size getGLDesignSize() { return {1363, 768}; }
    float getGLWidth() const { return engine::Director::shared().getDesignSize().width; }
    float getGLHeight() const { return engine::Director::shared().getDesignSize().height; }
    /// Returns the number of pixels for one point of the design area.
    float getScaleX() const { return getScreenWidth() / getGLWidth(); }
    float getScaleY() const { return getScreenHeight() / getGLHeight(); }
    float getResolutionRatio() const { return getScaleX(); }
    /// Returns the part of the design area that is visible on the screen.
    Rect getVisibleRect() const { return engine::Director::shared().getVisibleRect(); }
    /// Returns the width of the visible part of the design area. The result is only valid if the screen shows
    /// the whole height of the design area.
    float getVisibleFrameSize() const { return getGLHeight() * getScreenWidth() / getScreenHeight(); }
    /// Returns the distance that the screen cuts off at each edge of the design area.
    Point getBleedingOffset() const { return getVisibleRect().origin; }

    // --- The book
    /// Returns the size of the book in points.
    Size getPMDesignSize() const { return bookDesignSize; }
    /// Sets the size of the book. An empty size is ignored.
    void onPMDesignSizeChanged(Size size) {
        if (!size.isEmpty()) bookDesignSize = size;
    }
    int getResizePolicy() const { return resizePolicy; }
    void onPMResizePolicyChanged(int policy) { resizePolicy = policy; }
    /// Returns the number of pixels for one point of the book.
    float getScale() const;
    /// Returns the lower left corner of the book in the design area. The book is scaled to fill the width or
    /// the height of the design area.
    Point getItemsOffset() const;
    /// Returns the position of the page in the design area, and the size of the page in points of the book.
    Rect getPageRect() const { return {getItemsOffset(), bookDesignSize}; }
    /// Returns the offset that `getItemsOffset` would return if the book were not scaled.
    Point getDifferenceBetweenPMAndGLDesignSizes() const;
    /// Returns the distance by which the screen extends beyond the book on each side, including black
    /// borders. The distance is negative if the screen cuts off a part of the book. With `absolute`, returns
    /// the absolute value.
    Point getCutAreaOffset(bool absolute) const;
    /// Returns the distance between the edge of the book and the edge of the visible area, multiplied by
    /// `fractions`. An item that must stay at the edge of every screen specifies these fractions in its
    /// "Bleeding Offset" keys.
    Point convertPercentageToBleeding(Point fractions) const;
    Point addBleedingToPoint(Point p, Point fractions) const {
        return p + convertPercentageToBleeding(fractions);
    }
    Point subBleedingToPoint(Point p, Point fractions) const {
        return p - convertPercentageToBleeding(fractions);
    }
    /// Returns the element of `offsets` for exactly the current screen size, or null.
    kiv::util::Ptr<DTOOffsetByResolution> getCurrentOffsetFromResolutionList(
        const std::vector<kiv::util::Ptr<DTOOffsetByResolution>>& offsets) const;
    /// Returns the zoom factor with which a page fills a screen of this size.
    float getResolutionZoomAdjustment(float width, float height) const;
    float getResolutionZoomAdjustment() const {
        return getResolutionZoomAdjustment(getScreenWidth(), getScreenHeight());
    }
    /// Converts `p.x`, the distance from the left edge of the book in pixels, to the distance from the left
    /// edge of the screen. `p.y` stays the same.
    Point convertFromWorldToScreenPosition(Point p) const;

    // --- Screenshots
    /// Converts a rectangle such as `getPageRect` to screen pixels. The origin of `rect` must be in points of
    /// the design area, but its width and height must be in points of the book. These points can have
    /// different sizes.
    Rect convertScreenshotRectToFrameSpace(const Rect& rect) const;
    /// Returns a screenshot of the rectangle `pixels`, without the parts that are outside the screen. Returns
    /// null if the whole rectangle is outside the screen.
    engine::Ptr<engine::Image> createImageFromPrintScreen(const Rect& pixels) const;
    engine::Ptr<engine::Image> createImageFromPrintScreen() const;
    /// Saves a part of the design area, or the whole area, to an image file. Returns false if the file was
    /// not written.
    bool savePrintScreenAt(const std::string& path, const Rect& rect) const;
    bool savePrintScreenAt(const std::string& path) const;

private:
    Size bookDesignSize{1024, 768};
    int resizePolicy = FitHeight;
};

} // namespace pagemoor
