#include "DTO/text/DTOText.h"

/// Functions for page designers that convert one kind of text into another.
namespace pagemoor {

DTOText::DTOText(const DTOText* text) {
    copyIdentityAndPosition(*text);
    copyBodyAndShape(*text);
    const RecordClass& common = DTOText::recordClass();
    copyFields(*text, common, common.getFieldGroups().back().firstField);
    // Compatibility: page designers expect that a converted text is divided at hyphens too, and not only at
    // spaces.
    setOnlySpaceAsDelimiter(false);
}

} // namespace pagemoor
