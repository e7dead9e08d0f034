#pragma once
// The state of a box of rewards, as the server tells it and as windows show it.

namespace Morvell {

enum class BoxStateType { Lock, CanGet, IsGet };

} // namespace Morvell
