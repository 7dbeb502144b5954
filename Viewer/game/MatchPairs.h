#pragma once

#include "DTO/game/DTOMatchPair.h"
#include "DTO/game/DTOMatchPairs.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// One of the two images of a pair.
class MatchImage : public Sprite {
public:
    MatchImage(Page& page, Ptr<DTOSprite> record) : Sprite(page, std::move(record)) { shapeWithoutDTO(); }

    /// Returns false after the image was matched. `Sprite::getActive` alone is not sufficient, because a
    /// popup activates all its items when it opens, including matched images.
    bool getActive() override { return !matched && Sprite::getActive(); }
    void setMatched() { matched = true; }
    bool ignoresSecondTap() const override { return true; }
    void onTouchEnded(Point point) override;
    void darken() { runBaseAction(engine::tintTo(tintDuration, {100, 100, 100})); }
    /// Compatibility: in existing books, the tint colour of the image becomes very light grey, not white.
    void brighten() { runBaseAction(engine::tintTo(tintDuration, {250, 250, 250})); }

private:
    static constexpr float tintDuration = 0.3f;
    bool matched = false;
};

class MatchPair : public PageItem {
public:
    MatchPair(Page& page, Ptr<DTOMatchPair> record);

    void onPairTouchBegan(MatchImage& image);
    /// Called when the reader has matched the two images. They stay visible, but no longer react to touches.
    void pairMatched();
    void setActive(bool active) override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    std::vector<Ptr<MatchImage>> images;
};

/// A game in which the reader finds images that belong together. The first touch selects an image and darkens
/// it. The second touch must select the other image of the pair. After a mistake, no image is selected.
class MatchPairs : public PageItemContainer {
public:
    MatchPairs(Page& page, Ptr<DTOMatchPairs> record);

    void pairTouched(MatchPair& pair, MatchImage& image);

    void update(float) override {}
    /// Always returns true, so that the page never starts an idle action of the game.
    bool wasTouched() override { return true; }

private:
    bool isSameImageOfLastTouched(const MatchImage& image) const { return selectedImage == &image; }
    bool isFromSamePairOfLastTouched(const MatchPair& pair, const MatchImage& image) const {
        return selectedPair == &pair && !isSameImageOfLastTouched(image);
    }
    /// Sets the selected image and its pair. Both are null if nothing is selected.
    void setLastTouched(MatchPair* pair, MatchImage* image);
    void handleMistake();
    void checkIfGameFinished();

    int matchedPairCount = 0;
    Ptr<MatchPair> selectedPair;
    Ptr<MatchImage> selectedImage;
};

} // namespace pagemoor
