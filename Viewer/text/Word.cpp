#include "Viewer/text/Word.h"

#include "DTO/util/BookFolder.h"
#include "Viewer/book/Page.h"
#include "Viewer/text/Text.h"
#include "engine/system/Files.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::log::Log;

namespace {

constexpr int labelDepth = 1000;

std::shared_ptr<FontDefinition> getFontDefinition(const Book& book, int index) {
    const auto& fonts = book.getFontDefinitions();
    return index >= 0 && index < int(fonts.size()) ? fonts[index] : nullptr;
}

/// Returns whether `name` looks like the name of a font file, and not like the id of a font.
bool isFontFile(const std::string& name) {
    return name.find('.') != name.npos || (!name.empty() && engine::files::exists(resolveBookPath(name)));
}

/// Logs that the words have no font. The "Text Word" can have a font of its own. This font only matters if
/// the text itself has a font file. Otherwise, the id in the text is wrong.
void reportMissingFont(const std::string& fontOfText, const std::string& fontOfWords) {
    const bool isWordWrong = isFontFile(fontOfText);
    const std::string& name = isWordWrong ? fontOfWords : fontOfText;
    if (name.empty())
        Log::WriteError("This text has no font. Enter the \"Id\" of a font in \"Font For Text\"");
    else
        Log::WriteError("The font \"" + name +
                        "\" does not exist. Enter the \"Id\" of a font, or the name of a bitmap font (.fnt), "
                        "in \"Font For Text\"" +
                        (isWordWrong ? " of the \"Text Word\"" : ""));
}

} // namespace

Word::Word(Page& page, Text& text, Ptr<DTOWord> record) : PageItem(page, record), owner(&text) {
    setVisible(true); // a word is hidden only together with its text
    setPosition({0, 0});
    if (record->getFontScale() > 0) wordScale = record->getFontScale();
}

bool Word::getActive() { return owner && owner.get()->getActive(); }

TextWord::TextWord(Page& page, Text& owner, Ptr<DTOTextWord> record, const FontByWord& word)
    : Word(page, owner, record), font(getFontDefinition(page.getBook(), word.fontIndex)), text(word.text),
      delimiter(word.isDelimiter) {
    const auto face = getFace();
    if (font) wordScale = face.getScale(), baselineOffset = face.offsetY;
    if (font || isFontFile(face.file))
        label = addLabel(face);
    else
        reportMissingFont(owner.getDTOAs<DTOText>()->getFontForText(), face.file);
    if (label) Node::setColor(originalColor = label->getColor());
    setContentSize(label ? label->getContentSize() * wordScale : Size());
}

FontDefinition::Typeface TextWord::createTypefaceFromFile(const std::string& file) {
    FontDefinition::Typeface face;
    face.file = file;
    face.fileExtension = ".fnt";
    return face;
}

FontDefinition::Typeface TextWord::getFace() const {
    return font ? font->mainTypeface : createTypefaceFromFile(getDTOAs<DTOTextWord>()->getFontForText());
}

float TextWord::getSpaceWidthWithFont() const {
    auto blank = getFace().createLabel(" ");
    return blank ? blank->getContentSize().width * wordScale : 0;
}

Ptr<engine::Label> TextWord::addLabel(const FontDefinition::Typeface& face) {
    auto added = face.createLabel(text);
    if (!added) return nullptr;
    added->setScale(wordScale);
    addChild(added, labelDepth);
    return added;
}

void TextWord::setColor(Color3 color) {
    Word::setColor(color);
    if (label) label->setColor(color); // the labels that appear after the reading keep their colours
}

} // namespace pagemoor
