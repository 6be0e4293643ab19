#include "game/board/VEraseGroundMesh.h"

#include "engine/view/Pictures.h"
#include "game/match3/model/VCoordinate.h"
#include "game/runtime/VRandom.h"

namespace VMatch3 {
TYPE_NAME(VEraseGroundMesh, "VEraseGroundMesh");

constexpr int emptyCase = 0, fullCase = 15;

// Inset, so that no neighbour in the atlas bleeds in.
static Vector2 CornerOf(int column, int row, Vector2 tileSize, int id) {
    constexpr float border = 0.01f;
    if (id > 3) return {1, 0};
    const Box tile{static_cast<float>(column) * tileSize.x, static_cast<float>(row) * tileSize.y, tileSize.x,
                   tileSize.y};
    return tile.Grown(-border).At({static_cast<float>(id & 1), static_cast<float>(id >> 1)});
}

Vector2 VUVGroundAdapter::GetUV(int x, int y, int id, int index) const {
    constexpr int inX = 1, inY = 2;  // as the bits of a corner's id
    struct Case {
        int tile, mirror;
    };
    constexpr Case cases[] = {{},       {0, 0},         {0, inX},       {1, 0}, {0, inY}, {2, 0},
                              {3, inX}, {4, inX},       {0, inX | inY}, {3, 0}, {2, inX}, {4, 0},
                              {1, inY}, {4, inX | inY}, {4, inY},       {5, 0}};
    // An empty piece would show a bare spot of the atlas; UpdateMesh leaves it out.
    constexpr Vector2 empty[] = {{0.95f, 0.15f}, {0.955f, 0.15f}, {0.95f, 0.155f}, {0.955f, 0.155f}};
    if (id > 3) return {1, 0};
    if (index <= emptyCase || index > fullCase) return empty[id];
    const auto [tile, mirror] = cases[index];
    const bool isMirroredOnce = mirror == inX || mirror == inY;
    const bool inUpperHalf = isMirroredOnce == ((x + y) % 2 != 0);
    return CornerOf(tile % 3, tile / 3 + (inUpperHalf ? 2 : 0), {1.f / 3, 0.25f}, id ^ mirror);
}

Vector2 VUVElementAdapter::GetUV(int x, int y, int id, int index) const {
    int tile = index & fullCase;
    if (tile == fullCase && _hasDecoration) tile += VConsistentRandom(x + y + 10000).Range(0, 4);
    return CornerOf(tile % 4, tile / 4, {0.25f, _hasDecoration ? 0.2f : 0.25f}, id);
}

void VEraseGroundMesh::InitMap(int width, int height, int size, Shared<IUVAdapter> uvAdapter) {
    _width = width + 1;
    _height = height + 1;
    _size = size;
    _uvAdapter = std::move(uvAdapter);
    if (!atlas.empty()) Mesh().texture = Pictures::Get(atlas, atlasSize).texture;
    CleanMesh();
    DisplayAll();
}

void VEraseGroundMesh::CleanMesh() { _uvIndex.assign(static_cast<size_t>(_width * _height), emptyCase); }

void VEraseGroundMesh::SetPiece(int x, int y, bool hasPiece) {
    if (!VCoordinate{x, y}.IsInBox(_width - 1, _height - 1)) return;
    auto mark = [&](int column, int row, int bit) {
        int& present = _uvIndex[static_cast<size_t>(column + _width * row)];
        present = hasPiece ? present | bit : present & ~bit;
    };
    mark(x, y, 8);
    mark(x + 1, y, 4);
    mark(x, y + 1, 2);
    mark(x + 1, y + 1, 1);
}

// Empty pieces are left out, which would cost as much to draw as the others. All lips come first, since they lie
// behind.
void VEraseGroundMesh::UpdateMesh() {
    Mesh().corners.clear();
    Mesh().triangles.clear();
    const VMapArea lattice(0, 0, _width, _height);
    for (auto [column, row] : lattice.Rows()) {
        const int present = CaseOf(column, row);
        const bool isOpenBelow = (present & 3) != 3;
        if (lip > 0 && present != emptyCase && isOpenBelow) AddQuad(column, row, lip, lipColor);
    }
    for (auto [column, row] : lattice.Rows())
        if (CaseOf(column, row) != emptyCase) AddQuad(column, row, 0, {});
    if (isStill) Mesh().Keep();
}

void VEraseGroundMesh::AddQuad(int column, int row, float drop, const Color& color) {
    MeshRenderer& mesh = Mesh();
    const int first = mesh.corners.Count();
    for (int id = 0; id < 4; ++id) {
        const Vector2 corner{static_cast<float>(column + (id & 1)) - 0.5f, static_cast<float>(row + (id >> 1)) - 0.5f};
        const Vector2 uv = _uvAdapter->GetUV(column, row, id, CaseOf(column, row));
        mesh.corners.push_back({corner * static_cast<float>(_size) - Vector2{0, drop}, uv, color});
    }
    mesh.triangles.insert(mesh.triangles.end(), {first, first + 2, first + 3, first, first + 3, first + 1});
}

void VEraseGroundMesh::DisplayAll() {
    const auto size = static_cast<float>(_size);
    SetDisplayArea({-size / 2, -size / 2, static_cast<float>(_width) * size, static_cast<float>(_height) * size});
}

void VEraseGroundMesh::SetDisplayArea(const Box& area) {
    Mesh().OwnMaterial().Set("_MaskArea", Color{area.x, area.y, area.Max().x, area.Max().y});
}

void VEraseGroundMesh::SetSorting(SortingLayer layer, int order) {
    Mesh().sortingLayer = layer;
    Mesh().order = order;
}
}  // namespace VMatch3
