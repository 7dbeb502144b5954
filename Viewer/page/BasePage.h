#pragma once

#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOPageAttributes.h"
#include "DTO/book/DTOSpriteSheet.h"
#include "Viewer/book/Book.h"
#include "Viewer/book/IdManager.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/screen/PMCameraLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Menu.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

class Action;
class PageTouchDelegate;
class PhysicsManager;
class PMLayerPanZoom;

/// One page on the screen. It builds its items and keeps their order, steps their world, and looks after what
/// concerns all of them: music, idle hints, the view.
///
/// From the outside in: the pan-and-zoom layer (on phones, when the page allows it), the view layer with the
/// zoom of the screen, the camera layer that the page's cameras move, the item layer. Items that no camera
/// moves lie beside the camera layer.
class BasePage : public engine::Scene, public engine::AccelerometerDelegate {
public:
    BasePage(Book& book, Ptr<DTOPage> dto);
    ~BasePage() override;

    Book& getBook() const { return *book; }
    const Ptr<DTOPage>& getDTO() const { return dto; }
    const std::string& getPageId() const { return dto->getId(); }
    /// Called once by the book, before the page is shown.
    virtual void setOptions(const PageOptions&) {}

    // --- Items
    const std::vector<Ptr<PageItem>>& getPageItems() const { return pageItems; }
    /// Whether it lies on the page itself, not in another item.
    bool isPageSon(const PageItem& item) const;
    bool hasCamera() const;
    /// All page items below some nodes, parents before children.
    static std::vector<PageItem*> getAllPageItems(const std::vector<Ptr<Node>>& nodes,
                                                  const PageItem* exceptBelow = nullptr);
    std::vector<PageItem*> getAllPageItems() const { return getAllPageItems(getChildren()); }
    void pauseAllItemsExcept(const PageItem& item);
    void resumeAllItemsExcept(const PageItem& item);
    static void setActiveItems(const std::vector<Ptr<Node>>& nodes, bool active);
    static void setIsPhysicsOn(PageItem& item, bool on, bool reset);
    static void setIsPhysicsOn(const std::vector<Ptr<Node>>& nodes, bool on, bool reset);
    static void adjustEdges(const std::vector<Ptr<Node>>& nodes);
    /// Starts the page's actions that move an item to where this area was touched.
    void runActionsMoveFromTouchableArea(const std::string& areaId);

    // --- Ids
    /// Null when nothing goes by that id. What is named in a copy of a repeated area is looked for in that
    /// copy, then on the whole page.
    PageItem* findItem(const std::string& id, const std::string& copy = {}) const {
        return itemIds.get(id, copy);
    }
    Action* findAction(const std::string& id, const std::string& copy = {}) const {
        return actionIds.get(id, copy);
    }
    /// What sets the ids of the next copy apart.
    std::string nameNextCopy() { return "_" + std::to_string(copies++); }
    IdManager<PageItem> itemIds;
    IdManager<Action> actionIds;

    // --- Order
    /// Moves a node among its siblings; a top-level item also keeps the depth.
    static void setDepth(int depth, Node& parent, Node& node);
    void updateShowOrderAndPriority();
    void scheduleUpdateShowOrderAndPriority();

    // --- Layers and their spaces
    PMCameraLayer& getCameraLayer() const { return *cameraLayer; }
    engine::Menu& getMenu() const { return *menu; }
    PMLayerPanZoom* getPanZoomLayer() const { return panZoomLayer.get(); }
    /// Null until the page has its world.
    PhysicsManager* getPhysicsManager() const { return physicsManager.get(); }
    /// The layer that an item lies on, directly or not.
    Node& getItemContainer(const Node& node) const;
    Point convertToItemsPoint(Point world) const { return itemLayer->convertToNodeSpace(world); }
    Point convertFromItemsPointToWorldPoint(Point p) const { return itemLayer->convertToWorldSpace(p); }
    Point convertToPanZoomLayerPoint(Point world) const;
    Point getItemsOriginInWorldSpace() const { return itemLayer->convertToWorldSpace({0, 0}); }
    void addToAffectedByCamera(Ptr<PageItem> item);
    void addToNotAffectedByCamera(Ptr<PageItem> item);
    /// Above everything else, where the node was in the world.
    void addChildOnTopLayer(Ptr<Node> node, int z);
    void setEnablePan(bool enable);
    void setInvertPanDirection(bool invert);
    void setLayerZoomPoint(Point point);
    void setLayerOpacity(std::uint8_t opacity);

    // --- Design mode: how its makers look at the page
    void onDesignZoomChanged(float zoom);
    void onDesignPanChangedTo(Point pan);
    void onDesignPanChanged(Point way);
    /// Enlarges the page for a screen, on top of all other zoom.
    void updateResolutionZoom(float factor) { viewLayer->applyZoomBy(factor, 0); }

    // --- Pictures of the page
    Ptr<engine::Sprite> spriteFromScreen(Rect rect);
    bool takeScreenshot(const std::string& path, Rect rect);

    // --- Sound and options
    /// As loud as the page wants its music and the reader has set the book.
    void applyMusicVolume();
    void prepareToExecuteFadeToBackgroundMusic(float fadeTo, float duration, const std::string& actionId);
    /// A choice of an options menu: narration or language.
    void onSelectOption(const std::string& option);
    void accelerated(float x, float y, float z) override;

    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void update(float dt) override;
    void visit(engine::Renderer& renderer, const Affine& parent) override;
    void checkIfTheConversionIsFinished();

protected:
    /// For kinds of pages that bring items of their own.
    void addPageItem(Ptr<PageItem> item);

    /// What darkens and brightens when all was touched and it is time to go on.
    Ptr<Node> blinkTarget;

private:
    Color4 getBackgroundColor() const;
    void initializePageAttributes();
    void initializeItemLayer();
    void initializeMenus();
    void factoryPageItems(const DTOPage& page);
    void factoryTemplateItems();
    void addToLayer(const Ptr<PageItem>& item);
    void loadSpriteSheets();
    static void numberItems(std::vector<PageItem*> siblings, int& order);
    void setMusic();
    float getMusicVolume() const;
    void startMusic();
    void executeFadeToBackgroundMusic();
    void executeIdleVerification();
    static bool runFirstIdleAction(const std::vector<Ptr<Node>>& nodes);
    void executeAllItemsTouchedVerification();

    struct MusicFade {
        bool active = false;
        float fadeTo = 1, step = 0;
        std::string actionId;
    };

    const Ptr<Book> book;
    Ptr<DTOPage> dto;
    Ptr<DTOPageAttributes> attributes;
    Ptr<PMLayerPanZoom> panZoomLayer;
    Ptr<PMCameraLayer> viewLayer, cameraLayer;
    Ptr<Node> itemLayer, fixedItemLayer;
    Ptr<engine::Menu> menu, cornerMenu;
    std::unique_ptr<PhysicsManager> physicsManager;
    std::unique_ptr<PageTouchDelegate> touchDelegate;
    std::vector<Ptr<PageItem>> pageItems;
    /// Areas of the page, and the actions that move an item to where they were touched.
    std::vector<std::pair<std::string, std::string>> areaMoves;
    MusicFade musicFade;
    int copies = 0;                ///< of repeated areas
    bool ordered = false;          ///< not before all items stand
    long lastIdleCheck, lastBlink; ///< whole seconds of the wall clock
    float designZoom;
    Point designPan;
};

} // namespace pagemoor
