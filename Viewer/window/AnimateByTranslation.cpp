#include "Viewer/window/AnimateByTranslation.h"

namespace pagemoor {

AnimateByTranslation::AnimateByTranslation(Page& page, Ptr<DTOAnimateByTranslation> dto, float width)
    : PageItemContainer(page, dto), description(dto), width(width),
      countdown(dto->getDeltaTimeToExecutionAction()) {
    if (!dto->getAnimateSprite()) return;
    auto sprite = make<SpriteSquares>(getPage(), dto->getAnimateSprite());
    addChild(sprite, sprite->getDepth());
    control = std::make_unique<AnimateByControl>(sprite.get(), dto->getFilePMSquare(), 0, width,
                                                 dto->getScaleToLoad());
    if (!dto->getUseAnimateWithSpriteSheets()) control->createAllFrames(dto->getSpriteFolderPath());
}

void AnimateByTranslation::wind(Point way) {
    constexpr float straightEnough = 0.9063f; // the cosine of 25 degrees
    Point along = description->getDirection();
    float length = way.length(), lengths = length * along.length();
    if (!control || control->getNumberOfFrames() == 0 || !(lengths > 0 && width > 0)) return;
    float cosine = (way.x * along.x + way.y * along.y) / lengths;
    if (cosine >= straightEnough)
        value += length;
    else if (cosine <= -straightEnough)
        value -= length;
    value -= width * (std::ceil(value / width) - 1); // keep `value` between 0 and `width`
    control->updateControlValue(value);
}

void AnimateByTranslation::animateBegan() { glide.hold(); }

void AnimateByTranslation::animateMoved(Point way) {
    wind(way);
    if (!description->getEnableInertia()) return;
    glide.drag(way);
    if (fast || glide.getSpeed().length() <= description->getVelocityThreshold()) return;
    fast = true;
    forceRunActionById(description->getActionWhenHighSpeed());
}

void AnimateByTranslation::animateEnded() {
    glide.letGo(0.1f);
    if (!description->getEnableInertia() || !control || control->getNumberOfFrames() == 0) return;
    float frame = std::trunc(width / float(control->getNumberOfFrames()));
    value = frame * float(control->getCurrentFrameIndex()) + 1;
}

void AnimateByTranslation::update(float dt) {
    PageItemContainer::update(dt);
    if (!description->getEnableInertia()) return;
    wind(glide.step(dt));
    executeAction(dt);
}

void AnimateByTranslation::executeAction(float dt) {
    if (countdown > dt) {
        countdown -= dt;
    } else if (glide.getSpeed().length() < description->getVelocityThreshold()) {
        fast = false;
        countdown = description->getDeltaTimeToExecutionAction() + dt;
        forceRunActionById(description->getActionWhenLowSpeed());
    }
}

} // namespace pagemoor
