#pragma once
// The six sources of the hero's attributes. Each reads its inputs when it is made, and again after it was marked.

#include "game/battle/attributes/PropertityServices.h"
#include "game/config/HeroRules.h"

namespace Morvell {

class PetData;

class BasePropertity : public HeroRules::Additions {
public:
    bool IsChanged = true;         ///< its inputs are to be read again
    bool IsCalculated = false;     ///< what it holds is in the merged set

    virtual ~BasePropertity() = default;
    void ChangeLabel() { IsChanged = true; }
    /// Reads its inputs when they have changed, and says whether they had.
    bool CalculData();
    int TryGetAddition(int type) const;

protected:
    virtual void GetData() = 0;
    void ClearData() { Take({}); }
    void Take(HeroRules::Additions additions) { Additions::operator=(std::move(additions)); }
};

/// The hero in use, and his skin.
class BaseHeroPropertityData : public BasePropertity {
    void GetData() override;
};

/// Two tracks of rows: what was learned is never taken away.
class TalentPropertityData : public BasePropertity {
    void GetData() override;
    int _curNormalLevel = 0, _curHighLevel = HeroRules::NoHighTalent;
};

class ShrinePropertityData : public BasePropertity {
    void GetData() override;
    int _curLevel = 0, _curGrade = HeroRules::NoShrineGrade;
};

class EquipPropertityData : public BasePropertity {
    void GetData() override;
};

class EquipSuitPropertityData : public BasePropertity {
    void GetData() override;
};

/// The pets in the battle slots.
class PetPropertityData : public BasePropertity {
public:
    AttrValues CurAttrs;
    int TryGetCurAttrValue(PropertityType type) const;
    void ChangePetsData(const std::vector<std::shared_ptr<PetData>>& petDatas);

private:
    void GetData() override;
};

} // namespace Morvell
