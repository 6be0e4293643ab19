#include "engine/ui/layout/Cell.h"

#include <algorithm>

#include "engine/data/Codec.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/Layout.h"

namespace layout {
static bool holdsNothing(const Cell& c) {
    return c.cells.empty() && !c.object && c.piece.kind == Piece::None && c.size == Vector2() && c.pins.empty();
}

void Cell::Add(Cell c) {
    if (!holdsNothing(c)) cells.push_back(std::move(c));
}
void Cell::Hang(Vector2 at, Vector2 offset, Cell c, Vector2 pivot) {
    if (!holdsNothing(c)) pins.push_back({at, offset, std::move(c), pivot});
}

void Cell::Cover(Cell c) {
    if (!holdsNothing(c)) pins.push_back({{.5f, .5f}, {}, std::move(c), {.5f, .5f}, true});
}

// ---- how large ----
void Cell::Measure(float width) {
    if (most > 0) width = width > 0 ? std::min(width, most) : most;
    if (size.x > 0) width = size.x;
    Vector2 inside = content(width > 0 ? std::max(1.f, width - 2 * padding.x) : 0);
    measured = {size.x > 0 ? size.x : std::max(least.x, inside.x + 2 * padding.x),
                size.y > 0 ? size.y : std::max(least.y, inside.y + 2 * padding.y)};
    for (Pin& p : pins) p.cell.Measure();
}

Vector2 Cell::content(float width) {
    if (flow == Single) {
        if (size.x > 0 && size.y > 0) return {};
        if (object) return SizeOf(*object, width);
        return piece.kind == Piece::Words ? Writing::SizeOf(piece.name, piece.style) : Vector2();
    }
    if (cells.empty()) return {};
    if (flow == Grid) return gridContent(width);
    if (flow == Row) return rowContent(width);
    Vector2 sum;
    for (Cell& c : cells) {
        c.Measure(width);
        sum.x = std::max(sum.x, c.measured.x);
        sum.y = flow == Stack ? std::max(sum.y, c.measured.y) : sum.y + c.measured.y;
    }
    if (flow == Column) sum.y += gap.y * static_cast<float>(cells.size() - 1);
    if (even)
        for (Cell& c : cells) c.measured.x = sum.x;
    return sum;
}

Vector2 Cell::rowContent(float width) {
    float gaps = gap.x * static_cast<float>(cells.size() - 1), left = width - gaps, widest = 0;
    Vector2 sum{gaps, 0};
    for (bool yielding : {false, true})
        for (Cell& c : cells) {
            if (c.yields != yielding) continue;
            c.Measure(width <= 0 ? 0 : even ? (width - gaps) / static_cast<float>(cells.size()) : std::max(1.f, left));
            left -= c.measured.x;
            widest = std::max(widest, c.measured.x);
            sum = {sum.x + c.measured.x, std::max(sum.y, c.measured.y)};
        }
    if (!even) return sum;
    for (Cell& c : cells) {
        c.Measure(widest);
        c.measured.x = widest;
        sum.y = std::max(sum.y, c.measured.y);
    }
    for (Cell& c : cells) c.measured.y = sum.y;
    return {gaps + widest * static_cast<float>(cells.size()), sum.y};
}

static int goodColumns(int n) { return n <= 7 ? n : n <= 8 ? 4 : n <= 10 ? 5 : n <= 12 ? 6 : 7; }

Vector2 Cell::gridContent(float width) {
    Vector2 largest;
    for (Cell& c : cells) {
        c.Measure(width);
        largest = {std::max(largest.x, c.measured.x), std::max(largest.y, c.measured.y)};
    }
    for (Cell& c : cells) c.measured = largest;
    int count = static_cast<int>(cells.size()), wanted = std::min(count, columns > 0 ? columns : goodColumns(count));
    int fitting = width > 0 ? static_cast<int>((width + gap.x + 1) / std::max(1.f, largest.x + gap.x)) : wanted;
    across_ = std::clamp(fitting, 1, wanted);
    int rows = (count + across_ - 1) / across_;
    if (across_ < wanted && size.x <= 0) across_ = (count + rows - 1) / rows;  // rows of about one length
    auto across = static_cast<float>(across_), down = static_cast<float>(rows);
    return {across * largest.x + (across - 1) * gap.x, down * largest.y + (down - 1) * gap.y};
}

// ---- where ----
void Cell::Arrange(const Box& place) {
    area = place;
    Box in{place.x + padding.x, place.y + padding.y, place.w - 2 * padding.x, place.h - 2 * padding.y};
    if (flow == Grid)
        arrangeGrid(in);
    else if (flow == Stack)
        for (Cell& c : cells) {
            Vector2 s = c.stretch ? in.Size() : c.measured, free = in.Size() - s;
            c.Arrange({in.x + free.x * align.x, in.y + free.y * align.y, s.x, s.y});
        }
    else if (flow != Single)
        arrangeLine(in);
    for (Pin& p : pins) {
        Vector2 s = p.covers ? area.Size() : p.cell.measured, at = area.At(p.at) + p.offset;
        p.cell.Arrange({at.x - s.x * p.pivot.x, at.y - s.y * p.pivot.y, s.x, s.y});
    }
}

// Rows run to the right, columns down.
void Cell::arrangeLine(const Box& in) {
    bool row = flow == Row;
    float step = row ? gap.x : gap.y, free = (row ? in.w : in.h) - step * static_cast<float>(cells.size() - 1);
    float growing = 0;
    for (Cell& c : cells) {
        free -= row ? c.measured.x : c.measured.y;
        growing += c.grow;
    }
    float at = growing > 0 ? 0 : free * (row ? align.x : 1 - align.y);
    for (Cell& c : cells) {
        float length = (row ? c.measured.x : c.measured.y) + (c.grow ? free / growing : 0);
        float whole = row ? in.h : in.w,
              across = c.stretch || (even && row) ? whole : std::min(whole, row ? c.measured.y : c.measured.x);
        if (row)
            c.Arrange({in.x + at, in.y + (whole - across) * align.y, length, across});
        else
            c.Arrange({in.x + (whole - across) * align.x, in.y + in.h - at - length, across, length});
        at += length + step;
    }
}

void Cell::arrangeGrid(const Box& in) {
    auto n = static_cast<size_t>(across_);
    for (size_t i = 0; i < cells.size(); ++i) {
        Vector2 s = cells[i].measured, step = s + gap;
        size_t row = i / n, inRow = std::min(n, cells.size() - row * n);  // the last row may be shorter
        if (cells.size() > 2 * n) inRow = n;  // a table, such as a calendar, keeps its columns
        float left = (in.w - static_cast<float>(inRow) * step.x + gap.x) * align.x;
        cells[i].Arrange({in.x + left + static_cast<float>(i % n) * step.x,
                          in.y + in.h - static_cast<float>(row) * step.y - s.y, s.x, s.y});
    }
}

// ---- making them ----
Vector2 SizeOf(const SceneObject& o, float width) {
    const Graphic* best = nullptr;  // a layout knows its texts, a text knows its letters
    for (Component* c : o.Components()) {
        auto* g = dynamic_cast<Graphic*>(c);
        if (g && (!best || dynamic_cast<Layout*>(g))) best = g;
    }
    Vector2 drawn;  // pictures are painted at any size: the template knows best
    if (dynamic_cast<const Image*>(best) && o.props && engine::readKey(*o.props, "size", drawn, JsonStyle::Api))
        return drawn;
    return best ? best->PreferredSize(width) : Rect::AreaOf(&o).Size();
}

Cell Of(const Ref<SceneObject>& object, Vector2 size) {
    Cell c;
    if (!object || !object->ActiveItself()) return c;
    c.object = object;
    c.size = size;
    return c;
}
Cell Picture(std::string name, Vector2 size) {
    Cell c;
    c.piece = {Piece::Picture, std::move(name), {}};
    c.size = size;
    return c;
}
Cell Words(std::string text, std::string style) {
    Cell c;
    if (!text.empty()) c.piece = {Piece::Words, std::move(text), std::move(style)};
    return c;
}
Cell Line(Cell::Flow flow, float gap, std::vector<Cell> cells) {
    Cell c;
    c.flow = flow;
    c.gap = {gap, gap};
    for (Cell& one : cells) c.Add(std::move(one));
    return c;
}
Cell Skinned(Cell c, std::string skin, Vector2 padding) {
    c.piece = {Piece::Picture, std::move(skin), {}};
    c.padding = padding;
    return c;
}
Cell Space() {
    Cell c;
    c.grow = true;
    return c;
}
}  // namespace layout
