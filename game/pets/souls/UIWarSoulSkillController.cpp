/*
 * Finds what a war soul's skill can be aimed at, cuts a hole in the dark mask for each target, and
 * turns a tap into a use of the skill. SetValues settles the soul and its target type, on which
 * the prompt, FindTargets and Pick all branch. The targets are measured once, on opening, in the
 * mask's own coordinates, and taps are converted to the same space. Pick writes the aim into the
 * battle's state before UseWarSoulSkill is called, and a successful reply closes the window.
 */
#include "game/pets/souls/UIWarSoulSkillController.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/battle/windows/UIBattleController.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
void ShowSoulButtons(bool isShown) {
    if (const auto battle = UIServices::Instance().TryGetOpeningWindow<UIBattleController>(UiEnum::Panel_Battle))
        battle->SetSkillsVisible(isShown);
}

void RefreshSoulButtons() { EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill); }
} // namespace

void UIWarSoulSkillController::GetAllComponent() { Com_Mask = ContentPane()->GetCom("Com_Mask"); }

void UIWarSoulSkillController::SetValues(const Values& values) {
    // A copy, so the window keeps its soul whatever happens to the list. An index outside the list
    // throws here.
    _warSoul = WarSoulServices::Instance().InBattleWarSoulData.at(Arg<int>(values, 0));
    const WarSpiritSkillConfig* skill = WarSoulServices::GetSkillConfig(_warSoul);
    // Without a skill row the type falls back to Hero, for which Pick accepts a tap at any point.
    _targetType = skill ? skill->TargetType : WarSoulSkillTargetType::Hero;
}

void UIWarSoulSkillController::AddEvent() {
    ListenClick<&UIWarSoulSkillController::OnTap>(ContentPane()->GetGraph("Graph_Touch"));
}

void UIWarSoulSkillController::SetText() {
    constexpr int tapAnywhere = 155003, tapMonster = 155004, tapCell = 155005;
    if (!_warSoul.Config) return;
    const Ref<UiComponent> card = ContentPane()->GetCom("Com_Soul");
    const int prompt = _targetType == WarSoulSkillTargetType::Hero    ? tapAnywhere
                       : _targetType == WarSoulSkillTargetType::Scene ? tapCell
                                                                      : tapMonster;
    SetPart(card->GetLoader("Loader_Soul"), PublicUrl(_warSoul.Config->Icon));
    SetPart(card->GetText("Text_Name"), LanguageHelper::GetLanguage(_warSoul.Config->Name));
    SetPart(card->GetText("Text_Des"), WarSoulServices::GetWarSoulSkillDes(WarSoulServices::GetSkillConfig(_warSoul)));
    SetPart(ContentPane()->GetText("Text_Prompt"), LanguageHelper::GetLanguage(prompt));
}

void UIWarSoulSkillController::OpenPanel_Derive() {
    constexpr float darkness = 0.66f, corner = 14, gap = 3;
    ShowSoulButtons(false);
    // The holes are made from _targets, so these have to be found first.
    FindTargets();
    std::vector<Rect> holes;
    for (const Target& target : _targets) {
        const Rect& area = target.Area;
        // The hole is 3 smaller on each side than the area: 100 wide at x 20 becomes 94 wide at x
        // 23. The area itself keeps its size, so a tap on the rim still counts.
        holes.push_back({area.X + gap, area.Y + gap, area.Width - 2 * gap, area.Height - 2 * gap});
    }
    Com_Mask->DimWithHoles(std::move(holes), darkness, corner);
}

void UIWarSoulSkillController::DoClosePanel_Derive() {
    _lock.Set(false);
    _targets.clear();
    // Undoes what opening did to the battle's buttons, on every way of closing.
    ShowSoulButtons(true);
}

Rect UIWarSoulSkillController::AreaAround(Vec3 middle, Vec2 cells) const {
    // Half the extent in world units: 2 by 1 cells with a half size of 0.5 give 1 by 0.5. Around a
    // middle of (3, 4) the corners are then (2, 4.5) and (4, 3.5).
    const Vec2 half = cells * MapServices::Instance().HalfSize;
    // The upper left corner takes the larger y, because y grows upwards in the world but downwards
    // on the screen.
    const Vec2 from = Com_Mask->RootToLocal(UiKitHelper::ToScreenPos(middle + Vec3(-half.x, half.y, 0)));
    const Vec2 to = Com_Mask->RootToLocal(UiKitHelper::ToScreenPos(middle + Vec3(half.x, -half.y, 0)));
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

void UIWarSoulSkillController::FindTargets() {
    const MapServices& map = MapServices::Instance();
    _targets.clear();
    if (_targetType == WarSoulSkillTargetType::Hero) {
        constexpr Vec2 heroCells{2.2f, 2.2f};
        // This area serves the hole alone, since Pick does not look at it for a hero skill.
        if (const Hero* hero = HeroServices::Instance().GetMyHero())
            _targets.push_back({AreaAround(hero->Position() + Vec3(0, 0.8f, 0), heroCells), {}, {}});
    } else if (_targetType == WarSoulSkillTargetType::Scene) {
        // Each free cell becomes a target of its own, one cell in size.
        for (const int x : MapServices::MonColLst)
            for (const int y : MapServices::MonRowLst)
                if (const GridPoint cell{x, y}; !map.IsPosHasBeenOccupy(cell))
                    _targets.push_back({AreaAround(map.GetPosition(cell), Vec2(1)), {}, cell});
    } else {
        for (Monster* monster : MonsterServices::Instance().CurMonsters) {
            // A monster of several cells gets one area that spans them all.
            const Vec2 cells(monster->Config->SizeX, monster->Config->SizeY);
            if (monster->IsActive) _targets.push_back({AreaAround(map.GetPos(monster->Pos), cells), monster, {}});
        }
    }
}

bool UIWarSoulSkillController::Pick(Vec2 point) const {
    if (_targetType == WarSoulSkillTargetType::Hero) return true;
    // Where areas overlap, the one found first wins.
    const auto target = std::ranges::find_if(_targets, [&](const Target& one) { return one.Area.Contains(point); });
    if (target == _targets.end()) return false;
    if (_targetType == WarSoulSkillTargetType::Scene) {
        // The cell was free when the window opened, but may have been taken since, so it is asked
        // again.
        if (MapServices::Instance().IsPosHasBeenOccupy(target->Cell)) return false;
        RestoreGameService::Instance().HeroSaveData.Value().SelectPos = target->Cell;
    } else {
        // The monster may have gone or become inactive since the areas were measured.
        if (!target->Monster || !target->Monster->IsActive) return false;
        HeroServices::Instance().MyHero()->SetTarget(target->Monster.Get());
    }
    return true;
}

void UIWarSoulSkillController::OnTap(UiTouch& touch) {
    // Pick comes last in this test because it also stores the aim, which must be in place before
    // the skill is used.
    if (!_warSoul.Config || !Pick(Com_Mask->GlobalToLocal(touch.Position))) return;
    const auto onReply = [this](bool isUsed) {
        _lock.Set(false);
        if (isUsed) OnUsed();
    };
    // The lock follows the answer of UseWarSoulSkill: it is held if that returns true, and the
    // reply releases it. A failed use leaves the window open for another tap.
    _lock.Set(WarSoulServices::Instance().UseWarSoulSkill(_warSoul, Guard(onReply)));
}

void UIWarSoulSkillController::OnUsed() {
    constexpr float visualSeconds = 2; // the other souls wait for what this one shows
    // Closing shows the soul buttons again, and the refresh comes after it. _warSoul survives the
    // closing and is still read below.
    ClosePanel();
    RefreshSoulButtons();
    Player().AddWarSoulUseSkillData(_warSoul.Config->Id);
    TimerService::Instance().Decrease(this, visualSeconds, RefreshSoulButtons);
}

} // namespace Morvell
