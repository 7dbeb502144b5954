/*
 * Fills a popup with badges, laid out as a grid of square cells inside a scroll container. A timer
 * set by the constructor runs populate, which goes through the persisted badges title by title and
 * places icons, badges and names at a shared cursor made of nextColumn and rowTop. The sprites are
 * remembered by badge ID, so that later badge events only change their look and do not rebuild the
 * list. Sprite sheets loaded on the way stay loaded until the popup is destroyed.
 */
#include "Viewer/store/about/BadgePopup.h"

#include "DTO/util/PMSpriteSheet/PMSpriteSheetReader.h"
#include "Viewer/book/Page.h"
#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupWindow.h"
#include "Viewer/store/StoreNotices.h"
#include "Viewer/text/Text.h"
#include "engine/scene/SpriteFrameCache.h"
#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/DBInterface.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

namespace {

constexpr float pageWidth = 1024, iconX = 50, iconSizeInCell = 0.7f, badgeSizeInCell = 0.5f, textGap = 5;
constexpr Color3 notEarnedTint{166, 166, 166};

/// Returns the item of the popup to which the list of badges is added: the first container in the first
/// window, or the window itself.
PageItemContainer* findListContainer(PMPopup* popup) {
    if (!popup || popup->getWindows().empty()) return nullptr;
    auto& window = popup->getWindows().front();
    for (const auto& item : window->getItems())
        if (auto* container = dynamic_cast<PageItemContainer*>(item.get())) return container;
    return window.get();
}

} // namespace

BadgePopup::BadgePopup(Page& page, Ptr<DTOBadgePopup> record) : SinglePMPopupDelegate(page, record) {
    auto* place = findListContainer(getPopup());
    // Without a place or a scroll template, no timer is set, so populate can rely on `scroll`.
    if (!place || !record->getScrollTemplate()) return;
    scroll = make<PMScrollContainer>(getPage(), record->getScrollTemplate());
    place->addItem(scroll);
    scheduleOnce("populate", 0, [this](float) { populate(); });
}

BadgePopup::~BadgePopup() {
    for (const auto& sheet : loadedSpriteSheets)
        PMSpriteSheetReader::sharedInstance().unloadSpriteSheet(sheet);
}

// --- The list

void BadgePopup::populate() {
    const auto& store = DBInterface::sharedInstance();
    const std::string language = getBook().getLanguage();
    rowTop = scroll->getViewSize().height - float(getDTOAs<DTOBadgePopup>()->getVerticalOffset());
    for (const auto& [productId, badges] : BadgesPersistenceInterface::getPersistedBadges()) {
        auto product = store.getProductByProductId(productId, language);
        if (product && !product->details) product->details = store.getProductDetails(productId, language);
        if (product && product->details) addProductBadges(*product, badges);
    }
    // Tests the sprites and not the persisted list, so the sign also appears if there were titles
    // but none of their badges got an earned image.
    if (badgeSprites.empty()) addSpriteForEmptyList();
    scroll->resizeScrollAreaIfNecessary();
}

void BadgePopup::addSpriteForEmptyList() {
    auto record = getDTOAs<DTOBadgePopup>();
    if (!record->getSpriteForEmptyPopup()) return;
    auto sign = make<Sprite>(getPage(), record->getSpriteForEmptyPopup());
    sign->setPosition({0, rowTop - sign->getContentSize().height});
    scroll->addPageItem(sign);
}

void BadgePopup::addProductBadges(const DTOBSProduct& product, const std::vector<Ptr<DTOBadge>>& badges) {
    // The sheets must be loaded before addBadge runs, because it first looks for an image name
    // among the loaded frames.
    loadSpriteSheets(BadgesPersistenceInterface::getFolder(product.productId));
    nextColumn = 0;
    addAppIcon(product);
    for (const auto& badge : badges) addBadge(*badge, product.productId);
    // At 1, addBadge may have just begun a new row, and another call would leave an empty one.
    if (nextColumn > 1) beginNextRow();
}

void BadgePopup::loadSpriteSheets(const std::string& folder) {
    const std::string path = PMResourceManager::getFilePath(folder);
    if (path.empty()) return;
    for (const auto& name : listFilesInFolderWithExtensionJni(path, ".plist")) {
        // The full path is kept, because the destructor has to unload the sheet under the same
        // name.
        loadedSpriteSheets.push_back(path + '/' + name);
        PMSpriteSheetReader::sharedInstance().loadSpriteSheet(loadedSpriteSheets.back());
    }
}

void BadgePopup::addAppIcon(const DTOBSProduct& product) {
    const std::string icon = product.bundleName + "/Icon.png";
    if (PMResourceManager::fileAlreadyInDevice(icon))
        if (auto sprite = addSprite(PMResourceManager::getFilePath(icon), iconX, iconSizeInCell))
            addText(product.details->title, *sprite);
    ++nextColumn; // the first column contains only the icons of the titles
}

void BadgePopup::addBadge(const DTOBadge& badge, const std::string& productId) {
    auto find = [&](const Ptr<DTOSprite>& sprite) -> std::string {
        if (!sprite) return {};
        const std::string& name = sprite->getImagePath();
        if (engine::SpriteFrameCache::shared().find(name)) return name;
        return PMResourceManager::getFilePath(BadgesPersistenceInterface::getFolder(productId) + '/' + name);
    };
    const float x = float(nextColumn) * getCellSize();
    // If both versions exist, they lie at the same position, and showEarnedState makes one of them
    // transparent.
    BadgeSprites look{productId, addSprite(find(badge.getImage()), x, badgeSizeInCell),
                      addSprite(find(badge.getNotEarnedImage()), x, badgeSizeInCell)};
    // Leaves the column free for the next badge, and keeps the rule that `earned` is never null in
    // badgeSprites.
    if (!look.earned) return;
    look.showEarnedState(BadgesPersistenceInterface::userOwnsBadge(productId, badge.getId()));
    addText(badge.getBadgeName(getBook().getLanguage()), *look.earned);
    badgeSprites[badge.getId()] = look;
    // With 4 per line, a cell is 1024 / 4 = 256 wide, column 0 holds the icon and columns 1 to 3
    // hold badges. After the third badge, nextColumn is 4 and a new row begins.
    if (++nextColumn >= getDTOAs<DTOBadgePopup>()->getBadgesPerLine()) beginNextRow();
}

// --- Layout

float BadgePopup::getCellSize() const {
    return pageWidth / float(std::max(1, getDTOAs<DTOBadgePopup>()->getBadgesPerLine()));
}

void BadgePopup::beginNextRow() {
    nextColumn = 1;
    // std::exchange takes the text height of the finished row and resets it for the next one. With
    // a cell of 256, texts of 35 and a space of 10, rowTop falls by 301.
    rowTop -= getCellSize() + std::exchange(textHeight, 0.0f) +
              float(getDTOAs<DTOBadgePopup>()->getSpaceBetweenLines());
}

Ptr<Sprite> BadgePopup::addSprite(const std::string& image, float x, float sizeFactor) {
    auto sprite = createSpriteWithImage(getPage(), getDTOAs<DTOBadgePopup>()->getBadgeTemplate(), image);
    if (!sprite) return nullptr;
    Size size = sprite->getContentSize();
    // Fits the longer side: an image of 200 x 100 with the factor 0.5 and a cell of 256 gets the
    // scale 128 / 200 = 0.64 and becomes 128 x 64.
    sprite->setSpriteScale(sizeFactor * getCellSize() / std::max(size.width, size.height));
    sprite->setPosition({x, rowTop - getCellSize()});
    scroll->addPageItem(sprite);
    return sprite;
}

void BadgePopup::addText(const std::string& text, const Sprite& sprite) {
    auto look = getDTOAs<DTOBadgePopup>()->getTextTemplate();
    if (!look) return;
    look = look->backup();
    look->setWidth(int(sprite.boundingBox().size.width));
    auto item = Text::textWithDTO(getPage(), look);
    item->updateText(text + ' ');
    item->setPosition(sprite.getPosition() - Point{0, item->getContainerHeight() + textGap});
    scroll->addPageItem(item);
    textHeight = std::max(textHeight, item->getContainerHeight() + textGap);
}

// --- Changes while the popup exists

void BadgePopup::BadgeSprites::showEarnedState(bool isEarned) const {
    if (notEarned) {
        earned->runBaseAction(engine::fadeTo(0, isEarned ? 255 : 0));
        notEarned->runBaseAction(engine::fadeTo(0, isEarned ? 0 : 255));
    } else {
        // White leaves the colours of the image unchanged, so it undoes the grey tint.
        earned->runBaseAction(engine::tintTo(0, isEarned ? Color3{255, 255, 255} : notEarnedTint));
    }
}

void BadgePopup::onBadgeEarned(const std::string&, const std::string& badgeId) {
    if (auto look = badgeSprites.find(badgeId); look != badgeSprites.end())
        look->second.showEarnedState(true);
}
void BadgePopup::onBadgesReset() {
    for (const auto& [id, look] : badgeSprites)
        look.showEarnedState(BadgesPersistenceInterface::userOwnsBadge(look.productId, id));
}

} // namespace pagemoor
