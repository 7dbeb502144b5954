#pragma once

#include "Viewer/item/InteractivityDelegate.h"

namespace pagemoor {

class Page;
class ItemGroup;
class PageItemBlock;

/// The functions that a page needs in design mode, in which a book author edits the page. They are defined in
/// `Viewer/design/`. In design mode, a touch selects an item, and the page shows the outline and the anchor
/// point of this item. The book author can drag the item and the anchor point.
namespace design {

/// Creates the object that selects and drags an item. It ignores touches if the item or a parent item has
/// "Locked Design".
std::unique_ptr<InteractivityDelegate> createInteractivityDelegate(PageItem& item);
/// Creates the node that draws outlines, for example around the selected item. It must be in front of the
/// items.
Ptr<engine::Node> createOutlines(Page& page);
/// Saves a screenshot of a block of a `PageItemBlock`. The path is "Screenshots/NAME/INDEX.png" in the folder
/// of the book.
void saveBlockScreenshot(PageItemBlock& block, int index);
/// Writes the current size of a group into its record. The items in the group keep their positions on the
/// page.
void writeGroupSizeToRecord(ItemGroup& group);
/// Draws the shapes that react to touches. Book authors can switch this on in a running book.
void drawTouchShapes(Page& page, engine::Renderer& renderer, const engine::Affine& toScreen);

} // namespace design

} // namespace pagemoor
