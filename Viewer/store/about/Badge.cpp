/*
 * Draws one badge in two versions, earned and not earned, and shows the one that fits what the
 * persistence layer says. The constructor builds the sprites and leaves the first ownership check
 * to a timer. Badge events, a reset and a fresh store list later update the same two sprites
 * through showEarnedState.
 */
#include "Viewer/store/about/Badge.h"

#include "DTO/text/DTORuntimeText.h"
#include "Viewer/book/Page.h"
#include "Viewer/text/Text.h"
#include "services/badges/BadgesPersistenceInterface.h"

namespace pagemoor {

Badge::Badge(Page& page, Ptr<DTOBadge> record) : ItemGroup(page, record) {
    if (record->getImage()) earnedSprite = make<Sprite>(getPage(), record->getImage());
    if (record->getNotEarnedImage()) notEarnedSprite = make<Sprite>(getPage(), record->getNotEarnedImage());
    addItem(earnedSprite);
    addItem(notEarnedSprite);
    // Until the first check runs, the earned image stays hidden, so it does not flash up for a
    // badge that is not earned.
    if (earnedSprite) earnedSprite->setVisibleAndTouchable(false);
    if (auto style = record->getTextStyle()) {
        auto text = Text::textWithDTO(getPage(), style);
        addItem(text);
        auto name = record->getBadgeName(getBook().getLanguage());
        if (!name.empty()) text->updateText(name);
    }
    scheduleOnce("checkIfOwned", 0, [this](float) { checkIfOwned(); });
}

void Badge::checkIfOwned() {
    const auto& book = getBook();
    showEarnedState(book.isStoreFront()
                        ? BadgesPersistenceInterface::userOwnsBadge(getId())
                        : BadgesPersistenceInterface::userOwnsBadge(book.getProductId(), getId()));
}

void Badge::showEarnedState(bool isEarned) {
    // If the book only defines the image for a badge that is not earned yet, this image is always shown.
    if (!earnedSprite) return;
    earnedSprite->setVisibleAndTouchable(isEarned);
    earnedSprite->setActive(isEarned);
    if (!notEarnedSprite) return;
    notEarnedSprite->setVisibleAndTouchable(!isEarned);
    notEarnedSprite->setActive(!isEarned);
}

void Badge::onBadgeEarned(const std::string&, const std::string& badgeId) {
    if (badgeId == getId()) showEarnedState(true);
}

void Badge::onSingleProductListRequestSuccess(const BSProducts&, bool fromCache) {
    // A list from the cache is skipped, and so is a badge whose earned image is already visible.
    if (!fromCache && earnedSprite && !earnedSprite->isVisible()) checkIfOwned();
}

} // namespace pagemoor
