#pragma once

#include "DTO/util/PMEventController.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Director.h"

namespace pagemoor {

class PageTouchDelegate;

/// A page that can be shown on the screen. It creates its items, keeps them in drawing order, and updates the
/// physics world. It also starts the idle actions, and stores the zoom and position that a book author has
/// chosen.
class BasePage : public Page, public engine::AccelerometerDelegate, public PMEventListener {
public:
    BasePage(Book& book, Ptr<DTOPage> record);
    ~BasePage() override;

    /// Called when the size of the screen has changed. Adapts the page and its items to the new size.
    virtual void adaptToScreenSize();

    // --- Items
    const std::vector<Ptr<PageItem>>& getPageItems() const { return pageItems; }
    /// Returns whether the item is directly on the page, and not inside another item.
    bool isPageSon(const PageItem& item) const;
    bool hasCamera() const;
    void updateShowOrderAndPriority() override;
    void scheduleUpdateShowOrderAndPriority() override;
    PhysicsManager* getPhysicsManager() const override { return physicsManager.get(); }
    void checkIfTheConversionIsFinished() override;

    // --- The zoom and position of the page in design mode
    void onDesignZoomChanged(float zoom);
    void onDesignPanChangedTo(Point pan);
    void onDesignPanChanged(Point offset);

    // --- Life cycle
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void update(float dt) override;
    void drawWithChildren(engine::Renderer& renderer, const Affine& parent) override;
    void onAcceleration(float x, float y, float z) override;
    void onApplicationDidEnterForeground() override;

protected:
    /// Adds an item that the page creates itself. The book file does not contain this item in its list of
    /// items.
    void addPageItem(Ptr<PageItem> item);

    /// The button that blinks when the reader has touched all items that the book requires, or null.
    Ptr<Node> blinkingButton;

private:
    void initializePageAttributes();
    void loadSpriteSheets();
    /// Zooms the page so that it fills the screen.
    void updateResolutionZoom();
    void factoryPageItems(const DTOPage& page);
    void factoryTemplateItems(); ///< creates the items of template pages, which appear on every page
    void addToLayer(const Ptr<PageItem>& item);
    void executeIdleVerification();
    void executeAllItemsTouchedVerification();

    std::unique_ptr<PhysicsManager> physicsManager;
    std::unique_ptr<PageTouchDelegate> touchDelegate;
    std::vector<Ptr<PageItem>> pageItems;
    bool hasBeenShown = false;
    long lastIdleCheckTime, lastBlinkTime; ///< in whole seconds, as returned by `Clock::seconds`
    float screenFillingZoom = 1;           ///< multiplied by all other zoom factors of the page
    float designModeZoom;
    Point designModePan;
};

} // namespace pagemoor
