#pragma once

#include "DTO/book/DTOProduct.h"

namespace pagemoor {

/// What makers of books ask before they pack one: which pictures it needs, and where these lie.
namespace BookExport {

/// Every picture file that a record and all below it name, in the order of the fields, and without those
/// whose names stand for many, as "walk%d.png".
Strings getImageFiles(const DTO& record);
/// The same, less what must not go into a sheet.
Strings getImageFiles(const DTO& record, DTOProduct& book);
/// Without the pictures that are painted on, or kept out of sheets.
Strings RemoveSpriteWithMutableTexture(Strings files, DTOProduct& book);
/// Without those of the page buttons.
Strings RemoveNavigationPagesOfBook(Strings files, const DTOProduct& book);
/// Takes each added file off the images once.
void removeAlreadyAddedToSpritesheetImages(Strings& images, const Strings& added);
/// With the files that hold the lists of the book.
Strings addAuxPlists(Strings files, const std::string& bookFile);

// --- Before the pictures of a page are packed anew, its sheets go. The pages must be in memory.
void addPageSpritesheets(DTOProduct& book, int pageIndex);
/// The blocks of an episode have sheets of their own, so their pictures leave the images of the page.
void addSerialetSpritesheetsIfExistent(DTOProduct& book, int pageIndex, Strings& images);

/// With a "/" at its end; empty for a plain name.
std::string GetDirFromPath(const std::string& path);
std::string GetFileNameFromPath(const std::string& path);
/// The picture that a sheet or a bitmap font names first. Empty when it names none.
std::string GetImageFileInSpriteSheetPlist(const std::string& folder, const std::string& file);
std::string getPNGPathFromFNT(const std::string& path);

} // namespace BookExport

} // namespace pagemoor
