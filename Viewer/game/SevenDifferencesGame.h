#pragma once

#include "DTO/game/DTOSevenDifferencesGame.h"
#include "DTO/game/DTOSevenDifferencesMarker.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// Shows that a difference has been found.
class SevenDifferencesMarker : public Sprite {
public:
    SevenDifferencesMarker(Page& page, Ptr<DTOSevenDifferencesMarker> dto) : Sprite(page, dto) {}

    void runActionWhenFound() {
        runActionById(getDTOAs<DTOSevenDifferencesMarker>()->getWhenFoundActionId());
    }
};

/// Two pictures in one that are not quite the same. A tap finds a difference in either of them.
class SevenDiffeerencesGame : public Sprite {
public:
    SevenDiffeerencesGame(Page& page, Ptr<DTOSevenDifferencesGame> dto);

    std::vector<PageItem*> getOrderedItems() override;
    Looks getLooks() override;
    bool onlyFades(const engine::Node& child) const override { return &child != getBaseImage(); }
    bool pageitemOnTouchBegan(Point) override { return true; }
    void onTouchEnded(Point point) override;

private:
    void initMarkers();
    void initSpots();
    /// A mark that is not seen yet; null when there is no such picture.
    Ptr<engine::Sprite> addMark(const std::string& image);
    /// The difference at a point of the page. -1 for none that is still to be found.
    int testTouchedPoint(Point point) const;
    void callbackTrueHit(Point point, int spot);
    void callbackWrongHit(Point point);

    Ptr<DTOSevenDifferencesGame> description;
    std::vector<Ptr<SevenDifferencesMarker>> markers;
    std::vector<Ptr<engine::Sprite>> staticMarks; ///< one for each difference, or none
    Ptr<engine::Sprite> rightMark, wrongMark;
    std::vector<bool> found;
    int foundCount = 0;
};

} // namespace pagemoor
