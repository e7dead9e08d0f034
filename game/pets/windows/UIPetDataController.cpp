/*
 * Shows one pet and sends it on to be levelled, placed or reduced. SetValues has to come before
 * the opening, which closes the window at once when there is no pet. RefreshPetData fills the view
 * and ends in RefreshMaterials, which keeps the price of the next level in upLevelMatList; LevelUp
 * tests that same list before it asks the service for growth. The growth comes back as a GradePet
 * event, and OnGradePet draws the pet again.
 */
#include "game/pets/windows/UIPetDataController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/windows/Costs.h"
#include "game/pets/windows/PetWindowParts.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UIPetDataController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    PetModel.emplace(content->GetCom("PetModel"));
    Com_PetTyoe.emplace(content->GetCom("Com_PetTyoe"));
    List_Skills = content->GetList("List_Skills");
    List_Skills->SetItemRenderer(
        [this](int index, const Ref<UiObject>& item) { ShowSkill(index, item.As<UiComponent>()); });
    List_Skills->SetVirtual();
    List_Skills->OnClickItem.Add<&UIPetDataController::OnClickSkill>(this);
}

void UIPetDataController::AddEvent() {
    constexpr int sentHome = 11011;
    const Ref<UiComponent> content = ContentPane();
    ListenClick<&UIPetDataController::OnBackground>(content->GetCom("BG"));
    ListenClick<&UIPetDataController::OnReset>(content->GetButton("Btn_Reset"));
    ListenClick<&UIPetDataController::OnTakeOn>(content->GetButton("Btn_TakeOn"));
    ListenClick<&UIPetDataController::OnTakeOff>(content->GetButton("Btn_TakeOff"));
    content->GetButton("Btn_TakeOff")->Sound = sentHome;
    ListenClick<&UIPetDataController::OnUpLevel>(content->GetButton("Btn_UpLevel"));
    ListenClick<&UIPetDataController::OnFastUpLevel>(content->GetButton("Btn_FastUpLevel"));
}

void UIPetDataController::SetValues(const Values& values) {
    petData = Arg<PetPtr>(values, 0);
    isInstance = Arg<bool>(values, 1);
}

void UIPetDataController::OpenPanel_Derive() {
    // Leaves before the listener is added and before petData is used, which the code after this
    // takes to be set.
    if (!petData) return ClosePanel();
    EventServices::AddListener<&UIPetDataController::OnGradePet>(CustomEventType::GradePet, this);
    ContentPane()->SetPage("Com_Type", isInstance);
    RefreshPetData();
}

void UIPetDataController::DoClosePanel_Derive() {
    EventServices::RemoveListener<&UIPetDataController::OnGradePet>(CustomEventType::GradePet, this);
    // Destroys the model; the next opening then builds one even for the same pet, which SetPet
    // would otherwise skip.
    PetModel->SetPet(nullptr);
    List_Skills->SetNumItems(0);
    Costs::Show(ContentPane()->GetList("List_Mats"), {});
}

void UIPetDataController::RefreshPetData() {
    const Ref<UiComponent> content = ContentPane();
    const PetData& pet = *petData;
    PetModel->SetPet(petData);
    content->SetPage("TakeType", PetServices::Instance().IsEquipedPet(pet.Identify()));
    const Ref<UiText> title = content->GetText("Text_Title");
    title->SetText(PetServices::GetPetQualityLanguage(pet.Quality(), true));
    title->SetColor(PetServices::GetColorByQuality(pet.QualityLevelConfig->ShowQuality));
    SetPart(content->GetText("Text_Name"), LanguageHelper::GetLanguage(pet.Config->Name));
    SetPart(content->GetText("Text_Level"), PetLevelText(pet));
    SetPart(content->GetButton("Btn_ATK"), MathHelper::ToKMB(pet.Attr(PropertityType::ATK)));
    SetPart(content->GetButton("Btn_HP"), MathHelper::ToKMB(pet.Attr(PropertityType::Hp)));
    Com_PetTyoe->SetData(pet.QualityConfig->IconBGID, pet.Config->Element);
    // Offered for an owned pet if at least one page of the reduction window can do something: a
    // level above 1, or a quality that can be lowered.
    content->GetButton("Btn_Reset")
        ->SetVisible(isInstance && (pet.Level() > 1 || PetRules::CanLower(*pet.QualityConfig)));

    m_SkillInfos = pet.GetSkillInfos();
    // m_SkillInfos is replaced first, as ShowSkill reads it by index with at().
    List_Skills->SetNumItems(static_cast<int>(m_SkillInfos.size()));
    List_Skills->ScrollTop();
    RefreshMaterials();
}

void UIPetDataController::RefreshMaterials() {
    const bool canGrow = PetServices::CheckCanLevelUp(petData, false);
    ContentPane()->SetPage("BtnStatus", canGrow);
    // The list stays empty for a pet that cannot grow, which also clears the costs on show.
    upLevelMatList.clear();
    if (canGrow) {
        // The price of a single step: at level 4 it covers 4 to 5. A part that costs nothing gets
        // no entry.
        const auto price = PetRules::PriceOfLevels(*petData->Config, petData->Level(), petData->Level() + 1);
        if (price.Food > 0) upLevelMatList.emplace_back(petData->Config->GradeItem, price.Food, -1);
        if (price.Gold > 0) upLevelMatList.emplace_back(GoodsId::Gold, price.Gold);
    }
    Costs::Show(ContentPane()->GetList("List_Mats"), upLevelMatList);
}

void UIPetDataController::ShowSkill(int index, const Ref<UiComponent>& item) const {
    const PetSkillInfo& info = m_SkillInfos.at(index);
    const PetSkillTexts texts{item->GetText("Txt_SkillName"), item->GetText("Txt_SkillDesc"),
                              item->GetText("Txt_CoolDesc"), item->GetText("Txt_LockDesc")};
    texts.Show(info);
    // A true LockStatus means unlocked, as the page below is set from it. Hiding the cool-down
    // comes after Show, which is handed the same text.
    if (!info.LockStatus) texts.CoolDown->SetVisible(false);
    item.As<UiButton>()->SetIcon(PublicUrl(ConfigService::Get<PetSkillConfig>(info.SkillId)->PetSkillIcon));
    item->SetPage("UnLocked", info.LockStatus);
}

void UIPetDataController::OnGradePet(std::int64_t identify) {
    // The event comes for other pets too. petData is set here, because the listener is added only
    // after the opening has checked it.
    if (identify != petData->Identify()) return;
    RefreshPetData();
    ContentPane()->GetTransition("UpLevel")->Play();
}

void UIPetDataController::OnClickSkill(UiTouch& touch) {
    // A virtual list has children only for the skills in view: if the first child shows skill 3,
    // child 1 is skill 4.
    const int index = List_Skills->ChildIndexToItemIndex(List_Skills->GetChildIndex(touch.Item));
    const Values values{m_SkillInfos.at(index), touch.Item.As<UiComponent>()};
    UIServices::Instance().OpenWindow(UiEnum::Panel_PetSkillTips, WindowInfo.Layer, UiPackageEnum::Pet, false,
                                      WindowAnimationType::None, values);
}

void UIPetDataController::OnReset() { OpenPetWindow(UiEnum::Panel_PetReduction, {petData}); }

void UIPetDataController::OnTakeOn() {
    OpenPetWindow(UiEnum::Panel_PetConfigure, {petData});
    ClosePanel();
}

void UIPetDataController::OnTakeOff() {
    PetServices::Instance().TakeOffPet(*petData);
    ClosePanel();
}

void UIPetDataController::LevelUp(bool isFast) {
    constexpr int grown = 11012, usual = 0;
    // For a pet that cannot grow upLevelMatList is empty, so this test stops it, not the price.
    if (!PetServices::CheckCanLevelUp(petData, false)) return;
    // The fast way, too, is tested here only against the price of one level.
    const ItemData* missing = FirstMissingCost(upLevelMatList);
    // Set at each press, since the price may be covered one time and not the next.
    ContentPane()->GetButton(isFast ? "Btn_FastUpLevel" : "Btn_UpLevel")->Sound = missing ? usual : grown;
    if (missing)
        UIServices::Instance().ShowNoItem(missing->Id);
    else if (isFast)
        PetServices::Instance().GradePetFast(*petData);
    else
        PetServices::Instance().GradePet(*petData);
    EventServices::Broadcast(CustomEventType::UpPetLevel);
}

Ref<UiObject> UIPetDataController::GetGuideTarget(const std::vector<int>& targetArgs) {
    return !targetArgs.empty() && targetArgs[0] == 1 ? ContentPane()->GetChild("Btn_TakeOn") : nullptr;
}

} // namespace Morvell
