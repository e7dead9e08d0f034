#pragma once
// What is inside: turns the rewards, chests and eggs of the tables into lists of things for the windows that show them.
// Giving them is the server's affair. Everything is worked out once and kept; a reference stays valid.

#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Morvell {

struct ChapterAwardsConfig;
struct ItemConfig;
struct PetConfig;
struct ShopBoxConfig;
struct ShopPetBoxConfig;

/// A pet of one quality.
struct PetConfigMeg {
    const PetConfig* Config = nullptr;
    int PetQuality = 0;
};

/// The texts of a chest or an egg (text ids) and the shown chances of its featured group.
struct BoxConfig {
    int ManTitle = 0;
    int Title = 0;
    int Name = 0;
    std::array<float, 2> QualityUpValue{};

    BoxConfig() = default;
    explicit BoxConfig(const ShopBoxConfig& row);
    explicit BoxConfig(const ShopPetBoxConfig& row);
};

/// One line of a chest's chances: a group, what stands for it, and what it may give.
struct ShopBoxQualityMeg {
    const ItemConfig* ConfigItem = nullptr; ///< stands for the group, unless a pet does
    PetConfigMeg Pet;
    float ShowValue = 0; ///< the chance as it is shown
    int ContentText = 0; ///< text id of the line
    std::vector<ItemData> Awards;
    std::string BgIcon; ///< the frame's colour
};

struct ShopBoxMeg {
    const ItemConfig* UpEquiptGroup = nullptr; ///< stands for the featured group; none without one
    std::vector<ShopBoxQualityMeg> QualityMegs;
    BoxConfig ShopBoxConfig;
    std::vector<ItemData> CanGetItem; ///< contents of the featured group
    ShopBoxQualityMeg PetGroup;       ///< eggs only: the featured group as a line of its own
};

class AwardServices : public Singleton<AwardServices> {
public:
    AwardServices();

    /// The things of an award; none (and logged) when there is no such award.
    const std::vector<ItemData>* GetAwardMeg(int AwardID);
    /// The things of several awards in a row.
    std::vector<ItemData> GetAwardMeg(const std::vector<int>& AwardIDs);
    /// What windows show of an award: a chest once, not once for each thing that it may hold.
    std::vector<ItemData> GetShownAward(int awardId);
    /// Appends the things of texts "id, quality, count", divided by `single`. A chest or egg becomes one entry for each
    /// thing that it may hold; war souls and skins are left out.
    void ParseAward(std::vector<ItemData>& newData, const std::vector<std::string>& awards, char single) const;
    /// The things in a reward box of the chapter map.
    const std::vector<ItemData>& GetAwardMeg_Chapter(const ChapterAwardsConfig& config);

    /// Contents and chances of an equipment chest and of a pet egg. Throws when the tables lack a row.
    const ShopBoxMeg& GetShopEquipBoxMeg(int shopBoxID);
    const ShopBoxMeg& GetShopPetBoxMeg(int shopBoxID);

private:
    std::map<int, std::vector<ItemData>> _allAwardMeg;
    std::map<int, ShopBoxMeg> _allShopEquipBoxMeg;
    std::map<int, ShopBoxMeg> _allShopPetBoxMeg;
    std::map<int, std::vector<ItemData>> _allAwardMeg_Chapter;
};

} // namespace Morvell
