/*
 * Simulates an effect's particles on the processor and draws each as a turned rectangle. Every
 * emitter of the effect has a Source with its living particles; in a frame OnFrame first moves
 * these, then emits what falls into the time that has passed, and Draw only reads the result.
 * Particles that follow the object are kept in its own space and go through its matrix when drawn;
 * the others are put into the world once, when emitted. The end of emission and the end of the
 * last particle are separate: between them the system is neither emitting nor stopped.
 */
#include "engine/draw/Particles.h"

#include "engine/draw/ParticleEmitter.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

/// Particles have random numbers of their own: how much sparkles must not change how a battle runs.
float Chance() {
    // One state for all systems. It must not be zero, as shifting and mixing zero gives zero for
    // ever.
    static std::uint32_t bits = 0x2545f491;
    bits ^= bits << 13, bits ^= bits >> 17, bits ^= bits << 5;
    // The upper 24 bits fit a float exactly, so the result reaches from 0 to just below 1. The
    // choice of a colour relies on it staying below 1.
    return static_cast<float>(bits >> 8) / (1 << 24);
}

/// How far an object is turned about the viewing axis, in radians.
float TurnOf(const glm::mat4& world) { return std::atan2(world[0].y, world[0].x); }

constexpr std::size_t MostParticles = 400; ///< of one emitter

} // namespace

// Turn and Spin are in degrees, Way is in the same space as Place.
struct ParticleSystem::Particle {
    Vec3 Place; ///< in the world, or seen from the object when it follows it
    Vec2 Way;   ///< speed
    float Age, Life;
    float Size;
    float Turn, Spin;
    // It is 1 for particles that follow, since the object's matrix brings the scale in when they
    // are drawn.
    float Unit; ///< the object's scale when it was emitted
    Color Tint;
};

struct ParticleSystem::Source {
    std::shared_ptr<const ParticleEmitter> Emitter;
    std::vector<Particle> Particles;
    float Owed = 0; ///< parts of a particle that the rate has not yet made whole
};

ParticleSystem::ParticleSystem(std::shared_ptr<const ParticleEffect> effect) { SetEffect(std::move(effect)); }
ParticleSystem::~ParticleSystem() = default;

void ParticleSystem::SetEffect(std::shared_ptr<const ParticleEffect> effect) {
    _effect = std::move(effect);
    _sources.clear();
    _isPlaying = _isPaused = false;
    if (!_effect) return;
    // Replaces a value that was set from outside, so a change to IsLooping has to come after
    // SetEffect.
    IsLooping = _effect->IsLooping;
    for (const auto& emitter : _effect->Emitters) _sources.push_back({emitter, {}, 0});
}

void ParticleSystem::Play() {
    // The pause ends in either case. Only an effect that was still emitting goes on where it was;
    // one that merely had particles left starts a new round.
    if (std::exchange(_isPaused, false) && _isPlaying) return;
    // Living particles stay and mix with those of the new round.
    _time = 0;
    for (Source& source : _sources) source.Owed = 0;
    _isPlaying = _effect != nullptr;
}

// A stopped effect cannot be paused, so a later Play starts it normally.
void ParticleSystem::Pause() { _isPaused = !IsStopped(); }

void ParticleSystem::Stop(bool clear) {
    _isPlaying = _isPaused = false;
    if (clear) Clear();
}

void ParticleSystem::Clear() {
    for (Source& source : _sources) source.Particles.clear();
}

bool ParticleSystem::IsPlaying() const { return !_isPaused && !IsStopped(); }
bool ParticleSystem::IsPaused() const { return _isPaused; }
bool ParticleSystem::IsStopped() const {
    return !_isPlaying && std::ranges::all_of(_sources, [](const Source& source) { return source.Particles.empty(); });
}

void ParticleSystem::OnCreate() {
    ListenToFrames();
    Play();
}

void ParticleSystem::OnFrame(float delta) {
    const float seconds = delta * Speed;
    // Written this way round, the test also turns away a time that is not a number.
    if (_isPaused || !(seconds > 0)) return;
    // Moved before new ones are emitted, so that a particle is first drawn where it was born.
    // Those left over after Stop move as well.
    for (Source& source : _sources) Move(source, seconds);
    if (!_isPlaying) return;
    const float end = _time + seconds, round = _effect->RoundSeconds;
    // Nothing is emitted beyond the end of the round, even when the frame reaches past it.
    for (Source& source : _sources) Emit(source, _time, std::min(end, round));
    _time = end;
    if (end < round) return;
    if (!IsLooping) {
        _isPlaying = false;
    } else if (round > 0) {
        // A long frame may pass several rounds; only the last one is seen.
        _time = std::fmod(end, round);
        // With a round of 1 second, a frame from 0.9 to 1.2 emits for 0.9 to 1 above and for 0 to
        // 0.2 here.
        for (Source& source : _sources) Emit(source, 0, _time);
    } else {
        // A round without length has no remainder to take: fmod by zero is not a number. Looping
        // then repeats the bursts at second 0 in each frame.
        _time = 0;
    }
}

void ParticleSystem::Emit(Source& source, float from, float to) {
    const ParticleEmitter& emitter = *source.Emitter;
    int count = 0;
    for (const auto& [time, number] : emitter.Bursts) {
        const float at = emitter.Delay + time;
        // The start of the span is left out and its end counts: a burst at 0.5 belongs to the
        // frame from 0.4 to 0.5, not to the next. Without the exception, a burst at 0 would be
        // missed.
        if ((at > from || (at == 0 && from == 0)) && at <= to) count += number;
    }
    // Only the part of the span after the delay counts. A rate of 30 over 0.05 seconds owes 1.5
    // particles: one comes now, and a half is kept for the next frame.
    source.Owed += emitter.Rate * std::max(0.f, to - std::max(from, emitter.Delay));
    count += static_cast<int>(source.Owed);
    source.Owed -= std::floor(source.Owed);
    if (count == 0) return;

    const glm::mat4& world = Object().WorldMatrix();
    // The length of the matrix's first column is the object's scale along x.
    const float unit = emitter.IsFollowing ? 1 : glm::length(Vec3(world[0]));
    // The ways of a burst are spread evenly: left to chance they would bunch.
    for (int i = 0; i < count && source.Particles.size() < MostParticles; ++i) {
        // Each particle gets a slice of its own and a random spot in it: the second of four lies
        // between 0.25 and 0.5.
        const float share = (static_cast<float>(i) + Chance()) / static_cast<float>(count);
        const float around = share * 6.2831853f;
        const Vec2 circle{std::cos(around), std::sin(around)};
        Vec2 place(0);
        // The root spreads particles evenly over the area. Half the radius encloses a quarter of
        // it, and the root of a chance is below 0.5 in a quarter of cases.
        if (emitter.From == ParticleEmitter::Form::Circle)
            place = circle * std::sqrt(Chance()) * emitter.Reach;
        else if (emitter.From == ParticleEmitter::Form::Ring)
            place = circle * emitter.Reach;
        else if (emitter.From == ParticleEmitter::Form::Box)
            place = Vec2(Chance() * 2 - 1, Chance() * 2 - 1) * emitter.Reach;
        const float angle = glm::radians(emitter.Angle.At(share));
        Vec2 way{std::cos(angle), std::sin(angle)};
        // From the very middle no way leads outward, and a zero vector cannot be normalized; the
        // spread direction serves instead.
        if (emitter.IsOutward) way = place != Vec2(0) ? glm::normalize(place) : circle;
        way *= emitter.Speed.At(Chance());

        Particle particle{};
        particle.Place = Vec3(place, 0);
        particle.Way = way;
        if (!emitter.IsFollowing) {
            particle.Place = Vec3(world * glm::vec4(place, 0, 1));
            // The 0 keeps the object's position out: a way is turned and scaled but not moved.
            particle.Way = Vec2(world * glm::vec4(way, 0, 0));
        }
        particle.Life = emitter.Life.At(Chance());
        particle.Size = emitter.Size.At(Chance());
        particle.Turn = emitter.Turn.At(Chance());
        // For the others the object's turn comes in elsewhere: through the way they face, or in
        // Draw when they follow.
        if (!emitter.IsFollowing && !emitter.FacesWay) particle.Turn += glm::degrees(TurnOf(world));
        particle.Spin = emitter.Spin.At(Chance());
        particle.Unit = unit;
        if (!emitter.Colors.empty())
            particle.Tint =
                emitter.Colors[static_cast<std::size_t>(Chance() * static_cast<float>(emitter.Colors.size()))];
        source.Particles.push_back(particle);
    }
}

void ParticleSystem::Move(Source& source, float seconds) {
    const ParticleEmitter& emitter = *source.Emitter;
    // An exponential loses the same share however the time is cut into frames. A drag of 1 leaves
    // about 0.37 of the speed after a second.
    const float kept = std::exp(-emitter.Drag * seconds);
    for (Particle& particle : source.Particles) {
        particle.Age += seconds;
        // Gravity is scaled like the object, so that a larger copy of an effect looks the same,
        // only larger.
        particle.Way = (particle.Way + emitter.Gravity * (seconds * particle.Unit)) * kept;
        particle.Place += Vec3(particle.Way * seconds, 0);
        particle.Turn += particle.Spin * seconds;
    }
    std::erase_if(source.Particles, [](const Particle& particle) { return particle.Age >= particle.Life; });
}

void ParticleSystem::Draw(Canvas& canvas, const SceneView& view) {
    const glm::mat4& world = Object().WorldMatrix();
    const float ownUnit = glm::length(Vec3(world[0])), ownTurn = TurnOf(world);
    for (const Source& source : _sources) {
        const ParticleEmitter& emitter = *source.Emitter;
        if (!emitter.Picture) continue;
        // A particle's size is its width; the height follows the picture, so one of 2 by 1 gives
        // 0.5.
        const float height = emitter.Picture->Size.x > 0 ? emitter.Picture->Size.y / emitter.Picture->Size.x : 1;
        // A copy, as the tint is written anew for each particle and the renderer's own paint must
        // stay.
        Engine::Paint paint = Paint;
        paint.IsGlowing |= emitter.IsGlowing;
        for (const Particle& particle : source.Particles) {
            const float life = particle.Age / particle.Life;
            const Vec3 place = emitter.IsFollowing ? Vec3(world * glm::vec4(particle.Place, 1)) : particle.Place;
            const float grown =
                emitter.Grow.At(life, 1.f, [](float a, float b, float share) { return a + (b - a) * share; });
            const float unit = (emitter.IsFollowing ? ownUnit : particle.Unit) * view.PixelsPerUnit(place);
            // Half the width, because the corners are reached from the centre. A size of 0.2 at
            // 100 pixels a unit gives 10.
            const float size = particle.Size * grown * unit / 2;
            if (size <= 0.05f) continue;
            const Color tint = emitter.Tint.At(life, Color{}, Color::Mix);
            paint.Tint = {particle.Tint.R * tint.R * Paint.Tint.R, particle.Tint.G * tint.G * Paint.Tint.G,
                          particle.Tint.B * tint.B * Paint.Tint.B,
                          particle.Tint.A * tint.A * Paint.Tint.A * view.Alpha};
            // Along its own right side, and across.
            float turn = glm::radians(particle.Turn) + (emitter.IsFollowing ? ownTurn : 0), length = size;
            if (emitter.FacesWay) {
                turn += std::atan2(particle.Way.y, particle.Way.x);
                // Dividing by the unit takes the object's scale out of the speed again. A stretch
                // of 0.5 at speed 4 and unit 2 makes the particle 1 + 0.5 * 4 / 2 = 2 times as
                // long.
                length *= 1 + emitter.Stretch * glm::length(particle.Way) / std::max(0.001f, particle.Unit);
            }
            const Vec2 centre = view.ToPixels(place);
            // Turns count upward but pixel rows count downward, hence the minus: at 90 degrees the
            // right side points up.
            const Vec2 right = Vec2(std::cos(turn), -std::sin(turn)) * length;
            const Vec2 down = Vec2(std::sin(turn), std::cos(turn)) * (size * height);
            canvas.Draw(*emitter.Picture,
                        {centre - right - down, centre + right - down, centre + right + down, centre - right + down},
                        paint);
        }
    }
}

} // namespace Engine
