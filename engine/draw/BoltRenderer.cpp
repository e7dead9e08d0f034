/*
 * Builds a jagged path by adding points between the given ones, pushed sideways by a repeatable
 * pseudo-random amount, and lets the base class draw it.
 */
#include "engine/draw/BoltRenderer.h"

#include "engine/base/Time.h"

#include <glm/geometric.hpp>

#include <cmath>

namespace Engine {

void BoltRenderer::Draw(Canvas& canvas, const SceneView& view) {
    constexpr float pieceLength = 0.42f, reach = 0.2f, flickersASecond = 20;
    _zigzag.clear();
    auto bits = static_cast<std::uint32_t>(Time::Now() * flickersASecond);
    // Bolts that start elsewhere flicker differently.
    if (!Points.empty()) bits += static_cast<std::uint32_t>(std::abs(Points.front().x) * 64);
    for (std::size_t i = 0; i < Points.size(); ++i) {
        _zigzag.push_back(Points[i]);
        if (i + 1 == Points.size()) break;
        const Vec3 way = Points[i + 1] - Points[i];
        const float length = glm::length(Vec2(way));
        // A length of 1.3 gives 3 pieces, so two added points. Below two pieces none is added,
        // which also keeps a zero length out of the division.
        const int pieces = static_cast<int>(std::min(length / pieceLength, 100.f));
        for (int piece = 1; piece < pieces; ++piece) {
            bits = (bits ^ bits >> 15) * 0x2c1b3c6du + 0x297a2d39u;
            const float aside = static_cast<float>(bits >> 24) / 255 * (piece % 2 ? reach : -reach);
            _zigzag.push_back(Points[i] + way * (static_cast<float>(piece) / static_cast<float>(pieces)) +
                              Vec3(-way.y, way.x, 0) * (aside / length));
        }
    }
    // The base class draws Points, so the path is lent to it and swapped back; otherwise the next
    // frame would bend the bent line again.
    Points.swap(_zigzag);
    LineRenderer::Draw(canvas, view);
    Points.swap(_zigzag);
}

} // namespace Engine
