#pragma once
// The square cell in which every thing is shown: a frame by its quality, its icon, a count, signs in the corners. All
// cells are made of it:
//
//     Com_GameItemBase       the cell itself
//       Com_ItemBase         shows also owned pieces, pets and war souls
//         Btn_ItemContainer  the usual one, "ui://Public/Btn_ItemContainer"
//         Btn_Equip          with a level and a red dot
//       Btn_AwardItem        with a button to claim it
//       Btn_AdvEquip         a slot of equipment or pets
//
// A cell is made from its component and filled as often as needed; in lists by UiKitHelper::GetUiListChild:
//
//     UiKitHelper::GetUiListChild<Btn_ItemContainer>(item).SetData(award);

#include "engine/ui/UiComponent.h"
#include "game/app/items/ItemData.h"
#include "game/config/Enums.h"

#include <string>

namespace Morvell {

struct EquipConfig;
struct IconBGConfig;
struct ItemConfig;
struct PetConfig;
struct SkinConfig;
struct WarSpiritConfig;

/// The sign in the upper left corner: the part, the element, or the mark of a fragment.
class Com_EquipType {
public:
    explicit Com_EquipType(const Ref<UiComponent>& com);
    Ref<UiLoader> BGQuality, BGGrade, Loader_Part;
    Ref<UiController> HaveMask;
    bool Have() const;

    void SetData(); ///< nothing
    void SetData(const std::string& bgUrl, EquipPart part, EquipGrade grade);
    void SetData(const std::string& quality, const std::string& grade);
    void SetData(const std::string& quality, const std::string& grade, EquipPart part);
    void SetData(const std::string& quality, const std::string& grade, PetElement element);
    void SetData(int iconBGID, PetElement element);
    void SetData(const IconBGConfig& row, Quality quality); ///< a fragment
};

/// The sign "+2" behind a quality.
class Com_QualityAdd {
public:
    explicit Com_QualityAdd(const Ref<UiComponent>& com);
    Ref<UiLoader> Loader_Icon;
    Ref<UiText> Text_Title;
    Ref<UiController> HaveMask;
    bool Have() const;

    void SetData(); ///< nothing
    void SetData(const std::string& url, int number);
};

class Com_GameItemBase : public RefTarget {
public:
    explicit Com_GameItemBase(const Ref<UiComponent>& com);

    Ref<UiComponent> Com_Base;
    Ref<UiLoader> LoaderBG, Icon, GradeBG, GradeIcon, MainMask;
    Ref<UiText> TextContent;
    Ref<UiController> HaveNum, showMask;
    Com_EquipType Com_Grade;
    Morvell::Com_QualityAdd Com_QualityAdd;

    bool NoClick = false;        ///< a click opens nothing
    bool ResponseParent = false; ///< clicks are for what the cell lies in
    int Number = 0;
    int Quality = 0;

    /// The row of the thing that is shown: one of them.
    const Morvell::ItemConfig* ItemConfig = nullptr;
    const Morvell::EquipConfig* EquipConfig = nullptr;
    const Morvell::PetConfig* PetConfig = nullptr;
    const Morvell::WarSpiritConfig* WarSpiritConfig = nullptr;
    const Morvell::SkinConfig* SkinConfig = nullptr;

    // --- what it shows ---

    virtual void SetData(const ItemData& item) { SetData(item.Id, item.Quality, item.Num); }
    /// Any thing by its id. `quality` counts for equipment and pets; a `number` below 1 is not shown.
    void SetData(int id, int quality, int number);
    void SetNumber(int number);
    void SetNumberText(const std::string& text);
    void SetHaveNum(bool isShown);
    void SetNumberColor(Color color);
    void SetFontSize(int size);
    void ShowMask(bool isShown);
    bool IsMaskOpened() const;
    virtual void SetSize(float /*size*/) {}

    // --- touches ---

    virtual void OnClickMy(UiTouch& touch);
    void TouchBegin(UiTouch& touch);
    /// Opens what tells about the thing.
    virtual void ShowTip();
    void ShowTips(const Ref<UiComponent>& anchor);

    // --- frames, for windows that choose them themselves ---

    void SetBGData(const IconBGConfig& row, EquipPart part, int quAdd = 0);
    void SetBGData(int randomEquipGrade, const IconBGConfig& row, int quAdd = 0);
    void SetBGData(const IconBGConfig& row, PetElement element, int quAdd = 0);
    void SetBGData(const IconBGConfig& row, Morvell::Quality quality, bool isFragment);
    void SetMainUrl(const IconBGConfig& row);
    void SetQualityAdd(const IconBGConfig& row, int quAdd);
    void ResetConfig();

protected:
    /// Whether a touch that begins here may press the button around the cell.
    virtual bool CanTouchBegin() const = 0;
    /// After each SetData.
    virtual void SetText() {}
    /// The component lies in a list on a button that gives way when it is pressed.
    static bool IsInPressedList(const Ref<UiComponent>& component);

private:
    // False when the tables do not know the thing.
    bool ShowItem(const Morvell::ItemConfig* row);
    bool ShowEquip(const Morvell::EquipConfig* row);
    bool ShowPet(const Morvell::PetConfig* row);
    template <class Row> bool ShowPlain(const Row* row);
};

} // namespace Morvell
