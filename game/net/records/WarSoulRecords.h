/*
 * Records for the war soul requests and their replies. Most requests extend RoleFirst_SendData,
 * and several that need the same members share one type through an alias. A change to such a
 * record therefore changes every request that is an alias of it. Replies with rewards extend
 * OnlyAward_RecvData and mostly pass its fields on through the base's Fields.
 */
#pragma once
// Drawing, levelling, placing and using war souls, and the shrine. What the snapshot brings is in ArenaRecords.h.

#include "game/net/records/ItemRecords.h"

namespace Morvell::ServerHelper {

struct astrology_SendData : RoleFirst_SendData {
    int count = 0;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("count", count); }
};
// The awards of the base and `items` travel side by side under their own keys; neither is derived
// from the other here.
struct astrology_RecvData : OnlyAward_RecvData {
    int boxId = 0;
    int small = 0; ///< draws since the small guarantee was last met
    int big = 0;   ///< draws within which the big one will be
    int count = 0; ///< all draws from this box
    std::vector<Item3> items;
    template <class F> void Fields(F&& f) {
        f("boxId", boxId), f("small", small), f("big", big), f("count", count), OnlyAward_RecvData::Fields(f),
            f("items", items);
    }
};

struct astrologyAward_SendData : RoleFirst_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("configId", configId); }
};
struct astrologyAward_RecvData : OnlyAward_RecvData {
    int configId = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), OnlyAward_RecvData::Fields(f); }
};

using shrineGrade_SendData = RoleFirst_SendData;
using shrineGrade_RecvData = OnlyAward_RecvData;

using shrineLevel_SendData = RoleFirst_SendData;
// Names two of the inherited members itself and doesn't call the base's Fields, so only these two
// and the level are visited. spiritGrade_RecvData is the same type and follows any change made
// here.
struct shrineLevel_RecvData : OnlyAward_RecvData {
    int level = 0;
    template <class F> void Fields(F&& f) {
        f("level", level), f("changeResources", changeResources), f("changeItems", changeItems);
    }
};

// The enum is unscoped with int beneath it, so its values go straight into the int `type`:
// OneLevel is 0 and AllLevels is 1. A sender that leaves `type` alone asks for one level.
struct spiritGrade_SendData : RoleFirst_SendData {
    enum : int { OneLevel, AllLevels };
    int configId = 0;
    int type = OneLevel;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("configId", configId), f("type", type); }
};
using spiritGrade_RecvData = shrineLevel_RecvData;

struct wearSpirit_SendData : RoleFirst_SendData {
    int configId = 0; ///< 0 empties the place
    int type = 0;     ///< a WarSoulGroupType
    int index = 0;
    template <class F> void Fields(F&& f) {
        RoleFirst_SendData::Fields(f), f("configId", configId), f("type", type), f("index", index);
    }
};
// The places come back as a list for one `type`, though the request changes a single `index`.
struct wearSpirit_RecvData {
    int type = 0;
    std::vector<int> wearSpirit;
    template <class F> void Fields(F&& f) { f("type", type), f("wearSpirit", wearSpirit); }
};

using useSpriteSKill_SendData = astrologyAward_SendData;
struct useSpriteSKill_RecvData {
    bool flag = false;
    template <class F> void Fields(F&& f) { f("flag", flag); }
};

} // namespace Morvell::ServerHelper
