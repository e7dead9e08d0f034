/*
 * Plain records for skin requests and their replies. Each one hands its members to a visitor as
 * pairs of key and reference, so the visitor can read a member or fill it. A request lists the
 * account's fields first and then its own.
 */
#pragma once
// The hero's skins.

#include "game/net/records/ItemRecords.h"

#include <vector>

namespace Morvell {

/// How far the player has come in one kind of SkinUnlock.
struct SkinLock {
    int type = 0;
    int process = 0;
    template <class F> void Fields(F&& f) { f("type", type), f("process", process); }
};

} // namespace Morvell

namespace Morvell::ServerHelper {

struct unlockSkin_SendData : Account_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId); }
};

struct unlockSkin_RecvData {
    int configId = 0;
    template <class F> void Fields(F&& f) { f("configId", configId); }
};

using getLockProcess_SendData = Account_SendData;

struct getLockProcess_RecvData {
    std::vector<SkinLock> allLockCon;
    template <class F> void Fields(F&& f) { f("allLockCon", allLockCon); }
};

using wearSkin_SendData = unlockSkin_SendData;

// The request goes out with a configId, as unlockSkin's does, but the reply names a heroId: the
// two must not be compared.
struct wearSkin_RecvData {
    int heroId = 0;
    template <class F> void Fields(F&& f) { f("heroId", heroId); }
};

} // namespace Morvell::ServerHelper
