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

/// A sticker that the reader has dragged from the palette to the page. It is removed if it is dropped outside
/// the allowed area. Otherwise it stays there and can be moved again.
class StickerCopy : public Sprite {
public:
    StickerCopy(Page& page, Ptr<DTOSticker> record, StickerContainer& container);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;

private:
    StickerContainer& container;
};

/// A sticker in the palette. If the palette is scrollable, a vertical drag scrolls the palette. Any other
/// drag creates a copy of the sticker, which follows the finger.
class Sticker : public Sprite {
public:
    Sticker(Page& page, Ptr<DTOSticker> record, StickerContainer& container);

    /// Returns the vertical distance to the next row of stickers.
    float getDistance() const { return float(getDTOAs<DTOSticker>()->getDistance()); }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool reactsToDrags() const override { return true; }
    DrawnNodes getDrawnNodes() override { return Sprite::getDrawnNodes().add(copy.get()); }

protected:
    bool letsContainerScroll() const override { return false; }

private:
    enum class DragDirection { Unknown, Vertical, Sideways };
    void detectDragDirection(Point point);

    StickerContainer& container;
    Ptr<StickerCopy> copy; ///< the copy that the finger is dragging, or null
    DragDirection dragDirection = DragDirection::Unknown;
    /// the position of the finger when the touch began or when the palette was last scrolled
    Point fingerStartPosition;
    std::int64_t moveStartTime = 0; ///< when the finger began to move, in microseconds; 0 before that
};

/// A palette of stickers that the reader drags onto the page.
class StickerContainer : public PageItemContainer {
public:
    StickerContainer(Page& page, Ptr<DTOStickerContainer> record);

    bool isScrollable() const { return record->getScrollStickers() != 0 && getShape(); }
    /// Scrolls the palette vertically by the distance between the two finger positions. Then sets
    /// `lastFingerPosition` to `newFingerPosition`.
    void scrollPalette(Point& lastFingerPosition, Point newFingerPosition);
    Ptr<StickerCopy> createNewSprite(Sticker& source);
    void deleteSticker(Ptr<StickerCopy> copy);
    bool isOnRightArea(Point point) const;
    void playTouchEndedSoundEffect() const { touchEndedSound.play(); }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    bool reactsToDrags() const override { return isScrollable(); }
    DrawnNodes getDrawnNodes() override;

protected:
    bool letsContainerScroll() const override { return !isScrollable(); }

private:
    void addStickers();
    void translationOnYContainer(float distance);

    Ptr<DTOStickerContainer> record;
    GameSound stickerCreatedSound, touchEndedSound;
    Ptr<engine::Sprite> background; ///< null if the book defines none
    std::vector<Ptr<Sticker>> paletteStickers;
    /// the y range of the palette; a sticker that leaves it at one end reappears at the other end
    Limits scrollLimits;
    Point fingerPosition;
};

} // namespace pagemoor
