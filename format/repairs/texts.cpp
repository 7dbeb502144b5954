#include "DTO/text.h"

#include "DTO/item/DTOShape.h"
#include "DTO/motion/DTOTouchMove.h"
#include "DTO/physics/DTOBehavior.h"
#include "format/repairs/Repairs.h"

namespace pagemoor {

namespace {

/// The look of the words stood in the text itself, among what it has as an item. Fingers touch the words, and
/// bodies are theirs; the place, the turn and the like are the text's.
Ptr<DTOTextWord> readWords(DTOText& text, Reading& in) {
    auto words = in.reader.createPart<DTOTextWord, DTOPageItem>(in.node, &text);
    if (auto shape = text.getDtoShape()) words->setDtoShape(shape->copy());
    if (auto touch = text.getDtoTouchMove()) words->setDtoTouchMove(touch->copy());
    if (auto body = text.getBehavior()) words->setBehavior(body->copy());
    if (!in.format().current) { // GIVEN: the text scales them, and they once more themselves
        words->setScale_X(text.getScale_X());
        words->setScale_Y(text.getScale_Y());
    }
    return words;
}

void completeText(DTOText& text, Reading& in) {
    if (!text.getDtoTextWord()) text.setDtoTextWord(readWords(text, in));
    auto word = text.getDtoTextWord();
    if (!in.format().current || word->getId() == text.getId()) word->setRandomId();
    if (word->getFontForText().empty()) word->setFontForText(text.getFontForText());
    // Tools wrote down for the words what their text follows. They would all lie on one spot.
    if (word->getReferenceItemId() == text.getReferenceItemId()) word->setReferenceItemId("");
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
