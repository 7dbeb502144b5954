#include "Viewer/book/PagesAhead.h"

#include "DTO/action/DTOActionAnimation.h"
#include "DTO/action/DTOActionGoToPage.h"
#include "DTO/book/BookExport.h"
#include "DTO/book/BookPlace.h"
#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOSpriteSheet.h"
#include "DTO/motion/DTOAnimateByTranslation.h"
#include "DTO/motion/DTOAnimateWhileTouched.h"
#include "DTO/util/BookFolder.h"
#include "DTO/util/PMLanguage.h"
#include "DTO/util/PMSquareReader.h"
#include "DTO/widget/DTOPageNavigationItem.h"
#include "Viewer/assets/AnimationHelper.h"
#include "Viewer/book/Page.h"
#include "engine/picture/PicturesAhead.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "format/BrokerResolver.h"
#include "utility/Files.h"

#include <algorithm>
#include <iterator>
#include <set>

namespace pagemoor {

namespace {

/// Returns the image files of animations. The book contains only a name pattern such as "run_%d.png", or the
/// name of a list, so `BookExport::getImageFiles` does not find them.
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
        PMSquareReader reader; // a separate reader, because the shared reader must keep its current file
        reader.loadFile(list, 1);
        for (int square = 0; square < reader.getNumberOfSquaresPerFrame(); ++square)
            if (const auto* frames = reader.getFrameMap(square))
                for (const auto& [_, frame] : *frames)
                    found.push_back(bookPath(strip->getSpriteFolderPath() + frame.name));
    }
    return found;
}

/// Returns the paths of all image files of a page. The image files of sprite sheets come first. They usually
/// have the same name as the sheet.
Strings picturesOf(DTOPage& page) {
    Strings found;
    for (auto* sheet : page.findByType<DTOSpriteSheet>()) {
        const std::string path = bookPath(sheet->getFilePath());
        if (PMLanguage::isFor(sheet->getLanguage(), RunningBook::shared().getLanguage()))
            found.push_back(path.substr(0, path.rfind('.')) + ".png");
    }
    // Find the path of each image only once, because this is slow and many items show the same image.
    std::set<std::string> known;
    for (const std::string& name : BookExport::getImageFiles(page))
        if (known.insert(name).second) found.push_back(bookPath(name));
    std::ranges::move(picturesOfAnimations(page), std::back_inserter(found));
    return found;
}

/// Returns the images that must be loaded when the reader turns to this page.
Strings picturesToRead(Book& book, int index) {
    // When the reader leaves the current page, its images are removed from memory, except those of the
    // template pages. The next page must load them again.
    const bool itself = index == book.getCurrentPageIndex();
    Strings found;
    if (auto page = book.getDTO()->getDtoPage(index))
        for (std::string& path : picturesOf(*page))
            if (!engine::TextureCache::shared().find(path) || (!itself && !book.isOnTemplatePage(path)))
                found.push_back(std::move(path));
    return found;
}

/// Returns the pages that the reader may open next: the current page, the next one, the previous one, and the
/// targets of links on the page. The number is limited, because an index page may have hundreds of links, and
/// the memory is sufficient for the images of a few pages only. The images of other pages are loaded when
/// their link is touched.
std::vector<int> neighboursOf(DTOPage& page, const Book& book) {
    constexpr std::size_t most = 12;
    const int index = book.getCurrentPageIndex();
    std::vector<int> found = {index};
    auto add = [&](int neighbour) {
        if (found.size() < most && std::ranges::find(found, neighbour) == found.end())
            found.push_back(neighbour);
    };
    add(book.getNextPageIndex());
    add(index - 1);
    for (auto* action : page.findByType<DTOActionGoToPage>()) add(action->getIndex());
    for (auto* item : page.findByType<DTOPageNavigationItem>()) add(item->getIndex());
    return found;
}

/// Returns the images that the store showed when the reader left it. They are loaded in advance because the
/// reader will return to the store.
Strings& shelf() {
    static Strings pictures;
    return pictures;
}

/// A book that was read before the reader opens it.
struct LookedInto {
    std::string file;
    std::int64_t changed = 0;
    Ptr<DTOProduct> record;
};

LookedInto& lookedInto() {
    static LookedInto book;
    return book;
}

void rememberShelf() {
    shelf().clear();
    for (const auto& [path, texture] : engine::TextureCache::shared().getTextures()) shelf().push_back(path);
}

} // namespace

void lookAhead(Page& page) {
    lookedInto() = {};
    auto neighbours = neighboursOf(*page.getDTO(), page.getBook());
    page.schedule(
        "lookAhead", 0, [&page, neighbours, wanted = Strings(), next = std::size_t(0)](float) mutable {
            auto& pictures = engine::PicturesAhead::shared();
            Book& book = page.getBook();
            if (next < neighbours.size()) {
                std::ranges::move(picturesToRead(book, neighbours[next++]), std::back_inserter(wanted));
                return;
            }
            if (next++ == neighbours.size()) {
                if (!book.isStoreFront()) wanted.insert(wanted.end(), shelf().begin(), shelf().end());
                pictures.want(std::move(wanted));
            }
            if (pictures.isReading()) return;
            if (book.isStoreFront()) rememberShelf();
            page.unschedule("lookAhead");
        });
}

void lookBeyond(Page& page, int index) {
    engine::PicturesAhead::shared().wantFirst(picturesToRead(page.getBook(), index));
}

void lookInto(const std::string& bookFile) {
    BookLog::shared(); // creates the log, so that errors in the book are reported now
    const auto book = readBook(bookFile);
    if (!book) return;
    lookInto(*book, bookFile);
    const std::string file = engine::files::fullPath(bookFile);
    lookedInto() = {file, kiv::util::lastChange(file), book};
}

bool lookInto(DTOProduct& book, const std::string& bookFile) {
    // The names in a book refer to files in its own folder, so this must be the current folder during the
    // search. Files that the reader has created for the book are not loaded in advance.
    const std::string folder = bookFile.substr(0, bookFile.rfind('/') + 1);
    const std::string openFolder = getProductFolder(), openReaders = setReadersFolder(folder);
    setProductFolder(folder);
    const auto pages = book.getPages();
    auto first = pages.empty() ? nullptr : pages.front();
    for (int i = 0; !first && i < book.getPagesSize(); ++i) first = book.loadSeparatedPage(i);
    if (first) engine::PicturesAhead::shared().want(picturesOf(*first));
    setProductFolder(openFolder);
    setReadersFolder(openReaders);
    return first != nullptr;
}

Ptr<DTOProduct> readBook(const std::string& bookFile) {
    const std::string file = engine::files::fullPath(bookFile);
    const auto [known, changed, book] = std::exchange(lookedInto(), {});
    return book && known == file && changed == kiv::util::lastChange(file) ? book
                                                                           : BrokerResolver::Load(bookFile);
}

void lookHome() { engine::PicturesAhead::shared().want(shelf()); }

void forgetAhead() {
    engine::PicturesAhead::shared().clear();
    lookedInto() = {};
}

} // namespace pagemoor
