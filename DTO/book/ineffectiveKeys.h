#pragma once

#include <string_view>

namespace pagemoor {

class DTO;
class RecordClass;

/// Returns whether the value of a key differs from the default value.
bool hasOwnValue(const DTO& record, std::string_view key);

/// Returns whether a key has no effect in any record of this class.
bool isAlwaysIneffective(std::string_view key, const RecordClass& recordClass);

/// Returns whether a record is the "Video Container" of a "Quiz Question". The quiz starts this video itself,
/// without an action.
bool isVideoOfQuizQuestion(const DTO& record);

/// Logs keys of a record that do not have the effect that a book author expects. The book that contains the
/// record must be complete, because the effect of some keys depends on other records.
void reportIneffectiveKeys(DTO& record);

} // namespace pagemoor
