// What the editor's menus hold. Numbers stay as they were typed until somebody needs them.
#pragma once
#include "game/editor/GuiList.h"
#include "game/match3/model/VEraseElementCreator.h"

namespace VMatch3Editor {
using namespace VMatch3;

NAMED_ENUM(Editor_Layer, Object, Sand, Bear, Cirrus, Jelly, Ice, Wood, Bubble, WormHole, Weight, Bamboo, Button,
           SpiderNet, Other)
NAMED_ENUM(Editor_Element_Group, Cell, Normal, Booster, EnergyBomb, Collection, Stone, Statue, Bulb, Hanoi, RainBowCake,
           GiftBox, JamBag, JewelryBox, Shell, ColorBox, SpreadSandJar, Dish, CardBag, Phone, Bamboo, ButtonChain,
           SpiderNet, PackingBox, LimitRandomNormal, Other)
NAMED_ENUM(PhoneMenu, Set, Remove)

struct DropCfgItem {
    std::string name;  // as the menu calls the element
    VElementName type{};
    std::string weight;
    bool dropOnly = false;  // never on the board from the start
    bool showDropOnly() const { return type == VElementName::PAW; }
};
using DropCfg = List<DropCfgItem>;

int NumberOr0(const std::string& text);

// A generator: what falls in where it stands.
struct CreatorPoint {
    static constexpr const char* UNCHOSEN = "选择元素";  // stands in a cycle until an element is chosen
    CreatorPoint(DropCfg cfg, CreatorType type) : cfg(std::move(cfg)), type(type) {}
    const char* GetName() const;
    // `weightOf` reads a weight: NumberOr0, or ParseInt for the variants of a page, where a wrong text is an error.
    VEraseMapData::CreatorData Save(int (*weightOf)(const std::string&)) const;
    void Load(const VEraseMapData::CreatorData& data);  // elements that the menu lacks are added to it

    DropCfg cfg;
    CreatorType type;
    bool isRecycle = false;       // drops the elements of the cycle, in their order
    bool isUnlimited = false;     // the cycle has no end
    std::string cycleCount;       // else how often it is dropped, as typed
    List<std::string> cycleDrop;  // names of entries of cfg

private:
    DropCfgItem& ItemOf(VElementName element);
};

// How many elements of a group may drop; an empty text sets no limit.
struct EditorElementDropConfig {
    std::string elementGroupName;
    VElementGroup type{};
    std::string total, max, min;
    bool selected = false;
};

struct EditorCollectionTarget {
    std::string total = "0", min = "0";
    bool collection1 = false, collection2 = false, collection3 = false;
    bool selected = false;
};

// The three weights that a cell can have, and which of them a touch sets.
struct EditorItemBooster {
    std::string normalWeight = "1", special1Weight = "10", special2Weight = "0";
    int selectedIndex = 0;
};

// How often each colour comes, as typed. The editor's menu writes numbers into VEditorEraseMap::LimitedRandomConfigArr
// and does without this record.
struct EditorItemLimitRandomNormal {
    std::array<std::string, 6> weightArr{"1", "1", "1", "1", "1", "1"};
    int selectedIndex = 0;
};

struct EditorTargetMenu {
    static constexpr const char* AUTO = "auto";  // the board says how many
    using Targets = GuiList<VLvTarget>;
    EditorTargetMenu();

    Targets normalTargets;        // colours
    Targets specialTarget;        // the board says how many
    Targets specificCountTarget;  // a number or AUTO
    Targets::Item breadTarget{{}, {}, false, VLvTarget::BREAD};
    Targets bearTarget;  // by size
    bool normalTargetGroup = true, bearTargetGroup = false;
    bool boosterTargetGroup = false;  // the panel shows it with its count, but level files have neither
    std::string boosterTargetCount = "10";
};
}  // namespace VMatch3Editor
