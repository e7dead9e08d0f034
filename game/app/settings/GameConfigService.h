#pragma once
// Answers for the settings that designers tune by hand. They are loaded once, at the first login of a run.

#include "game/app/framework/Singleton.h"
#include "game/app/settings/GameSettings.h"

#include <map>

namespace Engine {
class Bundle;
}

namespace Morvell {

class GameConfigService : public Singleton<GameConfigService> {
public:
    GameConfigService();

    /// Loads all settings from the bundle "GameConfig".
    void InitData();
    void InitData(const Bundle& bundle);
    bool IsInit() const { return _isInit; }

    /// Black for what has no colour.
    Color GetColor(ElementType elementType) const;
    Color GetQualityColor(Quality quality) const;
    /// The word and colour of a state; those of Dodge for a state without.
    void GetDamageState(DamageState state, std::string& context, Color& color) const;

    const Curve& GetSelectSkill() const { return _gameConfig.SelectSkill; }
    const Curve& GetTurnplateAward() const { return _gameConfig.TurnplateAward; }
    const Curve& GetSlotMachineAnim() const { return _gameConfig.SlotMachineAnim; }
    const Curve& GetSlotDownMachineAnim() const { return _gameConfig.SlotDownMachineAnim; }
    const PictureAdjustment& GetChapterColor() const { return _gameConfig.ChapterColor; }
    const std::string& GetFeedBackQQ() const { return _gameConfig.FeedBackQQ; }
    float ShootBallMoveSpeed() const { return _gameConfig.ShootBallMoveSpeed; }
    float GetShootBallP() const { return _gameConfig.ShootBallP; }

    const UiEffectConfig& UIEffect() const { return _uiEffect; }
    const Morvell::CameraConfig& CameraConfig() const { return _cameras; }
    const Morvell::TestConfig& TestConfig() const { return _tests; }
    const ShootMapConfig& ShootMap() const { return _shootMaps; }
    /// None, logged, when there is no map of this id.
    const ShootMapData* GetShootMapData(int id) const;

private:
    bool _isInit = false;
    std::map<ElementType, Color> _elementColors;
    std::map<DamageState, DamageStateData> _damageStates;
    std::map<Quality, Color> _qualityColors;
    GameConfig _gameConfig;
    UiEffectConfig _uiEffect;
    Morvell::CameraConfig _cameras;
    ShootMapConfig _shootMaps;
    Morvell::TestConfig _tests;
};

} // namespace Morvell
