#pragma once
// Living things: layered pictures on a few bones that play named clips. Monsters, pets, buildings and the hero are all
// puppets. Shape and clips come from assets/units and assets/clips; their form stands in docs/ASSETS.md.
//
// - OnStart runs inside Play. An end callback never does, whatever the clip's length.
// - Playing another clip drops the callbacks of the old one unrun.
// - Speed 0 or IsStill freezes clip and events; a disabled component is not drawn either. Clips run without a display.

#include "engine/draw/SceneRenderer.h"

#include <functional>
#include <unordered_map>

namespace Engine {

class Bundle;
struct BundleEntry;
struct PuppetShape; ///< bones, parts, skins and clips of one kind of unit
std::shared_ptr<PuppetShape> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, PuppetShape*);

struct ClipCallbacks {
    std::function<void()> OnStart;
    std::function<void(const std::string& event)> OnEvent;
    std::function<void()> OnComplete; ///< at the end; for a loop at the end of each round
};

class Puppet : public SceneRenderer {
public:
    explicit Puppet(std::shared_ptr<const PuppetShape> shape = nullptr);
    ~Puppet() override;

    void SetShape(std::shared_ptr<const PuppetShape> shape);
    bool HasClip(const std::string& clip) const;
    float ClipLength(const std::string& clip) const; ///< seconds; 0 when there is none

    /// False, and nothing changes, when there is no such clip.
    bool Play(const std::string& clip, bool isLooping, ClipCallbacks callbacks = {}, float startAt = 0);
    /// Plays it when the current clip ends (a loop: at the end of its round). Several wait in line until the next Play.
    bool PlayNext(const std::string& clip, bool isLooping, ClipCallbacks callbacks = {});
    void StopClips(); ///< back to the resting shape; callbacks are dropped
    void Rest();      ///< the resting shape until the clip moves on
    std::vector<std::string> ClipNames() const;
    const std::string& CurrentClip() const;
    bool IsPlaying(const std::string& clip) const;

    float Speed = 1;
    bool IsStill = false;       ///< it stays in its pose, whatever its speed
    float BlendSeconds = 0.08f; ///< how long a new clip takes over from the pose it finds; 0: at once
    Vec2 Scale{1};              ///< of the drawing alone
    bool IsMirrored = false;
    /// The look of the parts; an empty name is the unit's own. What SetPart changed is undone.
    bool SetSkin(const std::string& skin);
    const std::string& Skin() const;
    /// Shows another picture on one part (a hat, a staff); an empty address hides the part.
    void SetPart(const std::string& part, const std::string& pictureAddress);
    /// Shows one part as that skin has it. False when there is no such skin.
    bool SetPartSkin(const std::string& part, const std::string& skin);

    /// An object that follows a bone: effects and weapons hang on it. None when there is no such bone.
    Ref<SceneObject> Follower(const std::string& bone);
    /// The place of a bone in the world.
    Vec3 BonePosition(const std::string& bone) const;

    void OnCreate() override;
    void OnFrame(float delta) override;
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    void Advance(float seconds);
    void MoveFollowers();
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace Engine
