#pragma once
// The six sources of the hero's attributes. Each reads its inputs when it is made, and again after it was marked.

#include "game/battle/attributes/PropertityServices.h"

namespace Morvell {

class Equip;
class PetData;

class BasePropertity {
public:
    std::map<int, int> Addition;   ///< by attribute id
    std::vector<int> PassiveSkill; ///< buffs
    bool IsChanged = true;         ///< its inputs are to be read again
    bool IsCalculated = false;     ///< what it holds is in the merged set

    virtual ~BasePropertity() = default;
    void ChangeLabel() { IsChanged = true; }
    /// Reads its inputs when they have changed, and says whether they had.
    bool CalculData();
    int TryGetAddition(int type) const;

protected:
    virtual void GetData() = 0;
    void ClearData();
};

/// The hero in use, and his skin.
class BaseHeroPropertityData : public BasePropertity {
    void GetData() override;
};

/// Two tracks of rows, of which each counts once: what was learned is never taken away.
class TalentPropertityData : public BasePropertity {
protected:
    /// Adds the rows after `current` up to `next`.
    template <class Row>
    void Climb(int& current, int next, bool (*isPassive)(const Row&));

private:
    void GetData() override;
    int _curNormalLevel = 0, _curHighLevel = 1000;
};

class ShrinePropertityData : public TalentPropertityData {
    void GetData() override;
    int _curLevel = 0, _curGrade = 2001;
};

class EquipPropertityData : public BasePropertity {
    void GetData() override;
    void CalculateAddition(const Equip& equip);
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
