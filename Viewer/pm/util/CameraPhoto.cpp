#include "Viewer/pm/util/CameraPhoto.h"

#include "Viewer/pm/util/PMWindowHelper.h"
#include "engine/Texture.h"
#include "platform/android/CameraController.h"

namespace pagemoor {

float getPhotoScale(const engine::Sprite& photo) {
    const engine::Texture* picture = photo.getTexture();
    if (!picture) return 1;
    auto& window = PMWindowHelper::sharedInstance();
    return window.getResizePolicy() == PMWindowHelper::FitWidth
               ? window.getGLWidth() / picture->getContentSize().width
               : window.getGLHeight() / picture->getContentSize().height;
}

void adjustPhotoSizeAndScale(engine::Sprite& photo) {
    photo.setScale(getPhotoScale(photo));
    photo.setRotation(float(CameraController::sharedInstance().getRotationAngle()));
}

engine::Point getCameraOffset() {
    return PMWindowHelper::sharedInstance().convertFromWorldToScreenPosition({0, 0});
}

} // namespace pagemoor
