#pragma once

#include "Viewer/plain/Sprite.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

/// A picture in pieces, over a background if it has one. What actions do to the puzzle they do to all of it.
template <class Piece>
class PicturePuzzle : public PageItem {
public:
    /// In the order of the game.
    const std::vector<Ptr<Piece>>& getPieces() const { return pieces; }

    /// As they are drawn, so that the piece on top gets the touch.
    std::vector<PageItem*> getOrderedItems() override {
        std::vector<PageItem*> ordered;
        for (const auto& child : getChildren())
            if (auto* item = dynamic_cast<PageItem*>(child.get())) ordered.push_back(item);
        return ordered;
    }
    Looks getLooks() override {
        Looks looks{background.get()};
        for (const auto& piece : pieces) looks.add(piece.get());
        return looks;
    }

protected:
    PicturePuzzle(Page& page, Ptr<DTOPageItem> dto, const std::string& backgroundImage)
        : PageItem(page, std::move(dto)),
          background(PMResourceManager::spriteFromFileOrSpriteSheet(backgroundImage)) {
        if (background) background->setAnchorPoint({0, 0});
        addChild(background);
    }
    void addPiece(Ptr<Piece> piece) {
        addChild(piece, piece->getDepth());
        pieces.push_back(std::move(piece));
    }

    std::vector<Ptr<Piece>> pieces;

private:
    Ptr<engine::Sprite> background; ///< null when missing
};

} // namespace pagemoor
