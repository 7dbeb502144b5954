/*
 * Completes books, pages, fonts and text dictionaries while they are read, so that files of
 * different format versions end up as the same kinds of records. `addBookRepairs` registers each
 * function for the record class in its first parameter, and the flags of the `BookFormat` decide
 * which conversions apply. Most functions run after the fields of their record are read and fill
 * only what is still missing. `completeBook` and `completePage` call the larger steps in a fixed
 * order, because later steps use records that earlier ones have created.
 */
#include "DTO/book.h"

#include "DTO/action/DTOActionStartNarration.h"
#include "DTO/game/DTOConnectDotsItem.h"
#include "DTO/game/DTOGeniusGame.h"
#include "DTO/game/DTOMemoryGame.h"
#include "DTO/game/DTOQuiz.h"
#include "DTO/game/DTOQuizQuestion.h"
#include "DTO/item/DTOBaseButton.h"
#include "DTO/motion/DTOConnectDots.h"
#include "DTO/text/DTOTextDictionary.h"
#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/text/DTOTextWithNarration.h"
#include "format/repairs/Repairs.h"

#include <unordered_map>

namespace pagemoor {

using kiv::util::cast;
using kiv::util::make;

namespace {

/// Reads the lists of pages, fonts and variables from the book file. In the newest version, these lists are
/// stored in separate files.
void readListsFromBookFile(DTOProduct& book, RepairContext& in) {
    // The lists must exist before the entries are added below, and they remain, possibly empty, if
    // the file has none.
    if (!book.getFilePathsPages()) book.setFilePathsPages(make<DTOFilePathPageList>());
    if (!book.getFontDefinitionsArray()) book.setFontDefinitionsArray(make<DTOFontDefinitionList>());
    if (!book.getVariables()) book.setVariables(make<DTOVariableList>());

    for (auto& page : in.readRecords<DTOFilePathPage>("Pages File Paths", "File Path Page", book))
        book.getFilePathsPages()->addToFilePathsPages(page);
    // The same key can also hold a single text with ";" between the paths, so "a;b" adds two
    // pages.
    if (in.node.isString("Pages File Paths"))
        for (const auto& path : in.readValue<Strings>("Pages File Paths")) book.addToFilePathsPages(path);
    for (auto& font : in.readRecords<DTOFontDefinition>("Font Definitions", "Font Definition", book))
        book.addToFontDefinitionsArray(font);
    for (auto& variable : in.readRecords<DTOVariable>("Variable List", "Variable", book))
        book.getVariables()->addToVariables(variable);
}

void readVariableNames(DTOProduct& book, RepairContext& in) {
    // Variables that were already read take precedence over the plain names.
    if (!book.getVariableList().empty()) return;
    std::vector<Ptr<DTOVariable>> variables;
    for (const auto& name : in.readValue<Strings>("Variables")) {
        auto variable = make<DTOVariable>();
        // The old key stores names only, so "score;lives" gives two variables, each with its name
        // as its id as well.
        variable->setIdAndName(name, name);
        variable->setIsPersistent(true);
        variables.push_back(variable);
    }
    if (!variables.empty()) book.setVariablesToList(variables);
}

/// Sets the anchor point of buttons and texts to their lower left corner, because the first version of the
/// format ignored their anchor keys.
void resetAnchors(DTOProduct& book) {
    for (auto* item : book.findByType<DTOPageItem>()) {
        // Items that belong directly to the book keep their anchors. Only those on pages or inside
        // other records are changed.
        bool onBook = item->getParentDTO() == &book;
        if (onBook || !(item->isInstanceOf<DTOBaseButton>() || item->isInstanceOf<DTOText>())) continue;
        item->setAnchorX(0);
        item->setAnchorY(0);
    }
}

void completeBook(DTOProduct& book, RepairContext& in) {
    const BookFormat& format = in.format();
    if (format.hasListsAsArrays) readListsFromBookFile(book, in);
    // If the format knows both keys, the array "Variable List" wins over the plain names, even if
    // it is empty.
    if (format.hasVariableNameList && !(format.hasListsAsArrays && in.node.getArray("Variable List")))
        readVariableNames(book, in);
    if (!book.getTextDictionary()) book.setTextDictionary(make<DTOTextDictionary>());
    book.addMissingPageButtons();
    if (book.getResolutionPolicies().empty()) {
        book.setResolutionPolicies(DTOResolutions::getResolutionPolicies());
        book.setOk();
    }
    book.setPageItemSelectedId("");
    if (format.ignoresTextAnchors) resetAnchors(book);
}

void readOldFontKeys(DTOFontDefinition& font, RepairContext& in) {
    // Builds one label from the old keys that start with `name`, such as "Font File Path", "Font
    // Size" and "Font Color". The offset key is passed separately because it does not always
    // follow this pattern: "Font After Reading" goes with "Font After Offset Y". Without a file
    // path there is no label, and the other keys are not looked at.
    auto label = [&](const std::string& name, const std::string& offsetKey) -> Ptr<DTOLabelDefinition> {
        std::string path = in.readText(name + " File Path");
        if (path.empty()) return nullptr;
        auto made = make<DTOLabelDefinition>();
        made->setFontFilePath(path);
        made->setFontSize(in.readValue(name + " Size", -1));
        made->setFontColor(in.readValue(name + " Color", Color3{0, 0, 0}));
        made->setFontOffSetY(in.readValue(offsetKey, 0.0f));
        return made;
    };
    // The old keys are read only for labels that the newer keys have not already filled.
    if (!font.getMainFont()) font.setMainFont(label("Font", "Font Offset Y"));
    if (!font.getHighlightFont()) font.setHighlightFont(label("Font Highlight", "Font Highlight Offset Y"));
    if (!font.getAfterReadingFont())
        font.setAfterReadingFont(label("Font After Reading", "Font After Offset Y"));
    if (!font.getStrokeAfterReadingFont())
        font.setStrokeAfterReadingFont(label("Stroke After Reading", "Stroke After Offset Y"));
}

/// Marks "Enable Single Narration" as a known key. Otherwise the key would be reported as unknown, because
/// unknown keys are reported before `completePage` reads this key.
void registerNarrationKey(DTOPageAttributes&, RepairContext& in) {
    // The result of `has` is not needed. The call matters because it marks the key as read.
    if (in.format().hasNarrationSetting) in.has("Enable Single Narration");
}

void readSpriteSheetPaths(DTOPageAttributes& attributes, RepairContext& in) {
    Strings paths;
    // Only plain texts are collected here. If there are none, the sheets that were read as records
    // stay. A single path is enough to replace all of them.
    for (PlistNode element : in.node.getArray("Sprite Sheets"))
        if (element.isString()) values::read(element, paths.emplace_back());
    if (paths.empty()) return;
    attributes.clearSpriteSheets();
    for (const auto& path : paths) attributes.addSpriteSheet(path);
    for (const auto& sheet : attributes.getSpriteSheets()) sheet->setParentDTO(&attributes);
}

/// Moves a text from the page into the game that refers to it by its id.
void moveTextIntoGame(DTOPage& page, const std::string& id, const Ptr<DTOText>& currentText,
                      const std::function<void(const Ptr<DTOText>&)>& setText) {
    // A text that the game already contains is never replaced. The id is cleared only by
    // `setText`, so an id that leads to no text stays in the game.
    if (id.empty() || currentText) return;
    // The cast gives null if the id belongs to a record of another class. The `Ptr` keeps the text
    // alive after it is removed from its parent and until the game holds it.
    Ptr<DTOText> text = dynamic_cast<DTOText*>(page.find(id));
    if (!text) return;
    text->removeFromParent();
    setText(text);
}

void moveTextsIntoGames(DTOPage& page) {
    for (auto& item : page.getItems()) {
        if (auto quiz = cast<DTOQuiz>(item)) {
            // A question without its own number text gets a copy of the question text. It must be
            // a copy, so that the two can be changed separately.
            for (auto& question : quiz->getQuestions())
                if (!question->getNumberText() && question->getQuestion())
                    question->setNumberText(question->getQuestion()->copy());
            moveTextIntoGame(page, quiz->getTextWithNumberOfCorrectAnswersId(),
                             quiz->getTextWithNumberOfCorrectAnswers(), [&](auto& text) {
                                 quiz->setTextWithNumberOfCorrectAnswers(text);
                                 quiz->setTextWithNumberOfCorrectAnswersId("");
                             });
        } else if (auto memory = cast<DTOMemoryGame>(item)) {
            moveTextIntoGame(page, memory->getTimeTextId(), memory->getTimeText(), [&](auto& text) {
                memory->setTimeText(text);
                memory->setTimeTextId("");
            });
            moveTextIntoGame(page, memory->getMovesTextId(), memory->getMovesText(), [&](auto& text) {
                memory->setMovesText(text);
                memory->setMovesTextId("");
            });
        } else if (auto genius = cast<DTOGeniusGame>(item)) {
            moveTextIntoGame(page, genius->getRoundTextId(), genius->getRoundText(), [&](auto& text) {
                genius->setRoundText(text);
                genius->setRoundTextId("");
            });
            moveTextIntoGame(page, genius->getScoreTextId(), genius->getScoreText(), [&](auto& text) {
                genius->setScoreText(text);
                genius->setScoreTextId("");
            });
        }
    }
}

/// Adds actions that start the narrated texts when the page is entered. Texts inside containers are ignored.
void addNarrationActions(DTOPage& page) {
    std::unordered_map<std::string, DTO*> records;
    // If several records share an id, `try_emplace` keeps the first one. The map is complete
    // before the new actions are added, so it never leads to one of them.
    for (DTO* record : page.getAllChildren()) records.try_emplace(record->getId(), record);
    for (auto& item : page.getItems()) {
        if (!item->isInstanceOf<DTOTextWithNarration>()) continue;
        auto start = make<DTOActionStartNarration>();
        item->addToDtoActionList(start);
        // If the id leads to an action on this page, that action stays and also starts the
        // narration. If it leads to nothing or to a record that is not an action, the text gets
        // the new action as its enter action. Two texts with the same enter action both add their
        // narration to it.
        const auto found = records.find(item->getActionOnEnterId());
        if (auto* onEnter = found == records.end() ? nullptr : dynamic_cast<DTOAction*>(found->second))
            onEnter->addToSimultaneousActions(start->getId());
        else
            item->setActionOnEnterId(start->getId());
    }
}

/// Converts sprites that have the motion "Connect Dots" to items of class `DTOConnectDotsItem`.
template <class Owner>
void convertConnectDots(Owner& owner) {
    for (const Ptr<DTOPageItem>& item : owner.getItems()) {
        // Containers are searched for sprites at every depth, and a replacement is made in the
        // container that holds the sprite.
        if (auto container = cast<DTOPageItemContainer>(item)) {
            convertConnectDots(*container);
            continue;
        }
        auto sprite = cast<DTOSprite>(item);
        auto motion = sprite ? sprite->getDtoTouchMove() : nullptr;
        // Sprites that are already of the new class are left alone, so a converted page is not
        // converted again.
        if (motion && motion->isInstanceOf<DTOConnectDots>() && !sprite->isInstanceOf<DTOConnectDotsItem>())
            owner.replaceItem(sprite.get(), make<DTOConnectDotsItem>(*sprite));
    }
}

void completePage(DTOPage& page, RepairContext& in) {
    // The attributes have to exist after this point, because `setBookPageType` uses them without
    // checking for null.
    if (!page.getPageAttributes())
        page.setPageAttributes(in.reader.createFromSharedDictionary<DTOPageAttributes>({}, &page));
    if (in.format().gamesContainTextIds) moveTextsIntoGames(page);
    // Without a transition record, the two types are read from keys of the page itself. A missing
    // key gives an empty type.
    if (!page.getPageTransition()) {
        auto transition = make<DTOScreenShotPageTransition>();
        transition->setForwardTransitionType(in.readText("Forward Transition Type"));
        transition->setBackTransitionType(in.readText("Back Transition Type"));
        page.setPageTransition(transition);
    }
    if (auto attributes = in.node.getDictionary("Page Attributes");
        attributes && in.format().hasNarrationSetting) {
        // Narration is on unless the file turns it off: with attributes but no such key, the
        // actions are added, and with "0" they are not. A page without the dictionary "Page
        // Attributes" gets no actions.
        bool narrated = true;
        values::read(attributes.getNode("Enable Single Narration"), narrated);
        if (narrated) addNarrationActions(page);
    }
    if (in.format().current) convertConnectDots(page);
}

// This relies on the functions of the base class running first, since `completePage` creates
// missing attributes.
void setBookPageType(DTOBookPage& page, RepairContext&) {
    page.getPageAttributes()->setPageType("Book Page");
}

/// Reads the messages of books in the oldest format, which have a separate key for each language.
void readLanguageKeys(DTOTextDictionary& dictionary, RepairContext& in) {
    // These tables are added before the dictionary reads its own fields. A language whose key
    // gives no record is skipped.
    for (const char* code : {"EN-US", "ES-MX", "PT-BR"}) {
        auto table = in.readRecord<DTOTextDictionaryLang>(code, "Text Dictionary Language", dictionary);
        if (!table) continue;
        // The key decides the language, whatever the table itself contains.
        table->setLanguage(code);
        dictionary.addToDic(table);
    }
}

} // namespace

// A class has one place for a function before reading and one for a function afterwards.
// Registering a second function for the same class and moment would replace the first, so new
// steps for a book or page belong in `completeBook` or `completePage`.
void Repairs::addBookRepairs() {
    addRepairAfterReading(completeBook);
    addRepairAfterReading(readOldFontKeys);
    addRepairBeforeReading(registerNarrationKey);
    addRepairAfterReading(readSpriteSheetPaths);
    addRepairAfterReading(completePage);
    addRepairAfterReading(setBookPageType);
    addRepairBeforeReading(readLanguageKeys);
}

} // namespace pagemoor
