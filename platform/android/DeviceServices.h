#pragma once

#include "engine/system/SystemServices.h"

namespace pagemoor {

/// The services that the engine needs from the device, such as dialogs. Most functions call the Java side.
class DeviceServices : public engine::SystemServices {
public:
    void showMessage(const std::string& text, const std::string& title) override;
    void showActivityIndicator() override;
    void hideActivityIndicator() override;
    void openTextInput(const engine::TextInput& input) override;
    void closeTextInput() override {} // the Java side closes the dialog
    void enableAccelerometer(bool enabled) override;
    std::string getLanguage() override;
    void quitApp() override;
};

} // namespace pagemoor
