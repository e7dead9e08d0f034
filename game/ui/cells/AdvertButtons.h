#pragma once
// Looks once a second at the buttons that give something for an advert. Part of UIServices.

#include "engine/base/Ref.h"
#include "game/Engine.h"

#include <functional>
#include <string>
#include <vector>

namespace Engine {
class UiButton;
class UiController;
} // namespace Engine

namespace Morvell {

class Btn_AD;

class AdvertButtons {
public:
    void AddBtn_AD(Ref<Btn_AD> btn_AD);
    /// Shows whether there is an advert of this name, and answers it.
    bool UISetAdState(const Ref<UiButton>& button, const Ref<UiController>& controller, const std::string& adName,
                      const std::function<void()>& com = {});

private:
    void OneSecond();
    std::vector<Ref<Btn_AD>> _btnADs;
};

} // namespace Morvell
