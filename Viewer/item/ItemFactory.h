#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

class DTOPageSelector;
class PageSelector;
class PageSelectorDelegate;

/// Creates items from their records. An item is only created if its record fits the reader's language and
/// country, the screen size, the platform and the device. The functions are defined in
/// `Viewer/page/ItemFactory.cpp`, because this folder does not know the classes of items.
class ItemFactory {
public:
    static ItemFactory& sharedInstance();

    /// Creates an item. Returns null if the record does not fit the reader or the device. Also returns null
    /// if items of this class are always parts of another item, which creates them itself.
    Ptr<PageItem> factoryPageItem(Page& page, const Ptr<DTOPageItem>& record);
    /// Creates a page selector. Checks only the language and the country of the record.
    Ptr<PageSelector> factoryPageSelector(Page& page, const Ptr<DTOPageSelector>& record,
                                          PageSelectorDelegate* delegate);
    /// Returns whether the record fits the reader and the device. During a conversion, the result is always
    /// true.
    bool validateDTO(const DTOPageItem& record) const;

    bool isRightLanguage(const DTOPageItem& record) const;
    bool isRightLocation(const DTOPageItem& record) const;
    bool isRightDPI(const DTOPageItem& record) const;
    bool isRightPlatform(const DTOPageItem& record) const;
    bool isRightDevice(const DTOPageItem& record) const;
};

} // namespace pagemoor
