#pragma once
// The player's pets: the collection, the three battle slots, the order of lists, and what can be levelled and merged.
// The server owns all of it but the order: it changes only with the login and with replies.

#include "engine/base/Math.h"
#include "game/app/framework/GroupDict.h"
#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/config/PetRules.h"
#include "game/pets/battle/BattlePets.h"

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

namespace Morvell {

class PetData;
using PetPtr = std::shared_ptr<PetData>;
using PetList = std::vector<PetPtr>;

/// An element is also a filter.
enum class PetSortType { Quality, Level, Fire, Ice, Thunder, Hikari };

class PetServices : public Singleton<PetServices>, public BattlePets {
public:
    PetServices();

    // --- the collection ---

    std::unordered_map<std::int64_t, PetPtr> AllPet;
    PetList AllPetList; ///< in the order of their arrival
    GroupDict<PetElement, PetPtr> PetElementGroups;
    GroupDict<int, PetPtr> PetIdGroups;

    /// Replaces the collection and the slots.
    void InitAllPets(const PetList& pets, const std::vector<std::int64_t>& slots);
    /// A pet that is held already is changed instead.
    void AddPet(const PetPtr& pet, bool isRefund = false); ///< tasks do not count one that only comes back
    /// The slots stay as they are.
    void RemovePet(std::int64_t identify);
    void RemovePet(const PetPtr& pet);
    /// They answer with the pet; none, and logged, when it is not held.
    PetPtr ChangePetLevel(std::int64_t identify, int level);
    PetPtr ChangePet(std::int64_t identify, int quality, int level);
    PetPtr ChangePet(const ServerHelper::Equip4& entry); ///< by a merge, which tasks count

    /// None when it is not held.
    PetPtr GetPet(std::int64_t identify) const;
    PetList GetAllPet(bool includeEquiped) const;
    /// Those that the stored sort lets through, not yet sorted.
    PetList GetSortPets(bool includeEquiped) const;
    PetList GetPetsByElementType(PetElement element) const;
    /// Of each kind the first one of the highest quality.
    PetList GetMaxGradePets() const;

    // --- the line-up ---

    /// The identities of the pets in the battle slots; 0: an empty one.
    std::array<std::int64_t, PetRules::SlotCount> CurUsePetList{};
    /// The pets in the battle slots, and their rows' ids, which are also those of their bundle groups.
    PetList GetCurPets() const;
    std::vector<int> GetCurUsePetIds() const;
    bool IsEquipedPet(std::int64_t identify) const;
    /// The slot that holds one of its kind, or -1.
    int FindEquipedSamePetIndex(const PetData& pet) const;
    bool HasEmptyPetSolt() const;
    /// Whether it would improve the line-up.
    bool IsRecommendEquipedHint(const PetData& pet) const;
    bool IsAnyPetRecommendEquiped() const;
    void TakeOnPet(const PetData& pet, int index, std::function<void()> onComplete = {});
    void TakeOffPet(const PetData& pet);

    // --- levels ---

    static int GetPetMaxLevel(const PetData& pet);
    /// `checkConsume`: the player must also have its food; gold plays no part.
    static bool CheckCanLevelUp(const PetPtr& pet, bool checkConsume);
    bool IsAnyEquipedPetGrade() const;
    /// What taking it back to level 1 returns.
    static std::vector<ItemData> GetRetrogressData(const PetData& pet);
    void GradePet(const PetData& pet);
    void GradePetFast(const PetData& pet);

    // --- merges ---

    /// As they were at the last ReflushAllCanAdvancePets.
    std::unordered_set<std::int64_t> CanAdvancePets, CanFastAdvancePets;
    std::unordered_map<std::int64_t, std::vector<std::int64_t>> AdvPetMats; ///< of the pets that have any material
    void ReflushAllCanAdvancePets();
    bool CheckAdvPetMat(const PetData& curPet, const PetData& matPet) const;
    bool CheckPetCanAdvance() const { return !CanAdvancePets.empty(); }
    bool CheckPetCanQueckAdvance() const { return !CanFastAdvancePets.empty(); }
    void Advance(const PetData& advancePet, const PetList& consumePets, const std::map<int, int>& consumeItems,
                 std::function<void(const PetPtr&)> onComplete = {});
    void QuickAdvance(std::function<void(const PetList&)> onComplete = {});

    /// The red dot of the pets' house.
    bool HasPetHint() const { return CheckPetCanAdvance() || IsAnyEquipedPetGrade() || IsAnyPetRecommendEquiped(); }

    // --- order and looks (PetLists.cpp) ---

    /// Whether the first comes before the second.
    using Comparison = bool (*)(const PetData&, const PetData&);
    static PetSortType GetCurPetSortType();
    static void ChangeSort(PetSortType sort);
    /// Steps to the next sort, and tells of it.
    static void ChangeSort();
    static Comparison GetSortComparison(PetSortType type);
    static void PetSort(PetList& pets, PetSortType type = GetCurPetSortType());

    /// The row of PetQualityConfig.
    static int GetPetQualityId(int quality, int attributeType, PetElement element, PetGrade grade) {
        return PetRules::QualityRowId(quality, attributeType, element, grade);
    }
    static std::string GetElementIcon(PetElement element);
    /// Of a ShowQuality.
    static Color GetColorByQuality(int quality);
    static std::string GetPetQualityLanguage(int quality, bool showQualityLevel);

private:
    void Hold(const PetPtr& pet);
    PetPtr NeedPet(std::int64_t identify) const;
};

} // namespace Morvell
