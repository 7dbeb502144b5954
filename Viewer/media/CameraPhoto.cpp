#include "Viewer/media/CameraPhoto.h"

#include "Viewer/screen/PMWindowHelper.h"

namespace pagemoor {

void adjustPhotoSizeAndScale(engine::Sprite& photo, int angle, bool mirrored) {
    const bool lying = angle % 180 != 0;
    photo.setRotation(float(angle));
    if (lying)
        photo.setFlipY(mirrored);
    else
        photo.setFlipX(mirrored);

    auto& window = PMWindowHelper::sharedInstance();
    engine::Size upright = photo.getContentSize();
    if (upright.isEmpty()) return;
    if (lying) std::swap(upright.width, upright.height);
    photo.setScale(window.getResizePolicy() == PMWindowHelper::FitWidth
                       ? window.getGLWidth() / upright.width
                       : window.getGLHeight() / upright.height);
}

engine::Point getCameraOffset() {
    return PMWindowHelper::sharedInstance().convertFromWorldToScreenPosition({0, 0});
}

} // namespace pagemoor
