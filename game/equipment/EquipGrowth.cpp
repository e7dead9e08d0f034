// Upgrading, resetting and merging.

#include "game/activities/tasks/TaskService.h"
#include "game/equipment/EquipServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/EquipRequests.h"

#include <algorithm>

namespace Morvell {

// --- levels ---

int EquipServices::GetEquipmentMaxLevel(const Morvell::Equip& equip) {
    return GetequipmentMaxLevel(equip, equip.QualityIndex());
}

// Only the grade is taken from the piece. The quality is the caller's, so the limit can also be
// asked for a quality that the piece does not have.
int EquipServices::GetequipmentMaxLevel(const Morvell::Equip& equip, int equipmentQuality) {
    return EquipRules::MaxLevel(equip.Config->Grade, equipmentQuality);
}

GoodsId EquipServices::PartToUpGradeMat(EquipPart part) { return EquipRules::UpgradeMaterial(part); }

std::vector<ItemData> EquipServices::GetAllEquipGradeMat() {
    std::vector<ItemData> held;
    for (int part = 0; part < EquipRules::PartCount; ++part) {
        const GoodsId material = PartToUpGradeMat(static_cast<EquipPart>(part));
        // Materials he has none of are left out, so the list may be empty.
        if (const int count = Player().GetItemNum(material); count > 0) held.emplace_back(material, count);
    }
    return held;
}

std::vector<ItemData> EquipServices::GetUpGradeCost(const Morvell::Equip& equip) {
    // The row is that of the present level: a piece at level 7 pays what row 7 asks in order to
    // reach 8. A missing row and a piece at its limit both give an empty list, which callers must
    // read as "cannot be raised", not as "free".
    const auto* price = ConfigService::Get<EquipGradeConfig>(equip.Level());
    if (!price || equip.Level() >= GetEquipmentMaxLevel(equip)) return {};
    return {{PartToUpGradeMat(equip.Config->Part), price->NeedMat}, {GoodsId::Gold, price->NeedCoin}};
}

bool EquipServices::CanUpGrade(const Morvell::Equip& equip) {
    const std::vector<ItemData> costs = GetUpGradeCost(equip);
    // all_of is true for an empty list, so without the first test a piece at its highest level
    // would count as one that can be raised.
    return !costs.empty() &&
           std::ranges::all_of(costs, [](const ItemData& cost) { return Player().HaveItemNum(cost.Id, cost.Num); });
}

bool EquipServices::CurEquipGearCanUpGrade() const {
    return std::ranges::any_of(GetMyEquipeds(), [](const EquipPtr& equip) { return CanUpGrade(*equip); });
}

void EquipServices::UpGrade(const EquipPtr& equip, OnPiece onComplete) {
    ServerHelper::gradeEquip(equip->Identify(),
                             [this, onComplete](const EquipPtr& raised) { AfterUpGrade(raised, onComplete); });
}

void EquipServices::FastUpGrade(const EquipPtr& equip, OnPiece onComplete) {
    ServerHelper::oneKeyGradeEquip(equip->Identify(),
                                   [this, onComplete](const EquipPtr& raised) { AfterUpGrade(raised, onComplete); });
}

// Both kinds of upgrade end here, with the piece that the reply hands over. The worn slot and the
// lists are told before the caller's completion runs; the tasks and the tracking come after it.
void EquipServices::AfterUpGrade(const EquipPtr& equip, const OnPiece& onComplete) const {
    if (IsEquipped(*equip)) CheckDressEquipTask(*equip);
    RefreshIfWorn(*equip);
    EventServices::Broadcast(CustomEventType::RefreshAllEquips);
    if (onComplete) onComplete(equip);
    TaskService::Instance().CheckTaskMaxValue(TaskType::EquipUpgrade, 0, equip->Level());
    // Adds one for each reply, so a fast upgrade over several levels counts once here, while the
    // line above reports the level that was reached.
    TaskService::Instance().AddTaskValue(TaskType::UpgradeEquip, 0, 1);
    TrackCustom::self_equipment(equip->Config->Id, equip->Level());
}

std::vector<ItemData> EquipServices::GetRetrogressData(const Morvell::Equip& equip) {
    // Nothing has been paid for a piece at level 1, so the list is empty rather than two zeros.
    if (equip.Level() <= 1) return {};
    const EquipRules::LevelCost paid = EquipRules::CostOfReaching(equip.Level());
    return {{GoodsId::Gold, paid.Gold}, {PartToUpGradeMat(equip.Config->Part), paid.Material}};
}

std::vector<ItemData> EquipServices::GetRetrogressData(const Pieces& consumeEquip) {
    // Gold is entered at 0 beforehand so that it stays first and is present even when no piece
    // returns anything. Refunds of 100 gold with 3 of a material and 50 gold with 2 of the same
    // one give 150 gold and 5 of it; another material gets an entry of its own at the end.
    std::vector<ItemData> sums{{GoodsId::Gold, 0}};
    for (const EquipPtr& equip : consumeEquip)
        for (const ItemData& refund : GetRetrogressData(*equip)) {
            const auto sum = std::ranges::find(sums, refund.Id, &ItemData::Id);
            if (sum == sums.end()) sums.push_back(refund);
            else sum->Num += refund.Num;
        }
    return sums;
}

void EquipServices::Retrogress(const EquipPtr& equip, Action onComplete) {
    // The reply brings no piece, so the lambda holds the pointer and keeps the piece alive until
    // then.
    ServerHelper::resetEquip(equip->Identify(), [this, equip, onComplete] {
        RefreshIfWorn(*equip);
        EventServices::Broadcast(CustomEventType::RefreshAllEquips);
        if (onComplete) onComplete();
    });
}

// --- merging ---

bool EquipServices::IsAdvEquipMat(const Morvell::Equip& advEquip, const Morvell::Equip& matEquip) const {
    // A piece is never its own material, and a worn one is never used up. Only then do the table's
    // rules for the target's quality decide.
    return advEquip.Identify() != matEquip.Identify() && !IsEquipped(matEquip) &&
           EquipRules::IsMaterial(*advEquip.QualityConfig, *advEquip.Config,
                                  {matEquip.Config, matEquip.QualityIndex()});
}

// A red dot asks this three times a second, so pieces are counted by kind and never compared in pairs.
void EquipServices::ReflushAllCanAdvanceEquipments() {
    // Pieces with the same row and quality obey the same merging rule, so the rule is tested once
    // for each pair of kinds. Unworn counts those that may be used up; Pieces also holds the worn
    // one, which may still be raised.
    struct Kind {
        int Unworn = 0;
        std::vector<const Morvell::Equip*> Pieces;
    };
    // Both sets are filled from nothing, so pieces that were used up or have lost their materials
    // drop out.
    CanAdvanceEquipments.clear();
    CanFastAdvanceEquipments.clear();
    for (const auto& [part, group] : EquipPartGroups) {
        const EquipPtr worn = HaveEquipped(part);
        std::map<std::pair<int, int>, Kind> kinds; // by row and quality
        for (const EquipPtr& equip : group) {
            Kind& kind = kinds[{equip->Config->Id, equip->QualityIndex()}];
            kind.Pieces.push_back(equip.get());
            // With an empty slot `worn` is null and differs from each piece, so all of them count
            // as unworn.
            kind.Unworn += equip != worn;
        }
        for (const auto& [key, kind] : kinds) {
            const Morvell::Equip& sample = *kind.Pieces.front();
            const EquipQualityConfig& rule = *sample.QualityConfig;
            if (!EquipRules::CanAdvance(rule)) continue;
            std::int64_t materials = 0;
            // Stones that may replace pieces count one for one, together with the fitting pieces
            // added below.
            for (const int stone : rule.ComposeReplaceItem) materials += Player().GetItemNum(stone);
            for (const auto& [otherKey, other] : kinds)
                if (EquipRules::IsMaterial(rule, *sample.Config, {other.Pieces.front()->Config, otherKey.second}))
                    materials += other.Unworn;
            // The sum above includes the piece itself when its own kind is a material and it is
            // unworn. It cannot feed itself, so one is taken off below. With ComposeNum 2, no
            // stones and two unworn pieces beside a worn one of the same kind, the worn piece has
            // 2 and can be raised, while each unworn one has 2 - 1 = 1 and cannot.
            const bool countsItself = EquipRules::IsMaterial(rule, *sample.Config, {sample.Config, key.second});
            for (const Morvell::Equip* equip : kind.Pieces) {
                const bool isWorn = equip == worn.get();
                if (materials - (countsItself && !isWorn) < rule.ComposeNum) continue;
                CanAdvanceEquipments.insert(equip->Identify());
                // The set for "merge all" is always a part of the first one, because this line is
                // reached only by pieces with enough materials. LowQualityEnd itself is no longer
                // low.
                if (!isWorn && key.second < EquipRules::LowQualityEnd)
                    CanFastAdvanceEquipments.insert(equip->Identify());
            }
        }
    }
}

void EquipServices::Advance(const EquipPtr& advanceEquip, const Pieces& consumeEquips,
                            const std::map<int, int>& consumeItem,
                            std::function<void(const EquipPtr&, Change, Change)> onComplete) {
    std::vector<std::int64_t> used;
    // Only identities are sent. Nothing is taken out of the lists here before the reply.
    for (const EquipPtr& equip : consumeEquips) used.push_back(equip->Identify());
    // The raised piece may be the worn one, so its higher quality can advance the tasks about
    // dress, and the hero's attributes must be worked out again.
    const auto done = [this, onComplete](const EquipPtr& raised, Change property, Change quality) {
        if (IsEquipped(*raised)) CheckDressEquipTask(*raised);
        RefreshIfWorn(*raised);
        EventServices::Broadcast(CustomEventType::RefreshAllEquips);
        if (onComplete) onComplete(raised, property, quality);
    };
    ServerHelper::compoundEquip(advanceEquip->Identify(), std::move(used), consumeItem, done);
}

void EquipServices::QuickAdvance(std::function<void(const Pieces&)> onComplete) {
    // The reply may cover many pieces, so the lists are told once for all of them and not once for
    // each.
    ServerHelper::oneKeyCompoundEquip([onComplete](const Pieces& raised) {
        EventServices::Broadcast(CustomEventType::RefreshAllEquips);
        EventServices::Broadcast(CustomEventType::RefreshEquipAdvHit);
        if (onComplete) onComplete(raised);
    });
}

} // namespace Morvell
