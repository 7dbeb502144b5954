#include "DTO/kinds/recordTypes.h"
#include "DTO/records.h"
#include "format/RecordReader.h"
#include "format/RecordWriter.h"

#include <gmock/gmock.h>
#include <unistd.h>

using namespace pagemoor;
using kiv::util::make;

namespace {

/// Changes a value, so that it differs from the default values of all fields.
void change(bool& value) { value = !value; }
void change(int& value) { value += 3; }
void change(std::uint16_t& value) { value = std::uint16_t(value + 3); }
void change(float& value) { value = value == 0.5f ? 0.25f : 0.5f; }
void change(std::string& value) { value = "é — <text> & 'more'"; }
void change(Point& value) { value = {value.x + 3, value.y - 4}; }
void change(Color3& value) { value = {1, 2, 3}; }
void change(Color4& value) { value = {1, 2, 3, 4}; }
void change(BodyType& value) { value = BodyType::Kinematic; }
void change(Strings& value) { value = {"Żółw", "", "l’un", "niño"}; }
void change(Ints& value) { value = {1, -2}; }
void change(Floats& value) { value = {0.5f, 2}; }
void change(Points& value) { value = {{1, 2}, {3, 4}}; }

/// Returns a new record for a field. Shapes and actions get a class that the repairs for old files do not
/// replace.
Ptr<DTO> createRecordFor(const Field& field) {
    const RecordClass& held = field.getReferencedClass();
    if (&held == &DTOShape::recordClass()) return make<DTOCalculatedShape>();
    if (&held == &DTOAction::recordClass()) return make<DTOActionStartGeniusGame>();
    return held.create();
}

/// Returns a record in which every field differs from its default value. Fields that hold records get new
/// records.
Ptr<DTO> createChangedRecord(const RecordClass& recordClass) {
    Ptr<DTO> record = recordClass.create();
    for (const Field* field : recordClass.getFields()) {
        auto changeField = [&]<class T>(const Slot<T>& slot) {
            if constexpr (std::is_same_v<T, Ptr<DTO>>)
                ((*record).*slot.member = createRecordFor(*field))->setParentDTO(record.get());
            else if constexpr (std::is_same_v<T, Records>)
                (*record).*slot.member = {createRecordFor(*field), createRecordFor(*field)};
            else
                change((*record).*slot.member);
        };
        std::visit(changeField, field->memberVariable);
    }
    return record;
}

/// Saves a record to a file and reads it again. The record is read as a part of a video container, because
/// the program would place a single video in a new container.
Ptr<DTO> saveAndRead(const DTO& record, const BookFormat& format) {
    Plist plist;
    plist.newPlist();
    RecordWriter(format).write(record, plist.getRootNode());
    std::string path = testing::TempDir() + std::to_string(getpid()) + ".plist";
    EXPECT_TRUE(plist.saveTo(path) && plist.open(path));
    auto window = make<DTOVideoContainer>();
    return RecordReader(format).create(plist.getRootNode(), "", window.get(), record.getClass());
}

/// Returns the keys of all fields in which two records differ. If a field holds records, only their classes
/// are compared.
std::vector<std::string_view> findDifferences(const DTO& a, const DTO& b) {
    std::vector<std::string_view> keys;
    for (const Field* field : a.getClass().getFields()) {
        auto same = [&]<class T>(const Slot<T>& slot) {
            const T &x = a.*slot.member, &y = b.*slot.member;
            if constexpr (std::is_same_v<T, Ptr<DTO>>)
                return x && y && x->getType() == y->getType();
            else if constexpr (std::is_same_v<T, Records>)
                return x.size() == y.size() && x[0]->getType() == y[0]->getType();
            else
                return x == y;
        };
        if (!std::visit(same, field->memberVariable)) keys.push_back(field->key);
    }
    return keys;
}

class EveryVersion : public testing::TestWithParam<const BookFormat*> {};

} // namespace

TEST_P(EveryVersion, KeepsAllFieldsOfAllClasses) {
    Strings lost = {"Page Item Selected Id"};
    if (!GetParam()->hasAnchorPointMarkers) lost.push_back("Sprite Anchor Point");
    if (GetParam()->ignoresContainerAnchors) lost.insert(lost.end(), {"Anchor X", "Anchor Y"});
    // These lists are saved in separate files.
    if (GetParam()->current)
        for (const char* list :
             {"Font Definition List", "Pages File Paths", "Template Pages", "Variable List"})
            lost.push_back(list);
    for (const auto& entry : getRecordTypes()) {
        // Some classes are created only by the program and do not occur in files.
        if (findRecordClass(entry.typeName) != &entry.getRecordClass() ||
            entry.typeName == "Sprite Anchor Point")
            continue;
        auto record = createChangedRecord(entry.getRecordClass());
        auto read = saveAndRead(*record, *GetParam());
        ASSERT_TRUE(read) << entry.typeName;
        EXPECT_EQ(read->getId(), record->getId());
        EXPECT_THAT(findDifferences(*record, *read), testing::IsSubsetOf(lost)) << entry.typeName;
    }
}

TEST_P(EveryVersion, KeepsLargeSoundVolumes) {
    DTOActionMoveTo action;
    action.setSoundVolume(3);
    auto read = saveAndRead(action, *GetParam());
    EXPECT_EQ(dynamic_cast<DTOAction&>(*read).getSoundVolume(), 3);
}

INSTANTIATE_TEST_SUITE_P(Formats, EveryVersion, testing::Values(&version1, &version2, &version3, &version4),
                         [](const auto& info) { return "version" + std::to_string(info.param->version); });
