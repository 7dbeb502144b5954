#pragma once

#include "DTO/book/DTOPage.h"
#include "Viewer/assets/GB2ShapeCache.h"
#include "Viewer/book/Book.h"
#include "Viewer/book/IdManager.h"
#include "Viewer/screen/PMCameraLayer.h"
#include "engine/scene/Menu.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

class Action;
class PageItem;
class PhysicsManager;
class PMLayerPanZoom;

/// A page as the book and its items know it: who goes by which id, the layers and their spaces, the music.
/// What builds its items and lets them live stands above them all, in `BasePage`.
///
/// From the outside in: the pan-and-zoom layer (on phones, when the page allows it), the view layer with the
/// zoom of the screen, the camera layer that the page's cameras move, the item layer. Items that no camera
/// moves lie beside the camera layer.
class Page : public engine::Scene {
public:
    ~Page() override;

    Book& getBook() const { return *book; }
    const Ptr<DTOPage>& getDTO() const { return dto; }
    const std::string& getPageId() const { return dto->getId(); }
    /// Called once by the book, before the page is shown.
    virtual void setOptions(const PageOptions&) {}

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

    // --- What its items change or need, and only who runs the page can do
    /// Asks the item on top first for a touch: now, or once in the next frame for many changes.
    virtual void updateShowOrderAndPriority() = 0;
    virtual void scheduleUpdateShowOrderAndPriority() = 0;
    /// The world in which its items fall. Null until there is one.
    virtual PhysicsManager* getPhysicsManager() const = 0;
    /// Goes on with the next page once all items have written down what they became.
    virtual void checkIfTheConversionIsFinished() = 0;

    bool wasTouched = false; ///< a finger was on one of its items since it opened
    /// The actions that come to where an area was touched, by the ids of both.
    const std::multimap<std::string, std::string>& getMovesToAreas() const { return movesToAreas; }

    /// The outlines that its makers drew.
    const GB2ShapeCache& getShapeCache() const { return shapeCache; }

    // --- Layers and their spaces
    PMCameraLayer& getCameraLayer() const { return *cameraLayer; }
    engine::Menu& getMenu() const { return *menu; }
    PMLayerPanZoom* getPanZoomLayer() const { return panZoomLayer.get(); }
    /// The layer that an item lies on, directly or not.
    Node& getItemContainer(const Node& node) const;
    Point convertToItemsPoint(Point world) const { return itemLayer->convertToNodeSpace(world); }
    Point convertFromItemsPointToWorldPoint(Point p) const { return itemLayer->convertToWorldSpace(p); }
    Point convertToPanZoomLayerPoint(Point world) const;
    Point getItemsOriginInWorldSpace() const { return itemLayer->convertToWorldSpace({0, 0}); }
    /// Above everything else, where the node was in the world.
    void addChildOnTopLayer(Ptr<Node> node, int z);
    void setLayerZoomPoint(Point point);
    /// With 0, films and the camera behind the page are seen.
    void setLayerOpacity(std::uint8_t opacity);
    bool letsThrough() const override { return viewLayer->getOpacity() == 0; }

    // --- Pictures of the page
    Ptr<engine::Sprite> spriteFromScreen(engine::Rect rect);
    bool takeScreenshot(const std::string& path, engine::Rect rect, bool zoomed = false);
    /// Files with the screen as it was, one for each pop-up block that the reader went on from.
    std::vector<std::string> blockPrints;

    // --- Music
    /// As loud as the page wants it and the reader has set the book.
    void applyMusicVolume();
    void prepareToExecuteFadeToBackgroundMusic(float fadeTo, float duration, const std::string& actionId);

protected:
    Page(Book& book, Ptr<DTOPage> dto);
    void loadShapes();
    void buildLayers();
    /// Gets the page's music ready. It begins once the page has come in.
    void setMusic();
    void startMusic();

    const Ptr<Book> book;
    const Ptr<DTOPage> dto;
    const Ptr<DTOPageAttributes> attributes;
    Ptr<PMLayerPanZoom> panZoomLayer;
    Ptr<PMCameraLayer> viewLayer, cameraLayer;
    Ptr<Node> itemLayer, fixedItemLayer;

private:
    float getReadersVolume() const;
    void executeFadeToBackgroundMusic();

    struct MusicFade {
        bool active = false;
        float fadeTo = 1, step = 0;
        std::string actionId;
    };

    std::multimap<std::string, std::string> movesToAreas;
    GB2ShapeCache shapeCache;
    Ptr<engine::Menu> menu;
    MusicFade musicFade;
    float musicVolume = 1; ///< for a reader who has turned nothing down
    int copies = 0;        ///< of repeated areas
};

} // namespace pagemoor
