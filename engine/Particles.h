#pragma once

#include "engine/Sprite.h"

namespace engine {

/// Many small pictures that an emitter throws about, as a property list describes it. They begin anew
/// whenever the system enters a running scene.
class Particles : public Node {
public:
    /// Null, with a line in the log, when the list or its picture cannot be read.
    static Ptr<Particles> fromFile(std::string_view plist);

    std::size_t getParticleCount() const;
    /// No new ones; those in the air live on.
    void stopEmitting();
    /// From the first particle again.
    void restart();

    void onEnter() override;
    void update(float dt) override;
    void draw(Renderer& renderer, const Affine& toScreen) override;
    ~Particles() override;

private:
    struct Settings;
    struct Particle;
    Particles();
};

} // namespace engine
