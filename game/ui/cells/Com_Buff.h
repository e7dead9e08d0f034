/*
 * Declares the plain buff icon and two variants, one with a text and one with a state. Both forms
 * of SetData are virtual, so code that holds a Com_Buff can pass either a row or a running buff,
 * and the class decides what it draws.
 */
#pragma once
// The icon of a buff.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"
#include "game/ui/cells/BuffShowUIData.h"

#include <string>

namespace Morvell {

class Com_Buff : public RefTarget {
public:
    static constexpr const char* URL = "ui://Public/Com_Buff";
    explicit Com_Buff(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiLoader> Icon;
    // Null until a row is set, and not owned.
    const BuffShowUiConfig* BuffShow = nullptr;
    // The plain icon ignores a running buff; Com_Buff_1 overrides this.
    virtual void SetData(const BuffShowUIData& /*buff*/) {}
    virtual void SetData(const BuffShowUiConfig& row);
};

/// With its text.
class Com_Buff_1 : public Com_Buff {
public:
    explicit Com_Buff_1(const Ref<UiComponent>& component);
    Ref<UiText> Text_Value;
    using Com_Buff::SetData;
    // `buff.ShowUiConfig` must not be null, as it is dereferenced at once.
    void SetData(const BuffShowUIData& buff) override;
    void SetText(const std::string& text);
};

/// With a state of the ranked season: 0 to 2.
class Com_Buff_S4 : public Com_Buff {
public:
    explicit Com_Buff_S4(const Ref<UiComponent>& component);
    Ref<UiController> state;
    void SetState(int index);
};

} // namespace Morvell
