#pragma once

#include "DTO/store/DTOBookshelfPopupController.h"
#include "DTO/store/StoreProducts.h"
#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupDelegate.h"
#include "Viewer/popup/PMPopupWindow.h"
#include "services/catalogue/PMRequestController.h"
#include "services/purchase/InAppPurchaseEventController.h"

#include <optional>

namespace pagemoor {

/// An invisible item that opens a popup with the details of the title that the reader has touched. Each title
/// refers to this item by its "Controller Id".
class BookshelfPopupController : public PMPopupDelegate,
                                 public PMRequestListener,
                                 public InAppPurchaseEventListener {
public:
    BookshelfPopupController(Page& page, Ptr<DTOBookshelfPopupController> record);

    /// Returns the title that the popup shows, or null.
    static const Ptr<DTOBSProduct>& getProductDTO();
    static std::string getSelectedProductId();
    static bool isCurrentItem(const DTOBSProduct& product);

    /// Remembers the title that the reader has touched last. The popup opens only for this title, even if the
    /// store sends the details of another title later.
    void setTouchedTitle(const DTOBSProduct& product) { touchedTitleId = product.inAppId; }
    bool isTouchedTitle(const DTOBSProduct& product) const { return touchedTitleId == product.inAppId; }
    /// Opens the popup with the details of a title. If the last popup belongs to the same title, this popup
    /// is opened again.
    void onItemClicked(const Ptr<DTOBSProduct>& product);
    /// Opens the popup with its second window only. This window is for titles that are not available yet.
    void showNotAvailablePopup(const Ptr<DTOBSProduct>& product);

    /// Stores which pack of titles the store offers, because the popup can also sell this pack.
    void onPackRequestSuccess(const Ptr<DTOPackProduct>& pack) override;
    void onPackRequestFail(const std::string& message) override;
    void onProductListChanged() override;

private:
    /// Returns whether the popup of this controller was opened last, and shows this title.
    bool showsTitle(const DTOBSProduct& product) const;
    void show(const Ptr<DTOBSProduct>& product, std::optional<std::size_t> onlyWindowIndex);
    void openPopupFor(const Ptr<DTOBSProduct>& product, std::optional<std::size_t> onlyWindowIndex);

    std::string touchedTitleId; ///< the in-app id of the title that was touched last, or an empty text
    std::string popupTitleId;   ///< the in-app id of the title in the popup of this controller
};

/// A popup with the details of a title.
class BookshelfPopup : public PMPopup {
public:
    /// Creates the windows in the reader's language. If `onlyWindowIndex` is set, creates only the window
    /// with this index.
    BookshelfPopup(Page& page, Ptr<DTOPMPopup> record, IPopupOwner* owner, Point place,
                   const Ptr<DTOBSProduct>& product, std::optional<std::size_t> onlyWindowIndex);

    /// Returns whether the current window has any details to show. Despite its name, the function changes
    /// nothing.
    bool updatePopupContent() const;

protected:
    void startPopupEvent() override;
    void endPopupEvent() override;
};

/// A window of the popup. Its items show the details of the title.
class BookshelfPopupWindow : public PMPopupWindow {
public:
    BookshelfPopupWindow(Page& page, Ptr<DTOPMPopupWindow> record, PMPopup& popup, Ptr<DTOBSProduct> product);

    /// Returns whether the window has any details to show.
    bool updateContent() const { return product && product->details; }
    /// Returns whether `details` contains a name or a description that the window does not show yet.
    bool hasModifications(const DTOProductDetails& details) const;

private:
    Ptr<DTOBSProduct> product;
};

} // namespace pagemoor
