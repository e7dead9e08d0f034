#pragma once
// What the publisher and the device do for features.

namespace Morvell::SDKHelper {

/// The texts that the player agrees to: pages on the publisher's host or, where the settings name none, short ones of
/// our own.
void ShowUser();
void ShowPrivacy();

} // namespace Morvell::SDKHelper
