#pragma once

#include "Viewer/plain/Sprite.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

/// The base class for puzzles that consist of pieces and an optional background. An action that fades or
/// tints the puzzle affects the pieces and the background.
template <class Piece>
class PicturePuzzle : public PageItem {
public:
    /// Returns the pieces. Their order can differ from the order in the book, because some puzzles shuffle
    /// this list.
    const std::vector<Ptr<Piece>>& getPieces() const { return pieces; }

    /// Returns the pieces and buttons in drawing order, from back to front. The page offers touches to them
    /// in the reverse order.
    std::vector<PageItem*> getOrderedItems() override {
        std::vector<PageItem*> ordered;
        for (const auto& child : getChildren())
            if (auto* item = dynamic_cast<PageItem*>(child.get())) ordered.push_back(item);
        return ordered;
    }
    DrawnNodes getDrawnNodes() override {
        DrawnNodes looks{background.get()};
        for (const auto& piece : pieces) looks.add(piece.get());
        return looks;
    }

protected:
    PicturePuzzle(Page& page, Ptr<DTOPageItem> record, const std::string& backgroundImage)
        : PageItem(page, std::move(record)),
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
    Ptr<engine::Sprite> background; ///< null if the book defines none
};

} // namespace pagemoor
