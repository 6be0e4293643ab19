// The board of the page that is being edited, with what players never see: where things come from and go to, which way
// they fall, the marks of cells and the frames of the sub-areas.
#pragma once
#include "engine/ui/Text.h"
#include "engine/view/LineRenderer.h"
#include "engine/view/SpriteRenderer.h"
#include "game/board/VEraseMapBoard.h"
#include "game/editor/VEditorEraseMap.h"

namespace VMatch3Editor {
class VEraseDropDirectionViewEditor : public Component {
public:
    void Init(VDirection direction);

private:
    NODES(SceneObject, directions);  // top, bottom, left, right
};

class VEditorCellMask : public Component {
public:
    void Show(int mark, int number);  // a number of 0 is not shown

private:
    NODE(SpriteRenderer, tint);
    NODE(Text, number);
};

class VEditorEraseMapBoard : public VEraseMapBoard {
public:
    using Elements = List<VElementName>;
    using RopeCells = List<std::pair<int, int>>;  // a rope and a place in it

    void InitMap(VEditorEraseMap& map);
    void SyncMapSize();  // draws the ground anew

    void SetDrop(VCoordinate co, int index, CreatorType type, const Elements& elements);
    void SetCollectionDrop(VCoordinate co, bool value) { Mark(_collectionDropViews, co, value, "掉落"); }
    void SetCollectPoint(VCoordinate co, bool value) { Mark(_collectPointViews, co, value, "收集"); }
    void SetRope(VCoordinate co, const RopeCells& ropes);
    void SetDropDirection(VCoordinate co, VDirection direction);
    void SetDropDirectionDisplay(bool value);

    // 0 hides the mask of a cell, 1 is green, 2 red, 3 blue, any other black. Without numbers none are shown.
    void UpdateMaskDisplay(const VMapUtil<int>& marks, const VMapUtil<int>& numbers = {});
    void UpdateOffset(VCoordinate offset);
    void UpdateMapArea();

private:
    using Labels = Dict<VCoordinate, Ref<SceneObject>>;
    void Wake() override;
    Ref<SceneObject> CreateRoot(const std::string& name);
    void PutLabel(Labels& labels, VCoordinate co, const std::string& text, float above);
    void Mark(Labels& labels, VCoordinate co, bool value, const std::string& text);
    void ShowArea(LineRenderer& line, VCoordinate basePoint);

    Ptr<VEditorEraseMap> _eraseMap;
    Ref<SceneObject> _editorRoot, _cellMaskRoot, _mapAreaRoot, _dropDirectionRoot;
    Labels _dropViews, _ropeViews, _collectionDropViews, _collectPointViews;
    Dict<VCoordinate, Ref<VEraseDropDirectionViewEditor>> _dropDirectionViews;
    Dict<VCoordinate, Ref<VEditorCellMask>> _cellMaskViews;
    List<Ref<LineRenderer>> _mapAreaView;  // of the first sub-area and two more
};
}  // namespace VMatch3Editor
