/*
 * Manages the items of a page and answers questions about its names, shapes and sprite sheets.
 * Items are held in one list, which the add, reorder, replace and remove methods change through
 * shared list helpers. Sprite sheets and the physics world hang on the page attributes; where
 * these are absent, the methods do nothing or return empty results. Actions are also looked up in
 * the template pages of the book, which needs the book as the direct parent.
 */
#include "DTO/book/DTOPage.h"

#include "DTO/action/DTOAction.h"
#include "DTO/book/DTOPageAttributes.h"
#include "DTO/book/DTOProduct.h"
#include "DTO/book/DTOSpriteSheet.h"
#include "DTO/book/DTOTemplatePage.h"
#include "DTO/item/DTOPageItemBlock.h"
#include "DTO/physics/DTOWorldForPhysics.h"
#include "DTO/util/PMEventController.h"
#include "utility/Plist.h"

#include <algorithm>

namespace pagemoor {

using kiv::util::make;

DTOPage::DTOPage() {
    setIdAndName(getId(), "New Page");
    setPageAttributes(make<DTOPageAttributes>());
    setOk();
}

// The actions of the page come first, then those of the items on all template pages of the book. A
// page without a book as its parent returns only its own.
std::vector<Ptr<DTOAction>> DTOPage::getActions() {
    std::vector<Ptr<DTOAction>> actions;
    for (auto* action : findByType<DTOAction>()) actions.push_back(action);
    auto* book = dynamic_cast<DTOProduct*>(getParentDTO());
    if (!book) return actions;
    for (auto& page : book->getTemplatePages())
        for (auto& item : page->getItems()) {
            auto more = item->getActions();
            actions.insert(actions.end(), more.begin(), more.end());
        }
    return actions;
}

// Names used on template pages count as taken too, because getActions() includes them.
bool DTOPage::existActionWithName(const std::string& name) {
    auto actions = getActions();
    return std::any_of(actions.begin(), actions.end(),
                       [&](auto& action) { return action->getName() == name; });
}

// Looks only at the items in the page's own list, not at items nested inside them.
bool DTOPage::existItemWithName(const std::string& name) const {
    return std::any_of(fieldItems.begin(), fieldItems.end(),
                       [&](auto& item) { return item->getName() == name; });
}

bool DTOPage::pageItemExists(const Ptr<DTOPageItem>& item) const {
    return indexOf(fieldItems, item.get()) < fieldItems.size();
}

bool DTOPage::existPageWithName(const std::vector<Ptr<DTOPage>>& pages, const std::string& name) {
    return std::any_of(pages.begin(), pages.end(), [&](auto& page) { return page->getName() == name; });
}

int DTOPage::mapDepthToOrder(int depth) const { return DTOPageItem::MapDepthToOrder(getItems(), depth); }

void DTOPage::addAtIndex(const Ptr<DTOPageItem>& item, int index) {
    insert(fieldItems, item, std::size_t(index));
}

void DTOPage::addAfter(const Ptr<DTOPageItem>& item, DTOPageItem* reference) {
    insertBefore(fieldItems, item, reference);
}

void DTOPage::addFrontToItems(const Ptr<DTOPageItem>& item) {
    // Items are compared by id, so a second object with the id of a held item is not added.
    bool known = std::any_of(fieldItems.begin(), fieldItems.end(),
                             [&](auto& held) { return held->getId() == item->getId(); });
    if (!known) insert(fieldItems, item, 0);
}

void DTOPage::reorderItems(const Ptr<DTOPageItem>& itemAtNewIndex, const Ptr<DTOPageItem>& movedItem) {
    DTOPage* page = movedItem->getPage();
    // An item without a page, or from a page with another id, is left alone.
    if (page && page->getId() == getId()) reorder(fieldItems, itemAtNewIndex.get(), movedItem.get());
}

void DTOPage::replaceItem(DTOPageItem* item, const Ptr<DTOPageItem>& replacement) {
    replace(fieldItems, item, replacement);
}

void DTOPage::removeAllItems() {
    // Others may still hold the items, so their link to this page is cut before the list is
    // emptied. An item that already has another parent keeps it.
    for (auto& item : fieldItems)
        if (item->getParentDTO() == this) item->setParentDTO(nullptr);
    fieldItems.clear();
}

void DTOPage::updateNameAfterCopy(const std::vector<Ptr<DTOPage>>& pages) {
    std::string name = getName();
    // The suffix is always added to the unchanged old name: if "Forest" and "Forest (1)" exist,
    // the result is "Forest (2)" and not "Forest (1) (2)". If the list contains this page itself,
    // its own name counts as taken.
    for (int number = 1; existPageWithName(pages, name); ++number)
        name = getName() + " (" + std::to_string(number) + ")";
    setName(name);
}

void DTOPage::EmitBlockChanged(int index) {
    for (auto* block : findByType<DTOPageItemBlock>()) {
        // Blocks that already show this index are skipped and cause no event.
        if (block->getCurrentBlockIndex() == index) continue;
        // The index is set before the event, so that whoever receives it finds the block already
        // changed.
        block->setCurrentBlockIndex(index);
        PMEventController::EmitBlockChanged(block, index);
    }
}

Strings DTOPage::getShapeNames() const {
    auto world = getPageAttributes() ? getPageAttributes()->getWorldForPhysics() : nullptr;
    return world ? world->getShapeNames() : Strings();
}

// Without a physics world there are no shape names, so every name is rejected.
bool DTOPage::validateShapeName(const std::string& name) const {
    Strings names = getShapeNames();
    return std::find(names.begin(), names.end(), name) != names.end();
}

// Refreshes the names in the physics world if there is one, then collects what validateShape()
// returns for each item. The items are checked even without a world.
std::vector<DTOPageItem*> DTOPage::fillShapeNames() {
    if (auto world = getPageAttributes() ? getPageAttributes()->getWorldForPhysics() : nullptr)
        world->fillShapeNames();
    std::vector<DTOPageItem*> unknown;
    for (auto& item : getItems()) {
        auto more = item->validateShape();
        unknown.insert(unknown.end(), more.begin(), more.end());
    }
    return unknown;
}

// Takes over only the shape files of the other page, not its items. Merging does nothing for a
// page with the same id, which would otherwise append its own list to itself.
void DTOPage::merge(const DTOPage& other) {
    auto mine = getPageAttributes(), others = other.getPageAttributes();
    if (getId() == other.getId() || !mine || !others || !others->getWorldForPhysics()) return;
    // Created only now, when the other page is known to have a world, so a merge without effect
    // leaves no empty world behind.
    if (!mine->getWorldForPhysics()) mine->setWorldForPhysics(make<DTOWorldForPhysics>());
    mine->getWorldForPhysics()->appendShapeFiles(others->getWorldForPhysics()->getShapeFilePaths());
}

void DTOPage::addSpriteSheet(const std::string& path) {
    if (auto attributes = getPageAttributes()) attributes->addSpriteSheet(path);
}

void DTOPage::clearSpriteSheets() {
    if (auto attributes = getPageAttributes()) attributes->clearSpriteSheets();
}

Strings DTOPage::getPageSpriteSheetsFilePath() const {
    Strings paths;
    if (auto attributes = getPageAttributes())
        for (auto& sheet : attributes->getSpriteSheets()) paths.push_back(sheet->getFilePath());
    return paths;
}

// Opens the sheet files anew on each call until a frame matches. Sheets that cannot be opened are
// skipped.
bool DTOPage::isSpriteInsideSpriteSheet(const std::string& folder, const std::string& sprite) const {
    // Without a "/", npos + 1 is 0 and the whole text is kept. The name need only be part of the
    // frame's name, so "art/fox.png" matches the frame "forest/fox.png".
    std::string name = sprite.substr(sprite.rfind('/') + 1);
    for (const auto& path : getPageSpriteSheetsFilePath()) {
        Plist sheet;
        if (!sheet.open(folder + path)) continue;
        for (const auto& [frame, value] : sheet.getRootNode().getDictionary("frames"))
            if (frame.find(name) != frame.npos) return true;
    }
    return false;
}

} // namespace pagemoor
