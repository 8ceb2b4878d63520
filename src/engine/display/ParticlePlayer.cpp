/*
 * Reads a particle effect from XML into a style and plays it. The style holds ranges; born() draws
 * a particle's own values from them once, as starting values and changes per second, and fly()
 * then moves it without further chance. While the player is on the stage, the loop's frame signal
 * calls advance(), which moves the particles, removes the expired ones and emits new ones; draw()
 * paints each as a textured rectangle.
 */
#include "engine/display/ParticlePlayer.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Loop.h"

#include <numbers>
#include <pugixml.hpp>
#include <strings.h>

namespace engine
{

using Range = ParticleStyle::Range;

static constexpr int MOST = 10000;
static constexpr float LONGEST = 0.1f; // longest step in seconds, so that particles do not jump after a pause

ParticleStyle readParticles(std::string_view xml, std::string_view name)
{
    ParticleStyle s;
    pugi::xml_document document;
    if (const auto result = document.load_buffer(xml.data(), xml.size()); !result) {
        Log::error("particles ", name, " cannot be read: ", result.description());
        return s;
    }
    // Editors write the letter case of names in different ways.
    const auto number = [&](const char* key, const char* attribute = "value", float otherwise = 0) {
        const auto node = document.document_element().find_child([key](pugi::xml_node n) { return !strcasecmp(n.name(), key); });
        const float v = node.attribute(attribute).as_float(otherwise);
        // A NaN would pass through the clamp of s.most, and its conversion to int is undefined. A
        // missing element or attribute gives `otherwise` too.
        return std::isfinite(v) ? v : otherwise;
    };
    const auto range = [&](const char* key, const char* variance, const char* attribute = "value") {
        return Range{number(key, attribute), number(variance, attribute)};
    };
    const auto angle = [&](const char* key, const char* variance) {
        constexpr float degree = std::numbers::pi_v<float> / 180;
        const Range r = range(key, variance);
        return Range{r.value * degree, r.variance * degree};
    };
    const auto colour = [&](const char* key, const char* variance) {
        return std::array{range(key, variance, "red"), range(key, variance, "green"), range(key, variance, "blue"),
                          range(key, variance, "alpha")};
    };
    s.most = int(std::clamp(number("maxParticles"), 0.f, float(MOST)));
    s.duration = number("duration", "value", -1);
    s.radial = number("emitterType") == 1;
    s.additive = number("blendFuncDestination") == 1;
    // Particles start about the player's own origin; only the spread of the source is read, not
    // its position.
    s.x = {0, number("sourcePositionVariance", "x")};
    s.y = {0, number("sourcePositionVariance", "y")};
    s.lifespan = range("particleLifeSpan", "particleLifespanVariance");
    s.angle = angle("angle", "angleVariance");
    s.speed = range("speed", "speedVariance");
    s.gravityX = number("gravity", "x");
    s.gravityY = number("gravity", "y");
    s.radialAcceleration = range("radialAcceleration", "radialAccelVariance");
    s.tangentialAcceleration = range("tangentialAcceleration", "tangentialAccelVariance");
    s.firstRadius = range("maxRadius", "maxRadiusVariance");
    s.lastRadius = range("minRadius", "minRadiusVariance");
    s.turn = angle("rotatePerSecond", "rotatePerSecondVariance");
    s.firstSize = range("startParticleSize", "startParticleSizeVariance");
    s.lastSize = range("finishParticleSize", "finishParticleSizeVariance");
    s.firstRotation = angle("rotationStart", "rotationStartVariance");
    s.lastRotation = angle("rotationEnd", "rotationEndVariance");
    s.firstColour = colour("startColor", "startColorVariance");
    s.lastColour = colour("finishColor", "finishColorVariance");
    if (!s.most) Log::error("particles ", name, ": no particles are defined");
    return s;
}

// With a random number from 0 to 1, value 5 and variance 2 give 3 to 7.
static float sample(const Range& r)
{
    return r.value + r.variance * float(Clock::random() * 2 - 1);
}

ParticlePlayer::ParticlePlayer(const ParticleStyle& style, TexturePtr texture) : _style(style), _texture(std::move(texture))
{
    setTouchable(false);
    start();
}

void ParticlePlayer::start()
{
    _particles.clear();
    // Without particles in the style nothing may be emitted, as advance() divides by _style.most.
    _secondsToEmit = _style.most ? _style.duration : 0;
    _sinceEmission = 0;
    changed();
}

void ParticlePlayer::stop()
{
    _secondsToEmit = 0;
}

void ParticlePlayer::addToStage()
{
    Loop::current().frame.add(this, &ParticlePlayer::advance);
}

void ParticlePlayer::removeFromStage()
{
    Loop::current().frame.remove(this, &ParticlePlayer::advance);
}

ParticlePlayer::Particle ParticlePlayer::born() const
{
    const ParticleStyle& s = _style;
    Particle p{};
    // Never 0, as the changes below are divided by it. They are per second: a size from 10 to 4
    // over a life of 2 changes by -3.
    const float life = p.lifespan = std::max(0.01f, sample(s.lifespan));
    p.x = p.sourceX = sample(s.x);
    p.y = p.sourceY = sample(s.y);
    p.angle = sample(s.angle);
    const float speed = sample(s.speed);
    p.speedX = speed * std::cos(p.angle);
    p.speedY = speed * std::sin(p.angle);
    p.radialAcceleration = sample(s.radialAcceleration);
    p.tangentialAcceleration = sample(s.tangentialAcceleration);
    p.turn = sample(s.turn);
    p.radius = sample(s.firstRadius);
    p.radiusChange = (sample(s.lastRadius) - p.radius) / life;
    p.size = std::max(0.f, sample(s.firstSize));
    p.sizeChange = (std::max(0.f, sample(s.lastSize)) - p.size) / life;
    p.rotation = sample(s.firstRotation);
    p.rotationChange = (sample(s.lastRotation) - p.rotation) / life;
    for (size_t i = 0; i < 4; ++i) {
        p.colour[i] = std::clamp(sample(s.firstColour[i]), 0.f, 1.f);
        p.colourChange[i] = (std::clamp(sample(s.lastColour[i]), 0.f, 1.f) - p.colour[i]) / life;
    }
    return p;
}

void ParticlePlayer::fly(Particle& p, float seconds) const
{
    p.age += seconds;
    if (_style.radial) {
        p.angle += p.turn * seconds;
        p.radius += p.radiusChange * seconds;
        // Worked out anew from angle and radius, so speed, gravity and acceleration have no effect
        // in this mode. Angle 0 lies to the left of the source.
        p.x = p.sourceX - std::cos(p.angle) * p.radius;
        p.y = p.sourceY - std::sin(p.angle) * p.radius;
    } else {
        // (rx, ry) points away from the source and (-ry, rx) is the same turned by a quarter. The
        // lower limit avoids a division by 0 at the source itself, where the direction is 0 and
        // gravity alone acts.
        const float dx = p.x - p.sourceX, dy = p.y - p.sourceY, distance = std::max(0.01f, std::hypot(dx, dy)), rx = dx / distance,
                    ry = dy / distance;
        p.speedX += seconds * (_style.gravityX + rx * p.radialAcceleration - ry * p.tangentialAcceleration);
        p.speedY += seconds * (_style.gravityY + ry * p.radialAcceleration + rx * p.tangentialAcceleration);
        p.x += p.speedX * seconds;
        p.y += p.speedY * seconds;
    }
    p.size += p.sizeChange * seconds;
    p.rotation += p.rotationChange * seconds;
    for (size_t i = 0; i < 4; ++i) p.colour[i] += p.colourChange[i] * seconds;
}

void ParticlePlayer::advance(double time)
{
    if (!playing()) return;
    const float seconds = std::min(float(time), LONGEST);
    for (Particle& p : _particles) fly(p, seconds);
    std::erase_if(_particles, [](const Particle& p) { return p.age >= p.lifespan; });
    if (_secondsToEmit != 0) {
        // At this pace about _style.most particles are alive at once: a lifespan of 2 and 100
        // particles give one every 0.02 seconds.
        const float between = std::max(0.01f, _style.lifespan.value) / float(_style.most);
        // Each new particle flies for the time since it was due, so births are spread evenly
        // within a step. With 0.05 seconds gathered and 0.02 between, one flies for 0.03, the next
        // for 0.01, and 0.01 is kept for the next step.
        for (_sinceEmission += seconds; _sinceEmission >= between; _sinceEmission -= between) {
            // The time is still taken off when there is no room, so missed births do not pile up
            // and come in a burst.
            if (_particles.size() >= size_t(_style.most)) continue;
            _particles.push_back(born());
            fly(_particles.back(), _sinceEmission - between);
        }
        // Stops at exactly 0, since a value below 0 would mean emission without end.
        if (_secondsToEmit > 0) _secondsToEmit = std::max(0.f, _secondsToEmit - seconds);
    }
    changed();
    // Comes last, when the state is complete, so a listener may call start(). The check at the top
    // keeps it from being sent again in later frames.
    if (!playing()) completed.dispatch();
}

void ParticlePlayer::draw(Painter& painter, const Look& look)
{
    if (!_texture || _texture->width <= 0) return;
    for (const Particle& p : _particles) {
        // Rounding in fly() can carry a colour slightly past its end value.
        const auto part = [&](size_t i) { return std::clamp(p.colour[i], 0.f, 1.f); };
        const auto tint = [&](size_t i, int shift) { return Colour(part(i) * float(look.tint >> shift & 255) + 0.5f) << shift; };
        // The size is the width, and the height follows the texture: size 32 with a texture of 64
        // by 32 gives 16.
        const float c = std::cos(p.rotation), s = std::sin(p.rotation), height = p.size * _texture->height / _texture->width;
        Look own = look;
        // Rotates first, then moves to the particle's place. The rectangle below is centred on 0,
        // so it turns about its middle.
        own.matrix = look.matrix * Matrix{c, s, -s, c, p.x, p.y};
        own.tint = tint(0, 16) | tint(1, 8) | tint(2, 0);
        own.alpha = look.alpha * part(3);
        own.additive = _style.additive;
        painter.image(own, *_texture, {-p.size / 2, -height / 2, p.size, height});
    }
}

}
