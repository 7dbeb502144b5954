#include "engine/draw/Stills.h"

#include "engine/draw/RenderTexture.h"
#include "engine/draw/Renderer.h"

#include <array>

namespace engine::stills {

namespace {

/// The texture of a screenshot. It has no alpha channel, so the transparent areas in which a phone shows a
/// video are black.
struct Still : Texture {
    Still(int width, int height) : Texture(width, height, false) {}
    void reload() override {
        Texture::reload();
        empty = true;
    }
    bool empty = true;
};

Ptr<Still>& still(Which which) {
    // Never deleted, because the GL context no longer exists at the end of the program.
    static auto& stills = *new std::array<Ptr<Still>, 2>;
    return stills[which];
}

} // namespace

void prepare(Size frame) {
    for (Which which : {Leaving, Coming})
        if (auto& kept = still(which); !kept || kept->getContentSize() != frame)
            kept = kiv::util::make<Still>(int(frame.width), int(frame.height));
}

Ptr<Texture> keep(Which which) {
    auto frame = Renderer::shared().getFrame();
    if (!frame) return nullptr;
    prepare(frame->getContentSize());
    frame->copyTo(*still(which));
    still(which)->empty = false;
    return still(which);
}

bool isKept(Which which) { return still(which) && !still(which)->empty; }

} // namespace engine::stills
