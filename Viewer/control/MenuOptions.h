#pragma once

#include "DTO/widget/DTOMenuLanguage.h"
#include "Viewer/control/MenuOptionsDelegate.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

class Book;
class MenuOptionsItem;
class Text;

/// A menu in which one option is always selected. It can change the narration or the language of the book.
/// If other pages contain the same menu, it shows the same selection there. The app keeps a selected language
/// until the app ends, and a selected narration until another title is opened.
///
/// The positions of the options are relative to the page, and not to the menu.
class MenuOptions : public PageItem {
public:
    MenuOptions(Page& page, Ptr<DTOMenuOptions> record);
    ~MenuOptions() override;

    const std::vector<Ptr<MenuOptionsItem>>& getOptions() const { return options; }
    /// Called when the reader selects an option. Notifies the delegate. If there is no delegate, changes the
    /// language or the narration of the book, unless "Use Page As Default Delegate" is 0.
    void onSelectOption(MenuOptionsItem& option);
    void setDelegate(MenuOptionsDelegate* newDelegate) { delegate = newDelegate; }
    /// Updates the appearance of all options.
    void showSelection();
    std::vector<PageItem*> getOrderedItems() override;

    /// Applies the narration that the reader has selected on an earlier page.
    static void setCorrectNarrationOption(Book& book);
    /// Forgets the narration that the reader has selected. This also happens when a book is opened, because
    /// every book begins with its own narration.
    static void resetNarrationOption();

protected:
    /// Selects an option and saves the selection, but does not notify the delegate.
    void selectOption(MenuOptionsItem& option);

private:
    void initSelectedItem();
    /// Returns the number that is saved for an option. If the menu selects the kind of narration, this is an
    /// `ENarration` value. Otherwise it is the index of the option.
    int getSavedNumber(const MenuOptionsItem& option) const;
    /// Shows the text of an option, which then fades out.
    void showTextDescription(const MenuOptionsItem& option);

    std::vector<Ptr<MenuOptionsItem>> options;
    std::vector<Ptr<Text>> optionTexts; ///< the text of each option, or null for an option without a text
    Ptr<MenuOptionsItem> selectedOption;
    WeakPtr<MenuOptionsDelegate> delegate;
    /// The key under which the selection is saved. Menus with the same key share their selection.
    std::string savedSelectionKey;
};

/// A menu in which the reader selects the language of the book.
class MenuLanguage : public MenuOptions {
public:
    MenuLanguage(Page& page, Ptr<DTOMenuOptions> record);
};

} // namespace pagemoor
