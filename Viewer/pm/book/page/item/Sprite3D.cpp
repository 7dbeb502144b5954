/*
 * Draws a picture as a flat plane turned in space. The item holds one child that keeps the
 * description, and each draw works out the map from it anew. Actions run on that child and not on
 * the item's own node.
 */
#include "Viewer/pm/book/page/item/Sprite3D.h"

#include "services/PMResourceManager.h"

namespace pagemoor {

namespace {

/// Seen straight from the front, a turned plane is a flat picture that leans: no depth is needed to draw it.
Affine turned(const DTOSprite3D& dto, Size size) {
    float yaw = kiv::math::degreesToRadians(dto.getYaw()),
          pitch = kiv::math::degreesToRadians(dto.getPitch()),
          roll = kiv::math::degreesToRadians(dto.getRoll());
    float cy = std::cos(yaw), sy = std::sin(yaw), cp = std::cos(pitch), sp = std::sin(pitch),
          cr = std::cos(roll), sr = std::sin(roll);
    // With a yaw of 60 degrees and no pitch or roll the first term is 0.5, so a picture 200 wide
    // covers 100; at 90 degrees it has no width left.
    Affine turn{cy * cr + sy * sp * sr, cp * sr, sy * sp * cr - cy * sr, cp * cr, 0, 0};
    Point middle{size.width / 2, size.height / 2};
    Point towardsReader = Point{sy * cp, -sp} * dto.getZDistance();
    // Taking off the turned middle keeps the centre in place; otherwise the picture would swing
    // around its corner.
    Point shift = middle + towardsReader - turn(middle);
    turn.tx = shift.x;
    turn.ty = shift.y;
    return turn;
}

class TurnedPicture : public engine::Sprite {
public:
    TurnedPicture(Ptr<engine::SpriteFrame> frame, Ptr<DTOSprite3D> dto)
        : Sprite(std::move(frame)), dto(std::move(dto)) {
        setFlipX(this->dto->getMirrorImage());
    }
    void draw(engine::Renderer& renderer, const Affine& toScreen) override {
        Sprite::draw(renderer, toScreen * turned(*dto, getContentSize()));
    }

private:
    Ptr<DTOSprite3D> dto;
};

} // namespace

Sprite3D::Sprite3D(Ptr<DTOSprite3D> description) : PageItem(description) {
    auto picture = PMResourceManager::spriteFromFileOrSpriteSheet(description->getImagemPath());
    if (!picture) return;
    baseImage = make<TurnedPicture>(picture->getDisplayFrame(), description);
    baseImage->setAnchorPoint({0, 0});
    setContentSize(baseImage->getContentSize());
    addChild(baseImage);
}

// Without a picture nothing runs, and the empty list counts as done in `Action`.
EngineActions Sprite3D::runBaseAction(const Ptr<engine::Action>& action) {
    return baseImage ? EngineActions{baseImage->runAction(action->copy())} : EngineActions();
}

} // namespace pagemoor
