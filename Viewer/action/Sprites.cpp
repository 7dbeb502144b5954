#include "Viewer/action/Sprites.h"

#include "DTO/util/PMSquareReader.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

ActionDestroySprite::ActionDestroySprite(PageItem& owner, const Ptr<DTOActionDestroySprite>& record)
    : ActionOnDrawnNodes(owner, record) {
    if (auto last = record->getDtoDestroyAction()) animation = make<ActionAnimation>(owner, last);
}

Ptr<engine::Action> ActionDestroySprite::getBaseAction() {
    auto* sprite = dynamic_cast<FactoryItem*>(getTarget());
    if (!sprite && getTarget()) reportUnsuitableTarget(*getTarget());
    if (!sprite) return engine::delay(0);
    sprite->showDestroySprite(animation ? animation->getBaseAction() : nullptr);
    return engine::sequence(
        {engine::delay(getRecord().getDestroySpriteDelay()), createCallWithTarget([](PageItem& target) {
             // the sprite must not react to touches while it fades out
             target.setActive(false);
             dynamic_cast<FactoryItem&>(target).removeSprite();
         })});
}

AnimationSquare::AnimationSquare(PageItem& owner, const Ptr<DTOAnimationPMSquare>& record)
    : ActionCall(owner, record) {
    const SquareFile& file = PMSquareReader::sharedInstance().loadFile(
        PMResourceManager::fullPathFromRelativePath(record->getFilePMSquare()), record->getScaleToLoad());
    if (!record->getUseSpriteSheets()) file.preloadAnimationFrames(record->getSpriteFolder());
    for (auto& frames : file.loadFrames(record->getSpriteFolder(), record->getUseSpriteSheets()))
        squareAnimations.push_back(make<engine::Animation>(std::move(frames), record->getFrameDelay()));
}

Ptr<engine::Action> AnimationSquare::getBaseAction() {
    return squareAnimations.empty() ? engine::delay(0)
                                    : createCallWithDuration(squareAnimations.front()->getLoopDuration());
}

void AnimationSquare::callback(SpriteSquares& target) {
    EngineActions animations;
    for (const auto& square : squareAnimations) animations.push_back(engine::animate(square));
    target.runAnimationSquares(animations);
}

} // namespace pagemoor
