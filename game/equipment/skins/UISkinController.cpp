/*
 * Lists the skins other than base ones, shows the conditions and progress of the chosen one, and
 * claims a skin through the button in its row. Opening, a click and a claim all go through
 * ShowSKinData: it sets _index first, then redraws the rows and texts that read it, then the hero.
 * The progress is read from SkinServices, so it has to be there before the window opens.
 */
#include "game/equipment/skins/UISkinController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiTransition.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/SkinRules.h"
#include "game/config/rows/TalentRows.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/net/requests/SkinRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

class UISkinController::SkinItem : public Btn_ItemContainer {
public:
    explicit SkinItem(const Ref<UiComponent>& view)
        : Btn_ItemContainer(view->GetCom("Btn_Item")), Btn_Get(view->GetButton("Btn_Get")) {
        NoClick = true;
        Btn_Get->OnClick.Add<&SkinItem::GetAward>(this);
    }

    // Binds the row to a skin; GetAward and CangetAward read _config, so this has to come before
    // any click. The button is live only for a skin that is not owned and whose conditions are
    // met.
    void Refresh(const Morvell::SkinConfig& config) {
        constexpr int textClaimed = 110147, textClaim = 110091;
        _config = &config;
        SetData(config);
        const bool isOwned = SkinServices::Instance().HaveSkin(config.Id);
        Btn_Get->SetTitle(LanguageHelper::GetLanguage(isOwned ? textClaimed : textClaim));
        Btn_Get->SetEnabled(!isOwned && CangetAward());
    }

private:
    bool CangetAward() const {
        return SkinRules::CanClaim(*_config,
                                   [](int kind) { return SkinServices::Instance().GetSkinUnlockValue(kind); });
    }

    void GetAward() {
        if (!CangetAward()) return LogInfo("未满足条件");
        // After the reply the wardrobe is updated even without this row; the celebration needs
        // both the row and an open unlock window.
        ServerHelper::unlockSkin(_config->Id, [item = Ref<SkinItem>(this)] {
            if (item) item->Refresh(*item->_config);
            UIServices::Instance().UpdateWindow(UiEnum::Panel_GotSkin);
            if (const auto window = UIServices::Instance().TryGetOpeningWindow<UISkinController>(UiEnum::Panel_Skin);
                window && item)
                window->Celebrate(*item->_config);
        });
    }

    Ref<UiButton> Btn_Get;
    const Morvell::SkinConfig* _config = nullptr;
};

void UISkinController::GetAllComponent() {
    // Base skins are left out, so an index here can differ from one in the whole table: with a
    // base row, then A and B, A has index 0.
    for (const SkinConfig* skin : ConfigService::GetAll<SkinConfig>())
        if (!SkinRules::IsBase(*skin)) _skinConfigs.push_back(skin);
    _burst = PrizeBurst(ContentPane()->GetGraph("Graph_Burst"));
    List_Skins = ContentPane()->GetList("List_Skins");
    List_Skins->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<SkinItem>(item).Refresh(*_skinConfigs.at(static_cast<std::size_t>(index)));
        item.As<UiComponent>()->SetPage("Selected", index == _index);
    });
}

void UISkinController::AddEvent() { List_Skins->OnClickItem.Add<&UISkinController::OnClickSkinList>(this); }

void UISkinController::DelEvent() { List_Skins->OnClickItem.Remove<&UISkinController::OnClickSkinList>(this); }

void UISkinController::SetText() {
    RefreshAllSkin();
    ShowSkinTexts();
}

void UISkinController::RefreshAllSkin() { List_Skins->SetNumItems(static_cast<int>(_skinConfigs.size())); }

// _firstSkin is 0 when no value was passed. An Id that is not found, such as that of a base skin,
// falls back to index 0.
void UISkinController::OpenPanel_Derive() {
    const auto found = std::ranges::find(_skinConfigs, _firstSkin, &SkinConfig::Id);
    ShowSKinData(found == _skinConfigs.end() ? 0 : static_cast<int>(found - _skinConfigs.begin()));
}

void UISkinController::OnClickSkinList() {
    if (const int index = List_Skins->SelectedIndex(); index >= 0 && index != _index) ShowSKinData(index);
}

void UISkinController::ShowSKinData(int index) {
    _index = index;
    SetText();
    List_Skins->SetSelectedIndex(index);
    _stage.Show(*_skinConfigs.at(static_cast<std::size_t>(index)), ContentPane()->GetGraph("Graph_Role"));
}

// The claimed skin need not be the chosen one, as each row has its own button, so it is chosen
// first. The search compares addresses: skin has to be the row of the table itself, since a copy
// would not be found and at() would throw.
void UISkinController::Celebrate(const SkinConfig& skin) {
    ShowSKinData(static_cast<int>(std::ranges::find(_skinConfigs, &skin) - _skinConfigs.begin()));
    const int quality = static_cast<int>(skin.Quality);
    _burst.Show(quality);
    PrizeBurst::PlaySound(quality);
    ContentPane()->GetTransition("Got")->Play();
}

void UISkinController::ShowSkinTexts() {
    constexpr int textBonus = 551017;
    const SkinConfig& skin = *_skinConfigs.at(static_cast<std::size_t>(_index));
    const Ref<UiComponent> content = ContentPane();
    content->SetPage("State", !skin.AdditionType.empty());
    // A skin with an AdditionType needs at least two bonus strings, or at() throws.
    if (!skin.AdditionType.empty()) {
        const std::vector<std::string>& bonus = skin.CanShowADiitionValue;
        SetPart(content->GetText("Text_Propertity"),
                LanguageHelper::GetLanguageFormat(textBonus, {bonus.at(0), bonus.at(1)}));
    }
    SetPart(content->GetText("Text_Title"), LanguageHelper::GetLanguage(skin.Title));
    SetPart(content->GetText("Text_Describe"), SkinServices::DescriptionOf(skin));
    SetPart(content->GetText("Text_Des"), GetSkinDes(skin));
}

// Writes one line for each condition, with progress capped at the need: 130 of 100 is shown as 100
// of 100. A kind without a text in lines still adds its line break and so leaves an empty line.
std::string UISkinController::GetSkinDes(const SkinConfig& config) {
    constexpr int textHowToGet = 551015;
    static const std::map<SkinUnlock, int> lines = {
        {SkinUnlock::Jigsaw, 551016}, {SkinUnlock::RechargeNum, 551018}, {SkinUnlock::Chapters, 152000}};
    std::string text;
    for (const auto [kind, need] : SkinRules::ConditionsOf(config)) {
        if (const auto line = lines.find(static_cast<SkinUnlock>(kind)); line != lines.end()) {
            const int progress = std::min(SkinServices::Instance().GetSkinUnlockValue(kind), need);
            text += LanguageHelper::GetLanguageFormat(line->second, {progress, need});
        }
        text += "\n";
    }
    return LanguageHelper::Labelled(LanguageHelper::GetLanguage(textHowToGet), text);
}

} // namespace Morvell
