/*
 * Picks the column of a text row for a language, with English for a language number that has no
 * case. TextOf returns the cell as it is, even empty; TextIn builds on it and falls back to
 * English.
 */
#include "game/config/Language.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/LevelRows.h"

namespace Morvell {

const std::string& TextOf(const LanguageConfig& row, Language language) {
    switch (language) {
    case Language::Chinese:
    case Language::ChineseSimplified: return row.ChineseSimplified;
    case Language::ChineseTraditional: return row.ChineseTraditional;
    case Language::French: return row.French;
    case Language::German: return row.German;
    case Language::Italian: return row.Italian;
    case Language::Japanese: return row.Japanese;
    case Language::Korean: return row.Korean;
    case Language::Portuguese: return row.Portuguese;
    case Language::Spanish: return row.Spanish;
    default: return row.English;
    }
}

const std::string& TextIn(Language language, int id) {
    // Static because a reference to it is returned and must outlive the call.
    static const std::string none;
    const LanguageConfig* row = ConfigService::TryGet<LanguageConfig>(id);
    if (!row) return none;
    const std::string& text = TextOf(*row, language);
    return text.empty() ? row->English : text;
}

} // namespace Morvell
