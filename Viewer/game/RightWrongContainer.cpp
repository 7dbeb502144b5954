/*
 * Draws right and wrong answers at random during construction, shuffles them together and gives
 * each answer the position with the same index in the list. Answers without a position stay in
 * `randomAnswers`, but are not added as children. Nothing counts touches as they happen:
 * `wasTouched` derives the completion of the game from the state of the right answers whenever it
 * is called.
 */
#include "Viewer/game/RightWrongContainer.h"

#include "Viewer/game/PositionCheck.h"
#include "utility/Log.h"
#include "utility/PMStringUtil.h"
#include "utility/Random.h"

#include <optional>

namespace pagemoor {

using kiv::util::Random;
using kiv::util::log::Log;

namespace {

/// Reads the list "Positions". If the first text is a single number, the texts are alternately x and y
/// coordinates. Otherwise each text is a position, such as "10;20". If one of these texts contains only one
/// number, the result contains an empty value for it.
std::vector<std::optional<Point>> parsePositions(const Strings& texts) {
    auto numbersOf = [](const std::string& text) { return PMStringUtil::ParseVectorOfInts(text, ';'); };
    std::vector<std::optional<Point>> places;
    // Only the first text decides the format. The texts 10, 20, 30, 40 give the points (10, 20)
    // and (30, 40). A last x without a y is dropped.
    if (!texts.empty() && numbersOf(texts.front()).size() == 1) {
        for (std::size_t i = 1; i < texts.size(); i += 2)
            places.push_back(
                Point{float(std::atoi(texts[i - 1].c_str())), float(std::atoi(texts[i].c_str()))});
        return places;
    }
    for (const auto& text : texts) {
        auto numbers = numbersOf(text);
        // The empty value keeps the later positions at their own index. `placeAnswers` skips it
        // together with the answer at this index.
        places.push_back(numbers.size() < 2 ? std::nullopt
                                            : std::optional(Point{float(numbers[0]), float(numbers[1])}));
    }
    return places;
}

} // namespace

// --- Answers

RightWrongSprite::RightWrongSprite(Page& page, Ptr<DTORightWrongSprite> record, bool correct)
    : Sprite(page, record), correct(correct) {
    // A sprite without an action on tap gets no default shape, so that the items below it receive the touch.
    for (const auto& picture : record->getRightWrongSpriteList()) {
        foregroundSprites.push_back(make<Sprite>(getPage(), picture));
        if (!picture->getActionOnTapId().empty()) foregroundSprites.back()->shapeWithoutDTO();
    }
    if (foregroundSprites.empty() && !record->getActionOnTapId().empty()) shapeWithoutDTO();
}

bool RightWrongSprite::wasTouched() {
    return foregroundSprites.empty()
               ? Sprite::wasTouched()
               : std::ranges::any_of(foregroundSprites, [](const auto& p) { return p->wasTouched(); });
}

// --- The game

RightWrongContainer::RightWrongContainer(Page& page, Ptr<DTORightWrongContainer> record)
    : PageItem(page, record) {
    Random::seedForGame();
    addRandomAnswers(record->getRightSprites(), record->getNumberOfRightPositions(), true);
    addRandomAnswers(record->getWrongSprites(), record->getNumberOfWrongPositions(), false);
    // Without this step the right answers would take the first positions in every game, because
    // they were drawn first.
    Random::shuffle(randomAnswers);
    placeAnswers();
}

void RightWrongContainer::addRandomAnswers(const std::vector<Ptr<DTORightWrongSprite>>& records, int count,
                                           bool correct) {
    int described = int(records.size());
    if (count > described || (count < 1 && described > 0)) {
        const std::string kind = correct ? "Right" : "Wrong";
        Log::WriteError(
            "\"Number of " + kind + " Positions\" is " + std::to_string(count) + ", but this game has " +
            std::to_string(described) + " \"" + kind +
            " Sprites\". The number must be at least 1, and not higher than the number of these images");
    }
    // The smaller number keeps the indexes within `records` after the error above: with a count of
    // 5 and 3 images, all 3 are taken.
    for (int i : Random::pickDistinctIndexes(std::min(count, described), described))
        randomAnswers.push_back(make<RightWrongSprite>(getPage(), records[i], correct));
}

void RightWrongContainer::placeAnswers() {
    auto places = parsePositions(getDTOAs<DTORightWrongContainer>()->getPositions());
    hasEnoughPositions(randomAnswers.size(), places.size(), "Positions");
    auto add = [this](const Ptr<Sprite>& item) {
        addChild(item, item->getDepth());
        visibleSprites.push_back(item.get());
    };
    for (std::size_t i = 0; i < std::min(randomAnswers.size(), places.size()); ++i) {
        if (!places[i]) continue;
        // The answer's existing position acts as an offset: (5, 0) at the place (100, 200) gives
        // (105, 200). The foreground sprites are children of the game, not of the answer, so they
        // do not move with it. They get the place itself as their position.
        randomAnswers[i]->setPosition(randomAnswers[i]->getPosition() + *places[i]);
        for (const auto& picture : randomAnswers[i]->getForegroundSprites()) {
            picture->setPosition(*places[i]);
            add(picture);
        }
        add(randomAnswers[i]);
    }
}

// Touched wrong answers neither help nor harm. With 3 required right answers, the game is complete
// at the third one, in whatever order they are touched.
bool RightWrongContainer::wasTouched() {
    auto touched = std::ranges::count_if(
        randomAnswers, [](const auto& entry) { return entry->isRight() && entry->wasTouched(); });
    return touched >= getDTOAs<DTORightWrongContainer>()->getNumberOfRightPositions();
}

// The raw pointers stay valid because `randomAnswers` holds the answers, which hold their
// foreground sprites, and it does not change after construction.
std::vector<PageItem*> RightWrongContainer::getOrderedItems() { return visibleSprites; }

} // namespace pagemoor
