#pragma once

#include "DTO/widget/DTOForm.h"
#include "Viewer/control/IFormField.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

/// Lines to write on, and boxes to check. Who sends a form reads its fields by
/// their place: first the lines, then the boxes.
class Form : public PageItemContainer {
public:
    Form(Page& page, Ptr<DTOForm> dto);

    /// Null for a field that is not there.
    const IFormField* getField(std::size_t field) const;
    /// "" for a field that is not there.
    std::string getValue(std::size_t field) const;
    void clearFields();

private:
    template <class Field>
    void addField(const Ptr<Field>& field);

    std::vector<WeakPtr<IFormField>> fields;
};

} // namespace pagemoor
