#pragma once

#include "DTO/store/DTOBaseProductView.h"

namespace pagemoor {

/// An item that offers subscriptions with different durations. It shows nothing unless the app provides a
/// store database.
class DTOSubscriptionProductsView : public DTOBaseProductView {
    RECORD(DTOSubscriptionProductsView, DTOBaseProductView, "Subscription Products View")
    FIELD(int, ItemWidth, "Item Width")
    FIELD(int, ItemHeight, "Item Height")
    FIELD(int, ItemOffset, "Item Offset")
    FIELD(int, IconWidth, "Icon Width", 100)
    FIELD(int, IconHeight, "Icon Height", 100)
    FIELD(int, IconOffset, "Icon Offset")
    FIELD(int, IconsToShow, "Icons To Show", 6)
    /// The button that buys a subscription. It is shown once for each subscription, and replaces the
    /// "Purchase Button" of the base class.
    OWNED(DTOPurchaseButton, SubscriptionButton, "Subscription Button")
    OWNED(DTOText, MonthsNumberText, "Months Number Text")
    OWNED(DTOText, MonthsText, "Months Text")
    FIELD(std::string, SingleMonth, "Single Month")
    FIELD(std::string, ManyMonths, "Many Months")
    OWNED(DTOSprite, Sprite, "Sprite") ///< an image that is shown once for each subscription
};

} // namespace pagemoor
