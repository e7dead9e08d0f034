/*
 * Declares a base button that shows a name and optionally a cost, and three variants with one more
 * part each. Every variant has a SetData of its own that hides the overloads of the base, so a
 * call through the variant's type has to match its parameters.
 */
#pragma once
// Buttons that start a battle and tell what it costs.

#include "engine/ui/UiButton.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"
#include "game/config/Enums.h"
#include "game/ui/cells/Btn_AD.h"

#include <string>

namespace Morvell {

class Btn_Start : public RefTarget {
public:
    static constexpr const char *URL = "ui://Public/Btn_Start", *URL_2 = "ui://Public/Btn_Start_2",
                                *URL_3 = "ui://Public/Btn_Start_3";
    // Being unscoped, its values 0 and 1 can be passed to SetBtnType as they are.
    enum BtnType { ShowProp, NoneProp };

    explicit Btn_Start(const Ref<UiComponent>& button);
    Ref<UiText> Text_Name, Text_Num;
    Ref<UiLoader> Icon;
    Ref<UiController> Btn_Type;
    Ref<UiButton> Button;

    // For a start without a cost: it clears icon and number.
    void SetData(const std::string& name);
    void SetData(const std::string& name, const std::string& number, int itemId);
    void SetData(const std::string& name, const std::string& number, GoodsId goods);
    // SetData does not touch the colour, so a button that is filled again keeps the last one until
    // this is called.
    void SetNumColor(Color color);
    void SetBtnType(int type);
};

/// Costs energy; two pages.
class Btn_Start_1 : public Btn_Start {
public:
    explicit Btn_Start_1(const Ref<UiComponent>& button);
    Ref<UiText> Text_Num_1;
    void SetData(int state, const std::string& name, const std::string& number);
};

/// Costs energy; two grounds.
class Btn_Start_2 : public Btn_Start {
public:
    explicit Btn_Start_2(const Ref<UiComponent>& button);
    Ref<UiController> BGType;
    // `state` goes to BGType, and Btn_Type keeps its page.
    void SetData(int state, const std::string& name, const std::string& number);
};

/// Costs energy or an advert.
class Btn_Start_3 : public Btn_Start {
public:
    explicit Btn_Start_3(const Ref<UiComponent>& button);
    // The type is written with its namespace because the member bears the same name.
    Morvell::Btn_AD Btn_AD;
    void SetData(const std::string& adName, const std::string& name, const std::string& number);
};

} // namespace Morvell
