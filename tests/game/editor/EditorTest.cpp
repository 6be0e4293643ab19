// The level editor as a designer uses it: with a finger and keys, through its real panels.
#include <filesystem>

#include "engine/host/Host.h"
#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "game/board/views/FeatureViews.h"
#include "game/editor/VEditorEraseDialog.h"
#include "game/editor/VEditorEraseMapBoard.h"
#include "game/editor/VEditorSidePanels.h"
#include "game/editor/VEditorToolMenu.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/playerdata/VUserDataLogic.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/game/level/LiveLevel.h"

namespace {
using namespace VMatch3Editor;
using enum VElementName;

// Opens the real editor scene and works it by tapping on captions and cells. Helpers run the world
// for a moment after each tap, so that the panels have taken it in and been drawn anew before the
// next step looks at them.
struct LevelEditor : Game {
    LevelEditor() {
        // Keeps the tests from opening anything outside the program. The hook is static, so the
        // destructor takes it back.
        Application::openUrl = [](const std::string&) {};
        Scenes::Load("Editor");
        editor = World::Find<VEditorEraseDialog>();
        World::Run(0.2);
    }
    ~LevelEditor() override { Application::openUrl = nullptr; }

    static void Press(const std::string& text) {
        TapOn(text);
        World::Run(0.1);
    }
    // Goes through the board's own conversion, so it still hits the cell after the board was
    // moved.
    void Touch(VCoordinate co) {
        Finger::Tap(editor->MapController().eraseMapBoard()->Coordinate2WordPos(co));
        World::Run(0.1);
    }
    // Taps on an entry of the menus above the board; a target on the right may have the same name.
    void Choose(const std::string& name) {
        // Controls within 400 units of the right edge are left out. Of several that match, the
        // last one found is taken.
        const float end = Screen::world.Max().x - 400;
        Ref<GuiControl> found;
        for (const Ref<GuiControl>& control : editor->gui->object->GetBelow<GuiControl>())
            if (control->caption && control->caption->text == name && control->object->WorldPosition().x < end)
                found = control;
        ASSERT_TRUE(found) << name;
        TapOn(found->object);
        World::Run(0.1);
    }
    // Chooses a layer or group first, as the entry for the element may not be shown before that.
    void Paint(const std::string& layerOrGroup, const std::string& element, std::initializer_list<VCoordinate> cells) {
        Choose(layerOrGroup);
        Choose(element);
        for (VCoordinate co : cells) Touch(co);
    }
    VElementName At(VCoordinate co, VElementLayer layer = VElementLayer::OBJECT) {
        const VEraseElement* element = editor->Map().GetElement(co, layer);
        return element ? element->name : NULL_;
    }
    // Runs frames until the condition holds or the time on the real clock is over. The condition
    // is tested before the first frame, so something that is true already costs no frame.
    bool Await(const Function<bool()>& condition, double atMostSeconds) {
        for (double end = Clock::realTime + atMostSeconds; !condition(); World::Frame())
            if (Clock::realTime > end) return false;
        return true;
    }
    // The controller exists before the level takes moves, so its presence alone is not enough.
    static bool IsPlaying() { return VEraseManager::eraseController && VEraseManager::eraseController->canOperate(); }
    std::string PathOf(const char* name) const { return dataFolder + "/" + name; }
    // As if these were all levels of the game. No other can be loaded from then on.
    void BeTheOnlyLevels(std::initializer_list<std::pair<const char*, std::string>> levels) {
        // The folder has to exist and be filled before the resources are pointed at it. Tests that
        // need a level of the demo load it before they call this.
        std::filesystem::create_directories(PathOf("Levels"));
        for (const auto& [name, text] : levels) Files::Write(PathOf("Levels/") + name, text);
        Resources::SetFolder(dataFolder);
    }

    Ref<VEditorEraseDialog> editor;
};
}  // namespace

TEST_F(LevelEditor, ADesignerMakesALevelTriesItAndLetsTheBotPlayIt) {
    std::filesystem::create_directories(dataFolder);
    // Makes the windows for saving and loading work in the folder of this test.
    Preferences.SetString("LEVEL_PATHS", dataFolder);
    Paint("沙地", "沙地2", {{5, 4}, {5, 5}, {4, 4}, {6, 4}});
    Paint("泡泡", "泡泡", {{2, 5}, {8, 5}});
    Paint("藤蔓", "藤蔓2", {{0, 4}, {10, 4}, {0, 5}, {10, 5}});
    // Leaves the layer chosen before and goes back to ordinary elements, whose groups are used
    // from here on.
    Choose("元素");
    Paint("格子", "挖空", {{0, 8}, {10, 8}, {0, 0}, {10, 0}});
    Paint("钻石", "钻石2", {{2, 2}, {8, 2}});
    Paint("其他", "游泳圈1", {{4, 6}, {6, 6}});
    Paint("石头", "石头2", {{3, 3}, {4, 3}, {6, 3}, {7, 3}});
    EXPECT_FALSE(editor->Map().IsInside({0, 8}));
    EXPECT_EQ(At({6, 3}), STONE_L2);
    EXPECT_EQ(At({5, 4}, VElementLayer::SAND), SAND_L2);
    EXPECT_EQ(At({8, 5}, VElementLayer::BUBBLE), BUBBLE);
    Shot("editor_level");

    Press("AI测试");
    Press("GO");
    // The limit is generous. The wait ends as soon as the bot has finished.
    ASSERT_TRUE(Await([this] { return !editor->Runs().botRuns.isRunning; }, 10));
    World::Run(0.1);
    EXPECT_EQ(editor->Runs().botRuns.collection.allBotTasks().Count(), 20);
    EXPECT_GT(editor->Runs().botRuns.collection.winCount(), 0);
    Shot("editor_bots");

    Press("试玩");
    ASSERT_TRUE(Await(&IsPlaying, 30));
    Shot("editor_play");
    // The test makes no moves after this press: the play has to come to its end and return to
    // editing without help.
    Press("手动");
    ASSERT_TRUE(Await([this] { return editor->Mode() == VEditorEraseDialog::EditorMode::Edit; }, 600));
    World::Run(0.2);
    EXPECT_FALSE(VEraseManager::eraseController);
    EXPECT_EQ(At({6, 3}), STONE_L2) << "a trial play changes nothing";
    // The bot may win or lose; what matters is that the outcome is told.
    EXPECT_TRUE(IsShown("试玩：过关了") || IsShown("试玩：没有过关"));

    Press("保存");
    Press("temp");
    // Four backspaces delete the suggested name "temp" before the new one is typed.
    Input::Type("\b\b\b\bmine");
    World::Run(0.1);
    Shot("editor_save");
    TapOn("保存");
    World::Run(0.1);
    ASSERT_TRUE(Files::Exists(PathOf("mine.json")));
    Press("新建");
    Shot("editor_tip");
    Press("OK");
    // The stone is gone from the new page, so finding it again below proves that it came from the
    // file.
    EXPECT_EQ(At({6, 3}), RANDOM);
    Press("加载");
    Press("mine.json");
    Press("打开");
    EXPECT_EQ(At({6, 3}), STONE_L2);
    EXPECT_TRUE(IsShown("mine.json"));
}

TEST_F(LevelEditor, ABadFileAndAFailedWriteLoseNothing) {
    Touch({3, 3});
    // The printed level serves as a snapshot of everything that is saved.
    const std::string before = editor->Save()->Print();
    // This is proper JSON, but its width is refused. The second name has no file at all, and both
    // must end in the same message.
    Files::Write(PathOf("bad.json"), "{\"width\": 900, \"height\": 9}");
    for (const char* name : {"bad.json", "missing.json"}) {
        EXPECT_FALSE(editor->LoadFile(PathOf(name)));
        World::Run(0.1);
        EXPECT_TRUE(IsShown(std::string("无法加载，这不是有效的关卡文件：") + name));
        Press("OK");
    }
    EXPECT_TRUE(Logged("bad.json"));
    EXPECT_EQ(editor->Save()->Print(), before);
    // A failed load must not make its file the one that is edited.
    EXPECT_EQ(editor->FileLabel(), "");

    // The path leads through bad.json, which is a file and not a folder, so writing must fail.
    const std::string unwritable = PathOf("bad.json/below.json");
    EXPECT_FALSE(editor->WriteFile(unwritable, *editor->Save()));
    EXPECT_TRUE(Logged("cannot write a file in"));
    World::Run(0.1);
    EXPECT_TRUE(IsShown("保存失败，无法写入：" + unwritable));
    Shot("editor_failed");

    // Proper JSON that is not a level. Writing refuses to replace it, while a file that holds a
    // level may be replaced.
    const std::string clip = R"({"open": {"scale": "0 1"}})";
    Files::Write(PathOf("clip.json"), clip);
    EXPECT_FALSE(editor->WriteFile(PathOf("clip.json"), *editor->Save()));
    EXPECT_EQ(Files::Read(PathOf("clip.json")), clip);
    EXPECT_TRUE(editor->WriteFile(PathOf("level.json"), *editor->Save()));
    EXPECT_TRUE(editor->WriteFile(PathOf("level.json"), *editor->Save())) << "a level is replaced";
}

TEST_F(LevelEditor, WhatIsWrongWithALevelIsToldBeforeItIsPlayed) {
    Paint("道具礼盒", "礼盒1", {{5, 5}});
    // With weights of zero nothing could ever be drawn from the gift box. Trying, saving and
    // saving a copy all have to stop at this message.
    for (auto& item : editor->settings.magicBoxDropConfig) item.weight = "0";
    for (const char* action : {"试玩", "保存", "另存为"}) {
        Press(action);
        EXPECT_TRUE(IsShown("神秘礼盒掉落权重配置不正确,全是0")) << action;
        Press("NO");
        EXPECT_FALSE(editor->IsWindowOpen());
    }
    EXPECT_EQ(editor->Mode(), VEditorEraseDialog::EditorMode::Edit);
}

TEST_F(LevelEditor, AnErrorOfATypedTextIsShownToTheDesigner) {
    std::string shown;
    // The addresses are appended, so a second call would show up as a longer text.
    Application::openUrl = loose([&shown](const std::string& url) { shown += url; });
    // The width is read as a number when it is confirmed, which fails here. Confirming twice shows
    // that the log is opened for the first error alone.
    editor->settings.mapWidth = "many";
    Press("确认");
    Press("确认");
    EXPECT_TRUE(Logged("gui.Pass"));
    EXPECT_EQ(shown, "file://" + PathOf("error.log")) << "once a run";
    EXPECT_NE(Files::Read(PathOf("error.log")), std::nullopt);
    // The error must not keep the panel from being drawn, or the designer could not correct the
    // text.
    EXPECT_TRUE(IsShown("试玩"));
    editor->settings.mapWidth = "11";
    Press("试玩");
    EXPECT_EQ(editor->Mode(), VEditorEraseDialog::EditorMode::Play);
}

TEST_F(LevelEditor, ANumberThatWasEmptiedIsToldAndCanBeTypedAnew) {
    // Empties the field and keeps the old number, to put it back for the second half of the test.
    const std::string limit = std::exchange(editor->settings.mapLimit, "");
    for (const char* action : {"试玩", "保存", "另存为"}) {
        Press(action);
        EXPECT_TRUE(IsShown("没有保存或试玩：有一个数字没有填，或者填错了")) << action;
        Press("NO");
    }
    editor->settings.mapLimit = limit;

    Press("AI测试");
    // A number that appears nowhere else, so that tapping on the caption hits this field.
    editor->Runs().botRuns.count = 777;
    World::Run(0.1);
    Press("777");
    // The field is left empty for a few frames. It must stay so and not fill itself with a number,
    // or 35 would be added to that.
    Input::Type("\b\b\b");
    World::Run(0.1);
    Input::Type("35");
    World::Run(0.1);
    EXPECT_EQ(editor->Runs().botRuns.count, 35);
}

TEST_F(LevelEditor, TouchesUnderTheMenusAndWhileAWindowIsOpenChangeNothing) {
    Choose("石头");
    const VCoordinate hidden{5, 8};
    const float menus = Screen::world.Max().y - 190;
    while (editor->MapController().eraseMapBoard()->Coordinate2WordPos(hidden).y < menus) editor->MoveBoard({0, 1});
    Touch(hidden);
    EXPECT_EQ(At(hidden), RANDOM);
    // The same cell is now clear of the menus, so the same touch paints it.
    editor->MoveBoard({0, -3});
    Choose("石头");  // that touch was one of the menus
    Touch(hidden);
    EXPECT_EQ(At(hidden), STONE_L1);
    // An open window must keep touches from the board, even on a cell far from it.
    editor->ShowTip("?");
    World::Run(0.1);
    Touch({0, 5});
    EXPECT_EQ(At({0, 5}), RANDOM);
}

TEST_F(LevelEditor, ATrialPlayHasTheBackgroundThatWasChosen) {
    Press("指定背景");
    for (const char* background : {"背景1", "背景2"}) {
        Press(background);
        Press("试玩");
        ASSERT_TRUE(Await(&IsPlaying, 30));
        Shot(std::string("editor_") + background);
        // The game names such a background by an @ and the file name, without the folder.
        const std::filesystem::path chosen = editor->settings.backgroundPath;
        EXPECT_EQ("@" + chosen.filename().string(), VEraseManager::BackgroundSprite());
        Press("返回");
    }
    EXPECT_EQ(editor->Mode(), VEditorEraseDialog::EditorMode::Edit);
}

TEST_F(LevelEditor, ATrialPlayCanBeLeftWhileItOpens) {
    // Leaves the trial at several moments of its opening, from the first frame to the thirtieth.
    // Each time the controller has to be gone, whatever was already under way.
    for (int frames : {1, 2, 5, 12, 30}) {
        editor->TryLevel();
        for (int i = 0; i < frames; ++i) World::Frame();
        Press("返回");
        EXPECT_FALSE(VEraseManager::eraseController) << frames;
        World::Run(0.5);  // nobody is as quick as to leave the next one at once
    }
    // After all these interrupted openings a play must still start in the usual way.
    Press("试玩");
    EXPECT_TRUE(Await(&IsPlaying, 30));
}

TEST_F(LevelEditor, AWonTrialPlayLeavesThePlayersSaveAloneWhenTheWindowCloses) {
    // The text written here is no real save, so anything the trial play stores in its place would
    // be noticed.
    const std::string save = VUserDataLogic::localFilePath() + VUserData::GetClientId();
    Files::Write(save, "the player's");
    Press("试玩");
    ASSERT_TRUE(Await(&IsPlaying, 30));
    LiveLevel::ReachGoal();
    // Quitting is announced in each frame until the play is over, so no moment is left out at
    // which a win could be stored. The count ends the loop if the play never closes.
    for (int frame = 0; VEraseManager::eraseController && frame < 6000; ++frame) {
        Application::quitting();  // the first time after the goal settles the win
        World::Frame();
    }
    EXPECT_FALSE(VEraseManager::eraseController);
    // Writes may still be pending, so they are finished before the file is compared.
    Files::Flush();
    EXPECT_EQ(Files::Read(save), "the player's");
}

TEST_F(LevelEditor, ASlidePaintsAllThatItPasses) {
    Choose("石头");
    auto board = editor->MapController().eraseMapBoard();
    // The slide is four cells long. Over 30 frames the finger is seen in each cell, but over 2 it
    // moves two cells per frame, and the cells between have to be painted as well.
    for (int frames : {30, 2}) {
        const int row = frames == 2 ? 3 : 2;
        const Vector2 from = board->Coordinate2WordPos({2, row});
        Finger(from).Slide(board->Coordinate2WordPos({6, row}) - Vector3(from), frames).Lift();
        for (int x = 2; x <= 6; ++x) EXPECT_EQ(At({x, row}), STONE_L1) << x << " in " << frames << " frames";
        EXPECT_EQ(At({7, row}), RANDOM);
    }
}

TEST_F(LevelEditor, EachToolChangesWhatItNames) {
    Choose("传送门");
    Touch({2, 2});
    // A wormhole without an exit is unfinished, so a second touch moves its entrance instead of
    // beginning another. That is why one wormhole is saved below.
    Touch({3, 2});  // moves the entrance
    Choose("终点");
    Touch({8, 6});
    auto wormHoles = editor->Save()->wormHole;
    ASSERT_EQ(wormHoles.Count(), 1);
    EXPECT_EQ(wormHoles[0].from, VCoordinate(3, 2));
    EXPECT_EQ(wormHoles[0].to, VCoordinate(8, 6));
    Press("1");
    Shot("editor_wormhole");
    Press("删除");
    // Touching either end should do: here it is the exit, and the entrance goes with it.
    Touch({8, 6});
    EXPECT_TRUE(editor->Save()->wormHole.empty());

    Choose("细墙");
    auto board = editor->MapController().eraseMapBoard();
    // The board counts from the centres of the cells, this helper from their corners. Half a cell
    // is taken off, so 4.5 is the centre of cell 4, and 4.1 is just right of its left line.
    auto touchAt = [&](float x, float y) {  // in cells
        Finger::Tap(board->Coordinate2WordPos(x - 0.5f, y - 0.5f));
        World::Run(0.1);
    };
    touchAt(4.1f, 3.5f);   // beside the line on the left of the cell
    // This point is close to an upright and a level line at once, so it is unclear which is meant,
    // and no wall is set. One wall in all is therefore expected.
    touchAt(6.1f, 3.05f);  // a corner
    EXPECT_EQ(std::ranges::count(editor->Save()->bambooVList, true), 1);
    EXPECT_EQ(std::ranges::count(editor->Save()->bambooHList, true), 0);

    Choose("纽扣");
    Touch({1, 1});
    Touch({2, 1});
    Choose("横向链接");
    Touch({1, 1});
    ASSERT_EQ(editor->Save()->buttonChainListDatas.Count(), 1);
    EXPECT_EQ(editor->Save()->buttonChainListDatas[0].connections.Count(), 1);
    Choose("横向删除");
    // The link was made from {1, 1} to its neighbour on the right, and is removed here by touching
    // that neighbour.
    Touch({2, 1});
    EXPECT_TRUE(editor->Save()->buttonChainListDatas[0].connections.empty());

    Choose("权重");
    Choose("绿");
    Touch({9, 4});
    // The choice of a colour decides which list of cells the touched cell is saved in.
    EXPECT_EQ(editor->Save()->itemBoosterConfig.special1Cells, List<VCoordinate>({{9, 4}}));
    Shot("editor_tools");
}

TEST_F(LevelEditor, AGeneratorIsSavedAndShownWithWhatItDrops) {
    Choose("其它");
    Press("掉落");
    Press("特殊");
    Touch({4, 8});
    Shot("editor_generator");
    // The special kind has its own drop configurations, and index 10 is the one used here.
    EXPECT_EQ(editor->Map().GetExtraInfo({4, 8})->dropIndex, 10);
    // An entry of weight 0 is not saved, so the next one becomes the first.
    editor->settings.dropConfigs[10].cfg[0].weight = "0";
    const auto data = editor->Save();
    EXPECT_EQ(data->creators[10].elements[0].k, "NORMAL_B");

    Press("循环");
    Press("+");  // what it drops there is not chosen yet
    // The marker on the board must cope with an entry whose element is still open, and not show
    // the picture for an unknown one.
    const auto marker = World::Find<VMatch3::VEraseSpecialCreatorView>();
    for (auto& picture : marker->object->GetBelow<SpriteRenderer>()) EXPECT_NE(picture->sprite, "m3_no_cell");
}

TEST_F(LevelEditor, NoLevelIsWrittenOverUnasked) {
    // The text of another level stands in the file under the suggested name, so it is easy to tell
    // whether it was overwritten.
    const std::string games = *Files::Read("content/Levels/level_7.json");
    Preferences.SetString("LEVEL_PATHS", dataFolder);
    Files::Write(PathOf("temp.json"), games);
    Press("保存");
    Press("覆盖");
    EXPECT_TRUE(IsShown("temp.json已经存在，确定要覆盖吗？"));
    Shot("editor_overwrite");
    Press("NO");
    EXPECT_EQ(Files::Read(PathOf("temp.json")), games);
    Press("覆盖");  // he is where he was, and may choose another name
    Press("OK");
    EXPECT_NE(Files::Read(PathOf("temp.json")), games);
    EXPECT_TRUE(IsShown("已保存"));
}

TEST_F(LevelEditor, ACopyIsWhatIsEditedFromThenOn) {
    // Loaded first, because the levels of the demo are out of reach after the next call.
    ASSERT_TRUE(editor->LoadFile("content/Levels/level_11.json"));
    BeTheOnlyLevels({});
    Press("另存为");
    Press("保存");
    EXPECT_EQ(editor->FileLabel(), "Level.json");
    Paint("石头", "石头1", {{4, 4}});
    // Gives the label time to notice the change: the star stands for unsaved work.
    World::Run(0.6);
    EXPECT_TRUE(IsShown("Level.json *"));
    Shot("editor_unsaved");
    const std::string before = *Files::Read(PathOf("Levels/Level.json"));
    // The copy is the current file now, so it is saved at once, without asking for a name.
    Press("保存");
    EXPECT_NE(Files::Read(PathOf("Levels/Level.json")), before);
    EXPECT_TRUE(IsShown("Level.json"));
}

TEST_F(LevelEditor, NothingUnsavedIsThrownAwayUnasked) {
    ASSERT_TRUE(editor->LoadFile("content/Levels/level_11.json"));
    // A level that was just loaded has nothing to lose, so closing is allowed and loading opens
    // its window without a question.
    EXPECT_TRUE(Host::mayClose());
    Press("加载");
    Press("取消");
    Paint("石头", "石头1", {{4, 4}});
    Press("加载");
    EXPECT_TRUE(IsShown("关卡还没有保存，确定要加载别的关卡吗？"));
    Press("NO");
    EXPECT_FALSE(editor->IsWindowOpen());
    EXPECT_EQ(At({4, 4}), STONE_L1);
    // Asking to close is refused for now and opens a question instead. NO leaves everything as it
    // is, so the next attempt must ask anew, and OK then quits.
    EXPECT_FALSE(Host::mayClose());
    World::Run(0.1);
    Press("NO");
    EXPECT_FALSE(Application::IsQuitting());
    EXPECT_FALSE(Host::mayClose());
    World::Run(0.1);
    Press("OK");
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(LevelEditor, WhatALevelLacksIsSaidBeforeItIsSaved) {
    // No moves, and below a target that is neither on the board nor dropped: two things that a
    // finished level may not have.
    const std::string limit = std::exchange(editor->settings.mapLimit, "0");
    Press("黄色");
    Press("气球");  // in its place, and none will come
    Press("保存");
    // The window for the name comes after the warning, and just if that is answered with OK.
    EXPECT_FALSE(IsShown("文件名"));
    Shot("editor_unfinished");
    Press("NO");
    EXPECT_FALSE(editor->IsWindowOpen());
    Press("保存");
    Press("OK");
    EXPECT_TRUE(IsShown("文件名")) << "unfinished work can be saved too";
}

TEST_F(LevelEditor, ACheckOfAllLevelsTellsOfEachThatIsWrong) {
    ASSERT_TRUE(editor->LoadFile("content/Levels/level_1.json"));
    const std::string good = *Files::Read("content/Levels/level_1.json");
    // One file is JSON without a level in it, one is not even JSON, and two are good. That makes
    // four checked and two wrong, and the first bad file must not end the check.
    BeTheOnlyLevels({{"a.json", "{}"}, {"b.json", "half a lev"}, {"c.json", good}, {"d.json", good}});
    editor->Runs().CheckAllLevels();
    World::Run(0.1);
    Press("OK");
    World::Run(0.5);
    EXPECT_TRUE(Logged("Level file"));
    EXPECT_TRUE(IsShown("检查了4个关卡，2个有问题"));
    EXPECT_TRUE(IsShown("a.json：这不是有效的关卡文件\nb.json：这不是有效的关卡文件"));
    Shot("editor_mistakes");
    Press("OK");
    // The check goes through other files, but must not replace the level in the editor.
    EXPECT_TRUE(IsShown("level_1.json")) << "the one that is edited still";
}

TEST_F(LevelEditor, ALevelThatWasSpoiltMeanwhileIsFoundByTheNextCheck) {
    ASSERT_TRUE(editor->LoadFile("content/Levels/level_1.json"));
    BeTheOnlyLevels({{"level_1.json", *Files::Read("content/Levels/level_1.json")}});
    // OK answers the question that comes before the check. The run after it gives the check time
    // to finish.
    auto check = [this] {
        editor->Runs().CheckAllLevels();
        World::Run(0.1);
        Press("OK");
        World::Run(0.2);
    };
    check();
    EXPECT_TRUE(IsShown("检查了1个关卡，没有发现问题"));
    Press("OK");
    editor->settings.mapLimit = "0";
    // The file changes on disk between two checks of the same run. The second has to read it again
    // instead of using what the first one loaded.
    ASSERT_TRUE(editor->WriteFile(PathOf("Levels/level_1.json"), *editor->Save()));
    check();
    EXPECT_TRUE(IsShown("level_1.json：步数是0"));
}

// Each column gets its new pieces at its top.
TEST_F(LevelEditor, ABoardOfAnotherSizeIsStillFed) {
    for (const auto& [width, height] : {std::pair(9, 6), {12, 8}, {11, 9}}) {
        editor->settings.mapWidth = std::to_string(width);
        editor->settings.mapHeight = std::to_string(height);
        Press("确认");
        // With a single area, its width has to follow that of the board.
        EXPECT_EQ(editor->settings.subAreaWidth, std::to_string(width));
        const auto data = editor->Save();
        // A board of 12 by 8 gets 12 generators, all in row 7. Positions left from the former size
        // would lie inside the board or beyond it.
        EXPECT_EQ(data->genPositions.Count(), width);
        for (auto& position : data->genPositions) EXPECT_EQ(position.y, height - 1);
    }
    Shot("editor_resized");
}

TEST_F(LevelEditor, TheBotsResultsBelongToTheirLevel) {
    Press("AI测试");
    editor->settings.mapLimit = "3";  // the results of lost plays are the longest
    Press("GO");
    ASSERT_TRUE(Await([this] { return !editor->Runs().botRuns.isRunning; }, 10));
    World::Run(0.1);
    Shot("editor_results");
    EXPECT_TRUE(IsShown("左移"));
    EXPECT_TRUE(IsShown("单元测试"));
    // The results were made with the former level, so loading another has to bring the collection
    // back to its initial state.
    ASSERT_TRUE(editor->LoadFile("content/Levels/level_11.json"));
    EXPECT_EQ(editor->Runs().botRuns.collection.state(), VBotTaskCollections::State::INIT);
}

TEST_F(LevelEditor, TheSizeIsConfirmedAndBounded) {
    editor->settings.mapWidth = "9";
    Press("确认");
    EXPECT_EQ(editor->Map().width, 9);
    editor->settings.mapWidth = "65";
    Press("确认");
    EXPECT_TRUE(editor->IsWindowOpen());
    EXPECT_EQ(editor->Map().width, 9);
    // The field still says 65, but what is saved is the size of the page and not the refused text.
    EXPECT_EQ(editor->Save()->width, 9);
    Press("OK");
}

TEST_F(LevelEditor, ALargeLevelIsPlayedAreaByArea) {
    // Two areas of 7 columns each. The added one is moved seven steps to the right, so it begins
    // at column 7, and {9, 3} lies in it.
    editor->settings.mapWidth = "14";
    editor->settings.subAreaWidth = "7";
    Press("确认");
    Press("添加");
    for (int i = 0; i < 7; ++i) Press("右");
    Choose("石头");
    Touch({9, 3});
    Shot("editor_areas");
    const auto data = editor->Save();
    EXPECT_EQ(data->subAreaWidth, 7);
    ASSERT_EQ(data->subAreas.Count(), 1);
    EXPECT_EQ(data->subAreas[0].basePoint, VCoordinate(7, 0));
    EXPECT_EQ(At({9, 3}), STONE_L1);
    Press("试玩");
    ASSERT_TRUE(Await(&IsPlaying, 30));
    Shot("editor_areas_play");
    Press("手动");
    EXPECT_TRUE(Await([this] { return editor->Mode() == VEditorEraseDialog::EditorMode::Edit; }, 600));
}

TEST_F(LevelEditor, VariantsOfAPageHaveTheirOwnPieces) {
    Press("难度(默认)");
    Press("+");
    Shot("editor_difficulty");
    // The first press on + makes two entries: the default and one variant.
    EXPECT_EQ(editor->Map().difficultyCfgs.Count(), 2);
    editor->MapController().ChangeDifficultyIndex(1);
    Press("确定");
    EXPECT_TRUE(IsShown("难度(1~MAX)"));
    EXPECT_EQ(editor->GetCurrentPlayCount(), 1);
    Paint("石头", "石头1", {{4, 4}});
    // At reads the page itself, which keeps its piece. The stone belongs to the chosen variant
    // alone and is saved with it.
    EXPECT_EQ(At({4, 4}), RANDOM);
    EXPECT_EQ(editor->Save()->difficultyConfig.back().elements.Count(), 1);

    Press("难度(1~MAX)");
    const auto controls = editor->gui->object->GetBelow<GuiControl>();
    // Several + buttons are shown now, and the first found belongs to the first entry. The new
    // variant goes in behind it, so the one with the stone moves from index 1 to 2, and the choice
    // has to move along.
    const auto add = std::ranges::find_if(controls, [](auto& c) { return c->caption && c->caption->text == "+"; });
    ASSERT_NE(add, controls.end());
    TapOn((*add)->object);  // after the first variant
    World::Run(0.1);
    Press("确定");
    EXPECT_EQ(editor->Map().difficultyCfgs.Count(), 3);
    EXPECT_EQ(editor->Map().difficultyCfgs.back().elements.Count(), 1);
    EXPECT_EQ(editor->MapController().difficultyIndex(), 2) << "the same variant is edited still";
}

TEST_F(LevelEditor, AllLevelsOfTheDemoAreGood) {
    editor->Runs().CheckAllLevels();
    World::Run(0.1);
    Press("OK");
    World::Run(1.5);
    Shot("editor_all_levels");
    // Counted from the resources, so the test also holds when levels are added.
    const size_t levels = Resources::Below("Levels").size();
    EXPECT_TRUE(IsShown(Format("检查了{0}个关卡，没有发现问题", levels)));
}

TEST_F(LevelEditor, TheBotReportsWhichPagesOfALevelItHasNotWon) {
    std::filesystem::create_directories(dataFolder);
    Preferences.SetString("LEVEL_PATHS", dataFolder);
    // Both files belong to level 1: the second is its second page. The bot has to play each of
    // them.
    Files::Write(PathOf("level_1.json"), *Files::Read("content/Levels/level_1.json"));
    Files::Write(PathOf("1_2.json"), *Files::Read("content/Levels/level_2.json"));
    auto& regression = editor->Runs().regression;
    // Tests level 1 alone and returns the text of the report. The callback tells that the run is
    // over, which has to happen within the half second.
    auto report = [&] {
        regression.currentLevel = regression.endLevel = 1;
        bool isOver = false;
        editor->Runs().TestLevels(loose([&isOver] { isOver = true; }));
        World::Run(0.5);
        EXPECT_TRUE(isOver);
        return Files::Read(PathOf("temp.json")).value_or("");
    };
    EXPECT_EQ(report(), "all pass");
    // Takes away so many moves that no page can be won, whatever the bot does.
    regression.addMoveCount = -1000;
    EXPECT_NE(report().find("fileName: 1_2 not pass"), std::string::npos);
}

TEST_F(LevelEditor, TheMovesOfTheUnitTestsDoWhatTheyShould) {
    Press("AI测试");
    Press("单元测试");
    // Without this a run of no tests at all could pass.
    EXPECT_GT(editor->Runs().unitTests.count, 0);
    EXPECT_EQ(editor->Runs().unitTests.failed, "全部通过");
    Shot("editor_unit");
}

TEST_F(LevelEditor, AGeneratorsCycleDropsWhatIsChosen) {
    Press("掉落");
    Press("循环");
    Press("选择元素");
    Press("石头1");
    Press("+");
    // The first entry shows its element by now, so this caption belongs to the entry just added.
    Press("选择元素");
    Shot("editor_cycle");
    Press("横消");
    // The settings hold the names shown to the designer, while the saved level holds those of the
    // elements.
    EXPECT_EQ(editor->settings.dropConfigs[0].cycleDrop, List<std::string>({"石头1", "横消"}));
    EXPECT_EQ(editor->Save()->creators[0].cycleElements, List<std::string>({"STONE_L1", "LINE_H"}));
}

TEST_F(LevelEditor, EveryPanelAndEveryMenuOpens) {
    ASSERT_TRUE(editor->LoadFile("content/Levels/level_11.json"));
    World::Run(0.2);
    Shot("editor_demo");
    Press("确认");
    EXPECT_FALSE(editor->IsWindowOpen());
    for (const char* panel : {"掉落", "机制", "AI测试", "基础"}) {
        Press(panel);
        Shot(std::string("editor_") + panel);
    }
    Press("游戏道具");
    Shot("editor_boosters");
    Press("掉落");
    for (const char* panel : {"限量", "神秘礼盒"}) {
        Press(panel);
        Shot(std::string("editor_") + panel);
    }
    Press("基础");
    // The names come from the menus themselves, so new entries are opened here too.
    for (const std::string& layer : editor->ToolMenu().layerMenu.names) {
        Choose(layer);
        Shot("editor_layer_" + layer);
    }
    Choose("元素");
    for (const std::string& group : editor->ToolMenu().groupMenu.names) {
        Choose(group);
        Shot("editor_group_" + group);
    }
}

TEST_F(LiveLevel, AFileOfTheEditorIsPlayedAndWonInTheGame) {
    const std::string file = dataFolder + "/level_1.json";
    {
        Ref<Rect> area = SceneObject::Make("area")->Add<Rect>();
        area->size = {1160, 940};
        VEditorEraseMapController controller(area);
        controller.FillDefaultMap();
        controller.SetElement({5, 4}, STONE_L2);
        controller.SetElement({0, 0}, NULL_);
        // The file begins with the mark for UTF-8 that some text editors write. Reading has to
        // skip it.
        Files::Write(file, "\xEF\xBB\xBF" + VEditorLevelSettings().Save(controller)->Print());
        // The board is an object of the scene and does not go with the controller. It is destroyed
        // by hand, so that the game starts without it.
        Destroy(controller.eraseMapBoard()->object);
    }
    Enter(1, {VEraseMapData::Read(Files::Read(file).value(), file)});
    EXPECT_EQ(Controller()->eraseMap()->GetElement({5, 4}, VElementLayer::OBJECT)->name, STONE_L2);
    EXPECT_FALSE(Controller()->eraseMap()->IsInside({0, 0}));
    // A move is made by hand before the win, to show that the board made by the editor can really
    // be played.
    EXPECT_TRUE(MakeMove());
    Win();
    Leave();
}
