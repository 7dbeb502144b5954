#include "engine/draw/Screenshots.h"

#include "engine/draw/RenderTexture.h"
#include "engine/draw/Renderer.h"

#include <array>

namespace engine::screenshots {

namespace {

/// The texture of a screenshot. It has no alpha channel, so the transparent areas in which a phone shows a
/// video are black.
struct Screenshot : Texture {
    Screenshot(int width, int height) : Texture(width, height, false) {}
    void reload() override {
        Texture::reload();
        empty = true;
    }
    bool empty = true;
};

Ptr<Screenshot>& getScreenshot(ScreenshotSlot which) {
    // Never deleted, because the GL context no longer exists at the end of the program.
    static auto& stills = *new std::array<Ptr<Screenshot>, 2>;
    return stills[which];
}

} // namespace

void createScreenshotTextures(Size frame) {
    for (ScreenshotSlot which : {OldScene, NewScene})
        if (auto& kept = getScreenshot(which); !kept || kept->getContentSize() != frame)
            kept = kiv::util::make<Screenshot>(int(frame.width), int(frame.height));
}

Ptr<Texture> takeScreenshot(ScreenshotSlot which) {
    auto frame = Renderer::shared().getFrameTexture();
    if (!frame) return nullptr;
    createScreenshotTextures(frame->getContentSize());
    frame->copyContentTo(*getScreenshot(which));
    getScreenshot(which)->empty = false;
    return getScreenshot(which);
}

bool hasScreenshot(ScreenshotSlot which) { return getScreenshot(which) && !getScreenshot(which)->empty; }

} // namespace engine::screenshots
