/*
 * Gives a book one access point for its pages, fonts, variables, badges, languages and screen
 * borders. The list of pages in memory decides where pages come from: while it is empty, the page
 * count is the number of page files, and the shared DynamicPageLoader supplies the pages. The page
 * loader function must be set before loadPageFromFile can read anything. Optional child lists may
 * be null, so the getters return empty results for them and the adding functions create them
 * first.
 */
#include "DTO/book/DTOProduct.h"

#include "DTO/book.h"
#include "DTO/book/DynamicPageLoader.h"
#include "DTO/item/DTOPageItem.h"
#include "DTO/store/DTOBadge.h"
#include "DTO/util/BookFolder.h"
#include "DTO/util/PMLanguage.h"
#include "DTO/widget/DTOSimpleButton.h"
#include "utility/Log.h"
#include "utility/PMStringUtil.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace pagemoor {

using kiv::util::make;

namespace {

// The name without an extension yields both images: "nextPage" becomes "Controls/nextPage.png" and
// "Controls/nextPageSelected.png".
Ptr<DTOSimpleButton> createPageButton(const std::string& image, int x) {
    auto button = make<DTOSimpleButton>();
    button->setImageReleasedFilePath("Controls/" + image + ".png");
    button->setImagePressedFilePath("Controls/" + image + "Selected.png");
    button->setPositionX(x);
    button->setPositionY(10);
    return button;
}

} // namespace

DTOProduct::DTOProduct() { addMissingPageButtons(); }

// Each button is tested separately, so a book with only its own next button still gets the default
// back button. At the default design width of 1024, the x positions 1014 and 10 are both 10 units
// from an edge.
void DTOProduct::addMissingPageButtons() {
    if (!getNextPageButton()) setNextPageButton(createPageButton("nextPage", 1014));
    if (!getBackPageButton()) setBackPageButton(createPageButton("backPage", 10));
}

// Pages in memory take precedence over page files and are not added to them: with 3 pages in
// memory and 5 files, the result is 3.
int DTOProduct::getPagesSize() const {
    return fieldPages.empty() ? getFilePathsPagesSize() : int(fieldPages.size());
}

// An index outside the list in memory goes to the DynamicPageLoader, even if the book has pages in
// memory.
Ptr<DTOPage> DTOProduct::getDtoPage(int index) {
    if (index >= 0 && index < int(fieldPages.size())) return getPages()[std::size_t(index)];
    return DynamicPageLoader::sharedInstance().getPage(*this, index);
}

std::vector<Ptr<DTOTemplatePage>> DTOProduct::getTemplatePages() {
    if (fieldPages.empty()) return DynamicPageLoader::sharedInstance().getTemplatePages(*this);
    std::vector<Ptr<DTOTemplatePage>> templates;
    for (const auto& page : fieldPages)
        if (auto found = kiv::util::cast<DTOTemplatePage>(page)) templates.push_back(found);
    return templates;
}

Ptr<DTOPage> DTOProduct::getPageById(const std::string& id) const {
    return findFirst(getPages(), [&](auto& page) { return page->getId() == id; });
}

int DTOProduct::getCurrentIndexPageByID(const std::string& id) const {
    auto page = getPageById(id);
    return page ? int(indexOf(fieldPages, page.get())) : -1;
}

void DTOProduct::reportUnreadablePages() const {
    for (int number : unreadablePages)
        kiv::util::log::Log::WriteError("Page " + std::to_string(number) +
                                        " cannot be read, so the program skips this page. All following "
                                        "pages therefore have other page numbers");
}

Strings DTOProduct::getFilePathsPagesStr() const {
    return getFilePathsPages() ? getFilePathsPages()->getFilePathsPagesStr() : Strings();
}

int DTOProduct::getFilePathsPagesSize() const {
    return getFilePathsPages() ? getFilePathsPages()->size() : 0;
}

// Without a list of files the size is 0, so the range check also protects the access to the list
// below.
Ptr<DTOFilePathPage> DTOProduct::getFilePathPage(int index) const {
    if (index < 0 || index >= getFilePathsPagesSize()) return nullptr;
    return getFilePathsPages()->getFilePathsPages()[std::size_t(index)];
}

void DTOProduct::addToFilePathsPages(const std::string& path) {
    if (!getFilePathsPages()) fieldFilePathsPages = make<DTOFilePathPageList>();
    auto entry = make<DTOFilePathPage>();
    entry->setFilePathPage(path);
    getFilePathsPages()->addToFilePathsPages(entry);
}

void DTOProduct::clearFilePathsPages() {
    if (auto list = getFilePathsPages()) list->clear();
}

// A missing entry, an empty resolved path and a missing page loader all lead to null, and the
// loader is then not called.
Ptr<DTOPage> DTOProduct::loadPageFromFile(int index) {
    auto entry = getFilePathPage(index);
    std::string path = entry ? resolveBookPath(entry->getFilePathPage()) : "";
    if (path.empty() || !pageLoader) return nullptr;
    auto page = pageLoader(path);
    if (page) page->setParentDTO(this);
    return page;
}

Ints DTOProduct::getTemplatePageIndexList() const {
    return getTemplatePageIndex() ? getTemplatePageIndex()->getTemplatePageIndex() : Ints();
}

std::vector<Ptr<DTOFontDefinition>> DTOProduct::getFontsDefinitionVector() const {
    auto list = getFontDefinitionsArray();
    return list ? list->getFontDefinitions() : std::vector<Ptr<DTOFontDefinition>>();
}

// Replaces the whole list record, so a list that was fetched earlier no longer belongs to the
// book.
void DTOProduct::setFontDefinitionsArray(const std::vector<Ptr<DTOFontDefinition>>& definitions) {
    auto list = make<DTOFontDefinitionList>();
    list->setFontDefinitions(definitions);
    setFontDefinitionsArray(list);
}

void DTOProduct::addToFontDefinitionsArray(const Ptr<DTOFontDefinition>& definition) {
    if (!getFontDefinitionsArray()) setFontDefinitionsArray(make<DTOFontDefinitionList>());
    getFontDefinitionsArray()->addToFontDefinitions(definition);
}

Ptr<DTOFontDefinition> DTOProduct::getFontDefinitionsArrayById(const std::string& id) const {
    return findFirst(getFontsDefinitionVector(), [&](auto& font) { return font->getId() == id; });
}

Ptr<DTOFontDefinition> DTOProduct::getFontDefinitionByName(const std::string& name) const {
    return findFirst(getFontsDefinitionVector(), [&](auto& font) { return font->getFontName() == name; });
}

// Compares only the main font of each definition and skips definitions without one. The stroke
// width is compared as a float, so 2 matches 2.0 but not 2.5.
Ptr<DTOFontDefinition> DTOProduct::getFontDefinitionByProperties(const std::string& family, int size,
                                                                 Color3 color, Color3 strokeColor,
                                                                 int strokeWidth,
                                                                 const std::string& ttfDefinition) const {
    return findFirst(getFontsDefinitionVector(), [&](auto& font) {
        auto label = font->getMainFont();
        return label && label->getFamily() == family && label->getFontSize() == size &&
               label->getFontColor() == color && label->getStrokeColor() == strokeColor &&
               label->getStrokeWidth() == float(strokeWidth) && label->getTtfDefinition() == ttfDefinition;
    });
}

std::vector<Ptr<DTOVariable>> DTOProduct::getVariableList() const {
    return getVariables() ? getVariables()->getVariables() : std::vector<Ptr<DTOVariable>>();
}

void DTOProduct::setVariablesToList(const std::vector<Ptr<DTOVariable>>& variables) {
    if (!getVariables()) setVariables(make<DTOVariableList>());
    getVariables()->setVariables(variables);
}

// The returned plain pointer does not keep the variable alive, so do not store it beyond changes
// to the variable list.
DTOVariable* DTOProduct::findVariableById(const std::string& id) const {
    return findFirst(getVariableList(), [&](auto& variable) { return variable->getId() == id; }).get();
}

DTOVariable* DTOProduct::findVariableByName(const std::string& name) const {
    return findFirst(getVariableList(), [&](auto& variable) { return variable->getName() == name; }).get();
}

// Name and id are tested together for each badge, so an earlier badge with a matching name wins
// over a later one with a matching id.
DTOBadge* DTOProduct::findBadgeByNameOrId(const std::string& text) {
    return findFirst(findByType<DTOBadge>(),
                     [&](auto badge) { return badge->getName() == text || badge->getId() == text; });
}

bool DTOProduct::hasLanguage(const std::string& code) const {
    return std::ranges::any_of(fieldLanguages,
                               [&](auto& known) { return PMLanguage::containsLanguage(known, code); });
}

// Only an exactly equal code counts as a duplicate here, whereas hasLanguage leaves the comparison
// to PMLanguage. The book becomes dirty only if a code is really added.
void DTOProduct::addToLanguages(const std::string& code) {
    if (code.empty() || std::ranges::find(fieldLanguages, code) != fieldLanguages.end()) return;
    fieldLanguages.push_back(code);
    setDirty();
}

bool DTOProduct::getCurrentResolutionPolicy(int width, int height) const {
    // Returns 1 if a screen is wider than the aspect ratio 1363 : 768, -1 if it is narrower, and 0 if it has
    // this ratio.
    auto sideOf = [](double w, double h) { return std::clamp(w - std::round(h * 1363 / 768), -1.0, 1.0); };
    const double side = sideOf(width, height);
    // Screens with an aspect ratio from 4 : 3 to 1363 : 768 only have borders if there is a policy for
    // exactly their aspect ratio.
    const bool isWhole = side <= 0 && width * 3 >= height * 4;
    // For a 1024 x 768 screen, side is -1 and isWhole is true, because 3072 >= 3072. A 2048 x 1536
    // policy applies, since 2048 * 768 / 1536 is 1024. A 960 x 640 policy gives 1152 and is
    // skipped.
    bool useBorders = false;
    double nearest = std::numeric_limits<double>::infinity();
    for (const auto& policy : getResolutionPolicies()) {
        const double w = policy->getWidth(), h = policy->getHeight();
        // The logarithm makes a ratio twice as wide as distant as one half as wide. If a policy's
        // width or height is 0, the distance is infinite or not a number, and the negated
        // comparison below rejects both. Of equally distant policies, the first one wins.
        const double distance = std::abs(std::log(w * height / (h * width)));
        // Screens are wider than 1363 : 768, narrower, or equal to it. Skip the policies of other groups. For
        // example, 1136 x 640 counts as equal, so its borders must not appear on wider or narrower screens.
        if (sideOf(w, h) != side || !(distance < nearest)) continue;
        if (isWhole && std::round(w * height / h) != width) continue;
        nearest = distance;
        useBorders = policy->getUseBorders();
    }
    return useBorders;
}

// Visits only pages in memory. An item's language can hold several codes, such as "en;fr", and
// each is added only if no listed language already covers it.
void DTOProduct::beforeSave() {
    for (const auto& page : fieldPages)
        for (const auto* item : page->findByType<DTOPageItem>())
            for (const auto& code : PMStringUtil::Split(item->getLanguage(), ';'))
                if (!hasLanguage(code)) addToLanguages(code);
}

// Does nothing if the copy already has pages in memory. Files that cannot be read are left out: if
// the third of five fails, the copy has four pages, and the fourth file gets index 2.
void DTOProduct::onCopiedFrom(const DTO&) {
    if (!fieldPages.empty()) return;
    for (int i = 0; i < getFilePathsPagesSize(); ++i)
        if (auto page = loadPageFromFile(i)) fieldPages.push_back(page);
}

} // namespace pagemoor
