#include "Viewer/text/TextAndImageWithNarration.h"

#include "Viewer/text/ImageWord.h"

namespace pagemoor {

TextAndImageWithNarration::TextAndImageWithNarration(Page& page, Ptr<DTOTextAndImageWithNarration> record,
                                                     ENarration mode)
    : TextWithNarration(page, record, mode), imageWords(record->getImageWordList()) {}

void TextAndImageWithNarration::updateText(const std::string& text) {
    nextImage = 0;
    TextWithNarration::updateText(text);
}

Ptr<Word> TextAndImageWithNarration::createTextWord(const FontByWord& word) {
    constexpr std::string_view sign = "[img]";
    std::size_t at = word.text.find(sign);
    if (at == std::string::npos || nextImage == imageWords.size())
        return TextWithNarration::createTextWord(word);

    auto createText = [&](std::string text) {
        FontByWord part{std::move(text), word.fontIndex};
        return part.text.empty() ? nullptr
                                 : cast<TextWordWithNarration>(TextWithNarration::createTextWord(part));
    };
    auto before = createText(word.text.substr(0, at)), after = createText(word.text.substr(at + sign.size()));
    return make<ImageWord>(getPage(), *this, imageWords[nextImage++], before, after);
}

} // namespace pagemoor
