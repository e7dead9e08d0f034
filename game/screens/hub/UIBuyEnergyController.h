#pragma once
// More energy: for gems, for watching an advert, or for sharing the game. The server counts how often.

#include "game/config/rows/ChapterRows.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_AD.h"
#include "game/ui/cells/Com_Expend.h"

namespace Morvell {

class UIBuyEnergyController : public BaseUi, public INewDayUpdateUI {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;

private:
    /// One offer.
    class Com_BuyEnergyItem : public RefTarget {
    public:
        explicit Com_BuyEnergyItem(const Ref<UiComponent>& component);
        void SetData(int state);

    private:
        enum State { Resource, Advert, Share }; ///< pages of Com_Type
        void UpdateState();
        void UpdatePrice(int left);
        void OnClickBtn_BuyEnrgy();
        bool CheckBtn_AD() const;
        void OnShowADEnd(ADBackType state);
        void OnClickBtn_Share();
        void Buy(bool isBuy);

        Ref<UiComponent> Com;
        Ref<UiController> Com_Type;
        Ref<UiText> TextNumber, TextContent;
        Btn_Expend Btn_BuyExpend;
        Morvell::Btn_AD Btn_AD;
        Ref<UiButton> Btn_Share;
        const BuyEnergyConfig* shopItem = nullptr;
        IVec2 expendMeg{0}; ///< the price: an item and its amount
    };

    Ref<UiText> TextTitle;
    Ref<UiList> ListContent;
};

} // namespace Morvell
