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

/// A book. Its pages are held here, or lie in files of their own that are read when a page is asked for.
class DTOProduct : public DTO {
    RECORD(DTOProduct, DTO, "Product")
    OWNED(DTOFontDefinitionList, FontDefinitionsArray, "Font Definition List")
    LIST(DTOPage, Pages, "Pages")
    OWNED(DTOFilePathPageList, FilePathsPages, "Pages File Paths")
    OWNED(DTOSlidingMenu, SlideMenu, "Slide Menu") ///< without effect
    OWNED(DTOTextDictionary, TextDictionary, "Text Dictionary")
    FIELD(bool, UseBleeding, "Bleeding") ///< without effect
    FIELD(bool, InitializeActions, "Initialize Actions", true)
    FIELD(bool, ScreenWithBorders, "Screen With Borders")                   ///< without effect
    FIELD(bool, CalculateShapeWithHDImage, "Calculate Shape With HD Image") ///< without effect
    FIELD(std::string, SoundFormat, "Sound Format")                         ///< without effect
    FIELD(int, LastPageIndex, "Last Page Index")
    FIELD(Ints, SpecialPageIndex, "Special Pages")
    OWNED(DTOTemplatePagesList, TemplatePageIndex, "Template Pages")
    FIELD(int, InitialStoryPageIndex, "Initial Story Index")
    FIELD(int, LastStoryIndex, "Last Story Index")
    FIELD(std::string, BookTransitionPageFile, "Book Transition Page File", "PGBookShelf/bs_loading.png")
    FIELD(bool, GoToBookshelfAfterLastPage, "Go To Vuruzuzor After Last Page")
    OWNED(DTOSimpleButton, NextPageButton, "Next Page Button")
    OWNED(DTOSimpleButton, BackPageButton, "Back Page Button")
    LIST(DTOResolutionPolicy, ResolutionPolicies, "Resolution Policies")
    FIELD(bool, IsPortraitOrientation, "Is Portrait Orientation") ///< without effect
    FIELD(std::string, PageItemSelectedId, "Page Item Selected Id")
    FIELD(int, ViewerVersion, "Viewer Version")
    OWNED(DTOVariableList, Variables, "Variable List")
    FIELD(Point, DefaultDesignSize, "Default Design Size", 1024, 768)
    FIELD(int, DefaultResizePolicy, "Default Resize Policy")
    FIELD(Strings, Languages, "Language List")
    FIELD(bool, RetinaDisplayReady, "Retina Display Ready")           ///< without effect
    FIELD(int, GameCenterType, "Game Center Type")                    ///< without effect
    FIELD(std::string, ServerUrl, "Server URL")                       ///< without effect
    FIELD(int, DownloadWaitPageIndex, "Download Wait Page Index", -1) ///< without effect
    FIELD(std::string, DefaultLanguage, "Default Language")

public:
    /// Has the two page-turn buttons that most books use.
    DTOProduct();
    void makePageButtons();

    // --- Pages
    int getPagesSize() const;
    /// Null when there is none, or when its file cannot be read.
    Ptr<DTOPage> getDtoPage(int index);
    /// The pages whose items stand on every page.
    std::vector<Ptr<DTOTemplatePage>> getTemplatePages();
    /// These two know only the pages held here.
    Ptr<DTOPage> getPageById(const std::string& id) const;
    int getCurrentIndexPageByID(const std::string& id) const;
    void clearPages() { fieldPages.clear(); }
    /// The number in the file of a page that cannot be read. Those behind it have moved up.
    void addToLostPages(int number) { lostPages.push_back(number); }
    void complainOfLostPages() const;

    Strings getFilePathsPagesStr() const;
    int getFilePathsPagesSize() const;
    /// Null when there is no such entry.
    Ptr<DTOFilePathPage> getFilePathPage(int index) const;
    void addToFilePathsPages(const std::string& path);
    void clearFilePathsPages();
    /// Reads the page file at a path. Whoever reads the book knows how.
    using PageLoader = std::function<Ptr<DTOPage>(const std::string& path)>;
    void setPageLoader(PageLoader loader) { pageLoader = std::move(loader); }
    /// Reads a page from its own file, as a child of the book. Null when that cannot be done.
    Ptr<DTOPage> loadSeparatedPage(int index);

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
    Strings getSpecialLocalesList() const { return {"us"}; }
    /// Whether a screen of this size gets borders.
    bool getCurrentResolutionPolicy(int width, int height) const;

    // --- For page designers and converters. They work on the pages held here.
    /// Moves a page to the place of another. Throws `KIVException` when one of them is missing.
    void reorderPages(const Ptr<DTOPage>& target, const Ptr<DTOPage>& moved);
    /// Makes one page of the book, with a container that shows one former page at a time.
    void convertToBlocks();
    bool hasSpriteSheets() const;
    void clearAllSpriteSheets();
    /// Writes the sheets of some pages in their binary form, next to where they are.
    void convertToBinarySpriteSheets(const std::vector<Ptr<DTOPage>>& pages, const std::string& folder);
    /// Whether the book sells something and has no button to restore it.
    bool hasIAPAndNoRestore();

    /// Adds the languages of the page items to the book's list.
    void beforeSave();

protected:
    /// A copy holds all its pages.
    void onCopied(const DTO& source) override;

private:
    PageLoader pageLoader;
    Ints lostPages;
};

} // namespace pagemoor
