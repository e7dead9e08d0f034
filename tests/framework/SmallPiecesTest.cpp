// The single classes that stand apart: each in one small use.

#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiRoot.h"
#include "game/app/apart/GameEventArgs.h"
#include "game/app/apart/Log.h"
#include "game/app/apart/SceneObjectHelper.h"
#include "game/app/apart/TagAndLayerHelper.h"
#include "game/app/apart/Variables.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/apart/FurtherPlayers.h"
#include "game/battle/apart/MonsterAnimatorEvent.h"
#include "game/battle/apart/SpecialEffect.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/net/apart/DeviceTools.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/apart/DelayRecycleParticle.h"
#include "game/ui/apart/AtlasServices.h"
#include "game/ui/apart/Com_CommonItemMask.h"
#include "game/ui/apart/UIItem.h"
#include "game/ui/apart/UIModelSlideEffect.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {

TEST(SmallPiecesTest, ABoxHoldsOneKindOfValue) {
    using namespace Variables;
    VarInt lives = 3;
    // A refused value must leave the old one in place.
    EXPECT_THROW(lives.SetValue(std::string("4")), Error);
    EXPECT_EQ(lives, 3);
    lives.SetValue(4);
    EXPECT_EQ(lives.Text(), "4");
    lives.Reset();
    EXPECT_EQ(std::any_cast<int>(lives.GetValue()), 0);
    for (const std::string& text : {VarString().Text(), VarSceneObject().Text(), VarTexture().Text(), VarObject().Text()})
        EXPECT_EQ(text, "<Null>");
    EXPECT_EQ(VarBool(true).Text(), "true");
    // The box's kind is std::any itself, not the int inside it.
    EXPECT_EQ(VarObject(std::any(7)).Type(), typeid(std::any));
}

TEST(SmallPiecesTest, AStrictPoolTakesAnObjectOnce) {
    struct Loaded : GameEventArgs {
        int Count = 0;
        void Clear() override { Count = 0; }
    };
    auto loaded = ReferencePool::Acquire<Loaded>();
    // The address is kept to recognise the object later; after Release it belongs to the pool.
    Loaded* const args = loaded.get();
    args->Count = 5;
    ReferencePool::Release(std::move(loaded));
    // The flag is shared by the whole program, so it is put back after the check. With it on, a
    // second Release of an object that already lies in the pool throws.
    ReferencePool::EnableStrictCheck = true;
    EXPECT_THROW(ReferencePool::Release(std::unique_ptr<Loaded>(args)), Error);
    ReferencePool::EnableStrictCheck = false;
    // The pool hands out the same object again, with Count back from 5 to 0.
    loaded = ReferencePool::Acquire<Loaded>();
    EXPECT_EQ(loaded.get(), args);
    EXPECT_EQ(loaded->Count, 0);
}

TEST(SmallPiecesTest, KeyedMessagesShowWhatIsSwitchedOn) {
    // Battle is on to depth 2, so the message at depth 3 is left out. Web is listed twice: off
    // comes first, and the later row that is on changes nothing. Shop has no row and is not shown.
    // One of the four messages remains.
    Log::SetConfig({{LogKeyType::Battle, true, 2}, {LogKeyType::Web, false, 9}, {LogKeyType::Web, true, 9}});
    const LogCapture log;
    Log::Send(LogKeyType::Battle, "hit", LogColorTyep::Green, 2);
    Log::Send(LogKeyType::Battle, "too deep", LogColorTyep::Default, 3);
    Log::Send(LogKeyType::Web, "off");
    Log::Send(LogKeyType::Shop, "unknown");
    // The settings outlive the test, so they are emptied again.
    Log::SetConfig({});
    EXPECT_EQ(log.CountOf(LogLevel::Info), 1);
    int sum = 0;
    Log::EditorForeach(std::vector{1, 2, 3}, [&](int number) { sum += number; });
    EXPECT_EQ(sum, 6);
    EXPECT_TRUE(log.Contains("<color=#00FF00>hit</color>"));
}

TEST_F(GameTest, ObjectsHaveLayersGoBackToTheirPoolAndHearTheDevice) {
    const auto root = SceneObject::Create("root"), shown = SceneObject::Create("shown", root),
               hidden = SceneObject::Create("hidden", root);
    // An inactive child is passed over by SetGObjLayer: shown gets layer 8 and hidden stays at 0.
    hidden->SetActive(false);
    TagAndLayerHelper::SetGObjLayer(root, TagAndLayerHelper::RoleLayer);
    EXPECT_EQ(shown->Layer(), 8);
    EXPECT_EQ(hidden->Layer(), 0);
    // The layer is counted modulo 32: 33 becomes 1, and bit 1 has the value 2.
    EXPECT_EQ(TagAndLayerHelper::OpenLayer(33), 2);
    SceneObjectHelper::SetChildrenActive(root, true);
    EXPECT_TRUE(hidden->IsActive());
    EXPECT_THROW(SceneObjectHelper::Get<AudioClip>(root, "coin"), Error) << "it carries no assets";
    SceneObjectHelper::DestoryAllChild(root);
    EXPECT_EQ(root->ChildCount(), 0);

    SceneObjectPoolHelper& pools = SceneObjectPoolHelper::Instance();
    pools.AddPool("spark", [] { return SceneObject::Create("spark"); });
    DelayRecycleParticle spark{.Time = 1, .GO = pools.Pop("spark")};
    // Recycle gives the object back to its pool and drops the particle's own reference.
    spark.Recycle();
    EXPECT_FALSE(spark.GO);
    EXPECT_EQ(pools.GetPoolChildCount("spark"), 1);
    Ref<SceneObject> found;
    EXPECT_TRUE(pools.TryPop("spark", found));
    EXPECT_FALSE(pools.TryPop("nowhere", found));
    // With true as the last argument the pool belongs to the caller and is not found by name.
    const auto own = pools.AddPool("own", [] { return SceneObject::Create("own"); }, true);
    EXPECT_FALSE(pools.HasPool("own"));
    EXPECT_TRUE(own->TryPop(found));
    own->Push(found);
    own->StartClearPool();
    // The clearing runs over frames, so time must pass before the object is gone.
    Player->Advance(0.1f);
    EXPECT_FALSE(found);

    std::string heard;
    const Ref<IOSCallBack> device = root->Add<IOSCallBack>();
    device->RequestIdfaBack.Add(device.Get(), "id", [&](const std::string& data) { heard = data; });
    device->IOSRequestIDFABack("id-1");
    EXPECT_EQ(heard, "id-1");
    EXPECT_TRUE(SdkTool::IsOpenNotifySetting());
}

namespace {
// The children's names matter: the test finds Text_Level and BG by them, and BG has to be of kind
// loader for GetLoader.
constexpr const char* GearCell = R"(
    <Btn_Gear look="bare" size="140" flow="box" controllers="HaveNum HaveQA IsDeity IsHint IsEquip">
        <LoaderBG kind="loader" w="fill" h="fill"/><BG kind="loader"/><Loader_QualityBg/>
        <icon size="104"/><title/><Text_Level/>
        <Com_EquipType controllers="HaveMask">
            <BGQuality kind="loader"/><BGGrade kind="loader"/><Loader_Part/>
        </Com_EquipType>
        <Com_QualityAdd controllers="HaveMask"><Loader_Icon/><Text_Title/></Com_QualityAdd>
        <transition name="FilterIn"><alpha keys="0: 0 | 0.1: 1"/></transition>
    </Btn_Gear>)";
} // namespace

TEST_F(GameTest, ACellThatAPackageMakesShowsThingsAndGearAndTurnsAModel) {
    LogIn();
    BundleWriter writer;
    writer.Add("Btn_Gear", "layout", GearCell);
    UiPackages::Add("Test", Bundle::OpenBytes(writer.Finish()));
    // The class is set before Create, so that the cell is made as a UIEquip; otherwise As would
    // give nothing and the test would stop.
    UiPackages::SetClass<UIEquip>("ui://Test/Btn_Gear");
    const Ref<UIEquip> cell = UiPackages::Create("Test", "Btn_Gear").As<UIEquip>();
    ASSERT_TRUE(cell);
    UiRoot::Instance().AddChild(cell);
    cell->SetSortingOrder(1'000'000); // above the town

    cell->SetItemData({GoodsId::Gold, 12000});
    EXPECT_EQ(cell->Title(), "12K");
    const std::string coin = cell->Icon();
    EXPECT_TRUE(Pictures::Has(coin));
    constexpr int staff = 5001;
    cell->SetItemData({staff, 1, 0});
    EXPECT_NE(cell->Icon(), coin);
    EXPECT_TRUE(cell->GetText("Text_Level")->Text().ends_with("1"));
    Com_CommonItemMask(cell).SetData(1, coin);
    EXPECT_EQ(cell->GetLoader("BG")->Url(), coin);

    const std::string picture = ConfigService::Get<ItemConfig>(static_cast<int>(GoodsId::Gold))->Icon;
    EXPECT_TRUE(AtlasServices::Instance().GetSprite(picture, AssetsBundles::PublicUiAsset));
    // Two errors are announced for one call: the atlas is missing, and so is the sprite in it.
    ExpectError("nowhere");
    ExpectError("图集中没有nothing精灵");
    EXPECT_FALSE(AtlasServices::Instance().GetSprite("nothing", "nowhere"));

    const auto model = SceneObject::Create("model");
    UIModelSlideEffect slide;
    slide.InitData(cell);
    slide.SetModel(model);
    // Until the town has opened, the UI takes no touches and the drag would be lost.
    Player->Until("the town's opening", [] { return UiRoot::Instance().IsTouchable(); });
    // 70, 70 is the middle of the cell, whose size is 140; the drag goes 230 to the right.
    Player->Drag({70, 70}, {300, 70});
    EXPECT_NE(model->LocalRotation().y, 0);
    Player->Advance(0.5f);
    EXPECT_EQ(model->LocalRotation().y, 0) << "let go, it turns back";
}

TEST_F(BattleTest, TheFurtherVisualsHitWhomTheyFound) {
    EXPECT_EQ(TrackCustom::NowLevelIndex(), 0);
    StartBattle();
    EXPECT_EQ(TrackCustom::NowLevelIndex(), 1);
    ClearBoard();
    Monster* slime = Place(100, {5, 7}, 1e6);
    // Tells whether the monster has lost health since the previous call. The lambda keeps the last
    // value, so each check covers just the steps before it.
    auto lost = [&, last = slime->CurHP()]() mutable {
        const double now = slime->CurHP();
        return now < std::exchange(last, now);
    };

    ElementEffectConfig row;
    row.FindType = EffectFindType::AllMonsters;
    row.Targets = 1;
    row.ATKMul = 1;
    row.VFXId = 500132;
    // This one hits as soon as it is added; no time passes before the check.
    VFXServices::Instance().AddElementUpdate(std::make_unique<Vfx::MoveToTargets>(ElementHit(row, MyHero())));
    EXPECT_TRUE(lost());

    row.FindType = EffectFindType::Clostes; // lies where the monster is
    VFXServices::Instance().AddElementUpdate(std::make_unique<Vfx::SoulToSoar>(ElementHit(row, MyHero())));
    // The soul hits on arrival, not at the start: nothing is lost after 0.1, and the loss is there
    // once the effects are complete.
    Player->Advance(0.1f);
    EXPECT_FALSE(lost());
    Player->Until("the soul's arrival", [] { return VFXServices::Instance().CheckVfxComplet(); }, 3);
    EXPECT_TRUE(lost());

    row.VFXId = 0;
    SpecialEffect special(row, &MyHero());
    // TriggerEffect by itself does no damage; ShowVFX does.
    special.TriggerEffect();
    EXPECT_FALSE(lost());
    special.ShowVFX();
    EXPECT_TRUE(lost());

    std::string played;
    const Ref<MonsterAnimatorEvent> events = slime->GObj->Add<MonsterAnimatorEvent>();
    // The callbacks stand for die, hurt, move and attack in that order. The one for move is empty,
    // so MoveEvent adds nothing to played.
    events->AddAnimatorEvent([&] { played += "die "; }, [&] { played += "hurt "; }, {}, [&] { played += "attack "; });
    for (const char* event : {"HurtEvent", "MoveEvent", "AttackEvent"}) events->OnEvent(event);
    EXPECT_EQ(played, "hurt attack ");

    for (const Quality quality : {Quality::Purple, Quality::Orange})
        EXPECT_TRUE(Pictures::Has(WarSoulServices::GetWarSoulFragmentIcon(quality)));
}

TEST_F(BattleTest, AUnitCanRestInTheMiddleOfAClip) {
    StartBattle();
    ClearBoard();
    Monster* slime = Place(100, {5, 7}, 1e6);
    SkeletonHandler& unit = *slime->SkeletonHandler;
    const LogCapture log;
    unit.FindAnimationName();
    EXPECT_TRUE(log.Contains(unit.Idle) && log.Contains(unit.Dead));

    // Reads the bone anew at each call, so poses can be compared.
    const auto eyes = [&] { return unit.Skeleton()->BonePosition("eyes"); };
    unit.PlayAnimation(unit.Idle, true);
    bool isOver = false;
    SkeletonHandler::ChangeToValue(slime, 0, 1, 0.2f, [&] { isOver = true; });
    // 0.3 is longer than the 0.2 that the change takes, so its callback has come. It also carries
    // the clip away from its start, which the comparison with the setup pose below needs.
    Player->Advance(0.3f);
    EXPECT_TRUE(isOver);
    unit.Pause();
    const Vec3 inTheClip = eyes();
    unit.SetToSetupPose();
    const Vec3 atRest = eyes();
    EXPECT_NE(atRest, inTheClip);
    unit.Resume();
    Player->Advance(0.1f);
    EXPECT_NE(eyes(), atRest) << "the clip goes on";
    unit.ClearAnimations();
    // Clearing the clip also puts the skeleton back into the setup pose, without another call of
    // SetToSetupPose.
    EXPECT_EQ(eyes(), atRest);

    unit.SetSkeletonLocalPosition({1, 2, 0});
    EXPECT_EQ(unit.Skeleton()->Object().LocalPosition(), Vec3(1, 2, 0));
}

} // namespace Morvell
