#pragma once

#include "engine/Services.h"
#include "utility/CharEncode.h"

namespace pagemoor {

/// Shows texts of the open book in a box of the device. The program goes on meanwhile.
inline void messageBox(const std::string& message, const std::string& title) {
    using kiv::util::CharEncode;
    engine::Services::shared().showMessage(CharEncode::toScreen(message), CharEncode::toScreen(title));
}

} // namespace pagemoor
