#include "Viewer/text/TextWordWithNarration.h"

#include "DTO/book/ErrorContext.h"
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

std::string removeMarks(std::initializer_list<const char*> marks, std::string word) {
    for (const char* mark : marks) word = PMStringUtil::ReplaceAll(word, mark, "");
    return word;
}

/// Removes quotes, brackets and punctuation before and after a word. An apostrophe inside the word is kept.
std::string removePunctuation(std::string_view word) {
    static constexpr std::string_view marks[] = {
        "\"", "'", "`", "´", "‘", "’", "‚", "‛", "“", "”", "„",      "‟",      "«",      "»",      "‹",
        "›",  "(", ")", "[", "]", "{", "}", "<", ">", ",", ".",      ";",      ":",      "!",      "?",
        "¡",  "¿", "…", "-", "–", "—", "―", "*", "/", "·", "\u0387", "\u00A0", "\u2009", "\u202F", " "};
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

void flashHighlight(engine::Node& highlight) {
    highlight.stopAllActions();
    highlight.setVisible(true);
    highlight.setOpacity(255);
    highlight.runAction(engine::sequence({engine::delay(0.5f), engine::fadeOut(0.3f)}));
}

TextWordWithNarration::TextWordWithNarration(Page& page, TextWithNarration& owner, Ptr<DTOTextWord> record,
                                             const FontByWord& word, const WordSettings& choice)
    : TextWord(page, owner, record, word), soundFolder(choice.soundFolder) {
    // The labels are created in drawing order.
    labelAfterReading =
        addHiddenLabel(font ? font->afterReadingTypeface : createTypefaceFromFile(choice.fontAfterReading));
    if (font) strokeLabel = addHiddenLabel(font->afterReadingStrokeTypeface);
    highlightLabel =
        addHiddenLabel(font ? font->highlightTypeface : createTypefaceFromFile(choice.highlightFont));
}

Ptr<engine::Label> TextWordWithNarration::addHiddenLabel(FontDefinition::Typeface face) {
    if (face.file.empty()) return nullptr;
    // The label covers the normal word, so both must have the same size.
    if (font) face.size = font->mainTypeface.size, face.bitmapFontSize = font->mainTypeface.bitmapFontSize;
    auto label = addLabel(face);
    if (!label) return nullptr;
    if (font && !font->hasColoredLetters) label->setColor(face.color);
    auto text = cast<TextWithNarration>(owner.lock());
    label->setPosition(text->getHighlightOffset());
    label->setVisible(false);
    return label;
}

void TextWordWithNarration::highlight() {
    if (getLabel() && getLabel()->getOpacity() != 0 && highlightLabel) flashHighlight(*highlightLabel);
    if (labelAfterReading) {
        if (getLabel()) getLabel()->setVisible(false);
        labelAfterReading->setVisible(true);
    }
    if (strokeLabel) strokeLabel->setVisible(true);
}

void TextWordWithNarration::onRead() {
    highlight();
    for (const auto& delimiter : followingDelimiters)
        if (delimiter) delimiter.get()->onRead();
}

bool TextWordWithNarration::pageitemOnTouchBegan(Point point) {
    TextWord::pageitemOnTouchBegan(point);
    auto text = cast<TextWithNarration>(owner.lock());
    if (text && text->playsTouchedWords()) {
        highlight();
        const ErrorContext place(*text->getDTO());
        PMAudioManager::sharedInstance().spokenWords.play(findSound(), false);
    }
    getBook().logPageEvent("tap_word", false);
    return true;
}

std::string TextWordWithNarration::findSound() const {
    const auto bare = removePunctuation(getText());
    if (soundFolder.empty() || bare.empty()) return {}; // delimiters have no sound
    // Some names of sound files contain the brackets or single quotes around a word. The name with these
    // marks is tried first, and then the name without them.
    const auto word = removeMarks({",", ".", "!", "?", "¡", "¿", ":", ";", "\""}, getText());
    for (const auto& name :
         {word, FilePath::getMappedASCIIFileName(word), bare, FilePath::getMappedASCIIFileName(bare)})
        for (const auto& spelling : {name, CharEncode::toLower(name), PMStringUtil::ToUpperCase(name)})
            for (std::string_view ending : soundFileTypes)
                if (std::string file =
                        getSoundNameForJava(soundFolder + "/" + spelling + std::string(ending));
                    engine::files::exists(resolveBookPath(file)))
                    return file;
    using kiv::util::log::quoted;
    kiv::util::log::Log::WriteError(
        "The word " + quoted(bare) + " has no sound in the folder " + quoted(soundFolder) +
        kiv::util::getSimilarFileHint(engine::files::getFullPath(resolveBookPath(soundFolder + "/" + bare))));
    return {};
}

} // namespace pagemoor
