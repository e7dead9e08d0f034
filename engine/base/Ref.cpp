/*
 * Frees the shared life record and names the missing type when throwing.
 */
#include "engine/base/Ref.h"

namespace Engine {

void RefTarget::Free(Life* life) { delete life; }

void ThrowMissing(const std::type_info& type) { throw Error("used a missing or destroyed " + TypeName(type)); }

} // namespace Engine
