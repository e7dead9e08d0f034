#pragma once
// How many of a good of the carnival's shop the player buys. Opened with the good's id and, if wanted, with a
// std::function<void()> that runs when it is bought.

#include "game/activities/carnival/CarnivalWindow.h"

namespace Morvell {

class UICarnivalRechargePopController : public CarnivalWindow {
public:
    void SetValues(const Values& values) override;
    void UpdatePanel(bool isOpen) override;

private:
    void GetAllComponent() override { Com_Content = ContentPane()->GetCom("Com_Content"); }
    void AddEvent() override;

    void SetNumber(int number);
    void OnClickBtn_Max() { SetNumber(maxNum); }
    void OnClickBtn_Reduce() { SetNumber(rechNum - 1); }
    void OnClickBtn_Add() { SetNumber(rechNum + 1); }
    void OnClickBtn_Yes();

    Ref<UiComponent> Com_Content;
    int shopId = 0, rechNum = 1, maxNum = 1, _price = 0;
    std::function<void()> OnGetItemEnd;
};

} // namespace Morvell
