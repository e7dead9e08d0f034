#pragma once
// The hero in a skin, on a graph of a window.

#include "game/equipment/UIhero.h"

#include <memory>
#include <optional>

namespace Morvell {

struct SkinConfig;

class SkinStage {
public:
    SkinStage();
    ~SkinStage();
    /// In place of the one before. The base skin shows the gear that the player wears.
    void Show(const SkinConfig& skin, const Ref<UiGraph>& graph);
    void Clear();

private:
    std::unique_ptr<HeroEquipData> _heroEquipData;
    std::optional<UIhero> _uIhero;
};

} // namespace Morvell
