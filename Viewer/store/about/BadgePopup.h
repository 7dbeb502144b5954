#pragma once

#include "DTO/store/DTOBadgePopup.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "services/badges/BadgesPersistenceInterface.h"
#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

/// A popup with the badges of all titles that the store knows. Each title begins a new row with its icon,
/// followed by its badges. A badge that the reader has not earned is grey or has a different image.
class BadgePopup : public SinglePMPopupDelegate, public PMRequestListener {
public:
    BadgePopup(Page& page, Ptr<DTOBadgePopup> record);
    ~BadgePopup() override;

    void onBadgeEarned(const std::string& productId, const std::string& badgeId) override;
    void onBadgesReset() override;

private:
    struct BadgeSprites {
        std::string productId;
        Ptr<Sprite> earned, notEarned; ///< `notEarned` may be null
        void showEarnedState(bool isEarned) const;
    };

    void populate();
    void addProductBadges(const DTOBSProduct& product, const std::vector<Ptr<DTOBadge>>& badges);
    void addAppIcon(const DTOBSProduct& product);
    void addBadge(const DTOBadge& badge, const std::string& productId);
    void addSpriteForEmptyList();
    void addText(const std::string& text, const Sprite& sprite);
    /// Adds an image to the current row. `sizeFactor` is the size of the image as a fraction of the size of a
    /// cell.
    Ptr<Sprite> addSprite(const std::string& image, float x, float sizeFactor);
    void loadSpriteSheets(const std::string& folder);
    void beginNextRow();
    float getCellSize() const;

    Ptr<PMScrollContainer> scroll; ///< null if the book defines no "Scroll Template"
    std::map<std::string, BadgeSprites> badgeSprites;
    std::vector<std::string> loadedSpriteSheets;
    int nextColumn = 0;
    /// `rowTop` is the upper edge of the current row. `textHeight` is the height of the texts below the
    /// images of this row.
    float rowTop = 0, textHeight = 0;
};

} // namespace pagemoor
