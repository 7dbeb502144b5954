#pragma once

#include <string>

namespace pagemoor {

class Page;
class DTOProduct;

/// Has the pictures decoded that the reader may see next, while he looks at a page: what is still to come on
/// it, then those of the pages that he can turn to. Looks at one page a frame.
void lookAhead(Page& page);
/// The same for the first page of a book that a finger is about to open.
void lookInto(const std::string& bookFile);
/// The same for one that was read already.
void lookInto(DTOProduct& book, const std::string& bookFile);
/// The same for the store, as the reader left it.
void lookHome();

} // namespace pagemoor
