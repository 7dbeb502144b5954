#pragma once

#include "DTO/game/DTOSticker.h"
#include "DTO/game/DTOStickerContainer.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

class Sticker;
class StickerContainer;

/// A sticker that was pulled off the palette. It stays where it is dropped, if stickers may lie there, and
/// can be moved again.
class StickerCopy : public Sprite {
public:
    StickerCopy(Page& page, Ptr<DTOSticker> dto, StickerContainer& container);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;

private:
    StickerContainer& container;
};

/// Lies on the palette. A finger that goes up or down scrolls the palette, any other way pulls off a copy.
class Sticker : public Sprite {
public:
    Sticker(Page& page, Ptr<DTOSticker> dto, StickerContainer& container);

    /// How much room it takes from top to bottom.
    float getDistance() const { return float(getDTOAs<DTOSticker>()->getDistance()); }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool answersDrags() const override { return true; }
    Looks getLooks() override { return Sprite::getLooks().add(copy.get()); }

private:
    enum class Way { Unknown, Vertical, Sideways };
    void findWay(Point point);

    StickerContainer& container;
    Ptr<StickerCopy> copy; ///< while it is pulled
    Way way = Way::Unknown;
    Point start;             ///< of the finger, or how far it has scrolled
    std::int64_t moving = 0; ///< since when the finger moves, in microseconds; 0 while it does not
};

/// A palette of stickers and the place to put them.
class StickerContainer : public PageItemContainer {
public:
    StickerContainer(Page& page, Ptr<DTOStickerContainer> dto);

    bool scrolls() const { return description->getScrollStickers() != 0; }
    /// Moves the palette up and down with a finger, and notes how far that has come.
    void scrollPalette(Point& from, Point to);
    Ptr<StickerCopy> createNewSprite(Sticker& source);
    void deleteSticker(Ptr<StickerCopy> copy);
    bool isOnRightArea(Point point) const;
    void playTouchEndedSoundEffect() const { touchEndedSound.play(); }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    bool answersDrags() const override { return scrolls(); }
    Looks getLooks() override;

private:
    void addStickers();
    void translationOnYContainer(float way);

    Ptr<DTOStickerContainer> description;
    GameSound createSound, touchEndedSound;
    Ptr<engine::Sprite> background; ///< null without one
    std::vector<Ptr<Sticker>> palette;
    Limits band; ///< in which the palette goes round
    Point finger;
};

} // namespace pagemoor
