/*
 * Turns text ids into text of the language chosen on this device. The choice lives in one stored
 * value behind ChosenLanguage, which starts from the device's language and is read anew at each
 * lookup. A change therefore shows in the next text fetched, while texts already handed out stay
 * as they are. SetSystemLanguage also switches the fonts; at start UseLetterForms has to be called
 * separately.
 */
#include "game/app/texts/LanguageHelper.h"

#include "engine/draw/Text.h"
#include "engine/scene/Device.h"
#include "game/app/save/LocalData.h"
#include "game/app/save/PlayerDataKey.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/LevelRows.h"

#include <algorithm>
#include <unordered_map>

namespace Morvell {

namespace {
Language DeviceLanguage() {
    // Lower case makes the searches below independent of spelling: "zh-TW" becomes "zh-tw",
    // contains "tw" and counts as traditional.
    const std::string code = ToLower(Device::Language());
    if (code.starts_with("zh")) {
        const bool isTraditional = code.find("tw") != code.npos || code.find("hk") != code.npos ||
                                   code.find("mo") != code.npos || code.find("hant") != code.npos;
        return isTraditional ? Language::ChineseTraditional : Language::ChineseSimplified;
    }
    if (code.starts_with("ko")) return Language::Korean;
    if (code.starts_with("pt")) return Language::Portuguese;
    // Also for languages that the game has names for but does not offer, such as Japanese.
    return Language::English;
}

LocalDataInt& ChosenLanguage() {
    // Built at the first call, so the device is asked once in a run.
    static LocalDataInt chosen(PlayerDataKey::SystemLanguage, LocalDataType::System,
                               static_cast<int>(DeviceLanguage()));
    return chosen;
}

/// The decimal text of an id, kept so that it can be handed out by reference.
const std::string& IdText(int id) {
    static std::unordered_map<int, std::string> texts;
    // A new id gets an empty text here, filled just below. References to values of an
    // unordered_map survive its growth, so texts handed out earlier stay valid.
    std::string& text = texts[id];
    if (text.empty()) text = std::to_string(id);
    return text;
}
} // namespace

Language LanguageHelper::SystemLanguage() { return static_cast<Language>(ChosenLanguage().Value()); }

void LanguageHelper::SetSystemLanguage(Language language) {
    ChosenLanguage().SetValue(static_cast<int>(language));
    // Has to follow the store, because it reads the language back through SystemLanguage.
    UseLetterForms();
}

void LanguageHelper::UseLetterForms() {
    switch (SystemLanguage()) {
    case Language::ChineseTraditional: return Fonts::SetLanguage("zh-TW");
    case Language::Japanese: return Fonts::SetLanguage("ja");
    case Language::Korean: return Fonts::SetLanguage("ko");
    // Simplified Chinese ends here, and so do languages without forms of their own, such as
    // English.
    default: return Fonts::SetLanguage("zh-CN");
    }
}

const std::vector<std::pair<Language, int>>& LanguageHelper::UseLanguages() {
    // English has to stay first: GetUIUseText falls back to the front entry.
    static const std::vector<std::pair<Language, int>> languages = {{Language::English, 110167},
                                                                    {Language::ChineseTraditional, 110168},
                                                                    {Language::ChineseSimplified, 110169},
                                                                    {Language::Korean, 110170},
                                                                    {Language::Portuguese, 130176}};
    return languages;
}

bool LanguageHelper::IsHaveLanguage(Language language) {
    return std::ranges::any_of(UseLanguages(), [language](const auto& entry) { return entry.first == language; });
}

const std::string& LanguageHelper::GetUIUseText() {
    const auto chosen = std::ranges::find(UseLanguages(), SystemLanguage(), &std::pair<Language, int>::first);
    // A stored language outside the list, such as French, shows the name of English.
    return GetLanguage(chosen == UseLanguages().end() ? UseLanguages().front().second : chosen->second);
}

std::string LanguageHelper::GetLanguageBranch() {
    // The three Chinese values share one branch; what is not named here gets the English one.
    switch (SystemLanguage()) {
    case Language::Chinese:
    case Language::ChineseSimplified:
    case Language::ChineseTraditional: return "ChineseTraditional";
    case Language::French: return "French";
    case Language::German: return "German";
    case Language::Italian: return "Italian";
    case Language::Japanese: return "Japanese";
    case Language::Korean: return "Korean";
    case Language::Portuguese: return "Portuguese";
    case Language::Spanish: return "Spanish";
    default: return "English";
    }
}

const std::string& LanguageHelper::GetLanguage(int id) {
    const LanguageConfig* row = ConfigService::TryGet<LanguageConfig>(id);
    // A missing row shows up on screen as its number, 110001 for example, instead of an empty
    // place.
    if (!row) return IdText(id);
    const std::string& text = TextOf(*row, SystemLanguage());
    return text.empty() ? row->English : text;
}

const std::string& LanguageHelper::GetLanguage(int id, Language chooseLanguage) {
    return TextIn(chooseLanguage, id);
}

std::string LanguageHelper::GetLanguageFormat(int id, std::initializer_list<FormatArg> args) {
    return FormatText(GetLanguage(id), args);
}

std::string LanguageHelper::Labelled(const std::string& label, const std::string& value) {
    // This row holds the pattern that joins the two, so each language sets its own colon and
    // order.
    constexpr int labelAndValue = 110118;
    return GetLanguageFormat(labelAndValue, {label, value});
}

const std::string& LanguageHelper::GetDifficulty(DifficultyType difficulty) {
    switch (difficulty) {
    case DifficultyType::T1: return GetLanguage(302002);
    case DifficultyType::T2: return GetLanguage(302003);
    // Every value other than T1 and T2 gets the text just before theirs.
    default: return GetLanguage(302001);
    }
}

const std::string& LanguageHelper::GetRankGrade(RankGradeType grade) {
    constexpr int before = 301030; // the grades count from 101
    // The first grade, 101, gives row 301131. A new grade needs its text at the matching id.
    return GetLanguage(before + static_cast<int>(grade));
}

} // namespace Morvell
