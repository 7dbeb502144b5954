/*
 * Paints a round patch of colour into another item's texture at the first touch, full in the
 * middle and black at the rim. For each pixel it works out which of the described discs would be
 * painted last there, instead of painting them one over the other.
 */
#include "Viewer/pm/book/page/item/action/IluminateArea.h"

#include "DTO/util/AssertBox.h"
#include "Viewer/pm/book/page/IdManager.h"
#include "Viewer/pm/book/page/item/Sprite.h"

namespace pagemoor {

void IluminateArea::pageitemOnTouchBegan(const engine::Touch&) {
    // The first touch is used up even if the sprite is not found.
    if (!std::exchange(firstTouch, false)) return;
    auto* item = findPageItem(dto->getSpriteToPaintId());
    if (!item) return;
    auto* sprite = dynamic_cast<Sprite*>(item);
    Ptr<engine::MutableTexture> texture = sprite ? sprite->getMutableTexture() : nullptr;
    if (!texture) return assertBox("IluminateArea", "assureTextureIsAssigned", 45);
    texture->setAntiAlias();
    paint(*texture);
    texture->apply();
}

float IluminateArea::radiusOfLastDisc(float distance) const {
    float first = dto->getInitialRadiu(), last = dto->getFinalRadius(),
          count = float(dto->getNumberOfCycles());
    if (std::trunc(last) >= distance) return std::trunc(last);
    if (first <= last) return -1;
    // Discs that grow smaller leave a rim of those before.
    float step = (first - last) / count, disc = std::floor((first - distance) / step);
    // From 100 to 20 in 4 cycles the step is 20: at distance 50 the disc is 2 and its radius 60.
    // At 90 the disc is 0, which paints nothing.
    return disc >= 1 ? std::trunc(first - step * disc) : -1;
}

void IluminateArea::paint(engine::MutableTexture& texture) const {
    if (dto->getNumberOfCycles() < 1) return;
    Color4 paint = dto->getPaintColor();
    for (int y = 0; y < texture.getPixelHeight(); ++y)
        for (int x = 0; x < texture.getPixelWidth(); ++x) {
            float distance = std::round(std::hypot(float(x - dto->getX()), float(y - dto->getY())));
            float radius = radiusOfLastDisc(distance);
            if (radius < distance) continue;
            auto fade = [&](int channel) {
                // At distance 50 of radius 60 a channel of 240 falls to 40. Radius 0 would divide
                // by zero.
                return std::uint8_t(radius == 0 ? channel
                                                : channel - int(distance * float(channel) / radius));
            };
            texture.setPixel(x, texture.getPixelHeight() - y,
                             {fade(paint.r), fade(paint.g), fade(paint.b), paint.a});
        }
}

} // namespace pagemoor
