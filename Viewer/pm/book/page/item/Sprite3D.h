#pragma once

#include "DTO/item/DTOSprite3D.h"
#include "Viewer/pm/book/page/item/PageItem.h"
#include "engine/Sprite.h"

namespace pagemoor {

/// A picture turned in space, as a card that lies there or stands on its edge.
class Sprite3D : public PageItem {
public:
    explicit Sprite3D(Ptr<DTOSprite3D> dto);
    static Ptr<Sprite3D> Sprite3DWithDTO(Ptr<DTOSprite3D> dto) { return make<Sprite3D>(std::move(dto)); }

    EngineActions runBaseAction(const Ptr<engine::Action>& action) override;

private:
    /// Null when there is no such picture.
    Ptr<engine::Sprite> baseImage;
};

} // namespace pagemoor
