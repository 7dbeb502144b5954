#pragma once

#include "engine/system/Services.h"

namespace pagemoor {

class PMUtil {
public:
    static void messageBox(const std::string& message, const std::string& title) {
        engine::Services::shared().showMessage(message, title);
    }
};

} // namespace pagemoor
