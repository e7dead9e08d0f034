#pragma once
// The soft white shapes of the package "engine". They are computed once and share one texture.

#include "engine/draw/Picture.h"

#include <vector>

namespace Engine {

struct PictureAtlas;

std::vector<std::shared_ptr<const Picture>> MakeShapes();
const PictureAtlas& EngineShapes();

} // namespace Engine
