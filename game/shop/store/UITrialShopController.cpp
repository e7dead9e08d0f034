// Panel_TrialShop: the tower's shop, where medals are spent.

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/GameModule.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/SharedSettings.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/requests/ShopRequests.h"
#include "game/shop/store/StoreWindows.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Com_Expend.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// Shows the question with the price; send runs only when the window calls the confirm callback, so
// nothing goes to the server before that. The title and content are text ids. The callback keeps
// send, so whatever send captures must still be valid when the player answers.
void AskToSpend(int title, int content, int goodsId, int amount, int ground, std::function<void()> send) {
    const auto confirm = [send = std::move(send)] {
        send();
        return true;
    };
    UIServices::Instance().ShowCommomBuy(confirm, {}, LanguageHelper::GetLanguage(title),
                                         LanguageHelper::GetLanguage(content), static_cast<float>(amount), goodsId,
                                         ground);
}

// A row of the shop, bound to one offer at a time by SetData. The click handler relies on what
// SetData stored; until the first call _canBuy is false and a click does nothing.
class Com_TrialShopItem : public RefTarget {
public:
    explicit Com_TrialShopItem(const Ref<UiComponent>& com) : Com(com), _awards(com) {
        Com->OnClick.Add<&Com_TrialShopItem::OnClickMy>(this);
    }

    void SetData(const PagodaShopMeg& offer) {
        constexpr int soldOnce = 2, lockText = 302088, leftText = 302053;
        _good = ConfigService::Get<TrialShopConfig>(offer.trialShopItemId);
        ThingText price = ReadPrice(_good->Price, '_');
        // The price text holds a good and a count parted by '_'. A text that does not parse whole
        // is replaced by a default price, so half-read values are not used.
        if (!price.IsWhole()) price = {};
        _costId = price.Id, _cost = price.Count;
        // The unlock level itself already counts as reached: with Unlock 20, a best of 19 is
        // locked and a best of 20 is open.
        const bool isLocked = PagodaServices::Instance().PassPagodaIndex_Max < _good->Unlock;
        // Buying needs both stock and an unlocked good, while the "CanBuy" page below follows the
        // stock alone. A locked good with stock left therefore shows that page, yet its click is
        // ignored.
        _canBuy = offer.buyCount > 0 && !isLocked;
        Com->SetPage("IsBuyOne", _good->limitedType == soldOnce);
        Com->SetPage("IsLock", isLocked);
        Com->SetPage("CanBuy", offer.buyCount > 0);
        SetPart(Com->GetText("TextName"), LanguageHelper::GetLanguage(_good->Name));
        SetPart(Com->GetText("TexBuyCount"), LanguageHelper::GetLanguageFormat(leftText, {offer.buyCount}));
        SetPart(Com->GetCom("Com_Lock")->GetText("TextLock"),
                LanguageHelper::GetLanguageFormat(lockText, {_good->Unlock}));
        Com_Expend(Com->GetCom("Com_Expend")).SetCost(_costId, _cost);
        _awards.SetData(AwardServices::Instance().GetShownAward(_good->AwardId));
    }

private:
    void OnClickMy() {
        constexpr int title = 302091, content = 302092;
        if (!_canBuy) return;
        // The lambda captures the good's pointer rather than the row, so the purchase stays with
        // the good the player was asked about even if the row is bound to another offer meanwhile.
        // The reply redraws the window by its enum and needs no row either.
        AskToSpend(title, content, _costId, _cost, 1, [good = _good] {
            ServerHelper::buyTrialShop(*good, [] { UIServices::Instance().UpdateWindow(UiEnum::Panel_TrialShop); });
        });
    }

    Ref<UiComponent> Com;
    List_Awards _awards;
    const TrialShopConfig* _good = nullptr;
    int _costId = 0, _cost = 0;
    bool _canBuy = false;
};

// Rows are drawn straight from the player's PagodaShopMegs, with no copy kept here. The item count
// must therefore be set again whenever that vector changes, which is what UpdatePanel does after a
// purchase or a refresh.
class UITrialShopController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
    std::vector<int> ShowTopRes() const override {
        return {static_cast<int>(GoodsId::TrialMedal), static_cast<int>(GoodsId::Gold), static_cast<int>(GoodsId::Gem)};
    }
    void GetAllComponent() override {
        ListContent = ContentPane()->GetList("ListContent");
        ListContent->SetItemRenderer([](int index, const Ref<UiObject>& item) {
            UiKitHelper::GetUiListChild<Com_TrialShopItem>(item).SetData(Player().PagodaShopMegs.at(index));
        });
    }
    void AddEvent() override { ListenClick<&UITrialShopController::OnRefresh>(ContentPane()->GetChild("Btn_Refresh")); }
    void UpdatePanel(bool) override {
        ListContent->SetNumItems(static_cast<int>(Player().PagodaShopMegs.size()));
        // Fills in the remaining time at once, instead of leaving the text as it was until the
        // next tick.
        UpdateTime();
    }
    void UpdateTime() override {
        SetPart(ContentPane()->GetText("TextTimeValue"),
                ActivityServices::Instance().GetActivity(ActivityType::Pagoda).RemainingTimeText());
    }
    void OnRefresh() {
        constexpr int title = 302089, content = 302090;
        // The price is read at the click, and the same number goes into the question.
        const int gems = SharedSettings::NewTowerGoodsPrice.Number();
        // The redraw waits for handleRefresh to call back, so the rows are read from the player's
        // data after the reply and not when the player confirms.
        AskToSpend(title, content, static_cast<int>(GoodsId::Gem), gems, 0,
                   [redraw = Guard([this] { UpdatePanel(false); })] { ServerHelper::handleRefresh(redraw); });
    }

    Ref<UiList> ListContent;
};
} // namespace

void RegisterTrialShopWindow() { UIServices::SetClass<UITrialShopController>(UiEnum::Panel_TrialShop); }

} // namespace Morvell
