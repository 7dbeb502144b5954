#include "Viewer/plain/Sprite.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/ActionDelegate.h"
#include "Viewer/item/Shape.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

Sprite::Sprite(Page& page, Ptr<DTOSprite> record) : PageItem(page, record) {
    showInitialImage(PMResourceManager::spriteFromFileOrSpriteSheet(record->getImagePath()));
}

Sprite::Sprite(Page& page, Ptr<DTOSprite> record, Ptr<engine::Sprite> image)
    : PageItem(page, std::move(record)) {
    showInitialImage(std::move(image));
}

void Sprite::showInitialImage(Ptr<engine::Sprite> image) {
    if (!image) return;
    if (float scale = getDTOAs<DTOSprite>()->getScale(); scale != 1) setScale(scale);
    showImage(std::move(image));
}

Sprite::~Sprite() = default;

const Ptr<engine::MutableTexture>& Sprite::getMutableTexture() {
    if (mutableTexture || !imageNode || !getDTOAs<DTOSprite>()->getHasMutableTexture()) return mutableTexture;
    if (auto image = imageNode->getDisplayFrame()->readImage()) {
        mutableTexture = make<engine::MutableTexture>(*image);
        imageNode->setDisplayFrame(make<engine::SpriteFrame>(mutableTexture));
    }
    return mutableTexture;
}

void Sprite::showImage(Ptr<engine::Sprite> image) {
    setContentSize(image->getContentSize());
    if (imageNode) {
        // A running fade continues, but tints, animations and endless actions end, because they were started
        // for the old image.
        stopEndlessImageActions();
        // An "Animation" whose "Delay To Run" has not ended must neither replace nor move the new image
        // later.
        for (auto property : {engine::NodeProperty::Picture, engine::NodeProperty::Position})
            engine::Scheduler::preventPropertyClaims(*imageNode, property);
        imageNode->setPosition({});
        imageNode->setShaderProgram(nullptr);
        imageNode->setDisplayFrame(image->getDisplayFrame());
        imageNode->runAction(engine::tintToOriginalColor(0));
        return;
    }
    image->setAnchorPoint({0, 0});
    addChild(image);
    imageNode = std::move(image);
}

void Sprite::stopEndlessImageActions() {
    auto isKept = [this](const engine::Task& task) {
        const auto& actions = getActionDelegate().getActions();
        return static_cast<const engine::Action&>(task).getDuration() < engine::Task::infiniteDuration &&
               std::ranges::none_of(actions, [&](auto& a) { return a->isTaskOfEndlessAnimation(task); });
    };
    getActionDelegate().stopAndDisableTap([&] { imageNode->stopAllActions(isKept); });
}

void Sprite::changeSprite(const std::string& imageName) {
    auto image = PMResourceManager::spriteFromFileOrSpriteSheet(imageName);
    if (!image) return;
    mutableTexture = nullptr;
    showImage(std::move(image));
}

void Sprite::setDisplayFrame(Ptr<engine::SpriteFrame> frame) {
    if (imageNode) imageNode->setDisplayFrame(std::move(frame));
}

engine::Texture* Sprite::getTexture() const { return imageNode ? imageNode->getTexture() : nullptr; }

void Sprite::setAntiAliasTexture() {
    if (auto* texture = getTexture()) texture->enableMipmaps();
}

int Sprite::getWidth() const { return imageNode ? int(imageNode->getContentSize().width) : 0; }
int Sprite::getHeight() const { return imageNode ? int(imageNode->getContentSize().height) : 0; }

void Sprite::setSpriteScale(float scale) {
    setScale(scale);
    setScaleShape(scale, scale);
}

void Sprite::setScaleShape(float x, float y) {
    if (getShape()) getShape()->setShapeScale({x, y});
}

} // namespace pagemoor
