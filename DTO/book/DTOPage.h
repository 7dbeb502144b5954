#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOAction;
class DTOPageItem;

/// A page: its items, what holds for the whole page, and how it comes and goes.
class DTOPage : public DTOBookNode {
    RECORD(DTOPage, DTOBookNode, "Page")
    OWNED(DTOPageAttributes, PageAttributes, "Page Attributes")
    LIST(DTOPageItem, Items, "Items")
    FIELD(std::string, Platform, "Platform") ///< without effect
    FIELD(bool, RunOnlyOnce, "Run Only Once")
    FIELD(float, DesignZoom, "Design Zoom", 1)
    FIELD(int, DesignPanX, "Design PanX")
    FIELD(int, DesignPanY, "Design PanY")
    OWNED(DTOPageTransition, PageTransition, "Page Transition")

public:
    DTOPage();

    /// Set by what changes the page, cleared when its file is written. Leaves the changed mark alone.
    bool getNeedToBeSaved() const { return needToBeSaved; }
    void setNeedToBeSaved(bool needed) { needToBeSaved = needed; }

    /// Where it was read from.
    const std::string& getFile() const { return file; }
    void setFile(const std::string& path) { file = path; }

    /// The actions below the page, then those of the template pages.
    std::vector<Ptr<DTOAction>> getActions();
    /// Tells the log of ids that name nothing or that two have, of actions that nothing starts, and of what
    /// can have no effect.
    void complainOfLooseEnds();
    bool existActionWithName(const std::string& name);
    /// These two look at the page's own list, not into containers.
    bool existItemWithName(const std::string& name) const;
    bool pageItemExists(const Ptr<DTOPageItem>& item) const;
    static bool existPageWithName(const std::vector<Ptr<DTOPage>>& pages, const std::string& name);
    /// The first item of a class on the page's own list, or null.
    template <class T>
    Ptr<T> getFirst() const {
        for (const auto& item : fieldItems)
            if (item->is<T>()) return static_cast<T*>(item.get());
        return nullptr;
    }
    /// See `DTOPageItem::MapDepthToOrder`.
    int mapDepthToOrder(int depth) const;

    // --- Editing
    void addAtIndex(const Ptr<DTOPageItem>& item, int index);
    /// In front of the other one.
    void addAfter(const Ptr<DTOPageItem>& item, DTOPageItem* reference);
    /// Unless an item of that id is there.
    void addFrontToItems(const Ptr<DTOPageItem>& item);
    void reorderItems(const Ptr<DTOPageItem>& target, const Ptr<DTOPageItem>& moved);
    void replaceItem(DTOPageItem* item, const Ptr<DTOPageItem>& replacement);
    void removeAllItems();
    void updateNameAfterCopy(const std::vector<Ptr<DTOPage>>& pages);
    /// Tells all blocks of the page which of their items is the current one.
    void EmitBlockChanged(int index);

    // --- Names of shapes in the files of the page's physics world
    Strings getShapeNames() const;
    bool validateShapeName(const std::string& name) const;
    /// Reads the files again. Answers the items whose shape has a name that none of them knows.
    std::vector<DTOPageItem*> fillShapeNames();
    /// Takes over the shape files of another page.
    void merge(const DTOPage& other);

    // --- Sprite sheets
    void addSpriteSheet(const std::string& path);
    void clearSpriteSheets();
    Strings getPageSpriteSheetsFilePath() const;
    /// Whether a sheet of the page has a frame of that file name.
    bool isSpriteInsideSpriteSheet(const std::string& folder, const std::string& sprite) const;

protected:
    void onCopied(const DTO&) override { needToBeSaved = false; }

private:
    bool needToBeSaved = false;
    std::string file;
};

} // namespace pagemoor
