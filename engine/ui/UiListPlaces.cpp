// Where a list's items stand: this follows from their sizes and the list's settings alone.

#include "engine/ui/UiList.h"

#include <algorithm>
#include <glm/common.hpp>

namespace Engine {

/// Items side by side, from `Start` to before `End`.
struct UiList::Line {
    // Indices into the sizes given to FillLines, not positions in the line: left-out sizes may lie
    // between them, and Arrange has to pass over these again.
    std::size_t Start, End;
    Vec2 Size;
};

float UiList::CellWidth(float listWidth) const {
    const float inner = std::max(listWidth - _padding.Size().x, 0.f);
    if (_layout == Layout::Column) return inner;
    // Three columns with a gap of 10 in 320 of inner width are (320 - 20) / 3 = 100 wide each.
    if ((_layout == Layout::FlowHorizontal || _layout == Layout::Page) && _columns > 0)
        return (inner - _gap.x * static_cast<float>(_columns - 1)) / static_cast<float>(_columns);
    // Tells FittedSize to leave the items as wide as they are.
    return 0;
}

/// Lines run along x in most layouts; those that go down first are the same with x and y changed over.
Vec2 UiList::Turned(Vec2 value) const {
    return _layout == Layout::FlowVertical || _layout == Layout::Column ? Vec2(value.y, value.x) : value;
}

std::vector<UiList::Line> UiList::FillLines(const std::vector<Vec2>& sizes, float room) const {
    const float gap = Turned(_gap).x;
    std::vector<Line> lines;
    int inLine = 0;
    for (std::size_t i = 0; i < sizes.size(); ++i) {
        if (sizes[i].x < 0) continue;
        const Vec2 size = Turned(sizes[i]);
        // With room 100, gap 10 and items of 30 a line grows to 30, then 70; 110 would be too
        // much, so the third item opens a new line. The first item of a line goes in however long
        // it is.
        const bool isFull =
            lines.empty() ||
            (!HasOneLine() && (_columns > 0 ? inLine == _columns : lines.back().Size.x + gap + size.x > room + 0.5f));
        if (isFull) lines.push_back({i, i, Vec2(0)}), inLine = 0;
        Line& line = lines.back();
        line.Size = {line.Size.x + size.x + (inLine++ ? gap : 0), std::max(line.Size.y, size.y)};
        line.End = i + 1;
    }
    return lines;
}

Vec2 UiList::Arrange(const std::vector<Vec2>& sizes, Vec2 listSize, std::vector<Rect>& places) const {
    // Start, Centre and End become 0, 0.5 and 1, so the order of the enum matters.
    const auto part = [](Alignment align) { return static_cast<float>(align) / 2; };
    const Vec2 align = Turned({part(_horizontal), part(_vertical)}), gap = Turned(_gap);
    const Vec2 view = Turned(glm::max(listSize - _padding.Size(), Vec2(0)));
    const std::vector<Line> lines = FillLines(sizes, view.x);
    Vec2 block(0);
    for (const Line& line : lines)
        block = {std::max(block.x, line.Size.x), block.y + line.Size.y + (block.y > 0 ? gap.y : 0)};

    // Lines stand below each other, in pages side by side.
    const bool isPaged = _layout == Layout::Page;
    // Never below 0: content larger than the view starts at its edge.
    const Vec2 start = glm::max((view - block) * align, Vec2(0));
    float y = isPaged ? 0 : start.y;
    int page = 0;
    places.assign(sizes.size(), Rect{});
    for (const Line& line : lines) {
        // The test for y > 0 keeps a line that is higher than the page from leaving an empty page
        // before it.
        if (isPaged && y > 0 && y + line.Size.y > view.y + 0.5f) y = 0, ++page;
        float x = start.x + static_cast<float>(page) * listSize.x;
        for (std::size_t i = line.Start; i < line.End; ++i) {
            if (sizes[i].x < 0) continue;
            const Vec2 size = Turned(sizes[i]);
            // A single line aligns each item across the whole view. Otherwise an item is centred
            // in its own line: 40 high in a line of 60, it stands 10 lower.
            const float across =
                HasOneLine() ? std::max(view.y - size.y, 0.f) * align.y : y + (line.Size.y - size.y) / 2;
            const Vec2 place = Turned({x, across});
            places[i] = {place.x + _padding.Left, place.y + _padding.Top, sizes[i].x, sizes[i].y};
            x += size.x + gap.x;
        }
        y += line.Size.y + gap.y;
    }
    if (isPaged) return {static_cast<float>(page + 1) * listSize.x, listSize.y};
    return Turned(block) + _padding.Size();
}

} // namespace Engine
