#pragma once
// Keeps banned words out of texts that other players see, such as the names of levels that players make. A word is
// found whatever its case, and also when a few other characters stand between its letters.

#include <string>
#include <string_view>
#include <vector>

namespace Morvell {

class WordFilter {
public:
    /// Reads the list "badword" of the bundle "Login" unless there is one.
    static void Init();
    /// Takes a list of words, one a line.
    static void SetWords(std::string_view lines);

    /// True when a banned word was found. `result_str` gets the text, each word in it covered by `replace_str`; with
    /// `check_only` the first word ends the search and nothing is covered. At most `filter_deep` other characters may
    /// stand between two letters. `bTrim` removes white space at the ends first, `removeSpace` all spaces.
    static bool filter(const std::string& content, std::string& result_str, int filter_deep, bool check_only,
                       bool bTrim, bool removeSpace, char replace_str);

private:
    static inline std::vector<std::u32string> s_filters;
};

/// Another filter, for words that are added one by one: it knows where English words begin and end, passes over
/// punctuation inside a word, and counts repeated letters as one. Words need two characters at least.
class WordFilterHelper {
public:
    /// Letters in lower case.
    static void AddNode(std::string_view data);
    /// The text with asterisks in place of each added word.
    static std::string Filter(std::string_view data);
};

} // namespace Morvell
