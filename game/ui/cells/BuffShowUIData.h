#pragma once

namespace Morvell {

struct BuffShowUiConfig;

/// A buff that acts now, and the value that its text names.
struct BuffShowUIData {
    const BuffShowUiConfig* ShowUiConfig = nullptr;
    float BuffValue = 0;
};

} // namespace Morvell
