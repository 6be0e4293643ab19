/*
 * Builds the menus above the board once, in the constructor, and draws them anew each frame. Each
 * widget is given the current choice and its answer is stored straight back, so the choices live
 * in the members between frames. Draw shows the bar of file commands and then the layers, where
 * the chosen layer decides which tools follow, and for objects the chosen group decides further.
 * It ends by measuring how far down the menus reach. Weights and limits are written directly into
 * the editor's settings or map, while the controller is told which weights to display.
 */
#include "game/editor/VEditorToolMenu.h"

#include "game/editor/GuiMenus.h"
#include "game/editor/VEditorEraseDialog.h"
#include "game/match3/model/VEraseDefine.h"

namespace VMatch3Editor {
using enum VElementName;

// ---- the menus ----
namespace {
// T is deduced only from an argument that already has the list's type, as in elementsOfLayers.
// Callers that pass bare nested braces have to name it, as the constructor does with
// menuOf<WeightMenu>.
template <class T> GuiList<T> menuOf(std::initializer_list<std::pair<const char*, T>> items) {
    GuiList<T> menu;
    for (const auto& [name, id] : items) menu.Add(name, id);
    return menu;
}

// Deleting is just choosing EMPTY as the element. It is added last, so the positions of the other
// entries don't move.
GuiList<VElementName> withDelete(GuiList<VElementName> menu) {
    menu.Add("删除", EMPTY);
    return menu;
}

GuiList<Editor_Layer> layers() {
    GuiList<Editor_Layer> menu;
    // They follow the enumeration.
    const char* names[] = {"元素", "沙地",   "卡片", "藤蔓", "冰块", "蜂蜜",   "木板",
                           "泡泡", "传送门", "权重", "细墙", "纽扣", "蜘蛛网", "其它"};
    // The id is the number of entries added so far: the first name gets 0, the second 1. A name
    // left out or out of order would therefore give the wrong layer to the names after it.
    for (const char* name : names) menu.Add(name, static_cast<Editor_Layer>(menu.count()));
    return menu;
}

// The value is the element's parameter: cards come in eight sizes.
GuiList<VElementName> bears() {
    GuiList<VElementName> menu;
    // All sizes share BEAR and differ only in the parameter, counted from 1: "1 * 2" gets "1" and
    // "8 * 4" gets "8". The order is thus part of the data, and the delete entry comes after the
    // loop so that it takes no number.
    for (const char* size : {"1 * 2", "2 * 1", "2 * 4", "4 * 2", "3 * 6", "6 * 3", "4 * 8", "8 * 4"})
        menu.Add(Format("卡片({0})", size), BEAR, false, std::to_string(menu.count() + 1));
    return withDelete(menu);
}

// Object, WormHole, Weight and Other have no entry because DrawLayers gives them tools of their
// own. A new layer that falls to its default case needs one here.
Dict<Editor_Layer, GuiList<VElementName>> elementsOfLayers() {
    using enum Editor_Layer;
    using Menu = std::initializer_list<std::pair<const char*, VElementName>>;
    const Menu sands{{"沙地1", SAND_L1},        {"沙地2", SAND_L2}, {"沙地3", SAND_L3}, {"地毯", JAM},
                     {"扩散沙地", SPREAD_SAND}, {"玻璃1", GLASS1},  {"玻璃2", GLASS2},  {"玻璃3", GLASS3}};
    const Menu jellies{{"冰块1", JELLY_L1}, {"冰块2", JELLY_L2}, {"冰块3", JELLY_L3}};
    const Menu woods{{"木板1层", WOOD_1}, {"木板2层", WOOD_2}, {"木板3层", WOOD_3}, {"木板4层", WOOD_4}};
    // Menus from VEditorUIBuilder are taken as they come; the delete entry is added here only to
    // the lists written out above and to the cards.
    return {{Sand, withDelete(menuOf(sands))},
            {Bear, bears()},
            {Jelly, withDelete(menuOf(jellies))},
            {Wood, withDelete(menuOf(woods))},
            {Cirrus, VEditorUIBuilder::BuildCirrusMenu()},
            {Ice, VEditorUIBuilder::BuildIceMenu()},
            {Bubble, VEditorUIBuilder::BuildBubbleMenu()},
            {Bamboo, VEditorUIBuilder::BuidObjectBambooMenu()},
            {Button, VEditorUIBuilder::BuildButtonChainMenue()},
            {SpiderNet, VEditorUIBuilder::BuildSpiderNetMenu()}};
}

Dict<Editor_Element_Group, GuiList<VElementName>> elementsOfGroups() {
    using enum Editor_Element_Group;
    // RainBowCake, Phone, PackingBox and LimitRandomNormal are absent since DrawGroup draws them
    // without a list. JamBag, ColorBox and Dish have a list here and further controls there.
    return {{Cell, VEditorUIBuilder::BuildObjectCellMenu()},
            {Normal, VEditorUIBuilder::BuildObjectNormalMenu()},
            {Booster, VEditorUIBuilder::BuildObjectBoosterMenu()},
            {EnergyBomb, VEditorUIBuilder::BuildObjectEnergyBombMenu()},
            {Collection, VEditorUIBuilder::BuildObjectCollectionMenu()},
            {Stone, VEditorUIBuilder::BuildObjectStoneMenu()},
            {Statue, VEditorUIBuilder::BuildObjectStatueMenu()},
            {Bulb, VEditorUIBuilder::BuildObjectBulbMenu()},
            {Hanoi, VEditorUIBuilder::BuildObjectHanoiMenu()},
            {GiftBox, VEditorUIBuilder::BuildObjectGiftBoxMenu()},
            {JamBag, VEditorUIBuilder::BuildObjectJamBagMenu()},
            {JewelryBox, VEditorUIBuilder::BuildObjectJewelryBoxMenu()},
            {Shell, VEditorUIBuilder::BuildObjectShellMenu()},
            {ColorBox, VEditorUIBuilder::BuildObjectColorBoxMenu()},
            {SpreadSandJar, VEditorUIBuilder::BuildObjectSpreadSandJarMenu()},
            {Dish, VEditorUIBuilder::BuildObjectDishMenu()},
            {CardBag, VEditorUIBuilder::BuildObjectCardBagMenu()},
            {Other, VEditorUIBuilder::BuildObjectOtherMenu()}};
}
}  // namespace

// The dialog's gui has to exist before this runs, because _gui is bound to it here for good.
VEditorToolMenu::VEditorToolMenu(VEditorEraseDialog& editor)
    : layerMenu(layers()),
      groupMenu(VEditorUIBuilder::BuildObjectMenu()),
      _editor(editor),
      _gui(*editor.gui),
      _layerElements(elementsOfLayers()),
      _groupElements(elementsOfGroups()),
      _weightMenu(menuOf<WeightMenu>({{"预埋道具", WeightMenu::Booster},
                                      {"田字消权重", WeightMenu::Cell},
                                      {"掉落物生成", WeightMenu::Collection},
                                      {"道具礼盒", WeightMenu::GiftBox},
                                      {"引导格子", WeightMenu::Intro},
                                      {"小飞机目标", WeightMenu::Plane_Target}})),
      _otherMenu(menuOf<Editor_Other_Layer>({{"生成点+", Editor_Other_Layer::Gen},
                                             {"生成点-", Editor_Other_Layer::RemoveGen},
                                             {"收集生成+", Editor_Other_Layer::CollectionGen},
                                             {"收集生成-", Editor_Other_Layer::RemoveCollectionGen},
                                             {"收集点+", Editor_Other_Layer::CollectPoint},
                                             {"收集点-", Editor_Other_Layer::RemoveCollectPoint},
                                             {"气浪上", Editor_Other_Layer::Top},
                                             {"气浪下", Editor_Other_Layer::Bottom},
                                             {"气浪左", Editor_Other_Layer::Left},
                                             {"气浪右", Editor_Other_Layer::Right},
                                             {"删除气浪", Editor_Other_Layer::Remove}})),
      _colorMenu(VEditorUIBuilder::BuildObjectColorMenu()),
      _packingBoxMenu(VEditorUIBuilder::BuildPackingBoxMenu()),
      _phoneMenu(VEditorUIBuilder::BuildPhoneMenu()) {
    // Six copies of one menu, each with its own currentIndex, so every place of the cake keeps its
    // own colour.
    _rainbowCakeMenus.fill(VEditorUIBuilder::BuildObjectRainbowCakeMenu());
}

// Asked of the dialog at each call rather than kept as a reference like _gui.
VEditorEraseMapController& VEditorToolMenu::Controller() const { return _editor.MapController(); }

void VEditorToolMenu::Clear() {
    // Back to the first hole rather than to 0, which would leave the tool deleting.
    _wormHole = 1;
    _wormHoleEnd = 0;
    selectedDropIndex = 0;
    _weightMenu.currentIndex = 0;
}

// ---- drawing ----
// The names of the first `count` numbers, beginning with `first`.
static Gui::Names numbered(int first, int count, const char* before = "", const char* after = "") {
    // The last number is first + count - 1: numbered(1, 3) gives "1", "2", "3". A list's answer is
    // a position, so callers that begin at 1 have to add 1 to it.
    Gui::Names names;
    for (int i = 0; i < count; ++i) names.push_back(before + std::to_string(first + i) + after);
    return names;
}

void VEditorToolMenu::Draw() {
    _gui.Panel([this] { DrawMainMenu(); });
    _gui.Panel([this] { DrawLayers(); });
    // Has to follow the panel of the layers directly, since any widget drawn in between would
    // become the last box. That panel is the lower one, and its height depends on the chosen layer
    // and group, so the band is measured again at every drawing.
    const Box menus = _gui.LastBox();
    _guiMenuRectHeight = menus.y + menus.h;
}

void VEditorToolMenu::DrawMainMenu() {
    _gui.Row([this] {
        const std::string& file = _editor.FileLabel();
        // A level without a file shows a placeholder name, and the star marks unsaved changes.
        _gui.Label((file.empty() ? "#新文件" : file) + (_editor.IsMarkedUnsaved() ? " *" : ""), {.width = 240});
        if (_gui.Button("试玩")) _editor.TryLevel();
        if (_gui.Button("新建")) _editor.NewLevel();
        if (_gui.Button("加载")) _editor.OpenLevel();
        if (_gui.Button("保存")) _editor.SaveLevel();
        if (_gui.Button("另存为")) _editor.SaveLevelAs();
        DrawDifficultyButton();
        if (_gui.Button("检查所有关卡")) _editor.Runs().CheckAllLevels();
        _gui.Label(_editor.Note());
    });
}

void VEditorToolMenu::DrawDifficultyButton() {
    const auto& variants = _editor.Map().difficultyCfgs;
    const int index = Controller().difficultyIndex();
    std::string label = "难度(默认)";
    // Variant 0 keeps the default label, and an empty list has no entry to read.
    if (index != 0 && !variants.empty()) {
        const bool isLast = index + 1 == variants.Count();
        // A variant reaches to one below the count of the next. With counts 0, 5 and 10, variant 1
        // reads "5~9" and variant 2 reads "10~MAX". The last one has no successor, so the lookup
        // of index + 1 must stay behind isLast.
        label = Format("难度({0}~{1})", variants[index].count,
                       isLast ? "MAX" : std::to_string(variants[index + 1].count - 1));
    }
    // Red means that at least one variant differs from its initial state. all_of is true for an
    // empty list, so a level without variants isn't marked.
    const bool isEdited = !std::ranges::all_of(variants, [](const auto& variant) { return variant.IsInitCfg(); });
    if (_gui.Button(label, {.color = isEdited ? Gui::Red : Color()})) _editor.OpenDifficultyWindow();
}

void VEditorToolMenu::DrawLayers() {
    // The answer is stored before GetId is asked, so a newly pressed layer shows its tools in the
    // same frame.
    layerMenu.currentIndex = _gui.Toolbar(layerMenu.currentIndex, layerMenu.names, {.grow = true});
    const Editor_Layer layer = layerMenu.GetId();
    switch (layer) {
        case Editor_Layer::Object: return ElementGroup();
        case Editor_Layer::WormHole: return GUIWormHole();
        case Editor_Layer::Weight: return DrawWeights();
        case Editor_Layer::Button: return ToolbarWithFixItem(_gui, _layerElements[layer], 7);
        case Editor_Layer::Other: return ToolbarWithFixItem(_gui, _otherMenu, 6);
        default: return ToolBarMenu(_gui, _layerElements[layer]);
    }
}

void VEditorToolMenu::ElementGroup() {
    _gui.Row([this] {
        // Drawn before the column beside it, which reads the group that was just chosen.
        ToolbarWithFixItem(_gui, groupMenu, 7);
        _gui.Space(12);
        _gui.Column([this] { DrawGroup(groupMenu.GetId()); }, {.grow = true});
    });
}

void VEditorToolMenu::DrawGroup(Editor_Element_Group group) {
    constexpr int across = 4;
    // Draws the group's list if it has one; the switch then adds what the group needs besides. Has
    // comes first because groups such as Phone have no list to look up.
    if (_groupElements.Has(group)) ToolbarWithFixItem(_gui, _groupElements[group], across);
    switch (group) {
        case Editor_Element_Group::RainBowCake:
            return _gui.Row([this] {
                for (Elements& menu : _rainbowCakeMenus)
                    if (int i = _gui.DropDown(menu.names[menu.currentIndex], menu.names, {.width = 72}); i >= 0)
                        menu.currentIndex = i;
            });
        case Editor_Element_Group::JamBag:
            return _gui.Row([this] {
                _gui.Label("最大掉落数量:");
                // Kept as typed, in the level's settings; nothing here checks that it is a number.
                std::string& limit = _editor.settings.jamBagCountLimit;
                limit = _gui.TextField(limit, {.width = 100});
            });
        case Editor_Element_Group::ColorBox: return SingleToggleMenu(_gui, _colorMenu, 3);
        case Editor_Element_Group::Dish: {
            const int pressed =
                _gui.DropDown(std::to_string(_dishCount), numbered(1, VEraseDefine::MAX_DISH_COUNT), {.width = 120});
            // Position 0 stands for one dish, so picking position 3 gives 4.
            if (pressed >= 0) _dishCount = pressed + 1;
            return;
        }
        case Editor_Element_Group::Phone: return DrawPhone();
        case Editor_Element_Group::PackingBox: return ToolBarMenu(_gui, _packingBoxMenu);
        case Editor_Element_Group::LimitRandomNormal: return DrawLimitedRandomNormal();
        default: return;
    }
}

void VEditorToolMenu::DrawPhone() {
    _gui.Row([this] {
        // Lines count from 0, so here the position picked is the line itself, without the 1 that
        // the dishes add.
        const Gui::Names lines = numbered(0, VEraseDefine::PHONE_LINE_COUNT, "第", "根电话线");
        if (int i = _gui.DropDown(lines[_phoneLine], lines, {.width = 170}); i >= 0) _phoneLine = i;
        ToolBarMenu(_gui, _phoneMenu);
    });
    _gui.Row([this] {
        int line = 0;
        // The button stands before the parse so that it is drawn in every frame and text is read
        // only on a press. Text that isn't a number leaves the line's setting as it was.
        if (_gui.Button("配置前置线") && TryParse(_prePhoneLine, line)) Controller().SetPrePhoneLine(_phoneLine, line);
        _prePhoneLine = _gui.TextField(_prePhoneLine, {.width = 100});
    });
}

void VEditorToolMenu::DrawLimitedRandomNormal() {
    constexpr float width = 72;
    const Gui::Names counts = numbered(1, VEraseDefine::MAX_LIMITED_RANDOM_NORMAL_NUM);
    if (int i = _gui.DropDown(std::to_string(_limitRandomNormal), counts, {.width = 120}); i >= 0)
        _limitRandomNormal = i + 1;
    // The labels and the fields below share one width, which keeps each colour above its weight.
    _gui.Row([&] {
        for (const char* color : VEraseDefine::colorNameStrs) _gui.Label(color, {.width = width});
    });
    _gui.Row([&] {
        // The weights for n colours are stored at n - 1: the initial choice of 6 edits entry 5.
        // They belong to the map, and the fields write into it directly.
        auto& weights = _editor.Map().LimitedRandomConfigArr[static_cast<size_t>(_limitRandomNormal - 1)];
        for (int& weight : weights) NumberField(_gui, weight, width);
    });
}

void VEditorToolMenu::GUIWormHole() {
    _gui.Row([this] {
        Gui::Names names = numbered(1, VEditorLevelSettings::Default_WormHole_COUNT);
        // With the delete entry in front of names that begin at 1, position and number agree: 0
        // deletes and 3 is hole 3, so the answer needs no shift.
        names.insert(names.begin(), "删除");
        if (int i = _gui.DropDown(names[_wormHole], names, {.width = 80}); i >= 0) _wormHole = i;
        _wormHoleEnd = _gui.Toolbar(_wormHoleEnd, {"起点", "终点"});
    });
}

// ---- weights ----
void VEditorToolMenu::DrawWeights() {
    VEditorLevelSettings& settings = _editor.settings;
    ToolBarMenu(_gui, _weightMenu);
    // Follows the menu, so that the board shows the kind of weight chosen in this very frame.
    DisplayWeights();
    switch (_weightMenu.GetId()) {
        case WeightMenu::Booster: return GUIItemGen(settings.itemBoosterMenu);
        case WeightMenu::Cell: return GUIItemGen(settings.cellWeightMenu);
        case WeightMenu::Collection: return GUIItemGen(settings.collectionWeightMenu);
        case WeightMenu::GiftBox: return GUIItemGen(settings.giftBoxWeightMenu);
        case WeightMenu::Intro:
            return _gui.Row([&] {
                // Adding is the first button, so true becomes position 0, and comparing the answer
                // with 0 turns it back into the flag. The plane's targets below use the same
                // conversion.
                _addIntroCell = _gui.Toolbar(_addIntroCell ? 0 : 1, {"添加", "删除"}) == 0;
                _gui.Space(20);
                _gui.Label("程序用key");
                settings.introCellKey = _gui.TextField(settings.introCellKey, {.width = 200});
            });
        case WeightMenu::Plane_Target:
            _addPlanePresetTargetCell = _gui.Toolbar(_addPlanePresetTargetCell ? 0 : 1, {"指定", "删除"}) == 0;
    }
}

// One row of controls serves four kinds of weights. Each kind passes its own record, so its
// selection and its three values survive a switch to another kind. All three fields can be edited,
// whichever button is selected.
void VEditorToolMenu::GUIItemGen(EditorItemBooster& weights) {
    _gui.Row([&] {
        weights.selectedIndex = _gui.Toolbar(weights.selectedIndex, {"白", "绿", "红"});
        _gui.Space(20);
        // The list holds pointers because a list of strings would hold copies, and the typed text
        // would be lost with them.
        for (std::string* weight : {&weights.normalWeight, &weights.special1Weight, &weights.special2Weight})
            *weight = _gui.TextField(*weight, {.width = 100});
    });
}

// Every display is set at each call, not just the chosen one, which is what switches the previous
// one off. As chosen has a single value, at most one is on. A new kind in WeightMenu needs its own
// line here.
void VEditorToolMenu::DisplayWeights() const {
    const WeightMenu chosen = _weightMenu.GetId();
    Controller().SetItemBoosterDisplay(chosen == WeightMenu::Booster);
    Controller().SetCellWeightDisplay(chosen == WeightMenu::Cell);
    Controller().SetCollectionWeightDisplay(chosen == WeightMenu::Collection);
    Controller().SetGiftBoxWeightDisplay(chosen == WeightMenu::GiftBox);
    Controller().SetIntroCellDisplay(chosen == WeightMenu::Intro);
    Controller().SetPlanePresetTargetDisplay(chosen == WeightMenu::Plane_Target);
}
}  // namespace VMatch3Editor
