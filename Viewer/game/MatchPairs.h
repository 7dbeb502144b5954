#pragma once

#include "DTO/game/DTOMatchPair.h"
#include "DTO/game/DTOMatchPairs.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// One of the two pictures of a pair.
class MatchImage : public Sprite {
public:
    MatchImage(Page& page, Ptr<DTOSprite> dto) : Sprite(page, std::move(dto)) { shapeWithoutDTO(); }

    /// What is matched stays so, also when a popup that opens makes all its items active.
    bool getActive() override { return !matched && Sprite::getActive(); }
    void setMatched() { matched = true; }
    void onTouchEnded(Point point) override;
    void darken() { runBaseAction(engine::tintTo(tintTime, {100, 100, 100})); }
    /// GIVEN: not quite back to white.
    void brighten() { runBaseAction(engine::tintTo(tintTime, {250, 250, 250})); }

private:
    static constexpr float tintTime = 0.3f;
    bool matched = false;
};

class MatchPair : public PageItem {
public:
    MatchPair(Page& page, Ptr<DTOMatchPair> dto);

    void onPairTouchBegan(MatchImage& image);
    /// Its pictures stay, and answer no more.
    void pairMatched();
    void setActive(bool active) override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    std::vector<Ptr<MatchImage>> images;
};

/// Pictures that belong together in twos. The first touch darkens a picture, the second finds its partner or
/// fails; then both are bright again.
class MatchPairs : public PageItemContainer {
public:
    MatchPairs(Page& page, Ptr<DTOMatchPairs> dto);

    void pairTouched(MatchPair& pair, MatchImage& image);

    void update(float) override {}
    bool wasTouched() override { return true; }

private:
    bool isSameImageOfLastTouched(const MatchImage& image) const { return selectedImage == &image; }
    bool isFromSamePairOfLastTouched(const MatchPair& pair, const MatchImage& image) const {
        return selectedPair == &pair && !isSameImageOfLastTouched(image);
    }
    /// Null for both when nothing is chosen any more.
    void setLastTouched(MatchPair* pair, MatchImage* image);
    void fail();
    void checkIfGameFinished();

    int matchedPairs = 0;
    Ptr<MatchPair> selectedPair;
    Ptr<MatchImage> selectedImage;
};

} // namespace pagemoor
