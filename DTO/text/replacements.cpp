#include "DTO/text/DTOText.h"

/// Functions with which authoring tools convert one kind of text into another.
namespace pagemoor {

DTOText::DTOText(const DTOText* text) {
    copyIdentityAndPosition(*text);
    copyBodyAndShape(*text);
    const RecordClass& common = DTOText::recordClass();
    copyCommonFieldsFrom(*text, common, common.getFieldGroups().back().firstFieldIndex);
    // Compatibility: authoring tools expect that a converted text is divided at hyphens too, and not only at
    // spaces.
    setOnlySpaceAsDelimiter(false);
}

} // namespace pagemoor
