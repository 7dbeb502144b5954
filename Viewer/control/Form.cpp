/*
 * Builds the input fields of a form from its record and gives access to their values by index.
 */
#include "Viewer/control/Form.h"

#include "Viewer/control/CheckBox.h"
#include "Viewer/control/ParentGateControl.h"

namespace pagemoor {

Form::Form(Page& page, Ptr<DTOForm> record) : PageItemContainer(page, record) {
    // The order fixes the indexes: with two entries here and one check option, the check box has
    // index 2.
    for (const auto& field : record->getFields())
        if (auto gate = cast<DTOParentGateControl>(field))
            addField(make<ParentGateControl>(getPage(), gate));
        else
            addField(make<TextBox>(getPage(), field));
    for (const auto& box : record->getCheckOptions()) addField(make<CheckBox>(getPage(), box));
}

template <class Field>
void Form::addField(const Ptr<Field>& field) {
    addItem(field);
    // Only a weak reference is kept here. An entry whose field is gone stays in the list as null,
    // so later indexes do not shift.
    fields.emplace_back(field.get());
}

const IFormField* Form::getField(std::size_t field) const {
    return field < fields.size() ? fields[field].get() : nullptr;
}

std::string Form::getValue(std::size_t field) const {
    auto* found = getField(field);
    return found ? found->getValue() : std::string();
}

void Form::clearFields() {
    for (const auto& field : fields)
        if (field) field.get()->clear();
}

} // namespace pagemoor
