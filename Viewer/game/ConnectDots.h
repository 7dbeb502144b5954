#pragma once

#include "DTO/motion/DTOMazeByLine.h"
#include "Viewer/game/Dot.h"
#include "Viewer/touch/Paint.h"

namespace pagemoor {

/// A touch behaviour for connect-the-dots games: the reader draws lines from dot to dot. A correct line
/// stays. A wrong line changes its colour for a moment and is then removed. An unfinished line is removed
/// when the finger is lifted.
class ConnectDots : public Paint {
public:
    /// The condition that a line between two dots must fulfil.
    enum LineCondition { StraightLine, InsideShape, AnyLine };

    ConnectDots(PageItem& owner, const Ptr<DTOConnectDots>& record);

    /// Sets the condition for lines. A number that is no `LineCondition` is ignored.
    void setConditionToConnect(int condition);
    /// Returns whether the reader may connect these two dots now. In a "Sequential" game, the lines must be
    /// drawn in the order of the dots. Other games allow every order.
    bool checkSequence(const Dot& dot, const Dot& previous) const;

    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void update(float dt) override;

protected:
    virtual void initDots(const DTOConnectDots& record);
    /// Paints a pixel and adds it to the current line. Pixels that already have the paint colour are skipped.
    virtual void setPixelCheckingLogic(PMPixel pixel);
    void paintRow(int y, int first, int last) override;
    /// Called when the finger has moved to a point of the page.
    virtual void handleFingerPosition(Point onPage);
    /// Returns the dot whose circle contains the point, or null. Ignores the dot `except`.
    Dot* findDotAt(Point onPage, const Dot* except = nullptr) const;
    /// Stores the current line in the image, so that it stays when the finger is lifted.
    void makeLinePermanent();
    /// Shows the current line in the "Wrong Paint Color". The line is removed a moment later.
    void applyWrongColorAndRemoveTrackPixels();
    void removeWrongLines();

    Ptr<DTOConnectDots> record;
    std::vector<Ptr<Dot>> dots;
    bool isLineInsideShape = true;

private:
    /// Converts a point to the coordinates of the dots. If the image keeps its distance to the edge of the
    /// screen ("Bleeding Offset X"), the dots move with the image.
    Point getPositionOnPage(Point inWorld) const;
    bool checkCondition(const Dot& dot, const Dot& previous) const;
    bool isStrokeInsideShape(std::size_t firstPixelIndex) const;
    void restorePixelsPaintedIn(std::vector<PMPixel>& pixels, Color4 color);
    bool hasMissingLines() const { return std::ranges::any_of(dots, &Dot::hasMissingLines); }

    int conditionToConnect = StraightLine;
    int correctlyDrawnLineCount = 0;
    Dot* currentDot = nullptr;
    std::vector<Point> path; ///< the positions of the finger since the last dot, in page coordinates
    std::vector<PMPixel> currentLinePixels, wrongLinePixels;
    /// the image without the current line and without wrong lines; empty between touches
    std::vector<Color4> pixelsWithoutCurrentLine;
    float secondsSinceWrongLine = -1; ///< -1 if no wrong line is visible
};

/// A touch behaviour for mazes: the reader draws a line through a shape. When the finger is lifted, all dots
/// on the line count as reached.
class MazeByLine : public ConnectDots {
public:
    MazeByLine(PageItem& owner, const Ptr<DTOMazeByLine>& record);

    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void update(float dt) override { Paint::update(dt); }

protected:
    void handleFingerPosition(Point onPage) override;

private:
    void handleReachedDot(Ptr<Dot> dot);

    std::vector<Point> fingerPath;
    std::vector<Ptr<Dot>> remainingDots;
};

} // namespace pagemoor
