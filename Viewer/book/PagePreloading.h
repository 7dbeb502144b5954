#pragma once

#include "DTO/book/DTOProduct.h"

#include <string>

namespace pagemoor {

class Page;

/// Loads images in advance while the reader looks at a page: the images that appear later on this page, and
/// the images of the pages that can be reached from it. To keep each frame short, only one page is searched
/// for images in a frame.
void preloadReachablePages(Page& page);
/// Loads the images of the page with this index before all other images. Called when the reader touches an
/// item that leads to this page.
void preloadLinkedPage(Page& page, int pageIndex);
/// Loads a book file and the images of its first page. Called when the reader is about to open the book.
void preloadBook(const std::string& bookFile);
/// Loads the images of the first page of a book. `book` must be the content of `bookFile`. Returns false if
/// no page of the book can be loaded.
bool preloadFirstPage(DTOProduct& book, const std::string& bookFile);
/// Loads the images that were in memory when the last store page had finished its preloading.
void preloadStoreImages();

/// Frees the memory of all images and books that were loaded in advance. They are loaded again when they are
/// needed.
void discardPreloadedData();

/// Reads a book file. If `preloadBook` has already read the file, returns the result of that call. Returns
/// null if the file cannot be read.
Ptr<DTOProduct> readBook(const std::string& bookFile);

} // namespace pagemoor
