/*
 * Plays the opening of a chest or an egg and hands out its prizes on screen. Open packs the
 * arguments that SetValues unpacks, and OpenPanel_Derive starts the clip. When the clip ends,
 * DoFly and FlyCard call each other, one card per prize, until SetEnd shows the final picture; the
 * jump button goes straight there. One card, one light and one prize text are shared by all steps,
 * so running tweens on them are killed before a new step takes over, and _stage stops callbacks
 * that come too late.
 */
#include "game/shop/store/UIOpenShopBoxController.h"

#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/EquipServices.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/DownLoadEntity.h"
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
// BoxSkinOf returns positions in these two arrays, so their order is part of its result.
constexpr std::array ChestSkins{"hong", "lan", "zi"}; // golden, silver, royal
constexpr std::array EggSkins{"普通", "光", "冰", "火", "雷", "限定"};
constexpr int LidSound = 11038;

// Chests and eggs share the number range, and only boxType tells which array it belongs to. For a
// purple egg whose element has the value 0, ofElement gives 3, the skin "火"; the value 1 gives 2,
// "冰".
int BoxSkinOf(const ShopItemConfig& good) {
    constexpr int royalChest = 2, plainEgg = 0, rareEgg = 5, ofElement[] = {3, 2, 4, 1}; // by PetElement
    if (good.ShopModelType == ShopModelType::BoxTime) return royalChest;
    if (good.ShopModelType == ShopModelType::Pet_Restrict) return rareEgg;
    // The comparison becomes the index: below Purple it is 1, the silver chest, otherwise 0, the
    // golden one.
    if (good.ShopModelType != ShopModelType::Pet_Egg) return good.Quality < Quality::Purple;
    const auto* egg = ConfigService::Get<ShopPetBoxConfig>(good.ShopBoxID);
    // A missing config row falls back to the plain egg, as does any egg below Purple.
    return egg && good.Quality >= Quality::Purple ? ofElement[static_cast<int>(egg->PetElementType)] : plainEgg;
}

// What is told about a prize, piece or pet.
std::string QualityWord(const Equip& piece) {
    return EquipServices::GetEquipQualityLanguage(piece.QualityIndex(), true);
}
std::string QualityWord(const PetData& pet) { return PetServices::GetPetQualityLanguage(pet.Quality(), true); }
} // namespace

UIOpenShopBoxController::UIOpenShopBoxController() = default;
UIOpenShopBoxController::~UIOpenShopBoxController() = default;

// The order and types of these values must match the Arg calls in SetValues.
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
    // Cells start hidden and are revealed by ShowCell when their card lands. It must be set before
    // the list gets its data.
    list_Awards->RenderAward = [](Btn_ItemContainer& cell) { cell.Show(false); };
    _share = std::make_unique<Btn_Share>(stage->GetCom("Btn_Share"));
    _card = ContentPane()->GetCom("Com_BoxFlyItem");
    _back = _card->GetCom("Back");
    _light = ContentPane()->GetCom("Com_Sky")->GetCom("Com_Light");
    _prize = ContentPane()->GetCom("Com_Prize");
    _burst = PrizeBurst(ContentPane()->GetGraph("Graph_Burst"));
    _nest = stage->GetCom("PetModel");
    _hatched = std::make_unique<UIPetModel>(_nest);
    _front = std::make_unique<Btn_ItemContainer>(_card->GetCom("Front"));
}

void UIOpenShopBoxController::AddEvent() {
    ListenClick<&UIOpenShopBoxController::OnClickBtn_BoxJump>(ContentPane()->GetChild("Btn_BoxJump"));
    ListenClick<&UIOpenShopBoxController::OnClickBlack>(ContentPane()->GetChild("Black"));
    ListenClick<&UIOpenShopBoxController::OnClickBtn_Share>(_share->Btn);
}

void UIOpenShopBoxController::OpenPanel_Derive() {
    constexpr int shareText = 302116;
    constexpr float glimmer = 0.5f, brightening = 1.4f;
    // A single opening plays another clip than a series (see OpenBox), so the lid's sound needs
    // its own delay.
    const float lidOpens = openCount == 1 ? 0.4f : 0.08f; // after the clip's start
    SetStage(Stage::Opening);
    StopCard();
    ContentPane()->SetPage("Box", boxType == ShopBoxType::PetBox);
    // Counts the prizes, which need not equal openCount, the number of boxes opened.
    ShowPage("Count", Count() > 1);
    _prize->SetVisible(false);
    _nest->SetScale(Vec2(0));
    ContentPane()->GetChild("Black")->SetTouchable(true);
    std::visit([&](const auto& things) { list_Awards->SetData(things); }, _rewards);
    list_Awards->List->SetTouchable(false);
    _share->SetData(BoxShare, shareText);
    _share->Show(false);
    MakeBox();
    ShineBehind(ContentPane()->GetChild("path_0"), ShownQuality(Dearest())); // what comes shimmers through already
    _light->SetAlpha(0);
    UiTween::Fade(_light, glimmer, brightening);
    // The jump button can move the stage on while the clips run. Each callback therefore checks
    // for Opening first; without that the cards would start flying over the finished picture.
    _box.PlayAnimation("bron", false, Guard([this, lidOpens] {
                           if (_stage != Stage::Opening) return;
                           UiTween::Delay(ShowBox, lidOpens, [this] {
                               if (_stage == Stage::Opening) AudioServices::Instance().Play2DSound(LidSound);
                           });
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
    // The light's fades and the delayed lid sound hang on these two objects. StopCard does not
    // cover them.
    for (const Ref<UiObject>& moving : {Ref<UiObject>(_light), Ref<UiObject>(ShowBox)}) UiTween::KillAll(moving.Get());
    _hatched->SetPet(nullptr);
    _burst.Clear();
    if (_boxObject) _boxObject->Destroy();
}

void UIOpenShopBoxController::SetStage(Stage stage) {
    _stage = stage;
    ShowPage("Com_State", static_cast<int>(stage));
}

// The window and the stage inside it each have a controller of this name, and both must show the
// same page.
void UIOpenShopBoxController::ShowPage(const char* controller, int page) const {
    ContentPane()->SetPage(controller, page);
    ContentPane()->GetCom("Com_OpenBox")->SetPage(controller, page);
}

void UIOpenShopBoxController::MakeBox() {
    const bool isEgg = boxType == ShopBoxType::PetBox;
    // The window can be opened again, so the object of the previous opening is removed before the
    // new one is made.
    if (_boxObject) _boxObject->Destroy();
    _boxObject = ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, isEgg ? "ShopBoxPet" : "ShopBox");
    ShowBox->SetSceneObject(_boxObject, isEgg ? 120 : 40);
    _box = SkeletonAnimator(_boxObject->GetInChildren<Puppet>());
    _box.SetMixBlend(false);
    _box.SetSkin(isEgg ? EggSkins.at(_skin) : ChestSkins.at(_skin));
}

void UIOpenShopBoxController::OpenBox(std::function<void()> onEnd) const {
    _box.PlayAnimation(openCount == 1 ? "kai" : "liankai", false, std::move(onEnd));
}

// --- what is found ---

int UIOpenShopBoxController::Count() const {
    return std::visit([](const auto& things) { return static_cast<int>(things.size()); }, _rewards);
}

int UIOpenShopBoxController::ShownQuality(int index) const {
    // With no prizes, Dearest returns 0, and this check turns that index into quality 0 instead of
    // reading past the end.
    if (index >= Count()) return 0;
    return std::visit([=](const auto& things) { return things[index]->QualityLevelConfig->ShowQuality; }, _rewards);
}

// The strict comparison keeps the first of equals: qualities 2, 4, 4 give index 1. An empty result
// gives 0.
int UIOpenShopBoxController::Dearest() const {
    int best = 0;
    for (int i = 1; i < Count(); ++i)
        if (ShownQuality(i) > ShownQuality(best)) best = i;
    return best;
}

void UIOpenShopBoxController::ShineBehind(const Ref<UiObject>& object, int quality) const {
    constexpr float halo = 0.75f, rays = 0.6f;
    const Color colour = EquipServices::GetColorByQuality(quality);
    _light->GetImage("Image_Halo")->Tint = colour.Faded(halo);
    _light->GetImage("Image_Rays")->Tint = colour.Faded(rays);
    // Puts the light's centre on the object's centre, in the coordinates of the light's parent.
    // With a centre at (300, 200) and a light of 400 by 400, its position is (100, 0).
    _light->SetPosition(object->TransformPoint(object->Size() / 2.f, _light->Parent()) - _light->Size() / 2.f);
}

void UIOpenShopBoxController::TellPrize(int index) const {
    constexpr float paler = 0.35f; // to be read on its own light
    const Ref<UiText> name = _prize->GetText("Text_Name"), word = _prize->GetText("Text_Quality");
    std::visit(
        [&](const auto& things) {
            name->SetText(LanguageHelper::GetLanguage(things[index]->Config->Name));
            word->SetText(QualityWord(*things[index]));
        },
        _rewards);
    word->SetColor(Color::Mix(EquipServices::GetColorByQuality(ShownQuality(index)), Color(), paler));
    _prize->SetVisible(true);
    // FlyCard fades this text out when a card of a series lands, so the alpha is restored for the
    // next prize.
    _prize->SetAlpha(1);
    _prize->GetTransition("Found")->Play();
}

void UIOpenShopBoxController::ShowHatched() {
    constexpr float pixelsPerUnit = 230, growing = 0.45f;
    const auto* pets = std::get_if<std::vector<std::shared_ptr<PetData>>>(&_rewards);
    // Does nothing for chests, whose prizes are pieces of equipment.
    if (!pets || pets->empty()) return;
    const std::shared_ptr<PetData> pet = (*pets)[Dearest()];
    DownLoadEntity::Create({pet->Config->Id})
        .CloseMask()
        .AddComplete(Guard([=, this] {
            _hatched->SetPet(pet);
            _hatched->SetScale(pixelsPerUnit);
            UiTween::KillAll(_nest.Get());
            UiTween::Scale(_nest, Vec2(1), growing).Easing(Ease::BackOut);
        }))
        .Send();
}

// --- the cards ---

void UIOpenShopBoxController::DoFly(int index) {
    constexpr float lidIsUp = 0.22f; // after the start of the clip
    // Ends the chain after the last card, and at once when there are no prizes.
    if (index >= list_Awards->List->NumItems()) return SetEnd();
    if (index == 0) return FlyCard(index); // the lid is up already
    OpenBox();
    // The delay hangs on _card, so StopCard also cancels a card that has not taken off yet.
    UiTween::Delay(_card, lidIsUp, [=, this] { FlyCard(index); });
}

// The turn ends at 0.1 + 0.5 = 0.6. Landing starts when the rise ends at 0.5 plus the pause: at
// 0.7 for a common prize and 1.4 for a dear one. The card is thus fully turned before it leaves;
// changed times should keep that order.
void UIOpenShopBoxController::FlyCard(int index) {
    constexpr float growing = 0.3f, rising = 0.5f, beforeTurn = 0.1f, turning = 0.5f, landing = 0.4f;
    constexpr float faceShows = 0.28f, looking = 0.2f, admiring = 0.9f; // what is dear stays for a moment
    if (index == Dearest()) ShowHatched();
    ShowOnCard(index);
    PrizeBurst::PlaySound(ShownQuality(index));
    // Needs ShowOnCard first: the back borrows the background that was just loaded for the front.
    SetPart(_back->GetLoader("LoaderBG"), _front->LoaderBG->Url());

    const int quality = ShownQuality(index);
    const Ref<UiObject> bend = ContentPane()->GetChild("path_1"), cell = list_Awards->List->ItemAt(index);
    _card->SetVisible(true);
    _card->SetPosition(CardOver(ContentPane()->GetChild("path_0")));
    _card->SetScale(Vec2(0));
    TurnCard(0);
    // Ends the fade left by the opening or the card before, which would otherwise fight with this
    // one.
    UiTween::KillAll(_light.Get());
    UiTween::Fade(_light, 0, growing);
    UiTween::Scale(_card, Vec2(1), growing);
    UiTween::To(_card, 0.f, 180.f, turning).After(beforeTurn).OnUpdate([this](float degrees) { TurnCard(degrees); });
    UiTween::Delay(_card, faceShows, [=, this] {
        ShineBehind(bend, quality);
        UiTween::KillAll(_light.Get());
        UiTween::Fade(_light, 1, growing);
        _burst.Show(quality);
        TellPrize(index);
    });
    UiTween::Move(_card, CardOver(bend), rising).OnComplete([=, this] {
        const Vec2 corner = cell->TransformPoint(Vec2(0), ContentPane());
        // Both corners are converted to the window's coordinates, so scaling of the list is
        // included. A cell that appears 80 wide shrinks a card 160 wide to 0.5.
        const Vec2 size = cell->TransformPoint(cell->Size(), ContentPane()) - corner;
        const float pause = PrizeBurst::IsDear(quality) ? admiring : looking;
        UiTween::Scale(_card, size / _card->Size(), landing).After(pause);
        // A lone prize keeps its name on screen, as no other follows.
        if (Count() > 1) UiTween::Fade(_prize, 0, landing).After(pause);
        UiTween::Move(_card, CardOver(cell), landing).After(pause).OnComplete([=, this] {
            // The card is hidden just as the cell beneath it is revealed, so the prize seems to
            // settle in its place.
            StopCard();
            ShowCell(index);
            DoFly(index + 1);
        });
    });
}

// Gives the position at which the unscaled card shares its centre with the object.
Vec2 UIOpenShopBoxController::CardOver(const Ref<UiObject>& object) const {
    return object->TransformPoint(object->Size() / 2.f, ContentPane()) - _card->Size() / 2.f;
}

void UIOpenShopBoxController::ShowOnCard(int index) const {
    std::visit([&](const auto& things) { _front->SetData(things[index]); }, _rewards);
}

void UIOpenShopBoxController::TurnCard(float degrees) const {
    // The width imitates a turning card: 1 at 0 degrees, 0.5 at 60, 0 at 90 and 1 again at 180,
    // where abs keeps the front from being mirrored. The sides change at 90, when neither has any
    // width to be seen.
    const Vec2 seen{std::abs(std::cos(degrees * std::numbers::pi_v<float> / 180)), 1};
    _back->SetVisible(degrees <= 90);
    _back->SetScale(seen);
    _front->Btn->SetVisible(degrees > 90);
    _front->Btn->SetScale(seen);
}

void UIOpenShopBoxController::ShowCell(int index) const {
    UiKitHelper::GetUiListChild<Btn_ItemContainer>(list_Awards->List->ItemAt(index)).Show(true);
}

// Kills delays and moves on the card and the prize text, but not the light's tweens; callers
// handle those themselves.
void UIOpenShopBoxController::StopCard() const {
    UiTween::KillAll(_card.Get());
    UiTween::KillAll(_prize.Get());
    _card->SetVisible(false);
}

// Reached from the last card or from the jump button. Both have already stopped the card, which
// ShowDearest may now use again.
void UIOpenShopBoxController::SetEnd() {
    SetStage(Stage::Shown);
    list_Awards->List->SetTouchable(true);
    UiTween::KillAll(_light.Get());
    _light->SetAlpha(1);
    if (Count() > 1)
        ShowDearest();
    else
        ShineBehind(list_Awards->List, ShownQuality(0));
    _share->Show(openCount > 1 && Player().HaveShare(BoxShare));
    HoldTouches();
}

void UIOpenShopBoxController::ShowDearest() const {
    constexpr float growing = 0.35f;
    const Ref<UiObject> place = ContentPane()->GetChild("path_1");
    const int dearest = Dearest();
    ShineBehind(place, ShownQuality(dearest));
    TellPrize(dearest);
    // Pets get only the light and the text here, as ShowHatched shows the model itself.
    if (boxType == ShopBoxType::PetBox) return; // it sits in the nest
    ShowOnCard(dearest);
    TurnCard(180);
    _card->SetPosition(CardOver(place));
    _card->SetScale(Vec2(0));
    _card->SetVisible(true);
    UiTween::Scale(_card, Vec2(1), growing).Easing(Ease::BackOut);
}

// In the Shown stage a tap on Black closes the window. Ignoring it for 0.7 keeps a hasty second
// tap from closing the result before it is seen.
void UIOpenShopBoxController::HoldTouches() const {
    constexpr float secondTap = 0.7f;
    const Ref<UiObject> black = ContentPane()->GetChild("Black");
    black->SetTouchable(false);
    UiTween::Delay(black, secondTap, [black] { black->SetTouchable(true); });
}

// --- touches ---

void UIOpenShopBoxController::OnClickBtn_BoxJump() {
    // Replaces the clip that is still running with the one that would have followed it.
    if (_stage == Stage::Opening) _box.PlayAnimation("idle_kai", false);
    StopCard();
    for (int i = 0; i < Count(); ++i) ShowCell(i);
    // SetEnd tells the dearest prize only for a series, so a single one is told here.
    if (Count() == 1) TellPrize(0);
    ShowHatched();
    SetEnd();
    const int quality = ShownQuality(Dearest());
    _burst.Show(quality);
    PrizeBurst::PlaySound(quality);
}

void UIOpenShopBoxController::OnClickBlack() {
    if (_stage == Stage::Shown) ClosePanel();
}

void UIOpenShopBoxController::OnClickBtn_Share() {
    SDKHelper::Share(BoxShare, [hide = Guard([this] { _share->Show(false); })](bool isShared) {
        // The button is hidden through the callback of the award request, so a cancelled share
        // leaves it usable.
        if (isShared) ServerHelper::getShareAward(BoxShare, hide);
    });
}

} // namespace Morvell
