#include "engine/draw/Renderer.h"

#include "engine/draw/Program.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Screenshots.h"
#include "engine/picture/ImagePreloader.h"
#include "engine/picture/Premultiply.h"
#include "engine/system/Notifications.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <cstring>
#include <optional>
#include <tuple>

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

// The texture coordinates are limited, because texture filtering would otherwise mix in the neighbouring
// sprites of a sprite sheet. The bias of -0.5 keeps slightly reduced images sharp.
constexpr char fragmentShader[] = R"(
precision mediump float;
uniform sampler2D u_texture;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec4 v_texLimits;
void main() {
    gl_FragColor = v_color * texture2D(u_texture, clamp(v_texCoord, v_texLimits.xy, v_texLimits.zw), -0.5);
}
)";

Color4 premultiplied(Color4 c) {
    std::uint8_t rgba[] = {c.r, c.g, c.b, c.a};
    premultiply(rgba);
    return {rgba[0], rgba[1], rgba[2], rgba[3]};
}

/// A vertex as it is stored in the vertex buffer.
struct Corner {
    float x, y, u, v;
    Color4 color;
    std::uint16_t limits[4]; ///< the part of the texture that may be read: left, top, right, bottom
};

/// A clipping rectangle in the coordinates of `glScissor`.
struct Clip {
    int left = 0, bottom = 0, width = 0, height = 0;
    bool operator==(const Clip&) const = default;
};

/// Shapes that are drawn in one draw call.
struct Batch {
    // These references keep texture and program alive until the batch is drawn, because the node may be
    // deleted earlier. A null texture stands for plain colour, and a null program for the default program.
    Ptr<Texture> texture;
    Ptr<Program> program;
    Blend blend;
    std::optional<Clip> clip;
    unsigned firstCorner, firstIndex;
    unsigned corners = 0, indices = 0;
    std::uint64_t textureVersion = 0, programVersion = 0;

    bool looksLike(const Batch& other) const {
        auto look = [](const Batch& b) {
            return std::tie(b.textureVersion, b.programVersion, b.blend, b.clip, b.corners, b.indices);
        };
        return look(*this) == look(other);
    }
};

struct Drawing {
    std::vector<Batch> batches;
    // These vectors may be longer than the number of corners and indices in use.
    std::vector<Corner> corners;
    std::vector<std::uint16_t> indices;
    unsigned cornerCount = 0, indexCount = 0;

    void clear() {
        batches.clear();
        cornerCount = indexCount = 0;
    }
    bool looksLike(const Drawing& other) const {
        auto areSame = [](const auto& ours, const auto& theirs, unsigned count) {
            return count == 0 || std::memcmp(ours.data(), theirs.data(), count * sizeof ours[0]) == 0;
        };
        return std::ranges::equal(batches, other.batches, &Batch::looksLike) &&
               areSame(corners, other.corners, cornerCount) && areSame(indices, other.indices, indexCount);
    }
};

} // namespace

struct Renderer::State {
    /// The largest number of corners in a batch. It is limited because the indices have 16 bits.
    static constexpr unsigned maxCorners = 65536;

    Drawing pending;
    Drawing lastPainted;               ///< the shapes that were last painted into the frame
    bool showsOnlyLastPainted = false; ///< whether the frame shows `lastPainted` and nothing else
    // Properties of the texture in the last pending batch.
    float texelWidth = 0, texelHeight = 0;
    bool usesMipmaps = false; ///< whether the graphics card may read a smaller copy (mipmap) of the texture
    float imageDistance = 0;  ///< the smallest distance between two images of a sprite sheet, in texels

    unsigned buffers[2] = {};
    Ptr<Texture> whiteTexture; ///< a single white pixel, for shapes without a texture
    Ptr<Program> defaultProgram;

    struct Target {
        RenderTexture* texture = nullptr; ///< null for the window
        View view;
        float scale = 1;
        std::vector<Rect> clips{};
    };
    std::vector<Target> targets; ///< the frame, and then the textures that are currently drawn into
    std::optional<Clip> clip; ///< the clipping rectangle of the frame or texture that is currently drawn into

    Ptr<RenderTexture> frame;
    View frameView;
    bool painted = true, paintsOnDemand = false, paintRequested = false;
    bool partlyPainted = false;       ///< whether a part of the frame has already been painted
    bool hasUnpresentedFrame = false; ///< whether the window does not show the last frame yet
    Statistics currentStatistics, lastStatistics;

    void createGlObjects() {
        if (buffers[0]) return;
        glGenBuffers(2, buffers);
        if (!whiteTexture) whiteTexture = Texture::fromImage(Image::fromPixels(1, 1, {255, 255, 255, 255}));
        if (!defaultProgram) {
            defaultProgram = Program::fromSources(vertexShader, fragmentShader);
            Program::addToCache(Program::defaultProgramKey, defaultProgram);
        }
    }

    /// Reserves space for corners and indices in the last batch, or in a new one if the texture or another
    /// setting differs. The indices count from the first corner of their batch.
    std::pair<Corner*, std::uint16_t*> reserveVertices(unsigned corners, unsigned indices, Texture* texture,
                                                       Blend blend, Program* program) {
        auto& all = pending;
        auto goesOn = [&](const Batch& batch) {
            return batch.texture == texture && batch.program == program && batch.blend == blend &&
                   batch.clip == clip && batch.corners + corners <= maxCorners;
        };
        if (all.batches.empty() || !goesOn(all.batches.back())) {
            all.batches.push_back({texture, program, blend, clip, all.cornerCount, all.indexCount});
            texelWidth = texture ? 1.0f / float(texture->getPixelWidth()) : 0;
            texelHeight = texture ? 1.0f / float(texture->getPixelHeight()) : 0;
            usesMipmaps = texture && texture->usesMipmaps();
            imageDistance = texture ? texture->getImageDistance() : 0;
        }
        auto makeRoom = [](auto& room, unsigned size) {
            if (size > room.size()) room.resize(std::max<std::size_t>(size, room.size() * 2));
        };
        makeRoom(all.corners, all.cornerCount + corners);
        makeRoom(all.indices, all.indexCount + indices);
        all.batches.back().corners += corners;
        all.batches.back().indices += indices;
        return {&all.corners[std::exchange(all.cornerCount, all.cornerCount + corners)],
                &all.indices[std::exchange(all.indexCount, all.indexCount + indices)]};
    }

    /// Activates a program and sets its matrix, which converts design points to clip space. In textures the y
    /// axis is flipped, because their first row is the top.
    void use(Program& program) const {
        auto& target = targets.back();
        auto& port = target.view.viewPort;
        // The GL viewport begins at a whole pixel, but the design area may begin between two pixels.
        Rect whole = getWholePixels(target.view);
        float x = 2 / whole.size.width, y = 2 / whole.size.height;
        float left = (port.minX() - whole.minX()) * x - 1, bottom = (whole.minY() - port.minY()) * y + 1;
        float top = target.texture ? 1 : -1;
        x *= target.scale, y *= target.scale;
        program.use({x, 0, 0, 0, 0, -top * y, 0, 0, 0, 0, -x / 2, 0, left, top * bottom, 0, 1});
    }

    /// Returns the rectangle of the design area in the frame, rounded to whole pixels.
    static Rect getWholePixels(const View& view) {
        auto& port = view.viewPort;
        return {std::round(port.minX()), std::round(port.minY()), std::round(port.size.width),
                std::round(port.size.height)};
    }

    void openTarget(RenderTexture* texture, const View& view) {
        targets.push_back({texture, view, view.viewPort.size.width / view.designSize.width});
        updateClip();
    }

    void updateClip() {
        clip.reset();
        if (targets.empty() || targets.back().clips.empty()) return;
        auto& target = targets.back();
        auto& port = target.view.viewPort;
        auto& inner = target.clips.back();
        auto pixel = [&](float start, float points) {
            return int(std::lround(std::clamp(start + points * target.scale, -1e6f, 1e6f)));
        };
        int left = pixel(port.minX(), inner.minX()), right = pixel(port.minX(), inner.maxX());
        int bottom = pixel(port.minY(), inner.minY()), top = pixel(port.minY(), inner.maxY());
        clip = {left, int(target.view.frameSize.height) - top, std::max(0, right - left),
                std::max(0, top - bottom)};
    }

    static void applyClip(const std::optional<Clip>& clip) {
        if (!clip) return glDisable(GL_SCISSOR_TEST);
        glEnable(GL_SCISSOR_TEST);
        glScissor(clip->left, clip->bottom, clip->width, clip->height);
    }

    static void applyBlend(Blend blend) {
        if (blend == Blend::None) return glDisable(GL_BLEND);
        glEnable(GL_BLEND);
        // Additive blending does not change the alpha of the frame. Otherwise the drawn shape would hide the
        // video or camera image that phones show behind the view.
        if (blend == Blend::Additive) return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }

    void applyTarget() {
        auto& target = targets.back();
        glBindFramebuffer(GL_FRAMEBUFFER, target.texture ? target.texture->getFrameBuffer() : 0);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        Rect whole = getWholePixels(target.view);
        glViewport(int(whole.minX()), int(target.view.frameSize.height - whole.maxY()), int(whole.size.width),
                   int(whole.size.height));
        if (target.texture != frame.get() || std::exchange(partlyPainted, true)) return applyClip(clip);
        applyClip({});
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        applyClip(clip);
    }

    /// Draws all pending batches into the current target.
    void draw() {
        createGlObjects();
        applyTarget();
        glActiveTexture(GL_TEXTURE0);
        glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
        glBufferData(GL_ARRAY_BUFFER, pending.cornerCount * sizeof(Corner), pending.corners.data(),
                     GL_STREAM_DRAW);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, pending.indexCount * sizeof(std::uint16_t),
                     pending.indices.data(), GL_STREAM_DRAW);
        for (Batch& batch : pending.batches) {
            auto& program = batch.program ? batch.program : defaultProgram;
            if (!program) continue;
            use(*program);
            glBindTexture(GL_TEXTURE_2D, (batch.texture ? batch.texture : whiteTexture)->getGlId());
            applyBlend(batch.blend);
            applyClip(batch.clip);
            auto attribute = [&](Program::Attribute where, int size, GLenum kind, std::size_t offset) {
                glEnableVertexAttribArray(where);
                glVertexAttribPointer(where, size, kind, kind != GL_FLOAT, sizeof(Corner),
                                      reinterpret_cast<void*>(batch.firstCorner * sizeof(Corner) + offset));
            };
            attribute(Program::position, 2, GL_FLOAT, offsetof(Corner, x));
            attribute(Program::texCoord, 2, GL_FLOAT, offsetof(Corner, u));
            attribute(Program::color, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
            attribute(Program::texLimits, 4, GL_UNSIGNED_SHORT, offsetof(Corner, limits));
            glDrawElements(GL_TRIANGLES, int(batch.indices), GL_UNSIGNED_SHORT,
                           reinterpret_cast<void*>(batch.firstIndex * sizeof(std::uint16_t)));
            batch.texture = nullptr;
            batch.program = nullptr;
        }
        // No buffer stays bound, because direct OpenGL calls may pass vertices that are not in a buffer.
        glBindBuffer(GL_ARRAY_BUFFER, 0);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
    }

    /// Returns whether the pending shapes look the same as the last frame, so that they need not be drawn
    /// again.
    bool isAlreadyPainted() {
        for (Batch& batch : pending.batches) {
            batch.textureVersion = batch.texture ? batch.texture->getContentVersion() : 0;
            batch.programVersion = batch.program ? batch.program->getContentVersion() : 0;
        }
        return showsOnlyLastPainted && !partlyPainted && pending.looksLike(lastPainted);
    }

    void count() {
        currentStatistics.drawCalls += unsigned(pending.batches.size());
        currentStatistics.vertices += pending.cornerCount;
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
    auto [to, index] = s.reserveVertices(4, 6, texture, blend, program);
    const auto first = std::uint16_t(s.pending.batches.back().corners - 4);
    index[0] = first, index[1] = first + 1, index[2] = first + 2;
    index[3] = first + 2, index[4] = first + 1, index[5] = first + 3;

    // Texture filtering must not read the neighbouring sprites of a sprite sheet. Therefore a margin of half
    // a texel on each side of the sprite is not read. With a mipmap, the margin is larger, but empty space
    // between the sprites reduces it. At the edges of the texture there is no margin, because there are no
    // neighbours.
    const auto [left, right] = std::minmax(corners[0].u, corners[3].u);
    const auto [top, bottom] = std::minmax(corners[0].v, corners[3].v);
    float margin = 0.5f;
    if (s.usesMipmaps) {
        auto& [origin, across, up, _] = corners;
        float pixels =
            std::abs((across.x - origin.x) * (up.y - origin.y) - (across.y - origin.y) * (up.x - origin.x)) *
            getScale() * getScale();
        float texels = (right - left) * (bottom - top) / (s.texelWidth * s.texelHeight);
        // The bias of -0.5 in the shader selects a mipmap whose texels are smaller by the factor 0.71. The
        // margin is 1.5 of these texels, and 1.5 * 0.71 = 1.06.
        margin = std::max(margin, 1.06f * std::sqrt(texels / std::max(pixels, 1.0f)) - s.imageDistance);
    }
    const float x = std::min(margin * s.texelWidth, (right - left) / 2);
    const float y = std::min(margin * s.texelHeight, (bottom - top) / 2);
    auto fraction = [](float f) { return std::uint16_t(std::max(0.0f, std::min(f, 1.0f)) * 65535 + 0.5f); };
    const std::uint16_t limits[] = {fraction(left > 0 ? left + x : 0), fraction(top > 0 ? top + y : 0),
                                    fraction(right < 1 ? right - x : 1),
                                    fraction(bottom < 1 ? bottom - y : 1)};

    const Color4 color = premultiplied(corners[0].color);
    for (const Vertex& from : corners)
        *to++ = {from.x, from.y, from.u, from.v, color, {limits[0], limits[1], limits[2], limits[3]}};
}

void Renderer::drawTriangles(std::span<const Vertex> corners, Texture* texture, Blend blend,
                             Program* program) {
    auto& s = *state;
    while (corners.size() >= 3) {
        const auto count = unsigned(std::min<std::size_t>(corners.size(), State::maxCorners) / 3 * 3);
        auto [to, index] = s.reserveVertices(count, count, texture, blend, program);
        auto number = std::uint16_t(s.pending.batches.back().corners - count);
        for (auto& from : corners.first(count)) {
            *index++ = number++;
            *to++ = {from.x, from.y, from.u, from.v, premultiplied(from.color), {0, 0, 65535, 65535}};
        }
        corners = corners.subspan(count);
    }
}

void Renderer::flush() {
    auto& s = *state;
    if (s.targets.empty()) return;
    s.count();
    if (s.painted || s.targets.back().texture != s.frame.get()) s.draw();
    s.pending.clear();
}

void Renderer::pushClip(const Rect& onScreen) {
    const auto& clips = state->targets.back().clips;
    pushClipIgnoringOuterClips(clips.empty() ? onScreen : clips.back().intersection(onScreen));
}

void Renderer::pushClipIgnoringOuterClips(const Rect& onScreen) {
    state->targets.back().clips.push_back(onScreen);
    state->updateClip();
}

Rect Renderer::popClip() {
    auto& clips = state->targets.back().clips;
    const Rect removed = clips.back();
    clips.pop_back();
    state->updateClip();
    return removed;
}

Renderer::Statistics Renderer::getStatistics() const { return state->lastStatistics; }

void Renderer::pushTarget(RenderTexture& target) {
    flush();
    const Size size = target.getContentSize();
    state->openTarget(&target, {size, {{}, size}, size});
}

void Renderer::popTarget() {
    flush();
    auto* texture = state->targets.back().texture;
    state->targets.pop_back();
    state->updateClip();
    texture->finishDrawing();
}

void Renderer::beginFrame(const View& view) {
    auto& s = *state;
    s.createGlObjects();
    s.currentStatistics = {};
    s.pending.clear();
    s.targets.clear();
    // The textures for screenshots are not created in the first frame, so that this frame appears sooner.
    if (!s.frame || s.frame->getContentSize() != view.frameSize)
        s.frame = kiv::util::make<RenderTexture>(int(view.frameSize.width), int(view.frameSize.height));
    else
        screenshots::createScreenshotTextures(view.frameSize);
    if (view != s.frameView) s.showsOnlyLastPainted = false;
    s.frameView = view;
    s.painted = !s.paintsOnDemand || s.paintRequested;
    s.partlyPainted = false;
    s.openTarget(s.frame.get(), view);
}

void Renderer::endFrame() {
    auto& s = *state;
    s.count();
    s.lastStatistics = s.currentStatistics;
    if (s.painted && !s.isAlreadyPainted()) {
        s.showsOnlyLastPainted = !s.partlyPainted;
        s.draw();
        s.frame->finishDrawing();
        std::swap(s.pending, s.lastPainted);
        s.hasUnpresentedFrame = true;
    }
    s.pending.clear();
    s.targets.clear();
}

bool Renderer::hasUnpresentedFrame() const { return state->hasUnpresentedFrame; }

void Renderer::presentFrame() {
    auto& s = *state;
    if (!s.frame) return;
    s.hasUnpresentedFrame = false;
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

bool Renderer::isPaintingOnDemand() const { return state->paintsOnDemand; }

void Renderer::ensureFrameIsPainted() {
    auto& s = *state;
    if (s.painted || !s.targets.empty()) return;
    s.paintRequested = true;
    drawFrameAgain();
    s.paintRequested = false;
}

bool Renderer::isPainting() const { return state->painted; }

const View& Renderer::getView() const { return state->frameView; }

float Renderer::getScale() const { return state->targets.empty() ? 1 : state->targets.back().scale; }

Ptr<Image> Renderer::capture() { return capture({{}, getView().frameSize}); }

Ptr<Image> Renderer::capture(const Rect& pixels) {
    ensureFrameIsPainted();
    auto& frame = state->frame;
    if (!frame) return nullptr;
    auto part = pixels.intersection({{}, frame->getContentSize()});
    int width = int(part.size.width), height = int(part.size.height);
    if (width <= 0 || height <= 0) return nullptr;
    return frame->toImage(int(part.minX()), frame->getPixelHeight() - int(part.minY()) - height, width,
                          height);
}

Ptr<RenderTexture> Renderer::getFrameTexture() {
    ensureFrameIsPainted();
    flush();
    return state->frame;
}

void Renderer::recreateGlObjects() {
    ImagePreloader::shared().reloadLostImages();
    auto& s = *state;
    s.showsOnlyLastPainted = false;
    s.buffers[0] = s.buffers[1] = 0;
    Program::reloadAll();
    Texture::reloadAll();
    s.createGlObjects();
    NotificationCentre::shared().post(graphicsRestored);
}

} // namespace engine
