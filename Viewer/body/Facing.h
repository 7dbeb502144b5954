#pragma once

#include "Viewer/item/PageItem.h"
#include "utility/Random.h"

namespace pagemoor {

/// Each axis back, on, or not at all.
inline Point randDirection() {
    float x = float(kiv::util::Random::below(3) - 1);
    return {x, float(kiv::util::Random::below(3) - 1)};
}

/// Which way a picture looks. It is mirrored to look the other way.
class Facing {
public:
    /// "Right" or "Left"; other words count as right.
    explicit Facing(const std::string& direction) : left(direction == "Left") {}
    static bool isDirection(const std::string& word) { return word == "Right" || word == "Left"; }

    bool isLeft() const { return left; }
    /// Looks where the item goes. Straight up or down it looks as before.
    void turn(PageItem& item, float velocityX) {
        if (velocityX == 0 || std::isnan(velocityX) || left == (velocityX < 0)) return;
        left = !left;
        mirror(item, !mirrored);
    }
    /// As it was painted, which is taken for left.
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
