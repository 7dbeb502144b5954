/*
 * Builds the options of a menu, keeps one selected and stores the choice in a map that outlives
 * the menu. A menu built later under the same key reads the number back and selects the matching
 * option. A choice by the reader is saved and shown first, and then passed to the delegate or the
 * book. The language menu goes by the book's current language instead.
 */
#include "Viewer/control/MenuOptions.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/text/DTOText.h"
#include "DTO/util/PMEventController.h"
#include "DTO/util/PMLanguage.h"
#include "Viewer/book/Page.h"
#include "Viewer/control/MenuOptionsItem.h"
#include "Viewer/text/Text.h"
#include "utility/Log.h"

#include <map>

namespace pagemoor {

namespace {

enum MenuType { Language = 2, Narration = 3 };
const std::string narrationKey = "OPT_NARR";

/// The saved selection of each menu: an `ENarration` value or the index of an option.
std::map<std::string, int> g_savedOptions;

/// Calls `resetNarrationOption` when a title or the store front is opened.
struct NarrationReset : PMEventListener {
    void onBookChanged(DTOProduct*) override { MenuOptions::resetNarrationOption(); }
} narrationReset;

std::string getSelectionKey(const DTOMenuOptions& menu) {
    switch (menu.getMenuOptionsType()) {
    case Language: return "OPT_LANG";
    case Narration: return narrationKey;
    default: return menu.getId();
    }
}

} // namespace

MenuOptions::MenuOptions(Page& page, Ptr<DTOMenuOptions> record)
    : PageItem(page, record), savedSelectionKey(getSelectionKey(*record)) {
    setPosition({0, 0});
    setContentSize({20, 20});
    for (const auto& option : record->getOptions()) {
        options.push_back(make<MenuOptionsItem>(getPage(), *this, option));
        addChild(options.back(), options.back()->getDepth());
        // A null entry keeps `optionTexts` parallel to `options`, because `showTextDescription`
        // uses one index for both.
        optionTexts.push_back(option->getText() ? Text::textWithDTO(getPage(), option->getText()) : nullptr);
        if (!optionTexts.back()) continue;
        optionTexts.back()->setVisible(false);
        addChild(optionTexts.back());
    }
    initSelectedItem();
    for (const auto& option : options)
        if (record->getMenuOptionsType() == Narration && record->getUsePageAsDefaultDelegate() &&
            !Book::parseNarrationOption(option->getSettingName()) &&
            PMLanguage::find(option->getSettingName()).empty())
            reportInvalidValue("Method", {"NarrationOn", "NarrationOff", "NarrationCustom"},
                               option->getSettingName());
}

MenuOptions::~MenuOptions() = default;

void MenuOptions::initSelectedItem() {
    if (options.empty()) return;
    const auto saved = g_savedOptions.find(savedSelectionKey);
    // With nothing saved, 0 is looked for: the option at index 0 or, in a narration menu, one that
    // parses to `ENarration::File`. If no option has the wanted number, the first is selected.
    const int wanted = saved == g_savedOptions.end() ? 0 : saved->second;
    auto option = std::ranges::find(options, wanted, [this](const auto& o) { return getSavedNumber(*o); });
    selectOption(option == options.end() ? *options.front() : **option);
    showTextDescription(*selectedOption);
}

int MenuOptions::getSavedNumber(const MenuOptionsItem& option) const {
    // A narration is saved by value, so `Custom` gives 2 at any position in the menu.
    if (const auto narration = Book::parseNarrationOption(option.getSettingName());
        narration && savedSelectionKey == narrationKey)
        return int(*narration);
    return int(std::ranges::find(options, &option, &Ptr<MenuOptionsItem>::get) - options.begin());
}

std::vector<PageItem*> MenuOptions::getOrderedItems() { return getPointers(options); }

// --- Selection

void MenuOptions::selectOption(MenuOptionsItem& option) {
    selectedOption = &option;
    showSelection();
    // If several options are equal, the last match wins: in an ordinary menu, equal options at
    // indexes 1 and 3 save 3.
    for (const auto& other : options)
        if (other->equalTo(option)) g_savedOptions[savedSelectionKey] = getSavedNumber(*other);
}

void MenuOptions::showSelection() {
    // Clamped before the narrowing cast, which would turn 300 into 44.
    auto opacity = std::uint8_t(std::clamp(getDTOAs<DTOMenuOptions>()->getOpacityNotSelected(), 0, 255));
    for (const auto& option : options) option->showSelected(option->equalTo(*selectedOption), opacity);
}

void MenuOptions::onSelectOption(MenuOptionsItem& option) {
    // The choice is saved before anyone is notified, so a menu built in response already finds it.
    selectOption(option);
    showTextDescription(option);
    if (auto* listener = delegate.get())
        listener->onSelectOption(option.getSettingName());
    else if (getDTOAs<DTOMenuOptions>()->getUsePageAsDefaultDelegate())
        getBook().onSelectOption(option.getSettingName());
}

void MenuOptions::showTextDescription(const MenuOptionsItem& option) {
    constexpr float fadeTime = 1.2f;
    auto found = std::ranges::find_if(options, [&](const auto& o) { return o.get() == &option; });
    const auto& text = optionTexts[std::size_t(found - options.begin())];
    if (!text) return;
    // A fade still running from an earlier selection must stop first, or it would go on lowering
    // the opacity that is reset here.
    text->stopAllBaseActions();
    text->setOpacity(255);
    text->setVisible(true);
    text->runBaseAction(engine::fadeOut(fadeTime));
}

// --- Saved narration

void MenuOptions::setCorrectNarrationOption(Book& book) {
    auto saved = g_savedOptions.find(narrationKey);
    if (saved == g_savedOptions.end()) return;
    // An option in a narration menu whose name is no narration saves its index, so a fourth option
    // can leave 3 here, above `Custom` at 2. Such a number is logged, and the book keeps its
    // narration.
    if (saved->second > int(ENarration::Custom))
        return kiv::util::log::Log::WriteError("MenuOptions::setCorrectNarrationOption: error");
    book.setOptionsNarration(ENarration(saved->second));
}

void MenuOptions::resetNarrationOption() { g_savedOptions.erase(narrationKey); }

// --- Languages

MenuLanguage::MenuLanguage(Page& page, Ptr<DTOMenuOptions> record) : MenuOptions(page, std::move(record)) {
    if (getOptions().empty()) return;
    for (const auto& option : getOptions())
        if (PMLanguage::find(option->getSettingName()).empty())
            reportInvalidValue("Method", PMLanguage::GetLanguages(), option->getSettingName());
    // The base constructor has already selected by the saved index. The book's language may have
    // been changed without this menu, so it decides here, and the result replaces the saved index.
    auto current = std::ranges::find_if(getOptions(), [&](const auto& option) {
        return PMLanguage::containsLanguage(page.getBook().getLanguage(), option->getSettingName());
    });
    selectOption(current == getOptions().end() ? *getOptions().front() : **current);
}

} // namespace pagemoor
