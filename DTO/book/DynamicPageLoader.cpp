#include "DTO/book/DynamicPageLoader.h"

#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOTemplatePage.h"
#include "DTO/book/ErrorContext.h"

namespace pagemoor {

DynamicPageLoader& DynamicPageLoader::sharedInstance() {
    static DynamicPageLoader loader;
    return loader;
}

void DynamicPageLoader::switchToBook(DTOProduct& book) {
    if (currentBook == &book) return;
    currentBook = &book;
    bookPages.clear();
    templatePages.clear();
    for (int index : book.getTemplatePageIndexList())
        if (auto page = book.loadPageFromFile(index)) {
            templatePages[index] = page;
            if (page->isInstanceOf<DTOTemplatePage>()) continue;
            const ErrorContext place(*page);
            kiv::util::log::Log::WriteError("\"Template Pages\" contains the number " +
                                            std::to_string(index) +
                                            ", but this page is not a \"Template Page\". Enter the number "
                                            "of the template page instead");
        }
}

Ptr<DTOPage> DynamicPageLoader::getPage(DTOProduct& book, int index) {
    switchToBook(book);
    if (auto found = templatePages.find(index); found != templatePages.end()) return found->second;
    auto found = bookPages.find(index);
    Ptr<DTOPage> page = found != bookPages.end() ? found->second : book.loadPageFromFile(index);
    if (!page) return nullptr;
    bookPages[index] = page;
    if (bookPages.size() > maxPages) removeUnusedPages(index);
    return page;
}

std::vector<Ptr<DTOTemplatePage>> DynamicPageLoader::getTemplatePages(DTOProduct& book) {
    switchToBook(book);
    std::vector<Ptr<DTOTemplatePage>> pages;
    for (auto& [index, page] : templatePages)
        if (auto found = kiv::util::cast<DTOTemplatePage>(page)) pages.push_back(found);
    return pages;
}

int DynamicPageLoader::getPageIndex(const std::string& id) const {
    for (const auto* pages : {&bookPages, &templatePages})
        for (const auto& [index, page] : *pages)
            if (page && page->getId() == id) return index;
    return -1;
}

void DynamicPageLoader::removeUnusedPages(int keptIndex) {
    for (auto entry = bookPages.begin(); entry != bookPages.end();) {
        auto& [index, page] = *entry;
        const bool goes = index != keptIndex && !page->getNeedToBeSaved() && kiv::util::releaseIfUnused(page);
        entry = goes ? bookPages.erase(entry) : std::next(entry);
    }
}

} // namespace pagemoor
