#pragma once

#include "DTO/game/DTORightWrongContainer.h"
#include "DTO/game/DTORightWrongSprite.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A right or wrong answer. It is either a single image, or a background with several foreground sprites. In
/// the second case the reader must touch one of the foreground sprites.
class RightWrongSprite : public Sprite {
public:
    RightWrongSprite(Page& page, Ptr<DTORightWrongSprite> record, bool correct);

    bool isRight() const { return correct; }
    const std::vector<Ptr<Sprite>>& getForegroundSprites() const { return foregroundSprites; }

    bool wasTouched() override;
    bool wasInteractivityEnded() override { return wasTouched(); }

private:
    const bool correct;
    std::vector<Ptr<Sprite>> foregroundSprites;
};

/// A game in which the reader must touch the right answers. The game selects some right and some wrong
/// answers at random, and shows them at random positions. When the reader has touched enough right answers,
/// the game is complete.
class RightWrongContainer : public PageItem {
public:
    RightWrongContainer(Page& page, Ptr<DTORightWrongContainer> record);

    bool wasTouched() override;
    bool wasInteractivityEnded() override { return wasTouched(); }
    std::vector<PageItem*> getOrderedItems() override;

private:
    void addRandomAnswers(const std::vector<Ptr<DTORightWrongSprite>>& records, int count, bool correct);
    void placeAnswers();

    std::vector<Ptr<RightWrongSprite>> randomAnswers;
    /// The entries of `randomAnswers` that are shown, and their foreground sprites. An answer is not shown if
    /// the list "Positions" contains no valid position for it.
    std::vector<PageItem*> visibleSprites;
};

} // namespace pagemoor
