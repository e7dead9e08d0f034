/*
 * Builds the hero's model from its row in HeroConfig and dresses it in pieces of equipment. Each
 * change of a piece is first recorded and then applied to the puppet, as skins for its parts and,
 * for a weapon, as an object at the tip of the staff. Only the default hero is dressed; for other
 * heroes the record changes but the look does not. Windows share one model, which is made when it
 * is first asked for and made again when it has gone.
 */
#include "game/battle/hero/HeroEquipServices.h"

#include "engine/draw/Puppet.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/equipment/EquipServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {
namespace {

/// The parts of the puppet that show a piece. They take the skin that its row names as ModelName; a weapon also brings
/// the object of that name, which glows at the tip of the staff.
const std::multimap<EquipPart, std::string> PuppetParts = {{EquipPart::Weapon, "staff"},
                                                           {EquipPart::Cap, "hat"},
                                                           {EquipPart::Clothes, "robe"},
                                                           {EquipPart::Clothes, "sleeve"},
                                                           {EquipPart::Clothes, "arm"},
                                                           {EquipPart::Clothes, "boots"}};

// The bundle has to be loaded before an object can be taken from it.
Ref<SceneObject> Instantiate(const std::string& bundle, const std::string& name) {
    ResourcesService::Instance().LoadBundle(bundle);
    return ResourcesService::Instance().GetSceneObject(bundle, name);
}

} // namespace

// The model comes undressed. For an unknown hero GetOriginModel throws, and no HeroEquipData comes
// into being.
HeroEquipData::HeroEquipData(int heroId) : HeroId(heroId), Model(HeroEquipServices::GetOriginModel(heroId)) {}

HeroEquipData::~HeroEquipData() {
    if (Model) Model->Destroy();
}

Ref<SceneObject> HeroEquipData::SetHeroModel(int headId, int bodyId, int weaponId, int heroId) {
    // Set before the parts are changed, because SetOriginData looks at HeroId to decide whether to
    // dress the model.
    HeroId = heroId;
    ChangeEquipPart(EquipPart::Cap, headId);
    ChangeEquipPart(EquipPart::Clothes, bodyId);
    ChangeEquipPart(EquipPart::Weapon, weaponId);
    return Model;
}

void HeroEquipData::ChangeEquipPart(EquipPart part, int id) {
    HeroEquipDatas[part] = id;
    SetOriginData(part);
}

void HeroEquipData::SetHeroSkinModel(int skinId) {
    // Asking for the present skin keeps the model together with all it wears.
    if (skinId == HeroId) return;
    // The new model is made before the old one is given up: if the id is unknown and this throws,
    // Model and HeroId are still the old pair.
    const Ref<SceneObject> old = std::exchange(Model, HeroEquipServices::GetOriginModel(skinId));
    HeroId = skinId;
    // The glow hung on the old puppet; the new model starts with none.
    _weaponEffect = nullptr;
    if (old) old->Destroy();
}

void HeroEquipData::SetOriginData(EquipPart part) {
    if (HeroId != HeroEquipServices::DefaultSkinId) return;
    const EquipConfig* piece = ConfigService::Get<EquipConfig>(HeroEquipDatas[part]);
    // A piece shows only if its row exists and names both bundle and model. Otherwise the parts
    // get an empty skin name.
    const bool hasModel = piece && !piece->ModelAB.empty() && !piece->ModelName.empty();
    const Ref<Puppet> puppet = Model->GetInChildren<Puppet>();
    // One piece may cover several parts: clothes change robe, sleeve, arm and boots, while a cap
    // changes just the hat.
    for (auto [one, end] = PuppetParts.equal_range(part); one != end; ++one)
        puppet->SetPartSkin(one->second, hasModel ? piece->ModelName : "");
    if (part != EquipPart::Weapon) return;

    // The former glow is removed first, or each change of weapon would leave one more at the tip.
    if (_weaponEffect) _weaponEffect->Destroy();
    _weaponEffect = hasModel ? Instantiate(piece->ModelAB, piece->ModelName)
                             : Instantiate(AssetsBundles::DefaultEquip, "Weapon");
    if (!_weaponEffect) return;
    _weaponEffect->SetParent(puppet->Follower("tip"), false);
    // The glow takes over the model's layer, so that it is drawn along with the model, in a battle
    // or in a window.
    _weaponEffect->SetLayer(Model->Layer(), true);
}

Ref<SceneObject> HeroEquipServices::GetOriginModel(int heroID) {
    const HeroConfig* hero = ConfigService::Get<HeroConfig>(heroID);
    if (!hero) throw Error("no such hero: " + std::to_string(heroID));
    return Instantiate(hero->ABName, hero->ModelName);
}

Ref<SceneObject> HeroEquipServices::SetMyHeroModel(HeroEquipData& equipData, int heroID) {
    // A skin is returned as it is, without a look at the player's equipment.
    if (heroID != DefaultSkinId) return equipData.Model;
    const EquipServices& gear = EquipServices::Instance();
    return equipData.SetHeroModel(gear.GetMyEquipId(EquipPart::Cap), gear.GetMyEquipId(EquipPart::Clothes),
                                  gear.GetMyEquipId(EquipPart::Weapon), heroID);
}

HeroEquipData& HeroEquipServices::GetUIHeroModel() {
    // The data can outlast its model, so an empty Model counts as no model at all.
    return _myHeroData && _myHeroData->Model ? *_myHeroData : CreateUIHeroModel();
}

HeroEquipData& HeroEquipServices::CreateUIHeroModel() {
    // The assignment ends the previous data and destroys its model, so references from earlier
    // calls must not be used after this.
    _myHeroData = std::make_unique<HeroEquipData>(Player().CurUseHeroId);
    SetMyHeroModel(*_myHeroData, _myHeroData->HeroId);
    return *_myHeroData;
}

HeroEquipData* HeroEquipServices::SetMyHeroSkinData(EquipPart part, int id) {
    // Parts that the puppet cannot show are turned away before a model is made for nothing.
    if (!PuppetParts.contains(part)) return nullptr;
    HeroEquipData& model = GetUIHeroModel();
    model.ChangeEquipPart(part, id);
    return &model;
}

} // namespace Morvell
