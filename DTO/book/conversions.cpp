#include "DTO/book.h"

#include "DTO/action/DTOActionDoNothing.h"
#include "DTO/action/DTOActionGoToBlock.h"
#include "DTO/action/DTOActionGoToPage.h"
#include "DTO/item/DTOBlockItem.h"
#include "DTO/item/DTOPageItemBlock.h"
#include "DTO/store/DTOInAppPurchaseButton.h"
#include "DTO/store/DTORestoreButton.h"
#include "DTO/util/PMSpriteSheet/PMSpriteSheetConverter.h"
#include "DTO/widget/DTOPageNavigationItem.h"
#include "utility/StringUtil.h"

#include <algorithm>
#include <set>

namespace pagemoor {

using kiv::util::make;
using kiv::util::StringUtil;

namespace {

/// Removes the "Action On Enter Id" of all items on the page. Instead, the block gets a new action, which
/// starts the same actions when the block appears.
void moveEnterActionsToBlock(DTOBlockItem& block, DTOPage& page) {
    Strings ids;
    for (auto* item : page.findByType<DTOPageItem>()) {
        if (item->getActionOnEnterId().empty()) continue;
        ids.push_back(item->getActionOnEnterId());
        item->setActionOnEnterId("");
    }
    auto action = make<DTOActionDoNothing>();
    action->setSimultaneousActions(ids);
    block.addToDtoActionList(action);
    block.setActionOnEnterBlock(action->getId());
}

/// Replaces the links in a block. A link to a page now leads to the block that was made from this page.
void redirectLinks(DTOBlockItem& block) {
    for (auto* link : block.findByType<DTOPageNavigationItem>()) {
        auto action = make<DTOActionGoToBlock>();
        action->setBlockIndex(link->getIndex());
        action->setRunOnClick(true);
        link->setIndex(-1);
        link->addToDtoActionList(action);
    }
    for (auto* action : block.findByType<DTOActionGoToPage>()) {
        auto* item = dynamic_cast<DTOPageItem*>(action->getParentDTO());
        if (!item) continue;
        auto converted = make<DTOActionGoToBlock>(*action);
        item->removeFromDtoActionList(action);
        item->addToDtoActionList(converted);
    }
}

Ptr<DTOBlockItem> createBlock(DTOPage& page) {
    auto block = make<DTOBlockItem>();
    moveEnterActionsToBlock(*block, page);
    for (auto& item : page.getItems()) block->addToItems(item);
    redirectLinks(*block);
    block->setSpriteSheets(page.getPageSpriteSheetsFilePath());
    return block;
}

} // namespace

DTOActionGoToBlock::DTOActionGoToBlock(const DTOActionGoToPage& other) : DTOAction(other) {
    setBlockIndex(other.getIndex());
}

void DTOProduct::reorderPages(const Ptr<DTOPage>& pageAtNewIndex, const Ptr<DTOPage>& movedPage) {
    DTO* parent = pageAtNewIndex->getParentDTO();
    if (parent && parent->getId() == getId()) reorder(fieldPages, pageAtNewIndex.get(), movedPage.get());
}

void DTOProduct::convertToBlocks() {
    if (fieldPages.empty()) return; // pages in separate files cannot be converted
    auto blocks = make<DTOPageItemBlock>();
    for (auto& page : getPages()) blocks->addToItems(createBlock(*page));
    auto page = make<DTOBookPage>();
    page->addToItems(blocks);
    setPages(std::vector{page});
}

bool DTOProduct::hasSpriteSheets() const {
    auto pages = getPages();
    return std::any_of(pages.begin(), pages.end(),
                       [](auto& page) { return !page->getPageSpriteSheetsFilePath().empty(); });
}

void DTOProduct::clearAllSpriteSheets() {
    for (auto& page : getPages()) page->clearSpriteSheets();
}

void DTOProduct::convertToBinarySpriteSheets(const std::vector<Ptr<DTOPage>>& pages,
                                             const std::string& folder) {
    PMSpriteSheetConverter converter;
    converter.setDir(folder);
    std::set<std::string> converted;
    for (auto& page : pages) {
        for (auto& path : page->getPageSpriteSheetsFilePath())
            if (converter.convertPlistAtPath(path)) converted.insert(path);
        page->setNeedToBeSaved(true);
    }
    auto binary = [](const std::string& path) { return StringUtil::Replace(path, ".plist", ".lss"); };
    // The converter has deleted the old ".plist" files. Other pages and blocks may use them too, so the paths
    // are corrected in the whole book.
    auto all = getPages();
    all.insert(all.end(), pages.begin(), pages.end());
    for (auto& page : all) {
        auto attributes = page->getPageAttributes();
        for (auto& sheet : attributes ? attributes->getSpriteSheets() : std::vector<Ptr<DTOSpriteSheet>>()) {
            if (!converted.contains(sheet->getFilePath())) continue;
            sheet->setFilePath(binary(sheet->getFilePath()));
            page->setNeedToBeSaved(true);
        }
        for (auto* container : page->findByType<DTOPageItemContainer>()) {
            Strings sheets = container->getSpriteSheets();
            for (auto& path : sheets)
                if (converted.contains(path)) path = binary(path), page->setNeedToBeSaved(true);
            container->setSpriteSheets(sheets);
        }
    }
}

bool DTOProduct::hasIAPAndNoRestore() {
    return !findByType<DTOInAppPurchaseButton>().empty() && findByType<DTORestoreButton>().empty();
}

} // namespace pagemoor
