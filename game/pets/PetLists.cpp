// How lists order pets, and the signs and colours with which they show them.

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"

#include <algorithm>
#include <optional>

namespace Morvell {

namespace {
// Hikari has to stay the last sort, since the count is taken from it; ChangeSort wraps at this
// count and GetCurPetSortType uses it as its upper bound.
constexpr int PetSortCount = static_cast<int>(PetSortType::Hikari) + 1;

// No value means that the sort does not filter. GetSortPets and GetSortComparison both rely on
// this to tell element sorts from the others.
std::optional<PetElement> ElementOfSort(PetSortType sort) {
    switch (sort) {
    case PetSortType::Fire: return PetElement::Fire;
    case PetSortType::Ice: return PetElement::Ice;
    case PetSortType::Thunder: return PetElement::Thunder;
    case PetSortType::Hikari: return PetElement::Hikari;
    default: return std::nullopt;
    }
}

// The arrays compare from left to right, and the negated entries put higher numbers first. Quality
// 5 at level 10 precedes quality 4 at level 80, because -5 < -4 settles it before the level is
// reached.
bool PetsByQuality(const PetData& a, const PetData& b) {
    const auto key = [](const PetData& pet) {
        return std::array{-pet.Quality(), -static_cast<int>(pet.Config->Grade), -pet.Level(),
                          static_cast<int>(pet.Config->Element), pet.Config->Id};
    };
    return key(a) < key(b);
}

bool PetsByLevel(const PetData& a, const PetData& b) {
    return a.Level() != b.Level() ? a.Level() > b.Level() : PetsByQuality(a, b);
}

bool PetsByElement(const PetData& a, const PetData& b) {
    return a.Config->Element != b.Config->Element ? a.Config->Element < b.Config->Element : PetsByQuality(a, b);
}
} // namespace

// A stored number outside the enum falls back to Quality, so the cast cannot yield an unknown
// sort.
PetSortType PetServices::GetCurPetSortType() {
    const int stored = Player().CurPetSort.Value();
    return stored >= 0 && stored < PetSortCount ? static_cast<PetSortType>(stored) : PetSortType::Quality;
}

void PetServices::ChangeSort(PetSortType sort) { Player().CurPetSort.SetValue(static_cast<int>(sort)); }

// From Hikari, (5 + 1) % 6 leads back to Quality. Only this overload broadcasts; the one that
// takes a sort just stores it.
void PetServices::ChangeSort() {
    ChangeSort(static_cast<PetSortType>((static_cast<int>(GetCurPetSortType()) + 1) % PetSortCount));
    EventServices::Broadcast(CustomEventType::PetSortTypeChange);
}

// All element sorts share one comparison. On a list that GetSortPets has filtered the elements are
// equal, so quality decides; on an unfiltered list the elements follow the order of their enum,
// whichever one was chosen.
PetServices::Comparison PetServices::GetSortComparison(PetSortType type) {
    if (ElementOfSort(type)) return PetsByElement;
    return type == PetSortType::Level ? PetsByLevel : PetsByQuality;
}

// Stable, so pets that compare equal keep the order they came in. The list must hold no null
// pointers.
void PetServices::PetSort(PetList& pets, PetSortType type) {
    const Comparison isBefore = GetSortComparison(type);
    std::ranges::stable_sort(pets, [=](const PetPtr& a, const PetPtr& b) { return isBefore(*a, *b); });
}

PetList PetServices::GetSortPets(bool includeEquiped) const {
    PetList pets = GetAllPet(includeEquiped);
    if (const std::optional<PetElement> element = ElementOfSort(GetCurPetSortType()))
        std::erase_if(pets, [&](const PetPtr& pet) { return pet->Config->Element != *element; });
    return pets;
}

std::string PetServices::GetElementIcon(PetElement element) {
    switch (element) {
    case PetElement::Fire: return "ui://Public/pet02";
    case PetElement::Ice: return "ui://Public/pet03";
    case PetElement::Thunder: return "ui://Public/pet04";
    case PetElement::Hikari: return "ui://Public/pet05";
    }
    return "ui://Public/pet01";
}

Color PetServices::GetColorByQuality(int quality) {
    return GameConfigService::Instance().GetQualityColor(static_cast<Quality>(quality));
}

std::string PetServices::GetPetQualityLanguage(int quality, bool showQualityLevel) {
    const auto* row = ConfigService::Get<PetQualityLevelConfig>(quality);
    if (!row) return "";
    const std::string name = LanguageHelper::GetLanguage(row->QualityDescribe);
    // A level of 2 appends "+2" to the name; at 0 the plain name is returned.
    return showQualityLevel && row->ShowQualityLevel >= 1 ? name + "+" + std::to_string(row->ShowQualityLevel) : name;
}

} // namespace Morvell
