/*
 * Plays battles by itself through the same taps and drags that a person uses. PlayToTheEnd repeats
 * rounds until a result window opens, and LeaveResult then closes it. In a round, UntilAim lets
 * time pass and answers windows until the hero may shoot; a soul's skill may be used, and
 * ChooseAngle and Shoot send the balls off. Choices rest on the battle's live state, with ray
 * casts to foresee a shot, while actions go through _hand. A battle that gets stuck ends in an
 * Error that describes it.
 */
#include "tests/player/AutoPlayer.h"

#include "engine/base/Time.h"
#include "game/app/scene/Layers.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/board/BattlePhysics.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleFsmState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/offers/SkillElements.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

#include <fmt/format.h>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>
#include <map>

namespace Morvell {

namespace {
constexpr float Frame = 1 / 60.f;
// In degrees from straight up, to either side. Staying below 90 keeps direction.y above zero,
// which Foresee divides by.
constexpr float FlattestAngle = 78;

bool IsOpen(UiEnum window) { return UIServices::Instance().IsWindowOpen(window); }
// Zero degrees points up, and positive angles lean to the right: 0 gives (0, 1) and 90 gives (1,
// 0).
Vec2 DirectionOf(float degrees) { return {std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees))}; }
Vec2 ShotPoint() { return HeroServices::Instance().GetMyHeroShotPint()->Position(); }

/// How often the first ball would strike each thing on the board, if nothing died.
std::map<Collider2D*, int> Foresee(float degrees) {
    using Constant::Layer;
    constexpr int mostBounces = 40;
    constexpr float far = 30, clear = 0.01f;
    const LayerMask solid = MaskOf(Layer::Monster) | MaskOf(Layer::Wall) | MaskOf(Layer::BottomWall);
    std::map<Collider2D*, int> strikes;
    Vec2 at = ShotPoint(), direction = DirectionOf(degrees);
    // Moves along the shot until it is 0.5 higher, so that the first ray does not strike the floor
    // beside the hero.
    at += direction * (0.5f / direction.y); // above the floor
    for (int bounce = 0; bounce < mostBounces; ++bounce) {
        const auto hit = BattlePhysics::Instance().RayCast(at, direction, far, solid);
        if (!hit) break;
        // Things on the CellObj layer do not stop the ball. They are looked for only as far as the
        // next solid hit, and the nearest one on that stretch is counted.
        if (const auto box = BattlePhysics::Instance().RayCast(at, direction, hit->Distance, MaskOf(Layer::CellObj)))
            ++strikes[box->Collider];
        // The bottom wall ends the flight. Other walls are counted too, which does not matter, as
        // PromiseOf looks up only the colliders of units.
        if (hit->Collider->HasTag(Tags::BottomWall)) break;
        ++strikes[hit->Collider];
        direction = glm::reflect(direction, hit->Normal);
        // Starts the next ray a little off the surface, so that it does not hit the same collider
        // again at once.
        at = hit->Point + hit->Normal * clear;
    }
    return strikes;
}

/// Damage counts up to what kills, and the more the nearer the monster is; a pick-up is worth a few monsters.
double PromiseOf(float degrees) {
    Hero& hero = *HeroServices::Instance().MyHero();
    // The damage if every ball that he holds strikes once.
    const double volley = hero.CurATK() * static_cast<double>(hero.ShotBallAttack->CurHaveBall.size());
    const std::map<Collider2D*, int> strikes = Foresee(degrees);
    double promise = 0;
    for (CellBase* unit : MonsterServices::Instance().CurCellObjects) {
        const auto struck = strikes.find(unit->Collider.Get());
        if (struck == strikes.end()) continue;
        // Grows as the monster comes down: 1.5 at height 8, 2 at height 4 and 5 at height 1.
        const double urgency = 1 + 4.0 / MonsterServices::ToWorldMapPosY(unit->Pos);
        // Counted in volleys and capped by the life left: with a volley of 100 and three strikes,
        // a monster with 250 life gives 2.5 and one with 50 gives 0.5, each times its urgency.
        if (auto* monster = dynamic_cast<Monster*>(unit))
            promise += std::min(monster->CurHP(), volley * struck->second) / volley * urgency;
        else promise += urgency;
    }
    return promise;
}

/// Where a soul's skill goes: to a free cell in the middle of the board, or to the strongest monster.
std::optional<Vec3> TargetOf(const WarSoul& soul) {
    const MapServices& map = MapServices::Instance();
    if (WarSoulServices::GetSkillConfig(soul)->TargetType == WarSoulSkillTargetType::Scene) {
        // Rows are tried in this order, the middle one first; when all of their cells are taken
        // there is no target.
        for (const int y : {9, 7, 11})
            for (const int x : MapServices::MonColLst)
                if (const GridPoint cell{x, y}; !map.IsPosHasBeenOccupy(cell)) return map.GetPosition(cell);
        return {};
    }
    // Inactive monsters are passed over, and of equally strong ones the first stays. Without any
    // there is no target, and CallSoul closes the window again.
    Monster* strongest = nullptr;
    for (Monster* monster : MonsterServices::Instance().CurMonsters)
        if (monster->IsActive && (!strongest || monster->CurHP() > strongest->CurHP())) strongest = monster;
    return strongest ? std::optional(map.GetPos(strongest->Pos)) : std::nullopt;
}

/// How well a card goes with the skills that he has: 1 begins an element, more goes on with it.
std::ptrdiff_t FitOf(const std::string& name) {
    const auto& skills = ConfigService::GetAll<SkillConfig>();
    // A card shows just its translated name, so the skill is found by comparing that text. An
    // unknown name counts as having no element and gives 0.
    const auto isThis = [&](const SkillConfig* skill) { return LanguageHelper::GetLanguage(skill->Name) == name; };
    const auto skill = std::ranges::find_if(skills, isThis);
    const int element = skill == skills.end() ? 0 : ElementBuffOf(**skill);
    const auto isAlike = [&](const SkillConfig* taken) { return ElementBuffOf(*taken) == element; };
    // With two skills of the same element already taken, the card gets 3.
    return element == 0 ? 0 : 1 + std::ranges::count_if(BattleSkillServices::Instance().SelectedSkill, isAlike);
}

std::string DescribeFighters() {
    Hero& hero = *HeroServices::Instance().MyHero();
    std::string text = fmt::format("he has attack {:.0f} and life {:.0f}", hero.CurATK(), hero.CurHP());
    for (CellBase* unit : MonsterServices::Instance().CurCellObjects)
        if (auto* monster = dynamic_cast<Monster*>(unit))
            text += fmt::format("; {} at {},{} has {:.0f}", monster->Config->Id, unit->Pos.x, unit->Pos.y,
                                monster->CurHP());
    return text;
}

/// The name of the one that is open, whatever the mode; empty when none is.
std::string ResultWindow() {
    for (const UiEnum window : {UiEnum::Panel_Settle, UiEnum::Panel_SettlePagoda, UiEnum::Panel_SettleRank,
                                UiEnum::Panel_EditorSelfWin, UiEnum::Panel_EditorSettle})
        if (IsOpen(window)) return std::string(NameOf(window));
    return "";
}
} // namespace

std::string NameOfBattleState() {
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    return battle && battle->Fsm ? battle->Fsm->CurrentStateName() : "no battle";
}

// True only while the battle waits for a shot and nothing holds it up. Shoot asks again
// afterwards: if he can still aim, no ball has left.
bool AutoPlayer::CanAim() {
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    Hero* hero = HeroServices::Instance().MyHero(); // none yet when the turret game is the first of a run
    if (!hero || IsOpen(UiEnum::Panel_MonsterComeStage)) return false; // a person reads it first
    return battle && battle->Fsm && !battle->Fsm->IsPause() && battle->CurrentFlow == FlowType::PlayerReadyAttack &&
           hero->CanAttack();
}

// Returns true when he can aim and false once a result window is open, so callers must stop on
// false. Time advances here frame by frame, and an answered window starts the patience afresh.
bool AutoPlayer::UntilAim() {
    constexpr double patience = 60, flightPatience = 130; // a ball is taken out after 100 s
    const BattleBase* battle = nullptr;
    FlowType flow = FlowType::None;
    double since = Time::Now();
    while (ResultWindow().empty()) {
        if (AnswerWindow()) since = Time::Now();
        else if (CanAim()) return true;
        _hand.Advance(Frame);
        battle = BattleServices::Instance().CurrentBattle;
        if (battle && std::exchange(flow, battle->CurrentFlow) != flow) since = Time::Now();
        const bool isFlight = flow == FlowType::WaitBall || flow == FlowType::RecycleBall;
        // Balls in flight or being collected get the longer patience, since nothing else needs to
        // change meanwhile.
        if (Time::Now() - since > (isFlight ? flightPatience : patience))
            throw Error("the battle waits for ever in " + NameOfBattleState() + "\n" + _hand.Describe());
    }
    return false;
}

// Returns true if a window took this turn, so that UntilAim does not try to aim yet, and false if
// nothing stands in the way.
bool AutoPlayer::AnswerWindow() {
    if (IsOpen(UiEnum::Panel_SelectSkill)) {
        ChooseCard();
    } else if (IsOpen(UiEnum::Panel_Revive)) {
        // Reviving needs both the permission and the button; otherwise the window is closed and
        // the defeat accepted.
        const bool revives = AcceptsRevival && _hand.Find("Panel_Revive/Btn_AdRevive");
        _hand.Tap(revives ? "Panel_Revive/Btn_AdRevive" : "Panel_Revive/Btn_Close");
        _hand.UntilGone("Panel_Revive");
    } else if (IsOpen(UiEnum::Panel_Operat)) {
        // With an arrow but no mask there is nothing to tap away, so UntilAim may go on to aim.
        // With neither, it waits another frame.
        if (!_hand.Find("Panel_Operat/Mask")) return !_hand.Find("Panel_Operat/Arrow"); // its first step is to come
        _hand.Advance(ThinkSeconds);
        _hand.Tap("Panel_Operat/Mask");
    } else {
        return false;
    }
    return true;
}

std::string AutoPlayer::BestOf(const std::vector<std::string>& cards) {
    std::vector<std::string> best;
    std::ptrdiff_t most = 0;
    for (const std::string& card : cards) {
        const std::ptrdiff_t fit = FitOf(_hand.Text(card + "/TextName"));
        // A better card throws out those found before, and an equal one joins them: fits of 1, 3
        // and 3 leave the last two, and the dice decide. As no fit is below 0, the first card
        // always gets in, so best is empty only if cards is.
        if (fit > most) best.clear();
        if (fit >= most) best.push_back(card), most = fit;
    }
    return best[_dice() % best.size()];
}

void AutoPlayer::ChooseCard() {
    // The cards get at least 1.2 s to appear, even when ThinkSeconds is shorter.
    _hand.Advance(std::max(ThinkSeconds, 1.2f));
    const std::string nine = "Panel_SelectSkill/List_Skill";
    if (_hand.Find(nine + "/8/TextName")) {
        // Nine cards lie in three rows, and one is taken from each: row 1 offers the cards 3 to 5.
        for (int row = 0; row < 3; ++row) _hand.Tap(nine + "/" + std::to_string(row * 3 + _dice() % 3));
        return _hand.Advance(0.6f);
    }
    std::vector<std::string> cards;
    for (const char* slot : {"0", "1", "2"})
        if (const std::string card = std::string("Panel_SelectSkill/Btn_SelectSkill_") + slot; _hand.Find(card))
            cards.push_back(card);
    // No card is there yet. The window stays open, so UntilAim comes back here; BestOf and the
    // dice could not work with an empty list.
    if (cards.empty()) return;
    const std::string card = Cards == CardChoice::Any ? cards[_dice() % cards.size()] : BestOf(cards);
    // Time has passed since the window was found, so the battle may have stopped being played.
    if (BattleServices::Instance().CurrentBattle->GameStatus != GameStatus::Playing) return;
    _hand.Tap(card);
    _hand.Advance(0.2f);
    if (_hand.Find(card + "/Btn_DoSelect")) _hand.Tap(card + "/Btn_DoSelect");
    _hand.Advance(0.6f);
}

void AutoPlayer::CallSoul() {
    const WarSoulServices& souls = WarSoulServices::Instance();
    const auto& team = souls.InBattleWarSoulData;
    const auto soul = std::ranges::find_if(team, [&](const WarSoul& one) { return souls.CanUseWarSoulSkill(one); });
    Hero& hero = *HeroServices::Instance().MyHero();
    const bool isWell = hero.CurHP() > hero.Propertity().HP().MaxVal / 2;
    // The skill is saved for need: it is used when he has at most half of his life or when a boss
    // is on the board.
    if (soul == team.end() || (isWell && MonsterServices::Instance().CurBossLst.empty())) return;
    // The buttons stand in the order of the team, so the soul's index names its button.
    const std::string button = fmt::format("Panel_Battle/List_WarSoulSkills/{}", soul - team.begin());
    if (!_hand.Find(button)) return;
    _hand.Tap(button);
    _hand.Advance(0.3f);
    if (!IsOpen(UiEnum::Panel_WarSoulSkill)) return; // something is still moving: in the next round
    const std::optional<Vec3> target = TargetOf(*soul);
    if (target) _hand.TapAt(UiKitHelper::ToScreenPos(*target));
    else _hand.Tap("Panel_WarSoulSkill/Btn_Close");
    _hand.UntilGone("Panel_WarSoulSkill");
    // Counts only skills that were given a target, not windows that were closed again.
    SoulsCalled += target.has_value();
}

float AutoPlayer::ChooseAngle() {
    // Drawn for either temper: it is the careless player's shot, and the other one's when no angle
    // promises anything.
    const float any = std::uniform_real_distribution<float>(-FlattestAngle, FlattestAngle)(_dice);
    if (_temper == Temper::Careless) return any;
    constexpr float fanStep = 2;
    std::pair<double, float> best{0, any};
    // Tries 79 angles from -78 to 78. Only a strictly better promise replaces the best, so the
    // leftmost of equal angles wins.
    for (float angle = -FlattestAngle; angle <= FlattestAngle; angle += fanStep)
        if (const double promise = PromiseOf(angle); promise > best.first) best = {promise, angle};
    return best.second;
}

void AutoPlayer::Shoot(float degrees) {
    // The finger stays between the walls, which for flat shots along a wall leaves it close to the hero.
    constexpr float wall = 3.5f, farthest = 4;
    const Vec2 from = ShotPoint(), direction = DirectionOf(degrees);
    // How far the finger can go before it reaches the wall on that side. From the middle at 78
    // degrees this is about 3.58, while at 30 degrees it would be 7 and is cut to 4. A straight
    // shot never meets a side wall and would divide by zero.
    const float room = direction.x == 0 ? farthest : (std::copysign(wall, direction.x) - from.x) / direction.x;
    const Vec2 finger = UiKitHelper::ToScreenPos(Vec3(from + direction * std::min(room, farthest), 0));
    _hand.Advance(ThinkSeconds);
    // The drag ends at the finger's place, so that its last position gives the direction of the
    // shot.
    _hand.Drag({375, finger.y - 100}, finger, 0.1f);
    if (CanAim()) throw Error(fmt::format("the shot at {} degrees was not fired\n{}", degrees, _hand.Describe()));
}

bool AutoPlayer::PlayRound() {
    if (!UntilAim()) return false;
    if (CallsSouls) CallSoul();
    // Calling a soul takes time and may even end the battle, so he must be able to aim again
    // before the shot.
    if (!UntilAim()) return false;
    Shoot(ChooseAngle());
    return UntilAim();
}

GameStatus AutoPlayer::PlayToTheEnd() {
    constexpr int mostRounds = 500;
    for (int round = 0; PlayRound(); ++round)
        if (round > mostRounds) throw Error("the battle does not end: " + DescribeFighters());
    // Read while the result is still on the screen, before LeaveResult ends the battle.
    return BattleServices::Instance().CurrentBattle->GameStatus;
}

// Call it after PlayToTheEnd; it returns when the battle is over and the loading screen has gone,
// so the next tap finds the game ready.
void AutoPlayer::LeaveResult() {
    _hand.Until("the result", [] { return !ResultWindow().empty(); });
    _hand.Tap(ResultWindow() + "/Btn_Close", 15);
    _hand.Advance(Frame);
    if (_hand.Find("Panel_Settle/Pro_Gem")) _hand.Tap("Panel_Settle/Btn_Close", 15); // the saving pot's page
    _hand.Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
    _hand.UntilGone("Panel_Loading");
}

} // namespace Morvell
