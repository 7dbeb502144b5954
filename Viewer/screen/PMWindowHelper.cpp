#include "Viewer/screen/PMWindowHelper.h"

#include "DTO/book/DTOOffsetByResolution.h"
#include "DTO/book/DTOResolutionPolicy.h"
#include "engine/draw/Renderer.h"

namespace pagemoor {

using engine::Director;

PMWindowHelper& PMWindowHelper::sharedInstance() {
    static PMWindowHelper helper;
    return helper;
}

float PMWindowHelper::getScale() const {
    if (resizePolicy == FitWidth) return getScreenWidth() / bookDesignSize.width;
    if (resizePolicy == FitHeight) return getScreenHeight() / bookDesignSize.height;
    return 1;
}

kiv::math::Point PMWindowHelper::getItemsOffset() const {
    constexpr Size design = getGLDesignSize();
    float book = bookDesignSize.width / bookDesignSize.height;
    if (design.width / design.height > book) return {(design.width - book * design.height) / 2, 0};
    return {0, (design.height - design.width / book) / 2};
}

kiv::math::Point PMWindowHelper::getDifferenceBetweenPMAndGLDesignSizes() const {
    constexpr Size design = getGLDesignSize();
    return {(design.width - bookDesignSize.width) / 2, (design.height - bookDesignSize.height) / 2};
}

kiv::math::Point PMWindowHelper::getCutAreaOffset(bool absolute) const {
    Size screen = getScreenSize();
    Point cut =
        resizePolicy == FitHeight
            ? Point{(screen.width * bookDesignSize.height / screen.height - bookDesignSize.width) / 2, 0}
            : Point{0, (screen.height * bookDesignSize.width / screen.width - bookDesignSize.height) / 2};
    return absolute ? Point{std::abs(cut.x), std::abs(cut.y)} : cut;
}

kiv::math::Point PMWindowHelper::convertPercentageToBleeding(Point fractions) const {
    Size visible = getVisibleRect().size;
    if (resizePolicy == FitHeight) {
        float way = (visible.width * bookDesignSize.height / getGLHeight() - bookDesignSize.width) / 2;
        // `way` is negative if the screen cuts off the left and right edges of the book. A "Bleeding Offset
        // X" of 1 then moves an item to the left. In a book that is wider than 1024 points, it always moves
        // an item to the right.
        if (bookDesignSize.width > 1024) way = std::abs(way);
        return {fractions.x * way, 0};
    }
    // The fraction 1 always moves an item up, and the fraction -1 moves an item down. Therefore the distance
    // must be positive.
    float height = visible.height / getResolutionZoomAdjustment();
    return {0, fractions.y * std::abs(height - bookDesignSize.height) / 2};
}

kiv::util::Ptr<DTOOffsetByResolution> PMWindowHelper::getCurrentOffsetFromResolutionList(
    const std::vector<kiv::util::Ptr<DTOOffsetByResolution>>& offsets) const {
    for (const auto& offset : offsets) {
        auto resolution = offset->getResolution();
        if (resolution &&
            getScreenSize() == Size{float(resolution->getWidth()), float(resolution->getHeight())})
            return offset;
    }
    return nullptr;
}

float PMWindowHelper::getResolutionZoomAdjustment(float width, float height) const {
    if (resizePolicy == FitHeight || getGLHeight() == 0) return 1;
    // The visible width is never larger than the design area, even on a very wide screen.
    return std::min(width / height * getGLHeight(), getGLWidth()) / bookDesignSize.width;
}

kiv::math::Point PMWindowHelper::convertFromWorldToScreenPosition(Point p) const {
    Director& director = Director::shared();
    return {director.getViewPort().minX() + director.getScale() * getItemsOffset().x + p.x, p.y};
}

kiv::math::Rect PMWindowHelper::convertScreenshotRectToFrameSpace(const Rect& rect) const {
    Director& director = Director::shared();
    return {director.getViewPort().origin + rect.origin * director.getScale(),
            rect.size * director.getScale() * getResolutionZoomAdjustment()};
}

engine::Ptr<engine::Image> PMWindowHelper::createImageFromPrintScreen(const Rect& pixels) const {
    return engine::Renderer::shared().capture(pixels);
}

engine::Ptr<engine::Image> PMWindowHelper::createImageFromPrintScreen() const {
    return createImageFromPrintScreen(Director::shared().getViewPort());
}

bool PMWindowHelper::savePrintScreenAt(const std::string& path, const Rect& rect) const {
    auto picture = createImageFromPrintScreen(convertScreenshotRectToFrameSpace(rect));
    return picture && picture->save(path);
}

bool PMWindowHelper::savePrintScreenAt(const std::string& path) const {
    return savePrintScreenAt(path, {0, 0, getGLWidth(), getGLHeight()});
}

} // namespace pagemoor
