#pragma once

#include "engine/scene/InertialMotion.h"
#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

namespace engine {

/// A view that shows a part of larger content. Its owner must pass the touches to it. The content follows the
/// finger, continues to move after the finger is lifted, and springs back if it was dragged beyond its ends.
///
/// The content size is the size of the scrolled content. The view size is the size of the visible part.
class ScrollView : public Node {
public:
    enum class Direction { Horizontal, Vertical, Both };

    explicit ScrollView(Size viewSize);

    /// Returns the node that is scrolled. Visible elements are added to it as children.
    Node& getContent() const { return *content; }
    Size getContentSize() const override { return content->getContentSize(); }
    void setContentSize(Size size) override { content->setContentSize(size); }
    Size getViewSize() const { return viewSize; }
    /// With an empty size, the view is invisible and takes no touches.
    void setViewSize(Size size) { viewSize = size; }
    void setDirection(Direction d) { direction = d; }

    /// Returns the position of the content's lower left corner in the view.
    Point getContentOffset() const { return content->getPosition(); }
    void setContentOffset(Point offset);

    /// Begins to scroll if the touch is inside the view. Returns false if it is outside.
    bool touchBegan(const Touch& touch);
    /// Moves the content with the finger, even if the finger has left the view.
    void touchMoved(const Touch& touch);
    void touchEnded(const Touch& touch);

    void update(float dt) override;
    void drawWithChildren(Renderer& renderer, const Affine& parent) override;

private:
    void scrollBy(Point offset);
    /// Returns the nearest content offset at which the content fills the view.
    Point getNearestValidOffset() const;

    Ptr<Node> content = make<Node>();
    Size viewSize;
    Direction direction = Direction::Both;
    InertialMotion<Point> inertia;
    bool atRest = true;
};

} // namespace engine
