#pragma once

#include "DTO/media/DTOPageSelector.h"
#include "DTO/media/DTOPageSelectorItem.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// Hears which page the reader has chosen.
class PageSelectorDelegate {
public:
    virtual ~PageSelectorDelegate() = default;
    virtual void onSelectPage(int pageIndex) = 0;
};

class PageSelector;

/// One page to choose: a small picture that is tapped, and a large one that then shows.
class PageSelectorItem : public PageItem {
public:
    PageSelectorItem(Page& page, Ptr<DTOPageSelectorItem> dto, PageSelector& selector);

    // --- Null when the description has none
    BaseButton* getThumbnail() const { return thumbnail.get(); }
    Sprite* getLargeThumbnail() const { return largeThumbnail.get(); }
    void callbackOnSelect();
    std::vector<PageItem*> getOrderedItems() override { return {thumbnail.get(), largeThumbnail.get()}; }

private:
    WeakPtr<PageSelector> selector;
    Ptr<BaseButton> thumbnail;
    Ptr<Sprite> largeThumbnail;
};

/// A strip of the pages of a story, in their order. The chosen one shows large.
class PageSelector : public PageItem {
public:
    /// The delegate may be null. Else it must live as long as the selector.
    PageSelector(Page& page, Ptr<DTOPageSelector> dto, PageSelectorDelegate* delegate);

    void callbackOnSelectByIndex(int pageIndex);
    std::vector<PageItem*> getOrderedItems() override;

private:
    void showOnly(int number);

    PageSelectorDelegate* delegate;
    std::vector<Ptr<PageSelectorItem>> items;
};

} // namespace pagemoor
