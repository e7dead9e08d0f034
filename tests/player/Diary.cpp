/*
 * Keeps the books of one day by comparing what he owns from one count to the next, and prints them
 * as text. CountBelongings feeds the ledger and the change counter. Line and Stock join those
 * figures with live values from the services, such as level, worn gear and pets. A count must
 * therefore have been made before Line is called, and he must be logged in for both texts to mean
 * anything.
 */
#include "tests/player/Diary.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/HeroRules.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/equipment/EquipServices.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

void Diary::CountBelongings() {
    if (!Player().IsLoggedIn()) return;
    // No accounts means that this is the day's first count. The features open now are remembered
    // before the loop below fills the ledger, since afterwards this test no longer holds; Line
    // later names only what has been added.
    if (Items.Accounts.empty())
        _openInTheMorning = {Player().CoustomData.OpenFuns.begin(), Player().CoustomData.OpenFuns.end()};
    for (const ItemConfig* row : ConfigService::GetAll<ItemConfig>())
        _changes += Items.Count(row->Id, Player().GetItemNum(row->Id));
    const std::size_t count = EquipServices::Instance().AllEquips.size() + PetServices::Instance().AllPetList.size();
    // Stores the new total and adds one if it differs from the old: 13 and then 14 raises the
    // counter by 1, and so does a jump to 20. The total starts at zero, so the first count also
    // adds one if he owns a piece or a pet.
    _changes += std::exchange(_piecesAndPets, count) != count;
}

std::string Diary::Line(int day) const {
    auto& hero = PropertityServices::Instance().MyHeroBaseData();
    const HeroRules::Strength strength{hero.ATK().MaxVal, hero.HP().MaxVal};
    const int chapter = Player().UnlockMaxChapterIndex, level = Player().PlayerLevel;
    std::string line =
        fmt::format("day {:2}: chapter {:2}, level {:2}, power {} (attack {:.0f}, life {:.0f}); won {} of {}, swept {}",
                    day, chapter, level, strength.Power(), strength.Attack, strength.Hp,
                    std::ranges::count_if(Battles, &Battle::IsWon), Battles.size(), Sweeps);
    for (const auto& [name, id] : {std::pair("gold", GoodsId::Gold), std::pair("gems", GoodsId::Gem),
                                   std::pair("energy", GoodsId::Energy)}) {
        // Throws std::out_of_range if the item has no account, which is why a count has to come
        // first.
        const Ledger::Account& item = Items.Accounts.at(static_cast<int>(id));
        line += fmt::format("; {} +{} -{} = {}", name, item.Earned, item.Spent, item.Held);
    }
    if (!Modes.empty()) line += fmt::format("; played {}", fmt::join(Modes, " "));
    std::vector<std::string> opened;
    // With features 1 and 2 open in the morning and 1, 2 and 5 now, only 5 is named. Ids without a
    // config row are left out.
    for (const int id : Player().CoustomData.OpenFuns)
        if (const auto* row = ConfigService::Get<FunctionConfig>(id); row && !_openInTheMorning.contains(id))
            opened.push_back(LanguageHelper::GetLanguage(row->Name));
    return opened.empty() ? line : fmt::format("{}; opened {}", line, fmt::join(opened, ", "));
}

std::string Diary::Stock() const {
    std::string text = "stock";
    for (const auto& [id, item] : Items.Accounts)
        if (item.Held || item.Spent) text += fmt::format(" {}={}(+{}-{})", id, item.Held, item.Earned, item.Spent);
    text += "; worn";
    for (const EquipPtr& piece : EquipServices::Instance().GetMyEquipeds())
        text += fmt::format(" q{}L{}", piece->QualityIndex(), piece->Level());
    text += "; pets";
    for (const PetPtr& pet : PetServices::Instance().GetCurPets())
        text += fmt::format(" q{}L{}", pet->Quality(), pet->Level());
    text += "; souls";
    const WarSoulServices& souls = WarSoulServices::Instance();
    // A place in the line-up whose id yields no soul is passed over.
    for (const int id : souls.LineUp(WarSoulGroupType::Normal))
        if (const WarSoul* soul = souls.GetWarSoul(id)) text += fmt::format(" L{}", soul->WarSoulWebData.level);
    text += fmt::format("; shrine {}; tower {}", souls.WarSoulInfo.shrineLevel,
                        PagodaServices::Instance().PassPagodaIndex_Max);
    return text + fmt::format("; talents {}", static_cast<int>(Player().NormalTalentIndex));
}

} // namespace Morvell
