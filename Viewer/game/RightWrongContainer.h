#pragma once

#include "DTO/game/DTORightWrongContainer.h"
#include "DTO/game/DTORightWrongSprite.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A right or a wrong answer: a picture, or a background with pictures of its own that are touched instead.
class RightWrongSprite : public Sprite {
public:
    RightWrongSprite(Page& page, Ptr<DTORightWrongSprite> dto, bool right);

    bool isRight() const { return right; }
    const std::vector<Ptr<Sprite>>& getPictures() const { return pictures; }

    bool wasTouched() override;
    bool wasInteractivityEnded() override { return wasTouched(); }

private:
    const bool right;
    std::vector<Ptr<Sprite>> pictures;
};

/// Draws some right and some wrong answers, mixes them, and puts them on its places. What a touch on one
/// does, its actions say; the page is told when enough right ones were touched.
class RightWrongContainer : public PageItem {
public:
    RightWrongContainer(Page& page, Ptr<DTORightWrongContainer> dto);

    bool wasTouched() override;
    bool wasInteractivityEnded() override { return wasTouched(); }
    std::vector<PageItem*> getOrderedItems() override;

private:
    void pick(const std::vector<Ptr<DTORightWrongSprite>>& descriptions, int count, bool right);
    void place();

    std::vector<Ptr<RightWrongSprite>> entries; ///< also those that found no place
    std::vector<PageItem*> shown;               ///< the children
};

} // namespace pagemoor
