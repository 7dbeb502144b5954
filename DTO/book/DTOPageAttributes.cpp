/*
 * Adds a sprite sheet to the page by wrapping its path in a new record, without checking for
 * duplicates.
 */
#include "DTO/book/DTOPageAttributes.h"

#include "DTO/book/DTOSpriteSheet.h"

namespace pagemoor {

using kiv::util::make;

void DTOPageAttributes::addSpriteSheet(const std::string& path) {
    auto sheet = make<DTOSpriteSheet>();
    sheet->setFilePath(path);
    fieldSpriteSheets.push_back(sheet);
}

} // namespace pagemoor
