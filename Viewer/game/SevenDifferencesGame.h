#pragma once

#include "DTO/game/DTOSevenDifferencesGame.h"
#include "DTO/game/DTOSevenDifferencesMarker.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A sprite that belongs to one of the differences. It runs an action when the reader has found this
/// difference.
class SevenDifferencesMarker : public Sprite {
public:
    SevenDifferencesMarker(Page& page, Ptr<DTOSevenDifferencesMarker> record) : Sprite(page, record) {}

    void runActionWhenFound() {
        runActionById(getDTOAs<DTOSevenDifferencesMarker>()->getWhenFoundActionId());
    }
};

/// An image that contains two similar pictures. The reader taps the differences between them, in either of
/// the two pictures.
class SevenDiffeerencesGame : public Sprite {
public:
    SevenDiffeerencesGame(Page& page, Ptr<DTOSevenDifferencesGame> record);

    std::vector<PageItem*> getOrderedItems() override;
    DrawnNodes getDrawnNodes() override;
    bool onlyFadesAffect(const engine::Node& child) const override { return &child != getImageNode(); }
    bool pageitemOnTouchBegan(Point) override { return true; }
    void onTouchEnded(Point point) override;
    bool letsNewFingersWait() override { return !isDragged(); }

private:
    void initMarkers();
    void initSpots(); ///< adds a hidden mark for each difference if "Use Static Marker" is 1
    /// Adds an image that will mark a difference or a touched position. The image is invisible at first.
    /// Returns null if the image file was not found.
    Ptr<engine::Sprite> addMark(const std::string& image);
    /// Returns the index of the difference at a point of the page. Returns -1 if there is no difference, or
    /// if it has already been found.
    int testTouchedPoint(Point point) const;
    void callbackTrueHit(Point point, int differenceIndex);
    void callbackWrongHit(Point point);

    Ptr<DTOSevenDifferencesGame> record;
    std::vector<Ptr<SevenDifferencesMarker>> markers;
    /// one mark for each difference; empty if "Use Static Marker" is 0
    std::vector<Ptr<engine::Sprite>> permanentMarks;
    Ptr<engine::Sprite> rightMark, wrongMark;
    std::vector<bool> foundDifferences;
    int foundCount = 0;
};

} // namespace pagemoor
