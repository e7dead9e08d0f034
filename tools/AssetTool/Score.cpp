#include "tools/AssetTool/Score.h"

#include "tools/AssetTool/Chord.h"
#include "tools/AssetTool/Faults.h"
#include "tools/AssetTool/Room.h"

#include "engine/base/Text.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace AssetTool {

namespace {

/// The words of one line, with faults that name it. Comments begin with "# ".
class Line {
public:
    Line(const Engine::Path& file, int number, const std::string& text) : _file(file), _number(number) {
        std::istringstream words(text.substr(0, text.starts_with('#') ? 0 : text.find(" #")));
        for (std::string word; words >> word;) Words.push_back(word);
        IsIndented = !text.empty() && text[0] == ' ';
    }

    std::vector<std::string> Words;
    bool IsIndented = false;

    void Fault(const std::string& reason) const { ReportFault(_file, _number, reason); }
    float Number(std::size_t index, float fallback = 0) const {
        if (index >= Words.size()) return fallback;
        const std::optional<double> number = Engine::ToNumber(Words[index]);
        if (!number) Fault("\"" + Words[index] + "\" is no number");
        return static_cast<float>(number.value_or(fallback));
    }
    /// Pairs of a name and a number from the word `start` on.
    template <class Set>
    void Options(std::size_t start, const Set& set) const {
        for (std::size_t i = start; i < Words.size(); i += 2) {
            if (i + 1 >= Words.size()) Fault("\"" + Words[i] + "\" lacks its number");
            else if (!set(Words[i], Number(i + 1))) Fault("unknown word \"" + Words[i] + "\"");
        }
    }

private:
    Engine::Path _file;
    int _number;
};

std::vector<Line> ReadLines(const Engine::Path& file, const std::string& text) {
    std::vector<Line> lines;
    int number = 0;
    for (const std::string& line : Engine::SplitText(text, '\n')) {
        lines.emplace_back(file, ++number, line);
        if (lines.back().Words.empty()) lines.pop_back();
    }
    return lines;
}

/// A note of a part: when it begins and how long it is held, in beats.
struct Note {
    float Start = 0, Length = 0;
    std::string Name; ///< "C5", "2", "*", "b"; several with "+"
    const Line* From = nullptr;
};

struct Part {
    const Instrument* Player = nullptr;
    float Volume = 1, Pan = 0, Strum = 0;
    int Octave = 4, First = 1, Last = 10000; ///< bars, from 1
    std::vector<Note> Notes;
    float Beats = 0; ///< length of what is written; it repeats until the end
};

struct Score {
    float Tempo = 120, BeatsInBar = 4, Volume = 1;
    float HallAmount = 0, HallSeconds = 2, EchoBeats = 0, EchoAmount = 0;
    bool IsLoop = false;
    std::vector<std::pair<float, Chord>> Chords; ///< from this beat on
    float ChordBeats = 0;
    std::vector<Part> Parts;

    float Beats() const {
        float beats = ChordBeats;
        for (const Part& part : Parts) beats = std::max(beats, part.Beats);
        return beats;
    }
    const Chord* ChordAt(float beat) const {
        const Chord* found = nullptr;
        for (const auto& [start, chord] : Chords) {
            if (start <= beat + 0.001f) found = &chord;
        }
        return found;
    }
};

/// "C5 [D5 E5] . -": what stands in a bar shares its time evenly, and so does what stands in brackets.
void ReadNotes(const Line& line, std::vector<std::string>::const_iterator& word,
               std::vector<std::string>::const_iterator end, float start, float length, std::vector<Note>& notes) {
    std::vector<std::vector<std::string>> slots;
    int depth = 0;
    for (; word != end; ++word) {
        if (depth == 0) slots.emplace_back();
        slots.back().push_back(*word);
        depth += static_cast<int>(std::count(word->begin(), word->end(), '[') -
                                  std::count(word->begin(), word->end(), ']'));
    }
    const float each = length / std::max<std::size_t>(1, slots.size());
    for (std::size_t i = 0; i < slots.size(); ++i) {
        std::vector<std::string> slot = slots[i];
        const float at = start + each * i;
        if (slot.front().starts_with('[') && slot.back().ends_with(']')) {
            slot.front().erase(0, 1);
            slot.back().pop_back();
            std::vector<std::string>::const_iterator inner = slot.begin();
            ReadNotes(line, inner, slot.end(), at, each, notes);
        } else if (slot[0] == "-") {
            if (!notes.empty()) notes.back().Length += each;
        } else {
            notes.push_back({at, each, slot[0], &line});
        }
    }
}

/// The bars of a line, divided by "|".
template <class Take>
void ReadBars(const Line& line, std::size_t first, const Take& take) {
    std::vector<std::string> bar;
    for (std::size_t i = first; i <= line.Words.size(); ++i) {
        if (i < line.Words.size() && line.Words[i] != "|") bar.push_back(line.Words[i]);
        else if (!bar.empty()) take(bar), bar.clear();
    }
}

bool SetPartOption(Part& part, const std::string& name, float value) {
    if (name == "volume") part.Volume = value;
    else if (name == "pan") part.Pan = value;
    else if (name == "octave") part.Octave = static_cast<int>(value);
    else if (name == "strum") part.Strum = value;
    else if (name == "from") part.First = static_cast<int>(value);
    else if (name == "to") part.Last = static_cast<int>(value);
    else return false;
    return true;
}

void ReadScoreLine(Score& score, const Line& line, const Instruments& instruments) {
    const std::string& word = line.Words[0];
    if (line.IsIndented && !score.Parts.empty()) {
        Part& part = score.Parts.back();
        ReadBars(line, 0, [&](const std::vector<std::string>& bar) {
            std::vector<std::string>::const_iterator at = bar.begin();
            ReadNotes(line, at, bar.end(), part.Beats, score.BeatsInBar, part.Notes);
            part.Beats += score.BeatsInBar;
        });
    } else if (word == "tempo") {
        score.Tempo = std::max(1.f, line.Number(1, 120));
    } else if (word == "beats") {
        score.BeatsInBar = std::max(1.f, line.Number(1, 4));
    } else if (word == "seconds") {
        score.Tempo = 60, score.BeatsInBar = std::max(0.01f, line.Number(1, 1));
    } else if (word == "volume") {
        score.Volume = line.Number(1, 1);
    } else if (word == "loop") {
        score.IsLoop = true;
    } else if (word == "hall") {
        score.HallAmount = line.Number(1), score.HallSeconds = line.Number(2, 2);
    } else if (word == "echo") {
        score.EchoBeats = line.Number(1), score.EchoAmount = std::min(0.7f, line.Number(2, 0.3f));
    } else if (word == "chords") {
        ReadBars(line, 1, [&](const std::vector<std::string>& bar) {
            for (std::size_t i = 0; i < bar.size(); ++i) {
                const std::optional<Chord> chord = Chord::FromText(bar[i]);
                if (chord) score.Chords.emplace_back(score.ChordBeats + score.BeatsInBar * i / bar.size(), *chord);
                else line.Fault("unknown chord \"" + bar[i] + "\"");
            }
            score.ChordBeats += score.BeatsInBar;
        });
    } else if (word == "part") {
        Part part;
        const auto player = instruments.find(line.Words.size() > 1 ? line.Words[1] : "");
        if (player == instruments.end()) line.Fault("no such instrument");
        else part.Player = &player->second;
        line.Options(2, [&](const std::string& name, float value) { return SetPartOption(part, name, value); });
        score.Parts.push_back(part);
    } else {
        line.Fault("unknown word \"" + word + "\"");
    }
}

/// The pitches that a note's name means at this place of the score; loudness changes with "!" and "?".
std::vector<int> PitchesOf(const Note& note, float beat, const Part& part, const Score& score, float& loudness) {
    std::vector<int> pitches;
    for (std::string name : Engine::SplitText(note.Name, '+')) {
        if (name.ends_with('!')) loudness = 1.35f, name.pop_back();
        if (name.ends_with('?')) loudness = 0.6f, name.pop_back();
        if (name == ".") continue;
        const Chord* chord = score.ChordAt(beat);
        const std::optional<long long> number = Engine::ToInteger(name);
        if (const std::optional<int> pitch = NoteFromText(name)) pitches.push_back(*pitch);
        else if (chord && name == "b") pitches.push_back(chord->BassNote(part.Octave));
        else if (chord && name == "*") {
            for (std::size_t i = 1; i <= chord->Tones.size(); ++i) {
                pitches.push_back(chord->Tone(static_cast<int>(i), part.Octave));
            }
        } else if (chord && number && *number > 0 && *number < 20) {
            pitches.push_back(chord->Tone(static_cast<int>(*number), part.Octave));
        } else {
            note.From->Fault("unknown note \"" + name + "\"");
        }
    }
    return pitches;
}

class Player {
public:
    Player(const Score& score, std::size_t length) : Result(length), _score(score), _random(7) {}

    StereoSound Result;

    void Play(const Part& part) {
        const float end = std::min(_score.Beats(), part.Last * _score.BeatsInBar);
        float start = (part.First - 1) * _score.BeatsInBar;
        while (part.Beats > 0 && start < end - 0.01f) {
            for (const Note& note : part.Notes) {
                if (start + note.Start < end - 0.01f) Play(part, note, start + note.Start);
            }
            start += part.Beats;
        }
    }

private:
    void Play(const Part& part, const Note& note, float beat) {
        const float seconds = 60 / _score.Tempo;
        float loudness = part.Volume, accent = 1;
        const std::vector<int> pitches = PitchesOf(note, beat, part, _score, accent);
        // Nobody plays like a machine: a little earlier or later, a little louder or softer.
        std::uniform_real_distribution<float> human(-1, 1);
        const float late = _score.IsLoop ? 0.005f * human(_random) : 0;
        if (_score.IsLoop) loudness *= 1 + 0.08f * human(_random);
        float at = beat * seconds + std::max(0.f, late);
        for (const int pitch : pitches) {
            Add(Sounding(*part.Player, pitch, note.Length * seconds), at, loudness * accent, part.Pan);
            at += part.Strum;
        }
    }

    const StereoSound& Sounding(const Instrument& instrument, int pitch, float seconds) {
        StereoSound& sound = _played[{instrument.Name, pitch, static_cast<int>(seconds * 1000)}];
        if (sound.Length() == 0) sound = PlayNote(instrument, HertzOf(pitch), seconds);
        return sound;
    }

    void Add(const StereoSound& sound, float seconds, float volume, float pan) {
        const float left = volume * std::min(1.f, 1 - pan), right = volume * std::min(1.f, 1 + pan);
        std::size_t at = static_cast<std::size_t>(seconds * SampleRate);
        if (!_score.IsLoop && at + sound.Length() > Result.Length()) {
            Result.Left.resize(at + sound.Length());
            Result.Right.resize(at + sound.Length());
        }
        at %= Result.Length();
        for (std::size_t i = 0; i < sound.Length(); ++i) {
            Result.Left[at] += sound.Left[i] * left;
            Result.Right[at] += sound.Right[i] * right;
            if (++at == Result.Length()) at = 0; // what still rings at the end of a loop goes on at its start
        }
    }

    const Score& _score;
    std::minstd_rand _random;
    std::map<std::tuple<std::string, int, int>, StereoSound> _played;
};

/// The mean loudness of a loop; of a short sound that of its loudest moment.
float LoudnessOf(const StereoSound& sound, bool isLoop) {
    const std::size_t window = isLoop ? sound.Length() : std::min<std::size_t>(sound.Length(), SampleRate / 20);
    double loudest = 0;
    for (std::size_t start = 0; window > 0 && start + window <= sound.Length(); start += std::max<std::size_t>(1, window / 2)) {
        double sum = 0;
        for (std::size_t i = start; i < start + window; ++i) {
            sum += (sound.Left[i] * sound.Left[i] + sound.Right[i] * sound.Right[i]) / 2;
        }
        loudest = std::max(loudest, sum / window);
    }
    return static_cast<float>(std::sqrt(loudest));
}

void SetLoudness(StereoSound& sound, float wanted, bool isLoop) {
    const float loudness = LoudnessOf(sound, isLoop);
    if (loudness < 1e-6f) return;
    for (std::vector<float>* side : {&sound.Left, &sound.Right}) {
        for (float& sample : *side) {
            sample *= wanted / loudness;
            // Peaks bend instead of breaking.
            if (std::abs(sample) > 0.6f) {
                sample = std::copysign(0.6f + 0.35f * std::tanh((std::abs(sample) - 0.6f) / 0.35f), sample);
            }
        }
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

bool SetVoiceOption(Voice& voice, const std::string& name, float value) {
    static const std::map<std::string, float Voice::*> members = {
        {"at", &Voice::At}, {"hertz", &Voice::Hertz}, {"level", &Voice::Level}, {"attack", &Voice::Attack},
        {"decay", &Voice::Decay}, {"sustain", &Voice::Sustain}, {"release", &Voice::Release},
        {"detune", &Voice::Detune}, {"low", &Voice::Low}, {"high", &Voice::High}, {"bend", &Voice::BendFrom},
        {"bend-time", &Voice::BendTime}, {"vibrato", &Voice::VibratoDepth}, {"vibrato-speed", &Voice::VibratoSpeed}};
    const auto member = members.find(name);
    if (member == members.end()) return false;
    voice.*member->second = value;
    return true;
}

} // namespace

Instruments ReadInstruments(const Engine::Path& file, const std::string& text) {
    static const std::map<std::string, Wave> waves = {{"sine", Wave::Sine}, {"triangle", Wave::Triangle},
                                                      {"saw", Wave::Saw}, {"square", Wave::Square},
                                                      {"pluck", Wave::Pluck}, {"noise", Wave::Noise}};
    Instruments instruments;
    Instrument* current = nullptr;
    for (const Line& line : ReadLines(file, text)) {
        const auto wave = waves.find(line.Words[0]);
        if (line.Words[0] == "instrument" && line.Words.size() == 2) {
            current = &instruments[line.Words[1]];
            current->Name = line.Words[1];
        } else if (wave != waves.end() && current) {
            Voice voice;
            voice.Shape = wave->second;
            voice.VibratoSpeed = 5;
            line.Options(1, [&](const std::string& name, float value) { return SetVoiceOption(voice, name, value); });
            current->Voices.push_back(voice);
        } else {
            line.Fault("unknown word \"" + line.Words[0] + "\"");
        }
    }
    return instruments;
}

StereoSound PlayScore(const Engine::Path& file, const std::string& text, const Instruments& instruments) {
    const int faults = FaultCount();
    const std::vector<Line> lines = ReadLines(file, text);
    Score score;
    for (const Line& line : lines) ReadScoreLine(score, line, instruments);
    const float seconds = score.Beats() * 60 / score.Tempo;
    if (seconds <= 0) ReportFault(file, 0, "has no notes");
    if (FaultCount() > faults) return StereoSound(1);

    Player player(score, static_cast<std::size_t>(std::lround(seconds * SampleRate)));
    for (const Part& part : score.Parts) player.Play(part);
    StereoSound& sound = player.Result;
    if (!score.IsLoop && (score.HallAmount > 0 || score.EchoAmount > 0)) {
        const std::size_t rest = static_cast<std::size_t>((score.HallSeconds + score.EchoBeats * 3) * SampleRate);
        sound.Left.resize(sound.Length() + rest);
        sound.Right.resize(sound.Left.size());
    }
    if (score.EchoAmount > 0) AddEcho(sound, score.EchoBeats * 60 / score.Tempo, score.EchoAmount, score.IsLoop);
    if (score.HallAmount > 0) AddHall(sound, score.HallAmount, score.HallSeconds, score.IsLoop);
    SetLoudness(sound, (score.IsLoop ? 0.085f : 0.2f) * score.Volume, score.IsLoop);
    if (!score.IsLoop) CutTail(sound);
    return std::move(sound);
}

} // namespace AssetTool
