#pragma once
// The account as a whole: its name and language, the texts that the server keeps for it, gift codes, shares.

#include "game/net/ServerHelper.h"
#include "game/net/records/PlayerRecords.h"

namespace Morvell {

struct EquipSaveData;

namespace ServerHelper {

/// Renames the player. `onComplete` gets the server's answer: 2 when the name was taken over.
void updateNick(std::string name, std::function<void(int flag)> onComplete = {}, OnError onError = {});
/// From now on the server writes to the player in the language that the game speaks; the notices change at once.
void chooseLanguage();
/// Keeps the player's own record, and one entry of the synced map, for the next login.
void saveData(std::string data);
void saveMapData(std::string key, std::string value);
/// Deletes the account.
void cancellation(Action onBack = {}, OnError onError = {});
/// Redeems a gift code. The player is told when it was not accepted.
void wxCode(std::string key);
/// The reward for sharing; `shareID` 0 is that for keeping the game.
void getShareAward(int shareID, Action onBack = {}, OnError onError = {});
/// Asks the server to take `consumeNum` of an item.
void consumeResources(int configID, int consumeNum, Action onConplete = {}, OnError onError = {});

// For developers' servers: gives things, and takes pieces of equipment away.
void TestAddItem(const std::vector<ItemData>& itemDatas, Action onConplete = {});
void TestDelEquips(const std::vector<std::shared_ptr<EquipSaveData>>& equips, Action onConplete = {});
/// All events of the calendar stay open for this account; the game learns of it at its next login.
void TestOpenEvents(Action onComplete = {});

} // namespace ServerHelper
} // namespace Morvell
