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

/// How colours meet what lies below them. Textures hold colours already multiplied by alpha.
enum class Blend { Premultiplied, Additive, None };

/// A corner on the screen: design points, texture fractions with y down, and the colour that the texture is
/// multiplied by, itself not multiplied by its alpha.
struct Vertex {
    float x, y, u, v;
    Color4 color;
};

/// Where a picture goes: a frame of pixels, the part of it that shows the design (from the bottom left), and
/// the design's size in points.
struct View {
    Size frame;
    Rect viewPort;
    Size design;
    bool operator==(const View&) const = default;
};

/// Draws what nodes hand it, in that order, in as few draw calls as textures, blends and programs allow. A
/// frame that would look like the last one is not painted.
/// Everything here is in the screen's design points: nodes map their own corners with the `toScreen` that
/// they are drawn with.
class Renderer {
public:
    static Renderer& shared();

    // --- Batched
    /// A rectangle of the texture, in the colour of the first corner. Corners: lower left, lower right, upper
    /// left, upper right. No texture draws plain colour, no program the standard one.
    void drawQuad(const Vertex (&corners)[4], Texture* texture, Blend blend = Blend::Premultiplied,
                  Program* program = nullptr);
    void drawTriangles(std::span<const Vertex> corners, Texture* texture, Blend blend = Blend::Premultiplied,
                       Program* program = nullptr);
    /// Draws all that waits. Needed before calling GL by hand.
    void flush();

    // --- Clipping: each rectangle counts within the ones around it
    void pushClip(const Rect& onScreen);
    /// Counts alone, until it is popped.
    void pushLoneClip(const Rect& onScreen);
    void popClip();

    /// Draw calls and corners of the last whole frame.
    struct Statistics {
        unsigned drawCalls = 0, vertices = 0;
    };
    Statistics getStatistics() const;

    // --- The last whole frame, upright, in pixels of the window from its bottom left. Null when nothing of
    // the rectangle lies in it.
    Ptr<Image> capture();
    Ptr<Image> capture(const Rect& pixels);
    /// For long runs that nobody watches: frames are gone through, but only painted when somebody needs the
    /// picture, as the scene is by then.
    void setPaintsOnDemand(bool onDemand);
    void paintNow();
    /// How that is done; the director says so.
    static inline std::function<void()> drawFrameAgain = [] {};
    bool isPainting() const;

    // --- Drawing elsewhere than into the frame, in its pixels, until it is popped. The target must live as
    // long.
    void pushTarget(RenderTexture& target);
    void popTarget();

    // --- For the director
    /// Black at first.
    void beginFrame(const View& view);
    void endFrame();
    /// Brings the last whole frame to the window; `Window::swap` asks for it.
    void present();
    /// Whether the window does not show it yet.
    bool hasNews() const;
    /// Of the frame under way, or of the last one.
    const View& getView() const;
    /// Pixels for one design point, where it is drawn now.
    float getScale() const;
    /// The thread that draws has a new context: the first one, or one in place of a lost one. Makes again
    /// what lived there, programs, textures and buffers, then tells the notification centre
    /// "event_come_to_foreground".
    void contextChanged();

    /// The frame under way, or the last whole one. The next one is drawn over it. Null before the first.
    Ptr<RenderTexture> getFrame();

private:
    Renderer();
    ~Renderer();
    struct State;
    std::unique_ptr<State> state;
};

} // namespace engine
