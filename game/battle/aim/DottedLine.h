#pragma once
// Dots that run along a few straight stretches of the world.

#include "engine/draw/SceneRenderer.h"
#include "game/Engine.h"

namespace Morvell {

class DottedLine : public SceneRenderer {
public:
    struct Stretch {
        Vec2 From, To;
        float Start = 0;          ///< how far along the whole way it begins: the dots keep their step round a corner
        Vec2 Strength{1};         ///< of its dots at its two ends; weaker ones are smaller and paler
    };

    explicit DottedLine(std::shared_ptr<const Engine::Picture> dot, float size) : _dot(std::move(dot)), _size(size) {}

    std::vector<Stretch> Stretches;

    void Run(float seconds);
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    std::shared_ptr<const Engine::Picture> _dot;
    float _size;
    float _travel = 0; ///< of all dots, less than one gap
};

} // namespace Morvell
