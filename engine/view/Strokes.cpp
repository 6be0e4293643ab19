/*
 * Finds the tiles of a picture that differ from the last frame and paints just those again. Paint
 * folds the strokes into one hash per tile, joins changed neighbours into areas and paints each
 * area from the last stroke that hides what lies below it. The tiles are kept for the next
 * comparison while the strokes are dropped, so a frame has to add all its strokes anew. Old tiles
 * count only if the target still has the Id that it had after the last painting.
 */
#include "engine/view/Strokes.h"

#include <optional>
#include <span>
#include <string_view>

#include "engine/view/SideBySide.h"
#include "engine/view/Texture.h"

namespace {
constexpr int tileWidth = 64, tileHeight = 32;  // a row of tiles stays in the processor's cache while it is painted

struct Grid {
    PixelBox all;
    int columns, rows;
    // Both counts are rounded up: a target 100 wide has two columns, and Area cuts the second to
    // 64 up to 100.
    explicit Grid(const Texture& t)
        : all{0, 0, t.width, t.height},
          columns((t.width + tileWidth - 1) / tileWidth),
          rows((t.height + tileHeight - 1) / tileHeight) {}
    size_t Index(int column, int row) const { return static_cast<size_t>(row * columns + column); }
    size_t IndexAt(const PixelBox& area) const { return Index(area.left / tileWidth, area.top / tileHeight); }
    PixelBox Area(int column, int row) const {
        return all.Common({column * tileWidth, row * tileHeight, (column + 1) * tileWidth, (row + 1) * tileHeight});
    }
};

uint64_t hashOf(const Stroke& s) {
    // Padding between fields would bring chance bytes into the hash, and equal strokes could then
    // differ.
    static_assert(std::has_unique_object_representations_v<Stroke>, "its bytes are hashed");
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(&s), sizeof s});
}

// What a plain colour looks like in a tile that it covers: where it ends is not seen there.
std::optional<uint64_t> hashWithin(const Stroke& s) {
    auto isFlat = [](const Slope& slope) { return slope.perX == 0 && slope.perY == 0; };
    if (s.texture || !std::ranges::all_of(s.edges, isFlat) || !std::ranges::all_of(s.color, isFlat))
        return std::nullopt;
    // With its bounds blanked, a plain colour that grows or moves leaves the hash of tiles wholly
    // inside it as it was, and they are not painted again.
    Stroke plain = s;
    plain.area = plain.hides = {};
    return hashOf(plain);
}
// The order counts: the same two strokes the other way round give another hash, as they may look
// different.
uint64_t chained(uint64_t before, uint64_t next) { return (before ^ before >> 29) * 0x9E3779B97F4A7C15u + next; }
}  // namespace

std::vector<Strokes::Tile> Strokes::tilesOf(const Texture& target) const {
    Grid grid(target);
    std::vector<Tile> tiles(grid.Index(0, grid.rows));
    for (size_t i = 0; i < strokes_.size(); ++i) {
        const Stroke& s = strokes_[i];
        const uint64_t whole = hashOf(s), within = hashWithin(s).value_or(whole);
        PixelBox area = s.area.Common(grid.all);
        // The area is cut to the target first, so no index falls outside; an empty area enters no
        // tile.
        for (int row = area.top / tileHeight; row * tileHeight < area.bottom; ++row)
            for (int column = area.left / tileWidth; column * tileWidth < area.right; ++column) {
                Tile& tile = tiles[grid.Index(column, row)];
                const PixelBox tileArea = grid.Area(column, row);
                const uint64_t own = area.Contains(tileArea) ? within : whole;
                // What came before is covered here, so the hash starts afresh. Of strokes 0, 1 and
                // 2, where 1 hides the tile, the hash holds 1 and 2, and `first` is 1.
                if (s.hides.Contains(tileArea))
                    tile = {own, i};
                else
                    tile.hash = chained(tile.hash, own);
            }
    }
    return tiles;
}

void Strokes::paint(const PixelBox& area, size_t first, uint32_t* pixels, int width) const {
    // `first` is also 0 when no stroke hides the tile, so this has to be asked again before the
    // clearing is left out.
    if (strokes_.empty() || !strokes_[first].hides.Contains(area))
        for (int y = area.top; y < area.bottom; ++y) std::fill_n(pixels + y * width + area.left, area.Width(), 0);
    for (const Stroke& s : std::span(strokes_).subspan(first))
        if (!s.area.Common(area).IsEmpty()) s.Paint(pixels, width, area);
}

void Strokes::paint(const std::vector<PixelBox>& areas, Texture& target) const {
    if (areas.empty()) return;
    uint32_t* pixels = target.change().data();
    const Grid grid(target);
    // All tiles of an area share one `first`, so that of its upper left tile will do. Areas do not
    // overlap, so they can be painted in any order or at once.
    auto paintOne = [&](size_t i) { paint(areas[i], tiles_[grid.IndexAt(areas[i])].first, pixels, target.width); };
    constexpr size_t worthHelp = 8;  // fewer are done before the helpers are awake
    if (areas.size() >= worthHelp) return SideBySide::Do(areas.size(), paintOne);
    for (size_t i = 0; i < areas.size(); ++i) paintOne(i);
}

void Strokes::Hide(size_t first, size_t end) {
    // The strokes stay in the list, so the indices of the others hold.
    for (size_t i = first; i < end; ++i) strokes_[i].area = strokes_[i].hides = {};
}

// The first stroke is only the colour where there is nothing.
bool Strokes::HaveScenery(const Texture& target) const {
    const int large = target.width * target.height / 4;
    return std::any_of(strokes_.begin() + 1, strokes_.end(),
                       [=](const Stroke& s) { return s.hides.Width() * s.hides.Height() >= large; });
}

std::vector<PixelBox> Strokes::Paint(Texture& target) {
    // This comes before the tiles are made, because they store indices into the list.
    std::erase_if(strokes_, [&](const Stroke& s) { return s.texture == &target; });  // a camera sees its own picture
    std::vector<Tile> before = std::exchange(tiles_, tilesOf(target));
    // An Id is not used twice, so an equal one means the same size and untouched pixels. Otherwise
    // `before` may have another length and must not be read.
    bool known = painted_ == target.Id();
    auto hasChanged = [&](size_t i) { return !known || before[i].hash != tiles_[i].hash; };

    Grid grid(target);
    std::vector<PixelBox> changed;
    for (int row = 0; row < grid.rows; ++row)
        for (int column = 0; column < grid.columns; ++column) {
            size_t i = grid.Index(column, row), first = tiles_[i].first;
            if (!hasChanged(i)) continue;
            PixelBox area = grid.Area(column, row);
            // A tile that ends the run is looked at again by the outer loop and may begin the next
            // area. Three joined tiles make one of 192 by 32.
            while (column + 1 < grid.columns && hasChanged(++i) && tiles_[i].first == first)  // neighbours go together
                area.right = grid.Area(++column, row).right;
            changed.push_back(area);
        }
    paint(changed, target);
    // Read after painting, since change() has given the target a new Id if anything was painted.
    painted_ = target.Id();
    strokes_.clear();
    return changed;
}
