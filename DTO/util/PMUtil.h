#pragma once

#include "engine/Services.h"
#include "utility/CharEncode.h"

namespace pagemoor {

/// Texts of records on their way to the reader.
class PMUtil {
public:
    static std::string convertString(std::string_view text) { return kiv::util::CharEncode::toScreen(text); }
    static void messageBox(std::string_view message, std::string_view title) {
        engine::Services::shared().showMessage(convertString(message), convertString(title));
    }
};

} // namespace pagemoor
