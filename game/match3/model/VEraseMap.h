// The running board of one page of a level.
#pragma once
#include "game/match3/model/HintMove.h"
#include "game/match3/model/PlayCounters.h"
#include "game/match3/model/VEraseElementCreator.h"
#include "game/match3/model/VEraseMapBase.h"

namespace VMatch3 {
class VEraseFlow;
class VEraseGoal;
class VEraseRuntimeData;
struct VErasePattern;

class VEraseMap : public VEraseMapBase {
public:
    enum class VCellDropState : char { UNKNOW, BLOCK, FREE };  // not settled yet, nothing can arrive, an element can
    using Elements = List<VEraseElement*>;

    VEraseMap(const VEraseMapData& data, Shared<VEraseMapExtraData> settings, bool isMainPage);
    void PostInit(const VEraseMapData& data);  // once the board is shown: the decoration areas

    // ---- what the page is made of ----
    VEraseElementCreator creator;
    const Shared<VEraseMapExtraData> extraData;  // of the play; may be missing
    bool IsMainPage;
    List<VElementLayer> mapLayers;                      // in file order
    List<VCoordinate> collectPoints;                    // where collectables leave the board
    List<VCoordinate> introlCells;                      // kept for scripted introductions
    List<VCoordinate> presetPlaneTargets;               // rockets go there first, until an element falls in or out
    Dict<std::string, VElementName> LimitParaToNormal;  // which colour each limited random kind became
    Dict<VCoordinate, VCoordinate> wormHoleConnect;     // entrance by exit
    VEraseRopeElement::Ropes ropeList;
    int currentMouseRefresh = 0;  // how many holes have a mouse at once
    int bakeCakeImgNum = 0;
    bool needCheckBakeCakeForkCount = false;
    // Looking for matches and building messages change nothing else on a board.
    mutable PlayCounters counters;
    mutable int checkTurn = 0;  // marks which search for matches has taken an element
    bool hasWormHole() const { return !wormHoleConnect.Empty(); }
    bool GetHoleHead(VCoordinate exit, VCoordinate& entrance) const;
    bool enableSmallRocketArea() const;
    bool isNewBomb() const;            // larger blasts
    bool hasFestivalActivity() const;  // also when no piece carries its currency
    bool HasElementGroupByInit(VElementGroup group) const { return groupSample_[static_cast<size_t>(group)]; }
    int GetAutoSelectWeight(int x, int y) const { return autoSelectWeight_.Get(x, y); }
    int GetCollectionGenWeight(int x, int y) const { return collectionGenWeight_.Get(x, y); }
    int GetGiftBoxGenWeight(int x, int y) const { return giftBoxGenWeight_.Get(x, y); }
    int GetWeightOfCoordinate(VCoordinate co) const { return itemGenWeight_.Get(co); }
    std::string GetElementParam(VElementName name) const;  // of a new element
    std::string GetFestivalCurrencyTemplateName() const;
    void CreateFixedElement(VCoordinate co, VElementName name, std::string param, VElementLayer layer,
                            VCellShape shape);

    // ---- sub-areas: the screens of a big page, visited one after the other ----
    int subAreaWidth = 0, subAreaHeight = 0;
    List<VMapArea> mapSubAreas;
    bool isUpDown = false;  // they follow each other vertically
    bool isBigMap() const { return mapSubAreas.size() > 1; }
    bool isLastArea() const { return subAreaIndex_ + 1 == mapSubAreas.size(); }
    const VMapArea& currentSubArea() const { return area_; }
    const VMapArea& nextSubArea() const { return mapSubAreas[subAreaIndex_ + 1]; }
    const VMapArea& lastSubArea() const { return mapSubAreas.back(); }
    int areaXBegin() const { return area_.leftBottom.x; }
    int areaYBegin() const { return area_.leftBottom.y; }
    int areaXEnd() const { return area_.rightTop.x - 1; }
    int areaYEnd() const { return area_.rightTop.y - 1; }
    bool IsInArea(VCoordinate co) const { return area_.Contains(co); }
    bool IsAreaInside(VCoordinate co) const { return GetAreaCell(co); }
    VEraseCell* GetAreaCell(VCoordinate co) const { return IsInArea(co) ? GetCell(co) : nullptr; }
    void MoveToNextArea();

    // ---- counts and lookups ----
    int CountElementOfGroup(VElementGroup group, VElementLayer layer) const;
    int CountElementOfName(VElementName name, VElementLayer layer) const;
    bool HaveElement(VElementName name, int areaIndex) const;
    int CountTargetInMapArea(const VMapArea& area, VLvTarget target) const;
    int CountCellWithoutJamInMap(const VMapArea& area) const;
    int CountBearInMapArea(const VMapArea& area) const;
    VRectInt GetMapABBox() const { return GetMapAreaABBox(Area()); }
    VRectInt GetMapAreaABBox(const VMapArea& area) const;
    bool IsBigMapEdge(const VMapArea& area, VDirection side) const;  // nothing lies beyond it
    // Where one use of an in-level booster would finish the level; `invalid` when nowhere.
    VCoordinate GetOneBoosterPassPoint(std::string_view boosterId, const VEraseGoal& goal) const;
    VCoordinate GetInGameOneErasePoint(const VEraseGoal& goal) const;
    VCoordinate GetInGameLineErasePoint(const VEraseGoal& goal) const;
    bool GetCollectionBlockCells(const VEraseGoal& goal, Set<VCoordinate>& cells) const;
    bool CanCollectTargetByBooster(const VEraseCell& cell, VLvTarget target, std::string_view boosterId,
                                   bool spreadsJam) const;
    void UpdatePackingBoxHasBorder();
    void CollectElementForDecorationArea(VElementName name);
    void CheckBakeCakeCount(const VEraseRuntimeData& runtime);

    // ---- moves ----
    bool HasBambooBetween(VCoordinate a, VCoordinate b) const;  // of two neighbours
    bool CanSwap(VCoordinate from, VCoordinate to) const;
    void SwapElement(VCoordinate from, VCoordinate to) { GetCell(from)->ExchangeMovable(*GetCell(to)); }
    bool HasPossibleMove() const;
    // Leaves out taps on colour erasers, and their swaps where the play says so.
    bool HasPossibleMoveForShuff() const;
    List<HintMove> GetAllHintMoves();
    int GetHintWeightByHintSort(PatternName pattern) const;
    std::optional<HintMove> GetOneMoveInPosibleMove(List<HintMove> moves, const VEraseRuntimeData* runtime) const;
    std::optional<HintMove> GetHintMove(const VEraseRuntimeData* runtime) {
        return GetOneMoveInPosibleMove(GetAllHintMoves(), runtime);
    }
    std::optional<HintMove> GetFirstIntroHint(VElementName name);
    std::optional<HintMove> GetOneRandomMoveUnderOrEqualCosNum(int limit, const List<HintMove>& moves) const;
    bool CheckAndShuffle(bool force);  // true when it shuffled and a move is there
    // Always true.
    bool ShuffleToMap(const VEraseMapData& layout, List<VEraseElement*>& removed, List<VEraseElement*>& created);
    bool CheckBoosterReplace(int& count) const;  // whether boosters find enough pieces to change; counts them
    List<VCoordinate> FindItemReplace(const List<VElementName>& names, bool sideBySide);
    VCoordinate PickReplaceCoordinate(const List<VCoordinate>& candidates, const List<VCoordinate>& fallback,
                                      List<VCoordinate>& picked) const;

    // ---- falling ----
    Elements falling;  // on their way into the cell they already belong to
    int continueDropTimes = 0;
    const Elements& DropOneSeg(bool& finished, bool inBonus);  // what moved or came
    const Elements& DropOneTurn(bool inBonus);
    void DoOneDrop(VEraseElement& e, VCoordinate from, VCoordinate to, VEraseDropType kind, bool specialDrop);
    VElementName GetPossibleElementName(const std::array<int, 6>& counts) const;  // the colour to steer new pieces to
    void CheckCollection(const Elements& moved);  // turns fresh pieces into collectables
    void DirtyMapDrop() { summary.dropStatesStale = true; }
    void UpdateDropState() {
        if (std::exchange(summary.dropStatesStale, false)) settleAll();
    }
    bool IsDropStable();
    VCellDropState DropState(VCoordinate co) const { return dropState_.Get(co); }
    VCoordinate GetTopCoordinate(VCoordinate co, VEraseTopType& type, bool considerWorm) const;
    VCoordinate GetTopAirCoordinate(VCoordinate co) const;
    VCoordinate GetSourceCoord(VCoordinate co) const;
    bool IsCellHaveBamboo(VCoordinate co, VDirection dir) const;
    bool IsBambooFree(VCoordinate co, VDirection dropDir, VCoordinate side, VDirection sideDir) const;
    bool SideCellCouldFall(const VEraseCell& cell) const;
    bool CouldElementSlideDrop(const VEraseElement& e, const VEraseCell& cell) const;
    bool IsGenPosition(VCoordinate co) const { return isGenPosition_.Get(co); }
    bool IsSubAreaGenPosition(VCoordinate co, VCoordinate& real) const;
    bool haveQiLang = false;  // the file sets drop directions
    int GetCellIndex(VCoordinate co) const { return haveQiLang ? cellIndices.Get(co) : -1; }  // in the order of falling
    VMapUtil<int> cellIndices;

    // ---- nobody calls these yet ----
    VCoordinate getCellDownSide(VCoordinate co) const;
    bool CheckFirstDrop();
    void DebugMap() const;
    void DebugState() const;

private:
    void sample(const VEraseElement& e) { groupSample_[static_cast<size_t>(e.group)] = true; }

    // Construction.
    void initSubAreas(const VEraseMapData& data);
    void createLayer(VElementLayer layer, const VEraseMapData::LayerData& data);
    void trimBears(const List<int>& bears);
    void initAdditionalInfo(const VEraseMapData& data);
    void loadRopes();
    void loadButtonChains();
    void initDropDirection(const VEraseMapData& data);
    struct IndexWalk;
    void initCellIndices();

    // The object layer's fill.
    struct Fill;
    void createObjectLayer(const VEraseMapData& data, const VEraseMapData::LayerData& layer);
    void CreateRandomElement(VCoordinate co, std::string param, bool onlyNormal);
    VElementName GetConfigElementName(VCoordinate co) const;

    // Moves and counts.
    struct Swap;
    template <class Tap, class Use> bool anyMove(Tap tap, Use use) const;
    static HintMove hintOf(const VErasePattern& pattern, VCoordinate one, VCoordinate other);
    int targetValue(const HintMove& hint, const VEraseRuntimeData* runtime) const;
    int weightOf(const HintMove& hint, const VEraseRuntimeData* runtime) const;
    const VEraseElement* replaceable(VCoordinate co) const;
    void spareOneMove(List<VCoordinate>& candidates, int mostPieces);
    bool isAtRest(const VEraseCell& cell) const;
    template <class F> int countIf(const VMapArea& area, VElementLayer layer, F counts) const;
    struct Remaining;

    // Falling.
    struct Steering {  // towards a colour, while the sub-area is short of all
        bool known = false;
        VElementName name{};
        int owed = 0;
    };
    Steering steer();
    void generate(VEraseCell& cell, VCoordinate real, bool inBonus, Steering& steering);
    bool canPassOn(const VEraseCell& from, const VEraseElement& piece) const;
    bool fallInto(VEraseCell& cell);
    void slideInto(std::vector<VCoordinate>& candidates);
    bool slideFrom(size_t side, VEraseCell& cell);
    bool isFreeBelow(const VEraseCell& cell) const;
    template <class F> void moveContent(VEraseCell& from, VCoordinate to, VEraseDropType kind, F mayMove);
    void settleAll();
    VCellDropState settle(VCoordinate co);
    std::optional<VCellDropState> settleFromTop(VEraseCell& cell, bool& isWaiting);
    std::optional<VCellDropState> settleFromSides(VEraseCell& cell, bool& isWaiting);
    void findSideFeeders(VEraseCell& cell) const;
    bool isCutOff(VCoordinate co, VCoordinate top) const;
    std::string paramOfNewPiece(VElementName name);
    static constexpr int spareForks = 5;
    static int forksToCollect();
    static int mostForks() { return forksToCollect() + spareForks; }  // that the page releases

    VMapArea area_;
    size_t subAreaIndex_ = 0;
    // Even: the left side goes first. Not 0: that is the last arrival of cells that have taken nothing yet.
    uint32_t dropTurn_ = 2;
    VMapUtil<VCellDropState> dropState_;
    VMapUtil<char> isGenPosition_;
    VMapUtil<VCoordinate> sources_;  // the generation position that feeds a place
    Elements dropList_;
    VMapUtil<int> itemGenWeight_, autoSelectWeight_, collectionGenWeight_, giftBoxGenWeight_;
    List<VEraseMapData::ButtonChainListData> buttonChains_;
    List<HintMergeType> hintSort_{HintMergeType::Color, HintMergeType::Bomb, HintMergeType::Line_HV,
                                  HintMergeType::Square};  // the best first
    std::array<bool, static_cast<size_t>(VElementGroup::COUNT)> groupSample_{};
};
}  // namespace VMatch3
