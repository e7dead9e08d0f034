/*
 * Fills the gear window from the equipment, item, attribute and hero services and keeps it current
 * through events. GetAllComponent looks up the widgets and makes one UIEquipped for each child of
 * the slot list, so it has to run before the events are connected. FirstSetEquipList loads _equips
 * and _itemDatas, and the list's provider, renderer and click handler then read them by entry
 * index, which ties the item count to the size of _equips. Changes of gear come back as events
 * that refresh one slot, the hero's model or the whole bag.
 */
#include "game/equipment/windows/UIEquipController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiScroll.h"
#include "game/app/framework/EventServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/screens/hints/HintController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/PanelParts.h"

#include <algorithm>

namespace Morvell {

/// One of the six slots.
class UIEquipController::UIEquipped : public PanelChild<UiButton, UIEquipController> {
public:
    using PanelChild::PanelChild;
    // Empty until GetComponents has run. RefreshEquipData and OnClick dereference it without a
    // check, so a slot must be initialised before it is given a piece or a click.
    std::optional<Btn_Equip> Cell;

    // Null is a valid argument and stands for an empty slot: the controller is switched off and
    // the cell is cleared instead of filled.
    void RefreshEquipData(const EquipPtr& equip) {
        SetPart(IsEquipped, equip != nullptr);
        if (equip) Cell->SetData(equip);
        else Cell->ClearData();
    }
    void RemoveEvent() override { View->OnClick.Remove<&UIEquipped::OnClick>(this); }

private:
    void GetComponents() override {
        // Clicks are taken on the slot's View, so the cell inside it is set to NoClick.
        Cell.emplace(View->GetCom("Btn_Equip")).NoClick = true;
        IsEquipped = View->GetController("IsEquipped");
    }
    void AddEvent() override { View->OnClick.Add<&UIEquipped::OnClick>(this); }
    void OnClick() {
        if (Cell->Equip) UIServices::Instance().OpenEquipData(Cell->Equip);
    }

    Ref<UiController> IsEquipped;
};

void UIEquipController::GetAllComponent() {
    constexpr int firstSlotHint = 1010, advanceHint = 1017;
    const Ref<UiComponent> content = ContentPane();
    Btn_ATK = content->GetButton("Btn_ATK");
    Btn_HP = content->GetButton("Btn_HP");
    Btn_Sort = content->GetButton("Btn_Sort");
    Btn_Advance = content->GetButton("Btn_Advance");
    Btn_OpenRecycle = content->GetButton("Btn_OpenRecycle");
    Btn_Skin = content->GetButton("Btn_Skin");
    Btn_EquipAdv = content->GetButton("Btn_EquipAdv");
    Text_Title = content->GetText("Text_Title");
    Graph_Hero = content->GetGraph("Graph_Hero");
    AddHint(std::make_shared<HintController>(advanceHint, Btn_Advance->GetController("HaveHint")));

    const Ref<UiComponent> bag = content->GetCom("Com_MyEquipments");
    IsEmpty = bag->GetController("IsEmpty");
    List_Equipment = bag->GetList("List_Equipment");
    List_Equipment->SetVirtual();
    List_Equipment->SetItemRenderer([this](int index, const Ref<UiObject>& item) { EquipRenderer(index, item); });
    // The layout chosen here decides the type of the item, and EquipRenderer tells the two kinds
    // of entry apart by that type alone.
    List_Equipment->SetItemProvider([this](int index) {
        return IsMaterialsEntry(index) ? "ui://Main/UIEquipPartGradeMat" : "ui://Public/Btn_Equip";
    });

    const Ref<UiList> slots = content->GetList("List_CurEquip");
    // The child's position serves as its EquipPart: for the icon, for the hint number (part 3 gets
    // 1010 + 3 = 1013) and as the index in _uiEquippeds that RefreshEquipped uses. Reordering the
    // children in the layout would put pieces into the wrong slots.
    for (int part = 0; part < slots->NumChildren(); ++part) {
        const Ref<UiButton> slot = slots->GetChildAt(part).As<UiButton>();
        slot->SetIcon(EquipServices::GetDefaultPartIcon(static_cast<EquipPart>(part)));
        AddHint(std::make_shared<HintController>(firstSlotHint + part, slot->GetController("IsHint")));
        _uiEquippeds.emplace_back(std::make_shared<UIEquipped>(slot, this))->Init();
    }
}

void UIEquipController::SetText() {
    SetPart(Btn_Sort, LanguageHelper::GetLanguage(110049));
    SetPart(Btn_Advance, LanguageHelper::GetLanguage(110051));
    SetPart(Text_Title, LanguageHelper::GetLanguage(110050));
    SetPart(Btn_OpenRecycle, LanguageHelper::GetLanguage(302477));
}

void UIEquipController::AddEvent() {
    EventServices::AddListener<&UIEquipController::RefreshEquipped>(CustomEventType::RefreshEquipped, this);
    EventServices::AddListener<&UIEquipController::ChangeEquip>(CustomEventType::ChangeEquipped, this);
    EventServices::AddListener<&UIEquipController::RefreshEquip>(CustomEventType::RefreshAllEquips, this);
    List_Equipment->OnClickItem.Add<&UIEquipController::ClickEquipList>(this);
    ListenClick<&UIEquipController::ChangeSort>(Btn_Sort);
    ListenClick<&UIEquipController::EquipAdvance>(Btn_Advance);
    ListenClick<&UIEquipController::OpenRecycle>(Btn_OpenRecycle);
    ListenClick<&UIEquipController::OpenSkinPanel>(Btn_Skin);
    ListenClick<&UIEquipController::OpenEquipSuitPanel>(Btn_EquipAdv);
    for (const auto& slot : _uiEquippeds) slot->RegisterEvent();
}

void UIEquipController::DelEvent() {
    // Event listeners, the list's click handler and the slots are released here one by one. A
    // listener added to EventServices in AddEvent needs its matching line here.
    EventServices::RemoveListener<&UIEquipController::RefreshEquipped>(CustomEventType::RefreshEquipped, this);
    EventServices::RemoveListener<&UIEquipController::ChangeEquip>(CustomEventType::ChangeEquipped, this);
    EventServices::RemoveListener<&UIEquipController::RefreshEquip>(CustomEventType::RefreshAllEquips, this);
    List_Equipment->OnClickItem.Remove<&UIEquipController::ClickEquipList>(this);
    for (const auto& slot : _uiEquippeds) slot->RemoveEvent();
}

void UIEquipController::OpenPanel_Derive() {
    // Has to come before RefreshEquip, which scrolls to this offset. A restored window skips the
    // reset and so returns to the offset stored earlier.
    if (!IsRestored()) _lastSelectIndex = 0;
    // Passing false holds the attribute texts back, so RefreshPro runs once after the loop and not
    // once for each part.
    for (const auto& [part, slot] : EquipServices::Instance().EquipGear) RefreshEquipped(part, false);
    RefreshEquip();
    RefreshPro();
    // Skin and gear may have changed while the tab was closed.
    SetHeroModel(HeroEquipServices::Instance().CreateUIHeroModel());
    Btn_Skin->SetVisible(SkinServices::Instance().IsSkinOpen());
}

void UIEquipController::DoClosePanel_Derive() {
    for (const auto& slot : _uiEquippeds) slot->Cell->ClearData();
    // Read while the list still has its items; once it is emptied there is no scroll offset left
    // to keep.
    _lastSelectIndex = List_Equipment->Scroll()->PosY();
    List_Equipment->SetNumItems(0);
    _equips.clear();
    _itemDatas.clear();
}

Ref<UiObject> UIEquipController::GetGuideTarget(const std::vector<int>& targetArgs) {
    constexpr int bagCell = 1, wornSlot = 2, pieceOfPart = 3, pieceForEmptySlot = 4;
    // The named part is tried first, then any piece, so the result is null only if the bag holds
    // no piece at all. A lone {3} lacks its part and drops through to the null at the end.
    if (targetArgs.size() >= 2 && targetArgs[0] == pieceOfPart) {
        const auto part = static_cast<EquipPart>(targetArgs[1]);
        const Ref<UiObject> piece = ShowPiece([=](const Equip& one) { return one.Config->Part == part; });
        return piece ? piece : ShowPiece([](const Equip&) { return true; }); // without one, any piece will do
    }
    // There is no fallback here: if every piece in the bag belongs to a part that is already worn,
    // the result is null.
    if (!targetArgs.empty() && targetArgs[0] == pieceForEmptySlot)
        return ShowPiece([](const Equip& one) { return !EquipServices::Instance().HaveEquipped(one.Config->Part); });
    // The materials entry is refused although it is a cell of the list. This case does not scroll,
    // unlike those that go through ShowPiece.
    if (targetArgs.size() >= 2 && targetArgs[0] == bagCell)
        return IsMaterialsEntry(targetArgs[1]) ? nullptr : List_Equipment->ItemAt(targetArgs[1]);
    if (!targetArgs.empty() && targetArgs[0] == wornSlot)
        for (const auto& slot : _uiEquippeds)
            if (slot->Cell->Equip) return slot->View;
    return nullptr;
}

/// Scrolls to the first piece in the bag that fits. None when there is none.
Ref<UiObject> UIEquipController::ShowPiece(const std::function<bool(const Equip&)>& fits) const {
    // Null entries, meaning the fillers and the materials entry, are skipped before the test, so
    // the callers' conditions can take a reference.
    const auto found = std::ranges::find_if(_equips, [&](const EquipPtr& piece) { return piece && fits(*piece); });
    if (found == _equips.end()) return nullptr;
    const int index = static_cast<int>(found - _equips.begin());
    // In a virtual list only the entries around the visible area have objects, so the scrolling
    // must come before ItemAt.
    List_Equipment->ScrollToView(index);
    return List_Equipment->ItemAt(index);
}

// --- the hero ---

void UIEquipController::RefreshEquipped(EquipPart part, bool isRefreshPro) {
    // A null from HaveEquipped empties the slot, so this serves for taking off as well as for
    // wearing. A part without a slot makes at() throw.
    _uiEquippeds.at(static_cast<std::size_t>(part))->RefreshEquipData(EquipServices::Instance().HaveEquipped(part));
    if (isRefreshPro) RefreshPro();
}

void UIEquipController::RefreshPro() {
    HeroProData& hero = PropertityServices::Instance().MyHeroBaseData();
    // The cast cuts off any fraction: 1234.9 would be shown as 1234.
    SetPart(Btn_ATK, std::to_string(static_cast<std::int64_t>(hero.ATK().CurrentVal())));
    SetPart(Btn_HP, std::to_string(static_cast<std::int64_t>(hero.HP().CurrentVal())));
}

// emplace destroys the former UIhero before it builds the new one, so nothing may hold on to the
// old object. Before the first call _uIhero is empty.
void UIEquipController::SetHeroModel(const HeroEquipData& model) { _uIhero.emplace(model).ShowOn(Graph_Hero); }

// The service gets the new part first, and only then is the model asked for. SetHeroModel replaces
// the UIhero, so the animation has to start after it or it would play on the object that is thrown
// away. The attribute texts are left to RefreshEquipped.
void UIEquipController::ChangeEquip(EquipPart part, int id) {
    HeroEquipServices::Instance().SetMyHeroSkinData(part, id);
    SetHeroModel(HeroEquipServices::Instance().GetUIHeroModel());
    _uIhero->PlayEquipChange();
}

void UIEquipController::ChangeSkin() {
    SetHeroModel(HeroEquipServices::Instance().CreateUIHeroModel());
    RefreshPro();
}

// --- the bag ---

void UIEquipController::RefreshEquip() {
    FirstSetEquipList();
    // Applied after the rebuild, which empties the list on its way. On a RefreshAllEquips event
    // the bag therefore goes back to the offset of the last chosen piece or the last closing, not
    // to where it has been scrolled since.
    List_Equipment->Scroll()->SetPosition({0, _lastSelectIndex});
}

void UIEquipController::FirstSetEquipList() {
    constexpr std::size_t columnCount = 5;
    // The list drops its items before the vectors are cleared, because provider and renderer look
    // entries up in them by index.
    List_Equipment->SetNumItems(0);
    _equips.clear();
    _itemDatas.clear();
    EquipServices::Instance().GetAllEquipOutEquipped(_equips);
    // Sorted before the padding below, which would otherwise hand null entries to EquipSort.
    EquipServices::EquipSort(_equips);
    ItemServices::Instance().GetPlayerItem(_itemDatas, {ShowBagType::EquipGradeMat, ShowBagType::AdvanceStone});
    // Rounds up to full rows of five and adds one entry for the materials. Seven pieces give (7 +
    // 4) / 5 * 5 + 1 = 11 entries: 0 to 6 are pieces, 7 to 9 are null fillers and 10 is the
    // materials. Ten pieces also give 11, without fillers.
    if (!_itemDatas.empty()) _equips.resize((_equips.size() + columnCount - 1) / columnCount * columnCount + 1);
    // Tested after the padding: materials without a single piece make one entry, so the bag does
    // not count as empty then.
    SetPart(IsEmpty, _equips.empty());
    List_Equipment->SetNumItems(static_cast<int>(_equips.size()));
}

bool UIEquipController::IsMaterialsEntry(int index) const {
    // The materials entry is as null as the fillers, so only its last position marks it. Without
    // materials the last entry is an ordinary piece, hence the first test.
    return !_itemDatas.empty() && index == std::ssize(_equips) - 1;
}

void UIEquipController::EquipRenderer(int index, const Ref<UiObject>& item) {
    if (const auto materials = item.As<UIEquipPartGradeMat>()) return materials->SetItemRenderer(_itemDatas);
    auto& cell = UiKitHelper::GetUiListChild<Btn_Equip>(item);
    const EquipPtr& equip = _equips.at(static_cast<std::size_t>(index));
    // With the pivot in the middle the cell shrinks towards its centre and not towards a corner.
    item->SetPivot(Vec2(0.5f));
    item->SetScale(Vec2(0.95f));
    cell.NoClick = true;
    cell.Show(equip != nullptr);
    // Fillers are hidden and cleared too, since a virtual list reuses its cells and this one may
    // have shown a piece before.
    if (!equip) return cell.ClearData();
    cell.SetData(equip);
    SetPart(cell.IsHint, EquipServices::IsBetter(EquipServices::Instance().HaveEquipped(equip->Config->Part), *equip));
}

void UIEquipController::ClickEquipList(UiTouch& touch) {
    // The child's place among the list's objects is not its entry number once a virtual list has
    // scrolled, so it is converted before _equips is read.
    const int index = List_Equipment->ChildIndexToItemIndex(List_Equipment->GetChildIndex(touch.Item));
    // Fillers and the materials entry are null here, and a click on them ends without opening
    // anything or changing the stored offset.
    const EquipPtr equip = _equips.at(static_cast<std::size_t>(index));
    if (!equip) return;
    _lastSelectIndex = List_Equipment->Scroll()->PosY();
    UIServices::Instance().OpenEquipData(equip);
}

void UIEquipController::ChangeSort() {
    EquipServices::ChangeSort();
    // Rebuilds without going through RefreshEquip, so the stored scroll offset is not applied to
    // the new order.
    FirstSetEquipList();
}

// --- other windows ---

void UIEquipController::EquipAdvance() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_EquipAdvance, UiLayer::GuideSpecial, UiPackageEnum::Main);
}

void UIEquipController::OpenRecycle() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_Recycle, UiLayer::Middle, UiPackageEnum::Main);
}

void UIEquipController::OpenSkinPanel() {
    LogInfo("打开皮肤界面");
    UIServices::Instance().OpenWindow(UiEnum::Panel_GotSkin, UiLayer::Middle, UiPackageEnum::Main);
}

void UIEquipController::OpenEquipSuitPanel() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_EquipSuit, UiLayer::Middle, UiPackageEnum::Main);
}

} // namespace Morvell
