/*
 * Fills a bookshelf from files instead of store requests. The shelf reads the list of titles and
 * the details of each title from JSON or product files and hands the text to `DBResponseManager`.
 * Each title builds its paths from the folder named in the shelf's record, and goes back to the
 * shelf when its details are wanted.
 */
#include "DTO/util/BookFolder.h"
#include "Viewer/item/ItemFactory.h"
#include "Viewer/store/Vuruzuzor.h"
#include "Viewer/store/about/ProductDetails.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "utility/Files.h"

namespace pagemoor {

// --- Grid

void OfflineBookshelf::populateContainer() {
    const std::string path = resolveBookPath(getDTOAs<DTOOfflineBookshelf>()->getProductFile());
    // A file that cannot be read is passed on as empty text, so the parser must accept that.
    showTitles(
        DBResponseManager::getSingleProductListFromResponse(kiv::util::readFile(path).value_or(""), path));
}

Ptr<BookshelfScrollItem>
OfflineBookshelf::createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& record,
                                            const Ptr<DTOBSProduct>& product) {
    // The title gets the shelf itself so that it can ask for details later. It holds the shelf
    // weakly and does not keep it alive.
    return make<OfflineBookshelfItem>(getPage(), record, product, *this);
}

void OfflineBookshelf::requestProductDetails(const DTOBSProduct& product) {
    const auto& folder = getDTOAs<DTOOfflineBookshelf>()->getJsonFolder();
    // With the folder "info" and the bundle name "moon", this reads "info/moon.json", resolved as
    // a path of the book.
    auto file = kiv::util::readFile(resolveBookPath(folder + '/' + product.bundleName + ".json"));
    DBResponseManager::parseProductDetails(file.value_or(""), true, false);
}

Ptr<PageItem> OfflineBookshelf::factoryItem(const Ptr<DTOPageItem>& record,
                                            const Ptr<DTOBSProduct>& product) {
    const auto& titlesFolder = getDTOAs<DTOOfflineBookshelf>()->getBucket();
    // Without a product the record is not validated at all. A record that fails here still reaches
    // the base class below.
    const bool isMeant = product && ItemFactory::sharedInstance().validateDTO(*record);
    if (auto look = cast<DTOBookshelfProductDetails>(record); isMeant && look)
        return make<OfflineBookshelfProductDetails>(getPage(), look, product, titlesFolder);
    if (auto look = cast<DTOBookshelfScreenshotScroll>(record); isMeant && look)
        return make<OfflineBookshelfScreenshotScroll>(getPage(), look, product, titlesFolder);
    return Vuruzuzor::factoryItem(record, product);
}

// --- Titles

OfflineBookshelfItem::OfflineBookshelfItem(Page& page, Ptr<DTOBookshelfScrollItem> record,
                                           Ptr<DTOBSProduct> product, OfflineBookshelf& owner)
    : BookshelfScrollItem(page, std::move(record), std::move(product)), owner(&owner),
      titlesFolder(owner.getDTOAs<DTOOfflineBookshelf>()->getBucket()) {}

// `titlesFolder` is the title's own copy, so paths can be built even after the shelf is gone.
std::string OfflineBookshelfItem::prependTitlesFolder(const std::string& path) const {
    return getPathInTitlesFolder(titlesFolder, path);
}

void OfflineBookshelfItem::createItemIfNotYetCreated() {
    // Does nothing once there is an icon. Until then, each call tries to load it again.
    if (!getIcon() && !showIcon(prependTitlesFolder(getProduct()->iconPath))) handleMissingIcon();
}

std::string OfflineBookshelfItem::findStripeImagePath(EStripe stripe) const {
    return prependTitlesFolder(getStripeImagePath(stripe));
}

std::string OfflineBookshelfItem::getResourcesPath() const {
    return resolveBookPath(prependTitlesFolder(TitlePaths(getProduct()->bundleName).getUnpackedFolder()));
}

void OfflineBookshelfItem::requestDetails() {
    // If the shelf no longer exists, the request is dropped.
    if (Ptr<OfflineBookshelf> front = owner.lock()) front->requestProductDetails(*getProduct());
}

} // namespace pagemoor
