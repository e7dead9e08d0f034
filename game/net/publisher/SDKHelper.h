#pragma once
// What the publisher and the device do for features.

namespace Morvell::SDKHelper {

/// The texts that the player agrees to: pages on the publisher's host or, where the settings name none, short ones of
/// our own.
void ShowUser();
void ShowPrivacy();

/// Whether things can be bought for money. Features that lead there stay closed otherwise.
inline bool HavePayFunction = true;

} // namespace Morvell::SDKHelper
