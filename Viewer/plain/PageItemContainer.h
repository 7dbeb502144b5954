#pragma once

#include "DTO/item/DTOPageItemContainer.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// An item that contains other items. The container loads the sprite sheets of these items before it creates
/// the items.
class PageItemContainer : public PageItem {
public:
    enum class ItemCreation { InConstructor, Later };
    PageItemContainer(Page& page, Ptr<DTOPageItemContainer> record,
                      ItemCreation itemCreation = ItemCreation::InConstructor);
    ~PageItemContainer() override;

    /// Returns the items in the order of the record. Some of them may not be in the scene.
    const std::vector<Ptr<PageItem>>& getItems() const { return items; }
    /// Adds an item to the list of items, but not to the scene.
    void addToItems(Ptr<PageItem> item);
    /// Adds an item to the list of items and to the scene. Does nothing if the item is null, because optional
    /// items may be missing in the record.
    void addItem(Ptr<PageItem> item);
    /// Removes an item from the list of items and from the scene.
    void removeItem(PageItem& item, bool cleanup = true);
    void removeAllItensFromContainer();

    // --- The area that the items cover, in this container's coordinates
    float getFirstItemX() const { return getExtent().minX; }
    float getFirstItemY() const { return getExtent().minY; }
    float getLastItemX() const { return getExtent().maxX; }
    float getLastItemY() const { return getExtent().maxY; }
    /// Returns the area that contains all items. Its width and height are at least 20 points. If
    /// `hasContentRect` returns false, the area begins at the origin.
    Rect getContentRect() const;
    /// Returns false if the container is empty or contains only empty containers. The four functions from
    /// `getFirstItemX` to `getLastItemY` then return meaningless numbers.
    bool hasContentRect() const { return getFirstItemX() <= getLastItemX(); }

    void onEnter() override;
    std::vector<PageItem*> getOrderedItems() override;
    /// Returns the nodes that change when the container is faded or tinted. These are the images of the
    /// items, or the items themselves if "Run Base Actions On Children Base" is 0.
    DrawnNodes getDrawnNodes() override;

protected:
    struct Extent {
        float minX = 10000, minY = 10000, maxX = -10000, maxY = -10000;
        bool operator==(const Extent&) const = default;
    };
    /// Returns the area that the items cover. Containers whose size does not depend on their items override
    /// this function.
    virtual Extent getExtent() const;
    /// Creates the items of the record. Adds them to the scene if "Add Items To Page" is set.
    void buildItems();
    void factoryPageItems(const std::vector<Ptr<DTOPageItem>>& records);

    /// Returns the nodes of an item that change when the container is faded or tinted.
    DrawnNodes getDrawnNodesOf(PageItem* item) const;

    std::vector<Ptr<PageItem>> items;
    /// An invisible node that is faded and tinted together with the images of the items. Its opacity shows
    /// whether the whole container is faded, and not only single items. It is never paused, so it can also
    /// run timers.
    const Ptr<engine::Node> fadeAndTimerNode = make<engine::Node>();

private:
    void loadSpriteSheets();
    void removeSpriteSheets();
};

} // namespace pagemoor
