#include "Viewer/window/AnimateByTranslation.h"

namespace pagemoor {

AnimateByTranslation::AnimateByTranslation(Page& page, Ptr<DTOAnimateByTranslation> record, float width)
    : PageItemContainer(page, record), width(width),
      timeUntilSpeedCheck(record->getDeltaTimeToExecutionAction()) {
    if (!record->getAnimateSprite()) return;
    sprite = make<SpriteSquares>(getPage(), record->getAnimateSprite());
    addChild(sprite, sprite->getDepth());
    frameSelector = std::make_unique<AnimateByControl>(sprite.get(), record->getFilePMSquare(), 0, width,
                                                       record->getScaleToLoad());
    if (!record->getUseAnimateWithSpriteSheets())
        frameSelector->createAllFrames(record->getSpriteFolderPath());
}

void AnimateByTranslation::moveAnimation(Point offset) {
    constexpr float straightEnough = 0.9063f; // the cosine of 25 degrees
    Point along = getDTOAs<DTOAnimateByTranslation>()->getDirection();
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
    const auto record = getDTOAs<DTOAnimateByTranslation>();
    moveAnimation(offset);
    if (!record->getEnableInertia()) return;
    inertialMotion.moveWithFinger(offset);
    if (isAboveSpeedThreshold || inertialMotion.getSpeed().length() <= record->getVelocityThreshold()) return;
    isAboveSpeedThreshold = true;
    forceRunActionById(record->getActionWhenHighSpeed());
}

void AnimateByTranslation::animateEnded(bool wasDragged) {
    inertialMotion.endDrag(wasDragged ? 0.1f : 0);
    if (!getDTOAs<DTOAnimateByTranslation>()->getEnableInertia() || !frameSelector ||
        frameSelector->getNumberOfFrames() == 0)
        return;
    float frame = std::trunc(width / float(frameSelector->getNumberOfFrames()));
    animationProgress = frame * float(frameSelector->getCurrentFrameIndex()) + 1;
}

void AnimateByTranslation::update(float dt) {
    PageItemContainer::update(dt);
    if (!getDTOAs<DTOAnimateByTranslation>()->getEnableInertia()) return;
    moveAnimation(inertialMotion.step(dt));
    executeAction(dt);
}

void AnimateByTranslation::executeAction(float dt) {
    const auto record = getDTOAs<DTOAnimateByTranslation>();
    if (timeUntilSpeedCheck > dt) {
        timeUntilSpeedCheck -= dt;
    } else if (inertialMotion.getSpeed().length() < record->getVelocityThreshold()) {
        isAboveSpeedThreshold = false;
        timeUntilSpeedCheck = record->getDeltaTimeToExecutionAction() + dt;
        forceRunActionById(record->getActionWhenLowSpeed());
    }
}

} // namespace pagemoor
