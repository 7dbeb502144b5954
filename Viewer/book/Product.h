#pragma once

#include "DTO/book/DTOProduct.h"
#include "DTO/text/DTOTextDictionary.h"
#include "DTO/text/DTOTextDictionaryLang.h"
#include "Viewer/text/FontDefinition.h"
#include "engine/Node.h"
#include "utility/PMEventController.h"

#include <memory>
#include <string>
#include <vector>

namespace pagemoor {

class BasePage;
class BaseTransitionScene;
class PageItem;

enum class ENarration { File, None, Custom };

/// How the page shown relates to the one before.
enum class PageStatus { Same, Previous, Next, Other, Cover };

/// What a page needs to know of its place in the book.
struct PageOptions {
    ENarration narration = ENarration::File;
    bool beforeStory = false;
    bool lastPage = false;
    /// A page outside the story that was reached from before it: its way back leads to the first page.
    bool specialPage = false;
    std::string language;
};

/// The running product: which page is shown, in which language, with which sound. What it does with pages is
/// its only kind's matter, `Book`.
class Product : public kiv::util::IPtr {
public:
    Product();
    ~Product() override;

    // --- Pages
    virtual void run() = 0;
    /// Refused while another change is under way and outside the book.
    virtual void goToPage(int index, bool fromNavigationItem) = 0;
    virtual void goToNextPage() = 0;
    virtual void goToPreviousPage() = 0;
    virtual void reloadPage() = 0;
    virtual void scheduleSamePage() = 0;
    virtual void callbackGoNextPage() = 0;
    virtual void loadBook(const std::string& folder) = 0;
    virtual void initializeNewBook() = 0;
    virtual void deleteOldBook() = 0;
    virtual void removeAllTexturesExceptFromTemplatePage() = 0;

    // --- Edited while it runs
    virtual void onBookModified() = 0;
    virtual void onPageChanged(const DTOPage& page) = 0;
    virtual void onModeChanged(EMode mode) = 0;

    BasePage* getCurrentPage() const { return currentPage.get(); }
    int getCurrentPageIndex() const { return currentPageIndex; }
    int getPageCount() const;
    int getLastPageIndex() const { return lastPageIndex; }
    int getLastStoryIndex() const { return lastStoryIndex; }
    const std::vector<int>& getSpecialPages() const { return specialPages; }
    bool hasNextPage() const { return currentPageIndex >= 0 && currentPageIndex < lastPageIndex; }
    bool hasPreviusPage() const { return currentPageIndex > 0; }
    bool currentPageIsLastPage() const { return currentPageIndex == lastPageIndex; }
    PageStatus getPageStatus() const { return pageStatus; }
    const PageOptions& getPageOptions() const { return pageOptions; }
    void updateOptionsForPageIndex(int index, bool fromNavigationItem);
    bool isLoadingPage() const { return loadingPage; }
    /// The new page can be left again.
    void signalLoadingFinished();

    // --- The reader's choices
    const std::string& getLanguage() const { return pageOptions.language; }
    virtual void setLanguage(const std::string& code);
    void setOptionsNarration(ENarration option);

    // --- The book's settings
    Ptr<DTOProduct> getDTOProduct() const;
    bool hasToShowAll() const;
    const std::string& getSoundFormat() const { return soundFormat; }
    const std::vector<std::shared_ptr<FontDefinition>>& getFontDefinitions() const { return fontDefinitions; }
    bool getInitializeActions() const { return initializeActions; }
    /// What the program says in the reader's language; never null.
    Ptr<DTOTextDictionaryLang> getTextDictionaryLang() const;
    /// The narrated text of a page in the reader's language.
    std::string getTextStringForPage(int index) const;

    void handleAppDidEnterBackground();
    void handleAppDidEnterForeground();
    /// Those that played go on afterwards.
    void pauseOrResumeAllVideos(bool pause);

    // --- What the reader does, for the makers' statistics
    void logBookshelfStartedEvent();
    void logNewPageEvent();
    void logEndPageEvents(int targetIndex);
    /// With the book and the page that it happens on. Nothing between pages.
    void logPageEvent(const char* event, bool timed);

    /// -1: not chosen.
    float volumeSlider = -1, muteVolume = -1;
    bool mute = false;
    /// The navigation buttons act; off from a tap until the next page stands.
    bool enablePageNavigations = true;
    /// Items that enter ask for a place in the touch order; off while a page is built.
    bool updateShowOrder = false;
    int numberOfUDID = -1;

protected:
    void setPageStatus(int targetIndex);
    /// The code when the book speaks the language, else English.
    std::string checkIfLanguageExistsOnProduct(const std::string& code) const;

    Ptr<BasePage> currentPage;
    Ptr<BaseTransitionScene> transitionScene;
    int currentPageIndex = 0, previousPageIndex = 0;
    bool loadingPage = false, bookLoading = false;
    PageStatus pageStatus = PageStatus::Cover;
    PageOptions pageOptions;
    std::string bookFolder, pendingBookFolder, soundFormat;
    std::vector<std::shared_ptr<FontDefinition>> fontDefinitions;
    Ptr<DTOTextDictionary> textDictionary;
    bool initializeActions = true;
    int initialStoryIndex = 0, lastStoryIndex = 0, lastPageIndex = 0;
    std::vector<int> specialPages;

private:
    void setDefaultLanguage();
};

} // namespace pagemoor
