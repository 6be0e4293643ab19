/*
 * Draws the column of settings at the right edge of the screen. Draw is meant to be called again
 * and again: each control is given the present value and returns the new one, which goes straight
 * into the settings, the play settings or the map of the editor. The main menu picks the page
 * between the tool bar and the buttons that move the board. Most fields merely store text, but a
 * new map size has to be confirmed, and changes to sub-areas are passed on with UpdateSubArea.
 */
#include "game/editor/VEditorSidePanels.h"

#include "engine/view/Screen.h"
#include "game/editor/GuiMenus.h"
#include "game/editor/VEditorEraseDialog.h"
#include "game/level/VEraseManager.h"

namespace VMatch3Editor {
// Only references to the editor and its gui are kept, so both have to outlive the panels.
VEditorSidePanels::VEditorSidePanels(VEditorEraseDialog& editor) : _editor(editor), _gui(*editor.gui) {
    _mainMenu.Add("基础", Editor::Basic);
    _mainMenu.Add("掉落", Editor::Drops);
    _mainMenu.Add("机制", Editor::Machanism);
    _mainMenu.Add("AI测试", Editor::AI);
    _dropMenu.Add("生成点", DropMenu::GenPos);
    _dropMenu.Add("神秘礼盒", DropMenu::MagicBox);
    _creatorMenu.Add("默认", CreatorType::Default, true);
    _creatorMenu.Add("特殊", CreatorType::Special);
    _creatorMenu.Add("限量", CreatorType::LimitCount);
}

// The part of the screen under the panels. At a screen height of 720 the AI page gives a y of 360
// and a height of 360, the other pages 0 and 720.
Box VEditorSidePanels::Covered() const {
    const bool isHalf = _mainMenu.GetId() == Editor::AI;
    const float height = isHalf ? Screen::height / 2 : Screen::height;
    return {Screen::width - WIDTH, Screen::height - height, WIDTH, height};
}

void VEditorSidePanels::Draw() {
    // Drawn before the switch, so that the page is picked by the menu as it stands after this
    // call.
    _gui.Panel([this] { ToolBarMenu(_gui, _mainMenu, {.grow = true}); });
    switch (_mainMenu.GetId()) {
        case Editor::Basic: BasicInfo(); break;
        case Editor::Drops: DropInfo(); break;
        case Editor::Machanism: MechanismInfo(); break;
        case Editor::AI: AIInfo(); break;
    }
    if (_mainMenu.GetId() == Editor::Machanism) _gui.FlexibleSpace();  // the other panels fill the column
    _gui.Panel([this] { ControlMenu(); });
}

// Each press moves the board by one cell; up is the positive y direction, as in MoveSubArea.
void VEditorSidePanels::ControlMenu() {
    _gui.Row([this] {
        if (_gui.Button("左移", {.grow = true})) _editor.MoveBoard({-1, 0});
        if (_gui.Button("右移", {.grow = true})) _editor.MoveBoard({1, 0});
        if (_gui.Button("上移", {.grow = true})) _editor.MoveBoard({0, 1});
        if (_gui.Button("下移", {.grow = true})) _editor.MoveBoard({0, -1});
    });
}

// ---- basic settings ----
void VEditorSidePanels::BasicInfo() {
    MapSize();
    GameSubAreas();
    GameMode();
    GameBackground();
    GameHintInfo();
    GameItem();
    GameTarget();
}

void VEditorSidePanels::MapSize() {
    VEditorLevelSettings& settings = _editor.settings;
    _gui.Panel([&] {
        _gui.Row([&] {
            _gui.Column([&] {
                _gui.Row([&] {
                    TextFieldWithLabel(_gui, "总宽", settings.mapWidth);
                    TextFieldWithLabel(_gui, "总高", settings.mapHeight);
                });
                _gui.Row([&] {
                    TextFieldWithLabel(_gui, "区域宽", settings.subAreaWidth);
                    TextFieldWithLabel(_gui, "区域高", settings.subAreaHeight);
                });
            });
            _gui.FlexibleSpace();
            // Typing alone changes only the texts. The board is resized on this button, so a
            // half-typed number does not touch it.
            if (_gui.Button("确认")) _editor.SetMapSize();
        });
    });
}

void VEditorSidePanels::GameSubAreas() {
    // The areas beside the first, counted before the buttons below can change them; the layout of
    // this call keeps to that number. With 2 of them there are three pages, where page 0 is the
    // map's own area.
    const int further = _editor.Map().subAreaCfgs.Count();
    _gui.Panel([&] {
        Gui::Names pages;
        for (int page = 0; page <= further; ++page) pages.push_back("盘面" + std::to_string(page + 1));
        auto choose = [&] { _subAreaIndex = _gui.Toolbar(_subAreaIndex, pages); };
        _gui.Row([&] {
            _gui.Label("游戏多区域");
            // A single page fits beside the label; several get a line of their own below.
            if (further == 0) choose();
            _gui.FlexibleSpace();
            AddOrRemoveSubArea();
        });
        if (further > 0) choose();
        if (further > 0) MoveSubArea();
    });
}

void VEditorSidePanels::AddOrRemoveSubArea() {
    auto& areas = _editor.Map().subAreaCfgs;
    constexpr int most = 2;  // beside the first; the board has a frame for each
    // Both buttons go by the number at the start, and the comparison at the end shows whether the
    // board has to follow.
    const int before = areas.Count();
    if (before < most && _gui.Button("添加")) {
        areas.emplace_back();
        // Selects the new area: after the first is added the count is 1, and page 1 is entry 0 of
        // the list.
        _subAreaIndex = areas.Count();
    }
    if (before > 0 && _gui.Button("删除", {.color = Gui::Red})) {
        // Takes the last area away, whichever page is selected.
        areas.pop_back();
        // The selected page may be the one just removed. MoveSubArea can still run in this same
        // call and would otherwise reach past the end of the list.
        _subAreaIndex = 0;
    }
    if (areas.Count() != before) _editor.MapController().UpdateSubArea();
}

void VEditorSidePanels::MoveSubArea() {
    VCoordinate by;
    _gui.Row([&] {
        if (_gui.Button("左", {.grow = true})) by = {-1, 0};
        if (_gui.Button("右", {.grow = true})) by = {1, 0};
        if (_gui.Button("上", {.grow = true})) by = {0, 1};
        if (_gui.Button("下", {.grow = true})) by = {0, -1};
    });
    // Without a press the step stays zero, and the board is not updated in each call for nothing.
    if (by == VCoordinate::zero) return;
    VEditorEraseMap& map = _editor.Map();
    // Page 0 is the base point of the map, page 2 is entry 1 of the list. It has to be a
    // reference, as the new point is written through it.
    VCoordinate& basePoint = _subAreaIndex == 0 ? map.basePoint : map.subAreaCfgs[_subAreaIndex - 1].basePoint;
    basePoint = basePoint + by;
    _editor.MapController().UpdateSubArea();
}

void VEditorSidePanels::GameMode() {
    VEditorLevelSettings& settings = _editor.settings;
    _gui.Panel([&] {
        _gui.Row([&] {
            _gui.Label("游戏模式");
            _gui.FlexibleSpace();
            settings.moveMode = EitherToggle(_gui, settings.moveMode, "步数", "时间");
            // One text serves both modes: switching between moves and seconds leaves the number as
            // it is.
            settings.mapLimit = _gui.TextField(settings.mapLimit, {.width = 56});
        });
    });
}

void VEditorSidePanels::GameBackground() {
    VEditorLevelSettings& settings = _editor.settings;
    _gui.Panel([&] {
        _gui.Row([&] { settings.isRandom = EitherToggle(_gui, settings.isRandom, "随机背景", "指定背景"); });
        if (settings.isRandom) {
            // Emptied in each call while random is on, so an earlier choice is lost once the mode
            // is switched. Load takes an empty path as random.
            settings.backgroundPath = "";
            return;
        }
        const auto& paths = VEraseManager::MatchBackgroundNames;
        // Just after the switch to a fixed background the path is still empty, so that no name may
        // be found for it.
        const int chosen = paths.IndexOf(settings.backgroundPath);
        Gui::Names names;
        for (int i = 0; i < paths.Count(); ++i) names.push_back("背景" + std::to_string(i));
        const int now = _gui.Toolbar(chosen, names, {.grow = true});
        // Besides saving needless work, this keeps the index of a path that was not found from
        // being used on the list below.
        if (now == chosen) return;
        settings.backgroundPath = paths[now];
        Log::Info("Background Selected: {0}.", settings.backgroundPath);
    });
}

void VEditorSidePanels::GameHintInfo() {
    _gui.Panel([this] {
        _gui.Row([this] {
            _gui.Label("提示合成道具优先级");
            _editor.settings.hintSort = _gui.TextField(_editor.settings.hintSort, {.grow = true});
        });
    });
}

void VEditorSidePanels::GameItem() {
    constexpr float width = 80;
    auto& groups = _editor.playSettings.levelItemsMap;
    _gui.Panel([&] {
        _showsBoosters = _gui.Toggle(_showsBoosters, "游戏道具");
        // Folding the list only hides it; the counts stay and still go into the plays.
        if (!_showsBoosters) return;
        _gui.Row([&] {
            _gui.Space(66);
            for (const auto& [source, counts] : groups) _gui.Label(source, {.width = width});
        });
        // The rows come from the first source and are used for all of them. This needs at least
        // one source and the same boosters in each, as InitBooster sets them up.
        for (const auto& [booster, unused] : groups.begin()->second)
            _gui.Row([&, name = booster] {
                _gui.Label(name, {.width = 66});
                // Any text is accepted here; it is parsed when GetUsedItems is called.
                for (auto& [source, counts] : groups) counts[name] = _gui.TextField(counts[name], {.width = width});
            });
    });
}

// ---- targets ----
void VEditorSidePanels::GameTarget() {
    // The targets belong to the map, not to the level settings beside it.
    EditorTargetMenu& targets = _editor.Map().levelTargets;
    _gui.Panel([this] { _gui.Label("游戏目标"); });
    _gui.Scroll([&] {
        NormalTargets(targets);
        _gui.Row([&] {
            auto& bread = targets.breadTarget;
            bread.selected = _gui.Toggle(bread.selected, "面包");
            // The number is hidden while bread is off, but not erased, so it is back when the
            // target is switched on again.
            if (bread.selected) bread.value = _gui.TextField(bread.value, {.width = 50});
        });
        SpecificCountTargets(targets);
        _gui.Grid(2, [&] {
            for (auto& target : targets.specialTarget.items)
                target.selected = _gui.Toggle(target.selected, target.name);
        });
        _gui.Row([&] {
            targets.boosterTargetGroup = _gui.Toggle(targets.boosterTargetGroup, "道具组合");
            targets.boosterTargetCount = _gui.TextField(targets.boosterTargetCount, {.width = 50});
        });
        CollectionTargets();
        BearTargets(targets);
    }, {.grow = true});
}

void VEditorSidePanels::NormalTargets(EditorTargetMenu& targets) {
    targets.normalTargetGroup = _gui.Toggle(targets.normalTargetGroup, "普通元素");
    for (auto& target : targets.normalTargets.items) {
        if (!targets.normalTargetGroup) {
            // Hidden items must not stay selected, so they are switched off in each call while the
            // group is off. Their numbers remain, but the choice has to be made anew.
            target.selected = false;
            continue;
        }
        _gui.Row([&] {
            _gui.Space(30);
            target.selected = _gui.Toggle(target.selected, target.name);
            target.value = _gui.TextField(target.value, {.width = 50});
        });
    }
}

// Either the board says how many there are, or a number that is typed and begins with `otherwise`.
static void autoToggle(Gui& gui, std::string& value, const char* otherwise) {
    // There is no separate flag: the word AUTO in the value itself says that the board is counted.
    const bool wasAuto = value == EditorTargetMenu::AUTO;
    const bool isAuto = gui.Toggle(wasAuto, "自动计算");
    // Written only when the toggle changes, or a typed number would be set back in each call.
    // Switching off AUTO with "10" makes the value "10", and its text field appears in the same
    // call.
    if (isAuto != wasAuto) value = isAuto ? EditorTargetMenu::AUTO : otherwise;
    if (!isAuto) value = gui.TextField(value, {.width = 50});
}

void VEditorSidePanels::SpecificCountTargets(EditorTargetMenu& targets) {
    for (auto& target : targets.specificCountTarget.items)
        _gui.Row([&] {
            target.selected = _gui.Toggle(target.selected, target.name);
            // Leaves only the row of this target; the loop goes on with the next.
            if (!target.selected) return;
            autoToggle(_gui, target.value, "10");
            bool& isEmptied = _editor.settings.emptyIfNoFruit;
            // Fruit has one more switch in its row. It is stored in the level settings, and not in
            // the target.
            if (target.id == VLvTarget::FRUIT) isEmptied = _gui.Toggle(isEmptied, "空格子");
        });
}

void VEditorSidePanels::CollectionTargets() {
    EditorCollectionTarget& collection = _editor.Map().collectionTargets;
    collection.selected = _gui.Toggle(collection.selected, "掉落物");
    // The details are hidden but kept while the target is off.
    if (!collection.selected) return;
    _gui.Row([&] {
        _gui.Space(30);
        TextFieldWithLabel(_gui, "收集数量", collection.total);
        TextFieldWithLabel(_gui, "掉落阀值", collection.min);
    });
    _gui.Row([&] {
        collection.collection1 = _gui.Toggle(collection.collection1, "掉落物1");
        collection.collection2 = _gui.Toggle(collection.collection2, "掉落物2");
        collection.collection3 = _gui.Toggle(collection.collection3, "掉落物3");
    });
}

void VEditorSidePanels::BearTargets(EditorTargetMenu& targets) {
    targets.bearTargetGroup = _gui.Toggle(targets.bearTargetGroup, "卡片");
    for (auto& target : targets.bearTarget.items) {
        if (!targets.bearTargetGroup) {
            // Unlike the normal targets, which lose their selection, these lose their typed
            // numbers: with the group off, each goes back to being counted.
            target.value = EditorTargetMenu::AUTO;
            continue;
        }
        _gui.Row([&] {
            _gui.Space(30);
            _gui.Label(target.name);
            // Begins with an empty field instead of a proposed number.
            autoToggle(_gui, target.value, "");
        });
    }
}
}  // namespace VMatch3Editor
