#pragma once

#include "engine/system/Basics.h"

#include <functional>
#include <memory>
#include <span>

namespace engine {

class Image;
class Program;
class RenderTexture;
class Texture;

/// How drawn colours are combined with the existing colours. The colours of textures are already multiplied
/// by alpha.
enum class Blend { Premultiplied, Additive, None };

/// A corner of a shape. `x` and `y` are design points on the screen. `u` and `v` are texture coordinates from
/// 0 to 1, with v down. The texture is multiplied by `color`, whose red, green and blue are not multiplied by
/// alpha.
struct Vertex {
    float x, y, u, v;
    Color4 color;
};

/// Describes how the design area is shown in a frame. `frameSize` is the size of the frame in pixels.
/// `viewPort` is the rectangle of the design area in the frame, in pixels from the bottom left. `designSize`
/// is the size of the design area in points.
struct View {
    Size frameSize;
    Rect viewPort;
    Size designSize;
    bool operator==(const View&) const = default;
};

/// Draws shapes in the order in which nodes add them. Consecutive shapes with the same texture, blending and
/// program need only one draw call. A frame that would look like the previous one is not painted.
///
/// All coordinates are design points on the screen. Nodes convert their own coordinates with the parameter
/// `toScreen` of `Node::draw`.
class Renderer {
public:
    static Renderer& shared();

    // --- Shapes. They are collected and then drawn together.
    /// Draws a rectangular part of a texture in the colour of the first corner. The order of the corners is
    /// lower left, lower right, upper left, upper right. Without a texture, the rectangle is filled with the
    /// colour. Without a program, the default program is used.
    void drawQuad(const Vertex (&corners)[4], Texture* texture, Blend blend = Blend::Premultiplied,
                  Program* program = nullptr);
    void drawTriangles(std::span<const Vertex> corners, Texture* texture, Blend blend = Blend::Premultiplied,
                       Program* program = nullptr);
    /// Draws all collected shapes. Must be called before direct OpenGL calls.
    void flush();

    // --- Clipping. `pushClip` limits drawing to the intersection of `onScreen` and the current rectangle.
    void pushClip(const Rect& onScreen);
    void pushClipIgnoringOuterClips(const Rect& onScreen);
    /// Returns the removed clipping rectangle.
    Rect popClip();

    /// The numbers of draw calls and vertices in the last finished frame.
    struct Statistics {
        unsigned drawCalls = 0, vertices = 0;
    };
    Statistics getStatistics() const;

    // --- Screenshots of the last finished frame. `pixels` is a rectangle in window pixels, with the origin
    // at the bottom left. The result is null if the rectangle lies outside the frame.
    Ptr<Image> capture();
    Ptr<Image> capture(const Rect& pixels);
    /// If `onDemand` is true, a frame is only painted when its image is needed, for example for a screenshot.
    /// This saves time in scripts and tests without a window. A screenshot then shows the scene as it is now,
    /// and not as it was in the last frame.
    void setPaintsOnDemand(bool onDemand);
    bool isPaintingOnDemand() const;
    /// Paints the scene now, if `setPaintsOnDemand` has prevented this.
    void ensureFrameIsPainted();
    /// Draws the running scene once more. Set by the director and called by `ensureFrameIsPainted`.
    static inline std::function<void()> drawFrameAgain = [] {};
    /// Returns false if the current frame is not painted because of `setPaintsOnDemand`.
    bool isPainting() const;

    // --- Drawing into a texture instead of the frame. The texture must exist until `popTarget` is called.
    // Coordinates are pixels of the texture.
    void pushTarget(RenderTexture& target);
    void popTarget();

    // --- Frames
    /// Begins a new frame, which is black at first.
    void beginFrame(const View& view);
    void endFrame();
    /// Draws the last finished frame into the window. Called by `Window::presentFrame`, and directly on
    /// Android.
    void presentFrame();
    /// Returns whether there is a new frame that the window does not show yet.
    bool hasUnpresentedFrame() const;
    /// Returns the view of the current frame. Between two frames, returns the view of the last one.
    const View& getView() const;
    /// Returns the number of pixels for each design point in the current frame or texture.
    float getScale() const;
    /// Must be called on the drawing thread when it has a new GL context, including the first one. Creates
    /// all programs, textures and buffers again, and then posts the notification "event_come_to_foreground".
    void recreateGlObjects();

    /// Returns the texture of the current frame. Between two frames, returns the texture of the last frame.
    /// The next frame is drawn into the same texture. Returns null before the first frame.
    Ptr<RenderTexture> getFrameTexture();

private:
    Renderer();
    ~Renderer();
    struct State;
    std::unique_ptr<State> state;
};

} // namespace engine
