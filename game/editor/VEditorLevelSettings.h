// All of a level that is not on its board, as the editor's fields and menus show it; and how both become a level file
// and come back from one.
#pragma once
#include "game/editor/EditorRecords.h"
#include "game/match3/model/VEraseDefine.h"

namespace VMatch3Editor {
class VEditorEraseMapController;

struct VEditorLevelSettings {
    static constexpr int Default_WormHole_COUNT = 20;

    // As typed: the board has the size that was confirmed.
    std::string mapWidth = std::to_string(VEraseDefine::DEFAULT_MAP_W);
    std::string mapHeight = std::to_string(VEraseDefine::DEFAULT_MAP_H);
    std::string subAreaWidth = mapWidth, subAreaHeight = mapHeight;
    bool moveMode = true;  // else seconds
    std::string mapLimit = "20";
    EditorItemBooster itemBoosterMenu;
    EditorItemBooster cellWeightMenu{"10", "1"}, collectionWeightMenu{"10", "1"}, giftBoxWeightMenu{"10", "1"};
    std::string introCellKey;
    std::string backgroundPath;
    bool isRandom = true;  // the background
    bool emptyIfNoFruit = false;
    std::string hintSort;
    using WormHole = std::array<VCoordinate, 2>;  // entrance and exit; (-1, -1) is none
    std::array<WormHole, Default_WormHole_COUNT> wormHoles;

    List<CreatorPoint> dropConfigs;  // ten usual generators, then ten special ones
    DropCfg magicBoxDropConfig;
    Dict<VElementGroup, EditorElementDropConfig> dropElementCountConfig;
    std::string jamBagCountLimit = "-1";

    VEditorLevelSettings();
    void Clear();  // for a new level; the size of the sub-areas stays
    void InitDrops();
    void InitDropConfigs();
    void ShowWormHoles(VEditorEraseMapController& controller) const;  // on a board that was made anew
    static CreatorPoint GetCreatorPoint(CreatorType type, bool zeroWeights);
    static VElementName GetDropElementName(const std::string& menuName, const DropCfg& cfg);  // or NULL
    static std::string GetDropElementMenuName(VElementName name, const DropCfg& cfg);         // or nothing

    // Raises an error when a text that must be a number is none.
    Shared<VEraseMapData> Save(const VEditorEraseMapController& controller) const;
    void Load(const VEraseMapData& data, VEditorEraseMapController& controller);

private:
    void SaveWormHoles(VEraseMapData& data) const;
    void SaveDrops(VEraseMapData& data) const;
    void LoadDrops(const VEraseMapData& data);
};
}  // namespace VMatch3Editor
