#pragma once
// The languages of the table of texts.

#include <string>

namespace Morvell {

struct LanguageConfig;

/// The numbers are part of the save files.
enum class Language {
    Chinese = 6,
    English = 10,
    French = 14,
    German = 15,
    Italian = 21,
    Japanese = 22,
    Korean = 23,
    Portuguese = 28,
    Spanish = 34,
    ChineseSimplified = 40,
    ChineseTraditional = 41
};

/// Empty where it is not translated.
const std::string& TextOf(const LanguageConfig& row, Language language);
/// A row of LanguageConfig; English where it is not translated, and empty when there is no such row.
const std::string& TextIn(Language language, int id);

} // namespace Morvell
