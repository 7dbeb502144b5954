#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"
#include "DTO/motion/DTOTouchMove.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/item/PanHold.h"

namespace pagemoor {

/// What a held finger does to its item: drag it, turn it, paint on it. The base plays the sounds.
class OnTouchMove {
public:
    OnTouchMove(PageItem& owner, const Ptr<DTOTouchMove>& description);
    virtual ~OnTouchMove() = default;
    /// Null when the description asks for no behaviour that a reader's finger has. Written where the kinds
    /// are known, in `page/TouchMoveFactory.cpp`.
    static std::unique_ptr<OnTouchMove> factoryOnTouchMove(PageItem& owner,
                                                           const Ptr<DTOTouchMove>& description);

    virtual void onTouchBegan(const engine::Touch& touch);
    virtual void pageitemOnTouchBegan(const engine::Touch&) {}
    virtual void onTouchMoved(const engine::Touch&) {}
    virtual void onTouchEnded(const engine::Touch& touch);
    /// The touch that began goes to somebody else, or the item leaves the scene: no end will come. Gives back
    /// what the touch has taken.
    virtual void onTouchLost() { pan.release(); }
    /// Every frame while the item is held.
    virtual void onTouchPressed();
    virtual void onEnter() {}
    virtual void update(float /*dt*/) {}
    /// What the item lies in follows the finger too, and has taken it along so far.
    virtual void onCarriedAlong(Point /*way*/) {}
    /// The finger draws or turns something on the item, so what that lies in must not follow it.
    virtual bool keepsDrags() const { return false; }

protected:
    void playRepeatedSound();

    PageItem& owner;
    PanHold pan{owner}; ///< released with the touch

private:
    float soundVolume = 1;
    std::string soundEffect;
    std::vector<std::string> randomSounds;
    std::int64_t soundInterval = 0, lastSound = 0; ///< microseconds
};

/// Hears of touches anywhere on the page that no item claimed.
class NotCollidesTouch {
public:
    virtual ~NotCollidesTouch() = default;
    /// Written there too.
    static std::unique_ptr<NotCollidesTouch>
    factoryNotCollidesTouch(PageItem& owner, const Ptr<DTONotCollidesTouch>& description);
    virtual void onTouchBegan(const engine::Touch& touch) = 0;
};

} // namespace pagemoor
