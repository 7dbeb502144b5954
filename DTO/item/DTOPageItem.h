#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOAction;
class DTOPage;

/// Something that stands on a page: where, how it looks, what can be done with it and what it can do.
class DTOPageItem : public DTOBookNode {
    RECORD(DTOPageItem, DTOBookNode, "Page Item")
    OWNED(DTOBehavior, Behavior, "Behavior")
    FIELD(std::string, Dpi, "DPI")
    FIELD(int, Depth, "Depth")
    FIELD(float, ShowOrder, "Show Order")
    VIRTUAL_FIELD(int, PositionX, "Position X")
    VIRTUAL_FIELD(int, PositionY, "Position Y")
    FIELD(int, BoundingBoxWidth, "Bounding Box Width", -1)
    FIELD(int, BoundingBoxHeight, "Bounding Box Height", -1)
    FIELD(float, AnchorX, "Anchor X", 0.5f)
    FIELD(float, AnchorY, "Anchor Y", 0.5f)
    FIELD(int, Visible, "Visible", 1)       ///< what is hidden still takes touches, but nothing in it does
    FIELD(float, AutoplayAt, "Autoplay At") ///< without effect
    OWNED(DTOTouchMove, DtoTouchMove, "On Touch Move")
    OWNED(DTONotCollidesTouch, DtoNotCollidesTouch, "Not Collides Touch")
    OWNED(DTOShape, DtoShape, "Shape")
    LIST(DTOAction, DtoActionList, "Action List")
    FIELD(std::string, Language, "Language")
    FIELD(bool, Active, "Active", true)
    FIELD(std::string, ActionOnRelease, "Action On Release") ///< without effect
    ACTION_ID(ActionOnEnterId, "Action On Enter Id")
    /// Every 6 s, whatever else is touched: that of the first item that has one and was never touched.
    ACTION_ID(ActionOnIdleId, "Action On Idle Id")
    FIELD(std::string, ActionOnPressedId, "Action On Pressed Id")                      ///< without effect
    FIELD(int, RepeatTimeForActionOnPressed, "Repeat Time for Action On Pressed", 300) ///< without effect
    ID_OF(DTOPageItem, ReferenceItemId, "Page Item Reference Item Id")
    FIELD(int, ReferenceItemDeltaX, "Page Item Reference X")
    FIELD(int, ReferenceItemDeltaY, "Page Item Reference Y")
    FIELD(bool, BottomBleeding, "Bottom Bleeding")
    FIELD(bool, TopBleeding, "Top Bleeding")  ///< without effect
    FIELD(int, LeftBleeding, "Left Bleeding") ///< without effect
    LIST(DTOOffsetByResolution, BleedingOffsetByResolution, "Bleeding Offset By Resolution")
    FIELD(bool, IsItemToShowAfterAllItemsTouched, "Item To Show After All Items Touched") ///< without effect
    FIELD(bool, HasToBeTouchedToCompletePageInteractivity, "Has To Be Touched To Finish Page Interactivity")
    FIELD(std::string, Platform, "Platform")
    FIELD(int, Priority, "Priority", 100000) ///< without effect
    FIELD(std::string, Device, "Device")
    FIELD(bool, UseUDID, "Use UDID") ///< copies have ids of their own, and do not act on the oldest
    LIST(DTOConnectedShape, EdgesSet, "Edges Set")
    FIELD(std::string, EventName, "Event Name")
    FIELD(Strings, Location, "Location")
    OWNED(DTOSpriteAnchorPoint, SpriteAnchorPoint, "Sprite Anchor Point")
    FIELD(bool, NotAffectedByCamera, "Not Affected by Camera")
    FIELD(float, Scale, "Scale", 1) ///< of sprites; all have the two below
    FIELD(float, Rotation, "Rotation")
    FIELD(float, Scale_X, "Scale X", 1)
    FIELD(float, Scale_Y, "Scale Y", 1)
    /// Moves the item by this share of the strip that a screen adds or cuts off on each side of the page. -1
    /// is to the left. On a page of 1363 points, 1 brings an item at the left edge back into view on tablets.
    FIELD(float, BleedingOffsetX, "Bleeding Offset X")
    FIELD(float, BleedingOffsetY, "Bleeding Offset Y")
    FIELD(float, BleedingScaleX, "Bleeding Scale X") ///< without effect
    FIELD(float, BleedingScaleY, "Bleeding Scale Y") ///< without effect
    FIELD(bool, HideOnPrintScreen, "Hide On Print Screen")
    FIELD(Color3, Color, "Item Color")    ///< without effect
    FIELD(float, Opacity, "Opacity", 255) ///< without effect
    FIELD(bool, LockedDesign, "Locked Design")
    LIST(DTOPageItemBehavior, PageItemBehaviorList, "Page Item Behavior List") ///< without effect

public:
    /// Whether the item has its actions on the page. Off for the words of a text. Never saved.
    bool getInitializeActions() const { return initializeActions; }
    void setInitializeActions(bool initialize) { store(initializeActions, initialize); }

    // --- Actions
    /// Those of the item, then those of the items in it.
    std::vector<Ptr<DTOAction>> getActions() const;
    /// These three look at the item's own list.
    Ptr<DTOAction> getActionByName(const std::string& name) const;
    Ptr<DTOAction> getActionById(const std::string& id) const;
    std::string getActionOnTapId() const;

    // --- Place
    /// Where the items lie that this one lies in.
    virtual int getOffsetX() const;
    virtual int getOffsetY() const;
    /// The language of the item or of the nearest item around it that has one.
    std::string getLanguageRecursive() const;
    /// Whether neither the item nor one around it is locked.
    bool hasToFactoryInteractivityDesign() const;
    bool hasItemGroupAsParent() const;
    /// The item, or the one around it, that is an item of a block; or null.
    DTOPageItem* checkIfIsBlockSon();

    /// The order of drawing for a depth: that of an item of the same depth, else beside the nearest one.
    static int MapDepthToOrder(const std::vector<Ptr<DTOPageItem>>& items, int depth);
    /// The same among the items beside this one.
    int mapDepthToOrder(int depth) const;

    // --- Shape
    /// Finds the outline again from the item's picture, when it has one.
    virtual void calculateShape() {}
    /// Makes the outlines of a picture of RGBA bytes the edges of the item.
    void writeCalculatedShape(const std::uint8_t* pixels, int width, int height, bool hasAlpha, float offsetX,
                              float offsetY);
    /// Whether the item or one in it has a shape from the files of the physics world.
    bool hasShapeFromCache() const;
    /// The items, among this one and those in it, whose shape has a name that the page does not know.
    std::vector<DTOPageItem*> validateShape();
    virtual void createDTOSpriteAnchorPoint();

    // --- Editing, written in `DTO/editing/` like the same of other records
    /// Whether an item of this kind can have the action.
    bool validateAction(const DTOAction* action) const;
    bool copyAction(DTOAction& action);
    /// Answers the actions that this item cannot have.
    virtual std::vector<Ptr<DTOAction>> copyActions(const DTOPageItem& source);
    /// Lets the item name a copied action in the places where the source names the original.
    void updateEventsAfterCopyActions(const DTOPageItem& source, const DTOAction& action);
    /// The copy of an action among those of this copied item.
    Ptr<DTOAction> getCopiedAction(const DTOAction& original) const;
    /// A copy beside the item.
    Ptr<DTOPageItem> clone(bool addToParent);
    void updateNameAfterCopy(const DTOPage* page);
    void clearActionsAndEvents();
    void removeFromParent();
    void replaceWithDTO(const Ptr<DTOPageItem>& replacement);

protected:
    // --- For items made of others. What an item owns changes hands.
    /// Takes over who the other one is, where it stands and its actions. How it looks is another matter.
    void takePlaceOf(const DTOPageItem& other);
    /// Its body, its shape and how it answers a finger.
    void takePartsOf(const DTOPageItem& other);
    /// Makes the outlines of a picture of the book the edges of the item. Without it they stay as they are.
    void calculateShapeOf(const std::string& image);

private:
    bool initializeActions = true;
};

} // namespace pagemoor
