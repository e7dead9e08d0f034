#pragma once
// The buffs of one hero, pet, monster, ball or pick-up: each id once, listed by the moment at which it fires.
//
// Effects may add, remove and fire buffs of any container, also of the one that is firing, and may end its owner. So
// an object keeps ONE container for as long as it exists, and calls ClearBuff and Init between its lives.

#include "game/battle/BattleInterfaces.h"
#include "game/battle/buffs/BuffSaveData.h"
#include "game/battle/hero/DeBuffState.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class BuffState {
public:
    BuffState();
    ~BuffState();

    GobjBase* Owner = nullptr; ///< owns the container
    Morvell::DeBuffState DeBuffState;

    /// Binds it to its owner, with fresh debuffs.
    void Init(GobjBase* obj);

    /// Adds the buff or applies it again. None when the owner is inactive or the id has no row. A buff whose Timer is
    /// 0 has acted and is gone again; firing it does nothing.
    BuffBase* AddBuff(int id, IEffectOwner* source);
    /// Gives a hero a saved buff back: with this count, and with these rounds when `setRoundCount`.
    BuffBase* AddBuff(int id, int curCount, int roundCount, IEffectOwner* source, bool setRoundCount);
    /// Gives a saved buff of the life cycle Rounds back with its stacks; others, and those held, are left alone.
    void AddSavedBuff(const BuffSaveData& saveData, IEffectOwner* source);
    /// Replaces the buff `origin`, if it is held, by `transfer` from the same source.
    void BuffTransfer(int origin, int transfer);

    /// Ends the buff and gives it back to its pool. Nothing when it is none or not held here.
    void RemoveBuff(BuffBase* buff);
    void BuffRecycle(BuffBase* buff) { RemoveBuff(buff); }
    /// Ends all buffs and debuffs.
    void ClearBuff();

    /// Fires the buffs of a moment, the youngest first. True when it has any, whether or not they passed.
    bool TriBuffEffect(EffectTriType type);
    /// Fires one buff; false when it is not held.
    bool TriSomeBuff(int buffID);
    /// Whether all buffs of a moment would pass. Nothing fires, but counting conditions advance.
    bool FakeTriCondition(EffectTriType type);

    /// One round: fires the moment CheckBuff, counts buffs and debuffs down and ends those that ran out.
    void CheckAllBuffs();
    /// Counts one buff down out of turn.
    void CheckSomeBuff(int id);

    /// The held buff of this id, or none.
    BuffBase* GetBuff(int id) const;
    bool HaveBuff(int id) const { return GetBuff(id) != nullptr; }
    bool HaveBuff() const { return !_allBuffs.empty(); }
    bool HaveDebuff() const;
    bool HaveSomeTypeBuff(EffectTriType type) const { return !GetSomeBuff(type).empty(); }
    bool IsMaxCount(int buffId) const;
    /// The live list of a moment, oldest first; may be empty.
    const std::vector<BuffBase*>& GetSomeBuff(EffectTriType type) const;
    /// All buffs in the order in which they first came.
    std::vector<BuffBase*> GetAllBuff() const;
    /// All buffs in the order of their last application.
    const std::vector<BuffBase*>& BuffSortList() const { return _buffSortList; }

    /// Raises the factor of the next damage that the owner takes.
    void AddDamageAddition(float value);
    /// That factor; it is 1 again afterwards.
    float GetDamageAddition();

private:
    BuffBase* AddNewBuff(int id, IEffectOwner* source);

    std::vector<std::unique_ptr<BuffBase>> _allBuffs;
    std::map<EffectTriType, std::vector<BuffBase*>> _triTypeBuffs; ///< a list stays once it is made
    std::vector<BuffBase*> _buffSortList;
};

} // namespace Morvell
