#include "platform/android/DeviceServices.h"

#include "platform/android/jni/AudioJni.h"
#include "platform/android/jni/UtilJni.h"

namespace pagemoor {

void DeviceServices::showMessage(const std::string& text, const std::string& title) {
    showDialogJni(title, text);
}
void DeviceServices::showActivityIndicator() { showActivityIndicatorJni(); }
void DeviceServices::hideActivityIndicator() { hideActivityIndicatorJni(); }

void DeviceServices::openTextInput(const engine::TextInput& input) {
    auto open = [&](const auto& text) {
        showEditTextDialogJni(input.title, text, int(input.inputMode), int(input.inputFlag),
                              int(input.returnKeyType), input.maxLength);
    };
    if (input.inputFlag == engine::InputFlag::Password)
        open(Secret{input.text});
    else
        open(input.text);
}

void DeviceServices::enableAccelerometer(bool enabled) {
    if (enabled)
        enableAccelerometerJni();
    else
        disableAccelerometerJni();
}

std::string DeviceServices::getLanguage() { return getCurrentLanguageJni(); }
void DeviceServices::quitApp() { terminateProcessJni(); }

} // namespace pagemoor
