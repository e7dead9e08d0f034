/*
 * Draws evenly spaced dots that move along stretches, keeping their spacing from one stretch to
 * the next.
 */
#include "game/battle/aim/DottedLine.h"

#include <glm/geometric.hpp>

#include <cmath>

namespace Morvell {

namespace {
constexpr float DotGap = 0.3f, DotSpeed = 0.9f; // world units, and these a second
constexpr float WeakestDotSize = 0.55f;
} // namespace

// The pattern repeats after each gap, so wrapping there does not show.
void DottedLine::Run(float seconds) { _travel = std::fmod(_travel + DotSpeed * seconds, DotGap); }

void DottedLine::Draw(Canvas& canvas, const SceneView& view) {
    if (!_dot) return;
    for (const Stretch& stretch : Stretches) {
        const float length = glm::distance(stretch.From, stretch.To);
        // With Start 0.5 and _travel 0.1 the first dot is at 0.2, which is 0.7 along the whole
        // way: 0.1 plus two gaps.
        const float first = DotGap - std::fmod(stretch.Start + DotGap - _travel, DotGap);
        // A stretch without length draws nothing, so the division below never meets zero.
        for (float along = first; along < length; along += DotGap) {
            const float share = along / length, strength = std::lerp(stretch.Strength.x, stretch.Strength.y, share);
            const Vec3 at(stretch.From + (stretch.To - stretch.From) * share, 0);
            const Vec2 size(_size * std::lerp(WeakestDotSize, 1.f, strength) * view.PixelsPerUnit(at));
            const Vec2 corner = view.ToPixels(at) - size / 2.f;
            canvas.Draw(*_dot, Transform2::At(corner), size, Paint.Faded(strength * view.Alpha));
        }
    }
}

} // namespace Morvell
