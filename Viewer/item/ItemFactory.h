#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

class DTOPageSelector;
class PageSelector;
class PageSelectorDelegate;

/// Turns the description of an item into the item, if it is meant for this reader: language, country, size of
/// the screen, platform and device must fit. Written where the kinds are known, in `page/ItemFactory.cpp`.
class ItemFactory {
public:
    static ItemFactory& sharedInstance();

    /// Null for what is not meant for this reader and for kinds that cannot stand alone.
    Ptr<PageItem> factoryPageItem(Page& page, const Ptr<DTOPageItem>& dto);
    /// Language and country alone decide on these.
    Ptr<PageSelector> factoryPageSelector(Page& page, const Ptr<DTOPageSelector>& dto,
                                          PageSelectorDelegate* delegate);
    bool validateDTO(const DTOPageItem& dto) const;

    bool isRightLanguage(const DTOPageItem& dto) const;
    bool isRightLocation(const DTOPageItem& dto) const;
    bool isRightDPI(const DTOPageItem& dto) const;
    bool isRightPlatform(const DTOPageItem& dto) const;
    bool isRightDevice(const DTOPageItem& dto) const;
};

} // namespace pagemoor
