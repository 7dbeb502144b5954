#pragma once

#include "engine/system/Services.h"

#include <string>

namespace pagemoor {

/// Tells the makers of a book that it asks for something that cannot be; the program goes on without it.
/// GIVEN: file and line are names by which makers know the mistake, not places in this code.
inline void assertBox(const std::string& file, const std::string& function, int line) {
    engine::Services::shared().showMessage(file + " function:" + function + " line:" + std::to_string(line),
                                           "Assert error");
}

} // namespace pagemoor
