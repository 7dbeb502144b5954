#pragma once

#include "DTO/book/DTOProduct.h"

#include <map>

namespace pagemoor {

/// Keeps pages that lie in files of their own: the template pages for good, of the others the last ones that
/// were asked for. It serves one book at a time and forgets all when another one asks.
class DynamicPageLoader {
public:
    static DynamicPageLoader& sharedInstance();

    /// Null when there is no such page; a file that could not be read is tried again the next time.
    Ptr<DTOPage> getPage(DTOProduct& book, int index);
    std::vector<Ptr<DTOTemplatePage>> getTemplatePages(DTOProduct& book);

    /// Of a page that is kept, or -1.
    int getPageIndex(const std::string& id) const;

    /// Keeps one of the ordinary pages, those that somebody holds, and those that their makers changed and
    /// nobody saved yet.
    void removeUnusedPages(int keptIndex);
    void clearPages() { bookPages.clear(); }

private:
    static constexpr std::size_t mostPages = 10;

    void serve(DTOProduct& book);

    kiv::util::WeakPtr<DTOProduct> served;
    std::map<int, Ptr<DTOPage>> bookPages, templatePages;
};

} // namespace pagemoor
