#include "DTO/text/DTOText.h"

/// Functions for page designers, which are programs for book authors. They convert one kind of text into
/// another.
namespace pagemoor {

DTOText::DTOText(const DTOText* text) {
    copyIdentityAndPosition(*text);
    copyBodyAndShape(*text);
    const RecordClass& common = DTOText::recordClass();
    copyCommonFieldsFrom(*text, common, common.getFieldGroups().back().firstFieldIndex);
    // Compatibility: programs for page design expect that a converted text is divided at hyphens too, and not
    // only at spaces.
    setOnlySpaceAsDelimiter(false);
}

} // namespace pagemoor
