#pragma once

#include "engine/system/SystemServices.h"

namespace pagemoor {

class PMUtil {
public:
    static void messageBox(const std::string& message, const std::string& title) {
        engine::SystemServices::shared().showMessage(message, title);
    }
};

} // namespace pagemoor
