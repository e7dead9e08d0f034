/*
 * Static helpers that windows share, with no state of their own. Picture helpers turn ids into
 * addresses by way of the config tables and give an empty text when a row is missing. Place
 * helpers convert between scene and UI root coordinates. List helpers measure through ListSize and
 * then resize the list or switch its scrolling, and the tip animations chain tweens, each started
 * by the end of the one before.
 */
#include "game/ui/UiKitHelper.h"

#include "engine/base/Log.h"
#include "engine/scene/Camera.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/items/ItemServices.h"
#include "game/app/root/GameController.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

// Pictures.

void UiKitHelper::SetURL(const Ref<UiLoader>& loader, const std::string& packageName, const std::string& resName) {
    loader->SetUrl(packageName + resName);
}

std::string UiKitHelper::GetItemIcon(int id) {
    const ItemConfig* item = ConfigService::Get<ItemConfig>(id);
    return item ? Public + item->Icon : "";
}

// The item type decides which config table is read. A missing row gives an empty text rather than
// the bare package prefix.
std::string UiKitHelper::GetIcon(int id) {
    const ItemType type = ItemServices::GetGameItemType(id);
    if (type == ItemType::Equip) {
        const EquipConfig* equip = ConfigService::Get<EquipConfig>(id);
        return equip ? Public + equip->Icon : "";
    }
    if (type == ItemType::Pet) {
        const PetConfig* pet = ConfigService::Get<PetConfig>(id);
        return pet ? Public + pet->Icon : "";
    }
    return type == ItemType::Item ? GetItemIcon(id) : "";
}

const ItemBG& UiKitHelper::GetItemBG(Quality quality) {
    const std::map<Quality, ItemBG>& frames = ItemServices::BGUrl();
    const auto found = frames.find(quality);
    // Gray must be in the table: at() throws when it is not.
    return found != frames.end() ? found->second : frames.at(Quality::Gray);
}

std::string UiKitHelper::GetPropertityIcon(int id) {
    switch (id) {
    case 10100:
        return "ui://Main/shengming";
    case 10200:
        return "ui://Main/gongji";
    case 10500:
        return "ui://Main/huifu";
    case 10800:
        return "ui://Main/bengdai";
    case 30302:
        return "ui://Main/guowangshouhu";
    case 30303:
        return "ui://Main/qishishouhu";
    case 30304:
        return "ui://Main/gongzhushouhu";
    default:
        return "";
    }
}

std::string UiKitHelper::GetPropertityUrl(PropertityType type) {
    if (type == PropertityType::ATK) return GetPropertityIcon(10200);
    if (type == PropertityType::Hp) return GetPropertityIcon(10100);
    LogError("没有匹配图标");
    return "";
}

// Places.

Vec2 UiKitHelper::ToScreenPos(Vec3 world) {
    // Goes from world to screen to the root's own coordinates; ToWorldPos takes the same steps in
    // reverse.
    return UiRoot::Instance().GlobalToLocal(Camera::Main()->WorldToScreen(world));
}

Vec3 UiKitHelper::ToWorldPos(Vec2 pos) {
    // A UI point has no depth, so the camera height is handed over along with it.
    return Camera::Main()->ScreenToWorld(UiRoot::Instance().LocalToGlobal(pos),
                                         GameController::Instance().CameraHeight());
}

// On a root of 1000 x 2000 this is (500, 1200).
Vec2 UiKitHelper::CenterPos() { return UiRoot::Instance().Size() * Vec2(0.5f, 0.6f); }

namespace {
/// What a list needs for its items, laid side by side or in rows of as many as its width holds.
struct ListSize {
    int Count = 0;
    Vec2 Item{0};
    float Row = 0, Column = 0, Rows = 0;

    // Measures by the first child and takes the others to be of the same size. Five items of 100 x
    // 50 with a column gap of 10 and a line gap of 5, in a list 320 wide: Row is 500 + 40 = 540,
    // Column 250 + 20 = 270. Three fit side by side, which makes two lines, so Rows is 100 + 5 =
    // 105.
    explicit ListSize(const Ref<UiList>& list) : Count(list->NumItems()) {
        const Ref<UiObject> first = list->GetChildAt(0);
        // Without a child there is nothing to measure, so the list counts as empty and the
        // resizing methods leave it alone.
        if (!first) Count = 0;
        if (Count == 0) return;
        const auto count = static_cast<float>(Count);
        Item = first->Size();
        Row = count * Item.x + (count - 1) * list->ColumnGap();
        Column = count * Item.y + (count - 1) * list->LineGap();
        // At least one item per line, so an item wider than the list does not lead to a division
        // by zero.
        const float lines = std::ceil(count / std::max(1.0f, std::floor(list->Width() / Item.x)));
        Rows = lines * Item.y + (lines - 1) * list->LineGap();
    }
};

bool ScrollsIf(const Ref<UiList>& list, bool isLarger) {
    // A list without a scroll part is left as it is, but the answer still tells whether the items
    // are too large.
    if (list->Scroll()) list->Scroll()->TouchEffect = isLarger;
    return isLarger;
}
} // namespace

void UiKitHelper::HorListAutoResize(const Ref<UiList>& list) {
    if (const ListSize size(list); size.Count > 0) list->SetWidth(size.Row);
}

void UiKitHelper::HorListResize(const Ref<UiList>& list) {
    if (const ListSize size(list); size.Count > 0) list->SetHeight(size.Rows);
}

void UiKitHelper::VerListResize(const Ref<UiList>& list) {
    if (const ListSize size(list); size.Count > 0) list->SetHeight(size.Column);
}

Vec2 UiKitHelper::GetListCenterPos(const Ref<UiList>& list) {
    const ListSize size(list);
    if (size.Count == 0) return Vec2(0);
    const auto count = static_cast<float>(size.Count);
    return {(count * size.Item.x + (count - 1) * list->LineGap()) * 0.5f, size.Item.y * -0.5f};
}

bool UiKitHelper::HorTouchEffect(const Ref<UiList>& list, bool isSetEffect) {
    // Without isSetEffect the list is neither measured nor changed, and the answer is false even
    // when its items do not fit.
    return isSetEffect && ScrollsIf(list, ListSize(list).Row > list->Width());
}

bool UiKitHelper::VerTouchEffect(const Ref<UiList>& list, bool isSetEffect) {
    return isSetEffect && ScrollsIf(list, ListSize(list).Rows > list->Height());
}

// Movement.

void UiKitHelper::ResetToFirstFrame(const Ref<UiTransition>& transition, bool isTran,
                                    std::function<void()> completion) {
    transition->PlayReverse(std::move(completion));
    // Must follow PlayReverse, as it cuts short the backward play that was just started.
    if (!isTran) transition->Stop(true, true);
}

void UiKitHelper::DoShowTipAnim(const Ref<UiComponent>& component, std::function<void()> completion) {
    // Starts beyond the left edge: at -1200 for a root 1000 wide. The component slides to the
    // middle of the design width at zero height, then unfolds, half a second each, and completion
    // is handed to the second tween.
    const float start = UiRoot::Instance().Width() * -1.2f;
    component->SetPivot(Vec2(0.5f), true);
    component->SetX(start);
    component->SetScale({1, 0});
    UiTween::To(component, start, UiRoot::DesignSize.x / 2, 0.5f)
        .Easing(Ease::Linear)
        .OnUpdate([component](float x) { component->SetX(x); })
        .OnComplete([component, completion = std::move(completion)] {
            UiTween::Scale(component, Vec2(1), 0.5f).Easing(Ease::Linear).OnComplete(completion);
        });
}

void UiKitHelper::DoScaleTipAnim(const Ref<UiComponent>& component, std::function<void()> completion) {
    // Taken before SetX moves the component, so that it can be put back after the fade and before
    // completion runs.
    const Vec2 place = component->Position();
    component->SetScale({1, 0});
    component->SetX(UiRoot::Instance().Width() / 2);
    UiTween::Scale(component, Vec2(1), 1).Easing(Ease::Linear).OnComplete([=] {
        UiTween::Fade(component, 0, 0.5f).OnComplete([=] {
            component->SetPosition(place);
            if (completion) completion();
        });
    });
}

} // namespace Morvell
