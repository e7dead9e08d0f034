#pragma once
// The form of a unit and its clips, as read from bundles.

#include "engine/base/Transform2.h"
#include "engine/draw/Picture.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace Engine {

class Bundle;
struct BundleEntry;

/// How a bone differs from its resting place.
struct BonePose {
    Vec2 Move{0};
    float Turn = 0; ///< degrees, clockwise
    Vec2 Scale{1};
    float Alpha = 1;
};

/// The key frames of one bone: each kind holds its own times.
struct ClipTrack {
    template <class T> using Keys = std::vector<std::pair<float, T>>;
    std::string Bone;
    Keys<Vec2> Move, Scale;
    Keys<float> Turn, Alpha;
};

struct ClipEvent {
    float Time;
    std::string Name;
};

struct Clip {
    std::string Name;
    float Length = 0;
    Ease Easing = Ease::SineInOut; ///< between two key frames
    std::vector<ClipTrack> Tracks;
    std::vector<ClipEvent> Events; ///< in the order of time
};

/// A file of assets/clips.
struct ClipSet {
    std::unordered_map<std::string, std::shared_ptr<const Clip>> Clips;
};
std::shared_ptr<ClipSet> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, ClipSet*);

struct PuppetShape {
    struct Bone {
        std::string Name;
        int Parent = -1; ///< always before its children
        Vec2 Place{0};   ///< seen from the parent
    };
    struct Part {
        std::string Name;
        int Bone = 0;
        Vec2 Centre{0};
    };
    struct BoundClip {
        std::shared_ptr<const Engine::Clip> Clip;
        std::vector<int> Bones; ///< of each track; -1: this unit has no such bone
    };
    using PartPictures = std::vector<std::shared_ptr<const Picture>>;

    float Scale = 0.01f;
    std::vector<Bone> Bones;
    std::vector<Part> Parts;
    std::unordered_map<std::string, PartPictures> Skins; ///< the unit's own look is ""
    std::unordered_map<std::string, BoundClip> Clips;

    int FindBone(const std::string& name) const;
    const BoundClip* FindClip(const std::string& name) const;
    /// The pose at a moment of a clip; one entry a bone.
    void TakePose(const BoundClip& clip, float time, std::vector<BonePose>& pose) const;
};

} // namespace Engine
