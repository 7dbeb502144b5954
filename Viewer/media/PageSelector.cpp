#include "Viewer/media/PageSelector.h"

#include "DTO/book/DTOProduct.h"
#include "Viewer/book/Page.h"

namespace pagemoor {

PageSelectorItem::PageSelectorItem(Page& page, Ptr<DTOPageSelectorItem> record, PageSelector& selector)
    : PageItem(page, record), selector(&selector) {
    if (record->getThumbnailImage()) {
        thumbnail = make<BaseButton>(getPage(), record->getThumbnailImage());
        thumbnail->setCallback(this, &PageSelectorItem::callbackOnSelect);
        addChild(thumbnail, thumbnail->getDepth());
    }
    if (auto large = record->getLargeThumbnailImage()) {
        largeThumbnail = make<Sprite>(getPage(), large);
        addChild(largeThumbnail, largeThumbnail->getDepth());
    }
}

void PageSelectorItem::callbackOnSelect() {
    if (auto strip = selector.lock())
        strip->callbackOnSelectByIndex(getDTOAs<DTOPageSelectorItem>()->getPageIndex());
}

PageSelector::PageSelector(Page& page, Ptr<DTOPageSelector> record, PageSelectorDelegate* delegate)
    : PageItem(page, record), delegate(delegate) {
    for (const auto& itemRecord : record->getItems()) {
        items.push_back(make<PageSelectorItem>(getPage(), itemRecord, *this));
        addChild(items.back(), getDepth());
    }
    if (!areHiddenItemsRevealed()) showLargeThumbnail(0);
}

void PageSelector::showLargeThumbnail(int itemIndex) {
    for (std::size_t i = 0; i < items.size(); ++i)
        if (auto* large = items[i]->getLargeThumbnail()) large->setVisibleAndTouchable(int(i) == itemIndex);
}

void PageSelector::callbackOnSelectByIndex(int pageIndex) {
    const auto& book = getBook().getDTO();
    showLargeThumbnail(pageIndex - book->getInitialStoryPageIndex());
    if (delegate) delegate->onSelectPage(pageIndex);
}

std::vector<PageItem*> PageSelector::getOrderedItems() { return getPointers(items); }

} // namespace pagemoor
