#pragma once

#include "engine/system/Services.h"
#include "utility/Log.h"

#include <string>

namespace pagemoor {

/// Tells the makers of a book that it asks for something that cannot be; the program goes on without it.
/// GIVEN: file and line are names by which makers know the mistake, not places in this code. The cause goes
/// to the terminal, where nobody else has told it.
inline void assertBox(const std::string& file, const std::string& function, int line,
                      const std::string& cause = {}) {
    if (!cause.empty()) kiv::util::log::Log::WriteError(cause);
    engine::Services::shared().showMessage(file + " function:" + function + " line:" + std::to_string(line),
                                           "Assert error");
}

} // namespace pagemoor
