#pragma once

#include "DTO/book/ErrorContext.h"
#include "DTO/util/AssertError.h"
#include "Viewer/item/PageItem.h"
#include "utility/Random.h"

namespace pagemoor {

/// Returns a random direction. Both coordinates are -1, 0 or 1.
inline Point randDirection() {
    float x = float(kiv::util::Random::nextIntegerBelow(3) - 1);
    return {x, float(kiv::util::Random::nextIntegerBelow(3) - 1)};
}

/// The direction in which the character in an image looks: left or right. The image is mirrored to change the
/// direction.
class FacingDirection {
public:
    /// `direction` is "Right" or "Left". Any other word means right.
    explicit FacingDirection(const std::string& direction) : facesLeft(direction == "Left") {}
    /// Shows an error if `direction`, the value of `key`, is neither "Right" nor "Left". Book authors
    /// recognise the error by the other arguments (see `showAssertError`).
    static void checkDirection(const char* key, const std::string& direction, const std::string& errorFile,
                               const std::string& errorFunction, int errorLine) {
        if (direction == "Right" || direction == "Left") return;
        reportInvalidValue(key, {"Right", "Left"}, direction);
        showAssertError(errorFile, errorFunction, errorLine);
    }

    bool isLeft() const { return facesLeft; }
    /// Makes the image look in the direction in which the item moves. A vertical movement changes nothing.
    void faceMovement(PageItem& item, float velocityX) {
        if (velocityX == 0 || std::isnan(velocityX) || facesLeft == (velocityX < 0)) return;
        facesLeft = !facesLeft;
        setMirrored(item, !mirrored);
    }
    /// Shows the original image. Compatibility: afterwards, the image counts as looking to the left, even if
    /// the constructor was called with "Right". Existing books rely on the movements that follow from this.
    void reset(PageItem& item) {
        facesLeft = true;
        if (mirrored) setMirrored(item, false);
    }

private:
    void setMirrored(PageItem& item, bool newValue) {
        mirrored = newValue;
        item.runBaseAction(engine::flipX(newValue));
    }

    bool facesLeft, mirrored = false;
};

} // namespace pagemoor
