#pragma once
// The month cards: their list, in which they are claimed each day, and the question before one is bought or renewed.

#include "game/app/framework/GameModule.h"
#include "game/net/records/EventRecords.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

struct MonthCardConfig;

class UIMonthCardsController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    Ref<UiList> ListContent;
    std::vector<MonthCardMeg> showMonthCardMegs;
};

/// Opened with the card, a MonthCardMeg, and a BuyType.
class UIMonthCardsBuyController : public BaseUi {
public:
    enum BuyType { Buy, Renew };
    void SetValues(const Values& values) override;
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;

private:
    void OnClickBuy();

    Ref<UiButton> Btn_Buy;
    std::unique_ptr<List_Awards> _awards;
    MonthCardMeg monthCardMeg;
    const MonthCardConfig* Config = nullptr;
    BuyType buyType = Buy;
};

} // namespace Morvell
