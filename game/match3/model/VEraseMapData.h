// A level file: one JSON object for each page of a level.
#pragma once
#include "engine/core/Pointers.h"
#include "engine/data/Record.h"
#include "game/match3/game/PlayTypes.h"
#include "game/match3/model/DecorationArea.h"

namespace VMatch3 {
// How rainbow cakes are stored in files up to version 4: colour c is the bit 1 << c.
enum class RainBowColor { None = 1, Blue = 2, Yellow = 4, White = 8, Green = 16, Red = 32, Purple = 64 };

struct VEraseMapData : PlainRecord<VEraseMapData> {
    static constexpr int MAP_VERSION = 4;

    struct LayerData : PlainRecord<LayerData> {
        SAVED(std::string, layer);
        SAVED(List<std::string>, elements);  // names, row after row from the bottom; "NULL" is no cell
        SAVED(List<std::string>, eleParams);
        List<VElementName> GetElements() const;
    };
    struct DecorationAreaTargetData : PlainRecord<DecorationAreaTargetData> {
        SAVED(VDecorationAreaTarget, name) = {};
        SAVED(int, needCount) = 0;
    };
    struct DecorationAreaData : PlainRecord<DecorationAreaData> {
        DecorationAreaData();
        explicit DecorationAreaData(const DecorationArea& area);
        SAVED(int, index) = 0;
        SAVED(int, width) = 2;
        SAVED(int, height) = 2;
        SAVED(VCoordinate, leftBottom);
        SAVED(List<DecorationAreaTargetData>, targets);  // two
        DecorationArea ToDecorationArea() const;
    };
    struct PrePlaceList : PlainRecord<PrePlaceList> {
        SAVED(List<std::string>, elements);
        SAVED(List<std::string>, elementParams);
        List<VElementName> GetElements() const;
    };
    struct ElementDropConfig : PlainRecord<ElementDropConfig> {
        SAVED(std::string, elementGroupName);
        SAVED(int, total) = 0;
        SAVED(int, max) = 0;
        SAVED(int, min) = 0;
    };
    struct KeyValue : PlainRecord<KeyValue> {
        SAVED(std::string, k);
        SAVED(int, v) = 0;
    };
    struct CreatorData : PlainRecord<CreatorData> {
        CreatorData();
        SAVED(List<KeyValue>, elements);  // weights
        SAVED(List<std::string>, dropOnlyElements);
        SAVED(int, creatorType) = 0;
        SAVED(List<std::string>, cycleElements);
        SAVED(int, cycleCount) = 0;
    };
    struct GenPos : PlainRecord<GenPos> {
        SAVED(int, x) = 0;
        SAVED(int, y) = 0;
        SAVED(int, creator) = 0;
    };
    struct Target : PlainRecord<Target> {
        SAVED(std::string, name);
        SAVED(int, count) = 0;
        SAVED(bool, autoCount) = false;
    };
    struct SpecialSwapTarget : PlainRecord<SpecialSwapTarget> {
        SAVED(std::string, specialElement1);
        SAVED(std::string, specialElement2);
        SAVED(int, count) = 0;
    };
    struct SubAreaConfig : PlainRecord<SubAreaConfig> {
        SAVED(VCoordinate, basePoint);
    };
    struct CollectionTarget : PlainRecord<CollectionTarget> {
        SAVED(bool, isTarget) = false;
        SAVED(int, total) = 0;
        SAVED(int, min) = 0;
        SAVED(List<std::string>, elements);
        SAVED(List<VCoordinate>, genPos);
        SAVED(List<VCoordinate>, collectPos);
    };
    struct CoordinatePair : PlainRecord<CoordinatePair> {
        SAVED(VCoordinate, from);
        SAVED(VCoordinate, to);
    };
    struct ItemBoosterConfig : PlainRecord<ItemBoosterConfig> {  // weights of cells; later lists win
        ItemBoosterConfig(int normal = 0, int special1 = 0, int special2 = 0)
            : normal(normal), special1(special1), special2(special2) {}
        SAVED(int, normal);
        SAVED(int, special1);
        SAVED(int, special2);
        SAVED(List<VCoordinate>, special1Cells);
        SAVED(List<VCoordinate>, special2Cells);
    };
    struct MapElement : PlainRecord<MapElement> {
        SAVED(int, x) = 0;
        SAVED(int, y) = 0;
        SAVED(std::string, name);
    };
    struct ExtraConfig : PlainRecord<ExtraConfig> {  // a variant of the page from so many plays on
        ExtraConfig();
        SAVED(int, playCount) = 0;
        SAVED(List<MapElement>, elements);
        SAVED(List<CreatorData>, creators);
        bool hasCfg() const { return !elements.empty() || !creators.empty(); }
    };
    struct RopeData : PlainRecord<RopeData> {
        SAVED(int, ropeIndex) = 0;
        SAVED(int, color) = 0;
        SAVED(List<VCoordinate>, ropeCells);
    };
    struct PhoneData : PlainRecord<PhoneData> {
        SAVED(int, phoneIndex) = 0;
        SAVED(int, preIndex) = -1;  // the line that must be gone first
        SAVED(List<VCoordinate>, phoneCells);
    };
    struct CoConnection : PlainRecord<CoConnection> {  // of two cells, in either order
        CoConnection(VCoordinate a = {}, VCoordinate b = {}) : co1(a), co2(b) {}
        SAVED(VCoordinate, co1);
        SAVED(VCoordinate, co2);
        bool operator==(const CoConnection& o) const {
            return (co1 == o.co1 && co2 == o.co2) || (co1 == o.co2 && co2 == o.co1);
        }
    };
    struct ButtonChainListData : PlainRecord<ButtonChainListData> {
        ButtonChainListData();
        SAVED(int, buttonChainListIndex) = 0;
        SAVED(int, color) = 0;
        SAVED(List<VCoordinate>, buttonChainCells);
        SAVED(List<CoConnection>, connections);
        void DelateConnectionsNotUsed();
    };

    SAVED(int, version) = MAP_VERSION;
    SAVED(int, width) = 11;
    SAVED(int, height) = 9;
    SAVED(int, subAreaWidth) = 0;  // 0 is the whole page
    SAVED(int, subAreaHeight) = 0;
    SAVED(VMapMode, mode) = VMapMode::MOVE;
    SAVED(int, limit) = 25;  // moves or seconds
    SAVED(std::string, backgroundPath);
    SAVED(List<LayerData>, layers);
    SAVED(List<VDirection>, dropDirections);  // for each cell
    SAVED(List<bool>, bambooHList);           // for each cell
    SAVED(List<bool>, bambooVList);           // for each cell
    SAVED(List<DecorationAreaData>, decorationAreaList);
    SAVED(List<PrePlaceList>, prePlacedElement);  // for each column
    SAVED(List<int>, LimitRandomNormalConfig);    // 6 x 6 weights: colour by colour, the kinds in it
    SAVED(List<int>, LimitRandomNormalUsed);
    SAVED(List<ElementDropConfig>, dropElementCountConfig);
    SAVED(List<CreatorData>, creators);
    SAVED(std::optional<CreatorData>, magicBoxCreator);
    SAVED(int, jamBagCountLimit) = -1;
    SAVED(List<GenPos>, genPositions);
    SAVED(VCoordinate, basePoint);
    SAVED(List<Target>, targets);
    SAVED(SpecialSwapTarget, specialSwapTarget);
    SAVED(List<int>, bears);  // how many of each size stay; 0 for all
    SAVED(bool, emptyIfNoFruit) = false;
    SAVED(std::string, hintSort);  // a digit for each HintMergeType, the best first
    SAVED(List<SubAreaConfig>, subAreas);
    SAVED(CollectionTarget, collectionTarget);
    SAVED(List<CoordinatePair>, wormHole);
    SAVED(ItemBoosterConfig, itemBoosterConfig);
    SAVED(ItemBoosterConfig, cellWeightConfig) { 10, 1 };
    SAVED(ItemBoosterConfig, collectionWeightConfig) { 10, 1 };
    SAVED(ItemBoosterConfig, giftBoxWeightConfig) { 10, 1 };
    SAVED(List<VCoordinate>, introCells);
    SAVED(std::string, introCellKey);
    SAVED(List<VCoordinate>, presetPlaneTargets);
    SAVED(List<ExtraConfig>, difficultyConfig);
    SAVED(List<RopeData>, ropeList);
    SAVED(List<PhoneData>, phoneList);
    SAVED(List<ButtonChainListData>, buttonChainListDatas);
    SAVED(int, mouseRefreshCount) = 0;

    VEraseMapData();
    // None, with a line in the log, for a file that no board can be built from.
    static Shared<VEraseMapData> Read(std::string_view json, const std::string& file);
    std::string Print() const;
    void check() const;  // raises an Error that says why no board can be built from it

    void VersionFix();
    void FixJamTarget();
    void FixRainbowCake();
    static std::string GetRainbowCakeParamString(int bits);  // "1" for each colour that is there, purple first

    Ptr<LayerData> GetLayerData(VElementLayer layer);
    Ptr<const LayerData> GetLayerData(VElementLayer layer) const;
    Ptr<const List<std::string>> GetLayer(VElementLayer layer) const;
    VElementName GetElement(VCoordinate co) const;  // of the object layer
    List<VElementLayer> GetAllLayers() const;
    List<VElementName> SampleElements() const;  // every name once
    bool IsCoinLevel() const;
    bool IsJamLevel() const;
    VRectInt GetMapABBox() const;

private:
    bool hasTarget(VLvTarget target) const;
    void checkAreas() const;
    void checkRopes() const;
    VDirection fallFrom(VCoordinate co) const;
    bool isStuck(VCoordinate co) const;  // what lies there does not fall
    List<VCoordinate> feedersOf(VCoordinate co) const;
    bool isFedByItself(VCoordinate entrance, VCoordinate exit) const;
    bool hasRing(bool throughWormHoles) const;
};
}  // namespace VMatch3
