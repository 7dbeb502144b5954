#include "DTO/text.h"

#include "format/repairs/Repairs.h"

namespace pagemoor {

namespace {

/// The look of the words stood in the text itself.
void completeText(DTOText& text, Reading& in) {
    if (!text.getDtoTextWord()) text.setDtoTextWord(in.reader.createPart<DTOTextWord>(in.node, &text));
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
