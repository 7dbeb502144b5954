#include "Viewer/control/Form.h"

#include "Viewer/control/CheckBox.h"
#include "Viewer/control/ParentGateControl.h"

namespace pagemoor {

Form::Form(Ptr<DTOForm> description) : PageItemContainer(description) {
    for (const auto& field : description->getFields())
        if (auto gate = cast<DTOParentGateControl>(field))
            addField(ParentGateControl::parentGateControlWithDTO(gate));
        else
            addField(TextBox::textBoxWithDTO(field));
    for (const auto& box : description->getCheckOptions()) addField(CheckBox::CheckBoxWithDTO(box));
}

Ptr<Form> Form::formWithDTO(Ptr<DTOForm> dto) { return make<Form>(std::move(dto)); }

template <class Field>
void Form::addField(const Ptr<Field>& field) {
    adopt(field);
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
