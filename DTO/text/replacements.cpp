#include "DTO/text/DTOText.h"

/// Texts that a page designer makes of others.
namespace pagemoor {

DTOText::DTOText(const DTOText* text) {
    takePlaceOf(*text);
    takePartsOf(*text);
    const RecordClass& common = DTOText::recordClass();
    takeFields(*text, common, common.getLevels().back().firstField);
    setOnlySpaceAsDelimiter(false); // GIVEN
}

} // namespace pagemoor
