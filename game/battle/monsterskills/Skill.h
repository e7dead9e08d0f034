#pragma once
// What a monster does when it acts. Its action handler holds one skill a kind, for as long as the monster's object
// lives. Most kinds play the monster's clip, act at the clip's named moment and end with the clip.
//
// No round waits for a release for ever: its end action also runs when the kind acts at once, when the monster lacks
// the clip, and when another clip takes its place while the monster still counts as casting.

#include "engine/base/Ref.h"
#include "game/battle/BattleTypes.h"

#include <functional>
#include <memory>
#include <string>

namespace Morvell {

class SkeletonHandler;

/// How a skill's damage to the hero is found: by the attributes; a share of his full or his present health; death;
/// such a share and the monster's attack.
enum class DamageType { Normal = -1, Max, Cur, Dead, AtkMax, AtkCur };

namespace MonsterSkill {

using Action = std::function<void()>;

/// The numbers in the skill columns of MonsterConfig.
enum class SkillType {
    None = 0, Attack = 1, Missile = 2, RecoverSingle = 3, RecoverTeam = 4, Hide = 5, Summon = 6, Petrify = 7, Split = 8,
    Defend = 9, DefendTeam = 10, Curse = 11, SoulAtk = 12, Explode = 13, Poison = 14, Lightning = 15, RemoteCurse = 16,
    SuckBlood = 17, Increase = 18, ChangeFace = 19, LineAtk = 20, Push = 21, Swap = 22, Gaze = 23, Propel = 24,
    IceAbsorb = 25
};

class Skill : public RefTarget {
public:
    /// May run several times: once for each place where the monster's row names the kind.
    virtual void Init(Morvell::Monster* monster);
    /// Each time the monster is placed.
    virtual void InitData() {}
    /// `onEnd` may be empty. The usual course: the skill clip, with StartSkill at its moment.
    virtual void ReleaseSkill(Action onEnd);
    /// Each time the monster is recycled.
    virtual void ResetData();

    void SetExtraDamage(float value) { extraDamage = value; }
    void SetDamageType(DamageType type) { damageType = type; }
    /// On top of the row's ratio.
    void SetDamageRatio(float ratio) { damageRatio = defaultDamageRatio + ratio; }
    void ResetExtraDamage();
    /// The one way in which a skill hurts the hero. False when a hit of the type Max did not get through.
    bool CalculateDamage(Hero* hero);

protected:
    /// What the kind does at the moment that its clip names.
    virtual void StartSkill() {}
    /// Its clip is over: runs the end action.
    virtual void OnSkillCompelete();
    /// Another clip has taken the place of its own.
    virtual void OnClipCut();

    void PlaySkillAnimation();
    /// Plays a clip once: StartSkill at `moment`, OnSkillCompelete at its end.
    void PlayClip(const std::string& clip, const char* moment = SkillMoment);
    SkeletonHandler& Skeleton() const;
    static Hero* CurHero();

    static constexpr const char *SkillMoment = "OnSkillPrimary", *AttackMoment = "OnAttackPrimary";

    Morvell::Monster* Monster = nullptr; ///< owns the skill
    Action OnSkillEnd;
    DamageType damageType = DamageType::Normal, defaultDamageType = DamageType::Normal;
    float damageRatio = 0, defaultDamageRatio = 0;
    float extraDamage = 0;

private:
    void ParseExtraDamageData();

    int _clipCount = 0; ///< tells its latest clip from earlier ones
};

/// A kind without a clip: it acts and ends in its release, so that it also serves a dying monster.
class InstantSkill : public Skill {
public:
    void ReleaseSkill(Action onEnd) override;
};

/// None for a number that names no kind. Hide and Petrify give a MonsterSkill::Hide.
std::unique_ptr<Skill> CreateSkill(SkillType type);

} // namespace MonsterSkill
} // namespace Morvell
