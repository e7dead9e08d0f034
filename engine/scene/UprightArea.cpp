#include "engine/scene/UprightArea.h"

#include <algorithm>

namespace Engine {

Rect UprightArea(int windowWidth, int windowHeight) {
    // The slimmest is a little higher than 1624, so that a window of that shape gets no bars by rounding.
    constexpr int phoneWidth = 750, flattest = 1334, slimmest = 1640;
    const int width = std::min(windowWidth, (windowHeight * phoneWidth + flattest - 1) / flattest);
    const int height = std::min(windowHeight, windowWidth * slimmest / phoneWidth);
    return {static_cast<float>((windowWidth - width) / 2), static_cast<float>((windowHeight - height) / 2),
            static_cast<float>(width), static_cast<float>(height)};
}

} // namespace Engine
