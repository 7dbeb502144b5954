#include "Viewer/action/Sprites.h"

#include "DTO/util/PMSquareReader.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

ActionDestroySprite::ActionDestroySprite(PageItem& owner, const Ptr<DTOActionDestroySprite>& dto)
    : ActionOnDrawnNodes(owner, dto) {
    if (auto description = dto->getDtoDestroyAction()) animation = make<ActionAnimation>(owner, description);
}

Ptr<engine::Action> ActionDestroySprite::getBaseAction() {
    auto* sprite = dynamic_cast<FactoryItem*>(getTarget());
    if (!sprite && getTarget()) reportUnsuitableTarget(*getTarget());
    if (!sprite) return engine::delay(0);
    sprite->showDestroySprite(animation ? animation->getBaseAction() : nullptr);
    return engine::sequence(
        {engine::delay(dto().getDestroySpriteDelay()), createCallWithTarget([](PageItem& target) {
             // the sprite must not react to touches while it fades out
             target.setActive(false);
             dynamic_cast<FactoryItem&>(target).removeSprite();
         })});
}

AnimationSquare::AnimationSquare(PageItem& owner, const Ptr<DTOAnimationPMSquare>& dto)
    : ActionCall(owner, dto) {
    const SquareFile& file = PMSquareReader::sharedInstance().loadFile(
        PMResourceManager::fullPathFromRelativePath(dto->getFilePMSquare()), dto->getScaleToLoad());
    if (!dto->getUseSpriteSheets()) file.preloadAnimationFrames(dto->getSpriteFolder());
    for (auto& frames : file.loadFrames(dto->getSpriteFolder(), dto->getUseSpriteSheets()))
        squareAnimations.push_back(make<engine::Animation>(std::move(frames), dto->getFrameDelay()));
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
