#pragma once

#include "DTO/book/DTOProduct.h"

namespace pagemoor {

/// Functions for tools that pack a book. They find the image files that the book needs.
namespace BookExport {

/// Returns the names of all image files in the fields of a record and its descendants. Names that stand for
/// several files, such as "walk%d.png", are left out.
Strings getImageFiles(const DTO& record);
/// Returns the image files of a record that may be packed into a sprite sheet.
Strings getImageFiles(const DTO& record, DTOProduct& book);
/// Returns `files` without the images of sprites with "Has Mutable Texture" or "Exclude From Spritesheet".
Strings RemoveSpriteWithMutableTexture(Strings files, DTOProduct& book);
/// Returns `files` without the images of the page buttons.
Strings RemoveNavigationPagesOfBook(Strings files, const DTOProduct& book);
/// Removes each name in `added` from `images`. If `images` contains a name several times, only the first one
/// is removed.
void removeAlreadyAddedToSpritesheetImages(Strings& images, const Strings& added);
/// Returns `files` and the property lists that are stored beside the book file, such as the list of fonts.
Strings addAuxPlists(Strings files, const std::string& bookFile);

// --- Called before the images of a page are packed again. The pages must be in memory.
/// In spite of its name, this function adds nothing: it removes all sprite sheets from the attributes of a
/// page.
void addPageSpritesheets(DTOProduct& book, int pageIndex);
/// In spite of its name, this function adds nothing: it removes the sprite sheets from all blocks in the
/// "Serialet Item" records of a page. It also removes the images of these blocks from `images`, so that they
/// are not packed into the sprite sheet of the page.
void addSerialetSpritesheetsIfExistent(DTOProduct& book, int pageIndex, Strings& images);

/// Returns the folder with a "/" at the end, or an empty text if the path has no folder.
std::string GetDirFromPath(const std::string& path);
std::string GetFileNameFromPath(const std::string& path);
/// Returns the name of the image file that a sprite sheet refers to, or an empty text.
std::string GetImageFileInSpriteSheetPlist(const std::string& folder, const std::string& file);
/// Returns the name of the first image file that a bitmap font refers to, or an empty text.
std::string getPNGPathFromFNT(const std::string& path);

} // namespace BookExport

} // namespace pagemoor
