#pragma once
// A box of rewards on the chapter map.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"
#include "game/app/items/ItemData.h"
#include "game/net/records/BoxState.h"

#include <functional>
#include <string>
#include <vector>

namespace Morvell {

class Btn_AwardBox : public RefTarget {
public:
    static constexpr const char* DefaultURL = "ui://Public/Btn_AwardBox";
    explicit Btn_AwardBox(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiController> BoxState;
    Ref<UiText> Text_Name;
    int BoxIndex = 0;
    std::vector<ItemData> Awards;
    int Data = 0; ///< the owner's

    using OnBox = std::function<void(Btn_AwardBox&)>;
    virtual void SetData(int boxIndex, const std::string& name, std::vector<ItemData> awards, BoxStateType boxState,
                         OnBox onClickMy);
    /// Plays what the state begins with, also when it was the same.
    virtual void SetBoxState(BoxStateType state, bool isAni = false);
    void OnClickMy();

private:
    OnBox _onClickMy;
};

} // namespace Morvell
