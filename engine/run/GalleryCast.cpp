/*
 * Leads through all units and effects found in a folder's bundles, one of each on its own stage.
 * The constructor collects and sorts the exhibits and shows the first; Frame counts each stage's
 * seconds down and moves on when they are used up, and the arrows call the same show methods. Each
 * show goes through Turn, which removes the old object, and then sets `Shown`, the seconds and the
 * caption.
 */
#include "engine/run/GalleryCast.h"

#include "engine/bundles/Bundle.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Puppet.h"
#include "engine/draw/PuppetShape.h"
#include "engine/draw/SceneTemplate.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"

#include <fmt/format.h>

#include <algorithm>

namespace Engine {

namespace {

constexpr float UnitScale = 130, EffectScale = 68; ///< pixels a world unit

/// It sparkles or is a line, and is nothing that lives or collides.
bool IsEffect(std::string_view text) {
    const auto has = [text](std::string_view element) { return text.find(element) != std::string_view::npos; };
    return (has("<Particles") || has("<Line") || has("<Bolt")) && !has("<Puppet") && !has("<Collider") &&
           !has("<Rotate") && !has("layer=");
}

} // namespace

GalleryCast::GalleryCast(Ref<UiComponent> page, const Path& assets) : _page(std::move(page)) {
    std::vector<Path> files;
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(assets, none))
        if (!file.path().has_extension()) files.push_back(file.path());
    // A folder is listed in no fixed order. Sorting makes the same bundle come first each time,
    // and Collect keeps the first of equal exhibits.
    std::ranges::sort(files);
    for (const Path& file : files)
        if (const std::shared_ptr<Bundle> bundle = Bundle::Open(file)) Collect(bundle);

    for (Stage* stage : {&_units, &_effects}) {
        const bool isUnits = stage == &_units;
        std::ranges::stable_sort(stage->Exhibits, {}, [](const Exhibit& one) { return std::tie(one.Key, one.Skin); });
        // A stage with nothing to show keeps an empty Root. Frame goes by that, and Turn, which
        // divides by the number of exhibits, is never reached for it.
        if (stage->Exhibits.empty()) continue;
        stage->Root = SceneObject::Create("Stage");
        const Ref<UiGraph> graph = _page->GetGraph("Graph_" + stage->Name);
        graph->SetSceneObject(stage->Root, isUnits ? UnitScale : EffectScale);
        if (isUnits) graph->SetHostedOffset({0, graph->Height() * 0.36f});
        const auto show = isUnits ? &GalleryCast::ShowUnit : &GalleryCast::ShowEffect;
        _page->GetButton("Btn_Last" + stage->Name)->OnClick.Set(this, [this, show](UiTouch&) { (this->*show)(-1); });
        _page->GetButton("Btn_Next" + stage->Name)->OnClick.Set(this, [this, show](UiTouch&) { (this->*show)(1); });
        (this->*show)(0);
    }
}

GalleryCast::~GalleryCast() {
    for (const Stage* stage : {&_units, &_effects})
        if (stage->Root) stage->Root->Destroy();
}

// Each skin of a unit is an exhibit of its own; an effect has one with an empty skin. The same key
// and skin in a later bundle is dropped, even if its contents differ.
void GalleryCast::Collect(const std::shared_ptr<Bundle>& bundle) {
    const auto addOnce = [&](Stage& stage, const std::string& key, const std::string& skin) {
        const auto isSame = [&](const Exhibit& other) { return other.Key == key && other.Skin == skin; };
        if (std::ranges::none_of(stage.Exhibits, isSame)) stage.Exhibits.push_back({bundle, key, skin});
    };
    for (const BundleEntry& entry : bundle->Entries()) {
        if (entry.Kind == "object" && IsEffect(entry.Bytes)) addOnce(_effects, entry.Key, "");
        if (entry.Kind != "unit") continue;
        for (const auto& skin : bundle->Load<PuppetShape>(entry.Key, "unit")->Skins)
            addOnce(_units, entry.Key, skin.first);
    }
}

const GalleryCast::Exhibit& GalleryCast::Turn(Stage& stage, int steps) {
    const int count = static_cast<int>(stage.Exhibits.size());
    // Adding the count keeps the remainder from going negative: of 12 exhibits, one step back from
    // 0 is (0 - 1 + 12) % 12 = 11. The exhibits must not be empty.
    stage.Index = (stage.Index + steps + count) % count;
    if (stage.Shown) stage.Shown->Destroy();
    return stage.Exhibits[stage.Index];
}

void GalleryCast::Caption(const Stage& stage, const std::string& text) {
    _page->GetText("Text_" + stage.Name)
        ->SetText(fmt::format("{}/{}  {}", stage.Index + 1, stage.Exhibits.size(), text));
}

void GalleryCast::ShowUnit(int steps) {
    const Exhibit& unit = Turn(_units, steps);
    const auto shape = unit.Source->Load<PuppetShape>(unit.Key, "unit");
    _units.Shown = SceneObject::Create(unit.Key, _units.Root);
    _units.Shown->Add<Puppet>(shape)->SetSkin(unit.Skin);
    _clipsLeft.clear();
    for (const auto& clip : shape->Clips) _clipsLeft.push_back(clip.first);
    // Sorted backwards because the next clip is taken from the end: attack, idle and move are kept
    // as move, idle, attack, and attack plays first.
    std::ranges::sort(_clipsLeft, std::greater());
    ShowNextClip();
}

void GalleryCast::ShowNextClip() {
    if (_clipsLeft.empty()) return;
    const std::string clip = std::move(_clipsLeft.back());
    _clipsLeft.pop_back();
    const Ref<Puppet> puppet = _units.Shown->Get<Puppet>();
    puppet->Play(clip, false);
    // The clip's own length and a short rest, after which Frame asks for the next one.
    _units.SecondsLeft = puppet->ClipLength(clip) + 0.3f;
    const Exhibit& unit = _units.Exhibits[_units.Index];
    Caption(_units, fmt::format("{}{}{}  {}", unit.Key, unit.Skin.empty() ? "" : ":", unit.Skin, clip));
}

void GalleryCast::ShowEffect(int steps) {
    const Exhibit& effect = Turn(_effects, steps);
    _effects.Shown = effect.Source->Load<SceneTemplate>(effect.Key, "object")->Instantiate(_effects.Root);
    std::vector<Ref<LineRenderer>> lines;
    _effects.Shown->CollectInChildren(lines);
    // Lines in an effect get fixed ends here, so that they have a stretch to be drawn along.
    for (const Ref<LineRenderer>& line : lines) line->Points = {{-3, -2, 0}, {3, 2, 0}};
    _effects.SecondsLeft = 1.6f;
    Caption(_effects, effect.Key);
}

void GalleryCast::Frame(float delta) {
    // Seconds run only on a stage with a root. Once the unit's last clip is over, the next unit
    // follows. An arrow sets the seconds anew through the same methods, so its choice gets its
    // full time.
    if (_units.Root && (_units.SecondsLeft -= delta) <= 0) _clipsLeft.empty() ? ShowUnit(1) : ShowNextClip();
    if (_effects.Root && (_effects.SecondsLeft -= delta) <= 0) ShowEffect(1);
}

} // namespace Engine
