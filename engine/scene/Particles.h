#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

#include <random>

namespace engine {

/// A particle system that is described by a property list. It restarts whenever the node enters a running
/// scene, and always produces the same particles.
class Particles : public Node {
public:
    /// Returns null and logs an error if the property list or its image cannot be read.
    static Ptr<Particles> fromFile(std::string_view plist);
    ~Particles() override;

    /// Stops creating particles. Existing particles continue.
    void stopEmitting() { emitting = false; }
    /// Creates particles again, after `stopEmitting` or after the duration of the particle system has passed.
    /// Existing particles continue. Has no effect while the particle system still creates particles.
    void resumeEmitting();
    /// Removes all particles and starts from the beginning.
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
    float pickRandom(const Spread& spread);
    void emit();
    void move(Particle& particle, float dt) const;

    std::unique_ptr<const Settings> settings;
    Ptr<Texture> texture;
    std::vector<Particle> particles;
    /// a separate generator, so that particles do not influence the random numbers of games
    std::minstd_rand randomGenerator;
    float elapsed = 0, dueParticleCount = 0;
    bool emitting = true;
};

} // namespace engine
