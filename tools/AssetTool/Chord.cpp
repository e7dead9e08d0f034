/*
 * Reads names of notes and chords and turns them into numbers. TakePitch cuts a pitch from the
 * front of the text and leaves the rest to its caller, which reads it as an octave or a kind of
 * chord. FromText stores the tones in the order that Tone relies on.
 */
#include "tools/AssetTool/Chord.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <map>

namespace AssetTool {

/// Takes "C", "F#" or "Bb" from the front.
static std::optional<int> TakePitch(std::string_view& text) {
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; // A to G
    if (text.empty() || text[0] < 'A' || text[0] > 'G') return std::nullopt;
    int pitch = steps[text[0] - 'A'];
    text.remove_prefix(1);
    if (text.starts_with('#')) ++pitch, text.remove_prefix(1);
    else if (text.starts_with('b')) --pitch, text.remove_prefix(1);
    // Keeps the pitch within 0 to 11: "Cb" is -1 here and becomes 11.
    return (pitch + 12) % 12;
}

std::optional<int> NoteFromText(std::string_view text) {
    // Has to be asked before TakePitch shortens the text. "Cb4" gets pitch 11, which would be 71;
    // an octave less gives 59, just below C4.
    const bool isFlatC = text.starts_with("Cb");
    const std::optional<int> pitch = TakePitch(text);
    if (!pitch || text.size() != 1 || !std::isdigit(static_cast<unsigned char>(text[0]))) return std::nullopt;
    return 12 * (text[0] - '0' + 1) + *pitch - (isFlatC ? 12 : 0);
}

float HertzOf(int note) {
    return 440 * std::exp2((note - 69) / 12.f);
}

std::optional<Chord> Chord::FromText(std::string_view text) {
    static const std::map<std::string_view, std::vector<int>> kinds = {
        {"", {0, 4, 7}}, {"m", {0, 3, 7}}, {"7", {0, 4, 7, 10}}, {"maj7", {0, 4, 7, 11}}, {"m7", {0, 3, 7, 10}},
        {"6", {0, 4, 7, 9}}, {"m6", {0, 3, 7, 9}}, {"sus2", {0, 2, 7}}, {"sus4", {0, 5, 7}}, {"7sus4", {0, 5, 7, 10}},
        {"add9", {0, 2, 4, 7}}, {"madd9", {0, 2, 3, 7}}, {"maj9", {0, 2, 4, 7, 11}}, {"m9", {0, 2, 3, 7, 10}},
        {"dim", {0, 3, 6}}, {"m7b5", {0, 3, 6, 10}}, {"5", {0, 7}}};
    const std::optional<int> root = TakePitch(text);
    if (!root) return std::nullopt;
    Chord chord;
    chord.Bass = *root;
    const std::size_t slash = text.find('/');
    if (slash != std::string_view::npos) {
        std::string_view bass = text.substr(slash + 1);
        const std::optional<int> pitch = TakePitch(bass);
        if (!pitch || !bass.empty()) return std::nullopt;
        chord.Bass = *pitch;
        text = text.substr(0, slash);
    }
    const auto kind = kinds.find(text);
    if (kind == kinds.end()) return std::nullopt;
    // "Am7" has root 9 and gives 9, 0, 4, 7, sorted below to 7, 9, 0, 4. A bass after a slash is
    // not added to the tones.
    for (const int tone : kind->second) chord.Tones.push_back((*root + tone) % 12);
    // In the order in which they stand above G.
    std::sort(chord.Tones.begin(), chord.Tones.end(), [](int a, int b) { return (a + 5) % 12 < (b + 5) % 12; });
    return chord;
}

int Chord::BassNote(int octave, std::optional<int> last) const {
    constexpr int whole = 12, below = 5, above = 14, half = 6;
    const int first = whole * (octave + 1), note = first + Bass;
    // In octave 2, where `first` is 36, a B after 36 moves from 47 to 35. An F after 31 stays at
    // 41, since 29 lies below the limit of 31.
    if (last && note - *last > half && note - whole >= first - below) return note - whole;
    if (last && *last - note > half && note + whole <= first + above) return note + whole;
    return note;
}

int Chord::Tone(int number, int octave) const {
    // `number` starts at 1, and Tones must not be empty. For "Am7" in octave 4, tone 1 is 55, tone
    // 3 is 60, and tone 5 is tone 1 an octave higher, 67.
    const int count = static_cast<int>(Tones.size()), tone = Tones[(number - 1) % count];
    return 12 * (octave + 1) + tone - (tone >= 7 ? 12 : 0) + 12 * ((number - 1) / count);
}

} // namespace AssetTool
