#include "tests/roads/WindowFaults.h"

#include "engine/base/Text.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiScroll.h"
#include "game/app/texts/LanguageHelper.h"
#include "tests/Readable.h"

#include <algorithm>
#include <array>
#include <map>

namespace Morvell {

namespace {
// What only the toolkit needs to know otherwise. The drawn children include the layout's labels.
struct OpenedComponent : UiComponent {
    static bool IsDrawn(const UiObject& part) { return (part.*&OpenedComponent::IsShown)() && part.Alpha() > 0; }
    static const auto& DrawnChildren(const UiComponent& around) { return (around.*&OpenedComponent::DrawOrder)(); }
};
struct OpenedText : UiText {
    static Vec2 Origin(const UiText& text) { return (text.*&OpenedText::TextOrigin)(); }
};

Rect PlaceOnRoot(const UiObject& part, Rect area) { return part.TransformRect(area, &UiRoot::Instance()); }
Rect PlaceOnRoot(const UiObject& part) { return PlaceOnRoot(part, {0, 0, part.Width(), part.Height()}); }

/// Without width or height when they have nothing in common.
Rect Shared(Rect a, Rect b) {
    const float x = std::max(a.X, b.X), y = std::max(a.Y, b.Y);
    return {x, y, std::min(a.X + a.Width, b.X + b.Width) - x, std::min(a.Y + a.Height, b.Y + b.Height) - y};
}

/// Grounds, rays and glows are larger, and may reach beyond the screen.
bool IsIcon(const UiObject& part) {
    constexpr float largest = 160;
    const bool isPicture = dynamic_cast<const UiImage*>(&part) || dynamic_cast<const UiLoader*>(&part);
    return isPicture && part.Width() <= largest && part.Height() <= largest;
}

bool IsWholeScreen(Rect view) { return Vec2(view.Width, view.Height) == UiRoot::Instance().Size(); }

/// Where its letters are, in its own units.
Rect LettersOf(const UiText& text) {
    const Vec2 size = text.Layout().Size(), origin = OpenedText::Origin(text);
    const float left = std::ranges::min(text.Layout().Glyphs(), {}, [](auto& g) { return g.Position.x; }).Position.x;
    const float air = text.Layout().Style().Size * 0.2f; // above and below the lines
    return {origin.x + left, origin.y + air, size.x, size.y - 2 * air};
}

/// What it shows, with "." for all that is not ASCII.
std::string AsciiOf(const UiText& text) {
    std::string shown;
    float line = 0;
    for (const TextLayout::Glyph& glyph : text.Layout().Glyphs()) {
        if (std::exchange(line, glyph.Position.y) != glyph.Position.y && !shown.empty()) shown += ' ';
        shown += glyph.CodePoint < 128 ? static_cast<char>(glyph.CodePoint) : '.';
    }
    return shown;
}

std::size_t LongestRun(const std::string& text, char first, char last) {
    std::size_t longest = 0, run = 0;
    for (const char c : text) longest = std::max(longest, run = c >= first && c <= last ? run + 1 : 0);
    return longest;
}

/// A word that is wider than its place goes on in the next line.
bool HasBrokenWord(const UiText& text) {
    constexpr std::size_t before = 4; // enough letters to know the word again
    const auto isLetter = [](char32_t c) { return (c >= 'a' && c <= 'z') || (c >= U'à' && c <= U'ü'); };
    const std::u32string whole = ToCodePoints(text.Text());
    const auto& glyphs = text.Layout().Glyphs();
    for (std::size_t i = before; i < glyphs.size(); ++i) {
        if (glyphs[i].Position.x >= glyphs[i - 1].Position.x) continue;
        std::u32string around;
        for (std::size_t k = i - before; k <= i; ++k) around += glyphs[k].CodePoint;
        if (std::ranges::all_of(around, isLetter) && whole.find(around) != std::u32string::npos) return true;
    }
    return false;
}

/// The names of players, languages and products, the version, an address, the developers' names of monsters.
bool IsSameInAllLanguages(const std::string& pathAndText) {
    constexpr std::array signs{"Bot ", "Merlin", "Panel_SetLanguage", "Panel_Verify", "Panel_APKInfo", "@",
                               "MonsterItem"};
    return std::ranges::any_of(signs, [&](const char* sign) { return pathAndText.find(sign) != std::string::npos; });
}

/// Empty when it shows words of the player's language.
std::string FaultOfWords(const UiText& text, const std::string& path) {
    constexpr std::size_t digitsOfAnId = 6, lettersOfAWord = 3;
    const std::string shown = AsciiOf(text);
    const std::size_t digits = LongestRun(shown, '0', '9');
    if (digits == digitsOfAnId && shown.size() <= digits + 1) return "shows a text's id";
    for (const char* raw : {"{0", "{1", "{2", "{}", "[/", "\\n", "ui:", "_"})
        if (shown.find(raw) != std::string::npos) return "shows a key, a placeholder or markup";
    const Language language = LanguageHelper::SystemLanguage();
    const bool isLatin = language == Language::English || language == Language::Portuguese;
    if (!isLatin && LongestRun(shown, 'a', 'z') >= lettersOfAWord && !IsSameInAllLanguages(path + text.Text()))
        return "is not translated";
    if (HasBrokenWord(text)) return "breaks a word";
    return "";
}

class WindowReader {
public:
    explicit WindowReader(std::set<std::string>& faults) : _faults(faults) {}

    /// `view` is what the parents leave visible, `scrolls` the nearest of them that does. What scrolls may lie outside
    /// and pass under other things: the player brings it in.
    void Read(const UiObject& part, const std::string& path, Rect view, const UiObject* scrolls) {
        if (!OpenedComponent::IsDrawn(part)) return;
        const std::string name = part.Name().empty() ? path : path + "/" + part.Name();
        if (const auto* text = dynamic_cast<const UiText*>(&part)) return ReadText(*text, name, view, scrolls);
        const auto* around = dynamic_cast<const UiComponent*>(&part);
        const bool hasSlidAway = name.ends_with("Panel_Main/List_Bottom") && PlaceOnRoot(part).Y >= view.Height;
        constexpr float rim = 12; // of a button or a picture, which shows nothing
        if (IsIcon(part) && !scrolls && IsWholeScreen(view)) CheckOnScreen(PlaceOnRoot(part), rim, name + " (picture)");
        if (!around || hasSlidAway) return;
        if (dynamic_cast<const UiButton*>(around) && !scrolls) CheckOnScreen(PlaceOnRoot(part), rim, name);
        const bool passesBy = name.ends_with("/Com_Notices"); // by itself
        const bool scrollsHere = passesBy || (around->Scroll() && around->Scroll()->CanScroll());
        if (scrollsHere || around->IsClipping) view = Shared(view, PlaceOnRoot(part));
        for (const UiObject* child : OpenedComponent::DrawnChildren(*around))
            Read(*child, name, view, scrollsHere ? around : scrolls);
    }

private:
    void ReadText(const UiText& text, const std::string& path, Rect view, const UiObject* scrolls) {
        if (text.Text().empty() || text.Layout().Glyphs().empty()) return;
        const std::string name = fmt::format("{} \"{}\"", path, text.Text());
        if (const std::string fault = FaultOf(text, path); !fault.empty()) _faults.insert(fault.substr(1));
        if (const std::string fault = FaultOfWords(text, path); !fault.empty()) _faults.insert(name + " " + fault);
        const Rect letters = PlaceOnRoot(text, LettersOf(text)), seen = Shared(letters, view);
        if (!scrolls) CheckOnScreen(letters, 1, name);
        for (const auto& [other, place] : _texts[scrolls])
            if (const Rect both = Shared(seen, place); both.Width > 2 && both.Height > 2)
                _faults.insert(name + " lies over " + other);
        _texts[scrolls].emplace_back(name, seen);
    }

    void CheckOnScreen(Rect place, float rim, const std::string& name) {
        const Vec2 screen = UiRoot::Instance().Size();
        if (place.X < -rim || place.Y < -rim || place.X + place.Width > screen.x + rim ||
            place.Y + place.Height > screen.y + rim)
            _faults.insert(name + " is not on the screen");
    }

    std::set<std::string>& _faults;
    std::map<const UiObject*, std::vector<std::pair<std::string, Rect>>> _texts; ///< by what scrolls them
};
} // namespace

void FindWindowFaults(std::set<std::string>& faults) {
    const UiRoot& root = UiRoot::Instance();
    for (int i = 0; i < root.NumChildren(); ++i) FindFaultsOf(*root.GetChildAt(i), "", faults);
}

void FindFaultsOf(const UiObject& part, const std::string& path, std::set<std::string>& faults) {
    WindowReader(faults).Read(part, path, PlaceOnRoot(UiRoot::Instance()), nullptr);
}

} // namespace Morvell
