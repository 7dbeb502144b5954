#pragma once

#include "DTO/store/DTOBadge.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/plain/Sprite.h"
#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

/// A badge that the reader can earn. It has one image for an earned badge and one for a badge that is not
/// earned yet. In an open book, it is a badge of this book. In the store front, it can be a badge of any
/// book.
class Badge : public ItemGroup, public PMRequestListener {
public:
    Badge(Page& page, Ptr<DTOBadge> record);

    void onBadgeEarned(const std::string& productId, const std::string& badgeId) override;
    void onBadgesReset() override { checkIfOwned(); }
    /// Called when the store has sent its list of titles. Checks again whether the reader has earned the
    /// badge, because the badge may belong to a new title in the list.
    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;

private:
    void checkIfOwned();
    void showEarnedState(bool isEarned);

    Ptr<Sprite> earnedSprite, notEarnedSprite; ///< null if the book does not define the image
};

} // namespace pagemoor
