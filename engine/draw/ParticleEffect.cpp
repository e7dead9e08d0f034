/*
 * Turns an effect's JSON into emitters that the particle system later only reads. ReadBundleEntry
 * takes them one by one through ReadEmitter, whose EmitterReader notes each name it is asked for,
 * so that a misspelt member is an error instead of being ignored. Errors are thrown from wherever
 * they are found and end the reading of the whole effect, which is returned all the same with what
 * was read until then.
 */
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/ParticleEmitter.h"
#include "engine/draw/Particles.h"

#include <set>

namespace Engine {

namespace {

Color ReadColor(const Json& json) {
    const auto color = Color::FromText(json.get<std::string>());
    if (!color) throw Error(fmt::format("{} is no colour", json.get<std::string>()));
    return *color;
}

/// Reads members by name and tells which ones it does not know.
class EmitterReader {
public:
    explicit EmitterReader(const Json& json) : _json(json) {}

    const Json* Find(const char* name) {
        // Noted even when the member is absent: a name counts as known because it was asked for.
        _known.insert(name);
        const auto found = _json.find(name);
        return found == _json.end() ? nullptr : &*found;
    }
    template <class T> void Read(const char* name, T& value) {
        // A missing member leaves the value as it was, so the defaults of ParticleEmitter hold.
        if (const Json* json = Find(name)) value = json->get<T>();
    }
    // One number stands for both ends: 2 becomes 2 to 2, while [1, 3] is chosen between for each
    // particle.
    void Read(const char* name, ParticleRange& range) {
        const Json* json = Find(name);
        if (!json) return;
        if (json->is_array())
            range = {json->at(0).get<float>(), json->at(1).get<float>()};
        else
            range = {json->get<float>(), json->get<float>()};
    }
    void Read(const char* name, Vec2& point) {
        const Json* json = Find(name);
        if (!json) return;
        if (json->is_array())
            point = {json->at(0).get<float>(), json->at(1).get<float>()};
        else
            point = Vec2(json->get<float>());
    }
    // Must come after the last Read or Find, or members that are merely read later would be
    // refused.
    void CheckNames() const {
        for (const auto& [name, value] : _json.items())
            if (!_known.contains(name)) throw Error(fmt::format("an emitter has no {}", name));
    }

private:
    // Only a reference: the JSON has to outlive the reader and the pointers that Find returns.
    const Json& _json;
    std::set<std::string> _known;
};

std::shared_ptr<const ParticleEmitter> ReadEmitter(const Bundle& bundle, const Json& json) {
    auto emitter = std::make_shared<ParticleEmitter>();
    EmitterReader reader(json);
    std::string picture = "ui://engine/dot", form = "point";
    reader.Read("picture", picture);
    // An empty name gives no picture; Draw then passes over the emitter.
    emitter->Picture = Pictures::FindNear(bundle, picture);
    reader.Read("glow", emitter->IsGlowing);
    reader.Read("rate", emitter->Rate);
    reader.Read("delay", emitter->Delay);
    // A plain number is one burst at second 0. A list holds pairs of seconds and count: [[0, 5],
    // [0.5, 3]] emits five at once and three half a second later.
    if (const Json* burst = reader.Find("burst")) {
        if (burst->is_number())
            emitter->Bursts.emplace_back(0, burst->get<int>());
        else
            for (const Json& one : *burst) emitter->Bursts.emplace_back(one.at(0).get<float>(), one.at(1).get<int>());
    }
    reader.Read("from", form);
    if (form == "point")
        emitter->From = ParticleEmitter::Form::Point;
    else if (form == "circle")
        emitter->From = ParticleEmitter::Form::Circle;
    else if (form == "ring")
        emitter->From = ParticleEmitter::Form::Ring;
    else if (form == "box")
        emitter->From = ParticleEmitter::Form::Box;
    else
        throw Error(fmt::format("particles come from no {}", form));
    reader.Read("reach", emitter->Reach);
    reader.Read("life", emitter->Life);
    reader.Read("speed", emitter->Speed);
    reader.Read("size", emitter->Size);
    reader.Read("turn", emitter->Turn);
    reader.Read("spin", emitter->Spin);
    reader.Read("angle", emitter->Angle);
    reader.Read("outward", emitter->IsOutward);
    // A plain number pulls along y only: -9 becomes {0, -9}. The reader for points would put it
    // into both directions.
    if (const Json* gravity = reader.Find("gravity"); gravity && gravity->is_number())
        emitter->Gravity = {0, gravity->get<float>()};
    else
        reader.Read("gravity", emitter->Gravity);
    reader.Read("drag", emitter->Drag);
    reader.Read("stretch", emitter->Stretch);
    reader.Read("faces", emitter->FacesWay);
    reader.Read("follows", emitter->IsFollowing);
    if (const Json* colors = reader.Find("colors"))
        for (const Json& color : *colors) emitter->Colors.push_back(ReadColor(color));
    if (const Json* grow = reader.Find("grow"))
        for (const Json& key : *grow) emitter->Grow.Keys.emplace_back(key.at(0).get<float>(), key.at(1).get<float>());
    if (const Json* tint = reader.Find("tint"))
        for (const Json& key : *tint) emitter->Tint.Keys.emplace_back(key.at(0).get<float>(), ReadColor(key.at(1)));
    reader.CheckNames();
    // Draw divides the age by the life, so a life of zero must not get through.
    emitter->Life = {std::max(0.01f, emitter->Life.From), std::max(0.01f, emitter->Life.To)};
    // The stretch is applied only to particles that face their way, so asking for it turns that
    // on.
    emitter->FacesWay |= emitter->Stretch > 0;
    return emitter;
}

} // namespace

std::shared_ptr<ParticleEffect> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, ParticleEffect*) {
    auto effect = std::make_shared<ParticleEffect>();
    effect->Name = entry.Key;
    const auto json = ParseJson(entry.Bytes);
    const bool isRead = json && json->is_object() && Guarded([&] {
                            effect->IsLooping = json->value("loop", false);
                            for (const Json& emitter : json->at("emitters"))
                                effect->Emitters.push_back(ReadEmitter(bundle, emitter));
                            // Without a given length, the round lasts until the latest burst: a
                            // delay of 0.5 and a burst at 1 make 1.5 seconds. A rate adds nothing
                            // here, so an emitter with a rate alone needs a length.
                            for (const auto& emitter : effect->Emitters)
                                for (const auto& burst : emitter->Bursts)
                                    effect->RoundSeconds = std::max(effect->RoundSeconds, emitter->Delay + burst.first);
                            effect->RoundSeconds = json->value("length", effect->RoundSeconds);
                        });
    if (!isRead) LogError("Bundle {}: the effect {} is unreadable", bundle.Name(), entry.Key);
    return effect;
}

float ParticleEffect::Length() const {
    float last = 0;
    // Both ends are compared, as a range may be written with the larger number first.
    for (const auto& emitter : Emitters) last = std::max(last, std::max(emitter->Life.From, emitter->Life.To));
    // A round of 1.5 seconds with lives of 0.4 to 0.8 lasts 2.3 seconds.
    return RoundSeconds + last;
}

} // namespace Engine
