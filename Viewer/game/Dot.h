#pragma once

#include "DTO/game/DTODot.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

struct PMCircle {
    Point centre;
    float radius = 0;

    bool contains(Point p) const { return centre.distance(p) <= radius; }
};

/// A dot in a connect-the-dots game. It stores the other dots to which the reader can still draw a line. The
/// position of a dot is relative to the page.
class Dot : public PageItem {
public:
    Dot(Page& page, Ptr<DTODot> record);

    const PMCircle& getCircle() const { return circle; }
    void addConnectDot(Dot& dot) { connectableDots.push_back(&dot); }
    void removeConnectDot(Dot& dot) { std::erase(connectableDots, &dot); }
    bool canConnect(const Dot& dot) const {
        return std::ranges::find(connectableDots, &dot) != connectableDots.end();
    }
    bool hasMissingLines() const { return !connectableDots.empty(); }

    bool isReached() const { return reached; }
    void setReached(bool r) { reached = r; }
    void onDotConnected() { runActionById(actionOnDotConnected); }

private:
    PMCircle circle;
    std::string actionOnDotConnected;
    /// the dots to which the reader can still draw a line; the game owns them
    std::vector<const Dot*> connectableDots;
    bool reached = false;
};

} // namespace pagemoor
