/*
 * Reads translations from XML and adds them to the book as copies of their original texts. The
 * parser calls startElement, textHandler and endElement as it meets the elements, and what they
 * share is kept in `page`, `original`, `translation` and `currentTag`. An "index" selects the
 * page, a "text-name" selects the original on it, and "new-text" creates the copy that the
 * elements inside it fill. The elements must therefore come in that order.
 */
#include "DTO/editing/TextImporter.h"

#include "DTO/book/DTOFontDefinition.h"
#include "DTO/book/DTOPage.h"
#include "DTO/util/PMEventController.h"
#include "engine/system/Files.h"
#include "utility/Log.h"
#include "utility/Numbers.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

namespace {
constexpr const char* firstLanguage = "EN-US";
}

bool TextImporter::importTexts(const std::string& path) {
    if (!book) return false;
    auto document = engine::files::read(path);
    if (!document)
        kiv::util::log::Log::WriteError("The file with the texts to import cannot be read: " + path);
    return document && engine::readXml(*document, *this);
}

void TextImporter::startElement(const std::string& name, const Attributes&) {
    currentTag = name;
    // If no original is selected, no copy is made. `translation` then stays null, and textHandler
    // ignores the values inside the element.
    if (name == "new-text" && original) createTranslation();
}

void TextImporter::createTranslation() {
    // With `true`, the copy is also placed after the original in its page or container.
    translation = kiv::util::cast<DTOText>(original->clone(true));
    translation->afterCopy(false);
    page->setNeedToBeSaved(true);
    if (original->getLanguage() == firstLanguage) return;
    // The original text is in English. Without a language, it would also be shown to the readers of its
    // translations.
    original->setLanguage(firstLanguage);
    PMEventController::EmitPageItemModified(original);
}

void TextImporter::textHandler(std::string_view text) {
    std::string value(text);
    if (currentTag == "index")
        selectPage(kiv::util::toInt(text));
    else if (currentTag == "text-name")
        selectText(value);
    else if (translation)
        setTranslationValue(value);
}

void TextImporter::selectPage(int index) {
    if (auto found = book->getDtoPage(index)) page = found;
}

void TextImporter::selectText(const std::string& name) {
    if (page) original = dynamic_cast<DTOText*>(page->findByName(name));
}

void TextImporter::setTranslationValue(const std::string& value) {
    auto* narrated = dynamic_cast<DTOTextWithNarration*>(translation.get());
    if (currentTag == "language") {
        translation->setLanguage(value);
        // The language keeps the names apart: a copy named "Title" becomes "Title FR-FR".
        translation->setName(translation->getName() + " " + value);
    } else if (currentTag == "content") {
        translation->setText(value);
    } else if (currentTag == "sync" && narrated) {
        narrated->setWordsTimeLength(PMStringUtil::ParseVectorOfFloats(value, ';'));
    } else if (currentTag == "file" && narrated) {
        narrated->setNarrationFilePath(value);
    } else if (currentTag == "font") {
        // An unknown font name leaves the font as it is.
        if (auto font = book->getFontDefinitionByName(value)) translation->setFontForText(font->getId());
    }
}

void TextImporter::endElement(const std::string& name) {
    if (name == "new-text" && translation)
        PMEventController::EmitPageItemAdded(std::exchange(translation, nullptr));
    // selectPage keeps the old page if an index is unknown. Without this reset, the texts of such
    // a page would be looked up on the previous one.
    if (name == "page") page = nullptr, original = nullptr;
    currentTag.clear();
}

} // namespace pagemoor
