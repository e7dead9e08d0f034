// The single classes that stand apart: each in one small use.

#include "game/app/apart/GameEventArgs.h"
#include "game/app/apart/TagAndLayerHelper.h"
#include "game/app/apart/Variables.h"
#include "game/battle/apart/FurtherPlayers.h"
#include "game/battle/apart/MonsterAnimatorEvent.h"
#include "game/battle/apart/SpecialEffect.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/BuffRows.h"
#include "game/net/apart/DeviceTools.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/pets/WarSoulServices.h"
#include "game/resources/apart/DelayRecycleParticle.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {

TEST(SmallPiecesTest, ABoxHoldsOneKindOfValue) {
    using namespace Variables;
    VarInt lives = 3;
    EXPECT_THROW(lives.SetValue(std::string("4")), Error);
    EXPECT_EQ(lives, 3);
    lives.SetValue(4);
    EXPECT_EQ(lives.Text(), "4");
    lives.Reset();
    EXPECT_EQ(std::any_cast<int>(lives.GetValue()), 0);
    for (const std::string& text : {VarString().Text(), VarSceneObject().Text(), VarTexture().Text(), VarObject().Text()})
        EXPECT_EQ(text, "<Null>");
    EXPECT_EQ(VarBool(true).Text(), "true");
    EXPECT_EQ(VarObject(std::any(7)).Type(), typeid(std::any));
}

TEST(SmallPiecesTest, AStrictPoolTakesAnObjectOnce) {
    struct Loaded : GameEventArgs {
        int Count = 0;
        void Clear() override { Count = 0; }
    };
    auto loaded = ReferencePool::Acquire<Loaded>();
    Loaded* const args = loaded.get();
    args->Count = 5;
    ReferencePool::Release(std::move(loaded));
    ReferencePool::EnableStrictCheck = true;
    EXPECT_THROW(ReferencePool::Release(std::unique_ptr<Loaded>(args)), Error);
    ReferencePool::EnableStrictCheck = false;
    loaded = ReferencePool::Acquire<Loaded>();
    EXPECT_EQ(loaded.get(), args);
    EXPECT_EQ(loaded->Count, 0);
}

TEST_F(GameTest, ObjectsHaveLayersGoBackToTheirPoolAndHearTheDevice) {
    const auto root = SceneObject::Create("root"), shown = SceneObject::Create("shown", root),
               hidden = SceneObject::Create("hidden", root);
    hidden->SetActive(false);
    TagAndLayerHelper::SetGObjLayer(root, TagAndLayerHelper::RoleLayer);
    EXPECT_EQ(shown->Layer(), 8);
    EXPECT_EQ(hidden->Layer(), 0);
    EXPECT_EQ(TagAndLayerHelper::OpenLayer(33), 2);

    SceneObjectPoolHelper& pools = SceneObjectPoolHelper::Instance();
    pools.AddPool("spark", [] { return SceneObject::Create("spark"); });
    DelayRecycleParticle spark{.Time = 1, .GO = pools.Pop("spark")};
    spark.Recycle();
    EXPECT_FALSE(spark.GO);
    EXPECT_EQ(pools.GetPoolChildCount("spark"), 1);

    std::string heard;
    const Ref<IOSCallBack> device = root->Add<IOSCallBack>();
    device->RequestIdfaBack.Add(device.Get(), "id", [&](const std::string& data) { heard = data; });
    device->IOSRequestIDFABack("id-1");
    EXPECT_EQ(heard, "id-1");
    EXPECT_TRUE(SdkTool::IsOpenNotifySetting());
}

TEST_F(BattleTest, TheFurtherVisualsHitWhomTheyFound) {
    EXPECT_EQ(TrackCustom::NowLevelIndex(), 0);
    StartBattle();
    EXPECT_EQ(TrackCustom::NowLevelIndex(), 1);
    ClearBoard();
    Monster* slime = Place(100, {5, 7}, 1e6);
    auto lost = [&, last = slime->CurHP()]() mutable {
        const double now = slime->CurHP();
        return now < std::exchange(last, now);
    };

    ElementEffectConfig row;
    row.FindType = EffectFindType::AllMonsters;
    row.Targets = 1;
    row.ATKMul = 1;
    row.VFXId = 500132;
    VFXServices::Instance().AddElementUpdate(std::make_unique<Vfx::MoveToTargets>(ElementHit(row, MyHero())));
    EXPECT_TRUE(lost());

    row.FindType = EffectFindType::Clostes; // lies where the monster is
    VFXServices::Instance().AddElementUpdate(std::make_unique<Vfx::SoulToSoar>(ElementHit(row, MyHero())));
    Player->Advance(0.1f);
    EXPECT_FALSE(lost());
    Player->Until("the soul's arrival", [] { return VFXServices::Instance().CheckVfxComplet(); }, 3);
    EXPECT_TRUE(lost());

    row.VFXId = 0;
    SpecialEffect special(row, &MyHero());
    special.TriggerEffect();
    EXPECT_FALSE(lost());
    special.ShowVFX();
    EXPECT_TRUE(lost());

    std::string played;
    const Ref<MonsterAnimatorEvent> events = slime->GObj->Add<MonsterAnimatorEvent>();
    events->AddAnimatorEvent([&] { played += "die "; }, [&] { played += "hurt "; }, {}, [&] { played += "attack "; });
    for (const char* event : {"HurtEvent", "MoveEvent", "AttackEvent"}) events->OnEvent(event);
    EXPECT_EQ(played, "hurt attack ");

    for (const Quality quality : {Quality::Purple, Quality::Orange})
        EXPECT_TRUE(Pictures::Has(WarSoulServices::GetWarSoulFragmentIcon(quality)));
}

} // namespace Morvell
