// What each kind of drop looks like, where it flies and what it gives.

#include "engine/base/Log.h"
#include "engine/draw/Particles.h"
#include "engine/ui/UiScenePanel.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/scene/Layers.h"
#include "game/app/scene/SmallComponents.h"
#include "game/battle/drops/DropBase.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/windows/UIBattleController.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/PetServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Equip.h"
#include "game/ui/cells/Btn_ItemContainer.h"

namespace Morvell {

namespace Drops {
namespace {

/// Spins, and has a shadow while it lies. The spin stands still with the hidden object.
class SpinningDrop : public DropBase {
protected:
    void OnActive() override {
        constexpr float degreesPerSecond = 220;
        const Ref<Rotate> spin = Transform->FindChild("Body")->Add<Rotate>();
        spin->Axis = Rotate::RotateAxis::Y;
        spin->Speed = degreesPerSecond;
        Shadow = Transform->FindChild("Shadow");
    }
    void SetPos(Vec3 pos) override {
        // Hidden during the hop. DropEnd shows it again, unless the flight has begun before the
        // landing.
        Shadow->SetActive(false);
        DropBase::SetPos(pos);
    }
    void DropEnd() override { Shadow->SetActive(true); }

    Ref<SceneObject> Shadow;
};

// The amount is fixed when the coin is laid down, but it joins the tally only when the coin
// arrives at the gold button of the battle window.
class Coin : public SpinningDrop {
    void SetTarget() override {
        Shadow->SetActive(false);
        const auto screen = UIServices::Instance().TryGetOpeningWindow<UIBattleController>(UiEnum::Panel_Battle);
        // Without the window only a warning is logged, and the coin flies to the Target that it
        // had before.
        if (screen) Target = screen->GetBtnGoldWorldPos();
        else LogWarning("Battle:获取目标异常！");
    }
    void SetDropData() override {
        const DropService& drops = DropService::Instance();
        ItemData = {GoodsId::Gold, drops.DropAgent.value().GetDropCoin(drops.DropCoinNum)};
    }
    void ReceiveReward() override {
        // The tally comes first, so that whoever hears the broadcast already reads the new gold.
        DropService::Instance().AddReward(ItemData);
        EventServices::Broadcast(CustomEventType::RefreshBattleGold);
    }
};

class HpBag : public SpinningDrop {
    void SetTarget() override {
        Shadow->SetActive(false);
        DropBase::SetTarget();
    }
    // Fixed when the bag is laid down, not when it arrives. If there is no hero by then, the
    // healing is lost.
    void SetDropData() override { HpValue = DropService::Instance().DropAgent.value().GetDropHpValue(); }
    void ReceiveReward() override {
        if (Hero* hero = HeroServices::Instance().GetMyHero()) hero->Recover(HpValue);
    }

    double HpValue = 0;
};

/// Shown in the cell that it will have among the rewards; later ones lie above earlier ones.
class Item : public DropBase {
protected:
    // Runs once for each object, from Create. The cell stays with the pooled drop, and each later
    // Place only fills it again through SetDropData.
    void OnActive() override {
        constexpr float cellSize = 140;
        const Ref<UiComponent> cell = AddPanel(Btn_ItemContainer::URL);
        itemCom = std::make_unique<Btn_ItemContainer>(cell);
        itemCom->SetSize(cellSize);
    }
    void SetDropData() override {
        ItemData = NextItem();
        itemCom->SetData(ItemData);
        itemCom->SetHaveNum(false);
        // Each new cell gets the next higher order. IsAllDropsPickUpEnd sets the counter back to 0
        // when it finds its list empty.
        uIPanel->Order = DropService::Instance().UiIndex++;
    }
    void ReceiveReward() override { DropService::Instance().AddReward(ItemData); }
    // The step that subclasses replace. Item and PetItem share this one and differ only in the
    // DropType that they pass on.
    virtual Morvell::ItemData NextItem() const { return DropService::Instance().GetDropItemData(DropType); }

    Ref<UiComponent> AddPanel(const char* url) {
        uIPanel = Transform->FindChild("Cell")->Add<UiScenePanel>(url);
        uIPanel->SortingLayer = Constant::SortLayer::DropItem;
        return uIPanel->Content();
    }

    Ref<UiScenePanel> uIPanel;
    std::unique_ptr<Com_ItemBase> itemCom;
};

// Keeps the item's way of showing and rewarding, with another cell and another source.
// DropEquipment sets the quality in the service just before it lays the piece down, so NextItem
// must run within that call.
class Equipment : public Item {
    void OnActive() override { itemCom = std::make_unique<Btn_Equip>(AddPanel("ui://Public/Btn_Equip")); }
    Morvell::ItemData NextItem() const override { return DropService::Instance().GetDropEquipData(); }
};

class DropPet : public Equipment {
    Morvell::ItemData NextItem() const override { return DropService::Instance().GetDropPetData(); }
};

/// Does not wait for the pick-up.
class DropSoul : public DropBase {
    void OnActive() override {
        MoveTime = 0.75f;
        _particles = Transform->GetInChildren<ParticleSystem>();
    }
    // Runs inside Place. There is no hop: the flight starts at once and sets the state to Fly, so
    // PickUpDrops leaves the soul alone.
    void SetPos(Vec3 pos) override {
        Transform->SetPosition(pos);
        _particles->Stop(true);
        _particles->Play();
        MoveToTarget();
    }
    void ReceiveReward() override { _particles->Stop(true); }

    Ref<ParticleSystem> _particles;
};

class PetSoul : public DropSoul {
    // The service names the place: a certain pet of the hero, or the hero when that pet is not
    // there.
    void SetTarget() override { Target = DropService::Instance().GetOtherDropData(DropType); }
    void ReceiveReward() override {
        HeroServices& heroes = HeroServices::Instance();
        // Only the skill check depends on the heroes' effect; the pets' display is refreshed in
        // either case.
        if (heroes.CheckHeroPetsEffect(EffectTriType::PickUpPetSoul)) PetServices::Instance().CheckAllPetSkillComplet();
        if (const Hero* hero = heroes.GetMyHero())
            for (PetBase* pet : hero->OwnerPet) pet->RefreshUiStete();
    }
};

/// Stays where its box stood. The choice of a skill was counted when that was taken.
class SBox : public DropBase {
    // Without the hop there is no landing either. A pick-up still flies it to the hero, where it
    // gives nothing.
    void SetPos(Vec3 pos) override {
        DropState = DropState::Idle; // a pick-up that is under way comes back only for what lies idle
        Transform->SetPosition(pos);
    }
};

// The address of a constructor cannot be taken, so the table holds a pointer to this function for
// each class.
template <class Kind> std::unique_ptr<DropBase> Make() { return std::make_unique<Kind>(); }

/// By DropType.
constexpr struct {
    // The scene object that Create asks for. Item and PetItem share a class but not this.
    const char* Template;
    std::unique_ptr<DropBase> (*Make)();
} Kinds[] = {{"Coin", Make<Coin>},    {"HpBag", Make<HpBag>},         {"Item", Make<Item>},
             {"PetItem", Make<Item>}, {"Equipment", Make<Equipment>}, {"Soul", Make<DropSoul>},
             {"SBox", Make<SBox>},    {"PetSoul", Make<PetSoul>},     {"Pet", Make<DropPet>}};

} // namespace
} // namespace Drops

std::unique_ptr<DropBase> DropBase::Create(Morvell::DropType type, Vec3 pos) {
    // The enum's value is the index, so the rows of Kinds must stand in the order of DropType, and
    // a new type needs its row at the same place.
    const auto& kind = Drops::Kinds[static_cast<int>(type)];
    std::unique_ptr<DropBase> drop = kind.Make();
    // Must be set here, as the class alone does not tell the type. Recycle finds the right list
    // and pool by it.
    drop->DropType = type;
    drop->Transform = ResourcesService::Instance().GetSceneObject(AssetsBundles::Drop, kind.Template, pos);
    drop->Transform->SetParent(Define::Drop());
    // Comes after Transform is set, because the kinds look up their child objects in it. Laying
    // the drop down is left to Place.
    drop->OnActive();
    return drop;
}

} // namespace Morvell
