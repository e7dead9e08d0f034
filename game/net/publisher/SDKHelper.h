#pragma once
// What the publisher and the device do for features.

namespace Morvell::SDKHelper {

/// The texts that the player agrees to: pages on the publisher's host or, where the settings name none, short ones of
/// our own.
void ShowUser();
void ShowPrivacy();

/// Asks the player to rate the game in its store: once, unless it is forced.
void OpenRateUs(bool force);
/// Asks the server for orders that were paid and not delivered, and delivers them.
void CheckPayByDropOrder();

/// Whether things can be bought for money. Features that lead there stay closed otherwise.
inline bool HavePayFunction = true;

} // namespace Morvell::SDKHelper
