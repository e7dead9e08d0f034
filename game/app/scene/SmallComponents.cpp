#include "game/app/scene/SmallComponents.h"

#include "game/app/helpers/Log.h"
#include "engine/scene/Camera.h"

#include <charconv>

namespace Morvell {

void Rotate::OnFrame(float delta) {
    if (_isPaused) return;
    Vec3 rotation = Object().LocalRotation();
    rotation[static_cast<int>(Axis)] += Speed * delta;
    Object().SetLocalRotation(rotation);
}

void Billboard::OnFrame(float) {
    if (const Ref<Camera> camera = Camera::Main()) Object().SetLocalRotation(camera->Object().LocalRotation());
}

Color ColorHelper::GetHexRGBColor(const std::string& hexColorString) {
    std::uint32_t value = 0;
    const char* end = hexColorString.data() + hexColorString.size();
    const auto [read, error] = std::from_chars(hexColorString.data(), end, value, 16);
    if (error != std::errc{} || read != end) {
        Log::Error("\"" + hexColorString + "\" is no colour");
        return {};
    }
    const auto part = [value](int bits) { return static_cast<float>((value >> bits) & 0xFF) / 255; };
    return {part(16), part(8), part(0), 1};
}

} // namespace Morvell
