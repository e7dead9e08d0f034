#pragma once
// What is seen and heard when something is found or won: sparks and stars in the colour of its quality, and a sound that
// is the richer the better it is.

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"

namespace Morvell {

class PrizeBurst {
public:
    PrizeBurst() = default;
    explicit PrizeBurst(Ref<UiGraph> place) : _place(std::move(place)) {}
    ~PrizeBurst() { Clear(); }
    PrizeBurst(PrizeBurst&&) = default;
    PrizeBurst& operator=(PrizeBurst&&) = default;

    /// From violet on it is a great one.
    static bool IsDear(int quality);
    static void PlaySound(int quality);
    void Show(int quality);
    void Clear();

private:
    Ref<UiGraph> _place;
    Ref<SceneObject> _sparks;
};

} // namespace Morvell
