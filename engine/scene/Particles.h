#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

#include <random>

namespace engine {

/// Many small pictures that an emitter throws about, as a property list describes it. They begin anew
/// whenever the system enters a running scene, always in the same way.
class Particles : public Node {
public:
    /// Null, with a line in the log, when the list or its picture cannot be read.
    static Ptr<Particles> fromFile(std::string_view plist);
    ~Particles() override;

    /// No new ones; those in the air live on.
    void stopEmitting() { emitting = false; }
    /// From the first particle again.
    void restart();
    std::size_t getParticleCount() const;

    void onEnter() override;
    void update(float dt) override;
    void draw(Renderer& renderer, const Affine& toScreen) override;

private:
    struct Spread;
    struct Settings;
    struct Particle;
    Particles(std::unique_ptr<const Settings> settings, Ptr<Texture> texture);
    float draw(const Spread& spread);
    void emit();
    void move(Particle& particle, float dt) const;

    std::unique_ptr<const Settings> settings;
    Ptr<Texture> texture;
    std::vector<Particle> particles;
    std::minstd_rand chance; ///< its own, so that the looks of a page change no game
    float elapsed = 0, due = 0;
    bool emitting = true;
};

} // namespace engine
