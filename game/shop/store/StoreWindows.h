#pragma once
// The shop's tab and the windows around it. Those that nobody else speaks to are known to their own files only.

namespace Morvell {

void RegisterStoreWindows();

void RegisterBoxDetailWindow(); ///< opened with a `const ShopItemConfig*`
void RegisterWishPoolWindows();
void RegisterNewPlayerGiftWindow();
void RegisterVerifyWindow();
void RegisterTrialShopWindow();

} // namespace Morvell
