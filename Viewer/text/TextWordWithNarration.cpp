#include "Viewer/text/TextWordWithNarration.h"

#include "DTO/book/BookPlace.h"
#include "DTO/util/BookFolder.h"
#include "DTO/util/FilePath.h"
#include "Viewer/book/Page.h"
#include "Viewer/text/TextWithNarration.h"
#include "engine/system/Files.h"
#include "platform/android/PMAudioManager.h"
#include "utility/CharEncode.h"
#include "utility/Files.h"
#include "utility/Log.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

using kiv::util::CharEncode;

namespace {

std::string without(std::initializer_list<const char*> marks, std::string word) {
    for (const char* mark : marks) word = PMStringUtil::ReplaceAll(word, mark, "");
    return word;
}

/// Removes quotes, brackets and punctuation before and after a word. An apostrophe inside the word is kept.
std::string bareWord(std::string_view word) {
    static constexpr std::string_view marks[] = {
        "\"", "'", "`", "´", "‘", "’", "‚", "‛", "“", "”", "„",      "‟",      "«", "»",
        "‹",  "›", "(", ")", "[", "]", "{", "}", "<", ">", ",",      ".",      ";", ":",
        "!",  "?", "¡", "¿", "…", "-", "–", "—", "*", "/", "\u00A0", "\u202F", " "};
    for (bool found = true; found;) {
        found = false;
        for (std::string_view mark : marks) {
            if (word.starts_with(mark)) word.remove_prefix(mark.size()), found = true;
            if (word.ends_with(mark)) word.remove_suffix(mark.size()), found = true;
        }
    }
    return PMStringUtil::ReplaceAll(std::string(word), "’", "'");
}

} // namespace

void flash(engine::Node& highlight) {
    highlight.stopAllActions();
    highlight.setVisible(true);
    highlight.setOpacity(255);
    highlight.runAction(engine::sequence({engine::delay(0.5f), engine::fadeOut(0.3f)}));
}

TextWordWithNarration::TextWordWithNarration(Page& page, TextWithNarration& text,
                                             Ptr<DTOTextWord> description, const FontByWord& word,
                                             const Choice& choice)
    : TextWord(page, text, description, word), soundFolder(choice.soundFolder) {
    // The labels are created in drawing order.
    afterReadingLabel = addHiddenLabel(font ? font->afterReading : plainFace(choice.afterReadingFont));
    if (font) strokeLabel = addHiddenLabel(font->strokeAfterReading);
    highlightLabel = addHiddenLabel(font ? font->highlight : plainFace(choice.highlightFont));
}

Ptr<engine::Label> TextWordWithNarration::addHiddenLabel(FontDefinition::Face face) {
    if (face.file.empty()) return nullptr;
    // The label covers the normal word, so both must have the same size.
    if (font) face.size = font->main.size, face.nativeSize = font->main.nativeSize;
    auto label = addLabel(face);
    if (!label) return nullptr;
    if (font && !font->wasGeneratedByBuilder) label->setColor(face.color);
    auto text = cast<TextWithNarration>(owner.lock());
    label->setPosition(text->getHighlightOffset());
    label->setVisible(false);
    return label;
}

void TextWordWithNarration::highlight() {
    if (getLabel() && getLabel()->getOpacity() != 0 && highlightLabel) flash(*highlightLabel);
    if (afterReadingLabel) {
        if (getLabel()) getLabel()->setVisible(false);
        afterReadingLabel->setVisible(true);
    }
    if (strokeLabel) strokeLabel->setVisible(true);
}

void TextWordWithNarration::onRead() {
    highlight();
    for (const auto& delimiter : complementaryTexts)
        if (delimiter) delimiter.get()->onRead();
}

bool TextWordWithNarration::pageitemOnTouchBegan(Point point) {
    TextWord::pageitemOnTouchBegan(point);
    auto text = cast<TextWithNarration>(owner.lock());
    if (text && text->answersTouches()) {
        highlight();
        const BookPlace place(*text->getDTO());
        PMAudioManager::sharedInstance().words.play(findSound(), false);
    }
    getBook().logPageEvent("tap_word", false);
    return true;
}

std::string TextWordWithNarration::findSound() const {
    const auto bare = bareWord(getText());
    if (soundFolder.empty() || bare.empty()) return {}; // delimiters have no sound
    // The names of some sound files contain the quotation marks of the text, but most do not.
    const auto word = without({",", ".", "!", "?", "¡", "¿", ":", ";", "\""}, getText());
    for (const auto& name :
         {word, FilePath::getMappedASCIIFileName(word), bare, FilePath::getMappedASCIIFileName(bare)})
        for (const auto& spelling : {name, CharEncode::toLower(name), PMStringUtil::ToUpperCase(name)})
            for (std::string_view ending : soundEndings)
                if (std::string file = soundName(soundFolder + "/" + spelling + std::string(ending));
                    engine::files::exists(bookPath(file)))
                    return file;
    using kiv::util::log::quoted;
    kiv::util::log::Log::WriteError(
        "No sound for the word " + quoted(bare) + " in " + quoted(soundFolder) +
        kiv::util::hintAtSimilar(engine::files::fullPath(bookPath(soundFolder + "/" + bare))));
    return {};
}

} // namespace pagemoor
