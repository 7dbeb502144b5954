#pragma once

#include "engine/scene/NodeProperty.h"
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

/// An element of the scene graph. A node has a position in its parent's coordinate system. It draws its own
/// content, and its children behind or in front of this content. A parent owns its children. An object that
/// may exist longer than a node must refer to the node by a `WeakPtr`.
///
/// Position, scale and rotation refer to the anchor point, which is a fraction of the content size. The
/// anchor point is (0, 0) for plain nodes, and the centre for sprites and labels. Children do not inherit
/// opacity and colour.
///
/// Timers, per-frame updates and actions run only while the node is part of the running scene. A node may
/// remove itself, its parent or its whole scene from any of its own callbacks.
class Node : public kiv::util::IPtr {
public:
    Node();
    ~Node() override;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // --- Position and appearance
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
    /// Positions the node by its lower left corner instead of its anchor point. The anchor point remains the
    /// centre of rotation and scaling.
    void setIgnoresAnchorForPosition(bool ignores);
    virtual Size getContentSize() const { return contentSize; }
    virtual void setContentSize(Size size);
    bool isVisible() const { return visible; }
    virtual void setVisible(bool v) { visible = v; }
    /// Returns whether the node and all its ancestors are visible.
    bool isVisibleOnScreen() const { return visible && (!parent || parent->isVisibleOnScreen()); }
    std::uint8_t getOpacity() const { return opacity; }
    virtual void setOpacity(std::uint8_t o) { opacity = o; }
    Color3 getColor() const { return color; }
    virtual void setColor(Color3 c) { color = c; }
    /// Returns the colour that the node has when it is not tinted.
    virtual Color3 getOriginalColor() const { return {}; }
    /// Called in each step of `tintToOriginalColor`, after `setColor`. `progress` is 1 in the last step.
    virtual void onTintToOriginalColor(float /*progress*/) {}
    /// Returns the program that draws this node, or null for the default program of its class.
    const Ptr<Program>& getShaderProgram() const { return shaderProgram; }
    virtual void setShaderProgram(Ptr<Program> program);

    // --- Parent and children
    Node* getParent() const { return parent; }
    /// Returns the nearest ancestor of class T, or null.
    template <class T>
    T* findParent() const {
        for (Node* n = parent; n; n = n->parent)
            if (auto* found = dynamic_cast<T*>(n)) return found;
        return nullptr;
    }
    /// Returns the children in drawing order: by z, and in the order of insertion if z is equal.
    const std::vector<Ptr<Node>>& getChildren() const { return children; }
    /// Adds a child, and removes it from its previous parent first. The child keeps its timers and actions.
    /// If this node is running, the child enters immediately. A null child is ignored.
    virtual void addChild(Ptr<Node> child, int z = 0);
    virtual void reorderChild(Node& child, int z);
    /// Removes a child. With `cleanup`, the timers and actions of the child and its descendants are stopped.
    /// Otherwise they are paused, and continue when the child is added again.
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    bool isRunning() const { return running; }

    // --- Coordinates. Points of this node are measured from its lower left corner. Only
    // `convertAnchorOffsetToWorld` and `convertWorldToAnchorOffset` measure from its anchor point.
    const Affine& getTransformToParent() const { return transformDirty ? updateTransform() : transform; }
    Affine getTransformToWorld() const;
    Point convertToWorldSpace(Point p) const { return getTransformToWorld()(p); }
    Point convertToNodeSpace(Point p) const { return getTransformToWorld().inverse()(p); }
    /// Converts the offset between two world points to the coordinate system of this node.
    Point convertOffsetToNodeSpace(Point startInWorld, Point endInWorld) const {
        return convertToNodeSpace(endInWorld) - convertToNodeSpace(startInWorld);
    }
    Point convertAnchorOffsetToWorld(Point p) const {
        return convertToWorldSpace(p + getAnchorPointInPoints());
    }
    Point convertWorldToAnchorOffset(Point p) const {
        return convertToNodeSpace(p) - getAnchorPointInPoints();
    }
    /// Returns the bounding box of the content in the parent's coordinate system.
    virtual Rect boundingBox() const;

    // --- Life cycle. An override must call the function of its base class.
    virtual void onEnter();
    /// Called after `onEnter`, when the transition that shows the scene has ended. Not called if the node
    /// is removed earlier.
    virtual void onEnterTransitionDidFinish();
    virtual void onExit();
    /// Stops all actions and timers of this node and its descendants.
    virtual void stopActionsAndTimers();

    // --- Drawing
    /// Draws the children with negative z, then this node, then the other children. `parent` converts from
    /// the parent's coordinates to design points.
    virtual void drawWithChildren(Renderer& renderer, const Affine& parent);
    /// Draws this node without its children. `toScreen` converts from the node's coordinates to design
    /// points.
    virtual void draw(Renderer& renderer, const Affine& toScreen);
    /// Draws the node over the existing content of `canvas`. `toCanvas` converts from the parent's
    /// coordinates to pixels, with the origin at the lower left corner.
    void drawInto(RenderTexture& canvas, const Affine& toCanvas = {});

    // --- Actions (engine/action/Actions.h)
    /// Starts an action and returns it. Its first step is in the next frame.
    Ptr<Action> runAction(Ptr<Action> action);
    /// Starts an action that `stopAllActions` does not stop. Used for example when a game moves its pieces,
    /// because the game waits for the end of the action.
    Ptr<Action> runUnstoppableAction(Ptr<Action> action);
    void stopAction(Action* action);
    /// Stops all actions, except those for which `isSpared` returns true.
    void stopAllActions(const std::function<bool(const Task&)>& isSpared = {});
    std::size_t getNumberOfRunningActions() const;
    /// Returns by how much actions such as `moveBy` have changed a property of this node in total, for
    /// example its position. If such an action runs at the same time as a `moveTo`, the target of the
    /// `moveTo` is shifted by the same amount.
    NodePropertyValue& accumulatedChangeOf(NodeProperty property) {
        return accumulatedChanges[std::size_t(property)];
    }
    /// Returns when the newest action that sets an absolute position of this node, such as `moveTo`, was
    /// started. The result is a frame number as returned by `Scheduler::getNewTaskStartFrame`.
    unsigned getPositionActionStartFrame() const { return positionActionStartFrame; }
    /// Returns the frame in which the newest relative movement of this node began, such as a `moveBy`, and
    /// resets it to 0.
    unsigned takeNewestMovementStart() { return std::exchange(newestMovementStart, 0); }

    // --- Time
    using Callback = std::function<void(float elapsed)>;
    static constexpr unsigned unlimitedCallCount = std::numeric_limits<unsigned>::max();
    /// Calls `update` in every frame. Nodes are updated in the order in which they called this function.
    void scheduleFrameUpdates();
    void unscheduleFrameUpdates();
    virtual void update(float /*dt*/) {}
    /// Calls back once after `delay` seconds; 0 means the next frame. If a timer with the same name is
    /// pending, the new timer replaces it.
    void scheduleOnce(std::string_view name, float delay, Callback callback);
    /// Calls back `callCount` times, every `interval` seconds. The first call comes after `delay` seconds, or
    /// after one interval if `delay` is negative.
    void schedule(std::string_view name, float interval, Callback callback,
                  unsigned callCount = unlimitedCallCount, float delay = -1);
    bool isScheduled(std::string_view name) const;
    void unschedule(std::string_view name);
    /// Ends all timers, the per-frame update, and the actions of `runUnstoppableAction`.
    void unscheduleAll();
    /// Pauses the timers, updates and actions of this node, but not those of its children.
    virtual void pause();
    virtual void resume();
    bool isPaused() const { return paused; }

protected:
    /// Marks the cached transform as outdated. It is computed again when it is needed.
    void invalidateTransform() { transformDirty = true; }
    /// Sets a transform that position, scale and rotation cannot express. It is valid until
    /// `invalidateTransform` is called.
    void setTransform(const Affine& toParent) {
        transform = toParent;
        transformDirty = false;
    }

private:
    friend class Scheduler;

    const Affine& updateTransform() const;
    void insert(Ptr<Node> child);
    /// Calls the exit callbacks of a child and then clears its parent.
    void detachChild(Node& child, bool cleanup);
    Task* findTimerTask(std::string_view name) const;

    bool running = false, paused = false, visible = true, ignoresAnchor = false;
    bool transitionFinished = false; ///< whether `onEnterTransitionDidFinish` was called
    mutable bool transformDirty = true;
    std::uint8_t opacity = 255;
    Color3 color;
    Point position, anchorPoint;
    float scaleX = 1, scaleY = 1, rotation = 0;
    Size contentSize;
    mutable Affine transform;
    int zOrder = 0;
    unsigned insertionOrder = 0; ///< the order of insertion, which decides between children with equal z
    unsigned positionActionStartFrame = 0, newestMovementStart = 0;
    Node* parent = nullptr;
    Task* firstTask = nullptr; ///< the first task in the scheduler's linked list for this node
    std::vector<Ptr<Node>> children;
    Ptr<Program> shaderProgram;
    /// The results of `accumulatedChangeOf` for all properties except `NodeProperty::Picture`.
    std::array<NodePropertyValue, 5> accumulatedChanges;
};

} // namespace engine
