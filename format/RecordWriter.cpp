#include "format/RecordWriter.h"

#include "DTO/item/DTOSpriteAnchorPoint.h"
#include "DTO/widget/DTOAnimateButton.h"
#include "format/Values.h"
#include "utility/CharEncode.h"

namespace pagemoor {

namespace {

void addText(DictionaryNode node, std::string_view key, const std::string& text) {
    node.addString(key, kiv::util::CharEncode::encodeBookText(text));
}

/// Converts a volume above 1 to percent, because values above 1 are read as percentages.
float toFileValue(std::string_view key, float value) {
    return key == "Sound Volume" && value > 1 ? value * 100 : value;
}
template <class T>
const T& toFileValue(std::string_view, const T& value) {
    return value;
}

} // namespace

void RecordWriter::write(const DTO& record, DictionaryNode node) const {
    // The record class of animated buttons has no name, but the file needs one.
    addText(node, "Class", record.isInstanceOf<DTOAnimateButton>() ? "Animate Button" : record.getType());
    addText(node, "Name", record.getName());
    addText(node, "Id", record.getId());
    writeFields(record, node);
}

void RecordWriter::writeFields(const DTO& record, DictionaryNode node) const {
    for (const Field* field : record.getClass().getFields()) {
        auto writeValue = [&]<class T>(const Slot<T>& slot) {
            const T& value = record.*slot.member;
            if constexpr (std::is_same_v<T, Ptr<DTO>>) {
                // Anchor point markers are not saved, because design mode creates them when an item is
                // selected.
                bool apart =
                    format.current && value &&
                    (!value->getSaveEnabled() || value->template isInstanceOf<DTOSpriteAnchorPoint>());
                if (value && !apart) write(*value, node.addDictionary(field->key));
            } else if constexpr (std::is_same_v<T, Records>) {
                if (value.empty() && format.current) return;
                ArrayNode array = node.addArray(field->key);
                for (const auto& element : value) write(*element, array.addDictionary());
            } else {
                constexpr bool list =
                    std::is_class_v<T> && !std::is_trivially_copyable_v<T> && !std::is_same_v<T, std::string>;
                if (value != slot.defaultValue || (list && !format.current))
                    addText(node, field->key, values::write(toFileValue(field->key, value)));
            }
        };
        std::visit(writeValue, field->memberVariable);
    }
}

} // namespace pagemoor
