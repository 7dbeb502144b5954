/*
 * Splits font names into a face and a bold mark, and fills in the fields of a new bitmap font.
 */
#include "DTO/book/DTOLabelDefinition.h"

#include "utility/GUID.h"
#include "utility/StringUtil.h"

namespace pagemoor {

using kiv::util::StringUtil;

std::pair<std::string, bool> DTOLabelDefinition::breakdownFontName(std::string_view name) {
    std::string face = StringUtil::RemoveSpacesAndHifen(name);
    for (const char* weight : {"Regular", "regular"}) face = StringUtil::Replace(face, weight, "");
    // Measured after "Regular" is gone, so only "Bold" can shorten the text further: "Open
    // Sans-Bold" becomes "OpenSansBold" with 12 characters, then "OpenSans" with 8, which gives
    // true.
    const std::size_t length = face.size();
    for (const char* weight : {"Bold", "bold"}) face = StringUtil::Replace(face, weight, "");
    return {face, face.size() < length};
}

void DTOLabelDefinition::createFont(const std::string& name, const std::string& family, int size,
                                    Color3 color, Color3 strokeColor, float strokeWidth,
                                    const std::string& ttfDefinition) {
    // The file id must be set first, and the extension before the path, because the path is built
    // from both.
    setFileId(kiv::util::GUID::newUUID());
    setName(name);
    setFamily(family);
    setFontSize(size);
    setFontColor(color);
    setStrokeColor(strokeColor);
    setStrokeWidth(strokeWidth);
    setTtfDefinition(ttfDefinition);
    setExtension(".fnt");
    setFontFilePath("font/" + getFileId() + getExtension());
}

} // namespace pagemoor
