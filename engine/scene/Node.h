#pragma once

#include "engine/scene/Aspect.h"
#include "engine/system/Basics.h"

#include <array>
#include <functional>
#include <limits>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {

class Action;
class Program;
class Renderer;
class RenderTexture;
class Task;

/// Something on the screen: a place in its parent's space, children drawn around it by z, and whatever it
/// draws itself. A parent keeps its children; everybody else who is not sure to die first holds a `WeakPtr`.
///
/// Position, scale and rotation refer to the anchor, a fraction of the content size. Plain nodes have it at
/// (0, 0), sprites and labels in their middle. Opacity and colour are a node's own: children do not inherit.
///
/// Timers, per-frame updates and actions run only while the node is in the running scene; until then they
/// wait. A node may remove itself, its parent or its whole scene from any of its own callbacks.
class Node : public kiv::util::IPtr {
public:
    Node();
    ~Node() override;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // --- Place and looks
    Point getPosition() const { return position; }
    virtual void setPosition(Point p);
    void setPositionX(float x) { setPosition({x, position.y}); }
    void setPositionY(float y) { setPosition({position.x, y}); }
    float getScaleX() const { return scaleX; }
    float getScaleY() const { return scaleY; }
    float getScale() const { return scaleX; }
    virtual void setScaleX(float s);
    virtual void setScaleY(float s);
    void setScale(float s) { setScaleX(s), setScaleY(s); }
    float getRotation() const { return rotation; }
    virtual void setRotation(float clockwiseDegrees);
    Point getAnchorPoint() const { return anchorPoint; }
    virtual void setAnchorPoint(Point fraction);
    Point getAnchorPointInPoints() const;
    /// Layers are placed by their lower left corner whatever their anchor: it only turns and scales them.
    void setIgnoresAnchorForPosition(bool ignores);
    virtual Size getContentSize() const { return contentSize; }
    virtual void setContentSize(Size size);
    bool isVisible() const { return visible; }
    virtual void setVisible(bool v) { visible = v; }
    /// Visible with all that it lies in.
    bool isShown() const { return visible && (!parent || parent->isShown()); }
    std::uint8_t getOpacity() const { return opacity; }
    virtual void setOpacity(std::uint8_t o) { opacity = o; }
    Color3 getColor() const { return color; }
    virtual void setColor(Color3 c) { color = c; }
    /// While nothing tints it.
    virtual Color3 getOwnColor() const { return {}; }
    /// The program that draws this node; null for the one that suits its kind.
    const Ptr<Program>& getShaderProgram() const { return program; }
    virtual void setShaderProgram(Ptr<Program> program);

    // --- Family
    Node* getParent() const { return parent; }
    /// The nearest ancestor of a class, or null.
    template <class T>
    T* findParent() const {
        for (Node* n = parent; n; n = n->parent)
            if (auto* found = dynamic_cast<T*>(n)) return found;
        return nullptr;
    }
    /// In drawing order: by z, equals in the order in which they were added.
    const std::vector<Ptr<Node>>& getChildren() const { return children; }
    /// The child enters at once when this node is running. It leaves a parent that it had before, and keeps
    /// its timers and actions. Null does nothing.
    virtual void addChild(Ptr<Node> child, int z = 0);
    virtual void reorderChild(Node& child, int z);
    /// Clean-up ends the timers and actions of the child and all below it; without it they only wait, and the
    /// child can be added again.
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    bool isRunning() const { return running; }

    // --- Spaces. The anchor-relative forms have their origin at the anchor instead of the lower left corner.
    const Affine& nodeToParent() const { return transformDirty ? updateTransform() : transform; }
    Affine nodeToWorld() const;
    Point convertToWorldSpace(Point p) const { return nodeToWorld()(p); }
    Point convertToNodeSpace(Point p) const { return nodeToWorld().inverse()(p); }
    /// The way between two points of the world as the node's children go it, however it is scaled and turned.
    Point wayInNodeSpace(Point from, Point to) const {
        return convertToNodeSpace(to) - convertToNodeSpace(from);
    }
    Point convertToWorldSpaceAR(Point p) const { return convertToWorldSpace(p + getAnchorPointInPoints()); }
    Point convertToNodeSpaceAR(Point p) const { return convertToNodeSpace(p) - getAnchorPointInPoints(); }
    /// Around the content, in the parent's space.
    virtual Rect boundingBox() const;

    // --- Life. Overrides call the base first; the base goes through the children.
    virtual void onEnter();
    /// The effect that brought the scene in has ended. Comes once for every `onEnter`.
    virtual void onEnterTransitionDidFinish();
    virtual void onExit();
    /// Ends every timer and action of this node and all below it.
    virtual void cleanup();

    // --- Drawing
    /// Draws the children below 0, this node, then the others. `parent` leads from the parent's space to the
    /// screen's design points.
    virtual void visit(Renderer& renderer, const Affine& parent);
    /// Draws this node alone; `toScreen` leads from its own space to the screen's.
    virtual void draw(Renderer& renderer, const Affine& toScreen);
    /// Over what is there. `toCanvas` leads from the parent's space to pixels, counted from the lower left
    /// corner.
    void drawInto(RenderTexture& canvas, const Affine& toCanvas = {});

    // --- Actions (engine/action/Actions.h)
    /// The action first steps in the next frame. Answers it, so that it can be kept and asked for its end.
    Ptr<Action> runAction(Ptr<Action> action);
    /// For whose end somebody waits, as a game does for its piece: it runs among the timers, so it goes on
    /// when the actions are stopped.
    Ptr<Action> runToEnd(Ptr<Action> action);
    void stopAction(Action* action);
    /// But for those that are spared.
    void stopAllActions(const std::function<bool(const Task&)>& isSpared = {});
    std::size_t getNumberOfRunningActions() const;
    /// How far actions have brought it by some way, in all: those that bring it to a value leave room for
    /// that.
    Amount& wayOf(Aspect aspect) { return ways[std::size_t(aspect)]; }
    /// The frame in which the newest action that brought it to a place was set off.
    unsigned getPlacedSince() const { return placedSince; }

    // --- Time
    using Callback = std::function<void(float elapsed)>;
    static constexpr unsigned forever = std::numeric_limits<unsigned>::max();
    /// Asks for `update` in every frame, in the order in which nodes asked for it.
    void scheduleUpdate();
    void unscheduleUpdate();
    virtual void update(float /*dt*/) {}
    /// Calls back once, `delay` seconds from now; 0 is the next frame. Asked for again under the same name
    /// while it waits, it is still one call, after the new delay.
    void scheduleOnce(std::string_view name, float delay, Callback callback);
    /// Calls back every `interval` seconds, `times` in all, the first after `delay` (or one interval).
    void schedule(std::string_view name, float interval, Callback callback, unsigned times = forever,
                  float delay = -1);
    bool isScheduled(std::string_view name) const;
    void unschedule(std::string_view name);
    /// Timers and the per-frame update.
    void unscheduleAll();
    /// Freezes and thaws timers, updates and actions of this node alone.
    virtual void pause();
    virtual void resume();
    bool isPaused() const { return paused; }

protected:
    /// The place changed: the cached transform is made anew when next asked for.
    void markMoved() { transformDirty = true; }
    /// Places it by a map that no place, scale and angle can say, until one of those is set.
    void placeBy(const Affine& toParent) {
        transform = toParent;
        transformDirty = false;
    }

private:
    friend class Scheduler;

    const Affine& updateTransform() const;
    void insert(Ptr<Node> child);
    /// What a child goes through when it is taken out; it knows its parent until the end of it.
    void dismiss(Node& child, bool cleanup);
    Task* findTimer(std::string_view name) const;

    bool running = false, paused = false, visible = true, ignoresAnchor = false;
    bool entered = false; ///< and told so by `onEnterTransitionDidFinish`
    mutable bool transformDirty = true;
    std::uint8_t opacity = 255;
    Color3 color;
    Point position, anchorPoint;
    float scaleX = 1, scaleY = 1, rotation = 0;
    Size contentSize;
    mutable Affine transform;
    int zOrder = 0;
    unsigned arrival = 0; ///< decides between equals in z
    unsigned placedSince = 0;
    Node* parent = nullptr;
    Task* tasks = nullptr; ///< what the scheduler has for this node, linked
    std::vector<Ptr<Node>> children;
    Ptr<Program> program;
    std::array<Amount, 5> ways;
};

} // namespace engine
