#include "Viewer/game/MatchPairs.h"

#include "DTO/book/ErrorContext.h"

namespace pagemoor {

using kiv::util::log::Log;

void MatchImage::onTouchEnded(Point point) {
    Sprite::onTouchEnded(point);
    if (auto* pair = findParent<MatchPair>(); pair && isTapAt(point)) pair->onPairTouchBegan(*this);
}

// --- Pairs

MatchPair::MatchPair(Page& page, Ptr<DTOMatchPair> record) : PageItem(page, record) {
    for (const auto& sprite : {record->getSprite1(), record->getSprite2()}) {
        if (!sprite) continue;
        auto image = make<MatchImage>(getPage(), sprite);
        addChild(image, image->getDepth());
        images.push_back(std::move(image));
    }
    if (images.size() == 2) return;
    ErrorContext place(*record);
    Log::WriteError(
        "This pair has no \"Sprite 1\" or no \"Sprite 2\", so the game never ends. Add both images");
}

void MatchPair::onPairTouchBegan(MatchImage& image) {
    image.darken();
    if (auto* game = findParent<MatchPairs>()) game->pairTouched(*this, image);
    forceRunActionById(getDTOAs<DTOMatchPair>()->getClickId());
}

void MatchPair::pairMatched() {
    for (const auto& image : images) image->setMatched();
    forceRunActionById(getDTOAs<DTOMatchPair>()->getMatchedId());
}

void MatchPair::setActive(bool active) {
    PageItem::setActive(active);
    for (const auto& image : images) image->setActive(active);
}

std::vector<PageItem*> MatchPair::getOrderedItems() { return getPointers(images); }

// --- The game

MatchPairs::MatchPairs(Page& page, Ptr<DTOMatchPairs> record) : PageItemContainer(page, record) {
    for (const auto& pairRecord : record->getPairs()) {
        auto pair = make<MatchPair>(getPage(), pairRecord);
        addChild(pair);
        addToItems(std::move(pair));
    }
}

void MatchPairs::pairTouched(MatchPair& pair, MatchImage& image) {
    if (isSameImageOfLastTouched(image)) {
        handleMistake();
    } else if (isFromSamePairOfLastTouched(pair, image)) {
        pair.pairMatched();
        ++matchedPairCount;
        image.brighten();
        setLastTouched(nullptr, nullptr);
    } else if (!selectedImage) {
        setLastTouched(&pair, &image);
    } else {
        image.brighten();
        handleMistake();
    }
    checkIfGameFinished();
}

void MatchPairs::setLastTouched(MatchPair* pair, MatchImage* image) {
    if (selectedImage) selectedImage->brighten();
    selectedPair = pair;
    selectedImage = image;
}

void MatchPairs::handleMistake() {
    setLastTouched(nullptr, nullptr);
    forceRunActionById(getDTOAs<DTOMatchPairs>()->getOpenedFailId());
}

/// Runs the final action if all pairs are matched. Additional items of the game, for example buttons, stay
/// active.
void MatchPairs::checkIfGameFinished() {
    if (matchedPairCount < int(getDTOAs<DTOMatchPairs>()->getPairs().size())) return;
    for (const auto& item : items)
        if (cast<MatchPair>(item)) item->setActive(false);
    setTouched(true);
    forceRunActionById(getDTOAs<DTOMatchPairs>()->getFinishedId());
}

} // namespace pagemoor
