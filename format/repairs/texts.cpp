#include "DTO/text.h"

#include "DTO/item/DTOShape.h"
#include "DTO/motion/DTOTouchMove.h"
#include "DTO/physics/DTOBehavior.h"
#include "format/repairs/Repairs.h"

namespace pagemoor {

namespace {

/// Creates the record for the words of a text. In older books, the font and colour of the words are stored in
/// the record of the text. The words also get the shape, the touch movement and the physics body of the text,
/// because readers touch the words and not the text.
Ptr<DTOTextWord> createTextWord(DTOText& text, RepairContext& in) {
    auto words = in.reader.createFromSharedDictionary<DTOTextWord, DTOPageItem>(in.node, &text);
    if (auto shape = text.getDtoShape()) words->setDtoShape(shape->copy());
    if (auto touch = text.getDtoTouchMove()) words->setDtoTouchMove(touch->copy());
    if (auto body = text.getBehavior()) words->setBehavior(body->copy());
    // Compatibility: words are scaled together with their text. In older books, they are scaled a second time
    // by the same factor.
    if (!in.format().current) {
        words->setScale_X(text.getScale_X());
        words->setScale_Y(text.getScale_Y());
    }
    return words;
}

void completeText(DTOText& text, RepairContext& in) {
    if (!text.getDtoTextWord()) text.setDtoTextWord(createTextWord(text, in));
    auto word = text.getDtoTextWord();
    if (!in.format().current || word->getId() == text.getId()) word->setRandomId();
    if (word->getFontForText().empty()) word->setFontForText(text.getFontForText());
    // A text can follow another item, its reference item. Some tools have copied the id of this item to the
    // words of the text. The copy is removed, because otherwise all words would move to the same position.
    if (word->getReferenceItemId() == text.getReferenceItemId()) word->setReferenceItemId("");
}

void disableInitialActions(DTOTextWord& word, RepairContext&) { word.setInitializeActions(false); }

void readOldWordIndexes(DTOWordsNarrationFolder& folder, RepairContext& in) {
    if (folder.getWordIndexes().empty()) folder.setWordIndexes(in.readValue<Ints>("Word Narration Indexes"));
}

} // namespace

void Repairs::addTextRepairs() {
    addRepairAfterReading(completeText);
    addRepairAfterReading(disableInitialActions);
    addRepairAfterReading(readOldWordIndexes);
}

} // namespace pagemoor
