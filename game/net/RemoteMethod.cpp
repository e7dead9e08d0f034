#include "game/net/RemoteMethod.h"

#include <algorithm>
#include <iterator>

namespace Morvell {

namespace {

struct RemoteMethod {
    std::string_view Name;
    RemoteMethodAttribute Attribute;
};

constexpr int Endless = RemoteMethodAttribute::Endless;
constexpr bool Many = true, Single = false, Mask = true;
/// A window that was opened while the answer was on its way would lie over the battle.
constexpr RemoteMethodAttribute BeginsBattle{
    .RetryCount = 3, .AllowMutl = Single, .ShowMask = Mask, .LocksTouches = true};
/// Without a mask, but it gives or takes things.
constexpr RemoteMethodAttribute ChangesThings{.RetryCount = 3, .HoldsBack = true};

/// Name, attempts after a lost connection, whether several may wait, whether the player waits for it, its rival.
///
/// One level and all levels are paid from one stock, one merge and all merges take the same things, and levels come back
/// only once. While either is on its way the game cannot know what is left, so a tap for the other counts as a second
/// tap.
constexpr RemoteMethod RemoteMethodInfos[] = {
    // login
    {"login", {3, Single, Mask}},
    {"clearState", {3, Single, Mask}},
    // A claim that overtook it would be paid for the old day, and the game would tick it off for the new one.
    {"acrossDay", {.RetryCount = 3, .AllowMutl = Single, .HoldsBack = true}},
    // fights, talents and offline income
    {"chapterAward", {3, Single, Mask}},
    {"startFight", BeginsBattle},
    {"endFight", {Endless, Single, Mask}},
    {"startChallengeDay", BeginsBattle},
    {"endChallengeDay", {Endless, Single, Mask}},
    {"changeDifficult", {3, Single, Mask}},
    {"buyChallengeTime", {3, Single, Mask}},
    {"getChallengeAward", {3, Single, Mask}},
    {"resetTower", {Endless, Single, Mask}},
    {"clearanceTower", {Endless, Single, Mask}},
    {"getLastTowerSkill", {3, Single, Mask}},
    {"chooseTowerSkill", {3, Single, Mask}},
    {"quickFight", {Endless, Single, Mask}},
    {"resurgence", {3, Single, Mask}},
    {"fightRecord", {1, Single}},
    {"receiveLevelAward", {Endless, Single, Mask}},
    {"talentLevelUp", {3, Single, Mask}},
    {"showEarning", {0, Single, Mask}},
    {"getEarning", {3, Single, Mask}},
    // equipment
    {"wearEquip", {3, Single, Mask}},
    {"removeEquip", {3, Single, Mask}},
    {"gradeEquip", {3, Single, Mask, "oneKeyGradeEquip"}},
    {"oneKeyGradeEquip", {3, Single, Mask, "gradeEquip"}},
    {"resetEquip", {3, Single, Mask, "decomposeEquip"}},
    {"decomposeEquip", {3, Single, Mask, "resetEquip"}},
    {"compoundEquip", {3, Single, Mask, "oneKeyCompoundEquip"}},
    {"oneKeyCompoundEquip", {3, Single, Mask, "compoundEquip"}},
    // player-made levels
    {"getInEditActivity", {3, Many}},
    {"publish", ChangesThings},
    {"suggest", {3, Single}},
    {"getRecommend", {3, Many}},
    {"getEditors", {3, Many}},
    {"getEditor", {3, Many}},
    {"delEditor", {3, Single}},
    {"endChallengeEditor", ChangesThings},
    // skins and recycling
    {"unlockSkin", {3, Single, Mask}},
    {"getLockProcess", {3, Single, Mask}},
    {"wearSkin", {3, Single, Mask}},
    {"recycling", {3, Single, Mask}},
    {"getRecyclingShop", {3, Single, Mask}},
    {"exchangeRecyclingShop", {3, Single, Mask}},
    // energy, sign-in, month cards, festivals and mail
    {"updateEnergy", {3, Single}},
    {"buyEnergy", {3, Single, Mask}},
    {"getSignInAward", {3, Single, Mask}},
    {"getSignInEnergy", {3, Single, Mask}},
    {"getSpringSignIn", ChangesThings},
    {"receiveSpringFestival", {3, Single, Mask}},
    {"lightJigsaw", {3, Single, Mask}},
    {"openMonthCard", {0, Single, Mask}},
    {"getMonthCardAward", {0, Single, Mask}},
    {"mailAward", {3, Single, Mask}},
    {"delMail", {3, Single, Mask}},
    {"getNewMail", {3, Single}},
    {"readMail", {3, Single}},
    // the slot machine and the wishing well
    {"raffle", {3, Single, Mask}},
    {"raffleAward", {3, Single, Mask}},
    {"getRaffleInfo", {3, Single, Mask}},
    {"add", {3, Single, Mask}},
    {"wish", {3, Single, Mask}},
    {"wishTaskAward", ChangesThings},
    // payments and offers
    {"readyToPay", {3, Single, Mask}},
    {"queryToken", {3, Single, Mask}},
    {"verify", {3, Single, Mask}},
    {"lostOrderQuery", {3, Single, Mask}},
    {"getPayInfo", {3, Single, Mask}},
    {"getSupplementGift", {.RetryCount = 2, .AllowMutl = Single, .HoldsBack = true}},
    {"getVerifyAward", {3, Single, Mask}},
    {"buyGift", {3, Single, Mask}},
    {"triggerTimeGift", {2, Single}},
    {"buyOperateGift", {3, Single, Mask}},
    {"getFlashSaleAward", ChangesThings},
    {"exchangeTimeGift", ChangesThings},
    {"receiveRechargeLogin", {3, Single, Mask}},
    // the shops
    {"buyShop", {3, Single, Mask}},
    {"saveWishEquip", {3, Many, Mask}}, // the game shows each wish at once, so none may be dropped
    {"wishPet", {3, Many, Mask}},
    {"buyTrialShop", {3, Single, Mask}},
    {"handleRefresh", {3, Single, Mask}},
    // paid tracks and the pass
    {"saveGiftSelect", {2, Single}},
    {"buyGradeChapter", {3, Single, Mask}},
    {"receiveGradeChapterAward", {3, Single, Mask}},
    {"receivePayAward", {3, Single, Mask}},
    {"receiveTotalAward", {0, Single, Mask}},
    {"receiveTotalAdAward", {0, Single, Mask}},
    {"buyOptionalShopItem", {3, Single, Mask}},
    {"buyTimeLimitGift", {3, Single, Mask}},
    {"getSavingPot", {3, Single, Mask}},
    {"openSeniorWar", {3, Single, Mask}},
    {"getWarAwards", {3, Single, Mask}},
    {"levelUpByDiamond", {3, Single, Mask}},
    {"getFundAward", {.RetryCount = 2, .AllowMutl = Single, .HoldsBack = true}},
    {"getWarInfo", {3, Single}},
    // tasks: a claim must not overtake the word that its task is completed
    {"updateTask", {.HoldsBack = true}},
    {"taskAward", {3, Single, Mask}},
    {"carnivalTask", {3, Single, Mask}},
    {"exchangeCarnivalShop", {0, Single, Mask}},
    {"buyCarnivalGift", {.HoldsBack = true}},
    // the ranked seasons and the element arena
    {"getRankScene", {3, Single, Mask}},
    {"getRankAward", {3, Single, Mask}},
    {"attendElement", {3, Single, Mask}},
    {"queryGlobalElement", {3, Single, Mask}},
    {"buyElementShop", {3, Single, Mask}},
    {"clearElement", {3, Single, Mask}},
    // pets
    {"wearPet", {Endless, Single, Mask}},
    {"gradePet", {Endless, Single, Mask, "oneKeyGradePet"}},
    {"oneKeyGradePet", {Endless, Single, Mask, "gradePet"}},
    {"compoundPet", {Endless, Single, Mask, "oneKeyCompoundPet"}},
    {"oneKeyCompoundPet", {Endless, Single, Mask, "compoundPet"}},
    {"decomposePet", {Endless, Single, Mask, "resetPet"}},
    {"resetPet", {Endless, Single, Mask, "decomposePet"}},
    // war souls
    {"astrology", {3, Single, Mask}},
    {"astrologyAward", {3, Single, Mask}},
    {"shrineGrade", {3, Single, Mask}},
    {"shrineLevel", {3, Single, Mask}},
    {"spiritGrade", {3, Single, Mask}},
    {"wearSpirit", {3, Single, Mask}},
    {"useSpriteSKill", {3, Single, Mask}},
    // friends and leaderboards
    {"openFriends", {3, Single, Mask}},
    {"handleAward", {3, Single, Mask}},
    {"handleGift", {3, Single, Mask}},
    {"handleDelete", {3, Single, Mask}},
    {"handleApply", {3, Single, Mask}},
    {"innerRecommend", {3, Single, Mask}},
    {"queryFriend", {3, Single, Mask}},
    {"applyFriend", {3, Single, Mask}},
    {"heartBeat", {.AllowMutl = Single, .IgnoreTimeout = true}},
    {"queryGlobalRank", {3, Many}},
    {"addLike", {.RetryCount = 3, .AllowMutl = Single, .HoldsBack = true}},
    {"getShowInfo", {3, Many}},
    // the farm
    {"unlockField", {0, Single, Mask}},
    {"plant", {0, Single, Mask}},
    {"handle", {0, Single, Mask}},
    {"watering", {0, Single, Mask}},
    // the turret game
    {"startShootBall", {3, Single, Mask}},
    {"shootBall", {0, Many}},
    {"endShootBall", {3, Single, Mask}},
    // the player
    {"updateNick", {3, Single, Mask}},
    {"chooseLanguage", {.RetryCount = 3, .IsOptional = true, .KeepsOrder = true}},
    // An older text that arrived later would replace a newer one.
    {"saveData", {.RetryCount = 3, .KeepsOrder = true, .SaysAll = true}},
    {"saveMapData", {.RetryCount = 3, .KeepsOrder = true}},
    {"cancellation", {3, Single, Mask}},
    {"wxCode", {0, Single, Mask}},
    {"getShareAward", {3, Single, Mask}},
    {"consumeResources", {3, Single, Mask}},
};

} // namespace

const RemoteMethodAttribute& RemoteMethodAttribute::Of(std::string_view method) {
    static constexpr RemoteMethodAttribute DefaultRemoteMethodAttribute;
    const auto* found = std::ranges::find(RemoteMethodInfos, method, &RemoteMethod::Name);
    return found == std::end(RemoteMethodInfos) ? DefaultRemoteMethodAttribute : found->Attribute;
}

std::vector<std::string_view> RemoteMethodAttribute::Names() {
    std::vector<std::string_view> names;
    for (const RemoteMethod& method : RemoteMethodInfos) names.push_back(method.Name);
    return names;
}

} // namespace Morvell
