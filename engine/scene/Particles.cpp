#include "engine/scene/Particles.h"

#include "engine/draw/Program.h"
#include "engine/picture/CompressedImage.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "utility/Log.h"
#include "utility/Plist.h"

#include <array>

namespace engine {

/// A random value between `middle - variance` and `middle + variance`.
struct Particles::Spread {
    float middle, variance;
};

/// The values of the property list. Lengths are in points, times in seconds, and angles in degrees. The
/// rotation of a particle's image is clockwise. All other angles are anticlockwise.
struct Particles::Settings {
    float maxParticles, duration; ///< a negative duration is unlimited
    Spread lifespan, angle;
    Point source, sourceVariance;
    Spread startSize, endSize;
    bool keepsSize;
    Spread startRotation, endRotation;
    std::array<Spread, 4> startColor, endColor;
    Blend blend;

    bool circling; ///< whether particles circle around the source instead of flying away
    Point gravity; ///< for flying particles
    Spread speed, outwardAcceleration, sidewaysAcceleration;
    Spread startRadius, endRadius, turn; ///< for circling particles

    static Settings read(const pagemoor::DictionaryNode& list);
};

Particles::Settings Particles::Settings::read(const pagemoor::DictionaryNode& list) {
    constexpr float most = 5000; // more particles would be too slow on phones
    auto number = [&](const std::string& key) { return list.getFloatValue(key); };
    auto spread = [&](const std::string& key, const std::string& variance) {
        return Spread{number(key), number(variance)};
    };
    auto color = [&](const std::string& when) {
        auto channel = [&](const std::string& name) {
            return spread(when + "Color" + name, when + "ColorVariance" + name);
        };
        return std::array{channel("Red"), channel("Green"), channel("Blue"), channel("Alpha")};
    };
    return {
        .maxParticles = std::clamp(number("maxParticles"), 0.0f, most),
        .duration = list.getFloatValue("duration", -1),
        .lifespan = spread("particleLifespan", "particleLifespanVariance"),
        .angle = spread("angle", "angleVariance"),
        .source = {number("sourcePositionx"), number("sourcePositiony")},
        .sourceVariance = {number("sourcePositionVariancex"), number("sourcePositionVariancey")},
        .startSize = spread("startParticleSize", "startParticleSizeVariance"),
        .endSize = spread("finishParticleSize", "finishParticleSizeVariance"),
        .keepsSize = number("finishParticleSize") < 0,
        .startRotation = spread("rotationStart", "rotationStartVariance"),
        .endRotation = spread("rotationEnd", "rotationEndVariance"),
        .startColor = color("start"),
        .endColor = color("finish"),
        .blend = number("blendFuncDestination") == 1 ? Blend::Additive : Blend::Premultiplied,
        .circling = number("emitterType") == 1,
        .gravity = {number("gravityx"), number("gravityy")},
        .speed = spread("speed", "speedVariance"),
        .outwardAcceleration = spread("radialAcceleration", "radialAccelVariance"),
        .sidewaysAcceleration = spread("tangentialAcceleration", "tangentialAccelVariance"),
        .startRadius = spread("maxRadius", "maxRadiusVariance"),
        .endRadius = spread("minRadius", "minRadiusVariance"),
        .turn = spread("rotatePerSecond", "rotatePerSecondVariance"),
    };
}

struct Particles::Particle {
    float left; ///< remaining lifetime in seconds
    Point position, source;
    std::array<float, 4> color, colorChange; ///< changes per second
    float size, sizeChange, rotation, rotationChange;
    Point velocity; ///< for flying particles
    float outwardAcceleration, sidewaysAcceleration;
    float angle, turn, radius, radiusChange; ///< for circling particles
};

Ptr<Particles> Particles::fromFile(std::string_view plist) {
    if (plist.empty()) return nullptr;
    std::string path = files::getFullPath(plist);
    pagemoor::Plist document;
    if (!document.open(path)) return nullptr;
    auto list = document.getRootNode();
    if (!list.getNode("maxParticles")) {
        kiv::util::log::Log::WriteError("The file contains no particle system: " + path);
        return nullptr;
    }
    Ptr<Texture> texture;
    std::string picture = files::getSiblingPath(path, list.getStringValue("textureFileName"));
    const auto embeddedImage = list.getNode("textureImageData").getValue();
    if (!embeddedImage.empty() && !files::exists(picture))
        texture = Texture::fromImage(decodeBase64Image(embeddedImage, path));
    else if (picture.empty())
        kiv::util::log::Log::WriteError("The particle system has no image: " + path);
    else
        texture = TextureCache::shared().load(picture);
    if (!texture) return nullptr;
    return Ptr<Particles>::adopt(
        new Particles(std::make_unique<Settings>(Settings::read(list)), std::move(texture)));
}

Particles::Particles(std::unique_ptr<const Settings> settings, Ptr<Texture> texture)
    : settings(std::move(settings)), texture(std::move(texture)) {}
Particles::~Particles() = default;

std::size_t Particles::getParticleCount() const { return particles.size(); }

void Particles::resumeEmitting() {
    if (emitting) return;
    elapsed = dueParticleCount = 0;
    emitting = true;
}

void Particles::restart() {
    particles.clear();
    randomGenerator.seed();
    emitting = false;
    resumeEmitting();
}

void Particles::onEnter() {
    Node::onEnter();
    restart();
    scheduleFrameUpdates();
}

float Particles::pickRandom(const Spread& spread) {
    return spread.middle + spread.variance * std::uniform_real_distribution<float>(-1, 1)(randomGenerator);
}

void Particles::emit() {
    auto& s = *settings;
    Particle p{};
    p.left = pickRandom(s.lifespan);
    if (p.left < 0.001f) return;
    auto perSecond = [&](float from, float to) { return (to - from) / p.left; };
    p.source = p.position =
        s.source + Point{pickRandom({0, s.sourceVariance.x}), pickRandom({0, s.sourceVariance.y})};
    for (std::size_t i = 0; i < 4; ++i) {
        p.color[i] = std::clamp(pickRandom(s.startColor[i]), 0.0f, 1.0f);
        p.colorChange[i] = perSecond(p.color[i], std::clamp(pickRandom(s.endColor[i]), 0.0f, 1.0f));
    }
    p.size = std::max(0.0f, pickRandom(s.startSize));
    p.sizeChange = s.keepsSize ? 0 : perSecond(p.size, std::max(0.0f, pickRandom(s.endSize)));
    p.rotation = pickRandom(s.startRotation);
    p.rotationChange = perSecond(p.rotation, pickRandom(s.endRotation));
    p.angle = kiv::math::degreesToRadians(pickRandom(s.angle));
    if (s.circling) {
        p.radius = pickRandom(s.startRadius);
        p.radiusChange = perSecond(p.radius, pickRandom(s.endRadius));
        p.turn = kiv::math::degreesToRadians(pickRandom(s.turn));
    } else {
        p.velocity = Point{std::cos(p.angle), std::sin(p.angle)} * pickRandom(s.speed);
        p.outwardAcceleration = pickRandom(s.outwardAcceleration);
        p.sidewaysAcceleration = pickRandom(s.sidewaysAcceleration);
    }
    move(p, 0); // moves circling particles to their circle
    particles.push_back(p);
}

void Particles::move(Particle& particle, float dt) const {
    particle.left -= dt;
    for (std::size_t i = 0; i < 4; ++i) particle.color[i] += particle.colorChange[i] * dt;
    particle.size += particle.sizeChange * dt;
    particle.rotation += particle.rotationChange * dt;
    if (settings->circling) {
        particle.angle += particle.turn * dt;
        particle.radius += particle.radiusChange * dt;
        particle.position =
            particle.source - Point{std::cos(particle.angle), std::sin(particle.angle)} * particle.radius;
    } else {
        Point way = particle.position - particle.source;
        float length = way.length();
        Point out = length > 0 ? way / length : Point{};
        particle.velocity += (settings->gravity + out * particle.outwardAcceleration +
                              Point{-out.y, out.x} * particle.sidewaysAcceleration) *
                             dt;
        particle.position += particle.velocity * dt;
    }
}

void Particles::update(float dt) {
    for (auto& particle : particles) move(particle, dt);
    std::erase_if(particles, [](const Particle& p) { return p.left <= 0; });

    if (!emitting) return;
    // If the average lifetime is 0, all particles are created at once. Because of the variance, some of them
    // live long enough to be visible.
    float most = settings->maxParticles, lifespan = settings->lifespan.middle;
    dueParticleCount = lifespan > 0 ? std::min(dueParticleCount + dt * most / lifespan, most) : most;
    elapsed += dt;
    if (settings->duration >= 0 && elapsed > settings->duration) {
        emitting = false;
        // A duration may be shorter than a frame, but at least one particle must appear.
        if (particles.empty() && elapsed == dt) dueParticleCount = std::max(dueParticleCount, 1.0f);
    }
    for (; dueParticleCount >= 1; --dueParticleCount)
        if (float(particles.size()) < most) emit();
}

void Particles::draw(Renderer& renderer, const Affine& toScreen) {
    auto program = getShaderProgram();
    for (auto& p : particles) {
        float angle = -kiv::math::degreesToRadians(p.rotation), half = std::max(0.0f, p.size) / 2;
        Point right{std::cos(angle) * half, std::sin(angle) * half}, up{-right.y, right.x};
        auto channel = [&](std::size_t i) { return std::uint8_t(std::clamp(p.color[i], 0.0f, 1.0f) * 255); };
        Color4 color(channel(0), channel(1), channel(2), std::uint8_t(channel(3) * getOpacity() / 255));
        auto corner = [&](Point place, float u, float v) {
            Point onScreen = toScreen(place);
            return Vertex{onScreen.x, onScreen.y, u, v, color};
        };
        renderer.drawQuad({corner(p.position - right - up, 0, 1), corner(p.position + right - up, 1, 1),
                           corner(p.position - right + up, 0, 0), corner(p.position + right + up, 1, 0)},
                          texture.get(), settings->blend, program.get());
    }
}

} // namespace engine
