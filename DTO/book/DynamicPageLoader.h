#pragma once

#include "DTO/book/DTOProduct.h"

#include <map>

namespace pagemoor {

/// A cache for the pages of a book that are stored in separate files. Template pages always stay in the
/// cache. If the cache contains more than `maxPages` other pages, it removes those that are not in use. When
/// another book uses the cache, all pages of the previous book are removed.
class DynamicPageLoader {
public:
    static DynamicPageLoader& sharedInstance();

    /// Returns null if the page does not exist or its file cannot be read. The next call tries to read the
    /// file again.
    Ptr<DTOPage> getPage(DTOProduct& book, int index);
    std::vector<Ptr<DTOTemplatePage>> getTemplatePages(DTOProduct& book);

    /// Returns the index of a page in the cache, or -1.
    int getPageIndex(const std::string& id) const;

    /// Removes ordinary pages from the cache, except the page `keptIndex`, pages that are in use, and pages
    /// with unsaved changes.
    void removeUnusedPages(int keptIndex);
    void clearPages() { bookPages.clear(); }

private:
    static constexpr std::size_t maxPages = 10;

    void switchToBook(DTOProduct& book);

    kiv::util::WeakPtr<DTOProduct> currentBook;
    std::map<int, Ptr<DTOPage>> bookPages, templatePages;
};

} // namespace pagemoor
