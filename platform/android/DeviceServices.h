#pragma once

#include "engine/system/Services.h"

namespace pagemoor {

/// What the engine needs of the device, asked of the Java side.
class DeviceServices : public engine::Services {
public:
    void showMessage(const std::string& text, const std::string& title) override;
    void showActivityIndicator() override;
    void hideActivityIndicator() override;
    void openTextInput(const engine::TextInput& input) override;
    void closeTextInput() override {} // the dialog closes itself
    void enableAccelerometer(bool enabled) override;
    std::string getLanguage() override;
    void terminate() override;
};

} // namespace pagemoor
