#include "DTO/text.h"

#include "DTO/item/DTOShape.h"
#include "format/repairs/Repairs.h"

namespace pagemoor {

namespace {

/// The look of the words stood in the text itself, among what it has as an item. They share but its outline,
/// since fingers touch the words.
Ptr<DTOTextWord> readWords(DTOText& text, Reading& in) {
    auto words = in.reader.createPart<DTOTextWord, DTOPageItem>(in.node, &text);
    if (auto shape = text.getDtoShape()) words->setDtoShape(shape->copy());
    return words;
}

void completeText(DTOText& text, Reading& in) {
    if (!text.getDtoTextWord()) text.setDtoTextWord(readWords(text, in));
    auto word = text.getDtoTextWord();
    if (!in.format().current || word->getId() == text.getId()) word->setRandomId();
    if (word->getFontForText().empty()) word->setFontForText(text.getFontForText());
}

void leaveActions(DTOTextWord& word, Reading&) { word.setInitializeActions(false); }

void readOldIndexes(DTOWordsNarrationFolder& folder, Reading& in) {
    if (folder.getWordIndexes().empty()) folder.setWordIndexes(in.value<Ints>("Word Narration Indexes"));
}

} // namespace

void Repairs::addTexts() {
    after(completeText);
    after(leaveActions);
    after(readOldIndexes);
}

} // namespace pagemoor
