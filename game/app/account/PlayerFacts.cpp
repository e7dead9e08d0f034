/*
 * Holds the account's identity and small stored values, and carries out the few changes that need
 * more than one write. Setting the account id also points the save helper at that account, so it
 * has to come before values of the account are used.
 */
#include "game/app/account/PlayerFacts.h"

#include "engine/base/Record.h"
#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/helpers/StringHelper.h"

namespace Morvell {

PlayerFacts::PlayerFacts()
    : LastLoadDataGameVersion(PlayerDataKey::LastLoadDataGameVersion, LocalDataType::System, ApplicationVersion),
      CurLevelShowSkillId(PlayerDataKey::CurLevelShowSkillId), PetSkillUseCount(PlayerDataKey::PetSkillUseCount),
      WarSoulSkillUseCount(PlayerDataKey::WarSoulSkillUseCount), ShowCollectIndex_0(PlayerDataKey::CollectIndex_0),
      PlayerAddLikeCount(PlayerDataKey::PlayerMaxAddLikeCount) {}
PlayerFacts::~PlayerFacts() = default;

void PlayerFacts::SetAccountId(std::int64_t accountId) {
    _accountId = accountId;
    DataSaveHelper::SetAccountId(accountId);
}

// With two notices, successive calls give index 0, 1, 2, 1, 2 and the notices first, second,
// first, second, first. So 0 appears only at the very first call.
std::string PlayerFacts::GetNextNotices(int& index) {
    index = -1;
    if (Notices.empty()) return "";
    const int count = static_cast<int>(Notices.size());
    index = ++_index;
    if (_index >= count) _index = 0;
    return Notices[_index];
}

void PlayerFacts::ChangeFrame(int frame) {
    CurrentFrame.SetValue(frame);
    Device::SetFrameRate(frame);
}

bool PlayerFacts::CheckVersion(const std::string& oldVersion, const std::string& newVersion) {
    // Parts are compared as numbers from left to right: "1.9.0" is older than "1.10.0", though as
    // text it would sort after it.
    const std::vector<int> older = StringHelper::ToIntArr(oldVersion, '.');
    const std::vector<int> newer = StringHelper::ToIntArr(newVersion, '.');
    return older.size() == newer.size() && older < newer;
}

bool PlayerFacts::IsNewPlayer() {
    // The stored mark goes from 1 to 0 here, and the same call starts the new player's period, so
    // asking has an effect.
    if (_isNewPlayer != 1) return false;
    _isNewPlayer.SetValue(0);
    SetNewPlayerTime();
    return true;
}

void PlayerFacts::SetNewPlayerTime() {
    _newPlayerTime.SetValue(TimeHelper::ClientNowSeconds() + TimeHelper::OneDayMax);
}

bool PlayerFacts::CheckNewPlayer() const { return TimeHelper::ClientNowSeconds() < _newPlayerTime; }

void PlayerFacts::ClearLevelShowSkillId() { CurLevelShowSkillId.SetValue({}); }

namespace {
void NoteSkillUse(LocalDataDic<int, int>& uses, int id) {
    // Changed in place, which needs the Save() below. Two uses of one skill add up to 6.
    uses.Value()[id] += 3;
    uses.Save();
}
} // namespace

void PlayerFacts::AddPetUseSkillData(int id) { NoteSkillUse(PetSkillUseCount, id); }

void PlayerFacts::AddWarSoulUseSkillData(int id) { NoteSkillUse(WarSoulSkillUseCount, id); }

void PlayerFacts::ClearBattleTrackData() {
    PetSkillUseCount.SetValue({});
    WarSoulSkillUseCount.SetValue({});
}

} // namespace Morvell
