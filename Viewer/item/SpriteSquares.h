#pragma once

#include "DTO/item/DTOSpriteSquares.h"
#include "Viewer/item/PageItem.h"
#include "engine/Sprite.h"

namespace pagemoor {

/// A picture cut into squares, each with frames of its own: only what moves in it is stored more than once.
class SpriteSquares : public PageItem {
public:
    SpriteSquares(BasePage& page, Ptr<DTOSpriteSquares> dto);
    ~SpriteSquares() override;

    float getScaleToLoad() const { return getDTOAs<DTOSpriteSquares>()->getScaleToLoad(); }
    /// One for each square, or none runs.
    void runAnimationSquares(const EngineActions& animations);
    /// One for each square, as far as they go.
    void setDisplayFrame(const std::vector<Ptr<engine::SpriteFrame>>& frames);
    /// The next action runs on every square instead of the whole.
    void setRunActionOnChildren(bool run) { runActionOnChildren = run; }
    EngineActions runBaseAction(const Ptr<engine::Action>& action) override;

private:
    void loadSquares();

    std::vector<Ptr<engine::Sprite>> squares;
    std::vector<std::string> squareNames;
    bool runActionOnChildren = false;
};

} // namespace pagemoor
