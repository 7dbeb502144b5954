#pragma once

#include "DTO/DTO.h"
#include "format/BookFormat.h"
#include "format/Values.h"
#include "utility/Plist.h"

#include <functional>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Creates records from the dictionaries of a book file.
class RecordReader {
public:
    /// If `file` is not null, the records store the lines in which they begin in this file.
    explicit RecordReader(const BookFormat& format, const Plist* file = nullptr)
        : format(format), file(file) {}

    /// Creates the record that a dictionary describes, together with all records inside it. `key` is the key
    /// of the dictionary in the file. If the dictionary does not contain the name of the record's class,
    /// `key` is used as the name. If the function finds no class that `expectedClass` allows, the function
    /// returns null. Throws a `KIVException` if the name of the class is missing and `key` is empty.
    Ptr<DTO> create(DictionaryNode node, std::string_view key, DTO* parent, const RecordClass& expectedClass);
    template <class T>
    Ptr<T> create(DictionaryNode node, std::string_view key = "", DTO* parent = nullptr) {
        return static_cast<T*>(create(node, key, parent, T::recordClass()).get());
    }

    /// Creates a second record from a dictionary. In older books, one dictionary can contain the keys of two
    /// records, for example of a text and of its words. The repair function of the first record calls this
    /// function (see `Repairs`). Keys of the class `Kept` are ignored, because they belong only to the first
    /// record.
    template <class T, class Kept = DTO>
    Ptr<T> createFromSharedDictionary(DictionaryNode node, DTO* parent) {
        Ptr<DTO> record = T::recordClass().createBlank();
        read(*record, node, "", parent, &Kept::recordClass());
        if (node) state.classSharingDictionary = &T::recordClass();
        return static_cast<T*>(record.get());
    }

    /// Runs `step`, which reads the value of a key. If the value is invalid, logs the error and continues.
    /// Only this value is then missing in the record.
    static void runAndLogErrors(std::string_view key, const std::function<void()>& step);

    /// Must be called for each key that a repair function reads. Otherwise the key is reported as unknown if
    /// the class of the record does not have it.
    void markAsRead(std::string_view key) { std::erase(*state.unknownKeys, key); }

    const BookFormat& format;

private:
    const RecordClass* findClassFor(DictionaryNode node, std::string_view typeName, std::string_view key,
                                    DTO* parent, const RecordClass& expectedClass);
    /// Reads the values of a record, except the fields of `classOfIgnoredFields` and its base classes.
    /// Returns false if the caller must not store the record, because a repair function has already added the
    /// record to another record (see `RepairContext::isAddedToOtherRecord`).
    bool read(DTO& record, DictionaryNode node, std::string_view typeName, DTO* parent,
              const RecordClass* classOfIgnoredFields = nullptr);

    /// The value of a field, as it is stored in the file.
    struct FieldValue {
        std::size_t fieldIndex;
        PlistNode value;
    };
    using FieldValues = std::vector<FieldValue>;
    /// Reads the id and the name of a record, and returns the values of its fields. Fields with an index
    /// below `firstFieldIndex` are skipped. The values have the order of the fields in the class, and not the
    /// order in the file.
    FieldValues collectValuesFromNode(DTO& record, DictionaryNode node, std::size_t firstFieldIndex);
    /// Stores `values` in the fields of a record, and calls the repair functions of its classes (see
    /// `Repairs`). Base classes come first. Returns whether a repair function has added the record to another
    /// record.
    bool readFields(DTO& record, const FieldValues& values, DictionaryNode node, std::string_view typeName,
                    DTO* parent);
    void readField(DTO& record, const Field& field, PlistNode value);
    /// Reports the keys of the current dictionary that the program does not use.
    void reportUnknownKeys(const RecordClass& recordClass) const;

    /// The state of the record that is being read.
    struct State {
        /// Whether the record is created by `createFromSharedDictionary`.
        bool isFromSharedDictionary = false;
        /// The class of the record that `createFromSharedDictionary` has created from the same dictionary, or
        /// null.
        const RecordClass* classSharingDictionary = nullptr;
        /// The keys of the dictionary that were not used yet. If two records are created from the same
        /// dictionary, both use the same list.
        std::vector<std::string_view>* unknownKeys = nullptr;
        int depth = 0; ///< number of records around this record, including this record
        /// Like `depth`, but counts only records that are created by `createFromSharedDictionary`.
        int sharedDictionaryDepth = 0;
    };
    State state;

    const Plist* const file;

    /// The number of records that were read inside records from `createFromSharedDictionary`. The number is
    /// limited, because a small file could otherwise create millions of records.
    int repeatedRecordCount = 0;
};

} // namespace pagemoor
