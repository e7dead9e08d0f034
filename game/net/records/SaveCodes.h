#pragma once
// Codes with which the server refuses because of what it has stored. The login window tells the player of each.

namespace Morvell::SaveCode {

inline constexpr int Damaged = 120;  ///< the player cannot be read, and is left as he is
inline constexpr int TooNew = 121;   ///< a newer version has stored him
inline constexpr int Restored = 122; ///< said once after a repair: the latest progress may be missing
inline constexpr int Lost = 123;     ///< said once after a repair that could save no account
inline constexpr int NoRoom = 124;   ///< nothing can be written: the disk is full or closed

} // namespace Morvell::SaveCode
