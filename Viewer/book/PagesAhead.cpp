#include "Viewer/book/PagesAhead.h"

#include "DTO/action/DTOActionAnimation.h"
#include "DTO/action/DTOActionGoToPage.h"
#include "DTO/book/BookExport.h"
#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOSpriteSheet.h"
#include "DTO/motion/DTOAnimateByTranslation.h"
#include "DTO/motion/DTOAnimateWhileTouched.h"
#include "DTO/util/BookFolder.h"
#include "DTO/util/PMSquareReader.h"
#include "DTO/widget/DTOPageNavigationItem.h"
#include "Viewer/assets/AnimationHelper.h"
#include "Viewer/book/Page.h"
#include "engine/picture/PicturesAhead.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "format/BrokerResolver.h"
#include "utility/PMLanguage.h"

#include <algorithm>
#include <iterator>
#include <set>

namespace pagemoor {

namespace {

/// Numbered pictures, and those that a finger leafs through, are not named one by one.
Strings picturesOfAnimations(DTOPage& page) {
    Strings found, formats;
    for (auto* action : page.findByType<DTOActionAnimation>())
        formats.push_back(action->getImagesNameFormat());
    for (auto* touch : page.findByType<DTOAnimateWhileTouched>())
        formats.insert(formats.end(),
                       {touch->getFramesStart(), touch->getFramesTouched(), touch->getFramesFinish()});
    for (const std::string& format : formats)
        std::ranges::move(AnimationHelper::filesWithNameFormat(format), std::back_inserter(found));
    for (auto* strip : page.findByType<DTOAnimateByTranslation>()) {
        const std::string list = bookPath(strip->getFilePMSquare());
        if (strip->getUseAnimateWithSpriteSheets() || !engine::files::exists(list)) continue;
        PMSquareReader reader; // the shared one answers whoever asked it last
        reader.loadFile(list, 1);
        for (int square = 0; square < reader.getNumberOfSquaresPerFrame(); ++square)
            if (const auto* frames = reader.getFrameMap(square))
                for (const auto& [_, frame] : *frames)
                    found.push_back(bookPath(strip->getSpriteFolderPath() + frame.name));
    }
    return found;
}

/// Every picture file that a page names, those of its sheets first: these mostly bear the sheet's name.
Strings picturesOf(DTOPage& page) {
    Strings found;
    for (auto* sheet : page.findByType<DTOSpriteSheet>()) {
        const std::string path = bookPath(sheet->getFilePath());
        if (PMLanguage::isFor(sheet->getLanguage(), RunningBook::shared().getLanguage()))
            found.push_back(path.substr(0, path.rfind('.')) + ".png");
    }
    // Many items show the same picture, and finding its file takes longer than all else here.
    std::set<std::string> known;
    for (const std::string& name : BookExport::getImageFiles(page))
        if (known.insert(name).second) found.push_back(bookPath(name));
    std::ranges::move(picturesOfAnimations(page), std::back_inserter(found));
    return found;
}

/// Onwards, from the last page to the first; back; and wherever a button of the page leads.
std::vector<int> neighboursOf(DTOPage& page, const Book& book) {
    const int index = book.getCurrentPageIndex();
    std::vector<int> found = {index};
    auto add = [&](int neighbour) {
        if (std::ranges::find(found, neighbour) == found.end()) found.push_back(neighbour);
    };
    add(book.getNextPageIndex());
    add(index - 1);
    for (auto* action : page.findByType<DTOActionGoToPage>()) add(action->getIndex());
    for (auto* item : page.findByType<DTOPageNavigationItem>()) add(item->getIndex());
    return found;
}

/// What the store showed when the reader left it: he comes back from wherever he goes.
Strings& shelf() {
    static Strings pictures;
    return pictures;
}

void rememberShelf() {
    shelf().clear();
    for (const auto& [path, texture] : engine::TextureCache::shared().getTextures()) shelf().push_back(path);
}

} // namespace

void lookAhead(Page& page) {
    auto neighbours = neighboursOf(*page.getDTO(), page.getBook());
    page.schedule("lookAhead", 0,
                  [&page, neighbours, wanted = Strings(), next = std::size_t(0)](float) mutable {
                      auto& pictures = engine::PicturesAhead::shared();
                      if (next < neighbours.size()) {
                          // Other pages read again what this one shows: it takes most of its pictures along
                          // when it goes.
                          Book& book = page.getBook();
                          const bool itself = next == 0;
                          if (auto description = book.getDTO()->getDtoPage(neighbours[next++]))
                              for (std::string& path : picturesOf(*description))
                                  if (!engine::TextureCache::shared().find(path) ||
                                      (!itself && !book.isOnTemplatePage(path)))
                                      wanted.push_back(std::move(path));
                          return;
                      }
                      const bool inStore = page.getBook().isStoreFront();
                      if (next++ == neighbours.size()) {
                          if (!inStore) wanted.insert(wanted.end(), shelf().begin(), shelf().end());
                          pictures.want(std::move(wanted));
                      }
                      if (pictures.isReading()) return;
                      if (inStore) rememberShelf();
                      page.unschedule("lookAhead");
                  });
}

void lookInto(const std::string& bookFile) {
    if (auto book = BrokerResolver::Load(bookFile)) lookInto(*book, bookFile);
}

void lookInto(DTOProduct& book, const std::string& bookFile) {
    // Names in a book lead into its own folder.
    const std::string openFolder = getProductFolder();
    setProductFolder(bookFile.substr(0, bookFile.rfind('/') + 1));
    const auto pages = book.getPages();
    if (auto first = pages.empty() ? book.loadSeparatedPage(0) : pages.front())
        engine::PicturesAhead::shared().want(picturesOf(*first));
    setProductFolder(openFolder);
}

void lookHome() { engine::PicturesAhead::shared().want(shelf()); }

} // namespace pagemoor
