#pragma once

#include "DTO/item/DTOSpriteSquares.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// An image that is divided into squares. Each square has its own animation, so parts of the image that do
/// not move are stored only once.
class SpriteSquares : public PageItem {
public:
    SpriteSquares(Page& page, Ptr<DTOSpriteSquares> record);
    ~SpriteSquares() override;

    /// Returns the factor by which the positions of the squares are multiplied ("Scale To Load").
    float getScaleToLoad() const { return getDTOAs<DTOSpriteSquares>()->getScaleToLoad(); }
    /// Returns the folders in which the images are searched: first the "Sprite Folder" of each animation of
    /// this item, then the "Sprite Folder" of the item itself.
    std::vector<std::string> getSpriteFolders() const;
    /// Runs one animation on each square. Logs an error if the number of animations differs from the number
    /// of squares.
    void runAnimationSquares(const EngineActions& animations);
    /// Sets the image of each square. A square keeps its image if its entry is null or missing.
    void setDisplayFrame(const std::vector<Ptr<engine::SpriteFrame>>& frames);
    DrawnNodes getDrawnNodes() override { return {squareLayer.get()}; }

private:
    /// The parent node of all squares. It passes its opacity, colour and shader to them.
    struct SquareLayer : engine::Node {
        void setOpacity(std::uint8_t opacity) override;
        void setColor(Color3 color) override;
        void setShaderProgram(Ptr<engine::Program> program) override;
    };
    /// Creates a sprite for each square of the image.
    void loadSquares();

    Ptr<SquareLayer> squareLayer = make<SquareLayer>();
    std::vector<Ptr<engine::Sprite>> squares;
    std::vector<std::string> squareImagePaths; ///< the path of the first image of each square
};

} // namespace pagemoor
