#pragma once
// Rewards that fly: a handful of icons bursts out where the player got something and flies to the counter that holds
// it. The first to arrive lets the counter count up (AddResourceEffect), each lets it pulse (FlyOnResourceEffect).
//
//     UIServices::Instance().OpenFlyItem(item, startPos, number);
//
// Several rewards fly side by side; the window closes with the last icon.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"
#include "game/ui/FlyingRewards.h"

#include <memory>
#include <vector>

namespace Morvell {

class UIFlyItemController : public BaseUi, public IUpdate, public IFlyItems {
public:
    void SetData(int number, FlyItemMoveTargetType target, Vec2 startPos, const ItemConfig* item,
                 const EquipConfig* equip) override;
    void DoUpdate() override;

protected:
    void DoClosePanel_Derive() override;

private:
    /// The flight of one reward.
    struct FlyItemJob {
        int waitCreateCount = 0; ///< icons that have not left yet
        int haveCount = 0;       ///< icons in the air
        Vec2 createCD{0, 0.1f};  ///< seconds since the last one left, and until the next one does
        FlyItemMoveTargetType FlyItemMove{};
        Vec2 StartPos{0};
        std::string Icon;
        bool sendChange = false; ///< the counter has been told
        int number = 0;

        bool CanCreate();
        void SendChange();
        /// True when it was the last one.
        bool OnRecycleCom();
    };
    using Job = std::shared_ptr<FlyItemJob>;

    /// One icon. It stays with its component, which is used again and again.
    class Com_FlyItem_0 : public RefTarget {
    public:
        explicit Com_FlyItem_0(const Ref<UiComponent>& component);
        Ref<UiComponent> Com;
        Job FlyItemJob;
        std::function<void(Com_FlyItem_0&)> OnEnd;
        void SetData(Job job, Vec2 end);

    private:
        void PlaySound_BeginMove() const;
        void DoStart();
        void OnMove(float fraction);
        Ref<UiLoader> Icon;
        Vec2 endPos{0};
        bool doEnd = false; ///< it shrinks
        float moveTime = 0;
    };

    void ShowFly(const Job& job);
    Com_FlyItem_0& GetFlyItem();
    void Recycle(Com_FlyItem_0& icon);

    std::vector<Job> showNumber;
};

} // namespace Morvell
