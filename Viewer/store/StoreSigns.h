#pragma once

#include "Viewer/plain/Sprite.h"
#include "services/download/PMDownloadController.h"

/// What the pages of the store show beside their titles.
namespace pagemoor {

/// A sign that stands on the page while the connection is bad.
class BadConnectionWarning : public Sprite, public PMDownloadListener {
public:
    BadConnectionWarning(Page& page, Ptr<DTOSprite> dto);
    /// Null without a description.
    static Ptr<BadConnectionWarning> createWithDTO(Page& page, Ptr<DTOSprite> dto);

    void onConnectionWeaknessChanged(bool weak) override;
    void onConnectionWeaknessMonitoringFinished() override;

private:
    void hideIn(float seconds);
};

/// What a page says while it has no titles to show. Either text may be missing.
class ListTexts {
public:
    /// The error text is an item of the page; it is not to be seen yet.
    ListTexts(const Page& page, const std::string& errorTextId, Ptr<PageItem> loadingText);

    /// Once in a page's life.
    void showConnectionErrorText();
    void hideConnectionErrorText();
    void hideLoadingText();
    const Ptr<PageItem>& getLoadingText() const { return loadingText; }

private:
    WeakPtr<PageItem> errorText;
    Ptr<PageItem> loadingText;
    bool errorShown = false;
};

/// What a shelf that a book brings along calls a file in its "Bucket Folder". Empty for one of somebody
/// else's.
std::string pathInBucket(const std::string& bucket, const std::string& file);
/// A picture as described, but with that file for its image. Null when either is missing.
Ptr<Sprite> spriteWithImage(Page& page, const Ptr<DTOSprite>& look, const std::string& path);

} // namespace pagemoor
