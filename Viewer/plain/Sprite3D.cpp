#include "Viewer/plain/Sprite3D.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

namespace {

/// Returns the two-dimensional transform that shows an image after a rotation in three dimensions. There is
/// no perspective, so this transform is sufficient.
Affine getProjection(const Rotation3D& angles, float zDistance, Size size) {
    float yaw = kiv::math::degreesToRadians(angles.yaw), pitch = kiv::math::degreesToRadians(angles.pitch),
          roll = kiv::math::degreesToRadians(angles.roll);
    float cy = std::cos(yaw), sy = std::sin(yaw), cp = std::cos(pitch), sp = std::sin(pitch),
          cr = std::cos(roll), sr = std::sin(roll);
    Affine turn{cy * cr + sy * sp * sr, cp * sr, sy * sp * cr - cy * sr, cp * cr, 0, 0};
    Point middle{size.width / 2, size.height / 2};
    Point towardsReader = Point{sy * cp, -sp} * zDistance;
    Point shift = middle + towardsReader - turn(middle);
    turn.tx = shift.x;
    turn.ty = shift.y;
    return turn;
}

class RotatedImage : public engine::Sprite {
public:
    RotatedImage(Ptr<engine::SpriteFrame> frame, float zDistance)
        : Sprite(std::move(frame)), zDistance(zDistance) {}
    void draw(engine::Renderer& renderer, const Affine& toScreen) override {
        if (auto* item = findParent<Sprite3D>())
            Sprite::draw(renderer,
                         toScreen * getProjection(item->getRotation3D(), zDistance, getContentSize()));
    }

private:
    float zDistance;
};

} // namespace

Sprite3D::Sprite3D(Page& page, Ptr<DTOSprite3D> record)
    : PageItem(page, record), rotation3D{record->getYaw(), record->getPitch(), record->getRoll()} {
    auto picture = PMResourceManager::spriteFromFileOrSpriteSheet(record->getImagemPath());
    if (!picture) return;
    imageNode = make<RotatedImage>(picture->getDisplayFrame(), record->getZDistance());
    imageNode->setAnchorPoint({0, 0});
    setMirrored(record->getMirrorImage());
    setContentSize(imageNode->getContentSize());
    addChild(imageNode);
}

void Sprite3D::setMirrored(bool mirrored) {
    if (imageNode) imageNode->setFlipX(mirrored);
}

} // namespace pagemoor
