/*
 * Draws any game item in one cell. SetData finds the kind of an id, keeps its config row, and lets
 * a Show method for that kind choose the icon and a SetBGData overload for the frame and the two
 * signs. Number, mask and tips then build on that state: ShowMask copies the frame that is shown,
 * and ShowTips opens the window that fits the config pointer that is set. Cells are reused, so
 * each path also clears what an earlier thing may have left.
 */
#include "game/ui/cells/Com_GameItemBase.h"

#include "engine/base/Log.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"
#include "game/ui/dialogs/UITipsController.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

// The sign in the upper left corner.

Com_EquipType::Com_EquipType(const Ref<UiComponent>& com) {
    // A cell may lack this sign. Its parts then stay null, and Have answers false.
    if (!com) return;
    BGQuality = com->GetLoader("BGQuality");
    BGGrade = com->GetLoader("BGGrade");
    Loader_Part = com->GetLoader("Loader_Part");
    HaveMask = com->GetController("HaveMask");
}

// The background decides, so a sign cleared by SetData() counts as absent and gets no mask.
bool Com_EquipType::Have() const { return BGQuality && !BGQuality->Url().empty(); }

void Com_EquipType::SetData() {
    SetData("", "");
    SetPart(Loader_Part, "");
}
void Com_EquipType::SetData(const std::string& bgUrl, EquipPart part, EquipGrade grade) {
    // Deity alone gets a picture for its grade here; any other grade clears it.
    SetData(bgUrl, grade == EquipGrade::Deity ? PublicUrl("xuancaiquan") : "", part);
}
void Com_EquipType::SetData(const std::string& quality, const std::string& grade) {
    SetPart(BGQuality, quality);
    SetPart(BGGrade, grade);
}
void Com_EquipType::SetData(const std::string& quality, const std::string& grade, EquipPart part) {
    SetData(quality, grade);
    SetPart(Loader_Part, EquipServices::GetDefaultPartIcon(part));
}
void Com_EquipType::SetData(const std::string& quality, const std::string& grade, PetElement element) {
    SetData(quality, grade);
    SetPart(Loader_Part, PetServices::GetElementIcon(element));
}
void Com_EquipType::SetData(int iconBGID, PetElement element) {
    // An unknown id leaves the sign as it was.
    if (const auto* row = ConfigService::Get<IconBGConfig>(iconBGID))
        SetData(PublicUrl(row->PartBG), PublicUrl(row->GradePartBG), element);
}
// The unnamed parameter just selects this overload; the picture of the part is the same for every
// quality.
void Com_EquipType::SetData(const IconBGConfig& row, Quality) {
    SetData(PublicUrl(row.PartBG), PublicUrl(row.GradePartBG));
    SetPart(Loader_Part, PublicUrl("suipianbiaozhi"));
}

// The sign behind a quality.

Com_QualityAdd::Com_QualityAdd(const Ref<UiComponent>& com) {
    if (!com) return;
    Loader_Icon = com->GetLoader("Loader_Icon");
    Text_Title = com->GetText("Text_Title");
    HaveMask = com->GetController("HaveMask");
}

bool Com_QualityAdd::Have() const { return Loader_Icon && !Loader_Icon->Url().empty(); }

void Com_QualityAdd::SetData() {
    SetPart(Loader_Icon, "");
    SetPart(Text_Title, "");
}
// Writes the number even when it is 0; SetQualityAdd keeps that case away.
void Com_QualityAdd::SetData(const std::string& url, int number) {
    SetPart(Loader_Icon, url);
    SetPart(Text_Title, std::to_string(number));
}

// The cell.

Com_GameItemBase::Com_GameItemBase(const Ref<UiComponent>& com)
    : Com_Base(com), Com_Grade(com->GetCom("Com_Grade")), Com_QualityAdd(com->GetCom("Com_QualityAdd")) {
    LoaderBG = com->GetLoader("LoaderBG");
    Icon = com->GetLoader("Icon");
    GradeBG = com->GetLoader("GradeBG");
    GradeIcon = com->GetLoader("GradeIcon");
    MainMask = com->GetLoader("MainMask");
    TextContent = com->GetText("TextContent");
    HaveNum = com->GetController("HaveNum");
    showMask = com->GetController("showMask");
}

// Run before each new thing, so that at most one of these is set. ShowTips takes the first one it
// finds, and a leftover would open the wrong window.
void Com_GameItemBase::ResetConfig() {
    ItemConfig = nullptr;
    EquipConfig = nullptr;
    PetConfig = nullptr;
    WarSpiritConfig = nullptr;
    SkinConfig = nullptr;
}

namespace {
const IconBGConfig& Frame(int iconBGID) {
    // Built once and kept, so that the reference returned for an id without a row stays valid.
    static const IconBGConfig plain = [] {
        IconBGConfig row;
        row.MainBG = "tongyongkuang";
        return row;
    }();
    const IconBGConfig* row = ConfigService::Get<IconBGConfig>(iconBGID);
    return row ? *row : plain;
}

/// A small cell is a large one scaled down; its count must not go down with it further than one can read.
void KeepCountReadable(const Ref<UiText>& count) {
    constexpr float smallest = 21;
    constexpr int levels = 2; // the cell and the Com_Item around it: a loader scales what it holds
    if (!count) return;
    float scale = 1;
    Ref<UiComponent> around = count->Parent();
    // Multiplies the scales of the two components around the text: a cell at 0.5 in one at 0.8
    // gives 0.4.
    for (int i = 0; i < levels && around; ++i, around = around->Parent()) scale *= around->Scale().x;
    // At 0.4 a font of 20 would look like 8, so it becomes 21 / 0.4 = 52.5, rounded up to 53. A
    // second call changes nothing, since 53 * 0.4 is 21.2. The test for a scale above 0 also keeps
    // the division from failing.
    if (scale > 0 && count->FontSize() * scale < smallest) count->SetFontSize(std::ceil(smallest / scale));
}
} // namespace

void Com_GameItemBase::SetData(int id, int quality, int number) {
    Number = number;
    // Stored before the switch, because ShowEquip and ShowPet read the member to find their rows.
    Quality = quality;
    ResetConfig();
    bool isShown = false;
    switch (ItemServices::GetGameItemType(id)) {
    case ItemType::Item:
        // The row is stored and passed on in one step. Here and in the cases below, a null row
        // makes the Show method return false.
        isShown = ShowItem(ItemConfig = ConfigService::Get<Morvell::ItemConfig>(id));
        break;
    case ItemType::Equip:
        isShown = ShowEquip(EquipConfig = ConfigService::Get<Morvell::EquipConfig>(id));
        break;
    case ItemType::Pet:
        isShown = ShowPet(PetConfig = ConfigService::Get<Morvell::PetConfig>(id));
        break;
    case ItemType::WarSoul:
        isShown = ShowPlain(WarSpiritConfig = ConfigService::Get<Morvell::WarSpiritConfig>(id));
        break;
    case ItemType::Skin:
        isShown = ShowPlain(SkinConfig = ConfigService::Get<Morvell::SkinConfig>(id));
        break;
    }
    if (!isShown) { // an empty cell is better than a window that stays half filled
        LogError("物品配置不存在 ID:{}", id);
        SetPart(Icon, "");
        // Taking the path for things that are no fragments also clears both signs.
        SetBGData(Frame(0), Morvell::Quality::Gray, false);
    }
    // A count of 1 is written out; 0 or less hides the number.
    SetHaveNum(number >= 1);
    if (number >= 1) SetNumber(number);
    // Comes last, so that a derived cell can add its own texts to a finished one.
    SetText();
}

bool Com_GameItemBase::ShowItem(const Morvell::ItemConfig* row) {
    if (!row) return false;
    SetPart(Icon, PublicUrl(row->Icon));
    const IconBGConfig& frame = Frame(row->IconBGID);
    // The type of the arguments picks the overload of SetBGData: an element for pet things, a
    // leading grade for chests, a quality for fragments, otherwise a part.
    switch (row->GameItemType) {
    case ItemKind::PetItem:
    case ItemKind::Egg:
    case ItemKind::PetFood:
        SetBGData(frame, row->Element);
        break;
    case ItemKind::Chest:
        SetBGData(static_cast<int>(row->Grade), frame);
        break;
    case ItemKind::Fragment:
        SetBGData(frame, row->Quality, true);
        break;
    default:
        SetBGData(frame, row->Part);
        break;
    }
    return true;
}

bool Com_GameItemBase::ShowEquip(const Morvell::EquipConfig* row) {
    // A piece needs its own row and one for its grade, quality and part, since the frame comes
    // from the second. If either is missing, nothing is drawn and SetData shows the empty cell.
    const auto* quality = row ? EquipServices::GetEquipQuality(row->Grade, Quality, row->Part) : nullptr;
    if (!quality) return false;
    const EquipQualityLevelConfig* level = EquipServices::GetEquipQualityLevelConfig(Quality);
    SetPart(Icon, PublicUrl(row->Icon));
    // Without a row for the level the plus is 0, which hides the sign behind the quality.
    SetBGData(Frame(quality->IconBGID), row->Part, level ? level->ShowQualityLevel : 0);
    return true;
}

bool Com_GameItemBase::ShowPet(const Morvell::PetConfig* row) {
    // The row of a pet's quality is found by an id made from quality, attribute, element and
    // grade. As with equipment, that row names the frame.
    const auto* quality = row ? ConfigService::Get<PetQualityConfig>(
                                    PetServices::GetPetQualityId(Quality, row->AttributeType, row->Element, row->Grade))
                              : nullptr;
    if (!quality) return false;
    const auto* level = ConfigService::Get<PetQualityLevelConfig>(Quality);
    SetPart(Icon, PublicUrl(row->Icon));
    SetBGData(Frame(quality->IconBGID), row->Element, level ? level->ShowQualityLevel : 0);
    return true;
}

// For rows that bring their own frame and quality, here war souls and skins.
template <class Row> bool Com_GameItemBase::ShowPlain(const Row* row) {
    if (!row) return false;
    SetPart(Icon, PublicUrl(row->Icon));
    SetBGData(Frame(row->IconBGID), row->Quality, false);
    return true;
}

void Com_GameItemBase::SetNumber(int number) {
    Number = number;
    // The number is shortened first and then put into the text, so 12500 reads as x12.5K.
    SetPart(TextContent, LanguageHelper::GetLanguageFormat(110114, {MathHelper::ToKMB(number)}));
    KeepCountReadable(TextContent);
}

void Com_GameItemBase::SetNumberText(const std::string& text) {
    // SetData may have hidden the number for a count of 0, so it is switched on again. Number
    // keeps its value.
    SetHaveNum(true);
    SetPart(TextContent, text);
    KeepCountReadable(TextContent);
}

void Com_GameItemBase::SetHaveNum(bool isShown) { SetPart(HaveNum, isShown); }

void Com_GameItemBase::SetNumberColor(Color color) {
    if (TextContent) SetPriceColor(TextContent, color);
}
void Com_GameItemBase::SetFontSize(int size) {
    if (TextContent) TextContent->SetFontSize(static_cast<float>(size));
    // The size asked for may be raised again: 18 in an unscaled cell ends as 21.
    KeepCountReadable(TextContent);
}

void Com_GameItemBase::ShowMask(bool isShown) {
    SetPart(showMask, isShown);
    // The mask takes the picture of the frame and so its shape. Call this after SetData, which
    // does not renew the mask.
    if (isShown && LoaderBG) SetPart(MainMask, LoaderBG->Url());
    // Each sign has a mask of its own, lit if the sign shows a picture; otherwise a dark patch
    // would lie where there is no sign.
    SetPart(Com_QualityAdd.HaveMask, isShown && Com_QualityAdd.Have());
    SetPart(Com_Grade.HaveMask, isShown && Com_Grade.Have());
}

bool Com_GameItemBase::IsMaskOpened() const { return showMask && showMask->SelectedIndex() == 1; }

// Frames.

void Com_GameItemBase::SetMainUrl(const IconBGConfig& row) {
    SetPart(LoaderBG, PublicUrl(row.MainBG));
    SetPart(GradeIcon, PublicUrl(row.GradeIcon));
}

void Com_GameItemBase::SetQualityAdd(const IconBGConfig& row, int quAdd) {
    // Both a level and a picture for it are needed. A plus of 2 on a frame without LevelBG shows
    // nothing.
    if (quAdd == 0 || row.LevelBG.empty())
        Com_QualityAdd.SetData();
    else
        Com_QualityAdd.SetData(PublicUrl(row.LevelBG), quAdd);
}

void Com_GameItemBase::SetBGData(const IconBGConfig& row, EquipPart part, int quAdd) {
    SetMainUrl(row);
    SetPart(GradeBG, PublicUrl(row.GradeBG));
    // A frame without PartBG has no corner sign. Clearing it also empties Loader_Part, which other
    // cells may read as their icon.
    if (row.PartBG.empty())
        Com_Grade.SetData();
    else
        Com_Grade.SetData(PublicUrl(row.PartBG), PublicUrl(row.GradePartBG), part);
    SetQualityAdd(row, quAdd);
}

// The same steps as for equipment, with the icon of an element in the corner instead of that of a
// part.
void Com_GameItemBase::SetBGData(const IconBGConfig& row, PetElement element, int quAdd) {
    SetMainUrl(row);
    SetPart(GradeBG, PublicUrl(row.GradeBG));
    if (row.PartBG.empty())
        Com_Grade.SetData();
    else
        Com_Grade.SetData(PublicUrl(row.PartBG), PublicUrl(row.GradePartBG), element);
    SetQualityAdd(row, quAdd);
}

void Com_GameItemBase::SetBGData(int randomEquipGrade, const IconBGConfig& row, int quAdd) {
    SetMainUrl(row);
    Com_Grade.SetData();
    // The row's own GradeBG is not used here: a grade other than 0 gets one fixed picture, and 0
    // gets none.
    SetPart(GradeBG, randomEquipGrade != 0 ? PublicUrl("xuancai") : "");
    SetQualityAdd(row, quAdd);
}

void Com_GameItemBase::SetBGData(const IconBGConfig& row, Morvell::Quality quality, bool isFragment) {
    SetMainUrl(row);
    SetPart(GradeBG, PublicUrl(row.GradeBG));
    if (isFragment)
        Com_Grade.SetData(row, quality);
    else
        Com_Grade.SetData();
    Com_QualityAdd.SetData(); // the cell may have shown a piece of equipment before
}

// Touches.

void Com_GameItemBase::OnClickMy(UiTouch& touch) {
    // With either flag set the touch travels on to whatever holds the cell. Otherwise it ends
    // here, so that the holder does not react to the same click.
    if (NoClick || ResponseParent) return;
    touch.StopPropagation();
    ShowTip();
}

void Com_GameItemBase::TouchBegin(UiTouch& touch) {
    // Stopping the start of the touch keeps the components further up from seeing it.
    if (!CanTouchBegin()) touch.StopPropagation();
}

// Looks exactly two steps up: the parent must be a list and the list's parent a button. A cell
// that lies directly in a button is not found here.
bool Com_GameItemBase::IsInPressedList(const Ref<UiComponent>& component) {
    const Ref<UiList> list = component->Parent().As<UiList>();
    const Ref<UiButton> button = list ? list->Parent().As<UiButton>() : nullptr;
    return button && button->HasPressEffect;
}

void Com_GameItemBase::ShowTip() { ShowTips(Com_Base); }

void Com_GameItemBase::ShowTips(const Ref<UiComponent>& anchor) {
    UIServices& windows = UIServices::Instance();
    UiLayer layer = UiLayer::Middle;
    // Walks up from the anchor and takes the highest layer of the windows that hold it, so that
    // details do not open beneath them. The start value makes Middle the lowest result.
    for (Ref<UiComponent> holder = anchor; holder; holder = holder->Parent())
        if (const Ref<BaseUi> window = holder.As<BaseUi>()) layer = std::max(layer, window->WindowInfo.Layer);
    if (ItemConfig) {
        if (const Ref<UITipsController> tips = windows.TipsUI()) tips->ShowTip(*ItemConfig, anchor, false);
    } else if (EquipConfig) {
        windows.OpenEquipData(EquipConfig, Quality, layer);
    } else if (PetConfig) {
        // The cell knows just a row and a quality, so a pet is made from the two for the window to
        // show.
        windows.OpenPetData(std::make_shared<PetData>(PetSaveData(PetConfig->Id, Quality)), false, layer);
    } else if (WarSpiritConfig) {
        windows.ShowWarSoulData(WarSpiritConfig, true, layer);
    }
}

} // namespace Morvell
