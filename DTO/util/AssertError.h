#pragma once

#include "engine/system/SystemServices.h"
#include "utility/Log.h"

#include <string>

namespace pagemoor {

/// Shows an error message to the author of a book. The program continues afterwards. `cause` is written to
/// the log, and may be empty if the log already contains the cause.
///
/// Compatibility: book authors identify a mistake by the file, function and line in the message. Therefore
/// these values never change, and do not refer to the current code.
inline void showAssertError(const std::string& file, const std::string& function, int line,
                            const std::string& cause = {}) {
    if (!cause.empty()) kiv::util::log::Log::WriteError(cause);
    engine::SystemServices::shared().showMessage(
        file + " function:" + function + " line:" + std::to_string(line), "Assert error");
}

} // namespace pagemoor
