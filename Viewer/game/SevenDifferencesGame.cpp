/*
 * Decides for each tap on the image whether it hits a difference, and answers with marks and
 * actions. `onTouchEnded` gets the index of a spot from `testTouchedPoint` and passes it to
 * `callbackTrueHit`, or calls `callbackWrongHit`. The spots, `foundDifferences`, `permanentMarks`
 * and `markers` are matched by this index, so their order must stay the same. Only a true hit
 * advances the game.
 */
#include "Viewer/game/SevenDifferencesGame.h"

#include "Viewer/book/Page.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Log.h"

namespace pagemoor {

namespace {

constexpr float fadeDuration = 1; ///< seconds

void flashMark(engine::Sprite* mark, Point point) {
    if (!mark) return;
    // The same mark is used again for later taps. An earlier fade that is still running would
    // otherwise go on lowering the opacity of the new flash.
    mark->stopAllActions();
    mark->setPosition(point);
    mark->setOpacity(255);
    mark->runAction(engine::fadeOut(fadeDuration));
}

} // namespace

SevenDiffeerencesGame::SevenDiffeerencesGame(Page& page, Ptr<DTOSevenDifferencesGame> record)
    : Sprite(page, record), record(record), rightMark(addMark(record->getRightMark())),
      wrongMark(addMark(record->getWrongMark())), foundDifferences(record->getDifferenceSpots().size()) {
    initMarkers();
    initSpots();
    shapeWithoutDTO();
    if (foundDifferences.empty() || record->getHitRadius() <= 0)
        kiv::util::log::Log::WriteError("Readers cannot find any difference in this game, because "
                                        "\"Difference Spots\" or \"Hit Radius\" is missing");
}

Ptr<engine::Sprite> SevenDiffeerencesGame::addMark(const std::string& image) {
    auto mark = PMResourceManager::spriteFromFileOrSpriteSheet(image);
    if (!mark) return nullptr;
    mark->setOpacity(0);
    addChild(mark, std::max(getDepth(), 0)); // not behind the picture, which has the depth 0
    return mark;
}

void SevenDiffeerencesGame::initMarkers() {
    for (const auto& marker : record->getMarkers()) {
        markers.push_back(make<SevenDifferencesMarker>(getPage(), marker));
        addChild(markers.back(), markers.back()->getDepth());
    }
}

void SevenDiffeerencesGame::initSpots() {
    if (!record->getUseStaticMarker()) return;
    for (Point spot : record->getDifferenceSpots()) {
        auto mark = addMark(record->getRightMark());
        if (!mark) return;
        // A spot is relative to the anchor point, but the mark needs a position relative to the
        // origin of this node. With the anchor point at (200, 150), the spot (-50, 20) becomes
        // (150, 170).
        mark->setPosition(spot + getAnchorPointInPoints());
        permanentMarks.push_back(std::move(mark));
    }
}

std::vector<PageItem*> SevenDiffeerencesGame::getOrderedItems() { return getPointers(markers); }

/// Returns the nodes whose opacity is changed by a fade. The marks of differences that have not been found
/// are left out, because a fade could make them visible and reveal the solution.
DrawnNodes SevenDiffeerencesGame::getDrawnNodes() {
    auto looks = Sprite::getDrawnNodes().add(getOrderedItems());
    for (std::size_t i = 0; i < permanentMarks.size(); ++i)
        if (foundDifferences[i]) looks.push_back(permanentMarks[i].get());
    return looks;
}

void SevenDiffeerencesGame::onTouchEnded(Point point) {
    // Without any spots both numbers are 0, so taps are ignored from the start.
    if (foundCount == int(foundDifferences.size()) || !isTapAt(point)) return;
    int spot = testTouchedPoint(getPage().convertToItemsPoint(point));
    if (spot == -1) return callbackWrongHit(convertToNodeSpace(point));
    callbackTrueHit(convertToNodeSpace(point), spot);
    if (foundCount == int(foundDifferences.size())) forceRunActionById(record->getWinningActionID());
}

int SevenDiffeerencesGame::testTouchedPoint(Point point) const {
    const Point twin{float(record->getDifferencesOffsetX()), float(record->getDifferencesOffsetY())};
    for (std::size_t i = 0; i < foundDifferences.size(); ++i) {
        // A second tap on a found difference therefore counts as a wrong hit, unless another open
        // spot is within reach.
        if (foundDifferences[i]) continue;
        Point spot =
            getPage().convertToItemsPoint(convertAnchorOffsetToWorld(record->getDifferenceSpots()[i]));
        // The spot lies in one picture, and the offset leads to its twin in the other. With the
        // spot (100, 200), the offset (400, 0) and the radius 10, a tap at (505, 200) is 405 and 5
        // away, which is a hit.
        if (std::min(spot.distance(point), (spot + twin).distance(point)) <= record->getHitRadius())
            return int(i);
    }
    return -1;
}

void SevenDiffeerencesGame::callbackTrueHit(Point point, int differenceIndex) {
    auto i = std::size_t(differenceIndex);
    foundDifferences[i] = true;
    if (i < permanentMarks.size()) permanentMarks[i]->runAction(engine::fadeIn(fadeDuration));
    flashMark(rightMark.get(), point);
    forceRunActionById(record->getRightHitActionID());
    // `foundCount` is raised only afterwards, so it counts from 0 here. If the difference with
    // index 5 is found first, the action id ends in 5 with the sequential marker, and in 0 without
    // it.
    int number = record->getSequentialMarker() ? differenceIndex : foundCount;
    forceRunActionById(record->getMarkerActionID() + std::to_string(number));
    ++foundCount;
    if (i < markers.size()) markers[i]->runActionWhenFound();
}

void SevenDiffeerencesGame::callbackWrongHit(Point point) {
    flashMark(wrongMark.get(), point);
    forceRunActionById(record->getWrongHitActionID());
}

} // namespace pagemoor
