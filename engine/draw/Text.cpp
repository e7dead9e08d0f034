#include "engine/draw/Text.h"

#include "engine/base/Text.h"
#include "engine/draw/FontFaces.h"

#include <algorithm>
#include <utility>

namespace Engine {

namespace {

constexpr float LineHeight = 1.2f; ///< of the font size
constexpr float BaseLine = 0.967f; ///< from the line's top, so that capitals stand in its middle
constexpr char32_t Ellipsis = U'…';

bool IsSpace(char32_t character) { return character == U' ' || character == U'\t' || character == U'\u3000'; }

/// Characters of languages that are written without spaces: lines may break between them. Korean has spaces.
bool IsWide(char32_t character) {
    const bool isKorean = (character >= 0x3130 && character < 0x3190) || (character >= 0x3200 && character < 0x3220);
    return (character >= 0x2e80 && character < 0xa000 && !isKorean) || (character >= 0xf900 && character < 0xfb00) ||
           (character >= 0xff00 && character < 0xfff0) || character >= 0x20000;
}

/// Marks that never begin a line.
bool IsClosing(char32_t character) {
    return std::u32string_view(
               U"，。、；：？！）》」』】〕〉〗］｝”’…—～·％,.;:!?)]}>%°ーぁぃぅぇぉっゃゅょァィゥェォッャュョ々")
               .find(character) != std::u32string_view::npos;
}

/// Marks that never end a line.
bool IsOpening(char32_t character) {
    return std::u32string_view(U"（《「『【〔〈〖［｛“‘([{<$￥€").find(character) != std::u32string_view::npos;
}

bool IsLetter(char32_t character) {
    return (character >= U'a' && character <= U'z') || (character >= U'A' && character <= U'Z') ||
           (character >= 0xc0 && character < 0x250);
}

/// True when a line may end after `previous` and the next begin with `character`.
bool MayBreak(char32_t beforePrevious, char32_t previous, char32_t character) {
    if (IsSpace(character)) return false;
    if (IsSpace(previous)) return true;
    if (previous == U'-') return IsLetter(beforePrevious) && IsLetter(character);
    return (IsWide(previous) || IsWide(character)) && !IsClosing(character) && !IsOpening(previous);
}

/// What the markup has changed so far.
struct Look {
    float Size;
    Color Fill;
    bool IsBold;
    int Link = -1;
};

/// Reads the tags of a text. Unknown ones are ordinary letters.
class Markup {
public:
    explicit Markup(const Look& base) : _looks{base} {}
    const Look& Now() const { return _looks.back(); }
    std::vector<std::string> Links;

    /// True when a tag begins at `at`; `at` then stands behind it.
    bool Read(std::u32string_view text, std::size_t& at) {
        if (text[at] != U'[') return false;
        const std::size_t end = text.find(U']', at);
        if (end == std::u32string_view::npos || end - at > 400) return false;
        const std::string tag = FromCodePoints(text.substr(at + 1, end - at - 1));
        if (!(tag.starts_with('/') ? Close(tag.substr(1)) : Open(tag))) return false;
        at = end + 1;
        return true;
    }

private:
    bool Open(const std::string& tag) {
        Look look = Now();
        const std::size_t equals = std::min(tag.find('='), tag.size());
        const std::string name = tag.substr(0, equals);
        const std::string value = equals < tag.size() ? tag.substr(equals + 1) : "";
        if (name == "color") {
            const auto color = Color::FromText(value);
            if (!color) return false;
            look.Fill = *color;
        } else if (name == "size") {
            const auto size = ToNumber(value);
            if (!size || !(*size >= 1 && *size <= 500)) return false;
            look.Size = static_cast<float>(*size);
        } else if (tag == "b") {
            look.IsBold = true;
        } else if (name == "url") {
            look.Link = static_cast<int>(Links.size());
            Links.push_back(value);
        } else {
            return false;
        }
        _looks.push_back(look);
        _open.push_back(name);
        return true;
    }

    bool Close(const std::string& name) {
        if (_open.empty() || _open.back() != name) {
            // A closing tag without its opening one still is no text.
            return name == "color" || name == "size" || name == "b" || name == "url";
        }
        _open.pop_back();
        _looks.pop_back();
        return true;
    }

    std::vector<Look> _looks;
    std::vector<std::string> _open;
};

struct Line {
    std::size_t Begin, End; ///< glyphs
    float Width;            ///< without the spaces at its end
};

/// A text in lines that all begin at 0. All layouts share one, so that a layout allocates only what it keeps.
struct BrokenText {
    std::vector<float> Advances; ///< of each glyph
    std::vector<int> Links;      ///< of each glyph: an index in `LinkData`, or -1
    std::vector<Line> Lines;
    std::vector<std::string> LinkData;
    Vec2 Size;
    float Pen; ///< where the last line's stands
    bool HasWholeWords;
};

/// Breaks a text into lines of at most a width.
class LineBreaker {
public:
    LineBreaker(const TextStyle& style, const TextLayoutSettings& settings, float width,
                std::vector<TextLayout::Glyph>& glyphs, BrokenText& broken)
        : _style(style), _settings(settings), _limit(width > 0 ? width + 0.05f : 1e9f), _glyphs(glyphs),
          _broken(broken), _markup({style.Size, style.Fill, style.IsBold}) {
        _glyphs.clear(), broken.Advances.clear(), broken.Links.clear(), broken.Lines.clear();
        broken.Size = Vec2(0);
        broken.HasWholeWords = true;
    }

    void Break(std::u32string_view characters) {
        _glyphs.reserve(characters.size());
        for (std::size_t i = 0; i < characters.size() && !_isCut;)
            if (!_settings.HasMarkup || !_markup.Read(characters, i)) Add(characters[i++]);
        FinishLine(_glyphs.size());
        _broken.Size.y = _top;
        _broken.Pen = _pen;
        _broken.LinkData = std::move(_markup.Links);
    }

private:
    void Add(char32_t character) {
        if (character == U'\n') return EndParagraph();
        if (character < U' ' && character != U'\t') return;
        const Look& look = _markup.Now();
        const float advance =
            character == U'\t' ? 2 * look.Size : FindGlyph(character, look.IsBold).Advance * look.Size;
        if (_previous && MayBreak(_beforePrevious, _previous, character)) _breakAt = _glyphs.size();
        if (_pen + advance > _limit && !IsSpace(character) && _glyphs.size() > _lineBegin) Wrap();
        if (_isCut) return;
        Put(character, advance, look.Link);
        _beforePrevious = std::exchange(_previous, character);
    }

    void Put(char32_t character, float advance, int link) {
        const Look& look = _markup.Now();
        _glyphs.push_back({character, {_pen, 0}, look.Size, look.Fill, look.IsBold});
        _broken.Advances.push_back(advance), _broken.Links.push_back(link);
        _pen += advance;
    }

    void EndParagraph() {
        if (IsLastLine()) return Cut();
        FinishLine(_glyphs.size());
        _lineBegin = _breakAt = _glyphs.size();
        _pen = 0;
        _previous = _beforePrevious = 0;
    }

    /// Takes the last word to a new line. One that is wider than the line breaks where it must.
    void Wrap() {
        if (IsLastLine()) return Cut();
        const std::size_t nextBegin = _breakAt > _lineBegin ? _breakAt : _glyphs.size();
        if (_breakAt <= _lineBegin) _broken.HasWholeWords = false;
        const float moved = nextBegin < _glyphs.size() ? _glyphs[nextBegin].Position.x : _pen;
        FinishLine(nextBegin);
        for (std::size_t i = nextBegin; i < _glyphs.size(); ++i) _glyphs[i].Position.x -= moved;
        _pen -= moved;
        _lineBegin = _breakAt = nextBegin;
    }

    /// Ends a line before the glyph `end`: gives its glyphs their height.
    void FinishLine(std::size_t end) {
        float size = _lineBegin < end ? 0 : (_glyphs.empty() ? _style.Size : _glyphs.back().Size);
        for (std::size_t i = _lineBegin; i < end; ++i) size = std::max(size, _glyphs[i].Size);
        if (!_broken.Lines.empty()) _top += _style.LineGap;
        for (std::size_t i = _lineBegin; i < end; ++i) _glyphs[i].Position.y = _top + size * BaseLine;
        std::size_t visibleEnd = end;
        while (visibleEnd > _lineBegin && IsSpace(_glyphs[visibleEnd - 1].CodePoint)) --visibleEnd;
        const float width = EndOf(visibleEnd);
        _broken.Lines.push_back({_lineBegin, end, width});
        _broken.Size.x = std::max(_broken.Size.x, width);
        _top += size * LineHeight;
    }

    /// The last allowed line ends with a mark when text is left over.
    void Cut() {
        const Look& look = _markup.Now();
        const float width = FindGlyph(Ellipsis, look.IsBold).Advance * look.Size;
        std::size_t end = _glyphs.size();
        while (end > _lineBegin && (IsSpace(_glyphs[end - 1].CodePoint) || EndOf(end) + width > _limit)) --end;
        _pen = EndOf(end);
        _glyphs.resize(end), _broken.Advances.resize(end), _broken.Links.resize(end);
        Put(Ellipsis, width, -1);
        _isCut = true;
    }

    /// Where the line is when it ends before the glyph `end`.
    float EndOf(std::size_t end) const {
        return end > _lineBegin ? _glyphs[end - 1].Position.x + _broken.Advances[end - 1] : 0;
    }
    bool IsLastLine() const {
        return _settings.MaxLines > 0 && static_cast<int>(_broken.Lines.size()) + 1 >= _settings.MaxLines;
    }

    const TextStyle& _style;
    const TextLayoutSettings& _settings;
    const float _limit;
    std::vector<TextLayout::Glyph>& _glyphs;
    BrokenText& _broken;
    Markup _markup;
    std::size_t _lineBegin = 0, _breakAt = 0; ///< glyphs: the line's first, and where it may break
    float _pen = 0, _top = 0;
    char32_t _previous = 0, _beforePrevious = 0;
    bool _isCut = false;
};

} // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, const TextLayoutSettings& settings)
    : _style(style) {
    static BrokenText broken;
    const std::u32string characters = ToCodePoints(text);
    const auto breakAt = [&](float width) { LineBreaker(style, settings, width, _glyphs, broken).Break(characters); };
    breakAt(settings.Width);
    constexpr float lonely = 0.33f; // of the widest line: a last one that is shorter looks lost
    const bool isEven = style.Align == TextAlign::Centre || broken.Lines.back().Width < broken.Size.x * lonely;
    if (isEven && settings.MaxLines == 0 && settings.Width > 0 && broken.Lines.size() > 1) {
        // The narrowest lines that need no further one leave no lonely word at the end.
        constexpr int steps = 6;
        const std::size_t lineCount = broken.Lines.size();
        const float height = broken.Size.y;
        float best = broken.Size.x, tooNarrow = best / 2;
        for (int i = 0; i < steps; ++i) {
            const float middle = (best + tooNarrow) / 2;
            breakAt(middle);
            const bool isGood = broken.HasWholeWords && broken.Lines.size() == lineCount && broken.Size.y <= height;
            (isGood ? best : tooNarrow) = middle;
        }
        breakAt(best);
    }
    _size = broken.Size;

    const float area = settings.Width > 0 ? settings.Width : _size.x;
    const float share = style.Align == TextAlign::Left ? 0 : style.Align == TextAlign::Centre ? 0.5f : 1;
    _end = broken.Pen + (area - broken.Lines.back().Width) * share;
    const std::vector<int>& links = broken.Links;
    for (const Line& line : broken.Lines) {
        const float moved = (area - line.Width) * share;
        for (std::size_t i = line.Begin; i < line.End; ++i) {
            Glyph& glyph = _glyphs[i];
            glyph.Position.x += moved;
            if (links[i] < 0) continue;
            // Neighbours of one link on one line share an area.
            const Rect area{glyph.Position.x, glyph.Position.y - glyph.Size * BaseLine, broken.Advances[i],
                            glyph.Size * LineHeight};
            if (i > line.Begin && links[i - 1] == links[i])
                _links.back().Area.Width = area.Right() - _links.back().Area.X;
            else
                _links.push_back({area, broken.LinkData[links[i]]});
        }
    }
}

float TextLayout::CursorAt(int index) const {
    if (index < 0) index = 0;
    return index < static_cast<int>(_glyphs.size()) ? _glyphs[index].Position.x : _end;
}

} // namespace Engine
