// The panels of what drops, of the rules that are switched on, and of the bots.
#include "game/editor/GuiMenus.h"
#include "game/editor/VEditorEraseDialog.h"
#include "game/editor/VEditorSidePanels.h"
#include "game/editor/VEditorToolMenu.h"
#include "game/match3/model/VEraseDefine.h"

namespace VMatch3Editor {
// ---- drops ----
void VEditorSidePanels::DropInfo() {
    _gui.Panel([this] { ToolBarMenu(_gui, _dropMenu, {.grow = true}); });
    if (_dropMenu.GetId() == DropMenu::GenPos)
        GenPosDropInfo();
    else
        MagicBoxDropInfo();
}

// Edits the generator at selectedDropIndex, which the tool menu also uses for touches, so choosing
// a point here also changes what the next touch places.
void VEditorSidePanels::GenPosDropInfo() {
    _gui.Panel([this] { ToolBarMenu(_gui, _creatorMenu, {.grow = true}); });
    // The limits belong to the whole level rather than to one generator. Leaving here also keeps
    // ChoosePoint from turning this tab into a position in dropConfigs.
    if (_creatorMenu.GetId() == CreatorType::LimitCount) return LimitInfo();
    // This has to run before the index is read, because it may move the selection to another type.
    ChoosePoint();
    const int index = _editor.ToolMenu().selectedDropIndex;
    const int variant = _editor.MapController().difficultyIndex();
    CreatorPoint& point = _editor.settings.dropConfigs[index];
    // A variant of the page has its own weights for the usual generators.
    const bool isOfVariant = variant > 0 && index < VEraseDefine::Default_Drop_COUNT;
    // Only the weights come from the variant. With variant 2 and index 3 they are those of
    // difficultyCfgs[2].creators[3], while the cycle below still belongs to dropConfigs[3].
    // Variant 0 and the generators past the usual ones use the level's own point for both.
    CreatorPoint& weights = isOfVariant ? _editor.Map().difficultyCfgs[variant].creators[index] : point;
    _gui.Scroll([&] {
        const bool isCycleChanged = DrawCycle(point);
        // DrawWeights stands on the left of the || because it also draws. On the right it would be
        // skipped in the frame in which the cycle changed.
        if (DrawWeights(weights) || isCycleChanged) _editor.ToolMenu().UpdateDrop();
    }, {.grow = true});
}

// Relies on dropConfigs being laid out in blocks of perType points, one block for each type in the
// order of CreatorType. The block of type 2 begins at 2 * perType.
void VEditorSidePanels::ChoosePoint() {
    constexpr int perType = VEraseDefine::Default_Drop_COUNT;
    int& selected = _editor.ToolMenu().selectedDropIndex;
    const int first = static_cast<int>(_creatorMenu.GetId()) * perType;
    // After a change of tab the selected point is still of the old type, so the selection jumps to
    // the start of the new block. This keeps selected - first within the names below.
    if (_editor.settings.dropConfigs[selected].type != _creatorMenu.GetId()) selected = first;
    Gui::Names names;
    for (int i = 0; i < perType; ++i)
        names.push_back(_editor.settings.dropConfigs[first + i].GetName() + std::to_string(i));
    _gui.Panel([&] {
        _gui.Row([&] {
            _gui.Label("生成点列表", {.width = 130});
            // The list answers with a position inside the block, or a negative number when nothing
            // was picked, hence the offset by first.
            if (int i = _gui.DropDown(names[selected - first], names, {.width = 190}); i >= 0) selected = first + i;
        });
    });
}

// Only picks, insertions and removals of elements are reported. The switch, the limit and the
// count are written straight into the point.
bool VEditorSidePanels::DrawCycle(CreatorPoint& point) {
    point.isRecycle = _gui.Toggle(point.isRecycle, "循环");
    if (!point.isRecycle) return false;
    _gui.Row([&] {
        _gui.Label("循环次数：");
        point.isUnlimited = EitherToggle(_gui, point.isUnlimited, "无限", "有限");
        if (!point.isUnlimited) point.cycleCount = _gui.TextField(point.cycleCount, {.width = 50});
    });
    // An empty cycle would draw no row and so offer no "+" to begin with. For the same reason,
    // removing the last row brings back an unchosen one at the next drawing.
    if (point.cycleDrop.empty()) point.cycleDrop.push_back(CreatorPoint::UNCHOSEN);
    Gui::Names names;
    for (const DropCfgItem& item : point.cfg) names.push_back(item.name);
    // Buttons only note their row. Inserting or removing inside the loop would shift the elements
    // while their rows are still being drawn.
    int added = -1;
    int removed = -1;
    bool isChosen = false;
    for (int i = 0; i < point.cycleDrop.Count(); ++i)
        _gui.Row([&] {
            const int pressed = _gui.DropDown(point.cycleDrop[i], names, {.width = 170});
            if (pressed >= 0) point.cycleDrop[i] = names[pressed];
            isChosen |= pressed >= 0;
            if (_gui.Button("+")) added = i;
            if (_gui.Button("X")) removed = i;
        });
    // The new element goes right below the pressed row: "+" on row 1 inserts at index 2.
    if (added >= 0) point.cycleDrop.insert(point.cycleDrop.begin() + added + 1, CreatorPoint::UNCHOSEN);
    if (removed >= 0) point.cycleDrop.RemoveAt(removed);
    return isChosen || added >= 0 || removed >= 0;
}

bool VEditorSidePanels::DrawWeights(CreatorPoint& point) {
    bool isChanged = false;
    for (DropCfgItem& item : point.cfg)
        _gui.Row([&] {
            _gui.Label(item.name, {.width = 130});
            const std::string weight = _gui.TextField(item.weight, {.width = 60});
            // An item without this option keeps its stored value, so it can't count as changed
            // below.
            const bool dropOnly = item.showDropOnly() ? _gui.Toggle(item.dropOnly, "仅掉落") : item.dropOnly;
            // The comparison has to come before the two assignments, which would make both sides
            // equal. |= keeps a change found in an earlier row.
            isChanged |= weight != item.weight || dropOnly != item.dropOnly;
            item.weight = weight;
            item.dropOnly = dropOnly;
        });
    return isChanged;
}

void VEditorSidePanels::LimitInfo() {
    _gui.Scroll([this] {
        for (auto& [group, limit] : _editor.settings.dropElementCountConfig) {
            _gui.Row([&] {
                _gui.Label(limit.elementGroupName, {.width = 130});
                limit.selected = _gui.Toggle(limit.selected, "限量");
            });
            // Switching a limit off hides its numbers but leaves them stored, so they return when
            // it is switched on again.
            if (!limit.selected) continue;
            _gui.Row([&] {
                TextFieldWithLabel(_gui, "总量：", limit.total, 44);
                TextFieldWithLabel(_gui, "最大：", limit.max, 44);
                TextFieldWithLabel(_gui, "最小：", limit.min, 44);
            });
        }
    }, {.grow = true});
}

// These weights are one list for the level, whichever variant is chosen, and changing them doesn't
// call UpdateDrop.
void VEditorSidePanels::MagicBoxDropInfo() {
    _gui.Scroll([this] {
        for (DropCfgItem& item : _editor.settings.magicBoxDropConfig)
            _gui.Row([&] {
                _gui.Label(item.name, {.width = 130});
                item.weight = _gui.TextField(item.weight, {.width = 60});
            });
    }, {.grow = true});
}

// ---- the rules of trial plays and bots ----
static void ruleToggle(Gui& gui, const char* name, bool& rule, const char* on, const char* off) {
    // The rule is written before the label is chosen, so the text on the right already shows a
    // press made in this frame.
    gui.Row([&] {
        rule = gui.Toggle(rule, name);
        gui.FlexibleSpace();
        gui.Label(rule ? on : off);
    });
}

// Drawn both among the rules and below the unit tests. Both places edit the same flag of
// playSettings.
void VEditorSidePanels::RocketAreaToggle() {
    bool& isSmall = _editor.playSettings.rocketSmallerArea;
    isSmall = _gui.Toggle(isSmall, "小飞机作用范围");
    _gui.Label(isSmall ? "新版（不包含3*3效果）" : "旧版（包含3*3效果）");
}

void VEditorSidePanels::MechanismInfo() {
    VEditorPlaySettings& rules = _editor.playSettings;
    _gui.Panel([&] {
        ruleToggle(_gui, "操作模式", rules.singleClick, "单击触发", "双击触发");
        ruleToggle(_gui, "斜向掉落", rules.slideDrop, "开启", "关闭");
        ruleToggle(_gui, "刷新规则调整", rules.shuffleWithOutColorErase, "忽略同色消", "原效果");
        RocketAreaToggle();
        ruleToggle(_gui, "炸弹机制调整", rules.isNewBomb, "范围5x5", "原效果");
        ruleToggle(_gui, "钻石调整", rules.statueExchangeable, "  可交换", "不可交换");
        _gui.Label("小飞机机制");
        // The stored value is the position in this list, so new names belong at its end;
        // reordering them would change what a stored value selects.
        rules.planeKind = _gui.SelectionGrid(rules.planeKind, {"绝对优先级", "均等", "绝对优先级权重"}, 2);
        ruleToggle(_gui, "shuffle", rules.isNewShuffleBooster, "不稳定 + 道具", "稳定");
        ruleToggle(_gui, "关卡目标数量", rules.hasTwoTargets, "关卡最多2个目标", "关卡可以4个目标");
    });
}

// ---- bots ----
void VEditorSidePanels::AIInfo() {
    _gui.Panel([this] { BotRunInfo(); });
    _gui.Scroll([this] { _editor.Runs().botRuns.collection.DrawProgress(_gui); }, {.grow = true});
    _gui.Panel([this] { UnitTestInfo(); });
}

void VEditorSidePanels::BotRunInfo() {
    auto& runs = _editor.Runs().botRuns;
    // EitherToggle answers true for its first name. Normal play comes first but is the false state
    // of isCountingMoves, so the flag is negated on the way in and out.
    _gui.Row([&] { runs.isCountingMoves = !EitherToggle(_gui, !runs.isCountingMoves, "正常模式", "跑步数模式"); });
    _gui.Row([&] { runs.isWholeDifficulty = EitherToggle(_gui, runs.isWholeDifficulty, "整体难度", "当前难度"); });
    if (!runs.isCountingMoves)
        _gui.Row([&] {
            _gui.Label("计算次数");
            NumberField(_gui, runs.count, 70);
            _gui.Label("ai等级");
            NumberField(_gui, runs.aiLevel, 50);
        });
    ProtectionInfo();
    if (!runs.isRunning && _gui.Button("GO"))
        if (auto level = _editor.CheckedLevel()) _editor.Runs().RunAiSim(level, _editor.playSettings.GetUsedItems());
    if (runs.isRunning && _gui.Button("取消")) _editor.Runs().CancelAiSim();
}

void VEditorSidePanels::ProtectionInfo() {
    VEditorPlaySettings& rules = _editor.playSettings;
    rules.isProtected = _gui.Toggle(rules.isProtected, "开启关卡保护");
    // The count and the chance keep their values while protection is off.
    if (!rules.isProtected) return;
    _gui.Row([&] {
        _gui.Label("调整元素数");
        NumberField(_gui, rules.protectedCount, 50);
        _gui.Label(" 元素概率");
        const std::string chance = _gui.TextField(rules.protectedChance, {.width = 60});
        // The number itself is thrown away, since the chance is stored as text. Empty text is
        // accepted so that the field can be cleared before typing. Text such as "abc" is logged
        // and dropped, and the field shows the previous chance again.
        if (float number = 0; chance.empty() || TryParse(chance, number))
            rules.protectedChance = chance;
        else
            Log::Info("输入内容无法转换为正确的数字！！！");
    });
}

void VEditorSidePanels::UnitTestInfo() {
    const auto& tests = _editor.Runs().unitTests;
    _gui.Row([this] {
        _gui.Label("单元测试目录");
        _gui.FlexibleSpace();
        if (_gui.Button("切换目录")) _editor.ChooseUnitTestFolder();
    });
    _gui.Label(_editor.UnitTestFolder(), {.most = 330});
    _gui.Label(Format("进度 : {0}/{1}", tests.passed, tests.count));
    // A count of zero would divide by zero, so the bar stays empty then. Dividing as floats keeps
    // the fraction: 3 passed of 4 fill 0.75.
    _gui.Bar(tests.count < 1 ? 0 : static_cast<float>(tests.passed) / static_cast<float>(tests.count));
    if (_gui.Button("单元测试")) _editor.Runs().UnitTest(_editor.UnitTestFolder());
    if (!tests.failed.empty()) _gui.TextArea(tests.failed);
    RocketAreaToggle();
}
}  // namespace VMatch3Editor
