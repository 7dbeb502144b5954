#pragma once

#include "DTO/widget/DTOMenuLanguage.h"
#include "Viewer/control/MenuOptionsDelegate.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

class Book;
class MenuOptionsItem;
class Text;

/// Buttons of which one is chosen: how the book is read, its language, or
/// whatever the page makes of it. The choice holds for the same menu on other
/// pages too, until the program ends.
///
/// The places of the options are places on the page.
class MenuOptions : public PageItem {
public:
    MenuOptions(Page& page, Ptr<DTOMenuOptions> dto);
    ~MenuOptions() override;

    const std::vector<Ptr<MenuOptionsItem>>& getOptions() const { return options; }
    /// The reader chose: tells the delegate, or else the page.
    void onSelectOption(MenuOptionsItem& option);
    void setDelegate(MenuOptionsDelegate* d) { delegate = d; }
    /// Every option as the present choice wants it.
    void showChoice();
    std::vector<PageItem*> getOrderedItems() override;

    /// Reads on as the reader chose on an earlier page.
    static void setCorrectNarrationOption(Book& book);
    /// For a new title, which begins with its own way of reading.
    static void resetNarrationOption();

protected:
    /// Remembers the choice without telling anybody.
    void choose(MenuOptionsItem& option);

private:
    void initSelectedItem();
    /// What is remembered when it is chosen.
    int numberOf(const MenuOptionsItem& option) const;
    void showTextDescription(const MenuOptionsItem& option);

    std::vector<Ptr<MenuOptionsItem>> options;
    std::vector<Ptr<Text>> descriptions; ///< one for each option, null where it has none
    Ptr<MenuOptionsItem> selected;
    WeakPtr<MenuOptionsDelegate> delegate;
    std::string key; ///< under which the choice is remembered
};

/// A menu in which the book's language is chosen.
class MenuLanguage : public MenuOptions {
public:
    MenuLanguage(Page& page, Ptr<DTOMenuOptions> dto);
};

} // namespace pagemoor
