#include "server/core/Visit.h"

#include "engine/base/Log.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TaskRows.h"

#include <algorithm>

namespace Morvell::Server {

namespace {
constexpr int Energy = static_cast<int>(GoodsId::Energy), Experience = static_cast<int>(GoodsId::EXP);
constexpr std::int64_t MostOfAThing = 2'000'000'000, MostPiecesAtOnce = 1000;
constexpr int ChestKind = 3, EggKind = 6; // ItemConfig.GameItemType

bool IsEquip(int id) { return TypeOfThing(id) == ItemType::Equip; }
bool IsPet(int id) { return TypeOfThing(id) == ItemType::Pet; }
} // namespace

Visit::Visit(Player& me, std::int64_t roleId, std::int64_t token, std::int64_t requestId, Server::Store& store,
             const Server::Clock& clock, const Server::Settings& settings)
    : Me(me), RoleId(roleId), Token(token), RequestId(requestId), Store(store), Clock(clock), Settings(settings),
      Now(clock.Now()) {
    BeginDay();
    Me.EarningTime = std::min(Me.EarningTime, Now); // the clock was put back: what gathers must not wait for it
    RecoverEnergy();
}

void Visit::BeginDay() {
    const std::int64_t today = Clock.DayBegin(Now);
    // Half a day of difference is only another zone; further away, also backwards, is another day.
    if (std::abs(today - Me.Today.Begin) < Clock::Day / 2) return;
    ++Me.LoginDays;
    Me.Today = {.Begin = today};
    for (MonthCardMeg& card : Me.MonthCards) card.dayAwardId = 0;
    std::erase_if(Me.Tasks, [](const Task_WebData& task) {
        const TaskConfig* row = ConfigService::Get<TaskConfig>(task.configId);
        return !row || row->Group == TaskGroup::Daily;
    });
    if (const int month = Clock.Month(Now); Me.ThisMonth.Month != month) Me.ThisMonth = {.Month = month};
}

// --- what the player has ---

int Visit::Count(int id) const {
    const auto found = Me.Bag.find(id);
    return found == Me.Bag.end() ? 0 : found->second;
}

void Visit::Change(int id, std::int64_t amount) {
    Me.Bag[id] = static_cast<int>(std::min(Count(id) + amount, MostOfAThing));
    if (!Has(_changed, id)) _changed.push_back(id);
}

void Visit::Give(const Amount& amount) {
    if (amount.Count <= 0) return;
    if (IsEquip(amount.Id)) return AddPiece(Me.Equips, amount);
    if (IsPet(amount.Id)) return AddPiece(Me.Pets.pets, amount);
    const ItemConfig* item = ConfigService::Get<ItemConfig>(amount.Id);
    if (!item) return Engine::LogError("nobody can have thing {}", amount.Id);
    if (amount.Id == Experience) return GainExperience(amount.Count);
    if (item->GameItemType != ChestKind && item->GameItemType != EggKind) return Change(amount.Id, amount.Count);
    const AwardConfig& contents = RowOf<AwardConfig>(item->AwardId);
    for (std::int64_t i = 0; i < std::min(amount.Count, MostPiecesAtOnce); ++i)
        Open(item->GameItemType == ChestKind ? contents.EquipRandom : contents.PetRandom);
}

void Visit::GiveAward(int awardId, int times) {
    for (const std::string& text : RowOf<AwardConfig>(awardId).GetItems) {
        const std::vector<int> parts = Numbers(text, ':'); // thing, quality, count
        if (parts.size() == 3) Give({parts[0], static_cast<std::int64_t>(parts[2]) * times, parts[1]});
    }
}

void Visit::Open(const std::vector<std::string>& contents) {
    const std::vector<int> piece = DrawNumbers(contents, 2); // thing, quality, chance, count
    Give({piece.at(0), piece.at(3), piece.at(1)});
}

void Visit::AddPiece(std::vector<ServerHelper::Equip4>& pieces, const Amount& piece) {
    for (std::int64_t i = 0; i < std::min(piece.Count, MostPiecesAtOnce); ++i) {
        pieces.push_back({std::max(piece.Quality, 0), piece.Id, ++Me.LastPieceId, 1});
        _gained.push_back(pieces.back());
    }
}

void Visit::GainExperience(std::int64_t amount) {
    std::int64_t experience = Count(Experience) + amount;
    while (const PlayerExpConfig* row = ConfigService::Get<PlayerExpConfig>(Me.Level)) {
        if (experience < row->NeedExp) break;
        if (!ConfigService::Get<PlayerExpConfig>(Me.Level + 1)) { // the last level stays full
            experience = row->NeedExp;
            break;
        }
        experience -= row->NeedExp;
        ++Me.Level;
    }
    Change(Experience, experience - Count(Experience));
}

void Visit::Pay(const Amount& price) {
    if (price.Count <= 0) return;
    if (Count(price.Id) < price.Count)
        throw Refusal(Code::TooLittle, fmt::format("{} of thing {} are needed", price.Count, price.Id));
    Change(price.Id, -price.Count);
}

ServerHelper::OnlyAward_RecvData Visit::Totals() {
    ServerHelper::OnlyAward_RecvData totals;
    for (const int id : _changed)
        (IsResource(id) ? totals.changeResources : totals.changeItems).push_back({id, Count(id)});
    _changed.clear();
    totals.changeEquips = std::exchange(_gained, {});
    return totals;
}

// --- energy ---

int Visit::MaxEnergy() const {
    int energy = Setting(1, 30);
    for (const MonthCardMeg& card : Me.MonthCards)
        if (const auto* row = ConfigService::Get<MonthCardConfig>(card.configId); row && Now < card.endTime)
            energy += row->AddEnergyMax;
    return energy;
}

void Visit::RecoverEnergy() {
    const std::int64_t interval = Setting(3, 480);
    const int missing = MaxEnergy() - Count(Energy);
    Me.EnergyTime = std::min(Me.EnergyTime, Now + interval); // the clock was put back
    const std::int64_t points = Now < Me.EnergyTime ? 0 : (Now - Me.EnergyTime) / interval + 1;
    if (missing > 0) Me.Bag[Energy] += static_cast<int>(std::min<std::int64_t>(points, missing));
    if (points >= missing)
        Me.EnergyTime = Now + interval; // full: the next point counts from the first that is spent
    else
        Me.EnergyTime += points * interval;
}

} // namespace Morvell::Server
