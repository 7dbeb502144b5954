#pragma once

#include "DTO/game/DTOSwapPuzzle.h"
#include "DTO/game/DTOSwapPuzzlePiece.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/game/puzzle/PicturePuzzle.h"

namespace pagemoor {

class SwapPuzzle;

/// A piece that is touched, never dragged.
class SwapPuzzlePiece : public Sprite {
public:
    SwapPuzzlePiece(Page& page, SwapPuzzle& puzzle, Ptr<DTOSwapPuzzlePiece> dto);

    Point getRightPlace() const { return rightPlace; }
    void setOriginalPosition(Point place) { rightPlace = place; }
    bool isPieceInRightPlace() const { return resting && getPosition() == rightPlace; }
    bool isResting() const { return resting; }
    void movePieceToPosition(Point place);
    void highLightPiece(Color4 color);
    void removePieceHighLight();

    bool pageitemOnTouchBegan(Point point) override;

private:
    SwapPuzzle& puzzle; ///< has this piece as its child
    Point rightPlace;
    bool resting = true;
    Ptr<engine::Action> motion;
};

/// A picture in pieces that change places: the reader touches one, then another. They lie in order until the
/// first touch. Before it, a pointer may show how it is done.
class SwapPuzzle : public PicturePuzzle<SwapPuzzlePiece> {
public:
    SwapPuzzle(Page& page, Ptr<DTOSwapPuzzle> dto);

    bool isPuzzleFinished() const;
    void onTouchBegan(SwapPuzzlePiece& piece);
    void onFinishedMoving();

    void update(float dt) override;

private:
    enum class State { NotStarted, Playing, Finished };

    void ShowHelpAnimation();
    void HideHelpIndicator();
    void disassemble();
    void selectPiece(SwapPuzzlePiece& piece);
    void deselectPieces();
    void swapSelectedPieces();

    Ptr<DTOSwapPuzzle> description;
    GameSound brokenGlassSound, finishedSound, swapSound;
    Ptr<engine::Sprite> helpIndicator; ///< null when nobody is to be shown anything
    std::vector<Ptr<SwapPuzzlePiece>> selected;
    State state = State::NotStarted;
    bool swapped = false;
};

} // namespace pagemoor
