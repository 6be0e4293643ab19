// The page that is being edited: a board, and all that its level file says beside.
//
// Above the board stands the queue of what falls in first: slot (x, y) of it is the place (x, height + y).
#pragma once
#include "game/editor/EditorRecords.h"
#include "game/match3/model/VEraseMapBase.h"

namespace VMatch3Editor {
class VEditorEraseMap : public VEraseMapBase {
public:
    struct VEditorCellExtraInfo {
        int dropIndex = -1;  // of the generator that feeds the place
        CreatorType type = CreatorType::Default;
        bool collectionDrop = false;  // collectables enter here
        bool collectPoint = false;    // collectables leave here
        void Clean() { *this = {}; }
        void StopFeeding() {
            dropIndex = -1;
            collectionDrop = false;
        }
    };
    struct VEditorDifficultyCfg {  // the page from so many plays on
        VEditorDifficultyCfg();
        bool IsInitCfg() const { return count == 0 && elements.empty(); }
        int count = 0;
        List<VEraseElement*> elements;  // in place of the board's own
        List<CreatorPoint> creators;
    };
    struct VEditorMapSubAreaCfg {
        VCoordinate basePoint;
        EditorTargetMenu targets;  // nobody reads them: all areas share the level's
    };
    using RopeData = VEraseMapData::RopeData;
    using ButtonChainListData = VEraseMapData::ButtonChainListData;
    using CoConnection = VEraseMapData::CoConnection;

    EditorTargetMenu levelTargets;
    EditorCollectionTarget collectionTargets;
    List<VEditorDifficultyCfg> difficultyCfgs;  // the first is the usual page and has no elements of its own
    List<RopeData> ropeList;
    std::deque<ButtonChainListData> buttonChainListDatas;  // a deque, since the buttons of a chain point at it
    List<VEditorMapSubAreaCfg> subAreaCfgs;                // all sub-areas but the first
    VCoordinate basePoint;                                 // lower left cell of the first sub-area
    int subAreaWidth = 0, subAreaHeight = 0;
    std::array<std::array<int, 6>, 6> LimitedRandomConfigArr{};  // weights of the colours, kind by kind
    // Whether an area is smaller than the board.
    bool HasSubArea() const { return width != subAreaWidth || height != subAreaHeight; }

    static bool IsPossibleSize(int w, int h) {
        return w > 0 && w <= BoardSummary::MaxSide && h > 0 && h <= BoardSummary::MaxSide;
    }
    void InitMap(int w, int h) override;
    // New cells get a random piece, and the queue above is emptied. What feeds a column from its top goes on doing so.
    void ResizeMap(int w, int h);
    void SetSubAreaSize(int w, int h);
    void SetBasePoint(VCoordinate co) { basePoint = co; }

    // ---- marks of cells ----
    Ptr<const VEditorCellExtraInfo> GetExtraInfo(VCoordinate co) const;  // none off the board
    void SetDrop(VCoordinate co, int index, CreatorType type);           // -1 removes the generator
    void SetDropDirection(VCoordinate co, VDirection direction);
    void SetCollectionDrop(VCoordinate co, bool value);
    void SetCollectPoint(VCoordinate co, bool value);

    // ---- elements that are not on the board; none where they don't fit ----
    VEraseElement* SetPrePlacedElememt(VCoordinate co, VElementName name, std::string_view param);
    VEraseElement* RemovePrePlacedElement(VCoordinate co);  // the one there; it stays until another is set
    List<VEraseElement*> GetAllPrePlacedElements() const;
    VEraseElement* SetDifficultyElement(int index, VCoordinate co, VElementName name);
    VEraseElement* RemoveDifficultyElement(int index, VCoordinate co);  // the last one there

    // ---- what belongs together ----
    void SetPrePhoneLine(int currentIndex, int preIndex);
    void SetButtonChain(VCoordinate co, int chain, int level);  // its button has the level already
    void SetButtonChainConnection(const CoConnection& connection, int chain);
    void RemoveButtonChain(VCoordinate co, int chain);  // -1: out of all
    void InitPackingBox();
    // A rope is one piece: what is left of one that has lost a part goes too, and is the answer.
    List<VEraseElement*> RemoveBrokenRopes();

    // ---- how many a target has to count ----
    int CountTargetInMap(VElementLayer layer, VLvTarget target) const;
    int CountCellWithoutJamInMap() const;
    int CountBearInMap(int bear) const;          // 1 to 4, by size
    int CountCardBagInMap() const { return 0; }  // no target asks for card bags

    // ---- the board's part of a level file ----
    // Both always answer true. Save raises an error when a text that must be a number is none; Load needs a fresh page
    // of the file's size.
    bool Save(VEraseMapData& data) const;
    bool Load(const VEraseMapData& data);

private:
    // What no menu shows stays as it was loaded.
    struct Unedited {
        List<VEraseMapData::DecorationAreaData> decorationAreas;
        VEraseMapData::SpecialSwapTarget specialSwapTarget;
        int mouseRefreshCount = 0;
    };
    void DropWhatSticksOut(VCoordinate co, int w, int h);
    List<VEditorCellExtraInfo> TakeFeeders();  // column by column, off the cells at their tops
    void RebuildCells(int w, int h);
    void TakeOver(const VEraseCell& old);
    std::optional<VCoordinate> TopOf(int column) const;  // none: it has no cells
    void FeedFromTheTop(int column, const VEditorCellExtraInfo& before);
    int CountOnBoard(VLvTarget target) const;
    VEraseRopeElement* ropeAt(VCoordinate co) const;
    void InitRopes();
    VCoordinate slotOf(VCoordinate co) const { return {co.x, co.y - height}; }
    template <class Kind> Kind* objectAs(VCoordinate co) const {
        return dynamic_cast<Kind*>(GetElement(co, VElementLayer::OBJECT));
    }

    void SaveDropDirection(VEraseMapData& data) const;
    void SaveGen(VEraseMapData& data) const;
    void SaveLayers(VEraseMapData& data) const;
    void SaveBamboo(VEraseMapData& data) const;
    void SavePrePlacedElements(VEraseMapData& data) const;
    void SaveDiffcultyCfgs(VEraseMapData& data) const;
    void SaveRope(VEraseMapData& data) const;
    void SaveButtonChain(VEraseMapData& data) const;
    void SaveSubArea(VEraseMapData& data) const;
    void SavePhone(VEraseMapData& data) const;
    void SaveTarget(VEraseMapData& data) const;
    void SaveCommonTargets(VEraseMapData& data) const;
    void SaveBears(VEraseMapData& data) const;
    void SaveCollectionTarget(VEraseMapData& data) const;
    void SaveLimitRandomNormalConfigArr(VEraseMapData& data) const;

    void LoadDropDirection(const VEraseMapData& data);
    void LoadGen(const VEraseMapData& data);
    void LoadLayers(const VEraseMapData& data);
    void LoadBamboo(const VEraseMapData& data);
    void LoadPrePlacedElements(const VEraseMapData& data);
    void LoadDifficultyCfgs(const VEraseMapData& data);
    void LoadRope(const VEraseMapData& data);
    void LoadButtonChain(const VEraseMapData& data);
    void LoadSubArea(const VEraseMapData& data);
    void LoadPhone(const VEraseMapData& data);
    void LoadTarget(const VEraseMapData& data);
    void LoadCommonTarget(const VEraseMapData& data);
    void LoadTargetItem(const VEraseMapData::Target& target);
    void LoadCollectionTarget(const VEraseMapData& data);
    void LoadLimitRandomNormalConfigArr(const VEraseMapData& data);

    VMapUtil<VEditorCellExtraInfo> extraInfos_;
    VMapUtil<VEraseElement*> prePlacedItems_;
    Unedited unedited_;
};
}  // namespace VMatch3Editor
