/*
 * Runs the long jobs of the editor: bot plays of the edited level, a regression run over level
 * files, a check of all files, and the unit tests. The first three are routines that give way to
 * the next frame after each play or file, while the unit tests run straight through. Results end
 * up in the collection of the bot runs, in a report file, in a tip or in the counters of the unit
 * tests. Plays and checks share readLevel, and reach dialog and settings through the editor on the
 * same object.
 */
#include "game/editor/VEditorRuns.h"

#include <filesystem>

#include "engine/io/Files.h"
#include "game/editor/VEditorCheckUtils.h"
#include "game/editor/VEditorEraseDialog.h"
#include "game/match3/bots/VUnitTest.h"

namespace fs = std::filesystem;

namespace VMatch3Editor {
// Ends in .json like the levels, so CheckAllLevel has to leave it out by name.
static constexpr const char* REPORT = "temp.json";

// Gives null when the file cannot be read; each caller tests for that and decides whether it is an
// error.
static Shared<VEraseMapData> readLevel(const std::string& path) {
    const auto text = Files::Read(path);
    return text ? VEraseMapData::Read(*text, path) : nullptr;
}

VEditorEraseDialog& VEditorRuns::Editor() const { return *object->Get<VEditorEraseDialog>(); }

// ---- the bot plays the level that is edited ----
void VEditorRuns::RunAiSim(const MapData& mapData, const List<ReplaceBooster>& boosters) {
    if (botRuns.count < 1) return;
    botRuns.isRunning = true;
    // The handle is kept so that CancelAiSim can stop the run between two plays.
    _aiRoutine = StartRoutine(AIProcess(botRuns.count, mapData, boosters));
}

// A stopped routine does not reach its own last lines, so the flag is reset here. The plays made
// so far are dropped.
void VEditorRuns::CancelAiSim() {
    _aiRoutine.Stop();
    botRuns.isRunning = false;
    botRuns.collection.Clear();
}

// The parameters are taken by value because the routine lives on over many frames, when references
// to the caller's variables may no longer hold.
Routine VEditorRuns::AIProcess(int count, MapData mapData, List<ReplaceBooster> boosters) {
    constexpr int plenty = 1000;
    if (botRuns.isCountingMoves) {
        // So high a limit lets a play go on long past the usual end, so that the moves it needs
        // can be counted. MapData is a shared pointer, so this sets the limit in the very level
        // that was handed over.
        mapData->limit = plenty;
        botRuns.collection.BeginRunMove(count, mapData);
    } else {
        botRuns.collection.Begin(count, mapData);
    }
    auto extraData = Shared<VEraseMapExtraData>::Make(mapData);
    // Read once for the whole run: switches changed meanwhile count from the next run on.
    Editor().playSettings.ABTestLogic(*extraData);
    int lostInARow = 0;  // as a player tries again until he wins
    for (int i = 0; i < count; ++i) {
        // For the whole difficulty, two losses and then a win are played with counts 1, 2 and 3,
        // and the next play starts at 1 again. Otherwise the count is asked of the editor before
        // each play.
        extraData->SetPlayCount(botRuns.isWholeDifficulty ? lostInARow + 1 : Editor().GetCurrentPlayCount());
        auto task = Shared<VBotTask>::Make(mapData, extraData, boosters, botRuns.aiLevel, botRuns.isCountingMoves);
        task->Run();
        lostInARow = task->isSuccess ? 0 : lostInARow + 1;
        botRuns.collection.AddTask(task);
        co_await NextFrame();
    }
    botRuns.collection.Finish();
    botRuns.isRunning = false;
}

// ---- the bot plays all levels ----
void VEditorRuns::TestLevels(Callback<> callback) { StartRoutine(RunLevel(std::move(callback))); }

// Files are called "7.json" or "level_7.json"; further pages of the level "7_1", "7_2".
static std::string findLevel(const std::string& folder, const std::string& name) {
    // The plain name is tried first, so "7.json" is taken even if "level_7.json" exists too.
    for (const char* start : {"", "level_"})
        if (const fs::path path = fs::path(folder) / (start + name + ".json"); Files::Exists(path.string()))
            return path.string();
    // An empty path is no error: RunLevel goes on with the next page, as numbers may be missing
    // and many levels have one page.
    return {};
}

Routine VEditorRuns::RunLevel(Callback<> callback) {
    constexpr int strongestAi = 5;
    const std::string folder = VEditorEraseDialog::LevelFolder();
    std::string report;
    for (int level = regression.currentLevel; level <= regression.endLevel; ++level) {
        regression.currentLevel = level;
        for (const char* page : {"", "_1", "_2"}) {
            const std::string name = std::to_string(level) + page;
            const std::string path = findLevel(folder, name);
            if (path.empty()) continue;
            const MapData data = readLevel(path);
            if (!data) throw Error(path + " is no level file");
            // Levels against time are passed over and do not appear in the report, as this run
            // counts moves.
            if (data->mode == VMapMode::TIME) continue;
            // Changes only the data just read, not the file.
            data->limit += regression.addMoveCount;
            // Played without boosters and without extra data; the last argument counts moves, as
            // in AIProcess.
            VBotTask task(data, nullptr, {}, strongestAi, true);
            task.Run();
            if (!task.isSuccess)
                report +=
                    Format("fileName: {0} not pass score{1} shuffCount{2}\n", name, task.score(), task.shuffCount());
            co_await NextFrame();
        }
    }
    const std::string reportFile = (fs::path(folder) / REPORT).string();
    // Written even if nothing failed, so that the report of an earlier run does not remain.
    if (!Files::Write(reportFile, report.empty() ? "all pass" : report))
        Editor().ShowTip("保存失败，无法写入：" + reportFile);
    // Called also when the report could not be written, since the run is over either way.
    callback();
}

// ---- all levels are checked ----
// The question is more careful than it need be: the level that is edited stays as it is.
void VEditorRuns::CheckAllLevels() {
    Editor().ShowTip("检查所有关卡会导致当前关卡未保存的数据丢失，确定要继续吗？", [this](bool isSure) {
        // The name of the checked file doubles as the sign that a check is running, so a second
        // one does not start beside it.
        if (isSure && _checkedFile.empty()) StartRoutine(CheckAllLevel());
    });
}

Routine VEditorRuns::CheckAllLevel() {
    // What is wrong with the level that is edited comes first, and is all that is told.
    if (!Editor().FileName().empty() && !Editor().CheckedLevel()) co_return;
    const std::string folder = VEditorEraseDialog::DefaultLevelFolder();
    List<std::string> mistakes;
    int count = 0;
    for (const std::string& name : Files::List(folder)) {
        if (!name.ends_with(".json") || name == REPORT) continue;
        _checkedFile = name;
        Log::Info("checking " + name);
        ++count;
        // Stands as the result if MistakeIn breaks off inside the guard, so that one bad file is
        // listed and the others are still checked.
        std::string mistake = "无法检查";
        engine::guard("CheckAllLevel", [&] { mistake = MistakeIn((fs::path(folder) / name).string()); }, &Type().name);
        if (!mistake.empty()) mistakes.push_back(name + "：" + mistake);
        co_await NextFrame();
    }
    // Allows the next check to start.
    _checkedFile = "";
    if (mistakes.empty())
        Editor().ShowTip(Format("检查了{0}个关卡，没有发现问题", count));
    else
        Editor().ShowTip(Format("检查了{0}个关卡，{1}个有问题", count, mistakes.Count()), {}, Join(mistakes, "\n"));
}

std::string VEditorRuns::MistakeIn(const std::string& path) {
    const MapData data = readLevel(path);
    if (!data) return "这不是有效的关卡文件";
    std::string mistake;
    // If several mistakes are reported, the last one stays.
    VEditorCheckUtils::SaveCheck(*data, [&mistake](const std::string& found) { mistake = found; });
    // Unfinished parts are looked for only when there is no real mistake.
    return mistake.empty() ? Join(VEditorCheckUtils::Unfinished(*data), "，") : mistake;
}

// ---- unit tests of the rules ----
void VEditorRuns::UnitTest(const std::string& path) {
    // With the error code, a path that cannot be examined counts as no directory instead of
    // throwing.
    if (std::error_code error; !fs::is_directory(path, error)) return Editor().ShowTip("目录不存在");
    List<std::string> files;
    for (const std::string& name : Files::List(path))
        if (name.ends_with(".unit")) files.push_back((fs::path(path) / name).string());
    unitTests.count = files.Count();
    unitTests.passed = 0;
    unitTests.failed = "";
    for (const std::string& file : files) {
        const VUnitTestData test = VUnitTestData::Read(Files::Read(file).value_or(""));
        // The level is looked up in the folder of the tests.
        const MapData data = readLevel((fs::path(path) / test.levelName).string());
        if (!data) throw Error(file + ": there is no level " + test.levelName);
        if (VUnitRunner(data, test).Run())
            ++unitTests.passed;
        else
            unitTests.failed += test.levelName + "\n";
    }
    if (unitTests.passed >= unitTests.count) unitTests.failed = "全部通过";
}
}  // namespace VMatch3Editor
