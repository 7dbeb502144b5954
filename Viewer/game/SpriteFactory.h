#pragma once

#include "DTO/game/DTOSpriteFactory.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

class SpriteFactory;

/// Something that a factory made and takes away again.
class FactoryItem {
public:
    explicit FactoryItem(SpriteFactory& factory) : factory(&factory) {}
    virtual ~FactoryItem() = default;
    /// Null once it is gone.
    SpriteFactory* getFactory() const { return factory.get(); }
    /// Leaves the page, in its own way.
    virtual void removeSprite() = 0;
    /// How it looks when it was hit. The action may be null.
    virtual void showDestroySprite(const Ptr<engine::Action>& action) = 0;

private:
    WeakPtr<SpriteFactory> factory;
};

/// Sets sprites out on the page while it runs. Their sizes and turns are the same on every visit.
class SpriteFactory : public PageItem {
public:
    SpriteFactory(Page& page, Ptr<DTOSpriteFactory> dto);

    /// Makes what the description says. Null without one.
    Ptr<Sprite> addSprite(const Ptr<DTOSprite>& description);
    void removeSprite(Sprite& sprite);
    void runActionOnOldestChild(const std::string& actionId);
    /// The oldest first.
    const std::vector<Ptr<Sprite>>& getSprites() const { return sprites; }

    std::vector<PageItem*> getOrderedItems() override;
    /// Also itself, for all that it made may be gone before a fade ends.
    Looks getLooks() override { return Looks{this}.add(getOrderedItems()); }

private:
    Ptr<Sprite> makeSprite(const Ptr<DTOSprite>& description);

    std::vector<Ptr<Sprite>> sprites;
};

} // namespace pagemoor
