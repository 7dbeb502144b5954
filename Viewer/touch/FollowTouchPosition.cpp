#include "Viewer/touch/FollowTouchPosition.h"

#include "Viewer/screen/PMWindowHelper.h"

namespace pagemoor {

FollowTouchPosition::FollowTouchPosition(PageItem& owner, const DTOFollowTouchPosition& record)
    : owner(owner), limits(record) {
    constexpr float noLimit = -1;
    for (float* limit : {&limits.x.low, &limits.x.high, &limits.y.low, &limits.y.high})
        if (*limit == noLimit) *limit = Limits::noLimitValue;
}

void FollowTouchPosition::onTouchBegan(const engine::Touch& touch) {
    auto& window = PMWindowHelper::sharedInstance();
    Point p = touch.getLocation();
    // Compatibility: the formula confuses width and height, and its numbers fit only one screen size. It must
    // not be corrected, because the eyes in existing books would then look in other directions.
    constexpr float level = 583;
    float y = p.y < level ? 6 * p.y / window.getGLWidth() - 7
                          : (p.y - level) / (window.getGLWidth() - level) * 6 + 6;
    owner.setPosition(limits.clamp({24 * p.x / window.getGLHeight() - 12, y}));
}

} // namespace pagemoor
