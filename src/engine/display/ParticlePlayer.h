#pragma once
#include "engine/display/Image.h"

namespace engine
{

// How particles are emitted and move, as the common particle editors write it (.pex). Angles in radians, times in seconds. A range is a
// value and the largest random deviation from it.
struct ParticleStyle {
    struct Range {
        float value = 0, variance = 0;
    };
    int most = 0;
    float duration = -1; // seconds for which new particles are emitted; below 0: without end
    bool radial = false; // particles turn about the source on a radius that changes, instead of flying
    bool additive = false;
    Range x, y, lifespan{1, 0}, angle, speed, radialAcceleration, tangentialAcceleration;
    float gravityX = 0, gravityY = 0;
    Range firstRadius, lastRadius, turn; // only if radial; `turn` is in radians a second
    Range firstSize, lastSize, firstRotation, lastRotation;
    std::array<Range, 4> firstColour, lastColour; // red, green, blue, opacity
};

// A broken file gives a style without particles, and one log line with its name.
ParticleStyle readParticles(std::string_view xml, std::string_view name);

// Plays a particle effect about its own origin while it is on the stage. It takes no touches.
class ParticlePlayer : public DisplayObject
{
public:
    ParticlePlayer(const ParticleStyle& style, TexturePtr texture);

    void start(); // anew; it starts by itself when it is made
    void stop();  // emits no new particles; the existing ones live to their end
    bool playing() const { return _secondsToEmit != 0 || !_particles.empty(); }
    size_t count() const { return _particles.size(); }
    Signal<> completed; // the last particle has gone

    Rect area() const override { return {}; }
    void setSize(float, float) override {}
    void draw(Painter& painter, const Look& look) override;

protected:
    void addToStage() override;
    void removeFromStage() override;

private:
    struct Particle {
        float age, lifespan, x, y, sourceX, sourceY, speedX, speedY, radialAcceleration, tangentialAcceleration;
        float angle, turn, radius, radiusChange, size, sizeChange, rotation, rotationChange;
        std::array<float, 4> colour, colourChange;
    };
    Particle born() const;
    void fly(Particle& p, float seconds) const;
    void advance(double seconds);

    ParticleStyle _style;
    TexturePtr _texture;
    std::vector<Particle> _particles;
    float _secondsToEmit = 0; // below 0: without end
    float _sinceEmission = 0; // seconds since the last particle was emitted
};

}
