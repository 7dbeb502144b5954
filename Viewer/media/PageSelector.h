#pragma once

#include "DTO/media/DTOPageSelector.h"
#include "DTO/media/DTOPageSelectorItem.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// Receives the page that the reader has selected.
class PageSelectorDelegate {
public:
    virtual ~PageSelectorDelegate() = default;
    virtual void onSelectPage(int pageIndex) = 0;
};

class PageSelector;

/// A page that the reader can select. It has a small thumbnail to tap, and a large one that is visible while
/// the page is selected.
class PageSelectorItem : public PageItem {
public:
    PageSelectorItem(Page& page, Ptr<DTOPageSelectorItem> record, PageSelector& selector);

    // --- Thumbnails. They are null if the book does not define them.
    BaseButton* getThumbnail() const { return thumbnail.get(); }
    Sprite* getLargeThumbnail() const { return largeThumbnail.get(); }
    void callbackOnSelect();
    std::vector<PageItem*> getOrderedItems() override { return {thumbnail.get(), largeThumbnail.get()}; }

private:
    WeakPtr<PageSelector> selector;
    Ptr<BaseButton> thumbnail;
    Ptr<Sprite> largeThumbnail;
};

/// A row of small thumbnails of the pages of a story. The selected page also has a large thumbnail.
class PageSelector : public PageItem {
public:
    /// `delegate` may be null. Otherwise it must live as long as the selector.
    PageSelector(Page& page, Ptr<DTOPageSelector> record, PageSelectorDelegate* delegate);

    void callbackOnSelectByIndex(int pageIndex);
    std::vector<PageItem*> getOrderedItems() override;

private:
    void showLargeThumbnail(int itemIndex);

    PageSelectorDelegate* delegate;
    std::vector<Ptr<PageSelectorItem>> items;
};

} // namespace pagemoor
