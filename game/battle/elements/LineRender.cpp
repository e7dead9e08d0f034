/*
 * Stretches a line between two moving objects: each frame it reads where both are, sets the end
 * effects there and redraws the line, and it recycles everything once the line or an object is
 * missing or the time is up.
 */
#include "game/battle/elements/LineRender.h"

#include "game/app/Define.h"
#include "game/resources/ParticleService.h"

namespace Morvell {

Ref<LineRender> LineRender::Show(Ref<CustomEffect> line, End start, End end) {
    return SceneObject::Create("Line", Define::Effect())->Add<LineRender>(line, start, end);
}

LineRender::LineRender(Ref<CustomEffect> line, End start, End end)
    : _line(std::move(line)), _ends{std::move(start), std::move(end)} {}

void LineRender::OnCreate() {
    ListenToFrames();
    // Places the line at once instead of at the next frame, until which both points would stay at
    // zero.
    if (_line) OnFrame(0);
}

void LineRender::OnFrame(float delta) {
    if (_secondsLeft) *_secondsLeft -= delta;
    if (!_line || !_ends[0].Object || !_ends[1].Object || (_secondsLeft && *_secondsLeft <= 0)) return Recycle();
    for (std::size_t i = 0; i < _points.size(); ++i) {
        _points[i] = _ends[i].Object->Position() + _ends[i].Offset;
        if (_ends[i].Effect) _ends[i].Effect->SetPostion(_points[i]);
    }
    _line->SetLine(_points);
}

void LineRender::Recycle() {
    for (const Ref<CustomEffect>& effect : {_line, _ends[0].Effect, _ends[1].Effect})
        ParticleService::Instance().RecycleLoop(effect);
    Object().Destroy();
}

} // namespace Morvell
