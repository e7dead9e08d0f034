/*
 * Runs the window in which skills are chosen during a battle, in one of three forms that Create
 * picks by type. Each form draws an offer from BattleSkillServices, gives the chosen skills to the
 * hero through SelectSkill, resets the selection and counts the choice in OnSelectedSkill. The
 * three-card form repeats this for each pending choice and can pay gems for another offer. The
 * form with the conditions adds a panel to it, and the nine-card form takes its marked skills in
 * one go.
 */
#include "game/battle/windows/SkillChoices.h"

#include "game/app/RoutineHelper.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/windows/SkillCards.h"
#include "game/battle/windows/SkillLists.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/SkillRows.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

namespace Morvell {

namespace {

constexpr int RefreshPriceSetting = 9, UsualRefreshPrice = 20;

/// One of three cards, for each choice that is pending; gems buy other cards.
class Com_SelectSkill_0 : public Com_SelectSkillBase {
public:
    explicit Com_SelectSkill_0(const Ref<UiComponent>& com)
        : Com(com), Btn_Reset(com->GetButton("Btn_Reset")),
          _cards(com->GetCom("Com_SelectSkillGroup"), [this](BattleSkillData* skill) { UISelectSkill(skill); }) {}

    void SetData() override {
        constexpr int oneTap = 302206, refresh = 144900, amount = 110114;
        const Ref<UiComponent> setting = Com->GetCom("Com_SelcetSkillDown");
        setting->GetText("TextSelectMeg")->SetText(LanguageHelper::GetLanguage(oneTap));
        const Ref<UiButton> Btn_SelectDown = setting->GetButton("Btn_SelectDown");
        // The button means "one tap is enough", the opposite of the stored setting, hence the
        // negation.
        Btn_SelectDown->SetSelected(!PlayerDataServices::Instance().SelectSkillDownEffect);
        Btn_SelectDown->OnClick.Add<&Com_SelectSkill_0::OnClickBtn_SelectDown>(this);
        Btn_Reset->SetTitle(LanguageHelper::GetLanguage(refresh));
        Btn_Reset->GetText("Text_Num")->SetText(LanguageHelper::GetLanguageFormat(amount, {_refreshConsume}));
        Btn_Reset->OnClick.Add<&Com_SelectSkill_0::OnClickBtn_Reset>(this);
        Com->SetPage("HaveAd", 1);
        // Must be set before the first offer is answered, because UISelectSkill counts it down to
        // know when to close.
        _selectedSkillCount = BattleServices::Instance().SkillPickCount;
        ShowSelectSkill(true);
    }

    // The heal comes once, on closing, however many choices were made.
    void OnClose() override { GetSkillRecover(); }

protected:
    Ref<UiComponent> Com;

private:
    // Puts up the next offer. `isFirst` is true for the first cards of a choice and false for the
    // ones bought in their place, which are drawn by ReGetBattleSkills.
    void ShowSelectSkill(bool isFirst) {
        BattleSkillServices& skills = BattleSkillServices::Instance();
        const int slots = skills.GetSkillSlotCount(BattleType::Main, HeroServices::Instance().GetMyHero());
        // The cards on show until now are handed to the draw to be left out. At the opening there
        // are none.
        const SkillOffer shown = std::move(_curSkillDatas);
        const auto draw = [&](const SkillOffer& culling) {
            return isFirst ? skills.GetCurSkills(slots, SkillLevel(), culling, false, true, true)
                           : skills.ReGetBattleSkills(slots, SkillLevel(), culling);
        };
        _curSkillDatas = draw(shown);
        if (_curSkillDatas.empty()) _curSkillDatas = draw({}); // the last skills come again rather than none
        // The window closes at the end of the frame, so the lines below still run. With no cards
        // the callback to SetStanding(true) does not come, and nothing can be bought meanwhile.
        if (_curSkillDatas.empty()) CloseSoon();
        SetStanding(false);
        const bool canPay = PlayerDataServices::Instance().HaveItemNum(GoodsId::Gem, _refreshConsume);
        SetPriceColor(Btn_Reset->GetText("Text_Num"), canPay);
        _cards.SetData(_curSkillDatas, [this] { SetStanding(true); });
    }

    /// While the cards move, or new ones are being paid for, nothing can be taken or bought.
    void SetStanding(bool isStanding) {
        _isStanding = isStanding;
        _cards.SetTouchable(isStanding);
        Com->SetPage("Com_State", isStanding);
    }

    void UISelectSkill(BattleSkillData* chosen) {
        BattleSkillServices& skills = BattleSkillServices::Instance();
        BuffState& buffs = HeroServices::Instance().GetMyHero()->MyBuffState();
        const bool takesAll = buffs.TriBuffEffect(EffectTriType::SelectSkill) && skills.CanChooseTotalSkill();
        // Both arms give a temporary list that lives as long as the loop, so the loop does not
        // walk _curSkillDatas itself.
        for (BattleSkillData* skill : takesAll ? _curSkillDatas : SkillOffer{chosen}) SelectSkill(skill);
        skills.ResetSelectState();
        OnSelectedSkill();
        // With 3 choices pending, the first pick leaves 2 and the second leaves 1, and each draws
        // a new offer; the third leaves 0 and closes the window.
        if (--_selectedSkillCount >= 1) ShowSelectSkill(true);
        else CloseWindow();
    }

    void OnClickBtn_SelectDown() {
        auto& asksFirst = PlayerDataServices::Instance().SelectSkillDownEffect;
        asksFirst.SetValue(!asksFirst);
        // When one tap is enough again, a highlight left from the confirming mode would stand for
        // nothing.
        if (!asksFirst) _cards.ToDefault();
    }

    void OnClickBtn_Reset() {
        constexpr int gem = static_cast<int>(GoodsId::Gem);
        // The button is not disabled while the cards move or a payment runs, so the press is
        // turned away here.
        if (!_isStanding) return;
        if (!PlayerDataServices::Instance().HaveItemNum(gem, _refreshConsume))
            return UIServices::Instance().ShowNoItem(gem);
        // Set before the request goes out: a second press during the wait returns at the check
        // above and does not pay again.
        SetStanding(false);
        // The answer may come after the window has gone, so both callbacks test this Ref before
        // they use it.
        const Ref<Com_SelectSkill_0> self = this;
        const auto onPaid = [self] {
            if (self) self->ShowSelectSkill(false);
        };
        // When the payment fails, the old cards are still there and can be chosen again.
        const auto onError = [self](auto&&...) {
            if (self) self->SetStanding(true);
        };
        ServerHelper::consumeResources(gem, _refreshConsume, onPaid, onError);
    }

    Ref<UiButton> Btn_Reset;
    Com_SelectSkillGroup _cards;
    const int _refreshConsume = SettingNumber(RefreshPriceSetting, UsualRefreshPrice);
    int _selectedSkillCount = 0; ///< choices still to make
    bool _isStanding = false;
};

/// The same beside the battle's conditions.
class Com_SelectSkill_2 : public Com_SelectSkill_0 {
public:
    using Com_SelectSkill_0::Com_SelectSkill_0;
    void SetData() override {
        Com_SelectSkill_0::SetData();
        const Com_BattleBuffs buffs(Com->GetCom("Com_BattleBuffs"));
        // The panel of conditions is hidden when ShowCurrent returns false.
        buffs.Com->SetVisible(buffs.ShowCurrent());
    }
};

/// Three of nine, which are taken together.
class Com_SelectSkill_1 : public Com_SelectSkillBase {
public:
    explicit Com_SelectSkill_1(const Ref<UiComponent>& com)
        : List_Skill(com->GetList("List_Skill")), Text_Title(com->GetText("Text_Title")) {}

    void SetData() override {
        BattleSkillServices& skills = BattleSkillServices::Instance();
        const int slots = skills.GetSkillSlotCount(BattleType::Activity_Cavern, HeroServices::Instance().GetMyHero());
        _curSkillDatas = skills.GetCurSkills(slots, SkillLevel(), {}, true, false, true);
        if (_curSkillDatas.empty()) CloseSoon();
        // The renderer holds its own copy of the offer, so its indices stay right whenever the
        // list draws a cell.
        List_Skill->SetItemRenderer([offer = _curSkillDatas](int index, const Ref<UiObject>& item) {
            const Ref<UiComponent> entry = item.As<UiComponent>();
            const SkillConfig& skill = *offer.at(index)->Config;
            entry->SetPage("IsSelect", 0);
            entry->GetText("TextName")->SetText(LanguageHelper::GetLanguage(skill.Name));
            entry->GetLoader("Icon")->SetUrl(PublicUrl(skill.Icon));
        });
        List_Skill->SetNumItems(static_cast<int>(_curSkillDatas.size()));
        List_Skill->OnClickItem.Add<&Com_SelectSkill_1::OnClickList_Skill>(this);
        SetNumber();
    }

    void OnClose() override { List_Skill->SetNumItems(0); }

private:
    // An offer of fewer than three is taken whole: with two cards, two marks complete the choice.
    std::size_t Wanted() const { return std::min<std::size_t>(3, _curSkillDatas.size()); }

    void SetNumber() {
        constexpr int chosen = 130184;
        Text_Title->SetText(LanguageHelper::GetLanguageFormat(chosen, {onSelectSkill.size(), Wanted()}));
    }

    void OnClickList_Skill(UiTouch& touch) {
        AudioServices::Instance().PlaySound_Btn();
        BattleSkillData* skill = _curSkillDatas.at(List_Skill->GetChildIndex(touch.Item));
        // erase returns how many it removed. 0 means the skill was not marked, so this tap marks
        // it; otherwise the tap has just taken the mark away.
        const bool isMarked = std::erase(onSelectSkill, skill) == 0;
        if (isMarked) onSelectSkill.push_back(skill);
        touch.Item.As<UiComponent>()->SetPage("IsSelect", isMarked);
        SetNumber();
        // The last mark completes the choice without a further button, so marks can be taken back
        // only until then.
        if (onSelectSkill.size() < Wanted()) return;
        for (BattleSkillData* marked : onSelectSkill) SelectSkill(marked);
        BattleSkillServices::Instance().ResetSelectState();
        // The heal follows the skills, so whatever they have changed in the hero's GetSkillRecover
        // already counts.
        GetSkillRecover();
        // Called once for the whole set: three skills taken together count as one choice.
        OnSelectedSkill();
        CloseWindow();
    }

    Ref<UiList> List_Skill;
    Ref<UiText> Text_Title;
    SkillOffer onSelectSkill; ///< in the order of marking
};

} // namespace

// Each type not named here gets the plain three cards.
std::unique_ptr<Com_SelectSkillBase> Com_SelectSkillBase::Create(SelectSkillType type, const Ref<UiComponent>& com) {
    if (type == SelectSkillType::Skill_9) return std::make_unique<Com_SelectSkill_1>(com);
    if (type == SelectSkillType::Skill_3_Buff) return std::make_unique<Com_SelectSkill_2>(com);
    return std::make_unique<Com_SelectSkill_0>(com);
}

Com_SelectSkillBase::Com_SelectSkillBase() : _skillSelectLevels(BattleServices::Instance().SkillPickLevel) {}

void Com_SelectSkillBase::SelectSkill(BattleSkillData* skill) {
    BattleSkillServices::Instance().SelectSkill(skill, HeroServices::Instance().GetMyHero(), true, true, true);
}

void Com_SelectSkillBase::OnSelectedSkill() {
    // There may be fewer levels than choices, and erasing from an empty list is undefined.
    if (!_skillSelectLevels.empty()) _skillSelectLevels.erase(_skillSelectLevels.begin());
    ++BattleServices::Instance().CurSkillSelectCount;
}

// Does nothing without a hero, without the attribute, or when its value is not above zero.
void Com_SelectSkillBase::GetSkillRecover() {
    Hero* hero = HeroServices::Instance().MyHero();
    const Propertity* heal = hero ? hero->Propertity().GetPropertity(PropertityType::GetSkillRecover) : nullptr;
    if (heal && heal->CurrentVal() > 0) hero->Recover(heal->CurrentVal());
}

void Com_SelectSkillBase::CloseWindow() { UIServices::Instance().CloseWindow(UiEnum::Panel_SelectSkill); }

// The callers are still filling the window and go on using its parts after this call, so the
// closing waits for the end of the frame.
void Com_SelectSkillBase::CloseSoon() { RoutineHelper::DelayToDo(this, DELAY::WaitForEndOfFrame, CloseWindow); }

} // namespace Morvell
