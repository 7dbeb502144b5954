#include "Viewer/item/Sprite.h"

#include "DTO/util/BookPicture.h"
#include "Viewer/item/Shape.h"
#include "Viewer/page/BasePage.h"
#include "services/download/PMResourceManager.h"

namespace pagemoor {

Sprite::Sprite(BasePage& page, Ptr<DTOSprite> description) : PageItem(page, description) {
    auto image = makeBaseImage(description->getImagePath(), description->getHasMutableTexture());
    if (!image) return;
    if (description->getScale() != 1) setScale(description->getScale());
    showBaseImage(std::move(image));
}

Sprite::~Sprite() = default;

Ptr<engine::Sprite> Sprite::makeBaseImage(const std::string& imagePath, bool isMutable) {
    if (!isMutable) return PMResourceManager::spriteFromFileOrSpriteSheet(imagePath);
    auto image = readBookPicture(imagePath);
    if (!image) return nullptr;
    mutableTexture = engine::MutableTexture::fromImage(*image);
    return make<engine::Sprite>(mutableTexture);
}

void Sprite::showBaseImage(Ptr<engine::Sprite> image) {
    setContentSize(image->getContentSize());
    if (baseImage) {
        // A fade goes on, but tints and animations were meant for the old picture.
        engine::Scheduler::takeOver(*baseImage, engine::Aspect::Picture);
        baseImage->setDisplayFrame(image->getDisplayFrame());
        baseImage->runAction(engine::tintBack(0));
        return;
    }
    image->setAnchorPoint({0, 0});
    addChild(image);
    baseImage = std::move(image);
}

void Sprite::changeSprite(const std::string& imageName) {
    if (auto image = makeBaseImage(imageName, getDTOAs<DTOSprite>()->getHasMutableTexture()))
        showBaseImage(std::move(image));
}

void Sprite::setDisplayFrame(Ptr<engine::SpriteFrame> frame) {
    if (baseImage) baseImage->setDisplayFrame(std::move(frame));
}

engine::Texture* Sprite::getTexture() const { return baseImage ? baseImage->getTexture() : nullptr; }

void Sprite::setAntiAliasTexture() {
    if (auto* texture = getTexture()) texture->setAntiAlias();
}

int Sprite::getWidth() const { return baseImage ? int(baseImage->getContentSize().width) : 0; }
int Sprite::getHeight() const { return baseImage ? int(baseImage->getContentSize().height) : 0; }

void Sprite::setSpriteScale(float scale) {
    setScale(scale);
    setScaleShape(scale, scale);
}

void Sprite::setScaleShape(float x, float y) {
    if (getShape()) getShape()->setShapeScale({x, y});
}

} // namespace pagemoor
