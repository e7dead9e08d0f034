#pragma once
// The texts that the player reads, in his language. Every text is a row of the language table and is named by its id.
//
//     title->SetText(LanguageHelper::GetLanguage(110001));
//     price->SetText(LanguageHelper::GetLanguageFormat(110119, {row.Price}));

#include "engine/base/Text.h"
#include "game/Engine.h"
#include "game/config/Enums.h"
#include "game/config/Language.h"

#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

namespace Morvell {

enum class RankGradeType;

class LanguageHelper {
public:
    /// The language chosen on this device. At first it is the device's own when the game offers it, else English.
    static Language SystemLanguage();
    static void SetSystemLanguage(Language language);
    /// Chinese of both kinds and Korean share characters and draw them differently. Called once the language is read.
    static void UseLetterForms();
    static bool IsCN() { return SystemLanguage() == Language::ChineseSimplified; }

    /// The languages that the player can choose, with the ids of their names.
    static const std::vector<std::pair<Language, int>>& UseLanguages();
    static bool IsHaveLanguage(Language language);
    /// The name of the chosen language.
    static const std::string& GetUIUseText();
    /// The branch of the UI packages that belongs to the chosen language.
    static std::string GetLanguageBranch();

    /// The text of a row; the id itself when there is no such row. What is not translated yet is shown in English.
    static const std::string& GetLanguage(int id);
    /// The same in another language; empty when there is no such row.
    static const std::string& GetLanguage(int id, Language chooseLanguage);
    /// The text with its placeholders "{0}", "{1:F1}" filled.
    static std::string GetLanguageFormat(int id, std::initializer_list<FormatArg> args);
    /// "Free: 1/1", with the colon of the player's language.
    static std::string Labelled(const std::string& label, const std::string& value);
    template <class... Values> static std::string GetLanguageReplaceValue(int id, const Values&... values) {
        return GetLanguageFormat(id, {values...});
    }

    static const std::string& GetDifficulty(DifficultyType difficulty);
    static const std::string& GetRankGrade(RankGradeType grade);
};

} // namespace Morvell
