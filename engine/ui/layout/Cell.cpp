/*
 * Measures a tree of cells, then gives each its box. Measure goes down with a width, where 0 means
 * no limit, and comes back up with sizes in measured; Arrange then hands boxes from parent to
 * children according to the flow of the group. Measure must run first, because Arrange reads
 * measured and, for grids, the column count that gridContent leaves in across_. Pins hang on the
 * box of their cell and are measured again when they are placed. The y axis points up, so rows of
 * a grid and cells of a column start at the top and subtract.
 */
#include "engine/ui/layout/Cell.h"

#include <numbers>

#include "engine/ui/Text.h"

namespace layout {
// Needs a count of at least 1, as 0 would wrap around; the callers are reached only with cells
// present. Three cells with a gap of 10 give 20.
static float gapsBetween(size_t count, float gap) { return gap * static_cast<float>(count - 1); }

// Pins do not count here, but padding does: an empty group with padding still takes room.
bool Cell::IsVoid() const {
    const Vector2 padding = group ? group->padding : Vector2();
    return !text && cells.empty() && size + least + padding == Vector2() && !grow && !stretch;
}

// ---- how large ----
void Cell::Measure(float width) {
    // With most at 300, a width of 500 or of 0 becomes 300. A fixed size.x of its own then
    // overrides both.
    if (most > 0) width = width > 0 ? std::min(width, most) : most;
    if (size.x > 0) width = size.x;
    const Vector2 around = group ? group->padding * 2 : Vector2();
    // At least 1 is passed on, since 0 would lift the limit: a width of 20 with a padding of 12 on
    // both sides would otherwise leave -4.
    const Vector2 whole = content(width > 0 ? std::max(1.f, width - around.x) : 0) + around;
    measured = stretchedOver({std::max({least.x, whole.x, widthOfPins()}), std::max(least.y, whole.y)});
}

// A pin with a hold widens its cell: 80 wide with a hold of 10 asks for 100.
float Cell::widthOfPins() {
    float widest = 0;
    for (Pin& pin : pins) {
        if (pin.hold == 0) continue;
        pin.cell.Measure();
        widest = std::max(widest, pin.cell.measured.x + pin.hold * 2);
    }
    return widest;
}

Vector2 Cell::content(float width) {
    // Text whose width and height are both fixed need not be measured.
    if (text) return size.x > 0 && size.y > 0 ? Vector2() : text->PreferredSize(width);
    if (cells.empty()) return {};
    if (group->flow == LayoutFlow::Grid) return gridContent(width);
    return group->flow == LayoutFlow::Row ? rowContent(width) : pileContent(width);
}

// Only a column adds up heights; other flows that come here take the largest cell in both
// directions.
Vector2 Cell::pileContent(float width) {
    const bool isColumn = group->flow == LayoutFlow::Column;
    Vector2 sum{0, isColumn ? gapsBetween(cells.size(), group->spacing.y) : 0};
    for (Cell& cell : cells) {
        cell.Measure(width);
        sum.x = std::max(sum.x, cell.measured.x);
        sum.y = isColumn ? sum.y + cell.measured.y : std::max(sum.y, cell.measured.y);
    }
    if (group->even)
        for (Cell& cell : cells) cell.measured.x = sum.x;
    return sum;
}

// What grows or can wrap is measured last, in the width that the others leave.
Vector2 Cell::rowContent(float width) {
    const auto count = static_cast<float>(cells.size());
    const float gaps = gapsBetween(cells.size(), group->spacing.x);
    // The gaps are counted from the start, so that width - sum.x below is what is really left: of
    // 300 with two gaps of 10 and fixed cells of 80 and 60, a growing cell gets 140.
    Vector2 sum{gaps, 0};
    float widest = 0;
    for (int turn : {0, 1, 2})
        for (Cell& cell : cells) {
            // Turn 0 takes cells of fixed width, turn 1 the other cells that do not grow, turn 2
            // those that grow.
            if (turn != (cell.grow ? 2 : cell.size.x > 0 ? 0 : 1)) continue;
            const float room = group->even ? (width - gaps) / count : width - sum.x;
            cell.Measure(width > 0 ? std::max(1.f, room) : 0);
            widest = std::max(widest, cell.measured.x);
            sum = {sum.x + cell.measured.x, std::max(sum.y, cell.measured.y)};
        }
    if (!group->even) return sum;
    for (Cell& cell : cells) cell.measured = {widest, sum.y};
    return {gaps + widest * count, sum.y};
}

Vector2 Cell::gridContent(float width) {
    const Vector2 gap = group->spacing;
    Vector2 largest;
    for (Cell& cell : cells) {
        cell.Measure(width);
        largest = {std::max(largest.x, cell.measured.x), std::max(largest.y, cell.measured.y)};
    }
    for (Cell& cell : cells) cell.measured = largest;
    const int count = static_cast<int>(cells.size());
    const int wanted = std::clamp(group->columns, 1, count);
    // The last column needs no gap after it, hence the added gap; the extra 1 forgives rounding.
    // Cells of 100 with a gap of 10 in 320 give 331 / 110, so 3 columns.
    const int fitting = width > 0 ? static_cast<int>((width + gap.x + 1) / std::max(1.f, largest.x + gap.x)) : wanted;
    across_ = std::clamp(fitting, 1, wanted);
    const bool isCentred = group->align.x == .5f;
    // The upper bound keeps this to two rows, so half the count never exceeds the columns that
    // fit: 12 cells on 6 columns stay at 6.
    if (isCentred && count > across_ && count <= 2 * across_) across_ = (count + 1) / 2;  // 4 and 3, not 6 and 1
    const auto across = static_cast<float>(across_);
    const auto down = static_cast<float>((count + across_ - 1) / across_);
    return {across * largest.x + (across - 1) * gap.x, down * largest.y + (down - 1) * gap.y};
}

// ---- where ----
void Cell::Arrange(const Box& place) {
    area = place;
    // Comes before the return below, so that a cell without children still places its pins.
    arrangePins();
    if (cells.empty()) return;
    // The lean moves the children only; pins keep to the area itself.
    const Box in = Box::Between(place.Min() + group->padding, place.Max() - group->padding).Moved(group->lean);
    switch (group->flow) {
        case LayoutFlow::Grid: return arrangeGrid(in);
        case LayoutFlow::Stack: return arrangeStack(in);
        case LayoutFlow::Ring: return arrangeRing(in);
        default: return arrangeLine(in);
    }
}

void Cell::arrangePins() {
    for (Pin& pin : pins) {
        const Vector2 room = area.Grown(pin.beyond).Size();
        pin.cell.Measure(pin.covers ? room.x : 0);
        // A covering pin is laid over the area grown by beyond; any other keeps the size it has
        // without a width limit.
        const Vector2 own = pin.covers ? pin.cell.stretchedOver(room) : pin.cell.measured;
        const Vector2 at = area.Grown(group ? -group->margin : 0).At(pin.at) + pin.offset;
        // The point by of the pin comes to lie on the point at of the area: with by at .5 in both
        // directions, a pin of 40 by 40 starts 20 to the left of that point and 20 below it.
        pin.cell.Arrange({at.x - own.x * pin.by.x, at.y - own.y * pin.by.y, own.x, own.y});
    }
}

// Rows run to the right, columns down.
void Cell::arrangeLine(const Box& in) {
    const bool isRow = group->flow == LayoutFlow::Row;
    const Vector2 align = group->align;
    const float gap = isRow ? group->spacing.x : group->spacing.y;
    const float breadth = isRow ? in.h : in.w;
    float free = (isRow ? in.w : in.h) - gapsBetween(cells.size(), gap);
    float growing = 0;
    for (const Cell& cell : cells) {
        free -= isRow ? cell.measured.x : cell.measured.y;
        growing += cell.grow;
    }
    // Cells that grow use up the free room, so nothing is left to align. A column counts from the
    // top, which turns align.y round: 1 starts at 0.
    float at = growing > 0 ? 0 : free * (isRow ? align.x : 1 - align.y);
    for (Cell& cell : cells) {
        // Free room can be negative; then growing cells shrink, but not below 0.
        const float length =
            std::max(0.f, (isRow ? cell.measured.x : cell.measured.y) + (cell.grow ? free / growing : 0));
        const float across = cell.stretch ? breadth : isRow ? cell.measured.y : cell.measured.x;
        if (isRow)
            cell.Arrange({in.x + at, in.y + (breadth - across) * align.y, length, across});
        else
            cell.Arrange({in.x + (breadth - across) * align.x, in.y + in.h - at - length, across, length});
        at += length + gap;
    }
}

// A shorter last row is aligned by itself, but a table such as a calendar keeps its columns.
void Cell::arrangeGrid(const Box& in) {
    const auto across = static_cast<size_t>(across_);
    const size_t rows = (cells.size() + across - 1) / across;
    const Vector2 one = cells[0].measured;
    const Vector2 step = one + group->spacing;
    // The spacing is added back because the last row has none after it. Two rows of 100 with a gap
    // of 10 in a height of 300 leave 90, so an align.y of .5 puts the top at 255.
    const float top =
        in.y + in.h - (in.h - static_cast<float>(rows) * step.y + group->spacing.y) * (1 - group->align.y);
    for (size_t i = 0; i < cells.size(); ++i) {
        const size_t row = i / across;
        // Five cells on 3 columns make two rows, and the last is aligned as 2 cells; seven make
        // three rows, and the last keeps the left edge of a full one.
        const size_t inRow = rows > 2 ? across : std::min(across, cells.size() - row * across);
        const float left = (in.w - static_cast<float>(inRow) * step.x + group->spacing.x) * group->align.x;
        cells[i].Arrange({in.x + left + static_cast<float>(i % across) * step.x,
                          top - static_cast<float>(row) * step.y - one.y, one.x, one.y});
    }
}

// Cells share the same box and may overlap; each is aligned in it by its own size.
void Cell::arrangeStack(const Box& in) {
    for (Cell& cell : cells) {
        const Vector2 own = cell.stretch ? cell.stretchedOver(in.Size()) : cell.measured;
        const Vector2 free = in.Size() - own;
        cell.Arrange({in.x + free.x * group->align.x, in.y + free.y * group->align.y, own.x, own.y});
    }
}

// The middles of the cells lie on the edge of the ring, clockwise from the top.
void Cell::arrangeRing(const Box& in) {
    for (size_t i = 0; i < cells.size(); ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(cells.size());
        const Vector2 own = cells[i].measured;
        // Sine for x and cosine for y start at the top: of four cells, the second has an angle of
        // a quarter turn and lies at the right edge. Half of a cell can reach beyond the box.
        const Vector2 corner = in.At({.5f + std::sin(angle) / 2, .5f + std::cos(angle) / 2}) - own * .5f;
        cells[i].Arrange({corner.x, corner.y, own.x, own.y});
    }
}
}  // namespace layout
