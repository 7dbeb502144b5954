#pragma once

#include "DTO/book/DTOPage.h"
#include "Viewer/assets/GB2ShapeCache.h"
#include "Viewer/book/Book.h"
#include "Viewer/book/IdManager.h"
#include "Viewer/screen/PMCameraLayer.h"
#include "engine/scene/Menu.h"
#include "engine/scene/Sprite.h"

#include <unordered_set>

namespace pagemoor {

class Action;
class PageItem;
class PhysicsManager;
class PMLayerPanZoom;

/// The base class of all pages. It contains the functions that items and the book call. These functions find
/// items and actions by their ids, and manage the layers, the screenshots and the music. The derived class
/// `BasePage` creates the items and updates them.
///
/// The layers are nested in this order, from the outside to the inside:
/// * the pan-and-zoom layer, which exists only on phones and only if "Allow Pan And Zoom" is 1
/// * the view layer, which is zoomed so that the page fills the screen
/// * the camera layer, which is moved by the cameras on the page
/// * the item layer
///
/// Items that the cameras do not move ("Not Affected by Camera") are in a separate layer beside the camera
/// layer.
class Page : public engine::Scene {
public:
    ~Page() override;

    Book& getBook() const { return *book; }
    const Ptr<DTOPage>& getDTO() const { return record; }
    const std::string& getPageId() const { return record->getId(); }
    /// Called once by the book before the page is shown.
    virtual void setOptions(const PageOptions&) {}

    // --- Ids
    /// Returns null if no item has this id. Some items exist in several copies, and each copy has its own ids
    /// ("Use UDID"). If `copyName` is the name of such a copy, the copy is searched first, and then the whole
    /// page.
    PageItem* findItem(const std::string& id, const std::string& copyName = {}) const {
        return itemsById.get(id, copyName);
    }
    Action* findAction(const std::string& id, const std::string& copyName = {}) const {
        return actionsById.get(id, copyName);
    }
    /// Returns a name for a new copy of an item. The ids inside the copy contain this name, so that they
    /// differ from the ids in other copies.
    std::string createNameForItemCopy() { return "_" + std::to_string(itemCopyCount++); }
    IdManager<PageItem> itemsById;
    IdManager<Action> actionsById;

    // --- Functions that items call and `BasePage` implements
    /// Updates the order in which items receive touches. What is drawn stays the same.
    virtual void updateShowOrderAndPriority() = 0;
    /// Calls `updateShowOrderAndPriority` once in the next frame, even if this function is called several
    /// times.
    virtual void scheduleUpdateShowOrderAndPriority() = 0;
    /// Returns the physics world of the page, or null if it does not exist yet.
    virtual PhysicsManager* getPhysicsManager() const = 0;
    /// Starts the conversion of the next page if all items of this page are converted to the newest version
    /// of the file format.
    virtual void checkIfTheConversionIsFinished() = 0;

    bool wasTouched = false; ///< whether the reader has touched an item since the page opened
    /// Maps the id of a touchable area to the ids of the actions that move an item to the touched point in
    /// this area.
    const std::multimap<std::string, std::string>& getMoveActionIdsByTouchableArea() const {
        return moveActionIdsByTouchableArea;
    }

    /// The records of all blocks that a `PageItemBlock` has built while the block before them was visible.
    std::unordered_set<const DTO*> blocksBuiltInAdvance;

    /// Returns the shapes that book authors have drawn for the physics world.
    const GB2ShapeCache& getShapeCache() const { return shapeCache; }

    // --- Layers and their coordinate systems
    PMCameraLayer& getCameraLayer() const { return *cameraLayer; }
    /// Returns the container of the buttons that are not items, such as the buttons for turning the page.
    engine::Menu& getMenu() const { return *menu; }
    /// Returns the layer between the background and the items. It contains the photo that the reader has
    /// taken on this page.
    Node& getPhotoLayer() const { return *photoLayer; }
    PMLayerPanZoom* getPanZoomLayer() const { return panZoomLayer.get(); }
    /// Returns the layer that contains a node, either directly or inside another item.
    Node& getItemContainer(const Node& node) const;
    Point convertToItemsPoint(Point world) const { return itemLayer->convertToNodeSpace(world); }
    Point convertFromItemsPointToWorldPoint(Point p) const { return itemLayer->convertToWorldSpace(p); }
    Point convertToPanZoomLayerPoint(Point world) const;
    Point getItemsOriginInWorldSpace() const { return itemLayer->convertToWorldSpace({0, 0}); }
    /// Adds a node in front of all items. The position of the node must be in world coordinates.
    void addChildOnTopLayer(Ptr<Node> node, int z);
    /// Sets the point around which a double tap or a "Zoom To" action zooms the pan-and-zoom layer. `point`
    /// must be in world coordinates.
    void setLayerZoomPoint(Point point);
    /// Sets the opacity of the background. With 0, videos and the camera image behind the page are visible.
    void setLayerOpacity(std::uint8_t opacity);
    bool isTransparent() const override { return viewLayer->getOpacity() == 0; }

    // --- Screenshots
    Ptr<engine::Sprite> spriteFromScreen(engine::Rect rect);
    /// Saves the part `rect` of the screen as an image file. If `zoomed` is false, the page is drawn without
    /// the reader's zoom.
    bool takeScreenshot(const std::string& path, engine::Rect rect, bool zoomed = false);
    /// A `PageItemBlock` shows groups of items ("blocks") one after another. Each "Next Pop Up Block" action
    /// saves a screenshot of the current block, and shows it behind the next block. This list contains the
    /// paths of these screenshots.
    std::vector<std::string> screenshotPathsOfBlocks;

    // --- Music
    /// Sets the volume of the music to the volume of the page, multiplied by the volume that the reader has
    /// set. Until the music of the page starts, the music of the previous page keeps its volume.
    void applyMusicVolume();
    /// Replaces the music that is playing. If the page has its own music and is still appearing, its own
    /// music begins after the transition.
    void changeMusic(const std::string& file);
    /// Starts to change the volume of the music to `targetVolume` within `duration` seconds. If a fade with
    /// the same `actionId` is already running, this call has no effect.
    void prepareToExecuteFadeToBackgroundMusic(float targetVolume, float duration,
                                               const std::string& actionId);

protected:
    Page(Book& book, Ptr<DTOPage> record);
    void loadPhysicsShapes();
    void buildLayers();
    /// Loads the music of the page. `startMusic` must be called when the page is shown.
    void setMusic();
    /// Starts the music of the page. Does nothing if an action has already started this music.
    void startMusic();

    const Ptr<Book> book;
    const Ptr<DTOPage> record;
    const Ptr<DTOPageAttributes> attributes;
    Ptr<PMLayerPanZoom> panZoomLayer;
    Ptr<PMCameraLayer> viewLayer, cameraLayer;
    Ptr<Node> photoLayer, itemLayer, fixedItemLayer;

private:
    float getVolumeSetByReader() const;
    void executeFadeToBackgroundMusic();

    struct MusicFade {
        bool active = false;
        float targetVolume = 1, volumeStep = 0;
        std::string startedByActionId;
    };

    std::multimap<std::string, std::string> moveActionIdsByTouchableArea;
    GB2ShapeCache shapeCache;
    Ptr<engine::Menu> menu;
    MusicFade musicFade;
    float musicVolume = 1; ///< the volume before it is multiplied by the reader's volume setting
    /// Whether the music of the page was started. If the page has no music, whether an action has started
    /// music.
    bool musicStarted = false;
    int itemCopyCount = 0; ///< the number of names that `createNameForItemCopy` has returned
};

} // namespace pagemoor
