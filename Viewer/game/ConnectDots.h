#pragma once

#include "DTO/motion/DTOMazeByLine.h"
#include "Viewer/game/Dot.h"
#include "Viewer/touch/Paint.h"

namespace pagemoor {

/// The finger draws lines from dot to dot. A line between two dots that belong together stays; a wrong one
/// turns red for a moment; one that ends nowhere goes with the finger.
class ConnectDots : public Paint {
public:
    /// What a line must be like to count.
    enum Condition { StraightLine, InsideShape, Anything };

    ConnectDots(PageItem& owner, const Ptr<DTOConnectDots>& description);

    /// Ignores what is none.
    void setConditionToConnect(int condition);
    /// Whether two dots are the next ones in a game that has an order.
    bool checkSequence(const Dot& dot, const Dot& previous) const;

    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void update(float dt) override;

protected:
    virtual void initDots(const DTOConnectDots& description);
    /// Paints a pixel that has another colour, and remembers it.
    virtual void setPixelCheckingLogic(PMPixel pixel);
    void paintRow(int y, int first, int last) override;
    /// The finger has come to a point of the page.
    virtual void follow(Point onPage);
    /// Null for none.
    Dot* dotAt(Point onPage, const Dot* except = nullptr) const;
    /// What was painted since the last time will not go any more.
    void keepStroke();
    /// The same becomes red.
    void applyWrongColorAndRemoveTrackPixels();
    void takeBackWrong();

    Ptr<DTOConnectDots> description;
    std::vector<Ptr<Dot>> dots;
    bool stillInside = true;

private:
    bool checkCondition(const Dot& dot, const Dot& previous) const;
    bool checkIfStrokeIsInsideTheShape(std::size_t from) const;
    void takeBack(std::vector<PMPixel>& pixels, Color4 shown);
    bool hasLinksLeft() const { return std::ranges::any_of(dots, &Dot::hasConnectDots); }

    int condition = StraightLine;
    int currentDotIndex = 0; ///< counts the lines of a game that has an order
    Dot* currentDot = nullptr;
    std::vector<Point> path; ///< of the finger since the last dot, on the page
    std::vector<PMPixel> stroke, wrong;
    std::vector<Color4> kept; ///< the picture without these two, while it is touched
    float wrongTime = -1;     ///< seconds since a line became red; -1 for none
};

/// The finger draws its way through a shape, and reaches every dot that it passes.
class MazeByLine : public ConnectDots {
public:
    MazeByLine(PageItem& owner, const Ptr<DTOMazeByLine>& description);

    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void update(float dt) override { Paint::update(dt); }

protected:
    void follow(Point onPage) override;

private:
    void reach(Ptr<Dot> dot);

    std::vector<Point> mazePath;
    std::vector<Ptr<Dot>> dotsLeft;
};

} // namespace pagemoor
