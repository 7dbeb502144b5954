#include "Viewer/store/Shelf.h"

#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/WSProductInterface.h"

namespace pagemoor {

/// The time in seconds until a request to the store is repeated. A response can be missing even if the
/// network works.
static constexpr float patience = 30;

Shelf::Shelf(Page& page, Ptr<DTOPageItemContainer> dto) : PageItemContainer(page, std::move(dto)) {
    scheduleOnce("populateContainer", 0, [this](float) { populateContainer(); });
}

void Shelf::onEnter() {
    PageItemContainer::onEnter();
    if (auto known = getKnownProducts(); !known.empty() && titles.empty()) showList(known);
}

// --- List of the store

BSProducts Shelf::getKnownProducts() const { return DBResponseManager::getSingleProductListFromCache(); }
Ptr<DTOBSProduct> Shelf::getLatest(const DTOBSProduct& product) const {
    return DBResponseManager::getSingleProductFromCacheByInAppId(product.inAppId);
}
void Shelf::populateContainer() {
    // Ask again later if the store does not respond.
    scheduleOnce("askAgain", patience, [this](float) { handleConnectionChanged(true); });
    WSProductInterface::getSingleProductList();
}

void Shelf::onSingleProductListRequestSuccess(const BSProducts& received, bool fromCache) {
    if (hasList) return onProductListChanged(); // the response may contain newer versions of the titles
    showList(received);
    hasList |= !fromCache; // an empty list from the store is also valid
}

void Shelf::showList(const BSProducts& received) {
    auto products = DBResponseManager::excludeProductsWithoutMandatoryFields(received);
    hasList = std::ranges::any_of(products, &DTOBSProduct::isListed);
    show(products);
    if (auto* texts = getTexts(); texts && products.empty()) {
        texts->hideLoadingText();
        return texts->showConnectionErrorText();
    }
    if (titles.empty()) onCoverShown(); // there are no titles, so hide the loading text now
}

void Shelf::onSingleProductListRequestFail(const std::string&, bool) {
    NetworkStatusInterface::sharedInstance().registerForNotification(this);
    if (auto* texts = getTexts(); texts && titles.empty()) texts->showConnectionErrorText();
    scheduleOnce("askAgain", patience, [this](float) { handleConnectionChanged(true); });
}

void Shelf::handleConnectionChanged(bool reachable) {
    // Even if titles are already shown, the newest list is needed: a title that needs an update opens only
    // when the newest version is known.
    if (reachable && !(hasList && DBResponseManager::isListUpToDate())) populateContainer();
}

// --- Titles

void Shelf::show(const BSProducts& products) {
    auto look = getLook();
    if (!look) return;
    auto gone = std::exchange(titles, {});
    for (const auto& product : products) {
        auto known = std::ranges::find_if(gone, [&](const auto& title) { return title->isOf(*product); });
        if (known != gone.end()) {
            titles.push_back(*known);
            gone.erase(known);
            titles.back()->setProduct(product);
        } else {
            titles.push_back(createBookshelfScrollItem(look, product));
            titles.back()->setPlace(titles.size() - 1);
            getFrame().adopt(titles.back());
        }
    }
    for (const auto& title : gone) getFrame().removeItem(*title);
    arrange();
}

void Shelf::arrange() {
    auto seen = titles;
    std::erase_if(seen, [](const auto& title) { return title->isGone(); });
    if (std::exchange(placed, seen) != seen) layOut();
}

Ptr<BookshelfScrollItem> Shelf::createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& look,
                                                          const Ptr<DTOBSProduct>& product) {
    return make<BookshelfScrollItem>(getPage(), look, product);
}

void Shelf::onProductListChanged() {
    BSProducts products;
    for (const auto& title : titles) {
        auto latest = getLatest(*title->getProduct());
        products.push_back(latest ? latest : title->getProduct());
    }
    show(products);
}

void Shelf::onCoverShown() {
    onCoverChanged();
    auto* texts = getTexts();
    if (!texts) return;
    texts->hideLoadingText();
    texts->hideConnectionErrorText();
}

void Shelf::onCoverChanged() {
    scheduleOnce("checkCovers", 0, [this](float) { checkCovers(); });
}

void Shelf::checkCovers() {
    arrange();
    if (titles.empty() || !placed.empty()) return;
    // None of the icons could be loaded, for example because the device has no free storage.
    if (auto* texts = getTexts()) texts->showConnectionErrorText();
    scheduleOnce("fetchCovers", patience, [this](float) {
        for (const auto& title : titles) title->fetchCoverAgain();
        BookshelfScrollItem::downloadStripesIfNecessary(getId());
    });
}

} // namespace pagemoor
