#pragma once
// The aim: where the player points, and the lines that show it.

#include "game/app/framework/Singleton.h"
#include "game/battle/aim/DirIndicator.h"

#include <memory>

namespace Morvell {

class BattleTouch_Main;

class InputServices : public Singleton<InputServices> {
public:
    bool IsInTouch = false; ///< a finger is down on the battle's touch area
    Vec2 ShotDir{0};        ///< of the last shot

    /// Aims from the hero's shot point at `worldPos`; the line and the hero follow.
    void SetShotDir(Vec3 worldPos);
    /// The aim of this moment, as the line has corrected it.
    Vec2 GetShotBallDir() const { return _curDir; }

private:
    Vec2 _curDir{0};
};

class IndicatorServices : public Singleton<IndicatorServices> {
public:
    /// A hidden line for a pet or a skill, which keeps it as long as it needs it.
    static std::unique_ptr<DirIndicator> CreateDirIndicator() { return std::make_unique<DirIndicator>(); }
    static void ShowDirIndicator(DirIndicator& indicator, Vec3 pos) { indicator.Show(pos); }
    static Vec2 SetDirIndicatorDir(DirIndicator& indicator, Vec2 dir) { return indicator.SetData(dir); }
    static void HideDirDicator(DirIndicator& indicator) { indicator.Hide(); }

    /// The player's line; made at the first call.
    DirIndicator& CreateMyDirIndicator();
    void ShowMyDirIndicator();
    Vec2 SetMyDirIndicatorDir(Vec2 dir);
    void HideDirDicator();
    void ReleaseDirIndicator() { _myIndicator.reset(); }

    /// The touch handler that is called each frame; may be none.
    void SetTouch(BattleTouch_Main* handler);
    void Update();

private:
    std::unique_ptr<DirIndicator> _myIndicator;
    Ref<BattleTouch_Main> _touchBase;
};

} // namespace Morvell
