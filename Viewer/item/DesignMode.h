#pragma once

#include "Viewer/item/InteractivityDelegate.h"

namespace pagemoor {

class Page;
class ItemGroup;
class PageItemBlock;

/// What makers of books see and do on their pages while they design them: the item that they press is
/// selected and shows its outline and the point that it turns around, and both can be dragged. A page knows
/// `design/` only by these calls, and a running book makes none of them.
namespace design {

/// It lets the finger through where the item is locked, or lies in one that is.
std::unique_ptr<InteractivityDelegate> delegateFor(PageItem& item);
/// To lie above everything on the page.
Ptr<engine::Node> outlinesOf(Page& page);
/// Saves what the block shows, as "Screenshots/NAME/INDEX.png" beside the book.
void photograph(PageItemBlock& block, int index);
/// Writes down how large a group has become that is being built. It stays where its makers saw it.
void writeSize(ItemGroup& group);
/// What fingers hit, for makers who look at a running page.
void drawShapes(Page& page, engine::Renderer& renderer, const engine::Affine& toScreen);

} // namespace design

} // namespace pagemoor
