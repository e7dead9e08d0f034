/*
 * Reads clip sets and unit shapes out of bundle entries and works out the pose of a unit at a
 * moment of a clip. The two ReadBundleEntry functions differ in their last parameter, which just
 * picks the type to read. Reading a unit loads the clip sets it names and binds their tracks to
 * its own bones by index, so that TakePose needs no search by name. Key frames are sorted while
 * reading, and the interpolation in Follow relies on that.
 */
#include "engine/draw/PuppetShape.h"

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"

#include <algorithm>

namespace Engine {

namespace {

/// Reads `[[time, value...], ...]`. Throws json errors, which the readers below turn into one log line.
template <class T> ClipTrack::Keys<T> ReadKeys(const Json& track, const char* name) {
    ClipTrack::Keys<T> keys;
    const auto found = track.find(name);
    // A kind that the track lacks gives an empty list, and Follow then leaves the resting value as
    // it is.
    if (found == track.end()) return keys;
    for (const Json& key : *found) {
        const float time = key.at(0).get<float>(), first = key.at(1).get<float>();
        // One number for a scale counts for both directions.
        if constexpr (std::is_same_v<T, Vec2>)
            keys.emplace_back(time, Vec2(first, key.size() > 2 ? key.at(2).get<float>() : first));
        else
            keys.emplace_back(time, first);
    }
    // Follow searches by halves and needs rising times. Keys with the same time stay in the order
    // of the file, so the later one counts from that time on.
    std::ranges::stable_sort(keys, {}, [](const auto& key) { return key.first; });
    return keys;
}

std::shared_ptr<const Clip> ReadClip(const std::string& name, const Json& json) {
    auto clip = std::make_shared<Clip>();
    clip->Name = name;
    clip->Length = std::clamp(json.at("length").get<float>(), 0.f, 600.f);
    if (json.contains("ease")) {
        const auto ease = EaseFromText(json["ease"].get<std::string>());
        if (!ease) throw Error(fmt::format("clip {}: unknown ease", name));
        clip->Easing = *ease;
    }
    if (json.contains("bones")) {
        for (const auto& [bone, track] : json["bones"].items())
            clip->Tracks.push_back({bone, ReadKeys<Vec2>(track, "move"), ReadKeys<Vec2>(track, "scale"),
                                    ReadKeys<float>(track, "turn"), ReadKeys<float>(track, "alpha")});
    }
    if (json.contains("events")) {
        // Length must be read before this, as events outside the clip are moved to its nearest
        // end: in a clip of 2 seconds an event at 3 happens at 2.
        for (const Json& event : json["events"])
            clip->Events.push_back(
                {std::clamp(event.at(0).get<float>(), 0.f, clip->Length), event.at(1).get<std::string>()});
        std::ranges::stable_sort(clip->Events, {}, &ClipEvent::Time);
    }
    return clip;
}

// Before the first key its value holds, after the last key the last one does. In between, keys (0,
// 10) and (2, 20) at time 1 ease over the fraction 0.5 of the way from 10 to 20.
template <class T> void Follow(const ClipTrack::Keys<T>& keys, float time, Ease ease, T& value) {
    if (keys.empty()) return;
    const auto next = std::ranges::upper_bound(keys, time, {}, [](const auto& key) { return key.first; });
    if (next == keys.begin()) {
        value = keys.front().second;
    } else if (next == keys.end()) {
        value = keys.back().second;
    } else {
        // The search gave the first key later than `time`, so the key before it is not later. The
        // two times therefore differ and the division is never by zero.
        const auto& [fromTime, from] = *(next - 1);
        value = from + (next->second - from) * ApplyEase(ease, (time - fromTime) / (next->first - fromTime));
    }
}

void ReadShape(const Bundle& bundle, const Json& json, PuppetShape& shape) {
    shape.Scale = json.value("scale", 0.01f);
    for (const Json& bone : json.at("bones")) {
        const std::string parent = bone.at(1).get<std::string>();
        const int parentIndex = shape.FindBone(parent);
        // Just the bones read so far can be found, so a parent has a smaller index than its child.
        // An error here ends the reading of the whole unit.
        if (!parent.empty() && parentIndex < 0) throw Error(fmt::format("bone {} comes after its child", parent));
        shape.Bones.push_back(
            {bone.at(0).get<std::string>(), parentIndex, {bone.at(2).get<float>(), bone.at(3).get<float>()}});
    }
    // Parts fall back to bone 0, so there has to be one.
    if (shape.Bones.empty()) shape.Bones.push_back({"root", -1, {}});

    PuppetShape::PartPictures own;
    for (const Json& part : json.at("parts")) {
        const Json& at = part.at("at");
        shape.Parts.push_back({part.at("name").get<std::string>(),
                               std::max(0, shape.FindBone(part.value("bone", "root"))),
                               {at.at(0).get<float>(), at.at(1).get<float>()}});
        // Stays parallel to Parts: entry i of each skin is the picture of part i.
        own.push_back(Pictures::FindNear(bundle, part.at("picture").get<std::string>()));
    }
    if (json.contains("skins")) {
        for (const auto& [name, changes] : json["skins"].items()) {
            // A skin starts as a copy of the unit's own look, and parts that it doesn't name keep
            // their picture.
            PuppetShape::PartPictures pictures = own;
            bool isWhole = true; // a bundle holds only the skins that are used in it
            for (std::size_t i = 0; i < shape.Parts.size(); ++i) {
                const auto change = changes.find(shape.Parts[i].Name);
                if (change == changes.end()) continue;
                pictures[i] = Pictures::TryFindNear(bundle, change->get<std::string>());
                isWhole &= pictures[i] != nullptr;
            }
            if (isWhole) shape.Skins.emplace(name, std::move(pictures));
        }
    }
    // Moved away last, since the skins above copy from it.
    shape.Skins.emplace("", std::move(own));

    if (!json.contains("clips")) return;
    for (const Json& name : json["clips"]) {
        const auto set = bundle.Load<ClipSet>(name.get<std::string>(), "clips");
        if (!set) {
            LogError("Bundle {}: there is no clip set {}", bundle.Name(), name.get<std::string>());
            continue;
        }
        for (const auto& [clipName, clip] : set->Clips) {
            PuppetShape::BoundClip bound{clip, {}};
            // Parallel to the clip's tracks. The clip itself is shared between units, while these
            // indices hold for this shape alone.
            for (const ClipTrack& track : clip->Tracks) bound.Bones.push_back(shape.FindBone(track.Bone));
            shape.Clips.emplace(clipName, std::move(bound)); // the first set that has it wins
        }
    }
}

} // namespace

std::shared_ptr<ClipSet> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, ClipSet*) {
    auto set = std::make_shared<ClipSet>();
    const auto json = ParseJson(entry.Bytes);
    if (!json || !json->is_object()) {
        LogError("Bundle {}: the clips {} are unreadable", bundle.Name(), entry.Key);
        return set;
    }
    // Guarded one by one, so a clip that throws is left out and the others of the set still load.
    for (const auto& [name, clip] : json->items()) Guarded([&] { set->Clips.emplace(name, ReadClip(name, clip)); });
    return set;
}

// Gives a shape even when reading fails. It then holds what was read up to the error, so a caller
// can't tell a failure by a null pointer.
std::shared_ptr<PuppetShape> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, PuppetShape*) {
    auto shape = std::make_shared<PuppetShape>();
    const auto json = ParseJson(entry.Bytes);
    if (!json || !json->is_object())
        LogError("Bundle {}: the unit {} is unreadable", bundle.Name(), entry.Key);
    else if (!Guarded([&] { ReadShape(bundle, *json, *shape); }))
        LogError("Bundle {}: the unit {} is not whole", bundle.Name(), entry.Key);
    return shape;
}

int PuppetShape::FindBone(const std::string& name) const {
    for (std::size_t i = 0; i < Bones.size(); ++i)
        if (Bones[i].Name == name) return static_cast<int>(i);
    return -1;
}

// The pointer leads into Clips and holds as long as that entry does.
const PuppetShape::BoundClip* PuppetShape::FindClip(const std::string& name) const {
    const auto found = Clips.find(name);
    return found == Clips.end() ? nullptr : &found->second;
}

// `clip` must come from this same shape, because its bone indices point into Bones. Each call
// starts again from the resting pose, so nothing is left over from an earlier clip, and bones
// without a track stay at rest.
void PuppetShape::TakePose(const BoundClip& clip, float time, std::vector<BonePose>& pose) const {
    pose.assign(Bones.size(), {});
    for (std::size_t i = 0; i < clip.Bones.size(); ++i) {
        if (clip.Bones[i] < 0) continue;
        const ClipTrack& track = clip.Clip->Tracks[i];
        BonePose& bone = pose[clip.Bones[i]];
        const Ease ease = clip.Clip->Easing;
        Follow(track.Move, time, ease, bone.Move);
        Follow(track.Scale, time, ease, bone.Scale);
        Follow(track.Turn, time, ease, bone.Turn);
        Follow(track.Alpha, time, ease, bone.Alpha);
    }
}

} // namespace Engine
