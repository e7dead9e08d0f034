// Transitions: tracks with key frames, labels, and what starts them.

#include "engine/ui/UiCompiler.h"

#include "engine/base/Text.h"
#include "engine/ui/UiStyle.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace Engine {

// Gathers tracks from the named effect first, then from the element's own children, and afterwards
// works out labels, length and start. Targets and controllers are looked up in the blueprint, so
// its parts and controllers must have been read before. A fault does not stop the reading: the
// transition is added with whatever could be read.
void UiCompiler::ReadTransition(const UiElement& element, UiBlueprint& blueprint) {
    auto timeline = std::make_shared<UiTimeline>();
    timeline->Name = element.Get("name");
    if (timeline->Name.empty()) Fault(element, "a transition needs a name");
    // The element is const and keeps its attributes, so unknown ones cannot be found as leftovers.
    // They are compared with this set instead, and a new attribute has to be entered here too.
    for (const UiAttribute& attribute : element.Attributes) {
        static const std::set<std::string, std::less<>> known = {"name", "effect", "of",    "labels",
                                                                 "on",   "times",  "length"};
        if (!known.contains(attribute.Name))
            Fault(element, fmt::format("a transition has no attribute \"{}\"", attribute.Name));
    }
    const std::string target = element.Get("of");
    if (element.Has("effect")) {
        if (const UiElement* effect = _style.FindEffect(element.Get("effect"))) {
            // Copied on purpose: ReadTrack takes attributes off the element, and the effect in the
            // style sheet must stay whole for the next transition that uses it.
            for (UiElement track : effect->Children) {
                // A fault in an effect's track is then reported at the transition that uses it, a
                // line of this layout and not of the style sheet.
                track.Line = element.Line;
                if (!target.empty()) track.SetDefault("of", target);
                ReadTrack(track, blueprint, *timeline);
            }
        } else {
            Fault(element, fmt::format("effect=\"{}\" is not in the style sheet", element.Get("effect")));
        }
    }
    for (UiElement track : element.Children) {
        if (!target.empty()) track.SetDefault("of", target);
        ReadTrack(track, blueprint, *timeline);
    }
    // "in:0.5" splits into "in" and "0.5" and becomes a label at 0.5 seconds. A word without a
    // colon or with an unreadable time is reported, and the remaining words are still read.
    for (const std::string& word : SplitWords(element.Get("labels"))) {
        const std::vector<std::string> halves = SplitText(word, ':');
        const std::optional<double> time = halves.size() == 2 ? ToNumber(halves[1]) : std::nullopt;
        if (!time)
            Fault(element, fmt::format("labels: \"{}\" is not name:seconds", word));
        else
            timeline->Labels.push_back({halves[0], static_cast<float>(*time)});
    }
    // This is a lower limit, since the loops below stretch it: length 1 with a last key at 1.5
    // ends as 1.5. An unreadable length counts as 0, which leaves the content to decide.
    if (element.Has("length")) {
        const std::optional<double> length = ToNumber(element.Get("length"));
        if (!length) Fault(element, "length: expected seconds");
        timeline->Length = static_cast<float>(length.value_or(0));
    }
    if (element.Has("times")) {
        const std::optional<long long> times = ToInteger(element.Get("times"));
        if (!times) Fault(element, "times: expected a number, -1 for endless");
        // An unreadable count falls back to playing once.
        timeline->Times = static_cast<int>(times.value_or(1));
    }
    if (const std::string on = element.Get("on"); on == "open") {
        timeline->PlaysAtOnce = true;
    } else if (!on.empty()) {
        const std::vector<std::string> halves = SplitText(on, ':');
        timeline->Controller = FindController(blueprint, halves[0]);
        if (timeline->Controller >= 0 && halves.size() == 2)
            timeline->Page = blueprint.Controllers[timeline->Controller].PageIndex(halves[1]);
        // One test covers a missing colon, an unknown controller and an unknown page. It relies on
        // Page starting out below zero and staying so unless a page is found.
        if (timeline->Page < 0) Fault(element, fmt::format("on=\"{}\": expected open or controller:page", on));
    }
    // Labels written inside keys join the others here, so this has to run before the labels are
    // sorted.
    for (const UiTrack& track : timeline->Tracks) {
        for (const UiTrack::Key& key : track.Keys) {
            timeline->Length = std::max(timeline->Length, key.Time);
            if (!key.Label.empty()) timeline->Labels.push_back({key.Label, key.Time});
        }
    }
    for (const UiTimeline::Label& label : timeline->Labels) timeline->Length = std::max(timeline->Length, label.Time);
    // Just the moment at which the other transition is started counts, not how long that one runs.
    for (const UiTimeline::Started& started : timeline->Plays)
        timeline->Length = std::max(timeline->Length, started.Time);
    // Stable, so labels at the same time keep the order in which they were added: label elements,
    // then the `labels` attribute, then keys.
    std::stable_sort(timeline->Labels.begin(), timeline->Labels.end(),
                     [](const auto& left, const auto& right) { return left.Time < right.Time; });
    blueprint.Transitions.push_back(std::move(timeline));
}

// Reads one child of a transition or effect. The tags "label" and "play" add an entry to the
// timeline and are done; any other tag is taken as the name of the property that the track moves.
void UiCompiler::ReadTrack(UiElement& element, const UiBlueprint& blueprint, UiTimeline& timeline) {
    int part = -1;
    UiKind kind = blueprint.Kind;
    // A label belongs to the timeline and has no target. It may still carry the transition's
    // default `of`, which is therefore taken off and ignored.
    if (const std::string target = element.Take("of"); !target.empty() && element.Tag != "label") {
        part = FindPart(blueprint, target);
        if (part < 0) return Fault(element, fmt::format("of=\"{}\": there is no such child", target));
        kind = blueprint.Parts[part].Kind;
    }
    if (element.Tag == "label" || element.Tag == "play") {
        const float at = element.Has("at") ? NumberOf(element, "at") : 0;
        if (element.Tag == "label")
            timeline.Labels.push_back({element.Get("name"), at});
        else
            timeline.Plays.push_back({part, element.Get("transition"), at});
        if (element.Get(element.Tag == "label" ? "name" : "transition").empty()) Fault(element, "it needs a name");
        return;
    }
    UiTrack track;
    track.Part = part;
    // Which properties exist depends on the kind of the target, so `kind` must be settled before
    // this lookup.
    if (!FindUiProperty(element.Tag, kind, track.Property))
        return Fault(element, fmt::format("<{}> cannot be moved by a transition", element.Tag));
    if (element.Has("ease")) {
        const std::optional<Ease> ease = EaseFromText(element.Get("ease"));
        if (!ease) Fault(element, fmt::format("ease=\"{}\" is unknown", element.Get("ease")));
        track.Easing = ease.value_or(Ease::QuadOut);
    }
    // For "0 | 0.5 in: 12" style lists, each piece between bars is one key. The piece "0.5 in: 12"
    // has its colon at 6, which gives the head words "0.5" and "in", so the key is at 0.5 seconds,
    // is labelled "in" and has the value "12".
    for (const std::string& text : SplitAtBars(element.Get("keys"))) {
        // The first colon ends the head, so a value may contain colons itself.
        const std::size_t colon = text.find(':');
        const std::vector<std::string> head = SplitWords(std::string_view(text).substr(0, colon));
        const std::optional<double> time = head.empty() || head.size() > 2 ? std::nullopt : ToNumber(head[0]);
        UiTrack::Key key;
        // Without a colon the head is the whole text, hence the separate test, which must also
        // come before `colon + 1` is used. Returning here drops the keys read so far, as the track
        // is added at the very end.
        if (colon == std::string::npos || !time) {
            Fault(element, fmt::format("keys: \"{}\" is not \"seconds: value\"", text));
            return;
        }
        key.Time = static_cast<float>(*time);
        if (head.size() == 2) key.Label = head[1];
        if (!ReadValue(element, track.Property, TrimText(std::string_view(text).substr(colon + 1)), key.Value)) return;
        // Equal times pass. A time that falls back is reported, but its key stays in the track.
        if (!track.Keys.empty() && key.Time < track.Keys.back().Time) Fault(element, "keys: the times must rise");
        track.Keys.push_back(std::move(key));
    }
    timeline.Tracks.push_back(std::move(track));
}

} // namespace Engine
