#pragma once
// Small parts that many windows share. Each is made from its component and filled by SetData.

#include "game/app/items/ItemData.h"
#include "game/net/records/BoxState.h"
#include "game/ui/cells/Btn_AD.h"
#include "game/ui/cells/BuffShowUIData.h"
#include "game/ui/cells/Com_Expend.h"

#include <functional>
#include <string>
#include <vector>

namespace Morvell {

// --- buttons that start a battle and tell what it costs ---

class Btn_Start : public RefTarget {
public:
    static constexpr const char *URL = "ui://Public/Btn_Start", *URL_2 = "ui://Public/Btn_Start_2",
                                *URL_3 = "ui://Public/Btn_Start_3";
    enum BtnType { ShowProp, NoneProp };

    explicit Btn_Start(const Ref<UiComponent>& button);
    Ref<UiText> Text_Name, Text_Num;
    Ref<UiLoader> Icon;
    Ref<UiController> Btn_Type;
    Ref<UiButton> Button;

    void SetData(const std::string& name);
    void SetData(const std::string& name, const std::string& number, int itemId);
    void SetData(const std::string& name, const std::string& number, GoodsId goods);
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
    void SetData(int state, const std::string& name, const std::string& number);
};

/// Costs energy or an advert.
class Btn_Start_3 : public Btn_Start {
public:
    explicit Btn_Start_3(const Ref<UiComponent>& button);
    Morvell::Btn_AD Btn_AD;
    void SetData(const std::string& adName, const std::string& name, const std::string& number);
};

/// Shares the game, and tells the reward.
class Btn_Share : public RefTarget {
public:
    explicit Btn_Share(const Ref<UiComponent>& button);
    Ref<UiButton> Btn;
    Ref<UiText> Text_Name;
    void Init(std::function<void(UiTouch&)> onClick);
    void SetData(int shareID, int title);
    void Show(bool isShown);

private:
    Com_Expend com_Expend;
};

// --- boxes, buffs, heads ---

/// A box of rewards on the chapter map.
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

/// The icon of a buff.
class Com_Buff : public RefTarget {
public:
    static constexpr const char* URL = "ui://Public/Com_Buff";
    explicit Com_Buff(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiLoader> Icon;
    const BuffShowUiConfig* BuffShow = nullptr;
    virtual void SetData(const BuffShowUIData& /*buff*/) {}
    virtual void SetData(const BuffShowUiConfig& row);
};

/// With its text.
class Com_Buff_1 : public Com_Buff {
public:
    explicit Com_Buff_1(const Ref<UiComponent>& component);
    Ref<UiText> Text_Value;
    using Com_Buff::SetData;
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

/// The head of a player: a picture of the game, or one from the web.
class Com_Head : public RefTarget {
public:
    static constexpr const char* DefaultURL = "touxiang1";
    explicit Com_Head(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiLoader> Icon;
    void SetIcon(const std::string& head, std::function<void()> completion = {});

private:
    int _request = 0; ///< a picture that was asked for earlier may come later
};

// --- titles ---

class Com_Title : public RefTarget {
public:
    explicit Com_Title(const Ref<UiComponent>& component);
    Ref<UiTransition> MoveTitle;
    Ref<UiText> TextTitle;
    void SetData(const std::string& title, bool isAni = false);
    void DoAni();
};

class Com_GroupTitle : public RefTarget {
public:
    explicit Com_GroupTitle(const Ref<UiComponent>& component);
    Ref<UiText> Text_Reward;
    void SetData(const std::string& title);
};

class Com_Stamp : public RefTarget {
public:
    explicit Com_Stamp(const Ref<UiComponent>& component);
    Ref<UiText> TextContent;
    void SetData(int lid); ///< a text of the language table
};

/// Darkens a cell in its own shape.
class Com_CommonItemMask : public RefTarget {
public:
    explicit Com_CommonItemMask(const Ref<UiComponent>& component);
    Ref<UiController> IsEquip;
    Ref<UiLoader> Loader_QualityBg, BG;
    void SetData(int equip, const std::string& bgUrl);
};

/// The player's experience after a battle.
class Pro_Exp : public RefTarget {
public:
    explicit Pro_Exp(const Ref<UiObject>& bar);
    Ref<UiProgressBar> pro_Exp;
    Ref<UiText> Text_Lv;
    /// Empty, at a level. `changOver` runs whenever the bar has come to its new value.
    void SetData(int lv, std::function<void()> changOver = {});
    void UpdatePlayerLevel(int level, std::int64_t curExp);

private:
    static constexpr float _expTweenTimer = 1.5f; ///< seconds
    std::function<void()> _changOver;
};

} // namespace Morvell
