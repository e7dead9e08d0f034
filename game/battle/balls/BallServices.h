#pragma once
// Owns all balls: pools and launches them, steps those in play, gathers a volley, and edits the hero's list of balls.

#include "engine/base/Math.h"
#include "game/app/framework/Singleton.h"
#include "game/battle/BattleTypes.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class BulletBase;
class Clock;
class ShotBall;

class BallServices : public Singleton<BallServices> {
public:
    static constexpr int NormalBallId = 1000, DrillBallId = 1013, MissileBallId = 1016;
    static constexpr int FirstShadowBallId = 2000, LastShadowBallId = 2999;
    static constexpr int MaxCollisionCount = 300; ///< hits after which a ball flies home
    static constexpr int SplitLimit = 100;
    static constexpr float NormalSpeed = 11, UpSpeed = 17;
    static constexpr float BallSize = 0.02f, BallHalfSize = BallSize / 2; ///< the radius of a body, and half of it
    static constexpr float BallWaitTime = 0.02f; ///< seconds that a gathered ball lies on the first
    static constexpr Vec3 DefaultPos{-2000, 0, 0};

    BallServices();
    ~BallServices() override;

    std::vector<BallBase*> CurBattleBall;  ///< in play, the first landed one included
    BallBase* FirstRecycleBall = nullptr;  ///< the first landed ball of the volley
    float CurBallSpeed = NormalSpeed;
    bool InForceRecycle = false;           ///< all balls are being sent home

    /// When a battle starts.
    void RegisterEvent();
    /// When it is left.
    void ResetData();
    void StepUpdate();
    void PauseAllBall();
    void ResumeAllBall();

    // ---- Pools and launch

    /// Reset and not yet in play: launch it with SetBallDir. An unknown id gives an ordinary ball.
    BallBase* GetBallFromPool(int id);
    BallBase* ShotBall(Hero* hero, Vec3 shotPos, int id, Vec2 dir);
    void SetBallDir(BallBase* ball, Hero* owner, Vec3 pos, Vec2 dir);
    /// Twice does no harm.
    void Return2Pool(BallBase* ball);
    /// A ball has landed: the first stays, the others go to their pools.
    void RemoveFormBattle(BallBase* ball);

    // ---- The end of a volley

    /// One has landed, or none is in play.
    bool IsBallDown() const { return FirstRecycleBall || CurBattleBall.empty(); }
    /// Pools the last ball; false while there are more.
    bool RecycleFirstBall();
    /// False while any is in play; else all is made ready for the next volley.
    bool WaitAllBallDown();
    void RecycleAllBall();
    /// Sends all balls home, in the states of a volley.
    void ForceRecycleAllBall();
    /// The same after a second.
    void RecycleAllBallToFirstBall();
    /// The last ball is out: after a while all fly faster.
    void StartCountDown();
    void BallSpeedUp();

    // ---- The hero's list of ball ids

    /// The stronger form of the ball when the volley has mastered its element.
    static int GetBallId(const Morvell::ShotBall& shot, int id);
    static void AddBall(Hero* hero, int id, int num);
    /// At the place that the ball's row asks for.
    static void AddBall(std::vector<int>& list, int id, int num);
    static bool IsLastBall(int id);
    static void RemoveBall(Hero* hero, int id, int num);
    /// Ordinary balls become `id`, from the end of the list.
    static void ChangeBall(Hero* hero, int id, int num);
    static void LevelUpBall(Hero* hero, ElementType type);
    static int GetRandomBallId();
    static bool IsNormalBall(int id) { return id % NormalBallId == 0; }

    // ---- For all balls of an element

    /// Their hits count even when they are blocked.
    void AddForceTriEffectElementType(ElementType type);
    bool CheckFrceTriEffect(ElementType type) const;
    /// It only grows.
    void ChangeElementBallHitCount(int value);
    /// Combo points of a hit.
    int GetBallHitCount(ElementType type) const;

    /// The containers that hold a buff: of the balls in play, then of the pooled ones.
    std::vector<BuffState*> GetAllBallStates() const;

    // ---- The turret game

    BulletBase& CreateBullet(int ballID, Vec3 pos, Vec3 dir);
    bool CheckHaveRunBullet() const;

private:
    BallBase* CreateBall(int id);
    void SetBallSpeed(float speed);

    std::vector<std::unique_ptr<BallBase>> _all;
    std::map<int, std::vector<BallBase*>> _ballPool;
    std::map<int, std::vector<std::shared_ptr<BulletBase>>> _allBullets;
    std::vector<BallBase*> _tempBallList;
    std::shared_ptr<Clock> _upSpeedCountDown, _recallCountDown;
    std::vector<ElementType> _forceTriEffectElementTypes;
    int _elementBallHitCount = 1;
};

} // namespace Morvell
