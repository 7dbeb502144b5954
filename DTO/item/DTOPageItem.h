#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOAction;
class DTOPage;

/// An item on a page. It can have actions, a shape that reacts to touches, and a body in the physics world.
class DTOPageItem : public DTOBookNode {
    RECORD(DTOPageItem, DTOBookNode, "Page Item")
    OWNED(DTOBehavior, Behavior, "Behavior")
    /// The devices that show the item: "iPad" for tablets, "iPhone" for phones. An empty text stands for all
    /// devices. On a computer, the program counts as a tablet, unless the device setting "phone" is true.
    FIELD(std::string, Dpi, "DPI")
    FIELD(int, Depth, "Depth")            ///< items with a greater depth are drawn in front
    FIELD(float, ShowOrder, "Show Order") ///< only for editors; the "Depth" decides what is in front
    VIRTUAL_FIELD(int, PositionX, "Position X")
    VIRTUAL_FIELD(int, PositionY, "Position Y")
    /// The width and height of an item without an image. Items with an image ignore these two keys.
    FIELD(int, BoundingBoxWidth, "Bounding Box Width", -1)
    FIELD(int, BoundingBoxHeight, "Bounding Box Height", -1)
    /// The next two keys only have an effect if `hasAnchorPoint` returns true.
    FIELD(float, AnchorX, "Anchor X", 0.5f)
    FIELD(float, AnchorY, "Anchor Y", 0.5f)
    FIELD(int, Visible, "Visible", 1) ///< an invisible item can still be touched, but not the items inside it
    FIELD(float, AutoplayAt, "Autoplay At") ///< without effect
    OWNED(DTOTouchMove, DtoTouchMove, "On Touch Move")
    OWNED(DTONotCollidesTouch, DtoNotCollidesTouch, "Not Collides Touch")
    OWNED(DTOShape, DtoShape, "Shape")
    LIST(DTOAction, DtoActionList, "Action List")
    FIELD(std::string, Language, "Language")
    /// Whether the item reacts to touches. With 0, items inside a group still react, but the action
    /// "Deactivate" includes them. When a popup opens or the next block of a "Page Item Block" appears, all
    /// items inside become active.
    FIELD(bool, Active, "Active", true)
    FIELD(std::string, ActionOnRelease, "Action On Release") ///< without effect
    ACTION_ID(ActionOnEnterId, "Action On Enter Id")
    /// An action that attracts the reader's attention. Every 6 seconds the page runs the idle action of the
    /// first item that the reader has not touched yet.
    ACTION_ID(ActionOnIdleId, "Action On Idle Id")
    FIELD(std::string, ActionOnPressedId, "Action On Pressed Id")                      ///< without effect
    FIELD(int, RepeatTimeForActionOnPressed, "Repeat Time for Action On Pressed", 300) ///< without effect
    /// The id of another item, which this item follows at a fixed distance. The other item must come earlier
    /// in the book file. On a page with a width of 1024 points, subtract 170 from the x distance. If the
    /// other item rotates or is scaled, the distance changes.
    ID_OF(DTOPageItem, ReferenceItemId, "Page Item Reference Item Id")
    FIELD(int, ReferenceItemDeltaX, "Page Item Reference X")
    FIELD(int, ReferenceItemDeltaY, "Page Item Reference Y")
    /// Keeps a tool bar visible if the screen cuts off the lower edge of the page: the tool bar moves up to
    /// the edge of the screen. Only sliding tool bars use this value.
    FIELD(bool, BottomBleeding, "Bottom Bleeding")
    FIELD(bool, TopBleeding, "Top Bleeding")  ///< without effect
    FIELD(int, LeftBleeding, "Left Bleeding") ///< without effect
    LIST(DTOOffsetByResolution, BleedingOffsetByResolution, "Bleeding Offset By Resolution")
    FIELD(bool, IsItemToShowAfterAllItemsTouched, "Item To Show After All Items Touched") ///< without effect
    /// Whether the button to the next page blinks only after the reader has touched this item. This key only
    /// has an effect on items directly on the page.
    FIELD(bool, HasToBeTouchedToCompletePageInteractivity, "Has To Be Touched To Finish Page Interactivity")
    /// The operating systems that show the item, separated by ";". Only "android" is supported. An empty text
    /// stands for all systems.
    FIELD(std::string, Platform, "Platform")
    FIELD(int, Priority, "Priority", 100000) ///< without effect
    /// The device models that show the item, separated by ";". An empty text stands for all models.
    FIELD(std::string, Device, "Device")
    /// Whether the ids inside this item are separate from the ids of the page. Only records inside the item
    /// can then refer to them, and several copies of the item can contain the same ids.
    FIELD(bool, UseUDID, "Use UDID")
    LIST(DTOConnectedShape, EdgesSet, "Edges Set")
    /// The name of an event in the usage statistics. Only some buttons, popup windows and forms use this key.
    FIELD(std::string, EventName, "Event Name")
    /// The countries in which the item appears. "Other" stands for all countries except the US.
    FIELD(Strings, Location, "Location")
    OWNED(DTOSpriteAnchorPoint, SpriteAnchorPoint, "Sprite Anchor Point")
    /// Whether the item keeps its position on the screen when a camera moves. This key only has an effect on
    /// items directly on the page. An item with this key is drawn in front of all items without it. But the
    /// "Depth" alone decides which of two items gets a touch.
    FIELD(bool, NotAffectedByCamera, "Not Affected by Camera")
    /// Only for sprites and for the key frames of a camera. If "Scale" is not 1, it replaces "Scale X" and
    /// "Scale Y".
    FIELD(float, Scale, "Scale", 1)
    FIELD(float, Rotation, "Rotation")
    FIELD(float, Scale_X, "Scale X", 1)
    FIELD(float, Scale_Y, "Scale Y", 1)
    /// Keeps the item near the left or right edge of the screen. This key has no effect if "Default Resize
    /// Policy" of the book is 1. With 1, the item moves to the right by the distance between the edge of the
    /// page and the edge of the screen. With -1, it moves to the left.
    /// * If the page is 1024 points wide, the screen can be wider. Items must then move outwards: use -1 at
    ///   the left edge, and 1 at the right edge.
    /// * If the page is 1363 points wide, the screen can be narrower. Items must then move inwards: use 1 at
    ///   the left edge, and -1 at the right edge.
    FIELD(float, BleedingOffsetX, "Bleeding Offset X")
    /// Keeps the item near the upper or lower edge of the screen. This key only has an effect if "Default
    /// Resize Policy" of the book is 1. Use -1 at the upper edge, and 1 at the lower edge.
    FIELD(float, BleedingOffsetY, "Bleeding Offset Y")
    FIELD(float, BleedingScaleX, "Bleeding Scale X") ///< without effect
    FIELD(float, BleedingScaleY, "Bleeding Scale Y") ///< without effect
    FIELD(bool, HideOnPrintScreen, "Hide On Print Screen")
    FIELD(Color3, Color, "Item Color")    ///< without effect
    FIELD(float, Opacity, "Opacity", 255) ///< without effect
    FIELD(bool, LockedDesign, "Locked Design")
    LIST(DTOPageItemBehavior, PageItemBehaviorList, "Page Item Behavior List") ///< without effect

public:
    /// Whether actions are created for this item when the page opens. The value is false, for example, for
    /// the words of a text. It is not saved.
    bool getInitializeActions() const { return initializeActions; }
    void setInitializeActions(bool initialize) { setAndMarkDirty(initializeActions, initialize); }

    // --- Actions
    /// Returns the actions of the item, followed by the actions of all items inside it.
    std::vector<Ptr<DTOAction>> getActions() const;
    /// The following three functions ignore the actions of items inside this item.
    Ptr<DTOAction> getActionByName(const std::string& name) const;
    Ptr<DTOAction> getActionById(const std::string& id) const;
    std::string getActionOnTapId() const;

    // --- Position and parents
    /// Returns whether "Anchor X" and "Anchor Y" have an effect on items of this class. The position of most
    /// other items is the position of their lower left corner.
    virtual bool hasAnchorPoint() const { return false; }
    /// The next two functions return the sum of the x or y coordinates of all items that contain this item.
    virtual int getOffsetX() const;
    virtual int getOffsetY() const;
    /// Returns the language of the item. If the item has none, returns the language of the nearest parent
    /// item that has one.
    std::string getLanguageRecursive() const;
    /// Returns whether the item can be moved in design mode. "Locked Design" of the item or of a parent item
    /// prevents this.
    bool hasToFactoryInteractivityDesign() const;
    bool hasItemGroupAsParent() const;
    /// Returns the block of a "Page Item Block" that contains this item, or the item itself if it is such a
    /// block. Returns null if the item is in no block.
    DTOPageItem* checkIfIsBlockSon();

    /// Returns the "Show Order" that an editor should give to an item with this depth:
    /// * If an item in `items` has the same depth, returns the order of that item.
    /// * Otherwise, returns the order of the item with the next lower depth, minus 1.
    /// * If all items have a greater depth, returns the order of the item with the lowest depth, plus 1.
    static int MapDepthToOrder(const std::vector<Ptr<DTOPageItem>>& items, int depth);
    /// Calls `MapDepthToOrder` with all items that have the same parent as this item.
    int mapDepthToOrder(int depth) const;

    // --- Shape
    /// Calculates the outline of the item's image again. Does nothing for items without an image.
    virtual void calculateShape() {}
    /// Replaces the "Edges Set" by the outlines of an image. `pixels` contains RGBA bytes. If `hasAlpha` is
    /// false, the outline is a rectangle, and `pixels` can be null. The offset is subtracted from all points.
    void writeCalculatedShape(const std::uint8_t* pixels, int width, int height, bool hasAlpha, float offsetX,
                              float offsetY);
    /// Returns whether the item, or an item inside it, has a "Shape From Cache".
    bool hasShapeFromCache() const;
    /// Returns the items whose shape name is in none of the shape files of the page. The search includes this
    /// item and the items inside it.
    std::vector<DTOPageItem*> validateShape();
    virtual void createDTOSpriteAnchorPoint();

    // --- Editing (implemented in DTO/editing/)
    /// Returns whether items of this class can have this action.
    bool validateAction(const DTOAction* action) const;
    /// Adds a copy of an action. Returns false if this item cannot have the action.
    bool copyAction(DTOAction& action);
    /// Adds copies of all actions of `source`. Returns the actions that this item cannot have.
    virtual std::vector<Ptr<DTOAction>> copyActions(const DTOPageItem& source);
    /// Called by `copyActions` for each copied action. Calls `copyFieldsWithActionId` for this item and for
    /// records inside it.
    void updateEventsAfterCopyActions(const DTOPageItem& source, const DTOAction& action);
    /// Returns the first action that looks like a copy of `original`, or null. Searches the actions of this
    /// item and of the items inside it, and compares their names and values.
    Ptr<DTOAction> getCopiedAction(const DTOAction& original) const;
    /// Creates a copy of the item. With `addToParent`, the copy is inserted next to the item.
    Ptr<DTOPageItem> clone(bool addToParent);
    void updateNameAfterCopy(const DTOPage* page);
    void clearActionsAndEvents();
    void removeFromParent();
    void replaceWithDTO(const Ptr<DTOPageItem>& replacement);

protected:
    // --- Used by constructors that convert another item into this item
    /// Takes over the id, name, position, visibility, language and actions of another item, but not its
    /// appearance.
    void copyIdentityAndPosition(const DTOPageItem& other);
    /// Takes over the body, the shape and the touch behaviour of another item.
    void copyBodyAndShape(const DTOPageItem& other);
    /// Replaces the "Edges Set" by the outlines of an image file of the book. If the file cannot be read, the
    /// "Edges Set" stays unchanged.
    void calculateShapeFromImage(const std::string& imagePath);

private:
    bool initializeActions = true;
};

} // namespace pagemoor
