// Equipment is worn, upgraded, merged and taken apart, by the rules of game/config/EquipRules.h.

#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/net/records/EquipRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"

#include <set>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
/// The reference lasts until a piece is given or taken.
Equip4& OwnedEquip(Visit& visit, std::int64_t id) {
    const auto found = std::ranges::find(visit.Me.Equips, id, &Equip4::id);
    // An unknown id has to end the request here, since the next line dereferences the iterator.
    Require(found != visit.Me.Equips.end(), "he has no such piece");
    return *found;
}

const EquipConfig& KindOfEquip(const Equip4& piece) { return RowOf<EquipConfig>(piece.configId); }

// The row goes by the quality at the time of the call. DecomposeEquip and CompoundEquip change
// qualityId later and go on reading the old quality's row through this reference.
const EquipQualityConfig& RuleOfEquip(const Equip4& piece) {
    const EquipConfig& kind = KindOfEquip(piece);
    return RowOf<EquipQualityConfig>(EquipRules::QualityRowId(kind.Grade, kind.Part, piece.qualityId));
}

int MaterialOfEquip(const Equip4& piece) {
    return static_cast<int>(EquipRules::UpgradeMaterial(KindOfEquip(piece).Part));
}

// --- wearing ---

sEquipP WornSuit(const Visit& visit) {
    // Goes through the owned pieces, not the slots, so a slot whose id matches no owned piece adds
    // nothing. A piece without a config row is left out.
    std::vector<EquipRules::Piece> worn;
    for (const Equip4& piece : visit.Me.Equips)
        if (Has(visit.Me.WearEquips, piece.id))
            if (const auto* kind = ConfigService::Get<EquipConfig>(piece.configId))
                worn.push_back({kind, piece.qualityId});
    const EquipRules::Suit suit = EquipRules::SuitOf(worn);
    return {suit.Step, suit.IsComplete};
}

std::int64_t& SlotOfEquip(Visit& visit, std::int64_t id) {
    return visit.Me.WearEquips.at(static_cast<std::size_t>(KindOfEquip(OwnedEquip(visit, id)).Part));
}

WearEquip_RecvData WearEquip(Visit& visit, const WearEquip_SendData& send) {
    const std::int64_t before = std::exchange(SlotOfEquip(visit, send.equipId), send.equipId);
    return {send.equipId, before, WornSuit(visit)};
}

RemoveEquip_RecvData RemoveEquip(Visit& visit, const RemoveEquip_SendData& send) {
    std::int64_t& slot = SlotOfEquip(visit, send.removeEquipId);
    // The slot was found by part, so it may hold another piece of that part. Without this check, a
    // request for an unworn piece would take off the worn one.
    Require(slot == send.removeEquipId, "this piece is not worn");
    slot = 0;
    return {send.removeEquipId, WornSuit(visit)};
}

// --- levels ---

/// None at the highest level.
const EquipGradeConfig* NextEquipLevel(const Equip4& piece) {
    if (piece.level >= EquipRules::MaxLevel(KindOfEquip(piece).Grade, piece.qualityId)) return nullptr;
    // The row of the present level holds the price of leaving it: row 3 pays for going from 3 to
    // 4. A missing row gives null too, which callers take for the highest level.
    return ConfigService::Get<EquipGradeConfig>(piece.level);
}

void RaiseEquipLevel(Visit& visit, Equip4& piece) {
    const EquipGradeConfig* price = NextEquipLevel(piece);
    Require(price, "this piece is at its highest level");
    visit.Pay({static_cast<int>(GoodsId::Gold), price->NeedCoin});
    visit.Pay({MaterialOfEquip(piece), price->NeedMat});
    ++piece.level;
}

void RefundEquipLevels(Visit& visit, Equip4& piece) {
    const EquipRules::LevelCost paid = EquipRules::CostOfReaching(std::exchange(piece.level, 1));
    visit.Give({static_cast<int>(GoodsId::Gold), paid.Gold});
    visit.Give({MaterialOfEquip(piece), paid.Material});
}

GradeEquip_RecvData GradeEquip(Visit& visit, const OneEquip_SendData& send) {
    Equip4& piece = OwnedEquip(visit, send.equipId);
    RaiseEquipLevel(visit, piece);
    return {visit.Totals(), piece.id, piece.level};
}

oneKeyGradeEquip_RecvData OneKeyGradeEquip(Visit& visit, const oneKeyGradeEquip_SendData& send) {
    Equip4& piece = OwnedEquip(visit, send.equipId);
    const auto canPay = [&](const EquipGradeConfig* price) {
        return price && visit.Count(GoodsId::Gold) >= price->NeedCoin &&
               visit.Count(MaterialOfEquip(piece)) >= price->NeedMat;
    };
    // The first raise is tried unasked, so a piece at its highest level is refused instead of
    // answered unchanged. With 350 gold, enough material and prices of 100, 200 and 300, two
    // levels are bought and 50 gold stays.
    do RaiseEquipLevel(visit, piece);
    while (canPay(NextEquipLevel(piece)));
    return {visit.Totals(), piece.id, piece.level};
}

ResetEquip_RecvData ResetEquip(Visit& visit, const ResetEquip_SendData& send) {
    Equip4& piece = OwnedEquip(visit, send.equipId);
    Require(piece.level > 1, "this piece is at its first level");
    RefundEquipLevels(visit, piece);
    return {{visit.Totals(), piece.id, piece.level}, piece.qualityId};
}

// --- qualities ---

decomposeEquip_RecvData DecomposeEquip(Visit& visit, const decomposeEquip_SendData& send) {
    Equip4& piece = OwnedEquip(visit, send.equipId);
    const EquipQualityConfig& rule = RuleOfEquip(piece);
    Require(EquipRules::CanDecompose(rule, piece.qualityId), "this quality cannot be lowered");
    // Paid before the refund, so the gold and material that come back cannot cover the cost.
    for (const std::string& cost : rule.EquipDecomposeCost) visit.Pay(Price(cost));
    RefundEquipLevels(visit, piece);
    piece.qualityId = rule.LowSelfQuality;
    // If an award is a piece, giving it can move the list that the piece reference points into. So
    // this comes last, and the reply is built from send and rule instead.
    for (const std::string& text : rule.EquipDecomposeItem) visit.Give(Award(text, '_'));
    return {{{visit.Totals(), send.equipId, 1}, rule.LowSelfQuality}, WornSuit(visit)};
}

CompoundEqup_RecvData CompoundEquip(Visit& visit, const CompoundEqup_SendData& send) {
    Equip4& target = OwnedEquip(visit, send.compoundEquip);
    const EquipQualityConfig& rule = RuleOfEquip(target);
    Require(EquipRules::CanAdvance(rule), "this piece cannot advance");

    std::int64_t count = std::ssize(send.consumeEquipIds);
    for (const Item2& stones : send.needitems) {
        Require(stones.count > 0 && Has(rule.ComposeReplaceItem, stones.configId), "this stone does not fit");
        visit.Pay({stones.configId, stones.count});
        count += stones.count;
    }
    // Pieces and stones must add up to exactly ComposeNum: if that is 3, two pieces and one stone
    // will do, while two or four in all are refused.
    Require(count == rule.ComposeNum, "the number of materials is wrong");

    // The count alone would let one piece named three times pass for three, so each id is noted
    // here and a second insert fails.
    std::set<std::int64_t> used;
    for (const std::int64_t id : send.consumeEquipIds) {
        Equip4& material = OwnedEquip(visit, id);
        Require(id != target.id && used.insert(id).second, "a piece is named twice");
        // Erasing a worn piece would leave its id behind in the slot.
        Require(!Has(visit.Me.WearEquips, id), "a worn piece is no material");
        Require(EquipRules::IsMaterial(rule, KindOfEquip(target), {&KindOfEquip(material), material.qualityId}),
                "this piece does not fit");
        RefundEquipLevels(visit, material);
    }
    target.qualityId = rule.EquipComposeQuality;
    // Copied now, because erase_if shifts the list and the target reference may then name another
    // piece. The erasing waits for the end of the loop for the same reason.
    const Equip4 raised = target;
    std::erase_if(visit.Me.Equips, [&](const Equip4& piece) { return used.contains(piece.id); });
    return {visit.Totals(), raised, WornSuit(visit)};
}

/// An unworn piece while all are merged.
struct SpareEquip {
    // Points into Me.Equips, so no piece may be added or erased while it is in use. Used pieces
    // are only marked, and OneKeyCompoundEquip erases them at the end.
    Equip4* Piece;
    const EquipConfig* Kind;
    bool IsRaised = false, IsUsed = false;
};

/// Takes its materials from the end of `spares`, if there are enough.
void TryMergeSpare(Visit& visit, SpareEquip& target, std::vector<SpareEquip>& spares, bool withStones) {
    const EquipQualityConfig& rule = RuleOfEquip(*target.Piece);
    if (target.IsUsed || !EquipRules::CanAdvance(rule)) return;

    std::vector<SpareEquip*> materials;
    int missing = rule.ComposeNum;
    // The list is sorted from high to low levels, so the back holds the lowest. The target must be
    // an element of this same list, as it is told apart by its address.
    for (auto spare = spares.rbegin(); spare != spares.rend() && missing > 0; ++spare) {
        if (spare->IsUsed || &*spare == &target) continue;
        if (!EquipRules::IsMaterial(rule, *target.Kind, {spare->Kind, spare->Piece->qualityId})) continue;
        materials.push_back(&*spare);
        --missing;
    }
    std::vector<Amount> stones;
    if (withStones)
        for (const int stone : rule.ComposeReplaceItem) {
            const int count = std::min(missing, visit.Count(stone));
            stones.push_back({stone, count});
            missing -= count;
        }
    // Up to here nothing was paid or marked, so a try that falls short changes nothing.
    if (missing > 0) return;

    for (const Amount& price : stones) visit.Pay(price);
    for (SpareEquip* material : materials) {
        if (material->Piece->level > 1) RefundEquipLevels(visit, *material->Piece);
        material->IsUsed = true;
    }
    target.Piece->qualityId = rule.EquipComposeQuality;
    target.IsRaised = true;
}

/// Merges until no low piece can. The highest levels are raised and the lowest used up; stones only fill what pieces
/// cannot.
oneKeyCompoundEquip_RecvData OneKeyCompoundEquip(Visit& visit, const Account_SendData&) {
    // Grouped by part, so materials are sought only within the target's part. Worn pieces stay out
    // and are neither raised nor used up.
    std::map<EquipPart, std::vector<SpareEquip>> parts;
    for (Equip4& piece : visit.Me.Equips) {
        const EquipConfig& kind = KindOfEquip(piece);
        if (!Has(visit.Me.WearEquips, piece.id)) parts[kind.Part].push_back({&piece, &kind});
    }
    std::vector<Equip4> raised;
    std::set<std::int64_t> used;
    for (auto& [part, spares] : parts) {
        std::ranges::stable_sort(spares, std::greater(), [](const SpareEquip& spare) { return spare.Piece->level; });
        // Merges without stones all come first. Qualities run upward so that a raised piece can
        // merge again in the same pass: if each merge needs two materials and adds one quality,
        // nine pieces of quality 0 become three of quality 1 and then one of 2.
        for (const bool withStones : {false, true})
            for (int quality = 0; quality < EquipRules::LowQualityEnd; ++quality)
                for (SpareEquip& spare : spares)
                    if (spare.Piece->qualityId == quality) TryMergeSpare(visit, spare, spares, withStones);
        for (const SpareEquip& spare : spares) {
            // A piece that was raised and later used up, like two of the three in such a chain, is
            // reported only as used.
            if (spare.IsUsed) used.insert(spare.Piece->id);
            else if (spare.IsRaised) raised.push_back(*spare.Piece);
        }
    }
    // This makes the Piece pointers invalid, which is why raised holds copies.
    std::erase_if(visit.Me.Equips, [&](const Equip4& piece) { return used.contains(piece.id); });
    oneKeyCompoundEquip_RecvData reply{visit.Totals(), {used.begin(), used.end()}, WornSuit(visit)};
    reply.changeEquips = std::move(raised);
    return reply;
}
} // namespace

void AddEquipmentRequests(Requests& requests) {
    requests.Add("wearEquip", WearEquip);
    requests.Add("removeEquip", RemoveEquip);
    requests.Add("gradeEquip", GradeEquip);
    requests.Add("oneKeyGradeEquip", OneKeyGradeEquip);
    requests.Add("resetEquip", ResetEquip);
    requests.Add("decomposeEquip", DecomposeEquip);
    requests.Add("compoundEquip", CompoundEquip);
    requests.Add("oneKeyCompoundEquip", OneKeyCompoundEquip);
    // Worked out anew for each snapshot; auto fits any reply that has an sEquipP field.
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.sEquipP = WornSuit(visit); });
}

} // namespace Morvell::Server
