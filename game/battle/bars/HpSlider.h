#pragma once
// The health bar of a unit in the scene, and the numbers and words that float around the unit. The bar's middle stands
// on its object.

#include "game/config/BattleEnums.h"
#include "game/ui/cells/SceneUIBase.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Morvell {

class DamageUI;
enum class DamageState;

class HpSlider : public SceneUIBase {
public:
    /// It starts hidden.
    HpSlider(const Ref<SceneObject>& parent, const std::string& name, UiPackageEnum packgeName);

    /// Floating texts show either way.
    void SetHpBarDisplay(bool display);
    void SetPos(Vec3 pos); ///< in the world
    /// Draws it over what has this order, and moves the monsters' running order past it.
    void SetSortingOrder(int index);
    /// A full bar.
    void Init(double MaxHp, int scale);
    void SetHp(std::int64_t value);
    void SetHp(std::int64_t value, std::int64_t maxValue);
    /// At most five characters: 12.3K, 234K.
    static std::string GetNumFormatText(std::int64_t num);

    std::optional<Vec3> StruckAt; ///< while a ball strikes the unit: its numbers start there
    void ShowDamage(double damage, Color color, ElementType type, float scale);
    /// One at a time: the next may take its place once it has been read.
    void ShowText(const std::string& content, Color color, ElementType type, float scale);
    void ShowText(DamageState state);
    /// The green number of a recovery.
    void Restore(double value);

protected:
    Ref<UiProgressBar> _slider;
    /// Of the unit above its bar, in the world: texts stand at its sides and over its head, never on its face.
    Vec2 _unitSize{1};

private:
    DamageUI& TakeText(bool isWord);
    Ref<UiText> _textHp;
    float _scale = 1;
};

/// Below the hero's feet, and shown from the start.
class HeroHpSlider : public HpSlider {
public:
    explicit HeroHpSlider(const Ref<SceneObject>& hero);
};

class MstrHpSlider : public HpSlider {
public:
    explicit MstrHpSlider(const Ref<SceneObject>& parent, const std::string& name = "Com_HpSlider");
    /// `scale` is the monster's width in cells; the icon marks a boss and what it has split into.
    void Init(double MaxHp, int scale, bool displayIcon);
};

} // namespace Morvell
