/*
 * Lends out floating texts from a pool and finds each a place on the board. GetDgeUI takes a free
 * text or makes one, DamageUI::Show calls MakeRoom once the size is known, and Recycle takes the
 * text back at the end of its transition. _all owns the texts, while _showing and _uiStack only
 * point to them. New texts join _showing at its end, and both the limits and the search for room
 * rely on that order of age.
 */
#include "game/battle/bars/DgeUiService.h"

#include "game/app/Define.h"
#include "game/battle/bars/DamageUI.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/MonsterRows.h"
#include "game/ui/UiKitHelper.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Morvell {

namespace {
/// Where texts may stand, in the world: between the walls and below the counters, which hang over the board of a low
/// screen. They still rise a little.
Vec2 RoomForTexts() {
    constexpr float counters = 224, rise = 0.2f, wall = 3.6f, ceiling = 5.5f;
    return {wall, std::min(ceiling, UiKitHelper::ToWorldPos({0, counters}).y - rise)};
}

Vec3 KeepWithin(Vec2 room, Vec3 place, Vec2 half) {
    // With a wall at 3.6 and a half width of 0.6 the middle stays within 3.0 on either side. A
    // text wider than the room is centred, as clamp needs a lower bound that is not above the
    // upper one.
    const float side = std::max(room.x - half.x, 0.f);
    return {std::clamp(place.x, -side, side), std::min(place.y, room.y - half.y), place.z};
}

struct Box {
    Vec2 Centre{0}, Half{0};
    bool Meets(const Box& other) const {
        const Vec2 way = glm::abs(other.Centre - Centre), together = other.Half + Half;
        // Boxes that only share an edge do not meet.
        return way.x < together.x && way.y < together.y;
    }
};

/// The faces of the bosses on the board, down to their life bars.
std::vector<Box> Faces() {
    // For a boss of width 2 the box lies 0.3 below the collider's centre and reaches 0.4 sideways
    // and 0.7 up and down.
    constexpr Vec2 middle{0, -0.15f}, half{0.2f, 0.35f}; // in widths of the boss
    std::vector<Box> faces;
    for (const Monster* monster : MonsterServices::Instance().CurMonsters)
        if (const auto width = static_cast<float>(monster->Config->SizeX); width > 1 && monster->Collider)
            faces.push_back({monster->Collider->Centre() + middle * width, half * width});
    return faces;
}
} // namespace

DgeUiService::DgeUiService() = default;
DgeUiService::~DgeUiService() = default;

// `most` must be at least 1, since a full group gives up its own oldest text. The limit for all is
// checked only if the group has room; either way one text goes and one comes, so _showing never
// exceeds MostOfAll.
DamageUI& DgeUiService::GetDgeUI(Group group, int most, Vec3 place) {
    if (std::ranges::count(_showing, group, &Floating::Of) >= most)
        Recycle(*std::ranges::find(_showing, group, &Floating::Of)->Text);
    else if (std::ssize(_showing) >= MostOfAll) Recycle(*_showing.front().Text);
    if (_uiStack.empty()) _uiStack.push_back(_all.emplace_back(std::make_unique<DamageUI>(Define::UIRecycle())).get());

    DamageUI& text = *_uiStack.back();
    _uiStack.pop_back();
    if (_showing.empty()) _order = 0;
    _showing.push_back({&text, group});
    constexpr int wordsOverNumbers = 1 << 30;
    // Words draw over numbers however late the numbers come; the count starts again once nothing
    // shows.
    text.Panel->Order = ++_order + (group.IsWord ? wordsOverNumbers : 0);
    text.UIRoot->SetLocalPosition(place);
    return text;
}

void DgeUiService::MakeRoom(DamageUI& text) {
    // In widths and heights of the text, the nearest first.
    static constexpr Vec2 ways[] = {{0, 0},  {0, 1},     {0, -1},    {0.5f, 1}, {-0.5f, 1}, {1, 0},  {-1, 0},
                                    {0, 2},  {0.5f, -1}, {-0.5f, -1}, {1, 1},   {-1, 1},    {0, -2}, {0.5f, 2},
                                    {-0.5f, 2}};
    const Vec3 wanted = text.UIRoot->LocalPosition();
    const auto covers = [&](Vec3 place, const Floating& other) {
        const Box its{other.Text->UIRoot->LocalPosition(), other.Text->HalfSize};
        return other.Text != &text && its.Meets({place, text.HalfSize});
    };
    const Vec2 room = RoomForTexts();
    const std::vector<Box> faces = Faces();
    const auto coversAFace = [&](Vec3 place) {
        return std::ranges::any_of(faces, [&](const Box& face) { return face.Meets({place, text.HalfSize}); });
    };
    Vec3 best = wanted;
    std::ptrdiff_t leastAge = std::numeric_limits<std::ptrdiff_t>::max(); // of what it covers: old numbers, at worst
    for (const Vec2 way : ways) {
        const Vec3 place = KeepWithin(room, wanted + Vec3(way * 2.f * text.HalfSize, 0), text.HalfSize);
        // A place is rated by the worst thing it covers: -1 for nothing, a number's index in
        // _showing, 48 for a face, 49 for a word. Covering numbers 2 and 10 rates 10 and beats
        // covering number 11 alone.
        std::ptrdiff_t age = coversAFace(place) ? MostOfAll : -1;
        for (std::ptrdiff_t i = 0; i < std::ssize(_showing); ++i)
            if (covers(place, _showing[i])) age = std::max(age, _showing[i].Of.IsWord ? MostOfAll + 1 : i);
        // On a tie the earlier, nearer place stays.
        if (age >= leastAge) continue;
        best = place, leastAge = age;
        if (age < 0) break;
    }
    text.UIRoot->SetLocalPosition(best);
    // The loop runs over a copy because Recycle erases from _showing.
    for (const Floating& other : std::vector(_showing))
        if (!other.Of.IsWord && covers(best, other)) Recycle(*other.Text);
}

const DamageUI* DgeUiService::WordOf(std::int64_t unit) const {
    const auto found = std::ranges::find(_showing, Group{unit, true}, &Floating::Of);
    return found == _showing.end() ? nullptr : found->Text;
}

void DgeUiService::Recycle(DamageUI& dgeUi) {
    // A text that is not showing is left alone, so a second call cannot put it on the free stack
    // twice.
    if (!std::erase_if(_showing, [&](const Floating& one) { return one.Text == &dgeUi; })) return;
    dgeUi.Hide();
    _uiStack.push_back(&dgeUi);
}

void DgeUiService::Clear() {
    // The borrowed pointers go before their owner; references from GetDgeUI are dead after this.
    _showing.clear();
    _uiStack.clear();
    _all.clear();
}

} // namespace Morvell
