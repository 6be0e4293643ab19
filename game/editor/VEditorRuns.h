// What takes many plays or many files: one of them a frame, so that the editor can still be used. It stands beside the
// editor, on the same object.
#pragma once
#include "engine/scene/SceneObject.h"
#include "game/editor/VBotTaskCollections.h"

namespace VMatch3Editor {
class VEditorEraseDialog;

class VEditorRuns : public Component {
public:
    using MapData = Shared<VEraseMapData>;

    // ---- plays of the bots ----
    struct BotRuns {
        bool isCountingMoves = false;    // else how often it wins
        bool isWholeDifficulty = false;  // else the variant that is edited
        int count = 20;
        int aiLevel = 5;  // the strongest
        bool isRunning = false;
        VBotTaskCollections collection;
    } botRuns;
    void RunAiSim(const MapData& mapData, const List<ReplaceBooster>& boosters);
    void CancelAiSim();

    // ---- checks of many levels ----
    // Which levels the regression run plays, with how many moves more.
    struct LevelRange {
        int currentLevel = 1;  // moves on with the run, so that the next one begins where this has ended
        int endLevel = 50;
        int addMoveCount = 100;
    } regression;
    void TestLevels(Callback<> callback);  // the bot plays them all; what it cannot win stands in "temp.json"
    void CheckAllLevels();
    const std::string& CheckedFile() const { return _checkedFile; }  // empty when no check runs

    struct UnitTests {
        std::string path;
        int count = 0, passed = 0;
        std::string failed;  // the levels of the tests that have failed, or a word that all have passed
    } unitTests;
    void UnitTest(const std::string& path);  // all tests of a folder in one frame, since they are short

private:
    VEditorEraseDialog& Editor() const;
    Routine AIProcess(int count, MapData mapData, List<ReplaceBooster> boosters);
    Routine RunLevel(Callback<> callback);
    Routine CheckAllLevel();
    static std::string MistakeIn(const std::string& path);  // none: nothing is wrong with that level

    RoutineHandle _aiRoutine;
    std::string _checkedFile;
};
}  // namespace VMatch3Editor
