#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOAction;
class DTOPageItem;

/// A page with its items, its settings and its transition.
class DTOPage : public DTOBookNode {
    RECORD(DTOPage, DTOBookNode, "Page")
    OWNED(DTOPageAttributes, PageAttributes, "Page Attributes")
    LIST(DTOPageItem, Items, "Items")
    FIELD(std::string, Platform, "Platform")  ///< without effect
    FIELD(bool, RunOnlyOnce, "Run Only Once") ///< the page is shown only once until the app is closed
    /// The next three fields contain the zoom and the position of the page in design mode. They do not change
    /// what the reader sees.
    FIELD(float, DesignZoom, "Design Zoom", 1)
    FIELD(int, DesignPanX, "Design PanX")
    FIELD(int, DesignPanY, "Design PanY")
    OWNED(DTOPageTransition, PageTransition, "Page Transition")

public:
    DTOPage();

    /// Whether the file of the page must be written. Programs that edit or convert books must set this flag
    /// themselves, because `setDirty` does not change it.
    bool getNeedToBeSaved() const { return needToBeSaved; }
    void setNeedToBeSaved(bool needed) { needToBeSaved = needed; }

    /// The path of the file that the page was read from.
    const std::string& getFile() const { return file; }
    void setFile(const std::string& path) { file = path; }

    /// Returns the actions of the page, followed by those of the template pages.
    std::vector<Ptr<DTOAction>> getActions();
    /// Logs the mistakes of the book author on this page: duplicate ids, references to ids that do not exist,
    /// actions that nothing starts, and keys that have no effect.
    void reportAuthorMistakes();
    bool existActionWithName(const std::string& name);
    /// Returns whether an item with this name is directly on the page. Items inside containers are ignored.
    bool existItemWithName(const std::string& name) const;
    /// Returns whether the item is directly on the page, and not inside a container.
    bool pageItemExists(const Ptr<DTOPageItem>& item) const;
    static bool existPageWithName(const std::vector<Ptr<DTOPage>>& pages, const std::string& name);
    /// Returns the first item of class T that is directly on the page, or null.
    template <class T>
    Ptr<T> getFirst() const {
        for (const auto& item : fieldItems)
            if (item->isInstanceOf<T>()) return static_cast<T*>(item.get());
        return nullptr;
    }
    /// Returns the drawing order for a depth (see `DTOPageItem::MapDepthToOrder`).
    int mapDepthToOrder(int depth) const;

    // --- Editing
    void addAtIndex(const Ptr<DTOPageItem>& item, int index);
    /// In spite of its name, this function inserts the item before `reference` in the list of items. If
    /// `reference` is not in the list, the item is inserted at the beginning.
    void addAfter(const Ptr<DTOPageItem>& item, DTOPageItem* reference);
    /// Inserts the item at the beginning of the list, unless the list contains an item with the same id.
    void addFrontToItems(const Ptr<DTOPageItem>& item);
    void reorderItems(const Ptr<DTOPageItem>& itemAtNewIndex, const Ptr<DTOPageItem>& movedItem);
    void replaceItem(DTOPageItem* item, const Ptr<DTOPageItem>& replacement);
    void removeAllItems();
    /// If the name of this copied page already exists in `pages`, adds a number to it, such as "(1)".
    void updateNameAfterCopy(const std::vector<Ptr<DTOPage>>& pages);
    /// Sets the "Current Block Index" of each "Page Item Block" on the page, and notifies the event
    /// listeners.
    void EmitBlockChanged(int index);

    // --- Shapes that are defined in the shape files of the page
    Strings getShapeNames() const;
    /// Returns whether `getShapeNames` contains this name.
    bool validateShapeName(const std::string& name) const;
    /// Reads the shape files again. Returns the items whose shape name is in none of these files.
    std::vector<DTOPageItem*> fillShapeNames();
    /// Adds the shape files of another page to this page.
    void merge(const DTOPage& other);

    // --- Sprite sheets
    void addSpriteSheet(const std::string& path);
    void clearSpriteSheets();
    Strings getPageSpriteSheetsFilePath() const;
    /// Returns whether a ".plist" sprite sheet of the page contains an image with this file name.
    bool isSpriteInsideSpriteSheet(const std::string& folder, const std::string& sprite) const;

protected:
    void onCopiedFrom(const DTO&) override { needToBeSaved = false; }

private:
    bool needToBeSaved = false;
    std::string file;
};

} // namespace pagemoor
