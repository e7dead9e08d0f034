#include "game/shop/store/UIOpenShopBoxController.h"

#include "engine/ui/UiTween.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/equipment/Equip.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/pets/PetData.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/shop/store/UIShopController.h"
#include "game/ui/cells/Btn_Share.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

#include <cmath>
#include <numbers>

namespace Morvell {

namespace {
constexpr int BoxShare = 1004;
constexpr std::array ChestSkins{"hong", "lan"};
constexpr std::array EggSkins{"普通", "光", "冰", "火", "雷", "限定"};
constexpr int LidSound = 11038;
constexpr std::array PrizeSounds{11014, 11015, 11016, 11017, 11022, 11022}; // by the quality shown

int BoxSkinOf(const ShopItemConfig& good) {
    constexpr int plainEgg = 0, rareEgg = 5, ofElement[] = {3, 2, 4, 1}; // by PetElement
    if (good.ShopModelType == ShopModelType::Pet_Restrict) return rareEgg;
    if (good.ShopModelType != ShopModelType::Pet_Egg) return good.Quality < Quality::Purple;
    const auto* egg = ConfigService::Get<ShopPetBoxConfig>(good.ShopBoxID);
    return egg && good.Quality >= Quality::Purple ? ofElement[static_cast<int>(egg->PetElementType)] : plainEgg;
}
} // namespace

UIOpenShopBoxController::UIOpenShopBoxController() = default;
UIOpenShopBoxController::~UIOpenShopBoxController() = default;

void UIOpenShopBoxController::Open(const ShopItemConfig& good, int count, Rewards rewards) {
    UIShopController::OpenOverShop(UiEnum::Panel_OpenShopBox, {ShopRules::BoxTypeOf(good.ShopModelType),
                                                               BoxSkinOf(good), count, std::move(rewards)});
}

void UIOpenShopBoxController::SetValues(const Values& values) {
    boxType = Arg<ShopBoxType>(values, 0);
    _skin = Arg<int>(values, 1);
    openCount = Arg<int>(values, 2);
    _rewards = Arg<Rewards>(values, 3);
}

void UIOpenShopBoxController::GetAllComponent() {
    const Ref<UiComponent> stage = ContentPane()->GetCom("Com_OpenBox");
    ShowBox = stage->GetGraph("ShowBox");
    list_Awards = std::make_unique<List_Awards>(stage, Vec2(128, 26));
    list_Awards->RenderAward = [](Btn_ItemContainer& cell) { cell.Show(false); };
    _share = std::make_unique<Btn_Share>(stage->GetCom("Btn_Share"));
    _card = ContentPane()->GetCom("Com_BoxFlyItem");
    _back = _card->GetCom("Back");
    _front = std::make_unique<Btn_ItemContainer>(_card->GetCom("Front"));
}

void UIOpenShopBoxController::AddEvent() {
    ListenClick<&UIOpenShopBoxController::OnClickBtn_BoxJump>(ContentPane()->GetChild("Btn_BoxJump"));
    ListenClick<&UIOpenShopBoxController::OnClickBlack>(ContentPane()->GetChild("Black"));
    ListenClick<&UIOpenShopBoxController::OnClickBtn_Share>(_share->Btn);
}

void UIOpenShopBoxController::OpenPanel_Derive() {
    constexpr int shareText = 302116;
    SetStage(Stage::Opening);
    StopCard();
    std::visit([&](const auto& things) { list_Awards->SetData(things); }, _rewards);
    list_Awards->List->SetTouchable(false);
    _share->SetData(BoxShare, shareText);
    _share->Show(false);
    MakeBox();
    _box.PlayAnimation("bron", false, Guard([this] {
        if (_stage != Stage::Opening) return;
        AudioServices::Instance().Play2DSound(LidSound);
        OpenBox(Guard([this] {
            if (_stage != Stage::Opening) return;
            _box.PlayAnimation("idle_kai", false);
            SetStage(Stage::Flying);
            DoFly(0);
        }));
    }));
}

void UIOpenShopBoxController::DoClosePanel_Derive() {
    StopCard();
    if (_boxObject) _boxObject->Destroy();
}

void UIOpenShopBoxController::SetStage(Stage stage) {
    _stage = stage;
    ContentPane()->SetPage("Com_State", static_cast<int>(stage));
}

void UIOpenShopBoxController::MakeBox() {
    const bool isEgg = boxType == ShopBoxType::PetBox;
    if (_boxObject) _boxObject->Destroy();
    _boxObject = ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, isEgg ? "ShopBoxPet" : "ShopBox");
    ShowBox->SetSceneObject(_boxObject, isEgg ? 120 : 40);
    _box = SkeletonAnimator(_boxObject->GetInChildren<Puppet>());
    _box.SetSkin(isEgg ? EggSkins.at(_skin) : ChestSkins.at(_skin));
}

void UIOpenShopBoxController::OpenBox(std::function<void()> onEnd) const {
    _box.PlayAnimation(openCount == 1 ? "kai" : "liankai", false, std::move(onEnd));
}

// --- the cards ---

void UIOpenShopBoxController::DoFly(int index) {
    constexpr float growing = 0.3f, rising = 0.5f, beforeTurn = 0.1f, turning = 0.5f, landing = 0.4f;
    if (index >= list_Awards->List->NumItems()) return SetEnd();
    if (index > 0) OpenBox();
    std::visit(
        [&](const auto& things) {
            _front->SetData(things[index]);
            AudioServices::Instance().Play2DSound(PrizeSounds.at(things[index]->QualityLevelConfig->ShowQuality));
        },
        _rewards);
    SetPart(_back->GetLoader("LoaderBG"), _front->LoaderBG->Url());

    const auto placeOver = [this](const Ref<UiObject>& object) {
        return object->TransformPoint(object->Size() / 2.f, ContentPane()) - _card->Size() / 2.f;
    };
    _card->SetVisible(true);
    _card->SetPosition(placeOver(ContentPane()->GetChild("path_0")));
    _card->SetScale(Vec2(0));
    TurnCard(0);
    UiTween::Scale(_card, Vec2(1), growing);
    UiTween::To(_card, 0.f, 180.f, turning).After(beforeTurn).OnUpdate([this](float degrees) { TurnCard(degrees); });
    UiTween::Move(_card, placeOver(ContentPane()->GetChild("path_1")), rising).OnComplete([=, this] {
        const Ref<UiObject> cell = list_Awards->List->ItemAt(index);
        UiTween::Scale(_card, cell->Size() / _card->Size(), landing);
        UiTween::Move(_card, placeOver(cell), landing).OnComplete([=, this] {
            StopCard();
            ShowCell(index);
            DoFly(index + 1);
        });
    });
}

void UIOpenShopBoxController::TurnCard(float degrees) const {
    const Vec2 seen{std::abs(std::cos(degrees * std::numbers::pi_v<float> / 180)), 1};
    _back->SetVisible(degrees <= 90);
    _back->SetScale(seen);
    _front->Btn->SetVisible(degrees > 90);
    _front->Btn->SetScale(seen);
}

void UIOpenShopBoxController::ShowCell(int index) const {
    UiKitHelper::GetUiListChild<Btn_ItemContainer>(list_Awards->List->ItemAt(index)).Show(true);
}

void UIOpenShopBoxController::StopCard() const {
    UiTween::KillAll(_card.Get());
    _card->SetVisible(false);
}

void UIOpenShopBoxController::SetEnd() {
    SetStage(Stage::Shown);
    list_Awards->List->SetTouchable(true);
    _share->Show(openCount > 1 && Player().HaveShare(BoxShare));
}

// --- touches ---

void UIOpenShopBoxController::OnClickBtn_BoxJump() {
    if (_stage == Stage::Opening) _box.PlayAnimation("idle_kai", false);
    StopCard();
    for (int i = 0; i < list_Awards->List->NumItems(); ++i) ShowCell(i);
    SetEnd();
}

void UIOpenShopBoxController::OnClickBlack() {
    if (_stage == Stage::Shown) ClosePanel();
}

void UIOpenShopBoxController::OnClickBtn_Share() {
    SDKHelper::Share(BoxShare, [hide = Guard([this] { _share->Show(false); })](bool isShared) {
        if (isShared) ServerHelper::getShareAward(BoxShare, hide);
    });
}

} // namespace Morvell
