#pragma once
// The rows of the shop that sell draws: chests and eggs.

#include "game/shop/store/ShopModelShowItemBase.h"

namespace Morvell {

/// Its name and guarantees, the button "Btn_Help" for its chances, and buttons that buy one or ten.
class Com_ShopBoxBase : public ShopModelShowItemBase {
public:
    explicit Com_ShopBoxBase(const Ref<UiComponent>& com);
    void ShowChances();

protected:
    /// A button with a text and a "Com_Expend".
    void AddBuyButton(const char* name, int count);
    virtual void Buy(int count);
    void SetPriceData(const ShopItemConfig& good) override;
    void SetTextDescribe() override;
    void OnClickBtn_AD() override;
    /// Of a box with a limit: what is left, and whether that is enough for ten.
    void ShowDrawsLeft();

private:
    std::vector<std::pair<Ref<UiComponent>, int>> _buyButtons;
};

class Com_ShopBoxGeneralItem : public Com_ShopBoxBase {
public:
    static constexpr const char *URL_0 = "ui://Store/Com_ShopBoxGeneralItem_0",
                                *URL_1 = "ui://Store/Com_ShopBoxGeneralItem_1", // ten draws
                                *URL_2 = "ui://Store/Com_ShopBoxGeneralItem_2";
    explicit Com_ShopBoxGeneralItem(const Ref<UiComponent>& com);
    void UpdateHint();
    void UpdateTime() override;

private:
    void SetADData() override;
    void Buy(int count) override;
};

class Com_ShopBoxTimeItem : public Com_ShopBoxBase {
public:
    explicit Com_ShopBoxTimeItem(const Ref<UiComponent>& com);
    void UpdateTime() override;

private:
    void SetData_Derive(const ShopItemConfig&) override { ShowDrawsLeft(); }
};

class Com_ShopPetItemBase : public Com_ShopBoxBase {
public:
    explicit Com_ShopPetItemBase(const Ref<UiComponent>& com);
    void UpdateTime() override;

protected:
    void SetADData() override {}
};

class Com_ShopPetGeneralItem : public Com_ShopPetItemBase {
public:
    using Com_ShopPetItemBase::Com_ShopPetItemBase;
    void UpdateTime() override { RefreshTime(); }

private:
    void SetADData() override;
};

class Com_ShopPetElementItem : public Com_ShopPetItemBase {
public:
    using Com_ShopPetItemBase::Com_ShopPetItemBase;

private:
    void SetData_Derive(const ShopItemConfig& good) override;
};

class Com_ShopPetRestrictItem : public Com_ShopPetItemBase {
public:
    explicit Com_ShopPetRestrictItem(const Ref<UiComponent>& com);

private:
    void SetData_Derive(const ShopItemConfig& good) override;
    void OnClickBtn_Details();
};

} // namespace Morvell
