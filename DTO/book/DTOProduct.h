#pragma once

#include "DTO/DTO.h"

#include <functional>

namespace pagemoor {

class DTOBadge;
class DTOFilePathPage;
class DTOFontDefinition;
class DTOPage;
class DTOTemplatePage;
class DTOVariable;

/// A book. The pages are either in memory as part of this record, or in separate files that are read when a
/// page is needed.
class DTOProduct : public DTO {
    RECORD(DTOProduct, DTO, "Product")
    OWNED(DTOFontDefinitionList, FontDefinitionsArray, "Font Definition List")
    LIST(DTOPage, Pages, "Pages")
    OWNED(DTOFilePathPageList, FilePathsPages, "Pages File Paths")
    OWNED(DTOSlidingMenu, SlideMenu, "Slide Menu") ///< without effect
    OWNED(DTOTextDictionary, TextDictionary, "Text Dictionary")
    FIELD(bool, UseBleeding, "Bleeding") ///< without effect
    /// Whether actions are created before their items appear on the page. With 1, the "Use UDID" of an item
    /// (see `DTOPageItem`) does not apply to the actions of the items inside it.
    FIELD(bool, InitializeActions, "Initialize Actions", true)
    FIELD(bool, ScreenWithBorders, "Screen With Borders")                   ///< without effect
    FIELD(bool, CalculateShapeWithHDImage, "Calculate Shape With HD Image") ///< without effect
    FIELD(std::string, SoundFormat, "Sound Format")                         ///< without effect
    /// The index of the last page of the story. Its next button leads back to the first page or to the store
    /// front (see "Go To Vuruzuzor After Last Page"). 0 stands for the last page of the book.
    FIELD(int, LastPageIndex, "Last Page Index")
    /// The indexes of pages that the reader can open from a menu on a page before the story. A page that was
    /// opened from this menu has no next button, and its previous button leads to the first page of the book.
    /// All these indexes must be higher than "Initial Story Index", because pages with a lower index have no
    /// page buttons.
    FIELD(Ints, SpecialPageIndex, "Special Pages")
    OWNED(DTOTemplatePagesList, TemplatePageIndex, "Template Pages")
    /// Pages with a lower index have no buttons for turning the page.
    FIELD(int, InitialStoryPageIndex, "Initial Story Index")
    /// Only a "Recording Page" uses this value. There, the story ends with the page before this index. With
    /// -1, it ends with the last page of the book.
    FIELD(int, LastStoryIndex, "Last Story Index")
    /// The image that is shown while the book opens.
    FIELD(std::string, BookTransitionPageFile, "Book Transition Page File", "PGBookShelf/bs_loading.png")
    FIELD(bool, GoToBookshelfAfterLastPage, "Go To Vuruzuzor After Last Page")
    OWNED(DTOSimpleButton, NextPageButton, "Next Page Button")
    OWNED(DTOSimpleButton, BackPageButton, "Back Page Button")
    LIST(DTOResolutionPolicy, ResolutionPolicies, "Resolution Policies")
    FIELD(bool, IsPortraitOrientation, "Is Portrait Orientation") ///< without effect
    /// The item that is selected in an editor. This value is not saved.
    FIELD(std::string, PageItemSelectedId, "Page Item Selected Id")
    FIELD(int, ViewerVersion, "Viewer Version") ///< the version of the file format
    OWNED(DTOVariableList, Variables, "Variable List")
    FIELD(Point, DefaultDesignSize, "Default Design Size", 1024, 768)
    /// 0 fits the book to the height of the screen, and 1 fits it to the width.
    FIELD(int, DefaultResizePolicy, "Default Resize Policy")
    FIELD(Strings, Languages, "Language List")
    FIELD(bool, RetinaDisplayReady, "Retina Display Ready")           ///< without effect
    FIELD(int, GameCenterType, "Game Center Type")                    ///< without effect
    FIELD(std::string, ServerUrl, "Server URL")                       ///< without effect
    FIELD(int, DownloadWaitPageIndex, "Download Wait Page Index", -1) ///< without effect
    FIELD(std::string, DefaultLanguage, "Default Language")

public:
    /// Creates a book with the default buttons for turning the page.
    DTOProduct();
    /// Adds the default buttons for turning the page, unless the book has its own.
    void addMissingPageButtons();

    // --- Pages
    int getPagesSize() const;
    /// Returns null if the page does not exist or its file cannot be read.
    Ptr<DTOPage> getDtoPage(int index);
    /// Returns the template pages, whose items appear on every page.
    std::vector<Ptr<DTOTemplatePage>> getTemplatePages();
    /// Returns null if no page in memory has this id. Pages in separate files are not searched.
    Ptr<DTOPage> getPageById(const std::string& id) const;
    /// Returns -1 if no page in memory has this id.
    int getCurrentIndexPageByID(const std::string& id) const;
    void clearPages() { fieldPages.clear(); }
    /// Stores the number of a page that cannot be read. The book leaves this page out, so the following pages
    /// have lower indexes.
    void addToUnreadablePages(int number) { unreadablePages.push_back(number); }
    void reportUnreadablePages() const;

    Strings getFilePathsPagesStr() const;
    int getFilePathsPagesSize() const;
    /// Returns null if there is no page file with this index.
    Ptr<DTOFilePathPage> getFilePathPage(int index) const;
    void addToFilePathsPages(const std::string& path);
    void clearFilePathsPages();
    /// The type of the function that reads a page file. The code that read the book file provides this
    /// function, because it knows the version of the file format.
    using PageLoader = std::function<Ptr<DTOPage>(const std::string& path)>;
    void setPageLoader(PageLoader loader) { pageLoader = std::move(loader); }
    /// Reads a page from its file and makes the page a child of the book. Returns null if the file cannot be
    /// read.
    Ptr<DTOPage> loadPageFromFile(int index);

    Ints getTemplatePageIndexList() const;

    // --- Fonts
    std::vector<Ptr<DTOFontDefinition>> getFontsDefinitionVector() const;
    void setFontDefinitionsArray(const std::vector<Ptr<DTOFontDefinition>>& definitions);
    void addToFontDefinitionsArray(const Ptr<DTOFontDefinition>& definition);
    Ptr<DTOFontDefinition> getFontDefinitionsArrayById(const std::string& id) const;
    Ptr<DTOFontDefinition> getFontDefinitionByName(const std::string& name) const;
    Ptr<DTOFontDefinition> getFontDefinitionByProperties(const std::string& family, int size, Color3 color,
                                                         Color3 strokeColor, int strokeWidth,
                                                         const std::string& ttfDefinition) const;

    // --- Variables and badges
    std::vector<Ptr<DTOVariable>> getVariableList() const;
    void setVariablesToList(const std::vector<Ptr<DTOVariable>>& variables);
    DTOVariable* findVariableById(const std::string& id) const;
    DTOVariable* findVariableByName(const std::string& name) const;
    bool containsVariable(const std::string& name) const { return findVariableByName(name); }
    DTOBadge* findBadgeByNameOrId(const std::string& text);

    // --- Languages and screens
    bool hasLanguage(const std::string& code) const;
    void addToLanguages(const std::string& code);
    /// Returns the countries in which an item with the "Location" "Other" does not appear.
    static Strings getSpecialLocalesList() { return {"us"}; }
    /// Returns whether the book is shown with empty borders on a screen of this size. Without borders, the
    /// book fills the screen, and the screen cuts off its edges. The result is taken from the resolution
    /// policy with the most similar aspect ratio. If no policy applies, there are no borders.
    bool getCurrentResolutionPolicy(int width, int height) const;

    // --- For programs that edit or convert books. These functions only change pages in memory.
    /// Moves the page `movedPage` to the index of `pageAtNewIndex`. Does nothing if `pageAtNewIndex` is not
    /// in the book. Throws a `KIVException` if `movedPage` is not in the book.
    void reorderPages(const Ptr<DTOPage>& pageAtNewIndex, const Ptr<DTOPage>& movedPage);
    /// Replaces all pages by one page, which contains each former page as a block and shows one block at a
    /// time.
    void convertToBlocks();
    bool hasSpriteSheets() const;
    void clearAllSpriteSheets();
    /// Converts the sprite sheets of the pages from ".plist" to ".lss" files in the same folder, and corrects
    /// all references to them.
    void convertToBinarySpriteSheets(const std::vector<Ptr<DTOPage>>& pages, const std::string& folder);
    /// Returns whether the book has an "InApp Purchase Button" but no "Restore Button".
    bool hasIAPAndNoRestore();

    /// Adds the languages of all items to the "Language List" of the book.
    void beforeSave();

protected:
    /// Reads all pages into memory, because a copy must be independent of the page files.
    void onCopiedFrom(const DTO& source) override;

private:
    PageLoader pageLoader;
    Ints unreadablePages; ///< the numbers of the pages that could not be read, beginning with 0
};

} // namespace pagemoor
