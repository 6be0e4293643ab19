// A surface that follows the outline of some cells. Its pieces sit on the corners of the cells, and each shows one of
// sixteen cases: which of the four cells around it are there (1 lower left, 2 lower right, 4 upper left, 8 upper
// right).
#pragma once
#include "engine/view/MeshRenderer.h"

namespace VMatch3 {
class IUVAdapter {
public:
    virtual ~IUVAdapter() = default;
    // Of a corner of piece (x, y) in case `index`: 0 lower left, 1 lower right, 2 upper left, 3 upper right.
    virtual Vector2 GetUV(int x, int y, int id, int index) const = 0;
};

// Six tiles that are mirrored into all cases, twice: the halves of the atlas make the checkerboard.
class VUVGroundAdapter : public IUVAdapter {
public:
    Vector2 GetUV(int x, int y, int id, int index) const override;
};

// A tile for each case; a decorated atlas has four more full ones.
class VUVElementAdapter : public IUVAdapter {
public:
    explicit VUVElementAdapter(bool hasDecoration) : _hasDecoration(hasDecoration) {}
    Vector2 GetUV(int x, int y, int id, int index) const override;

private:
    bool _hasDecoration;
};

class VEraseGroundMesh : public Component {
public:
    PROP(std::string, atlas);  // a picture
    PROP(Vector2, atlasSize);
    PROP(float, lip) = 0;  // how far its shaded rim reaches down below its lower edges
    PROP(Color, lipColor);
    PROP(bool, isStill) = false;  // it does not change during a level

    void InitMap(int width, int height, int size, Shared<IUVAdapter> uvAdapter);
    void SetPiece(int x, int y, bool hasPiece);  // whether the cell (x, y) is there
    void CleanMesh();
    void UpdateMesh();  // shows the pieces as they are by now
    int CaseOf(int column, int row) const { return _uvIndex[static_cast<size_t>(column + _width * row)]; }

    void DisplayAll();
    void SetDisplayArea(const Box& area);
    void SetSorting(SortingLayer layer, int order);
    void SetAlpha(float alpha) { Mesh().color.a = alpha; }

private:
    MeshRenderer& Mesh() const { return *object->GetOrAdd<MeshRenderer>(); }
    void AddQuad(int column, int row, float drop, const Color& color);

    Shared<IUVAdapter> _uvAdapter;
    int _width = 0, _height = 0, _size = 0;  // of the lattice, and of a piece
    List<int> _uvIndex;
};
}  // namespace VMatch3
