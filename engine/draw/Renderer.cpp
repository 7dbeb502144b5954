#include "engine/draw/Renderer.h"

#include "engine/draw/Program.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Stills.h"
#include "engine/picture/PicturesAhead.h"
#include "engine/system/Notifications.h"

#include <GLES2/gl2.h>

#include <cmath>
#include <cstddef>

namespace engine {

namespace {

constexpr char vertexShader[] = R"(
attribute vec4 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
attribute vec4 a_texLimits;
uniform mat4 u_MVPMatrix;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec4 v_texLimits;
void main() {
    gl_Position = u_MVPMatrix * a_position;
    v_color = a_color;
    v_texCoord = a_texCoord;
    v_texLimits = a_texLimits;
}
)";

// Smoothing must not reach into the neighbours of a sheet. The bias keeps slightly smaller pictures crisp.
constexpr char fragmentShader[] = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D u_texture;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec4 v_texLimits;
void main() {
    gl_FragColor = v_color * texture2D(u_texture, clamp(v_texCoord, v_texLimits.xy, v_texLimits.zw), -0.5);
}
)";

Color4 premultiplied(Color4 c) {
    auto multiply = [&](unsigned channel) { return std::uint8_t((channel * c.a + 127) / 255); };
    return c.a == 255 ? c : Color4{multiply(c.r), multiply(c.g), multiply(c.b), c.a};
}

/// A corner as the card gets it.
struct Corner {
    float x, y, u, v;
    Color4 color;
    std::uint16_t limits[4]; ///< how far the texture may be read: left, top, right, bottom
};

} // namespace

struct Renderer::State {
    static constexpr unsigned maxCorners = 65536, maxIndices = maxCorners * 3 / 2;

    std::unique_ptr<Corner[]> corners{new Corner[maxCorners]};
    std::unique_ptr<std::uint16_t[]> indices{new std::uint16_t[maxIndices]};
    unsigned cornerCount = 0, indexCount = 0;
    // What the corners that wait are drawn with. Held, since a node may go before its picture is drawn.
    Ptr<Texture> texture;
    Ptr<Program> program;
    Blend blend = Blend::Premultiplied;
    float texelWidth = 0, texelHeight = 0;
    bool shrinks = false; ///< the card may read from a smaller copy of the texture

    unsigned buffers[2] = {};
    Ptr<Texture> white; ///< for plain colour
    Ptr<Program> standard;

    struct Target {
        const RenderTexture* texture = nullptr; ///< none is the window
        View view;
        float scale = 1;
        std::vector<Rect> clips{};
    };
    std::vector<Target> targets; ///< the frame, and what is drawn elsewhere meanwhile

    Ptr<RenderTexture> frame;
    View frameView;
    bool painted = true, paintsOnDemand = false, demanded = false;
    Statistics counted, statistics;

    void makeObjects() {
        if (buffers[0]) return;
        glGenBuffers(2, buffers);
        if (!white) white = Texture::fromImage(Image::fromPixels(1, 1, {255, 255, 255, 255}));
        if (!standard) {
            standard = Program::fromSources(vertexShader, fragmentShader);
            Program::store(Program::standard, standard);
        }
    }

    Corner* reserve(Renderer& renderer, unsigned newCorners, unsigned newIndices, Texture* newTexture,
                    Blend newBlend, Program* newProgram) {
        bool fits = cornerCount + newCorners <= maxCorners && indexCount + newIndices <= maxIndices;
        if (!fits || texture != newTexture || program != newProgram || blend != newBlend) {
            renderer.flush();
            texture = newTexture;
            program = newProgram;
            blend = newBlend;
            texelWidth = newTexture ? 1.0f / float(newTexture->getPixelWidth()) : 0;
            texelHeight = newTexture ? 1.0f / float(newTexture->getPixelHeight()) : 0;
            shrinks = newTexture && newTexture->isAntiAliased();
        }
        Corner* first = &corners[cornerCount];
        cornerCount += newCorners;
        return first;
    }

    /// From design points to the target. Textures are drawn top row first, the window is not.
    void setProjection(Program& program) const {
        auto& target = targets.back();
        auto& port = target.view.viewPort;
        // The part that GL draws to begins at a whole pixel, the design perhaps between two.
        Rect whole = getWholePixels(target.view);
        float x = 2 / whole.size.width, y = 2 / whole.size.height;
        float left = (port.minX() - whole.minX()) * x - 1, bottom = (whole.minY() - port.minY()) * y + 1;
        float top = target.texture ? 1 : -1;
        x *= target.scale, y *= target.scale;
        program.setUniform(program.getUniformLocation("u_MVPMatrix"),
                           {x, 0, 0, 0, 0, -top * y, 0, 0, 0, 0, -x / 2, 0, left, top * bottom, 0, 1});
    }

    /// The design's part of the frame, from the bottom left.
    static Rect getWholePixels(const View& view) {
        auto& port = view.viewPort;
        return {std::round(port.minX()), std::round(port.minY()), std::round(port.size.width),
                std::round(port.size.height)};
    }

    void openTarget(const RenderTexture* texture, const View& view) {
        targets.push_back({texture, view, view.viewPort.size.width / view.design.width});
        applyTarget();
    }

    void applyBlend() const {
        if (blend == Blend::None) return glDisable(GL_BLEND);
        glEnable(GL_BLEND);
        // Light hides nothing of what a phone shows behind the view.
        if (blend == Blend::Additive) return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }

    void applyClip() const {
        if (!painted && targets.back().texture == frame.get()) {
            glEnable(GL_SCISSOR_TEST);
            return glScissor(0, 0, 0, 0);
        }
        auto& target = targets.back();
        if (target.clips.empty()) return glDisable(GL_SCISSOR_TEST);
        auto& port = target.view.viewPort;
        auto& clip = target.clips.back();
        auto pixel = [&](float start, float points) {
            return int(std::lround(std::clamp(start + points * target.scale, -1e6f, 1e6f)));
        };
        int left = pixel(port.minX(), clip.minX()), right = pixel(port.minX(), clip.maxX());
        int bottom = pixel(port.minY(), clip.minY()), top = pixel(port.minY(), clip.maxY());
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, int(target.view.frame.height) - top, std::max(0, right - left),
                  std::max(0, top - bottom));
    }

    void applyTarget() const {
        if (targets.empty()) return;
        auto& target = targets.back();
        glBindFramebuffer(GL_FRAMEBUFFER, target.texture ? target.texture->getFrameBuffer() : 0);
        Rect whole = getWholePixels(target.view);
        glViewport(int(whole.minX()), int(target.view.frame.height - whole.maxY()), int(whole.size.width),
                   int(whole.size.height));
        applyClip();
    }
};

Renderer& Renderer::shared() {
    static Renderer renderer;
    return renderer;
}

Renderer::Renderer() : state(new State) {}
Renderer::~Renderer() = default;

void Renderer::drawQuad(const Vertex (&corners)[4], Texture* texture, Blend blend, Program* program) {
    auto& s = *state;
    Corner* to = s.reserve(*this, 4, 6, texture, blend, program);
    auto first = std::uint16_t(s.cornerCount - 4);
    std::uint16_t* index = &s.indices[s.indexCount];
    s.indexCount += 6;
    index[0] = first, index[1] = first + 1, index[2] = first + 2;
    index[3] = first + 2, index[4] = first + 1, index[5] = first + 3;

    // The texture is read so far within the shown part that smoothing stays inside: half a texel, and more in
    // its smaller copies, where neighbours have run together.
    const auto [left, right] = std::minmax(corners[0].u, corners[3].u);
    const auto [top, bottom] = std::minmax(corners[0].v, corners[3].v);
    float margin = 0.5f;
    if (s.shrinks) {
        auto& [origin, across, up, _] = corners;
        float pixels =
            std::abs((across.x - origin.x) * (up.y - origin.y) - (across.y - origin.y) * (up.x - origin.x)) *
            getScale() * getScale();
        float texels = (right - left) * (bottom - top) / (s.texelWidth * s.texelHeight);
        margin = std::max(margin, 1.5f * std::sqrt(texels / std::max(pixels, 1.0f)));
    }
    const float x = std::min(margin * s.texelWidth, (right - left) / 2);
    const float y = std::min(margin * s.texelHeight, (bottom - top) / 2);
    auto fraction = [](float f) { return std::uint16_t(std::max(0.0f, std::min(f, 1.0f)) * 65535 + 0.5f); };
    const std::uint16_t limits[] = {fraction(left + x), fraction(top + y), fraction(right - x),
                                    fraction(bottom - y)};

    const Color4 color = premultiplied(corners[0].color);
    for (const Vertex& from : corners)
        *to++ = {from.x, from.y, from.u, from.v, color, {limits[0], limits[1], limits[2], limits[3]}};
}

void Renderer::drawTriangles(std::span<const Vertex> corners, Texture* texture, Blend blend,
                             Program* program) {
    auto& s = *state;
    while (corners.size() >= 3) {
        auto count = std::min(corners.size() / 3, std::size_t(State::maxCorners) / 3) * 3;
        Corner* to = s.reserve(*this, unsigned(count), unsigned(count), texture, blend, program);
        for (auto& from : corners.first(count)) {
            s.indices[s.indexCount++] = std::uint16_t(to - s.corners.get());
            *to++ = {from.x, from.y, from.u, from.v, premultiplied(from.color), {0, 0, 65535, 65535}};
        }
        corners = corners.subspan(count);
    }
}

void Renderer::flush() {
    auto& s = *state;
    unsigned cornerCount = std::exchange(s.cornerCount, 0), indexCount = std::exchange(s.indexCount, 0);
    Ptr<Texture> texture = std::exchange(s.texture, nullptr);
    Ptr<Program> program = std::exchange(s.program, nullptr);
    if (!indexCount || s.targets.empty()) return;
    s.makeObjects();
    if (!program) program = s.standard;
    if (!program) return;

    s.setProjection(*program);
    program->use();
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, (texture ? texture : s.white)->getName());
    s.applyBlend();

    glBindBuffer(GL_ARRAY_BUFFER, s.buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, cornerCount * sizeof(Corner), s.corners.get(), GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, s.buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indexCount * sizeof(std::uint16_t), s.indices.get(),
                 GL_STREAM_DRAW);
    auto attribute = [](Program::Attribute where, int size, GLenum kind, std::size_t offset) {
        glEnableVertexAttribArray(where);
        glVertexAttribPointer(where, size, kind, kind != GL_FLOAT, sizeof(Corner),
                              reinterpret_cast<void*>(offset));
    };
    attribute(Program::position, 2, GL_FLOAT, offsetof(Corner, x));
    attribute(Program::texCoord, 2, GL_FLOAT, offsetof(Corner, u));
    attribute(Program::color, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
    attribute(Program::texLimits, 4, GL_UNSIGNED_SHORT, offsetof(Corner, limits));
    glDrawElements(GL_TRIANGLES, int(indexCount), GL_UNSIGNED_SHORT, nullptr);
    // Vertex arrays drawn by hand lie in the program's own memory.
    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
    ++s.counted.drawCalls;
    s.counted.vertices += cornerCount;
}

void Renderer::resetState() {
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    state->applyTarget();
}

void Renderer::pushClip(const Rect& onScreen) {
    const auto& clips = state->targets.back().clips;
    pushLoneClip(clips.empty() ? onScreen : clips.back().intersection(onScreen));
}

void Renderer::pushLoneClip(const Rect& onScreen) {
    flush();
    state->targets.back().clips.push_back(onScreen);
    state->applyClip();
}

void Renderer::popClip() {
    flush();
    state->targets.back().clips.pop_back();
    state->applyClip();
}

Renderer::Statistics Renderer::getStatistics() const { return state->statistics; }

void Renderer::pushTarget(const RenderTexture& target) {
    flush();
    const Size size = target.getContentSize();
    state->openTarget(&target, {size, {{}, size}, size});
}

void Renderer::popTarget() {
    flush();
    auto* texture = state->targets.back().texture;
    state->targets.pop_back();
    texture->resolve();
}

void Renderer::beginFrame(const View& view) {
    auto& s = *state;
    s.makeObjects();
    s.counted = {};
    s.targets.clear();
    if (!s.frame || s.frame->getContentSize() != view.frame)
        s.frame = kiv::util::make<RenderTexture>(int(view.frame.width), int(view.frame.height));
    else
        stills::prepare(view.frame); // the first picture does not wait for them
    s.frameView = view;
    s.painted = !s.paintsOnDemand || s.demanded;
    s.openTarget(s.frame.get(), view);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::endFrame() {
    flush();
    state->targets.clear();
    state->statistics = state->counted;
}

void Renderer::present() {
    auto& s = *state;
    if (!s.frame) return;
    s.frame->resolve();
    Size size = s.frame->getContentSize();
    s.openTarget(nullptr, {size, {{}, size}, size});
    Color4 white;
    drawQuad({{0, 0, 0, 1, white},
              {size.width, 0, 1, 1, white},
              {0, size.height, 0, 0, white},
              {size.width, size.height, 1, 0, white}},
             s.frame.get(), Blend::None);
    flush();
    s.targets.clear();
}

void Renderer::setPaintsOnDemand(bool onDemand) { state->paintsOnDemand = onDemand; }

void Renderer::paintLastFrame() const {
    auto& s = *state;
    if (s.painted || !s.targets.empty()) return;
    s.demanded = true;
    drawFrameAgain();
    s.demanded = false;
}

bool Renderer::isPainting() const { return state->painted; }

const View& Renderer::getView() const { return state->frameView; }

float Renderer::getScale() const { return state->targets.empty() ? 1 : state->targets.back().scale; }

Ptr<Image> Renderer::capture() const { return capture({{}, getView().frame}); }

Ptr<Image> Renderer::capture(const Rect& pixels) const {
    paintLastFrame();
    auto& frame = state->frame;
    if (!frame) return nullptr;
    auto part = pixels.intersection({{}, frame->getContentSize()});
    int width = int(part.size.width), height = int(part.size.height);
    if (width <= 0 || height <= 0) return nullptr;
    frame->resolve();
    return frame->toImage(int(part.minX()), frame->getPixelHeight() - int(part.minY()) - height, width,
                          height);
}

Ptr<RenderTexture> Renderer::getFrame() {
    paintLastFrame();
    flush();
    return state->frame;
}

void Renderer::contextChanged() {
    PicturesAhead::shared().contextChanged();
    auto& s = *state;
    s.cornerCount = s.indexCount = 0;
    s.buffers[0] = s.buffers[1] = 0;
    Program::reloadAll();
    Texture::reloadAll();
    s.makeObjects();
    NotificationCentre::shared().post(comeToForeground);
}

} // namespace engine
