#include "game/battle/board/TweenMove.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/framework/Singleton.h"
#include "game/battle/board/MapServices.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace Morvell {

namespace {
constexpr float JumpCells = 3, DropCells = 1;
constexpr float TweenRounding = 1e-5f; // twenty steps make 0.4 seconds, not a little less

struct Tween {
    Ref<SceneObject> Target;
    float Duration = 0; ///< of one leg
    TweenMove::Action OnEnd;
    std::optional<Vec3> SecondLeg; ///< where it goes after EndPos
    Vec3 EndPos{0}, Speed{0};
    float Stepped = 0; ///< seconds of this leg, in steps
    float Shown = 0;   ///< seconds by which the object has been moved: between two steps a little more
    bool IsOver = false;

    void BeginLeg(Vec3 endPos) {
        EndPos = endPos;
        Speed = Target && Duration > 0 ? (endPos - Target->Position()) / Duration : Vec3(0);
        Stepped = Shown = 0;
    }
    /// By a difference, so that several moves of one object add up.
    void ShowAt(float seconds) {
        if (Target) Target->SetPosition(Target->Position() + Speed * (seconds - Shown));
        Shown = seconds;
    }
    /// True when it has arrived.
    bool Step(float seconds) {
        Stepped += seconds;
        if (Stepped + TweenRounding < Duration) {
            ShowAt(Stepped);
            return false;
        }
        if (Target) Target->SetPosition(EndPos);
        if (!SecondLeg) return true;
        BeginLeg(*std::exchange(SecondLeg, {}));
        return false;
    }
};

struct Tweens : Singleton<Tweens> {
    std::vector<Tween> Running;

    void Start(Tween tween, Vec3 endPos) {
        tween.BeginLeg(endPos);
        Running.push_back(std::move(tween));
    }
    void StartHop(const Ref<SceneObject>& target, Vec3 endPos, float duration, float cells, TweenMove::Action onEnd) {
        const Vec3 start = target ? target->Position() : endPos;
        const Vec3 apex{(start.x + endPos.x) / 2, start.y + cells * MapServices::Instance().CellSize, endPos.z};
        Start({target, duration / 2, std::move(onEnd), endPos}, apex);
    }
};

float ScaledStep() { return Time::FixedDelta * Define::GameScacle; }
} // namespace

void TweenMove::DoMove(const Ref<SceneObject>& target, Vec3 endPos, float duration, Action onEnd) {
    Tweens::Instance().Start({target, duration, std::move(onEnd)}, endPos);
}

void TweenMove::DoJump(const Ref<SceneObject>& target, Vec3 endPos, float duration, Action onEnd) {
    Tweens::Instance().StartHop(target, endPos, duration, JumpCells, std::move(onEnd));
}

void TweenMove::DoDrop(const Ref<SceneObject>& target, Vec3 endPos, float duration, Action onEnd) {
    Tweens::Instance().StartHop(target, endPos, duration, DropCells, std::move(onEnd));
}

void TweenMove::Release(const Ref<SceneObject>& target) {
    for (Tween& tween : Tweens::Instance().Running)
        if (tween.Target == target) tween.Target = nullptr;
}

void TweenMove::StepUpdate() {
    std::vector<Tween>& running = Tweens::Instance().Running;
    // End actions may start moves, which begin with the next step, and may stop all.
    for (std::size_t i = 0, count = running.size(); i < count; ++i) {
        Tween& tween = running[i];
        if (tween.IsOver || !tween.Step(ScaledStep())) continue;
        tween.IsOver = true;
        if (const Action onEnd = std::move(tween.OnEnd)) Guarded(onEnd);
    }
    std::erase_if(running, [](const Tween& tween) { return tween.IsOver; });
}

void TweenMove::Update() {
    for (Tween& tween : Tweens::Instance().Running)
        if (!tween.IsOver) tween.ShowAt(std::min(tween.Stepped + Time::StepShare() * ScaledStep(), tween.Duration));
}

void TweenMove::ClearMoveLst() {
    for (Tween& tween : Tweens::Instance().Running) tween = {.IsOver = true};
}

} // namespace Morvell
