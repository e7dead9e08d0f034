#pragma once
// The counter of a pet. Its row says what it counts: rounds to wait, souls, balls, or the rounds of a buff.

#include "game/config/Enums.h"
#include "game/ui/cells/SceneUIBase.h"

namespace Morvell {

class PetCollingUI : public SceneUIBase {
public:
    PetCollingUI(const Ref<SceneObject>& pet, RefreshPetUIType type);
    ~PetCollingUI() override;

    void RefreshUI(int count, int maxCount);
    void SetVisible(bool isVisible);
    std::string Text() const;

private:
    RefreshPetUIType _type;
};

} // namespace Morvell
