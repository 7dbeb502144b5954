#pragma once

#include "DTO/store/DTOBadgePopup.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "services/badges/BadgesPersistenceInterface.h"
#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

/// Lists the badges of the titles that the store knows: a title's icon, then its badges beside it. A badge
/// that the reader does not have yet is grey, or has a look of its own.
class BadgePopup : public SinglePMPopupDelegate, public PMRequestListener {
public:
    BadgePopup(Page& page, Ptr<DTOBadgePopup> dto);
    ~BadgePopup() override;

    void onBadgeEarned(const std::string& productId, const std::string& badgeId) override;
    void onBadgesReset() override;

private:
    struct Look {
        std::string productId;
        Ptr<Sprite> earned, notEarned; ///< the second may be missing
        void show(bool owned) const;
    };

    void populate();
    void addProductBadges(const DTOBSProduct& product, const std::vector<Ptr<DTOBadge>>& badges);
    void addAppIcon(const DTOBSProduct& product);
    void addBadge(const DTOBadge& badge, const std::string& productId);
    void addEmptySign();
    void addText(const std::string& text, const Sprite& below);
    /// In the cell that is next, as large as a part of it.
    Ptr<Sprite> addSprite(const std::string& image, float x, float part);
    void loadSpriteSheets(const std::string& folder);
    void nextLine();
    float getCellSize() const;

    Ptr<PMScrollContainer> scroll; ///< null when the description has none
    std::map<std::string, Look> looks;
    std::vector<std::string> sheets;
    int column = 0;
    float rowTop = 0, textHeight = 0; ///< of the line that is being filled
};

} // namespace pagemoor
