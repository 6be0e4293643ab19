// Changes what lies on the page that is being edited: each call changes the model, then just the views that it
// concerns.
//
// Edits that don't fit change nothing. "The box" are the places of the board, with or without a cell; above it stands
// the queue of what falls in first.
#pragma once
#include "game/editor/VEditorEraseMap.h"

class Rect;

namespace VMatch3Editor {
class VEditorEraseMapBoard;

class VEditorEraseMapController : public Object {
public:
    explicit VEditorEraseMapController(const Ref<Rect>& mapArea);  // the part of the screen that the board fits into
    ~VEditorEraseMapController() override;

    VEditorEraseMap& eraseMap() const { return *_eraseMap; }  // another one after InitMap and Load
    VEditorEraseMap& GetMap() const { return *_eraseMap; }
    Ref<VEditorEraseMapBoard> eraseMapBoard() const { return _eraseMapBoard; }
    int difficultyIndex() const { return _difficultyIndex; }
    const List<VCoordinate>& presetPlaneTargets() const { return _presetPlaneTargets; }

    // ---- the page ----
    void InitMap(int width, int height, int subAreaWidth, int subAreaHeight);  // empty
    void FillDefaultMap();
    void SetMapSize(int width, int height);  // see VEditorEraseMap::IsPossibleSize
    void SetSubAreaSize(int width, int height);
    void UpdateSubArea();
    void UpdateOffset(VCoordinate offset);  // shifts the board on the screen, in cells
    void Save(VEraseMapData& data) const;
    void Load(const VEraseMapData& data);  // one that VEraseMapData::Read has let through

    // ---- elements ----
    void SetElement(VCoordinate co, VElementName name, const std::string& param = {},
                    VCellShape shape = VCellShape::CENTER);
    VEraseElement* SetPrePlaceElement(VCoordinate co, VElementName name, const std::string& param);
    void RemoveElement(VElementLayer layer, VCoordinate co, VCellShape shape = VCellShape::CENTER);
    void RemoveAllElement(VCoordinate co);
    void RemoveCell(VCoordinate co);
    void SetElementAlpha(VCoordinate co, VElementLayer layer, float alpha);
    void FixGlassAlpha();
    void FixPuddingAlpha();
    void ChangeDifficultyIndex(int index);  // 0 edits the board itself, others what they have in its place

    // ---- what belongs together ----
    void SetPackingBox(VCoordinate co, VElementName name, const std::string& param);
    void SetPackingBoxColor(VCoordinate co, const std::string& param);
    void SetBamboo(VCoordinate co, bool horizon);
    void RemoveBamboo(VCoordinate co, bool horizon);
    void UpdatePhone();
    void SetPrePhoneLine(int currentIndex, int preIndex);
    void SetButtonChain(VCoordinate co, int chain, int level);
    void SetButtonChainConnection(VCoordinate co, bool vertical, int chain);  // to the cell above, else to the right
    void RemoveButtonChain(VCoordinate co, int chain);
    void RemoveButtonChainConnection(VCoordinate co, VDirection direction);
    void RemoveAllConnectedButton(VCoordinate co, int chain);

    // ---- where things come from and go to ----
    void SetDrop(VCoordinate co, int index, CreatorType type, const List<VElementName>& elements);
    void RemoveDrop(VCoordinate co);
    void SetDropDirection(VCoordinate co, VDirection direction);
    void SetCollectPoint(VCoordinate co);
    void RemoveCollectPoint(VCoordinate co);
    void SetCollectionDrop(VCoordinate co);
    void RemoveCollectionDrop(VCoordinate co);
    void AddWormHole(VCoordinate co, bool isHead, int index);
    void RemoveWormHole(VCoordinate co);

    // ---- marks: 0 normal, 1 and 2 the special weights; setting or displaying one kind shows it over the cells ----
    void SetItemBoosterType(VCoordinate co, int type) { SetMark(ItemBooster, co, type); }
    void SetCellWeightType(VCoordinate co, int type) { SetMark(CellWeight, co, type); }
    void SetCollectionWeightType(VCoordinate co, int type) { SetMark(CollectionWeight, co, type); }
    void SetGiftBoxWeightType(VCoordinate co, int type) { SetMark(GiftBoxWeight, co, type); }
    void SetIntroCell(VCoordinate co, bool value) { SetMark(IntroCell, co, value ? 1 : 0); }
    void SetPlaneTargetCell(VCoordinate co, bool value);
    bool SetPresetPlaneTarget(VCoordinate co);  // false when there is nothing to hit, or it is one already
    void RemovePresetPlaneTarget(VCoordinate co);
    void SetItemBoosterDisplay(bool value) { Display(ItemBooster, value); }
    void SetCellWeightDisplay(bool value) { Display(CellWeight, value); }
    void SetCollectionWeightDisplay(bool value) { Display(CollectionWeight, value); }
    void SetGiftBoxWeightDisplay(bool value) { Display(GiftBoxWeight, value); }
    void SetIntroCellDisplay(bool value) { Display(IntroCell, value); }
    void SetPlanePresetTargetDisplay(bool value) { Display(PlaneTarget, value); }

    // ---- counts ----
    int CountCellInMap() const;            // cells with an element; AIR is none
    int CountCellWithoutJamInMap() const;  // leaves out cells without an element, which VEditorEraseMap counts
    int CountTargetInMap(VElementLayer layer, VLvTarget target) const;

private:
    enum Mark { ItemBooster, CellWeight, CollectionWeight, GiftBoxWeight, IntroCell, PlaneTarget, MARKS };

    void CreateMapBoard();
    void InitMapBoard();  // all views of the page
    void ShowCell(VCoordinate co);
    void ShowMarks(VCoordinate co);
    void ShowRopes();
    void ShowDifficultyElement(VEraseElement& e);

    void SetCommonElement(VCoordinate co, VElementName name, const std::string& param, VCellShape shape);
    void SetDifficultyElement(VCoordinate co, VElementName name);
    void AddCell(VCoordinate co);
    void FixAlpha(VElementLayer layer, VElementGroup group);
    void RemovePackingBox(VCoordinate co);  // all of the one that the place belongs to
    void InitPackingBox();
    void SyncBamboo();
    void UpdateButtonChain();
    VEraseButtonChainElement* ButtonAt(VCoordinate co) const;
    void MarkConnectedCos(VCoordinate co, int chain, List<VCoordinate>& marked) const;

    void MarkCollectPoint(VCoordinate co, bool value);
    void MarkCollectionDrop(VCoordinate co, bool value);
    void SetMark(Mark kind, VCoordinate co, int value);
    void Display(Mark kind, bool value);
    bool HasSomethingToHit(VCoordinate co) const;

    Ref<Rect> _mapArea;
    Own<VEditorEraseMap> _eraseMap;
    Ref<VEditorEraseMapBoard> _eraseMapBoard;
    int _difficultyIndex = 0;
    Dict<int, List<VElementName>> _generatorElements;  // what each generator is shown with
    std::array<VMapUtil<int>, MARKS> _marks;
    List<VCoordinate> _presetPlaneTargets;  // in the order in which planes take them
};
}  // namespace VMatch3Editor
