/*
 * Masks words by two separate filters, each with its own word store for the whole program.
 * WordFilter tries every word of a flat list against the text; WordFilterHelper walks a tree of
 * characters from each position where a word may begin. Both search a lower-case copy and cover
 * the same positions in the text that they give back, so the two must stay equally long.
 */
#include "game/app/texts/WordFilter.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/bundles/Bundle.h"
#include "game/Engine.h"
#include "game/resources/ResourcesService.h"

#include <algorithm>
#include <cwctype>
#include <locale.h>
#include <map>
#include <memory>

namespace Morvell {

namespace {

/// Character kinds of all scripts, whatever the device's language.
locale_t AllScripts() {
    static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return locale;
}

char32_t ToLower(char32_t point) { return towlower_l(static_cast<wint_t>(point), AllScripts()); }

bool IsSpace(char32_t point) { return iswspace_l(static_cast<wint_t>(point), AllScripts()) != 0; }

// Maps one code point to one, so a position found in the result is also valid in the original.
std::u32string ToLower(std::u32string text) {
    std::ranges::transform(text, text.begin(), [](char32_t point) { return ToLower(point); });
    return text;
}

std::u32string Trim(const std::u32string& text) {
    const auto first = std::ranges::find_if_not(text, IsSpace);
    // The search from the back stops at `first`: text of white space alone gives an empty range.
    const auto last = std::find_if_not(text.rbegin(), std::make_reverse_iterator(first), IsSpace).base();
    return {first, last};
}

struct Span {
    std::size_t First = 0, Length = 0;
};

/// Where the word stands in the text with at most `gap` other characters between two letters; length 0: nowhere.
Span FindWord(const std::u32string& text, const std::u32string& word, std::size_t gap) {
    // The word must not be empty. With gap 1, "abc" is found in "a-b-c" as length 5, since each
    // step of 2 is within gap + 1.
    for (std::size_t first = text.find(word[0]); first != text.npos; first = text.find(word[0], first + 1)) {
        std::size_t at = first, letter = 1;
        for (; letter < word.size(); ++letter) {
            const std::size_t next = text.find(word[letter], at + 1);
            if (next == text.npos) return {}; // no later beginning can find it either
            if (next - at > gap + 1) break;
            at = next;
        }
        if (letter == word.size()) return {first, at - first + 1};
    }
    return {};
}

} // namespace

void WordFilter::Init() {
    // A list that is already there stays; after a failed load it is still empty, so the next call
    // tries again.
    if (!s_filters.empty()) return;
    const std::shared_ptr<Bundle> bundle = ResourcesService::Instance().FindBundle("Login");
    const BundleEntry* words = bundle ? bundle->Find("badword", "text") : nullptr;
    if (words) SetWords(words->Bytes);
}

void WordFilter::SetWords(std::string_view lines) {
    s_filters.clear();
    // A carriage return left on a word would keep it from matching. Lower case is needed because
    // the searched text has it too.
    for (const std::string& line : SplitText(ReplaceText(std::string(lines), "\r", ""), '\n'))
        s_filters.push_back(ToLower(ToCodePoints(line)));
}

bool WordFilter::filter(const std::string& content, std::string& result_str, int filter_deep, bool check_only,
                        bool bTrim, bool removeSpace, char replace_str) {
    std::u32string text = ToCodePoints(content);
    if (bTrim) text = Trim(text);
    if (removeSpace) std::erase(text, U' ');
    // Set before the search, so the early returns also hand out the trimmed text.
    result_str = FromCodePoints(text);
    if (s_filters.empty()) {
        LogError("没有找到屏蔽字符！");
        return false;
    }

    // By way of unsigned char, a negative char does not become a huge code point.
    const char32_t cover = static_cast<unsigned char>(replace_str);
    std::u32string searched = ToLower(text);
    bool isFound = false;
    for (std::u32string word : s_filters) {
        // Without the cover character in the word, covered text cannot match again, so the loop
        // below ends. With '*', the word "a*b" is searched as "ab".
        std::erase(word, cover);
        if (word.empty()) continue;
        // A negative depth counts as 0; as an unsigned number it would allow almost any gap.
        for (Span span; (span = FindWord(searched, word, std::max(0, filter_deep))).Length > 0;) {
            if (check_only) return true;
            isFound = true;
            // The characters between the letters are covered too: "b-a-d" becomes "*****" at depth
            // 1. Covering `searched` as well lets the next search move on.
            for (std::u32string* covered : {&text, &searched})
                std::fill_n(covered->begin() + span.First, span.Length, cover);
        }
    }
    result_str = FromCodePoints(text);
    return isFound;
}

// --- the filter by added words ---

namespace {

// The path from the root spells a word's beginning; IsEnd marks where a whole word is complete,
// and longer words may go on below it.
struct TreeNode {
    bool IsEnd = false;
    std::map<char32_t, std::unique_ptr<TreeNode>> NodeDict;

    const TreeNode* Child(char32_t point) const {
        const auto found = NodeDict.find(point);
        return found == NodeDict.end() ? nullptr : found->second.get();
    }
};

TreeNode& Root() {
    static TreeNode root;
    return root;
}

/// Passed over inside a word, and what English words end at.
bool IsSkipped(char32_t point) {
    return std::u32string_view(U" `-=[]\\',.\u00B7/~!@#$%^&*()_+{}|:\"<>?\r\n").find(point) !=
           std::u32string_view::npos;
}

bool IsEnglish(char32_t point) { return (point >= U'a' && point <= U'z') || (point >= U'A' && point <= U'Z'); }

/// Whether a word ends between these two characters, read from the word's side.
bool IsBorder(char32_t inside, char32_t outside) {
    return (IsSkipped(outside) && !IsSkipped(inside)) || (IsEnglish(inside) && !IsEnglish(outside));
}

/// The last position of the longest added word that begins at `begin`; 0: none.
std::size_t FindEnd(const std::u32string& text, std::size_t begin) {
    const TreeNode* node = Root().Child(text[begin]);
    // Position 0 can mean "none" because an end is only set after `begin`.
    if (!node || IsSkipped(text[begin])) return 0;
    std::size_t end = 0;
    for (std::size_t i = begin + 1; i < text.size(); ++i) {
        // The tree is asked before the skipping, so an added word may itself hold punctuation.
        if (const TreeNode* next = node->Child(text[i])) {
            node = next;
            if (node->IsEnd && !IsSkipped(text[i])) end = i;
        } else if (!IsSkipped(text[i])) {
            // A repeat must directly follow its like. For "bad", "baadd" passes the second a, ends
            // at 3 and stretches to 4.
            if (text[i] != text[i - 1]) break;
            if (end > 0) end = i; // a repeated letter
        }
    }
    return end;
}

} // namespace

void WordFilterHelper::AddNode(std::string_view data) {
    TreeNode* node = &Root();
    for (char32_t point : ToCodePoints(data)) {
        // Words with the same beginning share nodes; a node that exists keeps its children and its
        // mark.
        auto& next = node->NodeDict[point];
        if (!next) next = std::make_unique<TreeNode>();
        node = next.get();
    }
    node->IsEnd = true;
}

std::string WordFilterHelper::Filter(std::string_view data) {
    std::u32string masked = ToCodePoints(data);
    const std::u32string text = ToLower(masked);
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool isEnglish = IsEnglish(text[i]);
        // An English letter begins a word only at a border, so "lass" is not looked for inside
        // "class".
        if (isEnglish && i > 0 && !IsBorder(text[i], text[i - 1])) continue;
        const std::size_t end = FindEnd(text, i);
        // The end needs a border too: "bad" is left alone in "badge" but masked in "bad boy".
        // Words that begin with other characters match anywhere.
        if (end == 0 || (isEnglish && end + 1 < text.size() && !IsBorder(text[end], text[end + 1]))) continue;
        std::fill(masked.begin() + i, masked.begin() + end + 1, U'*');
        // The loop goes on behind the masked word, so matches never overlap.
        i = end;
    }
    return FromCodePoints(masked);
}

} // namespace Morvell
