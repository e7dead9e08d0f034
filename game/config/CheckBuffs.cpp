/*
 * Goes through the rows of buffs and reports numbers that don't fit together or that name no row
 * of the table they should point to. CheckBuffs makes a short-lived BuffChecker for each row; its
 * Check tests the row's own counts first, then the condition, then each effect by its kind. Faults
 * go to the report callback one by one and the run goes on, so one pass can show several faults of
 * a row. The tables that are pointed to must be loaded too, or their ids count as missing.
 */
#include "game/config/CheckBuffs.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"

#include <fmt/format.h>

#include <cstdlib>

namespace Morvell {
namespace {

class BuffChecker {
public:
    // Keeps references to both arguments, so the checker must not outlive them. It is used within
    // the one statement that creates it.
    BuffChecker(const BuffConfig& buff, const TableReport& report) : _buff(buff), _report(report) {}

    void Check() const {
        if (_buff.Timer == 0 && _buff.SkillTriType != EffectTriType::Promptly)
            Fault("Timer", "with 0 the buff is gone before its moment comes; -1 keeps it");
        // A buff with TriCount 3 and MaxCount 2 is reported; equal numbers pass.
        if (_buff.TriCount < 1 || _buff.MaxCount < _buff.TriCount) Fault("TriCount", "must be from 1 to MaxCount");
        CheckCondition();
        // The loop below reads all three lists with the same index. The two returns after this
        // line keep it from reading past the end of a shorter list.
        const std::size_t effects = _buff.TriEffectId.size();
        if (_buff.EffectType.size() != effects) return Fault("EffectType", "needs one number for each effect");
        if (_buff.EffectValue.size() != effects) return Fault("EffectValue", "needs one number for each effect");
        if (_buff.LifeCycle == LifeCycle::CountMaxRemove && effects > 1)
            Fault("TriEffectId", "this life cycle fires only its first effect");
        // An effect id without a row is passed over here, since its kind, and so the meaning of
        // its numbers, is unknown.
        for (std::size_t i = 0; i < effects; ++i)
            if (const auto* effect = ConfigService::TryGet<EffectConfig>(_buff.TriEffectId[i]))
                CheckEffect(effect->FuncType, _buff.EffectType[i], _buff.EffectValue[i]);
    }

private:
    // Only conditions whose value is an id are looked up. Buffs may be given with a minus sign,
    // which is dropped; the id of a ball is taken as it stands.
    void CheckCondition() const {
        using enum TriCondition;
        switch (_buff.TriCondition) {
        case HaveSomeBuff: case TargetHaveSomeBuff: case OwnerHaveSomeBuff: case BuffIsMaxCount:
            return Need<BuffConfig>("ConditionValue", std::abs(_buff.ConditionValue));
        case CheckBallId: return Need<BallConfig>("ConditionValue", _buff.ConditionValue);
        default: return;
        }
    }

    void CheckEffect(EffectFuncType kind, int type, int value) const {
        using enum EffectFuncType;
        // The kind tells which column holds an id and of which table. Kinds that aren't listed
        // pass without a test.
        switch (kind) {
        case ProficientElement: case HaveDeBuff: case SelectSkill:
            return Fault("TriEffectId", "names a kind that is no effect");
        case CopyBall: case ShootObj: case AddBall: case ChangeBall: case CreateBall: case AddBallToSelectSkill:
            // Zero and negative numbers are no ids of balls here and pass; BuffReach, for one,
            // reads -1 as any ball.
            if (type > 0) Need<BallConfig>("EffectType", type);
            return;
        // Both columns name buffs: EffectType is tested here, EffectValue by falling through.
        case AddPetBuffRandom: case IceShield: Need<BuffConfig>("EffectType", type); [[fallthrough]];
        case AddBuff: case TriBuff: case AddPetBuff: case RepeatPetSKill: case CheckAllPetBuff: case RemoveBuff:
            return Need<BuffConfig>("EffectValue", value);
        case AddSceneBuff:
            // A missing row and a row with another life cycle give the same fault; the null test
            // must come first.
            if (const auto* row = ConfigService::TryGet<BuffConfig>(value); !row || row->LifeCycle != LifeCycle::Scene)
                Fault("EffectValue", fmt::format("{} is no buff of the board", value));
            return;
        case AddBuffEffectRound: return Need<BuffConfig>("EffectType", type);
        case AddThunderTarget: return Need<ElementEffectConfig>("EffectType", type);
        case ElementEffect: case SkillElementEffect: case PetTriElementEffect:
            return Need<ElementEffectConfig>("EffectValue", value);
        case BuffTransfer: case PetBuffTransfer: return Need<BuffTransferConfig>("EffectValue", value);
        case CreateIceWall:
            if (type < 1 || type > 4) Fault("EffectType", "a wall of ice has 1 to 4 blocks");
            return;
        default: return;
        }
    }

    // Row picks both the table that is searched and the name in the message.
    template <class Row> void Need(const char* column, int id) const {
        if (!ConfigService::TryGet<Row>(id)) Fault(column, fmt::format("{} is no {}", id, RowName<Row>()));
    }

    void Fault(const char* column, std::string reason) const {
        _report({"BuffConfig", _buff.Line, column, std::move(reason)});
    }

    const BuffConfig& _buff;
    const TableReport& _report;
};

} // namespace

// Without the table of buffs there is nothing to judge, so the check ends without a report.
void CheckBuffs(const TableReport& report) {
    if (!ConfigService::GetCategory<BuffConfig>()) return;
    for (const BuffConfig* buff : ConfigService::GetAll<BuffConfig>()) BuffChecker(*buff, report).Check();
}

} // namespace Morvell
