/*
 * Turns config rows into list items: skill icons under a title, and text lines for the conditions
 * of a battle. The public methods gather the rows, set a renderer that fills one item from one
 * row, and then set the item count. The renderers keep their own copies of the row pointers, so
 * the caller's vector and the small list object may go when the call returns; the rows themselves
 * must live as long as the list can still render.
 */
#include "game/battle/windows/SkillLists.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/Titles.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

namespace {

/// The icon of a skill.
class Com_Skill : public RefTarget {
public:
    // The click handler is added here and not in SetData, so filling the same icon again with
    // another row does not add a second one.
    explicit Com_Skill(const Ref<UiComponent>& com) : Com(com) { Com->OnClick.Add<&Com_Skill::ShowTip>(this); }

    template <class Row> void SetData(const Row& row) {
        _name = row.Name;
        _describe = row.Describe;
        Com->GetLoader("icon")->SetUrl(PublicUrl(row.Icon));
    }

private:
    // Only text ids are kept; the words are looked up at the tap. Without a tips window the tap
    // does nothing.
    void ShowTip() {
        if (const Ref<UITipsController> tips = UIServices::Instance().TipsUI())
            tips->ShowTip(LanguageHelper::GetLanguage(_name), LanguageHelper::GetLanguage(_describe), Com, true);
    }

    Ref<UiComponent> Com;
    int _name = 0, _describe = 0;
};

/// In the element arena the season's name.
int ConditionsTitle() {
    constexpr int conditions = 130180;
    if (BattleServices::Instance().NowBattleType() != BattleType::Activity_ElementArena) return conditions;
    const ElementSeasonConfig* season = ElementArenaServices::Instance().BattleSeason();
    // Outside a season the general title stands in, so the id is usable either way.
    return season ? season->Name : conditions;
}

} // namespace

template <class Row>
void Com_PauseShowSkill::Show(int titleId, const std::vector<const Row*>& rows, float itemSize) const {
    Com_GroupTitle(Com->GetCom("Com_GroupTitle")).SetData(LanguageHelper::GetLanguage(titleId));
    Com->SetPage("IsEmpty", rows.empty());
    const Ref<UiList> list = Com->GetList("List_Skill");
    // Captured by value, since rows may be a local of the caller, as in ShowTowerSkills.
    list->SetItemRenderer([rows, itemSize](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_Skill>(item).SetData(*rows.at(index));
        if (itemSize > 0) item->SetSize(Vec2(itemSize));
    });
    list->SetNumItems(static_cast<int>(rows.size()));
    list->ScrollTop();
}

void Com_PauseShowSkill::ShowTaken(int titleId, float itemSize) const {
    Show(titleId, BattleSkillServices::Instance().SelectedSkill, itemSize);
}

void Com_PauseShowSkill::ShowTowerSkills() const {
    constexpr int yourSkills = 302137;
    std::vector<const TowerSkillConfig*> rows;
    // An id without a config row is left out: of three ids with one unknown, two icons remain.
    // Show judges emptiness by what is left.
    for (const int id : PagodaServices::Instance().EquipedSkills)
        if (const auto* row = ConfigService::Get<TowerSkillConfig>(id)) rows.push_back(row);
    Show(yourSkills, rows, 0);
}

void Com_BattleBuffs::SetData(const std::string& title, const std::vector<const BuffShowUiConfig*>& buffs) const {
    Com->GetText("Text_Title")->SetText(title);
    const Ref<UiList> list = Com->GetList("ListBuff");
    list->SetItemRenderer([buffs](int index, const Ref<UiObject>& item) {
        const Ref<UiComponent> line = item.As<UiComponent>();
        line->SetPage("Com_Type", buffs.at(index)->EffectStae);
        line->GetText("Text_Content")->SetText(LanguageHelper::GetLanguage(buffs.at(index)->DescribeId));
    });
    list->SetNumItems(static_cast<int>(buffs.size()));
    UiKitHelper::VerListResize(list);
}

// Title and list are set even when there are no buffs; the result lets the caller decide what to
// do with an empty list.
bool Com_BattleBuffs::ShowCurrent() const {
    const std::vector<const BuffShowUiConfig*> buffs = ActivityServices::Instance().GetBuff_Challenge(true);
    SetData(LanguageHelper::GetLanguage(ConditionsTitle()), buffs);
    return !buffs.empty();
}

} // namespace Morvell
