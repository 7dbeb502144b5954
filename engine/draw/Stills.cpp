#include "engine/draw/Stills.h"

#include "engine/draw/RenderTexture.h"
#include "engine/draw/Renderer.h"

#include <array>

namespace engine::stills {

namespace {

/// After a lost context it is empty.
struct Still : Texture {
    Still(int width, int height) : Texture(width, height) {}
};

Ptr<Texture>& still(Which which) {
    static auto& stills = *new std::array<Ptr<Texture>, 2>; // outlive the GL context
    return stills[which];
}

} // namespace

void prepare(int width, int height) {
    for (Which which : {Leaving, Coming}) still(which) = kiv::util::make<Still>(width, height);
}

Ptr<Texture> keep(Which which) {
    auto frame = Renderer::shared().getFrame();
    if (!frame) return nullptr;
    frame->copyTo(*still(which));
    return still(which);
}

} // namespace engine::stills
