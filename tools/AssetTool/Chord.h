#pragma once
// Names of notes and chords as numbers: 60 is C4, 69 is A4 (440 Hz).

#include <optional>
#include <string_view>
#include <vector>

namespace AssetTool {

/// "C4", "F#5", "Bb3".
std::optional<int> NoteFromText(std::string_view text);
float HertzOf(int note);

struct Chord {
    int Bass = 0;            ///< 0 (C) to 11 (B)
    std::vector<int> Tones;  ///< the same

    /// "Am7", "Fmaj7", "G/B", "Dsus2".
    static std::optional<Chord> FromText(std::string_view text);
    /// Tone 1 is the lowest within the octave that ends on F# of `octave`, so that parts move little between chords.
    int Tone(int number, int octave) const;
    /// By the shortest way from the last bass note, but never far from `octave`.
    int BassNote(int octave, std::optional<int> last) const;
};

} // namespace AssetTool
