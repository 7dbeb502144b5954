#include "format/Slips.h"

#include "DTO/action/DTOAction.h"
#include "DTO/action/DTOActionStartNarration.h"
#include "DTO/book/BookPlace.h"
#include "DTO/book/DTOFontDefinition.h"
#include "DTO/book/DTOLabelDefinition.h"
#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOBlockItem.h"
#include "DTO/item/DTOPageItemBlock.h"
#include "DTO/kinds/classes.h"
#include "DTO/text/DTOText.h"
#include "DTO/text/DTOTextWithNarration.h"
#include "DTO/widget/DTOItemGroup.h"
#include "format/Values.h"
#include "utility/Log.h"
#include "utility/PMLanguage.h"
#include "utility/PMStringUtil.h"

#include <algorithm>

namespace pagemoor::slips {

using kiv::util::log::Log, kiv::util::log::quoted;

namespace {

std::string meant(std::string_view nearest) {
    return nearest.empty() ? "" : ". Is " + quoted(nearest) + " meant?";
}

/// Where a key belongs that the class does not have: in one of the records that it holds, under a name that
/// is nearly the same, or to a kind of the class.
std::string hintFor(std::string_view key, const RecordClass& recordClass) {
    for (const Field* field : recordClass.getFields())
        if (std::holds_alternative<Slot<Ptr<DTO>>>(field->slot) &&
            std::ranges::any_of(field->held().getFields(), [&](const Field* f) { return f->key == key; }))
            return ". It belongs in " + quoted(field->key);
    if (std::string_view nearest = nearestKey(key, recordClass); !nearest.empty()) return meant(nearest);
    std::string_view kind = typeWithKey(key, recordClass);
    return kind.empty() ? "" : ". " + quoted(kind) + " has it";
}

/// Any item, action or page may stand there. The parts of a game are of one class.
bool isGeneral(const RecordClass& held) {
    return &held == &DTOPageItem::recordClass() || &held == &DTOAction::recordClass() ||
           &held == &DTOPage::recordClass();
}

bool holdsDictionaries(PlistNode value) {
    for (PlistNode element : value.array())
        if (!element.isDictionary()) return false;
    return value.isArray();
}

/// What a field takes, when that is something else than what stands there.
const char* formFor(const Field& field, PlistNode value) {
    return std::visit(
        [&]<class T>(const Slot<T>&) -> const char* {
            constexpr bool isText = std::is_same_v<T, std::string>;
            constexpr bool isTexts = std::is_same_v<T, Strings>;
            constexpr bool isList =
                isTexts || std::is_same_v<T, Ints> || std::is_same_v<T, Floats> || std::is_same_v<T, Points>;
            constexpr bool isColor = std::is_same_v<T, Color3> || std::is_same_v<T, Color4>;
            // The buttons of an episode picker may stand in a plain array.
            if constexpr (std::is_same_v<T, Ptr<DTO>>)
                return value.isDictionary() || field.key == "Navigation Items" ? nullptr : "a dictionary";
            else if constexpr (std::is_same_v<T, Records>)
                return holdsDictionaries(value) ? nullptr : "an array of dictionaries";
            if (value.isDictionary() || (value.isArray() && !isList)) return "a text";
            // The switch of text boxes takes words.
            if (isText || isTexts || std::is_same_v<T, BodyType> || field.key == "Enabled") return nullptr;
            // "1,5" is 1 and "true" is 0, which surprises people.
            std::string_view text = value.getValue();
            bool isNumeric = text.find_first_not_of("0123456789+-.eE; \t\r\n") == text.npos;
            // What is no colour at all is told by whoever reads it.
            if (isNumeric || (isColor && !values::isColor(text))) return nullptr;
            return isList ? "numbers with ; between them" : std::is_same_v<T, bool> ? "1 or 0" : "a number";
        },
        field.slot);
}

void checkLanguages(std::string_view key, PlistNode value) {
    Strings codes;
    values::read(value, codes);
    for (const auto& code : codes)
        if (!code.empty() && PMLanguage::find(code).empty())
            complainOfValue(key, PMLanguage::GetLanguages(), code);
}

void checkFont(const DTOFontDefinition& font, DictionaryNode node) {
    if (!node.getNode("Id") || font.getFontName().empty())
        Log::WriteError(
            "A font needs both an \"Id\", which texts name in \"Font For Text\", and a \"Font Name\"");
}

/// A face is a bitmap font in a file, or any other by its name.
void checkFace(const DTOLabelDefinition& face) {
    const std::string& extension = face.getExtension();
    const std::string file = PMStringUtil::ToLowerCase(face.getFontFilePath());
    if (extension == ".fnt" && !file.empty() && !file.ends_with(".fnt"))
        Log::WriteError("\"Font File Path\" takes a bitmap font (.fnt), and not " +
                        quoted(face.getFontFilePath()) +
                        ". Any other needs \"Extension\" .ttf, a \"Family\" and a \"Font Size\"");
    else if (extension == ".fnt" && file.empty())
        Log::WriteError(
            "A face needs \"Extension\" .ttf with a \"Family\" and a \"Font Size\", or the \"Font "
            "File Path\" of a bitmap font (.fnt)");
    else if (extension == ".ttf" && (face.getFamily().empty() || face.getFontSize() <= 0))
        Log::WriteError("A face with \"Extension\" .ttf needs a \"Family\" and a \"Font Size\"");
    else if (extension != ".fnt" && extension != ".ttf")
        Log::WriteError("\"Extension\" takes .fnt or .ttf, and not " + quoted(extension));
}

/// Every item has these keys, but not every one heeds them.
void checkLooks(const DTOPageItem& item) {
    if (item.getOpacity() != 255)
        Log::WriteError(
            "The \"Opacity\" of an item has no effect. The action \"Fade To\" changes how it looks");
    if (item.getScale() != 1 && (item.is<DTOItemGroup>() || item.is<DTOText>()))
        Log::WriteError("\"Scale\" is for pictures. " + quoted(item.getType()) +
                        " takes \"Scale X\" and \"Scale Y\"");
}

void checkBlocks(const DTOPageItemBlock& blocks) {
    for (const auto& item : blocks.getItems()) {
        if (item->is<DTOBlockItem>()) continue;
        BookPlace place(*item);
        Log::WriteError("It is never shown: a " + quoted(blocks.getType()) +
                        " steps through items of class " + quoted(DTOBlockItem::recordClass().type) +
                        ", which hold the others");
    }
}

void checkVoice(const DTOTextWithNarration& text) {
    const bool isRead = std::ranges::any_of(text.getDtoActionList(), [](const Ptr<DTOAction>& action) {
        return action->is<DTOActionStartNarration>();
    });
    if (!text.getNarrationFilePath().empty() && !isRead)
        Log::WriteError("Nobody reads it aloud without a \"Start Narration\" in its \"Action List\"");
}

} // namespace

void key(std::string_view key, const RecordClass& recordClass, bool mayBelongElsewhere) {
    const bool isElsewhere = isKey(key);
    if (isElsewhere && mayBelongElsewhere) return;
    Log::WriteError((isElsewhere ? quoted(key) + " is no key of " + quoted(recordClass.type)
                                 : "There is no key " + quoted(key)) +
                    hintFor(key, recordClass));
}

void gaps(DictionaryNode node) {
    for (std::string_view key : node.findKeysWithoutValue())
        Log::WriteError(quoted(key) + " has no value. It stands between <string> and </string>");
}

void unknownClass(DictionaryNode record, std::string_view type, std::string_view key,
                  const RecordClass& held) {
    auto name = record.getNode("Id") ? record.getNode("Id") : record.getNode("Name");
    std::string which = name ? " (" + quoted(name.getValue()) + ")" : "";
    if (!record.getNode("Class"))
        return Log::WriteError("A record in " + quoted(key) + which + " needs a \"Class\"");
    std::string_view nearest = nearestType(type, held);
    if (nearest.empty() && !isGeneral(held)) nearest = held.type;
    Log::WriteError("There is no class " + quoted(type) + which + meant(nearest));
}

void value(const Field& field, PlistNode value) {
    std::string_view text = value.getValue();
    if (value.isString() && text.empty()) return;
    if (const char* form = formFor(field, value))
        Log::WriteError(
            quoted(field.key) + " takes " + form +
            (field.held && !isGeneral(field.held()) ? " of class " + quoted(field.held().type) : "") +
            (text.empty() ? "" : ", and not " + quoted(text)));
    else if (field.key == "Language" || field.key == "Language List" || field.key == "Default Language" ||
             field.key == "Action Language")
        checkLanguages(field.key, value);
}

void record(const DTO& record, DictionaryNode node) {
    const RecordClass& recordClass = record.getClass();
    if (&recordClass == &DTOFontDefinition::recordClass())
        checkFont(static_cast<const DTOFontDefinition&>(record), node);
    if (&recordClass == &DTOLabelDefinition::recordClass())
        checkFace(static_cast<const DTOLabelDefinition&>(record));
    if (&recordClass == &DTOPage::recordClass())
        Log::WriteError("\"Page\" is no page that can be shown. Is \"Book Page\" meant?");
    if (auto* item = dynamic_cast<const DTOPageItem*>(&record)) checkLooks(*item);
    if (auto* text = dynamic_cast<const DTOTextWithNarration*>(&record)) checkVoice(*text);
    if (auto* blocks = dynamic_cast<const DTOPageItemBlock*>(&record)) checkBlocks(*blocks);
}

void languages(DTO& page, Strings& listed) {
    for (const auto* item : page.findByType<DTOPageItem>())
        for (const auto& code : PMStringUtil::Split(item->getLanguage(), ';')) {
            // English is for all who find none of their own.
            auto isThis = [&](const std::string& other) { return PMLanguage::names(other, code); };
            if (code.empty() || isThis("EN-US") || std::ranges::any_of(listed, isThis)) continue;
            listed.push_back(code);
            BookPlace place(*item);
            Log::WriteError("The \"Language List\" of the book lacks " + quoted(code));
        }
}

} // namespace pagemoor::slips
