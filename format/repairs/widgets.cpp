#include "DTO/widget.h"

#include "DTO/action/DTOActionRefreshPage.h"
#include "DTO/book/DTOOffsetByResolution.h"
#include "DTO/media/DTOSerialetNavigation.h"
#include "DTO/store/DTOBookshelfPopup.h"
#include "DTO/store/DTOPurchaseButton.h"
#include "format/repairs/Repairs.h"
#include "utility/GUID.h"

namespace pagemoor {

using kiv::util::make;

namespace {

void readEnabledKey(DTOTextBox& box, RepairContext& in) {
    std::string text = in.readText("Enabled", "1");
    box.setEnabled(text != "0" && text != "false");
    // Compatibility: if "Font For Text" is missing, older programs stored a random id in this key, although
    // it has no effect on a text box.
    if (box.getFontForText().empty()) box.setFontForText(kiv::util::GUID::newUUID());
}

void readOldDigits(DTOParentGateControl& gate, RepairContext& in) {
    Strings words = in.readValue<Strings>("Literal Digits");
    if (in.node.getArray("DTO Literal Digits") || words.empty()) return;
    auto digits = make<DTOParentGateLiteralDigits>();
    digits->setDigits(words);
    digits->setLanguage(gate.getLanguage());
    gate.addToLiteralDigits(digits);
}

/// Replaces the Hungarian words for the digits. If there are more than ten Greek words, removes the empty
/// ones. Books of older versions are not changed.
void repairDigits(DTOParentGateLiteralDigits& digits, RepairContext& in) {
    if (!in.format().current) return;
    if (digits.getLanguage() == "HU-HU")
        digits.setDigits({"nulla", "egy", "kettő", "három", "négy", "öt", "hat", "hét", "nyolc", "kilenc"});
    Strings words = digits.getDigits();
    if (digits.getLanguage() != "EL-GR" || words.empty()) return;
    if (words.size() > 10) std::erase(words, "");
    words.resize(10);
    digits.setDigits(words);
}

/// Sets the type of the language menu and of the narration menu. Older books contain no type, but always use
/// the same ids for these menus.
void setOptionsType(DTOMenuOptions& options, RepairContext& in) {
    const int type = options.getId() == "OPT_NARR" ? 3 : options.getId() == "OPT_LANG" ? 2 : 0;
    if (in.format().current && type != 0) options.setMenuOptionsType(type);
}

/// Adds an action that reloads the page when the reader selects an option. In older versions, selecting an
/// option does not reload the page, so the action is only added in the newest version.
void addRefreshAction(DTOMenuOptionItem& option, RepairContext& in) {
    if (!in.format().current || !option.getDtoActionList().empty()) return;
    auto refresh = make<DTOActionRefreshPage>();
    refresh->setName(option.getName() + ".refresh page");
    option.addToDtoActionList(refresh);
    option.setActionOnButtonPressed(refresh->getId());
}

/// Reads an old tool bar. It is stored as one record, but the newest version needs two: the bar and the
/// window inside it.
void readOldToolBar(DTOCoverToolBar& bar, RepairContext& in) {
    if (in.typeName != "Sliding Tool Bar") return;
    bar.setItems(Records());
    bar.setSpriteSheets({});
    bar.setAddItemsToPage(true);
    bar.setRunBaseActionsOnChildrenBase(true);
    bar.setContentWidth(0);
    bar.setContentHeight(0);
    bar.setButtonShowHide(nullptr);
    bar.setPositionX(0);
    bar.setPositionY(0);
    // Only the window inside the bar keeps its distance to the edge of the screen.
    bar.setBleedingOffsetX(0);
    bar.setBleedingOffsetY(0);
    bar.setBleedingOffsetByResolution(Records());
    bar.setAnchorX(in.readValue("Anchor X", 0.5f));
    bar.setAnchorY(in.readValue("Anchor Y", 0.5f));
    bar.setDtoWindowToolBar(in.reader.createFromSharedDictionary<DTOWindowToolBar>(in.node, &bar));
}

void readOldClickAction(DTOPurchaseButton& button, RepairContext& in) {
    std::string action = in.format().hasVersion3Keys ? in.readText("Action To Run On Click") : "";
    if (!action.empty()) button.setActionOnButtonPressed(action);
}

void readOldEpisodeButtons(DTOSerialetNavigation& picker, RepairContext& in) {
    if (picker.getNavigationItems() || !in.format().hasVersion3Keys || !in.node.getArray("Navigation Items"))
        return;
    auto group = make<DTOItemGroup>();
    picker.setNavigationItems(group);
    for (auto& item : in.readRecords<DTOPageItem>("Navigation Items", "Navigation Items", picker))
        group->addToItems(item);
}

void readOldPopupWindows(DTOBookshelfPopup& popup, RepairContext& in) {
    for (auto& window : in.readRecords<DTOPMPopupWindow>("Popup Window", "Vuruzuzor Popup Window", popup))
        popup.addToPopupWindows(window);
}

} // namespace

void Repairs::addWidgetRepairs() {
    addRepairAfterReading(readEnabledKey);
    addRepairAfterReading(readOldDigits);
    addRepairAfterReading(repairDigits);
    addRepairAfterReading(setOptionsType);
    addRepairAfterReading(addRefreshAction);
    addRepairAfterReading(readOldToolBar);
    addRepairAfterReading(readOldClickAction);
    addRepairAfterReading(readOldEpisodeButtons);
    addRepairBeforeReading(readOldPopupWindows);
}

} // namespace pagemoor
