/*
 * Plays clips on a shape's bones and draws the parts that hang on them. Frames move the clip's
 * time, run its callbacks and mark the pose as stale; State::Places works the bones out again when
 * drawing, followers or a position query need them. Starting a clip stores the pose found at that
 * moment and blends away from it. Callbacks may start or stop clips themselves, which PlayCount
 * reveals to the code that called them. Clips point into the shape, so they are stopped before it
 * is exchanged.
 */
#include "engine/draw/Puppet.h"

#include "engine/base/Log.h"
#include "engine/draw/PuppetShape.h"

#include <algorithm>

namespace Engine {

namespace {

/// A clip on its way, or waiting in line.
struct Playing {
    // Points into the puppet's shape, so it must not outlive it there.
    const PuppetShape::BoundClip* Clip = nullptr;
    bool IsLooping = false;
    std::shared_ptr<const ClipCallbacks> Callbacks; ///< shared, so that they outlive a Play from inside themselves
};

BonePose Mix(const BonePose& from, const BonePose& to, float share) {
    return {from.Move + (to.Move - from.Move) * share, from.Turn + (to.Turn - from.Turn) * share,
            from.Scale + (to.Scale - from.Scale) * share, from.Alpha + (to.Alpha - from.Alpha) * share};
}

} // namespace

struct Puppet::State {
    struct BonePlace {
        Transform2 Place; ///< in picture units, y down
        float Turn = 0;
        float Alpha = 1;
    };
    struct FollowedBone {
        int Bone;
        Ref<SceneObject> Object;
    };

    std::shared_ptr<const PuppetShape> Shape;
    Playing Now;
    std::vector<Playing> Next;
    std::string ClipName;
    float Time = 0;
    // Index of the first event of the clip that has not run in this round.
    std::size_t NextEvent = 0;
    // The clip has run out but stays in Now, so its last pose and its name remain.
    bool HasEnded = false;
    int PlayCount = 0; ///< tells a callback's caller that another clip was started

    std::vector<BonePose> BlendFrom;
    float BlendTime = 0;
    bool IsBlending = false;

    std::vector<BonePose> Pose;
    std::vector<BonePlace> Bones;
    // Pose and Bones are up to date. Whatever changes the time, clip or blend must clear this.
    bool IsPosed = false;
    std::vector<FollowedBone> Followers;

    std::string Skin;
    // This puppet's own copy of the skin's pictures, by the index of the part; SetPart changes it
    // without touching the shared shape.
    PuppetShape::PartPictures Parts;

    /// The places of all bones now. Worked out only when somebody looks.
    const std::vector<BonePlace>& Places(float blendSeconds) {
        if (IsPosed || !Shape) return Bones;
        IsPosed = true;
        if (Now.Clip)
            Shape->TakePose(*Now.Clip, Time, Pose);
        else
            Pose.assign(Shape->Bones.size(), {});
        // The stored pose is used only if it has as many bones as the present one, since the two
        // are mixed by index.
        if (IsBlending && BlendTime < blendSeconds && BlendFrom.size() == Pose.size()) {
            const float share = ApplyEase(Ease::SineInOut, BlendTime / blendSeconds);
            for (std::size_t i = 0; i < Pose.size(); ++i) Pose[i] = Mix(BlendFrom[i], Pose[i], share);
        }
        Bones.resize(Pose.size());
        for (std::size_t i = 0; i < Pose.size(); ++i) {
            const PuppetShape::Bone& bone = Shape->Bones[i];
            const BonePose& pose = Pose[i];
            // Read from the right: the bone is scaled, then turned, then moved to its place within
            // the parent.
            const Transform2 own = Transform2::At(bone.Place + pose.Move) *
                                   (pose.Turn != 0 ? Transform2::Turned(pose.Turn) : Transform2{}) *
                                   Transform2::Scaled(pose.Scale);
            // The parent's entry must already be worked out, so parents have to stand before their
            // children in the shape.
            const BonePlace none, &parent = bone.Parent < 0 ? none : Bones[bone.Parent];
            Bones[i] = {parent.Place * own, parent.Turn + pose.Turn, parent.Alpha * pose.Alpha};
        }
        return Bones;
    }

    void Begin(Playing playing, float startAt, float blendSeconds) {
        // Must happen while Now is still the old clip. A blend still under way is in the pose too,
        // so interrupting it causes no jump.
        if (blendSeconds > 0) {
            Places(blendSeconds);
            BlendFrom = Pose;
        }
        IsBlending = blendSeconds > 0;
        BlendTime = 0;
        Now = std::move(playing);
        ClipName = Now.Clip->Clip->Name;
        const Clip& clip = *Now.Clip->Clip;
        Time = std::clamp(startAt, 0.f, clip.Length);
        // Events before the start are skipped, one exactly at it is not: with events at 0.2 and
        // 0.5 and a start at 0.5, the one at 0.5 runs in the next Advance.
        NextEvent = 0;
        while (NextEvent < clip.Events.size() && clip.Events[NextEvent].Time < Time) ++NextEvent;
        HasEnded = IsPosed = false;
        ++PlayCount;
        // Last, when all state belongs to the new clip, since OnStart may itself call Play. The
        // local copy keeps the callbacks alive if that replaces Now.
        if (const auto callbacks = Now.Callbacks; callbacks && callbacks->OnStart) Guarded(callbacks->OnStart);
    }
};

Puppet::Puppet(std::shared_ptr<const PuppetShape> shape) : _state(std::make_unique<State>()) {
    SetShape(std::move(shape));
}
Puppet::~Puppet() = default;

void Puppet::SetShape(std::shared_ptr<const PuppetShape> shape) {
    // First, because Now and Next point into the old shape.
    StopClips();
    std::vector<State::FollowedBone> followers = std::move(_state->Followers);
    // The old shape is held until the end, as the followers' bone names are read from it.
    const std::shared_ptr<const PuppetShape> before = std::exchange(_state->Shape, std::move(shape));
    _state->Bones.clear();
    _state->BlendFrom.clear();
    _state->Parts.clear();
    _state->Followers.clear();
    _state->Skin.clear();
    if (!_state->Shape) return;
    // Followers move on to the new unit's bones of the same names; the others stay where they are.
    for (State::FollowedBone& follower : followers) {
        follower.Bone = _state->Shape->FindBone(before->Bones[follower.Bone].Name);
        if (follower.Bone >= 0 && follower.Object) _state->Followers.push_back(std::move(follower));
    }
    // Fills Parts again, one picture for each part. Draw reads them by index, so a shape needs a
    // skin with the empty name.
    SetSkin("");
}

bool Puppet::HasClip(const std::string& clip) const { return _state->Shape && _state->Shape->FindClip(clip); }

float Puppet::ClipLength(const std::string& clip) const {
    const auto* found = _state->Shape ? _state->Shape->FindClip(clip) : nullptr;
    return found ? found->Clip->Length : 0;
}

namespace {
// Gives false so that the callers can return it directly.
bool ReportMissingClip(const Puppet& puppet, const std::string& clip) {
    LogOnce(LogLevel::Error, fmt::format("There is no clip {} for {}", clip, puppet.Object().Name()));
    return false;
}
} // namespace

bool Puppet::Play(const std::string& clip, bool isLooping, ClipCallbacks callbacks, float startAt) {
    const auto* found = _state->Shape ? _state->Shape->FindClip(clip) : nullptr;
    if (!found) return ReportMissingClip(*this, clip);
    // Only after the clip was found, so a wrong name leaves the line of waiting clips as it was.
    _state->Next.clear();
    _state->Begin({found, isLooping, std::make_shared<const ClipCallbacks>(std::move(callbacks))}, startAt,
                  BlendSeconds);
    return true;
}

bool Puppet::PlayNext(const std::string& clip, bool isLooping, ClipCallbacks callbacks) {
    // With nothing running there is no end to wait for. This also holds inside OnComplete of a
    // clip that does not loop, as HasEnded is already set there.
    if (!_state->Now.Clip || _state->HasEnded) return Play(clip, isLooping, std::move(callbacks));
    // A current clip implies a shape, so it needs no check here.
    const auto* found = _state->Shape->FindClip(clip);
    if (!found) return ReportMissingClip(*this, clip);
    _state->Next.push_back({found, isLooping, std::make_shared<const ClipCallbacks>(std::move(callbacks))});
    return true;
}

void Puppet::StopClips() {
    _state->Now = {};
    _state->Next.clear();
    _state->ClipName.clear();
    _state->IsBlending = _state->IsPosed = false;
    // Tells an Advance that is still running, when this is called from a callback, to leave the
    // clip alone.
    ++_state->PlayCount;
}

void Puppet::Rest() {
    // The clip is taken out only while the resting pose is worked out, then put back with its time
    // unchanged. Since the pose then counts as up to date, it stays until Advance or a new blend
    // makes it stale.
    const auto clip = std::exchange(_state->Now.Clip, {});
    _state->IsBlending = _state->IsPosed = false;
    _state->Places(0);
    _state->Now.Clip = clip;
    MoveFollowers();
}

std::vector<std::string> Puppet::ClipNames() const {
    std::vector<std::string> names;
    if (_state->Shape)
        for (const auto& [name, clip] : _state->Shape->Clips) names.push_back(name);
    return names;
}

const std::string& Puppet::CurrentClip() const { return _state->ClipName; }

bool Puppet::IsPlaying(const std::string& clip) const {
    return _state->Now.Clip && !_state->HasEnded && _state->ClipName == clip;
}

bool Puppet::SetSkin(const std::string& skin) {
    if (!_state->Shape) return false;
    const auto found = _state->Shape->Skins.find(skin);
    if (found == _state->Shape->Skins.end()) return false;
    _state->Skin = skin;
    // A copy of the whole skin, which is why earlier SetPart changes are lost.
    _state->Parts = found->second;
    return true;
}

const std::string& Puppet::Skin() const { return _state->Skin; }

void Puppet::SetPart(const std::string& part, const std::string& pictureAddress) {
    if (!_state->Shape) return;
    const auto& parts = _state->Shape->Parts;
    // Changes each part of that name, not just the first. An empty address stores no picture, and
    // Draw passes over such parts.
    for (std::size_t i = 0; i < parts.size() && i < _state->Parts.size(); ++i)
        if (parts[i].Name == part) _state->Parts[i] = Pictures::Find(pictureAddress);
}

bool Puppet::SetPartSkin(const std::string& part, const std::string& skin) {
    if (!_state->Shape || !_state->Shape->Skins.contains(skin)) return false;
    const auto& parts = _state->Shape->Parts;
    for (std::size_t i = 0; i < parts.size(); ++i)
        if (parts[i].Name == part) _state->Parts.at(i) = _state->Shape->Skins.at(skin).at(i);
    return true;
}

Ref<SceneObject> Puppet::Follower(const std::string& bone) {
    const int index = _state->Shape ? _state->Shape->FindBone(bone) : -1;
    if (index < 0) return nullptr;
    // One object serves each bone: asking again gives the same one as long as it exists.
    for (const State::FollowedBone& follower : _state->Followers)
        if (follower.Bone == index && follower.Object) return follower.Object;
    const Ref<SceneObject> object = SceneObject::Create(bone, &Object());
    object->SetLayer(Object().Layer());
    _state->Followers.push_back({index, object});
    // Puts the new object on its bone at once instead of in the next frame.
    MoveFollowers();
    return object;
}

Vec3 Puppet::BonePosition(const std::string& bone) const {
    const int index = _state->Shape ? _state->Shape->FindBone(bone) : -1;
    if (index < 0) return Object().Position();
    // Bones are in picture units with y down, the object's space has y up. With a shape scale of
    // 0.01 and Scale 2, a bone at (10, -50) lies at (0.2, 1), mirrored at (-0.2, 1).
    const Vec2 place = _state->Places(BlendSeconds)[index].Place.Move * _state->Shape->Scale * Scale;
    return Vec3(Object().WorldMatrix() * glm::vec4(IsMirrored ? -place.x : place.x, -place.y, 0, 1));
}

void Puppet::MoveFollowers() {
    if (_state->Followers.empty()) return;
    const auto& bones = _state->Places(BlendSeconds);
    // Followers whose object is gone are forgotten here.
    std::erase_if(_state->Followers, [](const State::FollowedBone& follower) { return !follower.Object; });
    for (const State::FollowedBone& follower : _state->Followers) {
        const Vec2 place = bones[follower.Bone].Place.Move * _state->Shape->Scale * Scale;
        const float side = IsMirrored ? -1 : 1;
        follower.Object->SetLocalPosition({place.x * side, -place.y, 0});
        // Flipping y reverses the sense of a turn, and mirroring reverses it back: 30 becomes -30,
        // or 30 when mirrored.
        follower.Object->SetLocalRotation({0, 0, -bones[follower.Bone].Turn * side});
    }
}

void Puppet::OnCreate() { ListenToFrames(); }

void Puppet::OnFrame(float delta) {
    const float seconds = delta * Speed;
    // Written this way round, the test also stops a negative or NaN step.
    if (IsStill || !(seconds > 0) || !_state->Shape) return;
    // Runs for an ended clip too, so that a short clip still finishes its blend. It comes before
    // Advance, which may begin a new blend at 0.
    if (_state->IsBlending) {
        _state->BlendTime += seconds;
        _state->IsBlending = _state->BlendTime < BlendSeconds;
        _state->IsPosed = false;
    }
    if (_state->Now.Clip && !_state->HasEnded) Advance(seconds);
    MoveFollowers();
}

// Moves the clip on, round by round if the step is longer than what is left. For a loop of length
// 1 at 0.9, a step of 0.25 runs the events up to 1, then OnComplete, then starts again and reaches
// 0.15.
void Puppet::Advance(float seconds) {
    State& state = *_state;
    const int play = state.PlayCount;
    // Runs a callback if there is one and tells whether the same play is still current. After a
    // false, the state belongs to another clip or to none.
    const auto runs = [&](const auto& callback, const auto&... values) {
        if (callback) Guarded([&] { callback(values...); });
        return state.PlayCount == play;
    };
    while (true) {
        // Both are held here because a callback may replace the clip or the whole shape while its
        // function or the event's name is still in use.
        const std::shared_ptr<const ClipCallbacks> callbacks = state.Now.Callbacks;
        const std::shared_ptr<const Clip> clip = state.Now.Clip->Clip;
        const float end = state.Time + seconds;
        state.Time = std::min(end, clip->Length);
        state.IsPosed = false;
        while (state.NextEvent < clip->Events.size() && clip->Events[state.NextEvent].Time <= state.Time) {
            // Another clip has begun from inside the callback: the rest of this one never happened.
            if (!runs(callbacks->OnEvent, clip->Events[state.NextEvent++].Name)) return;
        }
        if (end < clip->Length) return;

        // Set before OnComplete, so that PlayNext from inside it starts its clip at once. During a
        // loop PlayNext adds to the line instead, which is looked at right after.
        state.HasEnded = !state.Now.IsLooping;
        if (!runs(callbacks->OnComplete)) return;
        if (!state.Next.empty()) {
            Playing next = std::move(state.Next.front());
            state.Next.erase(state.Next.begin());
            // The waiting clip starts at 0; what is left of this step is dropped.
            state.Begin(std::move(next), 0, BlendSeconds);
            return;
        }
        if (state.HasEnded) return;
        state.Time = 0;
        state.NextEvent = 0;
        seconds = end - clip->Length;
        if (clip->Length < 0.001f) return; // a loop without length ends once a frame
    }
}

void Puppet::Draw(Canvas& canvas, const SceneView& view) {
    if (!_state->Shape) return;
    const PuppetShape& shape = *_state->Shape;
    const auto& bones = _state->Places(BlendSeconds);
    const Vec2 scale = Scale * shape.Scale;
    // Takes picture units with y down to the view; the negative y scale turns them upright.
    const Transform2 place =
        view.Place(Object().WorldMatrix()) * Transform2::Scaled({IsMirrored ? -scale.x : scale.x, -scale.y});
    const Engine::Paint paint = Paint.Faded(view.Alpha);
    // The order of the parts is the order of drawing: later ones cover earlier ones.
    for (std::size_t i = 0; i < shape.Parts.size(); ++i) {
        const Picture* picture = _state->Parts[i].get();
        if (!picture) continue;
        const PuppetShape::Part& part = shape.Parts[i];
        const State::BonePlace& bone = bones[part.Bone];
        // The picture's middle goes to the part's centre: a centre of (5, 0) and a size of (20,
        // 10) put its corner at (-5, -5) in the bone's space.
        canvas.Draw(*picture, place * bone.Place * Transform2::At(part.Centre - picture->Size / 2.f), picture->Size,
                    paint.Faded(bone.Alpha));
    }
}

} // namespace Engine
