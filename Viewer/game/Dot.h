#pragma once

#include "DTO/game/DTODot.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

struct PMCircle {
    Point centre;
    float radius = 0;

    bool contains(Point p) const { return centre.distance(p) <= radius; }
};

/// One dot of a connect-the-dots game: where it lies on the page, and to which other dots a line may still be
/// drawn. The game keeps its dots; none of them is a child of the page.
class Dot : public PageItem {
public:
    Dot(Page& page, Ptr<DTODot> dto);

    const PMCircle& getCircle() const { return circle; }
    void addConnectDot(Dot& dot) { connectable.push_back(&dot); }
    void removeConnectDot(Dot& dot) { std::erase(connectable, &dot); }
    bool canConnect(const Dot& dot) const {
        return std::ranges::find(connectable, &dot) != connectable.end();
    }
    bool hasConnectDots() const { return !connectable.empty(); }

    bool isReached() const { return reached; }
    void setReached(bool r) { reached = r; }
    void onDotConnected() { runActionById(actionOnDotConnected); }

private:
    PMCircle circle;
    std::string actionOnDotConnected;
    std::vector<const Dot*> connectable; ///< of the same game, which keeps them all
    bool reached = false;
};

} // namespace pagemoor
