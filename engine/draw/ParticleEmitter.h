#pragma once
// One source of particles, as an effect's file describes it.

#include "engine/draw/Picture.h"

#include <algorithm>
#include <vector>

namespace Engine {

/// A value that is chosen between two for each particle.
struct ParticleRange {
    float From = 0, To = 0;
    float At(float share) const { return From + (To - From) * share; }
};

/// A value that changes over a particle's life: fractions of it, in order.
template <class T> struct ParticleCurve {
    std::vector<std::pair<float, T>> Keys;
    template <class Mix> T At(float life, T otherwise, const Mix& mix) const {
        if (Keys.empty()) return otherwise;
        const auto next = std::ranges::upper_bound(Keys, life, {}, [](const auto& key) { return key.first; });
        if (next == Keys.begin()) return Keys.front().second;
        if (next == Keys.end()) return Keys.back().second;
        const auto& before = *(next - 1);
        return mix(before.second, next->second, (life - before.first) / (next->first - before.first));
    }
};

struct ParticleEmitter {
    enum class Form { Point, Circle, Ring, Box };

    std::shared_ptr<const Engine::Picture> Picture;
    bool IsGlowing = false;
    std::vector<std::pair<float, int>> Bursts; ///< seconds and how many
    float Rate = 0;                            ///< a second
    float Delay = 0;

    Form From = Form::Point;
    Vec2 Reach{0}; ///< half of the form's size, in world units
    ParticleRange Life{0.5f, 0.5f}, Speed, Size{0.2f, 0.2f}, Turn, Spin;
    ParticleRange Angle{0, 360}; ///< of the way, degrees: 0 is to the right, 90 up
    bool IsOutward = false;      ///< the way leads away from the middle instead
    Vec2 Gravity{0};
    float Drag = 0; ///< the share of the speed that is lost in a second, roughly
    bool FacesWay = false;
    float Stretch = 0;         ///< how much longer it gets with each unit of speed
    bool IsFollowing = false;  ///< moves with the object instead of staying behind in the world
    std::vector<Color> Colors; ///< one is chosen
    ParticleCurve<float> Grow; ///< multiplies the size
    ParticleCurve<Color> Tint; ///< multiplies the colour
};

} // namespace Engine
