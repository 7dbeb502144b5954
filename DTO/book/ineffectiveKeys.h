#pragma once

#include <string_view>

namespace pagemoor {

class DTO;

/// Returns whether the value of a key differs from the default value.
bool hasOwnValue(const DTO& record, std::string_view key);

/// Logs keys of a record that do not have the effect that a book author expects. The book that contains the
/// record must be complete, because the effect of some keys depends on other records.
void reportIneffectiveKeys(DTO& record);

} // namespace pagemoor
