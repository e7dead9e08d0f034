#pragma once
// What the account that is logged in has and has reached. Nearly every feature reads it:
//
//     PlayerDataServices::Instance().GetItemNum(GoodsId::Gold)
//
// Each login makes the service anew, before the login reply is applied, so that nothing of another account is left.
// Never keep a reference to it. Its parts have a header each.

#include "game/app/account/PlayerFacts.h"
#include "game/app/account/PlayerFeatures.h"
#include "game/app/account/PlayerItems.h"
#include "game/app/account/PlayerProgress.h"
#include "game/app/framework/Singleton.h"

namespace Morvell {

class PlayerDataServices : public Singleton<PlayerDataServices>,
                           public PlayerItems,
                           public PlayerProgress,
                           public PlayerFacts,
                           public PlayerFeatures {
public:
    PlayerDataServices();

    /// Reads the settings that energy and offline income need. Runs after each login.
    void InitData();

    /// How much energy recovers by itself: the base, and what paid features add.
    int MaxEnergy = 0;
    bool NotMaxEnergy() const { return GetItemNum(GoodsId::Energy) < MaxEnergy; }
    /// Works the maximum out again and returns it. When it has changed, the server is asked for the energy.
    int SetMaxEnergy();

private:
    int _defaultEnergy = 0;
};

/// The account, for code that asks it in every other line.
inline PlayerDataServices& Player() { return PlayerDataServices::Instance(); }

} // namespace Morvell
