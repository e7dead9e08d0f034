#pragma once
// What the things that a player has learned and wears add to his hero. The game fights with it; the server shows it to
// other players.

#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <vector>

namespace Morvell::HeroRules {

/// What one source gives.
struct Additions {
    std::map<int, int> Addition;   ///< by attribute id; a negative id adds per cent
    std::vector<int> PassiveSkill; ///< buffs
};

/// A piece of equipment or a pet.
struct Piece {
    int ConfigId = 0, Quality = 0, Level = 1;
    std::optional<int> AwakePowers = {}; ///< of equipment; none: as many as its quality wakes
};

/// The tracks of talents and of the shrine begin after these rows.
constexpr int NoHighTalent = 1000, NoShrineGrade = 2001;
/// The effect by which a power of equipment adds to an attribute directly.
constexpr int DirectAddition = 3000;

// All throw when the tables lack a row.
Additions OfHero(int heroId); ///< with his skin
Additions OfTalents(int lastNormal, int lastHigh);
Additions OfShrine(int level, int grade);
Additions OfEquipment(std::span<const Piece> worn);
Additions OfPets(std::span<const Piece> lineUp);

struct Sources {
    const Additions &Talents, &Hero, &Equipment, &Shrine;
};
/// By attribute id. The pets come on top: no per cent of these raises what they give.
std::map<int, std::int64_t> Sum(const Sources& sources);

struct Strength {
    double Attack = 0, Hp = 0;
    /// The one number by which players are compared.
    int Power() const;
};
Strength StrengthOf(const Sources& sources, const Additions& pets);

} // namespace Morvell::HeroRules
