#pragma once

#include "DTO/item/DTOSpriteSquares.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A picture cut into squares, each with frames of its own: only what moves in it is stored more than once.
class SpriteSquares : public PageItem {
public:
    SpriteSquares(Page& page, Ptr<DTOSpriteSquares> dto);
    ~SpriteSquares() override;

    float getScaleToLoad() const { return getDTOAs<DTOSpriteSquares>()->getScaleToLoad(); }
    std::string getSpriteFolder() const { return getDTOAs<DTOSpriteSquares>()->getSpriteFolder(); }
    /// One for each square, or none runs.
    void runAnimationSquares(const EngineActions& animations);
    /// One for each square, as far as they go.
    void setDisplayFrame(const std::vector<Ptr<engine::SpriteFrame>>& frames);
    Looks getLooks() override { return {whole.get()}; }

private:
    /// Holds the squares, which fade and take on colours with it.
    struct Whole : engine::Node {
        void setOpacity(std::uint8_t opacity) override;
        void setColor(Color3 color) override;
        void setShaderProgram(Ptr<engine::Program> program) override;
    };
    void loadSquares();

    Ptr<Whole> whole = make<Whole>();
    std::vector<Ptr<engine::Sprite>> squares;
    std::vector<std::string> squareNames;
};

} // namespace pagemoor
