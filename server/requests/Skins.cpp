// The hero's skins are claimed and worn, by the rules of game/config/SkinRules.h.

#include "game/config/SkinRules.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/SkinRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Skins are claimed, given and worn against one record of the ids gained and the sum paid.
// OwnsSkin is the shared test of ownership, and it adds the base skins, which are not stored.
// UnlockSkin checks the conditions through SkinProgress and then gives the skin as an item;
// GiveSkin, registered for that item type, stores the id. The payment hook raises the sum that
// SkinProgress reports for RechargeNum.
struct Wardrobe {
    static constexpr Kept As{"skins"};
    std::vector<int> Skins; ///< besides the one that everybody has
    int Recharged = 0;
    template <class F> void Fields(F&& f) { f("skins", Skins), f("recharged", Recharged); }
};

bool OwnsSkin(Visit& visit, const SkinConfig& skin) {
    return SkinRules::IsBase(skin) || Has(visit.Mine<Wardrobe>().Skins, skin.Id);
}

/// One that he has already changes nothing.
void GiveSkin(Visit& visit, const Amount& skin) {
    // The test keeps each id in the list once, and the amount's count plays no part.
    if (!OwnsSkin(visit, RowOf<SkinConfig>(skin.Id))) visit.Mine<Wardrobe>().Skins.push_back(skin.Id);
}

int SkinProgress(Visit& visit, SkinUnlock kind) {
    switch (kind) {
    case SkinUnlock::Jigsaw:
        return MostJigsawParts(visit);
    case SkinUnlock::RechargeNum:
        return visit.Mine<Wardrobe>().Recharged;
    case SkinUnlock::Chapters:
        // The highest chapter itself does not count as done: with chapter 5 as the highest, the
        // progress is 4.
        return HighestChapter(visit) - 1;
    }
    // A kind without a case has made no progress, so a condition that needs more than 0 stays
    // unmet.
    return 0;
}

getLockProcess_RecvData GetLockProcess(Visit& visit, const getLockProcess_SendData&) {
    getLockProcess_RecvData reply;
    for (const SkinUnlock kind : {SkinUnlock::Jigsaw, SkinUnlock::RechargeNum, SkinUnlock::Chapters})
        reply.allLockCon.push_back({static_cast<int>(kind), SkinProgress(visit, kind)});
    return reply;
}

unlockSkin_RecvData UnlockSkin(Visit& visit, const unlockSkin_SendData& send) {
    const SkinConfig& skin = RowOf<SkinConfig>(send.configId);
    Require(!OwnsSkin(visit, skin), "he has this skin already");
    Require(SkinRules::CanClaim(skin, [&](int kind) { return SkinProgress(visit, static_cast<SkinUnlock>(kind)); }),
            "he has not earned this skin");
    visit.Give({skin.Id, 1});
    return {skin.Id};
}

wearSkin_RecvData WearSkin(Visit& visit, const wearSkin_SendData& send) {
    const SkinConfig& skin = RowOf<SkinConfig>(send.configId);
    Require(OwnsSkin(visit, skin), "he has no such skin");
    // What is worn is kept as the skin's HeroId and not as its own id.
    visit.Me.HeroId = skin.HeroId;
    return {skin.HeroId};
}

void ShowSkins(Visit& visit, Login_RecvData& reply) {
    // Going by the rows puts the base skins in the list as well and leaves out stored ids that
    // have no row.
    for (const SkinConfig* skin : ConfigService::GetAll<SkinConfig>())
        if (OwnsSkin(visit, *skin)) reply.unlockSkin.push_back(skin->Id);
}
} // namespace

void AddSkinRequests(Requests& requests) {
    requests.Add("getLockProcess", GetLockProcess);
    requests.Add("unlockSkin", UnlockSkin);
    requests.Add("wearSkin", WearSkin);
    requests.On.Give[ItemType::Skin] = GiveSkin;
    requests.On.Login.Add(ShowSkins);
    // Payments add up in CNPrice: products of 6 and 30 make 36.
    requests.On.Paid.Add(
        [](Visit& visit, const ShopId& product) { visit.Mine<Wardrobe>().Recharged += product.CNPrice; });
}

} // namespace Morvell::Server
