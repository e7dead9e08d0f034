/*
 * Reads the text forms of instruments and scores, one line at a time. ReadLines splits a text into
 * words with their line numbers, and ReadInstruments and ReadScore take a line's first word as its
 * command. Indented lines of a score hold the notes of the latest part. Lines work on what came
 * before them, so "beats" or "seconds" has to stand above the chords and notes that it measures.
 * Errors are reported as faults and reading goes on, so one run can show several.
 */
#include "tools/AssetTool/ScoreText.h"

#include "tools/AssetTool/Faults.h"

#include "engine/base/Text.h"

#include <algorithm>
#include <sstream>

namespace AssetTool {

namespace {

/// The words of one line, with faults that name it. Comments begin with "# ".
class Line {
public:
    Line(const Engine::Path& file, int number, const std::string& text) : _file(file), _number(number) {
        // A "#" counts as a comment at the start of a line or after a space, so the one in "C#5"
        // stays.
        std::istringstream words(text.substr(0, text.starts_with('#') ? 0 : text.find(" #")));
        for (std::string word; words >> word;) Words.push_back(word);
        IsIndented = !text.empty() && text[0] == ' ';
    }

    std::vector<std::string> Words;
    bool IsIndented = false;

    void Fault(const std::string& reason) const { ReportFault(_file, _number, reason); }
    int Number() const { return _number; }
    // A missing word gives the fallback silently; a word that is no number is reported and gives
    // the fallback too.
    float Value(std::size_t index, float fallback = 0) const {
        if (index >= Words.size()) return fallback;
        const std::optional<double> number = Engine::ToNumber(Words[index]);
        if (!number) Fault("\"" + Words[index] + "\" is no number");
        return static_cast<float>(number.value_or(fallback));
    }
    /// Pairs of a name and a number from the word `start` on.
    template <class Set>
    void Options(std::size_t start, const Set& set) const {
        // `set` returns false for a name that it does not know, which becomes a fault here.
        for (std::size_t i = start; i < Words.size(); i += 2) {
            if (i + 1 >= Words.size()) Fault("\"" + Words[i] + "\" lacks its number");
            else if (!set(Words[i], Value(i + 1))) Fault("unknown word \"" + Words[i] + "\"");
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
        // Dropped only after being counted, so line numbers stay true and every line handed on has
        // a Words[0].
        if (lines.back().Words.empty()) lines.pop_back();
    }
    return lines;
}

/// "C5 [D5 E5] . -": what stands in a bar shares its time evenly, and so does what stands in brackets.
void ReadNotes(const Line& line, std::vector<std::string>::const_iterator& word,
               std::vector<std::string>::const_iterator end, float start, float length, std::vector<Note>& notes) {
    // A slot is one word or a whole bracketed group. For "C5 [D5 E5] . -" over 4 beats there are
    // four slots of 1 beat: C5 at 0, D5 at 1 and E5 at 1.5 for half a beat each, and a rest at 2
    // that the "-" stretches to 2 beats.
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
            // Only the outer brackets go; inner ones stay for the next call, which shares this
            // slot's time in the same way.
            slot.front().erase(0, 1);
            slot.back().pop_back();
            std::vector<std::string>::const_iterator inner = slot.begin();
            ReadNotes(line, inner, slot.end(), at, each, notes);
        } else if (slot[0] == "-") {
            // `notes` runs on over the bars, so a "-" at the start of a bar lengthens the last
            // note of the bar before. With no note yet it does nothing.
            if (!notes.empty()) notes.back().Length += each;
        } else {
            // A rest is kept as a note too; otherwise a "-" after it would stretch the tone before
            // the rest.
            notes.push_back({at, each, slot[0], line.Number()});
        }
    }
}

/// The bars of a line, divided by "|".
template <class Take>
void ReadBars(const Line& line, std::size_t first, const Take& take) {
    std::vector<std::string> bar;
    // Runs one step past the last word to hand over a bar that no "|" closes. Empty bars are
    // skipped, so "| C5 | D5 |" has two.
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
    // An indented line before the first part is read as a command like any other.
    if (line.IsIndented && !score.Parts.empty()) {
        Part& part = score.Parts.back();
        ReadBars(line, 0, [&](const std::vector<std::string>& bar) {
            std::vector<std::string>::const_iterator at = bar.begin();
            // Each bar starts where the part ends so far, so several indented lines join into one
            // long run.
            ReadNotes(line, at, bar.end(), part.Beats, score.BeatsInBar, part.Notes);
            part.Beats += score.BeatsInBar;
        });
    } else if (word == "tempo") {
        score.Tempo = std::max(1.f, line.Value(1, 120));
    } else if (word == "beats") {
        score.BeatsInBar = std::max(1.f, line.Value(1, 4));
    } else if (word == "seconds") {
        // At a tempo of 60 a beat is a second, so "seconds 0.4" makes each bar last 0.4 seconds.
        score.Tempo = 60, score.BeatsInBar = std::max(0.01f, line.Value(1, 1));
    } else if (word == "volume") {
        score.Volume = line.Value(1, 1);
    } else if (word == "loop") {
        score.IsLoop = true;
    } else if (word == "hall") {
        score.HallAmount = line.Value(1), score.HallSeconds = line.Value(2, 2);
    } else if (word == "echo") {
        // The echo feeds itself, and the limit of 0.7 makes sure that it dies away.
        score.EchoBeats = line.Value(1), score.EchoAmount = std::min(0.7f, line.Value(2, 0.3f));
    } else if (word == "chords") {
        ReadBars(line, 1, [&](const std::vector<std::string>& bar) {
            for (std::size_t i = 0; i < bar.size(); ++i) {
                const std::optional<Chord> chord = Chord::FromText(bar[i]);
                // The chords of a bar share it evenly: in the second bar of 4 beats "Am F" puts Am
                // at 4 and F at 6. Starts only grow, which ChordAt relies on.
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
        // Added even when the instrument is unknown, so that its indented lines do not land in the
        // part before.
        score.Parts.push_back(part);
    } else {
        line.Fault("unknown word \"" + word + "\"");
    }
}

bool SetVoiceOption(Voice& voice, const std::string& name, float value) {
    // Maps each word to the member it sets, so a new option needs only a new entry.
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
            // A name that comes again goes on with the same instrument and adds voices to it.
            current = &instruments[line.Words[1]];
            current->Name = line.Words[1];
        } else if (wave != waves.end() && current) {
            Voice voice;
            voice.Shape = wave->second;
            // Set before the options are read, so "vibrato-speed" can still replace it.
            voice.VibratoSpeed = 5;
            line.Options(1, [&](const std::string& name, float value) { return SetVoiceOption(voice, name, value); });
            current->Voices.push_back(voice);
        } else {
            line.Fault("unknown word \"" + line.Words[0] + "\"");
        }
    }
    return instruments;
}

Score ReadScore(const Engine::Path& file, const std::string& text, const Instruments& instruments) {
    Score score;
    for (const Line& line : ReadLines(file, text)) ReadScoreLine(score, line, instruments);
    // PlayScore stops on this fault, which keeps it from dividing by the length of an empty
    // result.
    if (score.Beats() <= 0) ReportFault(file, 0, "has no notes");
    return score;
}

// The longest of the chords and the parts decides; shorter parts repeat until then.
float Score::Beats() const {
    float beats = ChordBeats;
    for (const Part& part : Parts) beats = std::max(beats, part.Beats);
    return beats;
}

// The last chord that has begun wins and holds until the next; before the first there is none and
// null comes back. The 0.001 forgives rounding, as when thirds of a beat add up to just under the
// chord's start.
const Chord* Score::ChordAt(float beat) const {
    const Chord* found = nullptr;
    for (const auto& [start, chord] : Chords) {
        if (start <= beat + 0.001f) found = &chord;
    }
    return found;
}

} // namespace AssetTool
