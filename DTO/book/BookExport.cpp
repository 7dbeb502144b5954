/*
 * Gathers the image names that a book's records mention and sorts out which of them may share a
 * sprite sheet. One recursive walk over the fields of a record supplies every list of record
 * images; the Remove functions then subtract names from such a list by plain text comparison. Two
 * further functions drop the old sprite sheets of a page and of its blocks, and the rest take
 * paths apart or look up the texture of a sheet or font.
 */
#include "DTO/book/BookExport.h"

#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOSprite.h"
#include "DTO/media/DTOSerialetItem.h"
#include "DTO/util/FilePath.h"
#include "DTO/widget/DTOSimpleButton.h"
#include "engine/picture/SpriteSheetFile.h"
#include "utility/Files.h"

#include <algorithm>
#include <filesystem>

namespace pagemoor {

namespace {

// The comparison is case-sensitive, so "fox.png" counts and "fox.PNG" does not.
bool isImageFile(const std::string& text) {
    constexpr std::string_view kinds[] = {".png", ".jpg", ".jpeg"};
    return std::ranges::any_of(kinds, [&](auto kind) { return text.ends_with(kind); });
}

bool isFrameNamePattern(const std::string& name) {
    return name.find("%d") != name.npos || name.find("%D") != name.npos;
}

// Visits the record's own fields first, then its children. Only fields that hold a single text are
// looked at. A name that several records use is added once for each use, so the result can contain
// duplicates.
void collectImageFiles(const DTO& record, Strings& found) {
    for (const Field* field : record.getClass().getFields()) {
        auto* text = std::get_if<Slot<std::string>>(&field->memberVariable);
        if (text && isImageFile(record.*text->member) && !isFrameNamePattern(record.*text->member))
            found.push_back(record.*text->member);
    }
    for (const DTO* child : record.getChildren()) collectImageFiles(*child, found);
}

// Removes every occurrence of a name and keeps the order of the rest.
Strings removeFiles(Strings files, const Strings& others) {
    std::erase_if(files, [&](auto& file) { return std::ranges::find(others, file) != others.end(); });
    return files;
}

/// Returns the position of the last "/", or of the last "\" if there is no "/". Some book authors work on
/// systems that use "\".
std::size_t findLastSeparator(const std::string& path) {
    // A "/" wins even if a "\" comes later: in "art/a\b.png" the file name is "a\b.png".
    std::size_t slash = path.rfind('/');
    return slash == path.npos ? path.rfind('\\') : slash;
}

} // namespace

Strings BookExport::getImageFiles(const DTO& record) {
    Strings found;
    collectImageFiles(record, found);
    return found;
}

Strings BookExport::getImageFiles(const DTO& record, DTOProduct& book) {
    return RemoveSpriteWithMutableTexture(getImageFiles(record), book);
}

// Names decide, not sprites: an image that an ordinary sprite shares with an excluded one is
// removed too.
Strings BookExport::RemoveSpriteWithMutableTexture(Strings files, DTOProduct& book) {
    Strings apart;
    for (auto* sprite : book.findByType<DTOSprite>())
        if (sprite->getHasMutableTexture() || sprite->getExcludeFromSpritesheet())
            collectImageFiles(*sprite, apart);
    return removeFiles(std::move(files), apart);
}

Strings BookExport::RemoveNavigationPagesOfBook(Strings files, const DTOProduct& book) {
    Strings buttons;
    for (const auto& button : {book.getBackPageButton(), book.getNextPageButton()})
        if (button) collectImageFiles(*button, buttons);
    return removeFiles(std::move(files), buttons);
}

void BookExport::removeAlreadyAddedToSpritesheetImages(Strings& images, const Strings& added) {
    for (const auto& file : added)
        if (auto place = std::ranges::find(images, file); place != images.end()) images.erase(place);
}

Strings BookExport::addAuxPlists(Strings files, const std::string& bookFile) {
    const std::string folder = FilePath::getRelativeFilePathForAuxFiles(GetFileNameFromPath(bookFile), "");
    Strings lists;
    std::error_code error;
    // The error code turns a missing folder into an empty listing instead of an exception. The
    // names are stored relative to the folder of the book file.
    for (const auto& entry : std::filesystem::directory_iterator(GetDirFromPath(bookFile) + folder, error))
        lists.push_back(folder + entry.path().filename().string());
    // The order of a directory listing is unspecified; sorting gives the same result on every
    // system.
    std::ranges::sort(lists);
    files.insert(files.end(), lists.begin(), lists.end());
    return files;
}

void BookExport::addPageSpritesheets(DTOProduct& book, int pageIndex) {
    const auto pages = book.getPages();
    if (pageIndex < 0 || pageIndex >= int(pages.size())) return;
    const auto& page = pages[std::size_t(pageIndex)];
    page->clearSpriteSheets();
    page->setNeedToBeSaved(true);
}

void BookExport::addSerialetSpritesheetsIfExistent(DTOProduct& book, int pageIndex, Strings& images) {
    const auto pages = book.getPages();
    if (pageIndex < 0 || pageIndex >= int(pages.size())) return;
    for (auto* episode : pages[std::size_t(pageIndex)]->findByType<DTOSerialetItem>())
        for (const auto& item : episode->getItems())
            if (auto block = kiv::util::cast<DTOPageItemContainer>(item)) {
                block->setSpriteSheets({});
                // Each use in the block takes one entry out of the list: if the block names
                // "fox.png" twice and the page list holds it three times, one entry stays for the
                // page.
                removeAlreadyAddedToSpritesheetImages(images, getImageFiles(*block, book));
            }
}

std::string BookExport::GetDirFromPath(const std::string& path) {
    std::size_t end = findLastSeparator(path);
    return end == path.npos ? "" : path.substr(0, end) + "/";
}

std::string BookExport::GetFileNameFromPath(const std::string& path) {
    return path.substr(findLastSeparator(path) + 1); // npos + 1 is 0 if the path has no separator
}

std::string BookExport::GetImageFileInSpriteSheetPlist(const std::string& folder, const std::string& file) {
    auto sheet = engine::SpriteSheetFile::read(folder + file);
    return sheet ? sheet->textureFileName : "";
}

std::string BookExport::getPNGPathFromFNT(const std::string& path) {
    // An unreadable file counts as an empty text, in which the key is not found, so the result is
    // empty as well.
    const std::string font = kiv::util::readFile(path).value_or("");
    constexpr std::string_view key = "file=\"";
    std::size_t begin = font.find(key);
    if (begin == font.npos) return {};
    // In `page id=0 file="fox.png"` the key is found at 10, so the name begins at 16 and ends
    // before the quote at 23.
    begin += key.size();
    std::size_t end = font.find('"', begin);
    return end == font.npos ? "" : font.substr(begin, end - begin);
}

} // namespace pagemoor
