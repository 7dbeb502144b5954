#pragma once

#include "Viewer/plain/Sprite.h"
#include "services/download/PMDownloadController.h"

/// Warnings and texts that the store front shows besides its titles, and functions that load images of the
/// store.
namespace pagemoor {

/// A warning that is visible while the network connection is weak.
class BadConnectionWarning : public Sprite, public PMDownloadListener {
public:
    BadConnectionWarning(Page& page, Ptr<DTOSprite> record);
    /// Returns null if `record` is null.
    static Ptr<BadConnectionWarning> createWithDTO(Page& page, Ptr<DTOSprite> record);

    void onConnectionWeaknessChanged(bool weak) override;
    void onConnectionWeaknessMonitoringFinished() override;

private:
    void hideAfter(float seconds);
};

/// The texts that a page shows instead of titles: one text while the titles are being loaded, and an error
/// text if they cannot be loaded. The book may define only one of the texts, or none.
class StatusTexts {
public:
    /// `errorTextId` is the id of an item on the page. The constructor hides this item, except in design
    /// mode.
    StatusTexts(const Page& page, const std::string& errorTextId, Ptr<PageItem> loadingText);

    /// Replaces the loading text by the error text. Only the first call has an effect.
    void showConnectionErrorText();
    void hideConnectionErrorText();
    void hideLoadingText();
    const Ptr<PageItem>& getLoadingText() const { return loadingText; }

private:
    WeakPtr<PageItem> errorText;
    Ptr<PageItem> loadingText;
    bool errorShown = false;
};

/// Returns the path of `file` in `titlesFolder`, the folder that contains the titles of an
/// `OfflineBookshelf`. Returns an empty text if the book is not allowed to read this file.
std::string getPathInTitlesFolder(const std::string& titlesFolder, const std::string& file);
/// Creates a sprite that looks as `templateRecord` defines, but shows the image at `path`. Returns null if
/// `templateRecord` is null or the image is missing. If `image` is not null, this function does not read the
/// file.
Ptr<Sprite> createSpriteWithImage(Page& page, const Ptr<DTOSprite>& templateRecord, const std::string& path,
                                  Ptr<engine::Sprite> image = nullptr);

} // namespace pagemoor
