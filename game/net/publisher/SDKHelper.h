#pragma once
// What the publisher and the device do for features: payments, adverts and the publisher's pages.
//
//     SDKHelper::Pay(row.PayID, [id = row.Id](bool isPaid) {
//         if (isPaid) ServerHelper::buyGift(BuyShopType::IsPay, id);
//     });
//
// The request for the goods carries `PayOrderId()`. Send it also when the window has closed meanwhile (no `Guard`).

#include <functional>
#include <string>

namespace Morvell {
enum class ADBackType { Succeed, Fail, LoadOutTime };
}

namespace Morvell::SDKHelper {

using OnResult = std::function<void(bool)>;
using OnAdvert = std::function<void(ADBackType)>;

/// When the game starts.
void Init();
/// On the way back to the login: purchases and deliveries end unheard. What was paid is delivered after the next login.
void Reset();

// --- purchases (Purchase.cpp) ---

/// Whether things can be bought for money. Features that lead there stay closed otherwise.
inline bool HavePayFunction = true;

/// Buys a row of ShopId or, when it is given, the product `payId`. `endAct` hears once whether the server has confirmed
/// the payment; until then a mask is up.
void Pay(int shopId, OnResult endAct, std::string payId = "");
/// The order that was paid last.
const std::string& PayOrderId();
/// The goods of that order have come.
void EndPay();
bool IsInPur();
/// Gives up a purchase that is still under way a moment later.
void CheckInPurchasing();
/// Asks the server, again and again, whether the order is paid.
void StartPayQuest(OnResult complete);
int GetPlatform();
/// The row of ShopId whose product this is; -1 when there is none.
int GetExcelIdByShopId(const std::string& nowShopId);
/// Asks the server for orders that were paid and not delivered, and delivers them.
void CheckPayByDropOrder();

/// "$0.99"; of two prices the one in the currency of the player's language.
std::string GetPriceText(float price);
std::string GetPriceText(float us, float cn);
/// What the pay box asks for a row of ShopId.
std::string GetProductPriceText(int shopId);

// --- adverts (Adverts.cpp) ---

void ADInit();
inline bool IsHaveAd(const std::string& /*sceneId*/) { return true; }
inline bool IsHaveHighPriceAd() { return true; }
/// What the advert buttons do: it succeeds at once, without an advert.
void FreeGetAward(const OnAdvert& endAct);
/// Has the publisher play one; the first also counts the click.
void TryShowAd(const std::string& sceneId, OnAdvert endAct);
void ShowAd(const std::string& sceneId, OnAdvert endAct);
/// Asks the server, again and again, whether the advert `adTradeId` was watched.
void StartAdQuest(std::string adTradeId, OnResult complete);

// --- the rest ---

/// A row of ShareConfig. There is no channel to share through, so `onBack` never hears.
void Share(int id, const OnResult& onBack);
/// Whether the publisher offers a reward for keeping the game on the desktop (0) or has one to give (1).
bool HaveCollectUI(int index);
/// Asks the player to rate the game in its store: once, unless it is forced.
void OpenRateUs(bool force);
/// The texts that the player agrees to: pages on the publisher's host or, where the settings name none, short ones of
/// our own.
void ShowUser();
void ShowPrivacy();
/// Where the player finds help.
std::string GetFeedBackData();
/// This publisher neither asks for an advertising id nor logs in through a social network.
inline bool OnIDFAComplete() { return true; }
inline void FbLogin(const std::function<void()>& /*successAct*/) {}

} // namespace Morvell::SDKHelper
