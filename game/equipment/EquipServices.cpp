// Owning and wearing.

#include "game/activities/tasks/TaskService.h"
#include "game/equipment/EquipServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/EquipRequests.h"

#include <algorithm>
#include <array>

namespace Morvell {

namespace {
/// A low piece has come or gone: "merge all" may have something else to do.
void AnnounceIfLow(const Equip& equip) {
    // The limit is exclusive: a piece whose quality equals LowQualityEnd raises no event.
    if (equip.QualityIndex() < EquipRules::LowQualityEnd) EventServices::Broadcast(CustomEventType::RefreshEquipAdvHit);
}

/// The least qualities or levels that the tasks of a type ask for.
std::set<int> CodesOfTasks(TaskType type) {
    // Several tasks may ask for the same code; the set keeps it once, so callers report each
    // threshold a single time.
    std::set<int> codes;
    for (const TaskConfig* task : ConfigService::GetAll<TaskConfig>())
        if (task->Type == type) codes.insert(task->Code);
    return codes;
}
} // namespace

EquipServices::EquipServices() {
    // Makes a slot for each part at once, empty but with its sign. Later code uses EquipGear.at,
    // which would throw for a part without a slot.
    for (int index = 0; index < EquipRules::PartCount; ++index) {
        const auto part = static_cast<EquipPart>(index);
        EquipGear[part].PartIcon = GetDefaultPartIcon(part);
    }
}

// --- what is owned ---

void EquipServices::RefreshEquipData() {
    // All groups and both sets of merging are emptied together, since they refer to the same
    // pieces; one left over would still name pieces of the former data.
    AllEquips.clear();
    EquipPartGroups.clear();
    EquipIdGroups.clear();
    CanAdvanceEquipments.clear();
    CanFastAdvanceEquipments.clear();
    // A record that the tables lack throws before Keep is reached, so it enters none of the
    // collections.
    for (const auto& record : Player().SaveEquips) Guarded([&] { Keep(std::make_shared<Morvell::Equip>(record)); });
    const auto& worn = Player().PlayerEquipGear;
    // Runs after the pieces are made, because the slots point to these very objects. An identity
    // without a piece leaves its slot empty.
    for (auto& [part, slot] : EquipGear) slot.Equip = worn.contains(part) ? GetEquip(worn.at(part)) : nullptr;
}

// The list and the two groups must hold the same pieces. RemoveEquip is the counterpart and takes
// a piece out of all three.
void EquipServices::Keep(const EquipPtr& equip) {
    AllEquips.push_back(equip);
    EquipPartGroups.AddItem(equip->Config->Part, equip);
    EquipIdGroups.AddItem(equip->Config->Id, equip);
}

void EquipServices::AddEquip(const std::shared_ptr<EquipSaveData>& saveData, bool isTrack) {
    const auto equip = std::make_shared<Morvell::Equip>(saveData);
    // The piece is in the lists and in the player's records before the events go out, so a
    // listener that reads them finds it.
    Keep(equip);
    Player().AddEquip(saveData);
    EventServices::Broadcast(CustomEventType::RefreshAllEquips);
    AnnounceIfLow(*equip);
    TaskService::Instance().AddTaskValue(TaskType::GetGradeEquip, equip->QualityIndex(), 1);
    TrackCustom::self_equipment(equip->Config->Id, equip->Level());
    if (isTrack) TrackCustom::TrackEquipGet(equip->Config->Id, 1, *equip);
}

void EquipServices::AddEquip(std::int64_t identify, int configId, int equipQuality, int level) {
    // Pieces that come this way are always tracked as gained; callers of the other overload
    // choose.
    AddEquip(std::make_shared<EquipSaveData>(identify, configId, level, equipQuality), true);
}

// Takes the pointer by value on purpose: a reference into AllEquips would change or dangle during
// the erase, and the piece is still needed for the groups and the tracking.
void EquipServices::RemoveEquip(EquipPtr equip) {
    std::erase(AllEquips, equip);
    EquipPartGroups.RemoveItem(equip->Config->Part, equip);
    EquipIdGroups.RemoveItem(equip->Config->Id, equip);
    Player().RemoveEquip(equip->SaveData);
    TrackCustom::TrackEquipCost(equip->Config->Id, 1, *equip);
}

EquipPtr EquipServices::GetEquip(std::int64_t identify) const {
    // Searches the whole list from the front, so the cost grows with the number of pieces.
    const auto found = std::ranges::find(AllEquips, identify, &Morvell::Equip::Identify);
    return found == AllEquips.end() ? nullptr : *found;
}

EquipPtr EquipServices::NeedEquip(std::int64_t identify) const {
    EquipPtr equip = GetEquip(identify);
    if (!equip) throw Error("the player has no piece " + std::to_string(identify));
    return equip;
}

void EquipServices::GetAllEquipOutEquipped(Pieces& resultEquips) const {
    for (const EquipPtr& equip : AllEquips)
        if (!IsEquipped(*equip)) resultEquips.push_back(equip);
}

// --- what is worn ---

void EquipServices::Equip(const EquipPtr& equip, Action onComplete) {
    ServerHelper::wearEquip(equip->Identify(), [this, equip, onComplete] {
        const EquipPart part = equip->Config->Part;
        // The slot and the player's record are both set before RefreshIfWorn, which asks the
        // record whether the piece is worn and would otherwise do nothing.
        EquipGear.at(part).Equip = equip;
        Player().Equipment(part, equip->Identify());
        RefreshIfWorn(*equip);
        EventServices::Broadcast(CustomEventType::ChangeEquipped, part, equip->Config->Id);
        EventServices::Broadcast(CustomEventType::RefreshAllEquips);
        AnnounceIfLow(*equip);
        if (onComplete) onComplete();
        CheckDressEquipTask(*equip);
        TrackCustom::TrackEquipUse(*equip);
    });
}

void EquipServices::Unload(EquipPart part, Action onComplete) {
    const EquipPtr equip = HaveEquipped(part);
    // With nothing to take off, no request is sent and `onComplete` does not run.
    if (!equip) {
        // Indexed by the value of EquipPart, so the names must stay in the order of that enum.
        static constexpr std::array Names = {"Weapon", "Ring", "Bracelet", "Cap", "Clothes", "Shoe"};
        return LogInfo("当前没有装备这个部位的部件{}", Names.at(static_cast<std::size_t>(part)));
    }
    ServerHelper::removeEquip(equip->Identify(), [this, part, equip, onComplete] {
        // RefreshIfWorn would be of no use here, as the piece is no longer worn by then. The
        // attributes are therefore marked and the slot's event raised directly.
        EquipGear.at(part).Equip = nullptr;
        Player().Unload(part);
        PropertityServices::Instance().SetChangeLabel(AddProType::Equip);
        EventServices::Broadcast(CustomEventType::RefreshEquipped, part, true);
        EventServices::Broadcast(CustomEventType::RefreshAllEquips);
        // The 0 stands for an empty slot, as in GetMyEquipId.
        EventServices::Broadcast(CustomEventType::ChangeEquipped, part, 0);
        AnnounceIfLow(*equip);
        if (onComplete) onComplete();
    });
}

void EquipServices::SyncEquipSuitInfo(const ServerHelper::sEquipP& info) {
    // Replaces the whole record, so nothing of the former suit remains; the attributes of the suit
    // carry a label apart from those of the pieces.
    EquipSuitInfo = {ConfigService::Get<EquipSuitConfig>(info.configId), info.configId, info.accomplish};
    PropertityServices::Instance().SetChangeLabel(AddProType::EquipSuit);
}

void EquipServices::RefreshIfWorn(const Morvell::Equip& equip) const {
    if (!IsEquipped(equip)) return;
    PropertityServices::Instance().SetChangeLabel(AddProType::Equip);
    EventServices::Broadcast(CustomEventType::RefreshEquipped, equip.Config->Part, true);
}

void EquipServices::CheckDressEquipTask(const Morvell::Equip& equip) const {
    // Only thresholds that this piece reaches are reported, each with the count of all worn pieces
    // that reach it. With codes 3 and 5 and a piece of quality 4, the 3 is reported and the 5
    // skipped, since this piece adds nothing to that count.
    for (const int quality : CodesOfTasks(TaskType::DressGradeEquip))
        if (equip.QualityIndex() >= quality)
            TaskService::Instance().CheckTaskMaxValue(TaskType::DressGradeEquip, quality, GetDressedEquipQualityNum(quality));
    for (const int level : CodesOfTasks(TaskType::AllDressedEquipLevel))
        if (equip.Level() >= level)
            TaskService::Instance().CheckTaskMaxValue(TaskType::AllDressedEquipLevel, level, GetDressedEquipLevelNum(level));
}

EquipPtr EquipServices::HaveEquipped(EquipPart part) const {
    // Uses find and not operator[], which cannot be called on a const map and would add a slot for
    // an unknown part.
    const auto slot = EquipGear.find(part);
    return slot == EquipGear.end() ? nullptr : slot->second.Equip;
}

EquipServices::Pieces EquipServices::GetMyEquipeds() const {
    Pieces worn;
    for (const auto& [part, slot] : EquipGear)
        if (slot.Equip) worn.push_back(slot.Equip);
    return worn;
}

int EquipServices::GetMyEquipId(EquipPart part) const {
    const EquipPtr equip = HaveEquipped(part);
    return equip ? equip->Config->Id : 0;
}

bool EquipServices::IsEquipped(const Morvell::Equip& equip) const {
    // Pieces made only to be shown share the identity NoIdentify, so they are ruled out before the
    // player's record is asked.
    return equip.Identify() != NoIdentify && Player().IsEquipedEquip(equip.Config->Part, equip.Identify());
}

bool EquipServices::IsEquipped(std::int64_t identify) const {
    // Goes by the slots of EquipGear, whereas the overload above goes by the player's record; a
    // change of what is worn must set both.
    return std::ranges::count(GetMyEquipeds(), identify, &Morvell::Equip::Identify) > 0;
}

int EquipServices::GetDressedEquipQualityNum(int quality) const {
    const auto isEnough = [&](const EquipPtr& equip) { return equip->QualityIndex() >= quality; };
    return static_cast<int>(std::ranges::count_if(GetMyEquipeds(), isEnough));
}

int EquipServices::GetDressedEquipLevelNum(int equipLevel) const {
    const auto isEnough = [&](const EquipPtr& equip) { return equip->Level() >= equipLevel; };
    return static_cast<int>(std::ranges::count_if(GetMyEquipeds(), isEnough));
}

int EquipServices::GetDressedEquipMinLevel() const {
    const Pieces worn = GetMyEquipeds();
    // The minimum of an empty range is undefined, hence the test before it.
    return worn.empty() ? 0 : std::ranges::min(worn, {}, &Morvell::Equip::Level)->Level();
}

bool EquipServices::IsBetter(const EquipPtr& playerEquip, const Morvell::Equip& equip) {
    const auto worth = [](const Morvell::Equip& piece) {
        // Compared from the left: the shown colour first, then the grade, and the exact quality
        // only when both are equal. A piece of shown quality 3 and grade 2 beats one of 3 and
        // grade 1 whatever their exact qualities. Levels play no part.
        return std::tuple(piece.QualityLevelConfig->ShowQuality, piece.Config->Grade, piece.QualityIndex());
    };
    // The comparison is strict, so a piece of equal worth is not better; an empty slot loses to
    // any piece.
    return !playerEquip || worth(equip) > worth(*playerEquip);
}

} // namespace Morvell
