#pragma once
// The player's equipment: what he owns and wears, and what can be done with it. It changes only with the login and with
// replies of the server; a completion runs after the change, and never when the server refuses.

#include "engine/base/Math.h"
#include "game/app/framework/GroupDict.h"
#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/equipment/Equip.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace Morvell {

struct BuffConfig;
struct EquipSuitConfig;

/// The suit that the worn pieces make, as the server has it.
struct EquipSuitInfo {
    const Morvell::EquipSuitConfig* EquipSuitConfig = nullptr; ///< none: no suit
    int configId = 0;
    int accomplish = 0;
};

/// One of the hero's six slots.
struct EquipedEquip {
    EquipPtr Equip; ///< none: it is empty
    std::string PartIcon;
};

/// The powers of a kind of piece, in the order in which they wake; none for an id without a row.
struct EquipAdditionData {
    std::vector<const BuffConfig*> Additions;
};

enum class EquipSortType { Quality, Level, Part };

class EquipServices : public Singleton<EquipServices> {
public:
    using Action = std::function<void()>;
    using Pieces = std::vector<EquipPtr>;
    using OnPiece = std::function<void(const EquipPtr&)>;
    using Change = std::pair<int, int>; ///< before and after

    EquipServices();

    // --- what is owned ---

    Pieces AllEquips; ///< the worn ones too
    GroupDict<EquipPart, EquipPtr> EquipPartGroups;
    GroupDict<int, EquipPtr> EquipIdGroups; ///< by their rows

    /// At each login: makes pieces and slots anew from the player's records.
    void RefreshEquipData();
    void AddEquip(const std::shared_ptr<EquipSaveData>& saveData, bool isTrack);
    void AddEquip(std::int64_t identify, int configId, int equipQuality, int level);
    /// An unworn piece was used up. The caller raises the events.
    void RemoveEquip(EquipPtr equip);
    void RemoveEquip(std::int64_t identify) { RemoveEquip(NeedEquip(identify)); }
    /// None when he has no such piece; NeedEquip throws then.
    EquipPtr GetEquip(std::int64_t identify) const;
    EquipPtr NeedEquip(std::int64_t identify) const;
    /// Appends the pieces that are not worn.
    void GetAllEquipOutEquipped(Pieces& resultEquips) const;

    // --- what is worn ---

    std::map<EquipPart, EquipedEquip> EquipGear;
    Morvell::EquipSuitInfo EquipSuitInfo;

    void Equip(const EquipPtr& equip, Action onComplete = {});
    void Unload(EquipPart part, Action onComplete = {});
    void SyncEquipSuitInfo(const ServerHelper::sEquipP& info);
    /// After a change of a piece: when it is worn, the hero's attributes and its slot follow.
    void RefreshIfWorn(const Morvell::Equip& equip) const;
    void CheckDressEquipTask(const Morvell::Equip& equip) const;

    /// The piece that is worn there, or none.
    EquipPtr HaveEquipped(EquipPart part) const;
    /// The worn pieces in the order of the parts.
    Pieces GetMyEquipeds() const;
    /// The row of the piece that is worn there, or 0.
    int GetMyEquipId(EquipPart part) const;
    /// Whether the hero wears this very piece.
    bool IsEquipped(const Morvell::Equip& equip) const;
    bool IsEquipped(std::int64_t identify) const;
    /// How many worn pieces have at least this quality, this level.
    int GetDressedEquipQualityNum(int quality) const;
    int GetDressedEquipLevelNum(int equipLevel) const;
    int GetDressedEquipMinLevel() const; ///< 0 when nothing is worn
    /// Whether `equip` beats the worn `playerEquip`, which may be none.
    static bool IsBetter(const EquipPtr& playerEquip, const Morvell::Equip& equip);

    // --- levels (EquipGrowth.cpp) ---

    static int GetEquipmentMaxLevel(const Morvell::Equip& equip);
    static int GetequipmentMaxLevel(const Morvell::Equip& equip, int equipmentQuality);
    static GoodsId PartToUpGradeMat(EquipPart part);
    /// The upgrade materials that he has.
    static std::vector<ItemData> GetAllEquipGradeMat();
    /// Material and gold for the next level; nothing at the highest.
    static std::vector<ItemData> GetUpGradeCost(const Morvell::Equip& equip);
    static bool CanUpGrade(const Morvell::Equip& equip);
    bool CurEquipGearCanUpGrade() const;
    /// One level, and as many as he can pay.
    void UpGrade(const EquipPtr& equip, OnPiece onComplete = {});
    void FastUpGrade(const EquipPtr& equip, OnPiece onComplete = {});

    /// What going back to level 1 returns: gold first, then materials.
    static std::vector<ItemData> GetRetrogressData(const Morvell::Equip& equip);
    static std::vector<ItemData> GetRetrogressData(const Pieces& consumeEquip);
    void Retrogress(const EquipPtr& equip, Action onComplete = {});

    // --- merging (EquipGrowth.cpp) ---

    /// The pieces for which he has all materials, and of these the low, unworn ones. Whoever reads them has them worked
    /// out first.
    std::set<std::int64_t> CanAdvanceEquipments, CanFastAdvanceEquipments;
    void ReflushAllCanAdvanceEquipments();
    bool CheckEquipCanAdvance() const { return !CanAdvanceEquipments.empty(); }
    bool CheckEquipCanQueckAdvance() const { return !CanFastAdvanceEquipments.empty(); }
    /// Whether `matEquip` may be merged into `advEquip`.
    bool IsAdvEquipMat(const Morvell::Equip& advEquip, const Morvell::Equip& matEquip) const;
    /// `consumeItem`: the stones that stand in for pieces, and their counts.
    void Advance(const EquipPtr& advanceEquip, const Pieces& consumeEquips, const std::map<int, int>& consumeItem,
                 std::function<void(const EquipPtr&, Change property, Change quality)> onComplete = {});
    /// Merges all low pieces; `onComplete` gets those that were raised.
    void QuickAdvance(std::function<void(const Pieces&)> onComplete = {});

    // --- orders of lists (EquipOrders.cpp) ---

    /// True when the first piece stands before the second.
    using Order = bool (*)(const EquipPtr&, const EquipPtr&);
    static EquipSortType GetCurEquipSortType();
    /// Chooses the next order; the device remembers it.
    static void ChangeSort();
    static Order GetSortComparison(EquipSortType type);
    static void EquipSort(Pieces& equips, EquipSortType type = GetCurEquipSortType());
    static void QualtiySort(Pieces& equips);            ///< worst first, then by id
    static void QualityPartSort(Pieces& equips);        ///< best first, then by part and id
    static void QualityLessIDLevelSort(Pieces& equips); ///< worst first, then by falling id and level

    // --- what the tables say (EquipTables.cpp) ---

    /// None, logged, when there is no such row.
    static const EquipQualityConfig* GetEquipQuality(EquipGrade grade, int quality, EquipPart part);
    static const EquipQualityLevelConfig* GetEquipQualityLevelConfig(int equipQuality);
    static std::vector<const EquipConfig*> GetallEquip_Grade(EquipGrade equipGrade);
    static std::vector<const EquipConfig*> GetallEquip_Grade(EquipGrade equipGrade, EquipPart equipPart);
    static EquipAdditionData GetEquipAdditionData(int id);
    /// The colour that is shown for a quality, and the quality of a colour and its "+N".
    static Quality EquipQualityToQuality(int equipQuality);
    static int QualityToEquipQuality(Quality quality, int level);
    /// The lowest and the highest quality of each colour.
    static std::map<Quality, std::pair<int, int>> QualilityLimitDatas();
    static std::string GetEquipQualityLanguage(int equipQualtiy, bool showQualityLevel);
    static Color GetColorByQuality(int quality);
    /// The sign of an empty slot; empty for what is no part.
    static std::string GetDefaultPartIcon(EquipPart part);
    /// Of life and attack; empty for the others.
    static std::string GetPropertyName(PropertityType propertyType);
    static std::string GetEquipAdditionName(const Morvell::Equip& equip);

private:
    void Keep(const EquipPtr& equip);
    void AfterUpGrade(const EquipPtr& equip, const OnPiece& onComplete) const;
};

} // namespace Morvell
