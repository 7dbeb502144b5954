#include "Viewer/assets/FontDefinition.h"

#include "DTO/book/DTOLabelDefinition.h"
#include "DTO/util/BookFolder.h"
#include "utility/Files.h"
#include "utility/Log.h"
#include "utility/Numbers.h"
#include "utility/StringUtil.h"

namespace pagemoor {

namespace {

using kiv::util::StringUtil;
using kiv::util::toInt;

/// Returns the font size, which is the third word of a font file, for example "size=32".
///
/// Compatibility: returns 0 if the font name contains a space. Existing books rely on this, because their
/// texts would otherwise have another size.
int findFontSize(const std::string& file) {
    auto text = file.empty() ? std::nullopt : kiv::util::readFile(resolveBookPath(file));
    if (!text || text->empty()) {
        kiv::util::log::Log::WriteInfo(
            "FontDefinition::findFontSize: Unable to find font size, returning 0.");
        return 0;
    }
    auto pieces = StringUtil::Split(text->substr(0, 2047), ' ');
    auto parts = pieces.size() >= 3 ? StringUtil::Split(pieces[2], '=') : std::vector<std::string>();
    // The size can be negative. It is then the height of the letters instead of the height of the line. The
    // sign is ignored.
    return parts.size() >= 2 ? toInt(parts[1].substr(parts[1].starts_with('-'))) : 0;
}

FontDefinition::Typeface createTypeface(const Ptr<DTOLabelDefinition>& label) {
    FontDefinition::Typeface face;
    if (!label) return face;
    face.file = label->getFontFilePath();
    face.fileExtension = label->getExtension();
    face.size = label->getFontSize();
    face.color = label->getFontColor();
    face.offsetY = label->getFontOffSetY();
    if (face.isBitmap()) {
        face.bitmapFontSize = findFontSize(face.file);
        if (face.size == -1) face.size = face.bitmapFontSize;
    } else if (face.fileExtension == ".ttf") {
        face.file = resolveFont(label->getFamily());
        face.bitmapFontSize = face.size;
    }
    return face;
}

} // namespace

Ptr<engine::Label> FontDefinition::Typeface::createLabel(const std::string& text) const {
    Ptr<engine::Font> font;
    if (isBitmap() && !file.empty()) font = engine::Font::loadBitmapFont(resolveBookPath(file));
    if (fileExtension == ".ttf") font = engine::Font::loadTrueTypeFont(file, float(size));
    auto label = engine::Label::create(text, std::move(font));
    if (!label) return nullptr;
    label->setAnchorPoint({0, 0});
    label->setScale(getScale());
    // The images of bitmap letters already have the right colour.
    if (!isBitmap()) label->setColor(color);
    return label;
}

FontDefinition::FontDefinition(const DTOFontDefinition& record)
    : id(record.getId()), name(record.getFontName()), hasColoredLetters(record.getWasGeneratedByBuilder()),
      mainTypeface(createTypeface(record.getMainFont())),
      highlightTypeface(createTypeface(record.getHighlightFont())),
      afterReadingTypeface(createTypeface(record.getAfterReadingFont())),
      afterReadingStrokeTypeface(createTypeface(record.getStrokeAfterReadingFont())) {}

} // namespace pagemoor
