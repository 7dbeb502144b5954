#pragma once

#include "Viewer/book/Page.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Director.h"

namespace pagemoor {

class PageTouchDelegate;

/// One page on the screen. It builds its items and keeps their order, steps their world, and looks after what
/// concerns all of them: idle hints, what is left to be touched, the view of its makers.
class BasePage : public Page, public engine::AccelerometerDelegate {
public:
    BasePage(Book& book, Ptr<DTOPage> dto);
    ~BasePage() override;

    /// The screen has another shape: places again what was placed for the last one.
    virtual void fitScreen();

    // --- Items
    const std::vector<Ptr<PageItem>>& getPageItems() const { return pageItems; }
    /// Whether it lies on the page itself, not in another item.
    bool isPageSon(const PageItem& item) const;
    bool hasCamera() const;
    void updateShowOrderAndPriority() override;
    void scheduleUpdateShowOrderAndPriority() override;
    PhysicsManager* getPhysicsManager() const override { return physicsManager.get(); }
    void checkIfTheConversionIsFinished() override;

    // --- Design mode: how its makers look at the page
    void onDesignZoomChanged(float zoom);
    void onDesignPanChangedTo(Point pan);
    void onDesignPanChanged(Point way);

    // --- Life
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void update(float dt) override;
    void visit(engine::Renderer& renderer, const Affine& parent) override;
    void accelerated(float x, float y, float z) override;

protected:
    /// For kinds of pages that bring items of their own.
    void addPageItem(Ptr<PageItem> item);

    /// What darkens and brightens when all was touched and it is time to go on.
    Ptr<Node> blinkTarget;

private:
    void initializePageAttributes();
    void loadSpriteSheets();
    void updateResolutionZoom();
    void factoryPageItems(const DTOPage& page);
    void factoryTemplateItems();
    void addToLayer(const Ptr<PageItem>& item);
    static void numberItems(std::vector<PageItem*> siblings, int& order);
    void executeIdleVerification();
    void executeAllItemsTouchedVerification();

    std::unique_ptr<PhysicsManager> physicsManager;
    std::unique_ptr<PageTouchDelegate> touchDelegate;
    std::vector<Ptr<PageItem>> pageItems;
    bool ordered = false;          ///< not before all items stand
    long lastIdleCheck, lastBlink; ///< whole seconds of the wall clock
    float resolutionZoom = 1;      ///< enlarges the page for the screen, on top of all other zoom
    float designZoom;
    Point designPan;
};

} // namespace pagemoor
