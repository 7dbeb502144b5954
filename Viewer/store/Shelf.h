#pragma once

#include "Viewer/store/BookshelfScrollItem.h"
#include "Viewer/store/StoreSigns.h"
#include "services/purchase/InAppPurchaseEventController.h"
#include "services/shared/NetworkStatusInterface.h"

namespace pagemoor {

/// The titles of a store on a page, however they are laid out. Those on the device are there with the page,
/// and go by the first list that comes, mostly the one of the last visit. From then on each keeps its place
/// while the page is open, so that nothing moves under the reader's finger. Only what is not seen gives its
/// place away. Until the store has answered it is asked again.
class Shelf : public PageItemContainer,
              public PMRequestListener,
              public InAppPurchaseEventListener,
              public IConnectionHandler {
public:
    Shelf(Page& page, Ptr<DTOPageItemContainer> dto);

    const std::vector<Ptr<BookshelfScrollItem>>& getTitles() const { return titles; }
    void onEnter() override;
    /// There is something to see.
    void onCoverShown();
    /// A title has got one, or will not.
    void onCoverChanged();

    // --- Answers of the store
    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;
    void onSingleProductListRequestFail(const std::string& message, bool fromCache) override;
    void onProductListChanged() override;
    void handleConnectionChanged(bool reachable) override;

protected:
    /// Those of the last visit, and what is on the device.
    virtual BSProducts getKnownProducts() const;
    /// What the store says of it by now; null when it says nothing.
    virtual Ptr<DTOBSProduct> getLatest(const DTOBSProduct& product) const;
    /// Asks for the catalogue.
    virtual void populateContainer();
    void showList(const BSProducts& products);

    /// How a title looks; null when none can be shown.
    virtual Ptr<DTOBookshelfScrollItem> getLook() const = 0;
    virtual Ptr<BookshelfScrollItem> createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& look,
                                                               const Ptr<DTOBSProduct>& product);
    /// What holds the titles.
    virtual PageItemContainer& getFrame() = 0;
    /// Gives a place to each title that can be seen.
    virtual void layOut() = 0;
    const std::vector<Ptr<BookshelfScrollItem>>& getPlaced() const { return placed; }
    /// Null without any.
    virtual ListTexts* getTexts() = 0;

private:
    void show(const BSProducts& products);
    void arrange();
    void checkCovers();

    std::vector<Ptr<BookshelfScrollItem>> titles, placed;
    bool hasList = false;
};

} // namespace pagemoor
