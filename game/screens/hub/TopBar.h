#pragma once
// The counters at the top of the main screen: level, energy, gold, gems and what single features pay with. Each keeps
// itself up to date. Rewards that fly in count it up instead (UIMainController).
//
// Windows over the main screen choose which counters show:
//
//     main->TopBar->SetStatus(TopBarStatus::Status2);

#include "engine/ui/UiButton.h"
#include "game/Engine.h"
#include "game/config/Enums.h"

#include <functional>
#include <memory>
#include <vector>

namespace Morvell {

enum class TopBarStatus {
    Status1, ///< the main screen
    Status2, ///< talents: their material in place of energy
    Status3  ///< war souls: gold, gems and soul stones
};

class TopBar : public RefTarget {
public:
    class TopBarItemBase : public RefTarget {
    public:
        TopBarItemBase(GoodsId goodId, const Ref<UiComponent>& component);
        const GoodsId GoodId;
        Ref<UiComponent> Com;
        std::function<void(GoodsId)> onClick;

        /// The pulse when something arrives.
        void PlayToBig() const;
        virtual void AddEvent();
        virtual void DelEvent();
        /// Shows the player's count, unless a flight is to count it up.
        virtual void Refresh();
        virtual void SetValue(int value);
        virtual void OpenPanel() {}
        virtual void ClosePanel() {}

    private:
        Ref<UiTransition> _ToBig;
    };
    using TopBarItem = TopBarItemBase;

    /// The level and the way to the next one.
    class ExpBarItem : public TopBarItemBase {
    public:
        ExpBarItem(GoodsId goodId, const Ref<UiComponent>& component);
        void AddEvent() override;
        void DelEvent() override;
        void Refresh() override;

    private:
        void OnUpLevel() { Refresh(); }
        Ref<UiProgressBar> Pro_EXP;
        Ref<UiText> Text_Lv;
    };

    /// The energy of its maximum, and when the next point comes.
    class EnergyItem : public TopBarItemBase {
    public:
        EnergyItem(GoodsId goodId, const Ref<UiComponent>& component);
        void Refresh() override;
        void SetValue(int value) override;
        void ClosePanel() override;

    private:
        void RefreshEnergyTime();
        Ref<UiText> Text_EnergyRecoverTime;
    };

    explicit TopBar(const Ref<UiComponent>& contentPanel);
    TopBarStatus CurStatus = TopBarStatus::Status1;
    std::function<void(GoodsId)> onClickItem;

    /// Throws for things that the bar does not count.
    TopBarItemBase& GetItem(GoodsId goodsId) const;
    void SetStatus(TopBarStatus status);

    void AddEvent();
    void DelEvent();
    void Refresh();
    void OpenPanel();
    void ClosePanel();

private:
    void OnClickBarItem(GoodsId goodsId) const;
    Ref<UiList> barList;
    std::vector<std::unique_ptr<TopBarItemBase>> Items;
};

} // namespace Morvell
