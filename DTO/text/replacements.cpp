#include "DTO/text/DTOText.h"

/// Functions for page designers that convert one kind of text into another.
namespace pagemoor {

DTOText::DTOText(const DTOText* text) {
    takePlaceOf(*text);
    takePartsOf(*text);
    const RecordClass& common = DTOText::recordClass();
    takeFields(*text, common, common.getLevels().back().firstField);
    // Compatibility: page designers expect that a converted text is divided at hyphens too, and not only at
    // spaces.
    setOnlySpaceAsDelimiter(false);
}

} // namespace pagemoor
