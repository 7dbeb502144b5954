#pragma once

#include "engine/scene/Glide.h"
#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

namespace engine {

/// A window on something larger. Whoever owns it hands it the touches. The content follows the finger, a
/// little way past its ends too, goes on when it is let go, and comes back to its ends.
///
/// The content size is that of what is scrolled; the view size is what one sees of it.
class ScrollView : public Node {
public:
    enum class Direction { Horizontal, Vertical, Both };

    explicit ScrollView(Size viewSize);

    /// What is scrolled; its children are what one sees.
    Node& getContent() const { return *content; }
    Size getContentSize() const override { return content->getContentSize(); }
    void setContentSize(Size size) override { content->setContentSize(size); }
    Size getViewSize() const { return viewSize; }
    /// An empty view shows nothing and takes no touches.
    void setViewSize(Size size) { viewSize = size; }
    void setDirection(Direction d) { direction = d; }

    /// Where the content's lower left corner lies in the view.
    Point getContentOffset() const { return content->getPosition(); }
    void setContentOffset(Point offset);

    /// Answers whether the finger is on the view.
    bool touchBegan(const Touch& touch);
    /// Follows the touch's own way, wherever on the screen it goes.
    void touchMoved(const Touch& touch);
    void touchEnded(const Touch& touch);

    void update(float dt) override;
    void visit(Renderer& renderer, const Affine& parent) override;

private:
    void scroll(Point way);
    /// The nearest place where the content fills the view.
    Point getNearestEnd() const;

    Ptr<Node> content = make<Node>();
    Size viewSize;
    Direction direction = Direction::Both;
    Glide<Point> glide;
    bool atRest = true;
};

} // namespace engine
