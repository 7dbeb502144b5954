#pragma once

#include "Viewer/pm/book/page/item/touch/InteractivityDelegate.h"

namespace pagemoor {

class BasePage;
class PageItemBlock;

/// What makers of a book see and do on its pages while they design them: the item that they press is selected
/// and shows its outline and the point that it turns around, and both can be dragged. A page knows this
/// folder only by these calls, and a running book makes none of them.
namespace design {

/// Null for an item that is locked, or lies in one that is.
std::unique_ptr<InteractivityDelegate> delegateFor(PageItem& item);
/// To lie above everything on the page.
Ptr<engine::Node> outlinesOf(BasePage& page);
/// Saves what the block shows, as "Screenshots/NAME/INDEX.png" beside the book.
void photograph(PageItemBlock& block, int index);

} // namespace design

} // namespace pagemoor
