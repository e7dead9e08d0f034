#pragma once
// The element arena: its season, the line-up, the shop and the gifts, and how its monsters grow from round to round.

#include "game/app/framework/PrepareDataService.h"
#include "game/config/Enums.h"
#include "game/config/RowRef.h"
#include "game/net/records/ArenaRecords.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class PetData;
struct ElementSeasonConfig;
struct ElementShopConfig;

/// A turn's step, and the sum of all steps up to it. Per cents are fractions.
struct TurnAttr {
    float Percent = 0, Fixed = 0;
    float TotalPercent = 0, TotalFixed = 0;
};

struct ElementTurnAttribute {
    int Id = 0; ///< the turn
    TurnAttr BossAtk, MonsterAtk, MonsterHp, BossExtHurt;
};

struct ElementShopData {
    const ElementShopConfig* Config = nullptr;
    int BuyCount = 0; ///< purchases that are left
    bool IsSoldOut() const;
};

class ElementArenaServices : public PrepareDataService<ElementArenaServices> {
public:
    ElementArenaServices();

    using Pets = std::vector<std::shared_ptr<PetData>>;
    using Gift = std::shared_ptr<TimeOperateGift>; ///< shared with the cells in which its rewards are chosen

    RowRef<ElementSeasonConfig> CurSeasonConfig; ///< none: the arena is hidden
    std::vector<Gift> ElementGifts;
    std::vector<std::int64_t> EquipedPets;
    std::int64_t DoubleTime = 0; ///< until when its rewards are doubled
    int ElementWeekCount = 0;    ///< battles and sweeps of this week
    int ElementLimitCount = 0;   ///< from so many on the player may sweep
    std::vector<ElementGrade> groupAwards;

    void SetData(const ElementInfo& elementInfo);
    void SetCurSeason(int seasonId);
    void SetShopData(const std::vector<ElementShop>& shops);
    void SetGift(const std::vector<TimeOperateGift>& gifts);
    void SetEquipedPets(std::vector<std::int64_t> identities) { EquipedPets = std::move(identities); }

    /// That of the running battle, which may have outlasted its season; outside the arena's battles the current one.
    const ElementSeasonConfig* BattleSeason() const;
    /// Those of the line-up that the player still has.
    Pets GetCurSeasonEquipedPets() const;
    static std::vector<int> GetNeedLoadPets(const Pets& pets);

    /// Those of the four elements.
    static std::vector<int> Currencies() { return {1025, 1026, 1027, 1028}; }
    static std::vector<PetElement> GetElementShopTypes();
    /// The ids of a page's goods, in their order.
    const std::vector<int>& GetElementShopTypeData(PetElement element) const { return _shopPages.at(element); }
    /// Throws for a good that the shop does not have.
    ElementShopData& GetElementShopData(int id);

    /// What a place in a group of this grade wins.
    std::vector<ItemData> GetRankAwards(int grade, int order) const;
    /// For a turn that the table lacks, its last one.
    const ElementTurnAttribute& GetElementTurnAttribute(int roll) const;
    /// Puts its successor in the place of a gift that was bought.
    void ReplaceGift(const Gift& oldGift, Gift newGift);

private:
    void OnInit() override;
    void OnReset() override;

    std::vector<ElementTurnAttribute> _turns; ///< in the table's order
    std::map<int, ElementShopData> _shop;
    std::map<PetElement, std::vector<int>> _shopPages;
};

} // namespace Morvell
