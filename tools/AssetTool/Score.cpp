/*
 * Turns a score's text into one stereo sound. PlayScore reads the score, lets a Performance play
 * each part by itself, sums the parts, and then adds echo and hall and sets the loudness. A loop
 * keeps its exact length and whatever rings past the end is added at the start; any other sound
 * grows as needed and has its silent tail cut. The order of these steps matters, since the effects
 * do not lengthen a sound and the cut measures against a fixed level.
 */
#include "tools/AssetTool/Score.h"

#include "tools/AssetTool/Faults.h"
#include "tools/AssetTool/Loudness.h"
#include "tools/AssetTool/Room.h"

#include "engine/base/Text.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace AssetTool {

namespace {

/// The pitches that a note's name means at this place of the score; loudness changes with "!" and "?".
std::vector<int> PitchesOf(const Engine::Path& file, const Note& note, float beat, const Part& part, const Score& score,
                           float& loudness, std::optional<int>& lastBass) {
    std::vector<int> pitches;
    for (std::string name : Engine::SplitText(note.Name, '+')) {
        // The loudness belongs to the whole note: in "C4+E4!" both pitches sound louder, and the
        // last mark read wins.
        if (name.ends_with('!')) loudness = 1.35f, name.pop_back();
        if (name.ends_with('?')) loudness = 0.6f, name.pop_back();
        if (name == ".") continue;
        const Chord* chord = score.ChordAt(beat);
        const std::optional<long long> number = Engine::ToInteger(name);
        if (const std::optional<int> pitch = NoteFromText(name)) pitches.push_back(*pitch);
        else if (chord && name == "b") pitches.push_back(*(lastBass = chord->BassNote(part.Octave, lastBass)));
        else if (chord && name == "*") {
            for (std::size_t i = 1; i <= chord->Tones.size(); ++i) {
                pitches.push_back(chord->Tone(static_cast<int>(i), part.Octave));
            }
        } else if (chord && number && *number > 0 && *number < 20) {
            pitches.push_back(chord->Tone(static_cast<int>(*number), part.Octave));
        } else {
            ReportFault(file, note.Line, "unknown note \"" + name + "\"");
        }
    }
    return pitches;
}

/// Plays one part by itself, as long as the whole score.
class Performance {
public:
    // `_seconds` is the length of a beat, 0.5 at a tempo of 120. It must stay declared before
    // `_result`, whose length is computed from it.
    Performance(const Engine::Path& file, const Score& score, const Part& part)
        : _file(file), _score(score), _part(part), _seconds(60 / score.Tempo),
          _result(static_cast<std::size_t>(std::lround(score.Beats() * _seconds * SampleRate))) {}

    // Can be called only once, as it moves the result out.
    StereoSound Play() {
        // Bars count from 1 and the last is included: with 4 beats in a bar, from 3 to 4 means
        // beats 8 to 16. The part repeats its notes until then, and the 0.001 keeps rounding from
        // letting in a note that starts at the end itself.
        const float end = std::min(_score.Beats(), _part.Last * _score.BeatsInBar);
        const float begin = (_part.First - 1) * _score.BeatsInBar;
        for (float start = begin; start < end - 0.001f; start += _part.Beats) {
            for (const Note& note : _part.Notes) {
                if (start + note.Start < end - 0.001f) Play(note, start + note.Start);
            }
            // A part without notes has no length, and the loop would never advance.
            if (_part.Beats <= 0) break;
        }
        // Every part is brought to the same base level before its own volume counts, so the
        // balance does not hang on how loud an instrument is. A part that plays 8 of 32 beats
        // passes a share of 0.25.
        SetLoudness(_result, 0.1f * _part.Volume, _score.IsLoop, std::clamp((end - begin) / _score.Beats(), 0.f, 1.f));
        return std::move(_result);
    }

private:
    void Play(const Note& note, float beat) {
        float accent = 1, at = beat * _seconds;
        const std::vector<int> pitches = PitchesOf(_file, note, beat, _part, _score, accent, _lastBass);
        if (_score.IsLoop) { // nobody plays like a machine: a little late, a little louder or softer
            // Up to 6 milliseconds late and 0.92 to 1.08 times as loud. `_random` starts from a
            // fixed seed, so the same score does not change from run to run.
            std::uniform_real_distribution<float> human(0, 1);
            at += 0.006f * human(_random);
            accent *= 0.92f + 0.16f * human(_random);
        }
        for (const int pitch : pitches) {
            Add(Sounding(pitch, note.Length * _seconds), at, accent);
            at += _part.Strum;
        }
    }

    const StereoSound& Sounding(int pitch, float seconds) {
        // Equal notes are rendered once. Lengths are compared in whole milliseconds, so 0.2504 and
        // 0.2509 seconds share one sound.
        StereoSound& sound = _played[{pitch, static_cast<int>(seconds * 1000)}];
        // `Player` must be set here; PlayScore stops after a fault such as an unknown instrument.
        if (sound.Length() == 0) sound = PlayNote(*_part.Player, HertzOf(pitch), seconds);
        return sound;
    }

    void Add(const StereoSound& sound, float seconds, float volume) {
        // Panning only lowers the far side: at 0.5 the left plays at 0.5 and the right at 1.
        const float left = volume * std::min(1.f, 1 - _part.Pan), right = volume * std::min(1.f, 1 + _part.Pan);
        std::size_t at = static_cast<std::size_t>(seconds * SampleRate);
        if (!_score.IsLoop && at + sound.Length() > _result.Length()) {
            _result.Left.resize(at + sound.Length());
            _result.Right.resize(at + sound.Length());
        }
        // In a loop a late note may begin past the end and then belongs to the start. The length
        // is not 0, because a score without beats is a fault.
        at %= _result.Length();
        for (std::size_t i = 0; i < sound.Length(); ++i) {
            _result.Left[at] += sound.Left[i] * left;
            _result.Right[at] += sound.Right[i] * right;
            if (++at == _result.Length()) at = 0; // what still rings at the end of a loop goes on at its start
        }
    }

    const Engine::Path& _file;
    const Score& _score;
    const Part& _part;
    float _seconds;
    StereoSound _result;
    std::optional<int> _lastBass;
    std::minstd_rand _random{7};
    std::map<std::pair<int, int>, StereoSound> _played;
};

void Add(StereoSound& whole, const StereoSound& part) {
    whole.Left.resize(std::max(whole.Length(), part.Length()));
    whole.Right.resize(whole.Left.size());
    for (std::size_t i = 0; i < part.Length(); ++i) {
        whole.Left[i] += part.Left[i];
        whole.Right[i] += part.Right[i];
    }
}

/// Cuts the silence after a short sound and fades its last moment.
void CutTail(StereoSound& sound) {
    std::size_t length = sound.Length();
    while (length > 0 && std::abs(sound.Left[length - 1]) + std::abs(sound.Right[length - 1]) < 0.0015f) --length;
    const std::size_t fade = std::min<std::size_t>(length, SampleRate / 50);
    sound.Left.resize(length);
    sound.Right.resize(length);
    for (std::size_t i = 0; i < fade; ++i) {
        const float rest = static_cast<float>(i) / fade;
        sound.Left[length - 1 - i] *= rest;
        sound.Right[length - 1 - i] *= rest;
    }
}

} // namespace

StereoSound PlayScore(const Engine::Path& file, const std::string& text, const Instruments& instruments) {
    const int faults = FaultCount();
    const Score score = ReadScore(file, text, instruments);
    StereoSound sound(1);
    // With faults the parts may lack an instrument, so nothing is played and one sample is
    // returned.
    if (FaultCount() > faults) return sound;

    for (const Part& part : score.Parts) Add(sound, Performance(file, score, part).Play());
    if (!score.IsLoop && (score.HallAmount > 0 || score.EchoAmount > 0)) { // room for what still answers
        // Adds only silence. A loop must not grow, or its seam would move.
        Add(sound, StereoSound(sound.Length() + static_cast<std::size_t>(score.HallSeconds * SampleRate)));
    }
    // The echo comes first, so the hall answers the repeats as well. 0.75 beats at a tempo of 120
    // are 0.375 seconds.
    if (score.EchoAmount > 0) AddEcho(sound, score.EchoBeats * 60 / score.Tempo, score.EchoAmount, score.IsLoop);
    if (score.HallAmount > 0) AddHall(sound, score.HallAmount, score.HallSeconds, score.IsLoop);
    SetLoudness(sound, (score.IsLoop ? 0.09f : 0.2f) * score.Volume, score.IsLoop);
    // Last, because its threshold is absolute and means something only at the final loudness.
    if (!score.IsLoop) CutTail(sound);
    return sound;
}

} // namespace AssetTool
