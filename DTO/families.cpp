/*
 * Finds the class for a type string and tells whether a string is the key of a field. Both lookups
 * go through the families in `all`, and classOfType also knows the older names. Each builds its
 * table on the first call and keeps it for the rest of the program. The tables hold views, not
 * copies, so the type and key strings must live just as long.
 */
#include "DTO/families.h"

#include "DTO/records.h"

#include <unordered_map>
#include <unordered_set>

namespace pagemoor::families {

namespace {

// A family that is not listed here is unknown to both lookups. The families are defined with
// `constinit`, so they are ready before this array copies them, whatever the order in which the
// source files are initialised.
const Family all[] = {actions, book, games, items, media, motions, physics, store, texts, widgets};

/// What older books call some classes. Many are keys under which a record stood without naming its class.
const Entry olderNames[] = {
    {"Page Item Container", &DTOItemGroup::recordClass},
    {"Sliding Tool Bar", &DTOCoverToolBar::recordClass},
    {"Animate Button", &DTOAnimateButton::recordClass},
    {"Answers", &DTOQuizQuestionAnswer::recordClass},
    {"Button Show Hide", &DTOBaseButton::recordClass},
    {"Cancel Button", &DTOBaseButton::recordClass},
    {"Change Pencil Button", &DTOChangePencilButton::recordClass},
    {"Close Button", &DTOClosePopupButton::recordClass},
    {"Close Window Button", &DTOClosePopupButton::recordClass},
    {"Color By Line Region", &DTOColorByLineRegion::recordClass},
    {"Dots List", &DTODot::recordClass},
    {"Eraser Button", &DTOEraserButton::recordClass},
    {"Finding Game Region", &DTOFindingGameRegion::recordClass},
    {"Finding Game Target", &DTOFindingGameTarget::recordClass},
    {"Lite Item", &DTOBookshelfItem::recordClass},
    {"Markers", &DTOSprite::recordClass},
    {"Memory Cards Container", &DTOMemoryCard::recordClass},
    {"Normal Button", &DTOSimpleButton::recordClass},
    {"Number Colors", &DTONumberColorPencil::recordClass},
    {"Options", &DTOMenuOptionItem::recordClass},
    {"Pages", &DTOPageSelectorItem::recordClass},
    {"Question", &DTOTextWithNarration::recordClass},
    {"Quiz Question Container", &DTOQuizQuestion::recordClass},
    {"Region", &DTOSprite::recordClass},
    {"Right Sprites", &DTORightWrongSprite::recordClass},
    {"RightWrong Sprite", &DTORightWrongSprite::recordClass},
    {"RightWrong Sprite List", &DTORightWrongSprite::recordClass},
    {"Slide Window", &DTOSlideWindow::recordClass},
    {"Song", &DTOGeniusSong::recordClass},
    {"Sprite Behind", &DTOSprite3D::recordClass},
    {"Sprite Front", &DTOSprite3D::recordClass},
    {"Sprite Highlight", &DTOSprite::recordClass},
    {"Sprite Sheets", &DTOSpriteSheet::recordClass},
    {"Sprite With Physics", &DTOSprite::recordClass},
    {"Sprite With Physics And Thrust", &DTOSprite::recordClass},
    {"Text Style", &DTOText::recordClass},
    {"Video To Load", &DTOVideo::recordClass},
    {"Volume Window", &DTOPopupWindow::recordClass},
    {"Walls", &DTOWall::recordClass},
    {"Window", &DTOPopupWindow::recordClass},
    {"Window Button", &DTOWindowButton::recordClass},
    {"Window Sprite", &DTOSprite::recordClass},
    {"World Ambients", &DTOAmbient::recordClass},
    {"Wrong Sprites", &DTORightWrongSprite::recordClass},
};

} // namespace

const RecordClass* classOfType(std::string_view type) {
    static const auto table = [] {
        std::unordered_map<std::string_view, const RecordClass& (*)()> table;
        // emplace does not replace an existing entry. The older names come first and therefore win
        // over a class with the same type in a family: "Question" gives DTOTextWithNarration in
        // any case. Among the families, the order in `all` decides.
        for (const Entry& entry : olderNames) table.emplace(entry.type, entry.recordClass);
        for (Family family : all)
            for (const Entry& entry : family) table.emplace(entry.type, entry.recordClass);
        // A record with an empty type gets null, even if some class is listed without a type name.
        table.erase("");
        return table;
    }();
    auto found = table.find(type);
    // The table holds functions, so only the class that was found is asked for its description.
    // The returned pointer is not owned by the caller.
    return found == table.end() ? nullptr : &found->second();
}

bool isKey(std::string_view key) {
    static const auto keys = [] {
        std::unordered_set<std::string_view> keys;
        for (Family family : all)
            for (const Entry& entry : family)
                for (const Field* field : entry.recordClass().getFields()) keys.insert(field->key);
        // Classes can share a key, and the set keeps it once. Older names are not added here, so
        // such a name only counts as a key if a field uses it too.
        return keys;
    }();
    return keys.contains(key);
}

} // namespace pagemoor::families
