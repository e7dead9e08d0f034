#pragma once
// Models of the hero, for battles and windows. The default hero shows the weapon, cap and clothes that he wears; every
// other hero is a skin that is shown as it is.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"

#include <map>
#include <memory>

namespace Engine {
class SceneObject;
}

namespace Morvell {

/// One model and what it wears. The model ends with it.
class HeroEquipData {
public:
    int HeroId = 0; ///< a row of HeroConfig
    Ref<SceneObject> Model;
    /// Rows of EquipConfig; 0: the model's own part.
    std::map<EquipPart, int> HeroEquipDatas{{EquipPart::Weapon, 0}, {EquipPart::Cap, 0}, {EquipPart::Clothes, 0}};

    explicit HeroEquipData(int heroId);
    HeroEquipData(const HeroEquipData&) = delete;
    ~HeroEquipData();

    Ref<SceneObject> SetHeroModel(int headId, int bodyId, int weaponId, int heroId);
    void ChangeEquipPart(EquipPart part, int id);
    /// Another model in place of this one, not yet dressed.
    void SetHeroSkinModel(int skinId);

private:
    void SetOriginData(EquipPart part);
    Ref<SceneObject> _weaponEffect;
};

class HeroEquipServices : public Singleton<HeroEquipServices> {
public:
    static constexpr int DefaultSkinId = 1000;

    static Ref<SceneObject> GetOriginModel(int heroID);
    /// Dresses it in what the player wears.
    static Ref<SceneObject> SetMyHeroModel(HeroEquipData& equipData, int heroID);

    /// The model that windows share.
    HeroEquipData& GetUIHeroModel();
    /// A new one, after the skin has changed.
    HeroEquipData& CreateUIHeroModel();
    /// Tries a piece on the windows' model; none for a part that does not show.
    HeroEquipData* SetMyHeroSkinData(EquipPart part, int id);
    /// At each later login.
    void RefreshData() { _myHeroData.reset(); }

private:
    std::unique_ptr<HeroEquipData> _myHeroData;
};

} // namespace Morvell
