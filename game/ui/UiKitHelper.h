#pragma once
// What all windows need: the code behind list items, addresses of pictures, and places in the scene and on screen.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiList.h"
#include "game/Engine.h"
#include "game/config/BattleEnums.h"
#include "game/config/Enums.h"

#include <functional>
#include <memory>
#include <string>

namespace Morvell {

struct ItemBG;

class UiKitHelper {
public:
    // Packages, as addresses begin.
    static constexpr const char *Login = "ui://Login/", *Battle = "ui://Battle/", *Main = "ui://Main/",
                                *Public = "ui://Public/", *Guide = "ui://Guide/", *Store = "ui://Store/",
                                *Activity = "ui://Activity/", *Season = "ui://Season/", *Jigsaw = "ui://Jigsaw/";
    static constexpr const char *MonsterHpCom = "Com_HpSlider", *HeroHpCom = "Com_HeroHpSlider";
    static constexpr const char* HaveAd = "HaveAD";
    /// Flying things scatter within it.
    static constexpr Vec2 RandomValue{-70, 70};

    /// The code behind a list's item: made once for each item object and kept in its Data, also when the list reuses
    /// the item. T derives from RefTarget and is made from the component; `init` runs once, after that.
    ///     auto& row = UiKitHelper::GetUiListChild<RankRow>(item);
    template <class T> static T& GetUiListChild(const Ref<UiObject>& item, const std::function<void(T&)>& init = {}) {
        if (const auto* kept = std::any_cast<std::shared_ptr<RefTarget>>(&item->Data))
            if (T* wrapper = dynamic_cast<T*>(kept->get())) return *wrapper;
        auto made = std::make_shared<T>(item.As<UiComponent>());
        T& wrapper = *made;
        item->Data = std::shared_ptr<RefTarget>(std::move(made));
        if (init) init(wrapper);
        return wrapper;
    }

    // --- pictures ---

    static void SetURL(const Ref<UiLoader>& loader, const std::string& packageName, const std::string& resName);
    /// Of an ItemConfig row.
    static std::string GetItemIcon(int id);
    static std::string GetItemIcon(GoodsId id) { return GetItemIcon(static_cast<int>(id)); }
    static std::string GetItemIcon(const std::string& icon) { return Public + icon; }
    static std::string GetMosnterIcon(const std::string& icon) { return Public + icon; }
    static std::string GetAngleItemIcon(const std::string& name) { return Battle + name; }
    /// Of any thing that a player can own; empty for war souls, skins and unknown ids.
    static std::string GetIcon(int id);
    /// The frames of a quality; those of Gray when it has none.
    static const ItemBG& GetItemBG(Quality quality);
    /// Of an attribute; empty when it has none.
    static std::string GetPropertityIcon(int id);
    static std::string GetPropertityUrl(PropertityType type); ///< of attack and HP only

    // --- places ---

    /// A point of the board on the UI, and back.
    static Vec2 ToScreenPos(Vec3 world);
    static Vec3 ToWorldPos(Vec2 pos);
    /// Where things gather that belong nowhere else: a little below the middle.
    static Vec2 CenterPos();

    // Lists that are as large as their items need. Nothing happens to an empty one.
    static void HorListAutoResize(const Ref<UiList>& list);
    static void HorListResize(const Ref<UiList>& list); ///< rows of as many items as its width holds
    static void VerListResize(const Ref<UiList>& list);
    static Vec2 GetListCenterPos(const Ref<UiList>& list);
    /// With `isSetEffect`, the list scrolls only when its items do not fit; answers whether it does.
    static bool HorTouchEffect(const Ref<UiList>& list, bool isSetEffect = false);
    static bool VerTouchEffect(const Ref<UiList>& list, bool isSetEffect = false);

    // --- movement ---

    /// Plays a transition backwards, or goes to its first frame at once.
    static void ResetToFirstFrame(const Ref<UiTransition>& transition, bool isTran,
                                  std::function<void()> completion = {});
    static void DoShowTipAnim(const Ref<UiComponent>& component, std::function<void()> completion = {});
    static void DoScaleTipAnim(const Ref<UiComponent>& component, std::function<void()> completion = {});
};

} // namespace Morvell
