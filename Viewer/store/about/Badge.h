#pragma once

#include "DTO/store/DTOBadge.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/plain/Sprite.h"
#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

/// A reward that the reader has or has not earned yet. In a title it is one of that title; in the store front
/// it may be one of any.
class Badge : public ItemGroup, public PMRequestListener {
public:
    Badge(Page& page, Ptr<DTOBadge> dto);

    void onBadgeEarned(const std::string& productId, const std::string& badgeId) override;
    void onBadgesReset() override { checkIfOwned(); }
    /// There may be titles that were not known before.
    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;

private:
    void checkIfOwned();
    void show(bool owned);

    Ptr<Sprite> earned, notEarned; ///< null when not described
};

} // namespace pagemoor
