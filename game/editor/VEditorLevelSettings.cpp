/*
 * Turns the texts and menus of the editor into level data and back. Numbers stay as typed text and
 * are parsed only by Save, which makes new data, fills in the settings, worm holes and drops, and
 * then lets the controller add the board. Load goes the other way: it clears everything, fills the
 * fields, has the controller build the board, and reads back from it what depends on it. The drop
 * menus start from the lists of VEditorUIBuilder, both in a new level and before a file is laid
 * over them.
 */
#include "game/editor/VEditorLevelSettings.h"

#include "game/editor/VEditorEraseMapController.h"
#include "game/editor/VEditorUIBuilder.h"

namespace VMatch3Editor {
// ---- a new level ----
VEditorLevelSettings::VEditorLevelSettings() {
    // An unused pair holds the same coordinate twice, so SaveWormHoles leaves it out.
    for (WormHole& hole : wormHoles) hole.fill(VCoordinate::invalid);
    InitDrops();
}

void VEditorLevelSettings::Clear() {
    // Each field takes its starting value from a new object, so a field added to the struct is
    // reset here without further work. Only what is copied over below survives.
    VEditorLevelSettings fresh;
    fresh.subAreaWidth = subAreaWidth;
    fresh.subAreaHeight = subAreaHeight;
    // All four begin with the weights of the boosters; others are only in the level that the editor starts with.
    fresh.cellWeightMenu = fresh.collectionWeightMenu = fresh.giftBoxWeightMenu = fresh.itemBoosterMenu;
    *this = fresh;
}

void VEditorLevelSettings::InitDrops() {
    magicBoxDropConfig = VEditorUIBuilder::BuildMagicBoxDropCfg();
    InitDropConfigs();
}

// Builds the list in the fixed order on which LoadDrops relies, since generators are matched by
// their place and not by a key.
void VEditorLevelSettings::InitDropConfigs() {
    dropConfigs.clear();
    // Only the first generator of each type keeps the weights of the builder. With ten of each,
    // places 0 and 10 have them and the other eighteen begin with "0".
    for (CreatorType type : {CreatorType::Default, CreatorType::Special})
        for (int i = 0; i < VEraseDefine::Default_Drop_COUNT; ++i) dropConfigs.push_back(GetCreatorPoint(type, i > 0));
    dropElementCountConfig.Clear();
    // Only groups entered here can be loaded later: LoadDrops looks them up and passes over the
    // rest.
    for (auto& [group, label] : VEditorUIBuilder::BuildDropGroupCfg()) {
        dropElementCountConfig[group].elementGroupName = label;
        dropElementCountConfig[group].type = group;
    }
}

// Any type but Special gets the usual list; the type itself is still kept in the point.
CreatorPoint VEditorLevelSettings::GetCreatorPoint(CreatorType type, bool zeroWeights) {
    DropCfg cfg =
        type == CreatorType::Special ? VEditorUIBuilder::BuildSpecialDropCfg() : VEditorUIBuilder::BuildDropCfg();
    if (zeroWeights)
        for (DropCfgItem& drop : cfg) drop.weight = "0";
    return {cfg, type};
}

// The first entry with that name decides; the search back from a type to its name below works
// likewise.
VElementName VEditorLevelSettings::GetDropElementName(const std::string& menuName, const DropCfg& cfg) {
    auto drop = std::ranges::find(cfg, menuName, &DropCfgItem::name);
    return drop == cfg.end() ? VElementName::NULL_ : drop->type;
}

std::string VEditorLevelSettings::GetDropElementMenuName(VElementName name, const DropCfg& cfg) {
    auto drop = std::ranges::find(cfg, name, &DropCfgItem::type);
    return drop == cfg.end() ? "" : drop->name;
}

// ---- saving ----
static void SaveWeights(const EditorItemBooster& menu, VEraseMapData::ItemBoosterConfig& config) {
    config.normal = ParseInt(menu.normalWeight);
    config.special1 = ParseInt(menu.special1Weight);
    config.special2 = ParseInt(menu.special2Weight);
}

// An empty field means no limit and counts as 0, while other text goes to ParseInt.
static int LimitOf(const std::string& text) { return text.empty() ? 0 : ParseInt(text); }

// Changes nothing in the settings. If a number cannot be parsed, the error leaves before any data
// is handed out.
Shared<VEraseMapData> VEditorLevelSettings::Save(const VEditorEraseMapController& controller) const {
    auto data = Shared<VEraseMapData>::Make();
    // The size comes from the board and not from mapWidth and mapHeight, which may hold text that
    // was not confirmed.
    data->width = controller.eraseMap().width;
    data->height = controller.eraseMap().height;
    data->limit = ParseInt(mapLimit);
    data->mode = moveMode ? VMapMode::MOVE : VMapMode::TIME;
    SaveWeights(itemBoosterMenu, data->itemBoosterConfig);
    SaveWeights(cellWeightMenu, data->cellWeightConfig);
    SaveWeights(collectionWeightMenu, data->collectionWeightConfig);
    SaveWeights(giftBoxWeightMenu, data->giftBoxWeightConfig);
    data->introCellKey = introCellKey;
    data->backgroundPath = backgroundPath;
    data->emptyIfNoFruit = emptyIfNoFruit;
    data->hintSort = hintSort;
    // Must come after width and height are set, as the ends of each pair are tested against them.
    SaveWormHoles(*data);
    SaveDrops(*data);
    controller.Save(*data);
    return data;
}

void VEditorLevelSettings::SaveWormHoles(VEraseMapData& data) const {
    for (auto [entrance, exit] : wormHoles) {
        // A pair can lie outside when the board was made smaller after it was typed.
        const bool isOnBoard = entrance.IsInBox(data.width, data.height) && exit.IsInBox(data.width, data.height);
        // Pairs that are left out leave no gap: those in places 0 and 3 are written as 0 and 1,
        // and come back in these places.
        if (!isOnBoard || entrance == exit) continue;
        auto& hole = data.wormHole.emplace_back();
        hole.from = entrance;
        hole.to = exit;
    }
}

void VEditorLevelSettings::SaveDrops(VEraseMapData& data) const {
    // Generators without any weight are written too, so that each keeps its place in the list.
    for (const CreatorPoint& point : dropConfigs) data.creators.push_back(point.Save(NumberOr0));
    for (auto& [group, menu] : dropElementCountConfig) {
        if (!menu.selected) continue;
        VEraseMapData::ElementDropConfig limit;
        // The group is stored by name, which LoadDrops parses back into the enum.
        limit.elementGroupName = NameOf(group);
        limit.total = LimitOf(menu.total);
        limit.max = LimitOf(menu.max);
        limit.min = LimitOf(menu.min);
        // One limit above 0 is enough: "", "3" and "" become 0, 3 and 0 and are saved. With none
        // above 0 the group is not written, even though it is selected.
        if (limit.total > 0 || limit.max > 0 || limit.min > 0) data.dropElementCountConfig.push_back(limit);
    }
    // The menu is wrapped in a point only to use its conversion; LoadDrops does the same in
    // reverse.
    data.magicBoxCreator = CreatorPoint(magicBoxDropConfig, CreatorType::Default).Save(NumberOr0);
    // Set before parsing, so that -1 stands if TryParse writes nothing.
    data.jamBagCountLimit = -1;
    TryParse(jamBagCountLimit, data.jamBagCountLimit);
}

// ---- loading ----
static void LoadWeights(const VEraseMapData::ItemBoosterConfig& config, EditorItemBooster& menu) {
    menu.normalWeight = std::to_string(config.normal);
    menu.special1Weight = std::to_string(config.special1);
    menu.special2Weight = std::to_string(config.special2);
}

void VEditorLevelSettings::Load(const VEraseMapData& data, VEditorEraseMapController& controller) {
    // Whatever the file does not hold, such as further worm holes or generators, thereby falls
    // back to its default instead of staying from the level before.
    Clear();
    mapWidth = std::to_string(data.width);
    mapHeight = std::to_string(data.height);
    moveMode = data.mode == VMapMode::MOVE;
    mapLimit = std::to_string(data.limit);
    LoadWeights(data.itemBoosterConfig, itemBoosterMenu);
    LoadWeights(data.cellWeightConfig, cellWeightMenu);
    LoadWeights(data.collectionWeightConfig, collectionWeightMenu);
    LoadWeights(data.giftBoxWeightConfig, giftBoxWeightMenu);
    introCellKey = data.introCellKey;
    backgroundPath = data.backgroundPath;
    // Not stored in the file, but told by the path: GameBackground in the side panels empties it
    // as long as the background is random.
    isRandom = backgroundPath.empty();
    emptyIfNoFruit = data.emptyIfNoFruit;
    hintSort = data.hintSort;
    // Pairs beyond the places of the menu are not taken; places beyond those of the file stay
    // unused.
    for (size_t i = 0; i < std::min(data.wormHole.size(), wormHoles.size()); ++i)
        wormHoles[i] = {data.wormHole[i].from, data.wormHole[i].to};
    // Has to run before the lines below, which read the sizes of the sub-areas from the map and
    // put the worm holes on it.
    controller.Load(data);
    subAreaWidth = std::to_string(controller.eraseMap().subAreaWidth);  // in the file 0 is the whole page
    subAreaHeight = std::to_string(controller.eraseMap().subAreaHeight);
    ShowWormHoles(controller);
    LoadDrops(data);
}

void VEditorLevelSettings::ShowWormHoles(VEditorEraseMapController& controller) const {
    for (int i = 0; i < Default_WormHole_COUNT; ++i) {
        auto [entrance, exit] = wormHoles[static_cast<size_t>(i)];
        // The index ties both ends together. Unused pairs are handed over as well.
        controller.AddWormHole(entrance, true, i);
        controller.AddWormHole(exit, false, i);
    }
}

void VEditorLevelSettings::LoadDrops(const VEraseMapData& data) {
    for (size_t i = 0; i < std::min(data.creators.size(), dropConfigs.size()); ++i) {
        // Made anew with zero weights, so that the defaults of the first generators do not mix
        // with those of the file.
        dropConfigs[i] = GetCreatorPoint(static_cast<CreatorType>(data.creators[i].creatorType), true);
        dropConfigs[i].Load(data.creators[i]);
    }
    for (auto& limit : data.dropElementCountConfig) {
        // A name that is no known group is skipped, and the rest is still loaded.
        auto group = ParseEnum<VElementGroup>(limit.elementGroupName);
        auto menu = group ? dropElementCountConfig.Find(*group) : nullptr;
        if (!menu) continue;
        menu->total = std::to_string(limit.total);
        menu->max = std::to_string(limit.max);
        menu->min = std::to_string(limit.min);
        // Selection is not stored either; the same test as in SaveDrops brings it back.
        menu->selected = limit.total > 0 || limit.max > 0 || limit.min > 0;
    }
    CreatorPoint magicBox(magicBoxDropConfig, CreatorType::Default);
    // A file without a magic box is treated as one with empty generator data.
    magicBox.Load(data.magicBoxCreator.value_or(VEraseMapData::CreatorData()));
    magicBoxDropConfig = magicBox.cfg;
    jamBagCountLimit = std::to_string(data.jamBagCountLimit);
}
}  // namespace VMatch3Editor
