#include "Viewer/window/AnimateByTranslation.h"

namespace pagemoor {

AnimateByTranslation::AnimateByTranslation(Page& page, Ptr<DTOAnimateByTranslation> dto, float width)
    : PageItemContainer(page, dto), description(dto), width(width),
      timeUntilSpeedCheck(dto->getDeltaTimeToExecutionAction()) {
    if (!dto->getAnimateSprite()) return;
    auto sprite = make<SpriteSquares>(getPage(), dto->getAnimateSprite());
    addChild(sprite, sprite->getDepth());
    frameSelector = std::make_unique<AnimateByControl>(sprite.get(), dto->getFilePMSquare(), 0, width,
                                                       dto->getScaleToLoad());
    if (!dto->getUseAnimateWithSpriteSheets()) frameSelector->createAllFrames(dto->getSpriteFolderPath());
}

void AnimateByTranslation::moveAnimation(Point offset) {
    constexpr float straightEnough = 0.9063f; // the cosine of 25 degrees
    Point along = description->getDirection();
    float length = offset.length(), lengths = length * along.length();
    if (!frameSelector || frameSelector->getNumberOfFrames() == 0 || !(lengths > 0 && width > 0)) return;
    float cosine = (offset.x * along.x + offset.y * along.y) / lengths;
    if (cosine >= straightEnough)
        animationProgress += length;
    else if (cosine <= -straightEnough)
        animationProgress -= length;
    // Keep `animationProgress` between 0 and `width`.
    animationProgress -= width * (std::ceil(animationProgress / width) - 1);
    frameSelector->updateControlValue(animationProgress);
}

void AnimateByTranslation::animateBegan() { inertialMotion.beginDrag(); }

void AnimateByTranslation::animateMoved(Point offset) {
    moveAnimation(offset);
    if (!description->getEnableInertia()) return;
    inertialMotion.moveWithFinger(offset);
    if (isAboveSpeedThreshold || inertialMotion.getSpeed().length() <= description->getVelocityThreshold())
        return;
    isAboveSpeedThreshold = true;
    forceRunActionById(description->getActionWhenHighSpeed());
}

void AnimateByTranslation::animateEnded() {
    inertialMotion.endDrag(0.1f);
    if (!description->getEnableInertia() || !frameSelector || frameSelector->getNumberOfFrames() == 0) return;
    float frame = std::trunc(width / float(frameSelector->getNumberOfFrames()));
    animationProgress = frame * float(frameSelector->getCurrentFrameIndex()) + 1;
}

void AnimateByTranslation::update(float dt) {
    PageItemContainer::update(dt);
    if (!description->getEnableInertia()) return;
    moveAnimation(inertialMotion.step(dt));
    executeAction(dt);
}

void AnimateByTranslation::executeAction(float dt) {
    if (timeUntilSpeedCheck > dt) {
        timeUntilSpeedCheck -= dt;
    } else if (inertialMotion.getSpeed().length() < description->getVelocityThreshold()) {
        isAboveSpeedThreshold = false;
        timeUntilSpeedCheck = description->getDeltaTimeToExecutionAction() + dt;
        forceRunActionById(description->getActionWhenLowSpeed());
    }
}

} // namespace pagemoor
