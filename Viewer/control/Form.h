#pragma once

#include "DTO/widget/DTOForm.h"
#include "Viewer/control/IFormField.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

/// A form with text boxes and check boxes. Other code refers to a field by its index. The text boxes have the
/// first indexes, followed by the check boxes.
class Form : public PageItemContainer {
public:
    Form(Page& page, Ptr<DTOForm> record);

    /// Returns null if the index is invalid.
    const IFormField* getField(std::size_t field) const;
    /// Returns an empty text if the index is invalid.
    std::string getValue(std::size_t field) const;
    void clearFields();

private:
    template <class Field>
    void addField(const Ptr<Field>& field);

    std::vector<WeakPtr<IFormField>> fields;
};

} // namespace pagemoor
