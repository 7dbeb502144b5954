#include "Viewer/book/PagePreloading.h"

#include "DTO/action/DTOActionAnimation.h"
#include "DTO/action/DTOActionGoToPage.h"
#include "DTO/book/BookExport.h"
#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOSpriteSheet.h"
#include "DTO/book/ErrorContext.h"
#include "DTO/motion/DTOAnimateByTranslation.h"
#include "DTO/motion/DTOAnimateWhileTouched.h"
#include "DTO/util/BookFolder.h"
#include "DTO/util/PMLanguage.h"
#include "DTO/util/PMSquareReader.h"
#include "DTO/widget/DTOPageNavigationItem.h"
#include "Viewer/assets/AnimationHelper.h"
#include "Viewer/book/Page.h"
#include "engine/picture/ImagePreloader.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "format/BrokerResolver.h"
#include "utility/Files.h"

#include <algorithm>
#include <iterator>
#include <set>

namespace pagemoor {

namespace {

/// Returns the image files of animations. `BookExport::getImageFiles` does not find them, because the book
/// does not contain their names. It only contains a name pattern such as "run_%d.png", or the name of a file
/// that lists the images.
Strings getAnimationImages(DTOPage& page) {
    Strings found, formats;
    for (auto* action : page.findByType<DTOActionAnimation>())
        formats.push_back(action->getImagesNameFormat());
    for (auto* touch : page.findByType<DTOAnimateWhileTouched>())
        formats.insert(formats.end(),
                       {touch->getFramesStart(), touch->getFramesTouched(), touch->getFramesFinish()});
    for (const std::string& format : formats)
        std::ranges::move(AnimationHelper::findFilesWithNameFormat(format), std::back_inserter(found));
    for (auto* strip : page.findByType<DTOAnimateByTranslation>()) {
        const std::string list = resolveBookPath(strip->getFilePMSquare());
        if (strip->getUseAnimateWithSpriteSheets() || !engine::files::exists(list)) continue;
        const SquareFile file(list, 1);
        for (int square = 0; square < file.getNumberOfSquaresPerFrame(); ++square)
            if (const auto* frames = file.getFrameMap(square))
                for (const auto& [_, frame] : *frames)
                    found.push_back(resolveBookPath(strip->getSpriteFolderPath() + frame.name));
    }
    return found;
}

/// Returns the paths of all image files of a page. The image files of sprite sheets come first. The function
/// assumes that each of them has the same name as its sheet, which is usually true.
Strings getPageImages(DTOPage& page) {
    Strings found;
    for (auto* sheet : page.findByType<DTOSpriteSheet>()) {
        const std::string path = resolveBookPath(sheet->getFilePath());
        if (PMLanguage::isElementForLanguage(sheet->getLanguage(), RunningBook::shared().getLanguage()))
            found.push_back(path.substr(0, path.rfind('.')) + ".png");
    }
    // Find the path of each image only once, because this is slow and many items show the same image.
    std::set<std::string> known;
    for (const std::string& name : BookExport::getImageFiles(page))
        if (known.insert(name).second) found.push_back(resolveBookPath(name));
    std::ranges::move(getAnimationImages(page), std::back_inserter(found));
    return found;
}

/// Returns the images that must be loaded when the reader turns to this page.
Strings getImagesToLoad(Book& book, int index) {
    // When the reader turns to another page, the images of the current page are removed from memory, except
    // those of the template pages. If the other page uses the same images, it must load them again. They are
    // therefore part of the result, even if they are in memory now.
    const bool itself = index == book.getCurrentPageIndex();
    Strings found;
    if (auto page = book.getDTO()->getDtoPage(index))
        for (std::string& path : getPageImages(*page))
            if (!engine::TextureCache::shared().find(path) || (!itself && !book.keepsImageLoaded(path)))
                found.push_back(std::move(path));
    return found;
}

/// Returns the pages whose images may be needed next: the current page, the next one, the previous one, and
/// the targets of links on the page. The number is limited, because a page may have hundreds of links, and
/// the memory is only sufficient for the images of a few pages. The images of other pages are loaded when the
/// reader touches the link.
std::vector<int> getReachablePages(DTOPage& page, const Book& book) {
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

/// Returns the images that were in memory when the last store page had finished its preloading. They are
/// loaded in advance because the reader will return to the store.
Strings& getStoreImages() {
    static Strings pictures;
    return pictures;
}

/// A book file that was loaded in advance, before the reader opens the book.
struct PreloadedBook {
    std::string file;
    std::int64_t modificationTime = 0;
    Ptr<DTOProduct> record;
};

PreloadedBook& getPreloadedBook() {
    static PreloadedBook book;
    return book;
}

void rememberStoreImages() {
    getStoreImages().clear();
    for (const auto& [path, texture] : engine::TextureCache::shared().getTextures())
        getStoreImages().push_back(path);
}

} // namespace

void preloadReachablePages(Page& page) {
    getPreloadedBook() = {};
    auto neighbours = getReachablePages(*page.getDTO(), page.getBook());
    page.schedule(
        "lookAhead", 0, [&page, neighbours, wanted = Strings(), next = std::size_t(0)](float) mutable {
            auto& pictures = engine::ImagePreloader::shared();
            Book& book = page.getBook();
            if (next < neighbours.size()) {
                std::ranges::move(getImagesToLoad(book, neighbours[next++]), std::back_inserter(wanted));
                return;
            }
            if (next++ == neighbours.size()) {
                if (!book.isStoreFront())
                    wanted.insert(wanted.end(), getStoreImages().begin(), getStoreImages().end());
                pictures.preload(std::move(wanted));
            }
            if (pictures.isReading()) return;
            if (book.isStoreFront()) rememberStoreImages();
            page.unschedule("lookAhead");
        });
}

void preloadLinkedPage(Page& page, int pageIndex) {
    engine::ImagePreloader::shared().preloadBeforeOthers(getImagesToLoad(page.getBook(), pageIndex));
}

void preloadBook(const std::string& bookFile) {
    BookErrorLog::shared(); // creates the log, so that errors in the book are reported now
    const auto book = readBook(bookFile);
    if (!book) return;
    preloadFirstPage(*book, bookFile);
    const std::string file = engine::files::getFullPath(bookFile);
    getPreloadedBook() = {file, kiv::util::getLastChangeTime(file), book};
}

bool preloadFirstPage(DTOProduct& book, const std::string& bookFile) {
    // The file names in a book are relative to the folder of the book, so select this folder during the
    // search. Also replace the folder for files that the reader has created, because the current one belongs
    // to another book.
    const std::string folder = bookFile.substr(0, bookFile.rfind('/') + 1);
    const std::string openFolder = getBookFolder(), openReaders = setReaderFilesFolder(folder);
    setBookFolder(folder);
    const auto pages = book.getPages();
    auto first = pages.empty() ? nullptr : pages.front();
    for (int i = 0; !first && i < book.getPagesSize(); ++i) first = book.loadPageFromFile(i);
    if (first) engine::ImagePreloader::shared().preload(getPageImages(*first));
    setBookFolder(openFolder);
    setReaderFilesFolder(openReaders);
    return first != nullptr;
}

Ptr<DTOProduct> readBook(const std::string& bookFile) {
    const std::string file = engine::files::getFullPath(bookFile);
    const auto [known, changed, book] = std::exchange(getPreloadedBook(), {});
    return book && known == file && changed == kiv::util::getLastChangeTime(file)
               ? book
               : BrokerResolver::Load(bookFile);
}

void preloadStoreImages() { engine::ImagePreloader::shared().preload(getStoreImages()); }

void discardPreloadedData() {
    engine::ImagePreloader::shared().clear();
    getPreloadedBook() = {};
}

} // namespace pagemoor
