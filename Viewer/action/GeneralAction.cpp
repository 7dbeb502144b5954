#include "Viewer/action/GeneralAction.h"

#include "DTO/book/ErrorContext.h"
#include "utility/Numbers.h"

namespace pagemoor {

namespace {

/// The values in the record of a `GeneralAction`. The first value is the duration of the movement or other
/// effect. Up to three values follow, for example a position or a colour.
class Arguments {
public:
    Arguments(const DTOGeneralAction& record, const PageItem& item)
        : texts{record.getArgument1(), record.getArgument2(), record.getArgument3(), record.getArgument4()},
          item(item) {}

    float decimal(int place) const { return kiv::util::toFloat(texts[place - 1]); }
    int integer(int place) const { return kiv::util::toInt(texts[place - 1]); }
    std::uint8_t byte(int place) const { return std::uint8_t(integer(place)); }
    std::int16_t change(int place) const { return std::int16_t(integer(place)); }

    float duration() const { return decimal(1); }
    Point way() const { return {decimal(2), decimal(3)}; }
    Point place() const { return item.convertActionPosition(way()); }
    /// The scale can only be a whole number.
    Point scale() const { return makePoint(integer(2), integer(3)); }
    /// The angle can only be a whole number.
    float angle() const { return std::trunc(decimal(2)); }

private:
    std::string texts[4];
    const PageItem& item;
};

struct Command {
    std::string_view name;
    Ptr<engine::Action> (*create)(const Arguments& a);
    bool onLooks = false;
};

/// Compatibility: "Fade In", "Fade Out" and "Tint By" do not change images, because they run on the item
/// itself and not on the nodes that draw it. Existing books rely on this.
const Command commands[] = {
    {"Move To", [](const Arguments& a) { return engine::moveTo(a.duration(), a.place()); }},
    {"Move By", [](const Arguments& a) { return engine::moveBy(a.duration(), a.way()); }},
    {"Fade In", [](const Arguments& a) { return engine::fadeIn(a.duration()); }},
    {"Fade Out", [](const Arguments& a) { return engine::fadeOut(a.duration()); }},
    {"Fade To", [](const Arguments& a) { return engine::fadeTo(a.duration(), a.byte(2)); }, true},
    {"Scale By", [](const Arguments& a) { return engine::scaleBy(a.duration(), a.scale().x, a.scale().y); }},
    {"Scale To", [](const Arguments& a) { return engine::scaleTo(a.duration(), a.scale().x, a.scale().y); }},
    {"Tint By",
     [](const Arguments& a) { return engine::tintBy(a.duration(), a.change(2), a.change(3), a.change(4)); }},
    {"Tint To",
     [](const Arguments& a) {
         return engine::tintTo(a.duration(), {a.byte(2), a.byte(3), a.byte(4)});
     },
     true},
    {"Rotate To", [](const Arguments& a) { return engine::rotateTo(a.duration(), a.angle()); }},
    {"Rotate By", [](const Arguments& a) { return engine::rotateBy(a.duration(), a.angle()); }},
};

} // namespace

GeneralAction::GeneralAction(PageItem& owner, const Ptr<DTOGeneralAction>& record)
    : ActionOnDrawnNodes(owner, record) {
    const std::string& type = record->getActionType();
    if (type.empty() || std::ranges::find(commands, type, &Command::name) != std::end(commands)) return;
    Strings known;
    for (const auto& command : commands) known.emplace_back(command.name);
    reportInvalidValue("Action Type", known, type);
}

Ptr<engine::Action> GeneralAction::getBaseAction() {
    auto* item = findItem(getRecord().getTargetId());
    if (!item) item = getTarget();
    auto* command = std::ranges::find(commands, getRecord().getActionType(), &Command::name);
    if (item && command != std::end(commands)) {
        auto action = command->create(Arguments(getRecord(), *item));
        if (command->onLooks)
            item->runBaseAction(action, command->name == "Fade To");
        else
            item->runAction(action);
    }
    return engine::delay(0);
}

} // namespace pagemoor
