#pragma once

#include "DTO/game/DTOSpriteFactory.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

class SpriteFactory;

/// The interface of sprites that are created by a `SpriteFactory`.
class FactoryItem {
public:
    explicit FactoryItem(SpriteFactory& factory) : factory(&factory) {}
    virtual ~FactoryItem() = default;
    /// Returns null if the factory no longer exists.
    SpriteFactory* getFactory() const { return factory.get(); }
    /// Removes the sprite from the page. Some sprites fade out first.
    virtual void removeSprite() = 0;
    /// Called when an action destroys the sprite. Some sprites then show another image. `action` is an
    /// animation for this image, and may be null. Only bugs use `action`.
    virtual void showDestroySprite(const Ptr<engine::Action>& action) = 0;

private:
    WeakPtr<SpriteFactory> factory;
};

/// An item that creates sprites while the page is shown, for example soap bubbles. Some sprites have random
/// sizes and rotations, which are usually the same on every visit to the page.
class SpriteFactory : public PageItem {
public:
    SpriteFactory(Page& page, Ptr<DTOSpriteFactory> record);

    /// Creates a sprite from a record and adds it. Returns null if `record` is null.
    Ptr<Sprite> addSprite(const Ptr<DTOSprite>& record);
    void removeSprite(Sprite& sprite);
    void runActionOnOldestChild(const std::string& actionId);
    /// Returns the sprites that exist, beginning with the oldest.
    const std::vector<Ptr<Sprite>>& getSprites() const { return sprites; }

    std::vector<PageItem*> getOrderedItems() override;
    /// Returns the nodes on which a fade runs. The factory itself is one of them, because a fade needs at
    /// least one node, even if all sprites are removed.
    DrawnNodes getDrawnNodes() override { return DrawnNodes{this}.add(getOrderedItems()); }

private:
    Ptr<Sprite> createSprite(const Ptr<DTOSprite>& record);

    std::vector<Ptr<Sprite>> sprites;
};

} // namespace pagemoor
