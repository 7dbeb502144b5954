#include "DTO/DTO.h"

#include "utility/GUID.h"

namespace pagemoor {

DEFINE_RECORD(DTO)
DEFINE_RECORD(DTOBookNode)

void RecordClass::buildFieldIndex() {
    if (base) {
        fieldGroups = base->fieldGroups;
        allFields = base->allFields;
    }
    fieldGroups.push_back({this, allFields.size()});
    for (const Field& field : ownFields) allFields.push_back(&field);

    std::size_t size = 8;
    while (size < 2 * allFields.size()) size *= 2;
    keyHashTable.resize(size);
    for (std::size_t place = 0; place < allFields.size(); ++place) {
        std::size_t i = hash(allFields[place]->key);
        while (keyHashTable[i &= size - 1] != 0) ++i;
        keyHashTable[i] = std::uint16_t(place + 1);
    }
}

bool RecordClass::isA(const RecordClass& other) const {
    return fieldGroups.size() >= other.fieldGroups.size() &&
           fieldGroups[other.fieldGroups.size() - 1].owner == &other;
}

DTO::DTO() : id(kiv::util::GUID::newUUID()) {
    static int counter = 0;
    setGeneratedName("Item " + std::to_string(++counter));
}

DTO::DTO(const DTO& other)
    : IPtr(other), id(other.id), name(other.name), line(other.line), nameGenerated(other.nameGenerated),
      saveEnabled(other.saveEnabled) {}

DTO::~DTO() {
    setParentDTO(nullptr);
    detachChildren();
}

void DTO::setRandomId() { id = kiv::util::GUID::newUUID(); }

Ptr<DTO> DTO::copy_backup(bool keepIds) const {
    Ptr<DTO> made = getClass().createShallowCopy(*this);
    if (!keepIds) made->setRandomId();
    auto copyOwned = [&](Ptr<DTO>& record) {
        if (!record) return;
        record = record->copy_backup(keepIds);
        record->setParentDTO(made.get());
    };
    for (const Field* field : getClass().getFields()) {
        if (auto* one = std::get_if<Slot<Ptr<DTO>>>(&field->memberVariable)) copyOwned((*made).*one->member);
        if (auto* list = std::get_if<Slot<Records>>(&field->memberVariable))
            for (auto& record : (*made).*list->member) copyOwned(record);
    }
    made->onCopiedFrom(*this);
    return made;
}

void DTO::setAsParentOfOwnedRecords() {
    for (const Field* field : getClass().getFields()) {
        auto adopt = [&]<class T>(const Slot<T>& slot) {
            if constexpr (std::is_same_v<T, Ptr<DTO>>) {
                if (this->*slot.member) (this->*slot.member)->setParentDTO(this);
            } else if constexpr (std::is_same_v<T, Records>) {
                for (auto& record : this->*slot.member) record->setParentDTO(this);
            }
        };
        std::visit(adopt, field->memberVariable);
    }
}

void DTO::copyCommonFieldsFrom(const DTO& other, const RecordClass& commonClass,
                               std::size_t firstFieldIndex) {
    const auto& fields = commonClass.getFields();
    for (std::size_t index = firstFieldIndex; index < fields.size(); ++index)
        std::visit([&](const auto& slot) { this->*slot.member = other.*slot.member; },
                   fields[index]->memberVariable);
    setAsParentOfOwnedRecords();
}

void DTO::setParentDTO(DTO* parent) {
    if (parent == parentDTO) return;
    if (parentDTO) parentDTO->removeChild(this);
    parentDTO = parent;
    if (parent) parent->children.push_back(this);
}

DTO* DTO::getTopParent() {
    DTO* top = this;
    while (top->parentDTO) top = top->parentDTO;
    return top;
}

void DTO::removeChild(DTO* child) {
    auto place = std::find(children.begin(), children.end(), child);
    if (place != children.end()) children.erase(place);
}

void DTO::detachChildren() {
    for (DTO* child : children) child->parentDTO = nullptr;
    children.clear();
}

DTO* DTO::walkUntilTrue(const std::function<bool(DTO&)>& visit) {
    if (visit(*this)) return this;
    for (DTO* child : children)
        if (DTO* found = child->walkUntilTrue(visit)) return found;
    return nullptr;
}

std::vector<DTO*> DTO::getAllChildren() const {
    std::vector<DTO*> all;
    for (DTO* child : children)
        child->walkUntilTrue([&](DTO& record) {
            all.push_back(&record);
            return false;
        });
    return all;
}

void DTO::setDirty() {
    for (DTO* record = this; record; record = record->parentDTO) record->dirty = true;
}

void DTO::setOk() {
    dirty = false;
    for (DTO* child : children) child->setOk();
}

DTO* DTO::find(const std::string& id) {
    return walkUntilTrue([&](DTO& record) { return record.id == id; });
}

DTO* DTO::findByName(const std::string& name) {
    return walkUntilTrue([&](DTO& record) { return record.name == name; });
}

DTO* DTO::findOnImediateChildren(const std::string& id, bool includeItself) {
    if (includeItself && this->id == id) return this;
    return findFirst(children, [&](DTO* child) { return child->id == id; });
}

void DTO::afterImport() {
    for (DTO* child : children) child->afterImport();
}

bool DTO::isUsingFontDefinition(const std::string& fontId) const {
    return std::any_of(children.begin(), children.end(),
                       [&](const DTO* child) { return child->isUsingFontDefinition(fontId); });
}

int DTO::countOccurrencesInFields(const std::string& text, std::size_t firstFieldIndex,
                                  std::size_t endFieldIndex) const {
    int uses = 0;
    for (std::size_t index = firstFieldIndex; index < endFieldIndex; ++index) {
        const Field& field = *getClass().getFields()[index];
        if (auto* one = std::get_if<Slot<std::string>>(&field.memberVariable))
            uses += this->*one->member == text;
        if (auto* list = std::get_if<Slot<Strings>>(&field.memberVariable))
            uses += int(std::count((this->*list->member).begin(), (this->*list->member).end(), text));
    }
    return uses;
}

int DTO::hasStringMemberWithValue(const std::string& text) const {
    int uses = countOccurrencesInFields(text, 0, getClass().getFields().size());
    for (const DTO* child : children) uses += child->hasStringMemberWithValue(text);
    return uses;
}

std::vector<DTO*> DTO::childrenWithStringMemberWithValue(const std::string& text) {
    std::vector<DTO*> users;
    for (DTO* child : children) {
        auto below = child->childrenWithStringMemberWithValue(text);
        users.insert(users.end(), below.begin(), below.end());
    }
    const auto& levels = getClass().getFieldGroups();
    for (std::size_t i = 0; i < levels.size(); ++i) {
        std::size_t end =
            i + 1 < levels.size() ? levels[i + 1].firstFieldIndex : getClass().getFields().size();
        if (countOccurrencesInFields(text, levels[i].firstFieldIndex, end) > 0) users.push_back(this);
    }
    return users;
}

void DTO::setOwnedRecord(Ptr<DTO>& field, const Ptr<DTO>& record) {
    if (field == record) return;
    if (record) record->setParentDTO(this);
    field = record;
    setDirty();
}

std::size_t DTO::indexOf(const Records& list, const DTO* record) {
    return std::size_t(std::find(list.begin(), list.end(), record) - list.begin());
}

void DTO::addTo(Records& target, const Ptr<DTO>& record) {
    Records& list = getListFor(target, record.get());
    insert(list, record, list.size());
}

void DTO::insert(Records& list, const Ptr<DTO>& record, std::size_t index) {
    if (!record || indexOf(list, record.get()) < list.size()) return;
    record->setParentDTO(this);
    list.insert(list.begin() + std::ptrdiff_t(std::min(index, list.size())), record);
    setDirty();
}

void DTO::insertBefore(Records& target, const Ptr<DTO>& record, const DTO* reference) {
    Records& list = getListFor(target, record.get());
    std::size_t place = indexOf(list, reference);
    insert(list, record, place == list.size() ? 0 : place);
}

void DTO::replace(Records& list, DTO* record, const Ptr<DTO>& replacement) {
    Ptr<DTO> held = record;
    for (auto& element : list) {
        if (element != record) continue;
        element = replacement;
        replacement->setParentDTO(this);
        record->setParentDTO(nullptr);
    }
}

void DTO::setList(Records& list, Records records, const RecordClass& expectedClass) {
    std::erase_if(records,
                  [&](const Ptr<DTO>& record) { return !record || !record->getClass().isA(expectedClass); });
    if (records == list) return;
    list = std::move(records);
    for (auto& record : list) record->setParentDTO(this);
    setDirty();
}

} // namespace pagemoor
