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

/// Tells about a title of the store front, one at a time. Titles find it by its id; it is not to be seen
/// itself.
class BookshelfPopupController : public PMPopupDelegate,
                                 public PMRequestListener,
                                 public InAppPurchaseEventListener {
public:
    BookshelfPopupController(Page& page, Ptr<DTOBookshelfPopupController> dto);

    /// The title that the popup is about, or null.
    static const Ptr<DTOBSProduct>& getProductDTO();
    static std::string getSelectedProductId();
    static bool isCurrentItem(const DTOBSProduct& product);

    /// The reader has touched this title. The store may take its time to answer, and nothing that it still
    /// tells of another one shall come between.
    void await(const DTOBSProduct& product) { awaited = product.inAppId; }
    bool isAwaited(const DTOBSProduct& product) const { return awaited == product.inAppId; }
    void onItemClicked(const Ptr<DTOBSProduct>& product);
    /// Only with the window that is meant for titles which cannot be had yet.
    void showNotAvailablePopup(const Ptr<DTOBSProduct>& product);

    void onPackRequestSuccess(const Ptr<DTOPackProduct>& pack) override;
    void onPackRequestFail(const std::string& message) override;
    void onProductListChanged() override;

private:
    void show(const Ptr<DTOBSProduct>& product, std::optional<std::size_t> onlyWindow);
    void openPopupFor(const Ptr<DTOBSProduct>& product, std::optional<std::size_t> onlyWindow);

    std::string awaited; ///< by its in-app id; "" for none
};

/// The popup of one title.
class BookshelfPopup : public PMPopup {
public:
    /// With one of the described windows, or all that are in the reader's language.
    BookshelfPopup(Page& page, Ptr<DTOPMPopup> dto, IPopupOwner* owner, Point place,
                   const Ptr<DTOBSProduct>& product, std::optional<std::size_t> onlyWindow);

    /// Whether the open window has anything to tell about the title.
    bool updatePopupContent() const;

protected:
    void startPopupEvent() override;
    void endPopupEvent() override;
};

/// A window whose items know the title.
class BookshelfPopupWindow : public PMPopupWindow {
public:
    BookshelfPopupWindow(Page& page, Ptr<DTOPMPopupWindow> dto, PMPopup& popup, Ptr<DTOBSProduct> product);

    bool updateContent() const { return product && product->details; }
    /// Whether the store now tells something else than the window does.
    bool hasModifications(const DTOProductDetails& details) const;

private:
    Ptr<DTOBSProduct> product;
};

} // namespace pagemoor
