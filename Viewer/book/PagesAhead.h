#pragma once

#include "DTO/book/DTOProduct.h"

#include <string>

namespace pagemoor {

class Page;

/// Has the pictures decoded that the reader may see next, while he looks at a page: what is still to come on
/// it, then those of the pages that he can turn to. Looks at one page a frame.
void lookAhead(Page& page);
/// The same, before all others, for the page to which a finger is about to lead.
void lookBeyond(Page& page, int index);
/// The same for the first page of a book that is about to be opened.
void lookInto(const std::string& bookFile);
/// The same for one that was read already. False when none of its pages can be.
bool lookInto(DTOProduct& book, const std::string& bookFile);
/// The same for the store, as the reader left it.
void lookHome();

/// Gives back the memory of all that: it is read again when it is needed.
void forgetAhead();

/// Reads a book, unless `lookInto` has just done so. Null when it cannot be read.
Ptr<DTOProduct> readBook(const std::string& bookFile);

} // namespace pagemoor
