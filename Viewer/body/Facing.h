#pragma once

#include "Viewer/item/PageItem.h"
#include "utility/Random.h"

namespace pagemoor {

/// Returns a random direction. Both coordinates are -1, 0 or 1.
inline Point randDirection() {
    float x = float(kiv::util::Random::below(3) - 1);
    return {x, float(kiv::util::Random::below(3) - 1)};
}

/// The direction in which the character in an image looks: left or right. The image is mirrored to change the
/// direction.
class Facing {
public:
    /// `direction` is "Right" or "Left". Any other word means right.
    explicit Facing(const std::string& direction) : left(direction == "Left") {}
    static bool isDirection(const std::string& word) { return word == "Right" || word == "Left"; }

    bool isLeft() const { return left; }
    /// Makes the image look in the direction in which the item moves. A vertical movement changes nothing.
    void turn(PageItem& item, float velocityX) {
        if (velocityX == 0 || std::isnan(velocityX) || left == (velocityX < 0)) return;
        left = !left;
        mirror(item, !mirrored);
    }
    /// Shows the original image, which is assumed to look to the left.
    void reset(PageItem& item) {
        left = true;
        if (mirrored) mirror(item, false);
    }

private:
    void mirror(PageItem& item, bool m) {
        mirrored = m;
        item.runBaseAction(engine::flipX(m));
    }

    bool left, mirrored = false;
};

} // namespace pagemoor
