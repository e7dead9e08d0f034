#include "game/battle/aim/DirIndicator.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/battle/aim/DottedLine.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/balls/NormalBall.h"
#include "game/battle/board/BattlePhysics.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

#include <glm/geometric.hpp>

#include <cmath>

namespace Morvell {

namespace {
constexpr LayerMask AimLayers = MapServices::WallCastLayer | MaskOf(Constant::Layer::Monster);
constexpr float CastLength = 30;
constexpr float MaxLength = 3.5f;      ///< of the arrow
constexpr float LongestBounce = 3.2f;  ///< of the way after a wall that is shown
constexpr float FaintDots = 0.3f;      ///< behind a monster, and at the end of a bounce
constexpr float IndicatorHeight = 0.1f;
constexpr float MarkerSpin = 120; ///< degrees a second

std::optional<CastHit> Cast(Vec2 origin, Vec2 dir, LayerMask layers = AimLayers) {
    return BattlePhysics::Instance().RayCast(origin, dir, CastLength, layers);
}

bool IsMonster(const CastHit& hit) { return hit.Collider->HasTag(Tags::Monster); }

/// An aim that would meet a side wall below the board, or nothing, is lifted to the board's corner on that side.
Vec2 Corrected(Vec2 origin, Vec2 dir) {
    const MapServices& map = MapServices::Instance();
    const std::optional<CastHit> hit = Cast(origin, dir);
    if (hit && (hit->Point.y > map.FloorBommost || IsMonster(*hit) || hit->Collider->HasTag(Tags::Block))) return dir;
    return Vec2(map.GetSideX(dir.x > 0), map.FloorBommost) - origin;
}

/// What the first ball will strike: a monster that only its edge meets counts too. The point is on the aim's own line.
std::optional<CastHit> FirstStrike(Vec2 origin, Vec2 dir) {
    std::optional<CastHit> strike = Cast(origin, dir);
    for (const Vec2 side : {Vec2(-BallServices::BallSize, 0), Vec2(BallServices::BallSize, 0)}) {
        const std::optional<CastHit> graze = Cast(origin + side, dir);
        if (!graze || !IsMonster(*graze) || (strike && strike->Distance <= graze->Distance)) continue;
        strike = graze;
        strike->Point -= side;
    }
    return strike;
}

/// The dots after the strike: on through a monster to the wall, or back from a wall as the ball will fly.
DottedLine::Stretch StretchAfter(const CastHit& strike, Vec2 origin, Vec2 dir) {
    if (IsMonster(strike)) {
        const std::optional<CastHit> wall = Cast(origin, dir, MapServices::WallCastLayer);
        return {strike.Point, wall ? wall->Point : strike.Point, strike.Distance, Vec2(FaintDots)};
    }
    const Vec2 back = Normalized(NormalBall::NorSpeedDir(glm::reflect(dir, strike.Normal)));
    const std::optional<CastHit> next = Cast(strike.Point + strike.Normal * BallServices::BallSize, back);
    const float length = next ? std::min(next->Distance, LongestBounce) : LongestBounce;
    return {strike.Point, strike.Point + back * length, strike.Distance,
            {1, std::lerp(1.f, FaintDots, length / LongestBounce)}};
}
} // namespace

DirIndicator::DirIndicator()
    : GObj(ResourcesService::Instance().GetSceneObject(AssetsBundles::Indicate, "DirIndicator")),
      _arrowRoot(GObj->FindChild("Arrow")), _arrow(_arrowRoot->GetInChildren<SpriteRenderer>()),
      _marker(GObj->FindChild("Marker")->Get<SpriteRenderer>()) {
    GObj->SetParent(Define::Indicator());
    // The template shows one dot; the line repeats it.
    const Ref<SpriteRenderer> dot = GObj->FindChild("Dot")->Get<SpriteRenderer>();
    dot->SetEnabled(false);
    _line = dot->Object().Add<DottedLine>(dot->Picture, dot->Size.x);
    _line->SortingLayer = dot->SortingLayer;
    _line->Order = dot->Order;
    Hide();
}

DirIndicator::~DirIndicator() {
    if (GObj) GObj->Destroy();
}

void DirIndicator::Show(Vec3 pos) {
    IsShow = true;
    SetPos(pos);
    GObj->SetActive(true);
}

void DirIndicator::Hide() {
    IsShow = false;
    GObj->SetActive(false);
}

void DirIndicator::SetPos(Vec3 pos) {
    GObj->SetPosition({pos.x, pos.y, IndicatorHeight});
    CurDir = Vec2(0);
}

Vec2 DirIndicator::SetData(Vec2 toTarget) {
    const Vec2 origin = GObj->Position();
    CurDir = Corrected(origin, toTarget);
    const Vec2 dir = Normalized(CurDir);
    _arrowRoot->SetUp(dir);
    _line->Stretches.clear();
    const std::optional<CastHit> strike = FirstStrike(origin, dir);
    _marker->SetEnabled(strike.has_value());
    if (!strike) return CurDir;

    const float headWidth = _marker->Size.x / 2;
    const Vec2 marker = IsMonster(*strike) ? strike->Point - dir * headWidth : strike->Point;
    _marker->Object().SetPosition(Vec3(marker, 0));
    _arrow->Size.y = std::min(strike->Distance, MaxLength);
    _line->Stretches.push_back({origin, marker - dir * headWidth});
    _line->Stretches.push_back(StretchAfter(*strike, origin, dir));
    return CurDir;
}

void DirIndicator::SetColor(Color color) { _line->Paint.Tint = _marker->Paint.Tint = _arrow->Paint.Tint = color; }

void DirIndicator::Update() {
    SceneObject& marker = _marker->Object();
    marker.SetLocalRotation({0, 0, std::fmod(marker.LocalRotation().z + MarkerSpin * Time::Delta(), 360.f)});
    _line->Run(Time::Delta());
}

Vec2 DirIndicator::MarkerPosition() const { return _marker->Object().Position(); }

} // namespace Morvell
