// The level editor: a scene of its own in which designers build a page, play it, and let the bots play it.
//
// It edits or it plays. While it edits, its panels and touches of the board change the page through the map controller;
// what is not on the board stands in `settings`. A trial play is an ordinary level with an ordinary display, which
// never touches a player's save.
#pragma once
#include "engine/ui/Gui.h"
#include "game/editor/FileChooser.h"
#include "game/editor/VEditorDifficultyConfigWindow.h"
#include "game/editor/VEditorEraseMapController.h"
#include "game/editor/VEditorLevelSettings.h"
#include "game/editor/VEditorPlaySettings.h"
#include "game/editor/VEditorRuns.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VGameDialogBase.h"

namespace VMatch3Editor {
class VEditorSidePanels;
class VEditorToolMenu;

class VEditorEraseDialog : public VGameDialogBase {
public:
    MEMBER_ENUM(EditorMode, Edit, Play)
    using MapData = Shared<VEraseMapData>;

    VEditorEraseDialog();
    ~VEditorEraseDialog() override;

    NODE(Rect, mapArea);  // the board is fitted into it
    NODE(Gui, gui);
    NODE(SceneObject, desk);  // below the board, in place of a level's background

    VEditorLevelSettings settings;
    VEditorPlaySettings playSettings;
    VEditorEraseMapController& MapController() { return *_mapController; }
    VEditorEraseMap& Map() { return _mapController->GetMap(); }
    VEditorToolMenu& ToolMenu() { return *_toolMenu; }
    const VEditorSidePanels& SidePanels() const { return *_sidePanels; }
    EditorMode Mode() const { return _mode; }
    void SetMode(EditorMode mode);

    // ---- the level ----
    MapData Save() { return settings.Save(*_mapController); }  // as a record; writes nothing
    void Load(const VEraseMapData& data);
    void Clear();            // resets what stands beside the board
    MapData CheckedLevel();  // none when something is wrong with it, which the prompt tells
    void SetMapSize();       // as it was typed
    void MoveBoard(VCoordinate by);

    // ---- its file ----
    static std::string TEMP_MAP();  // for levels that nobody has saved; nothing uses it yet
    static std::string DefaultLevelFolder();
    static std::string LevelFolder();                          // the last one that was used
    const std::string& FileName() const { return _fileName; }  // none for a new level
    const std::string& FileLabel() const;                      // the file that is being checked, else FileName
    bool HasUnsavedWork();
    bool IsMarkedUnsaved() const { return _isMarkedUnsaved; }  // HasUnsavedWork as it was a moment ago
    void NewLevel();
    void OpenLevel();  // asks for the file; saving may do so too
    void SaveLevel();
    void SaveLevelAs();
    bool LoadFile(const std::string& path);  // false when it cannot be used: then nothing has changed
    bool WriteFile(const std::string& path, const VEraseMapData& data);

    // ---- playing ----
    void TryLevel();  // when nothing is wrong with it; a note tells how it has ended
    void PlayGame(const MapData& data, const List<ReplaceBooster>& usedItems);
    void ReturnEdit();
    void AIMove();
    int GetCurrentPlayCount();  // of the variant that is edited

    // ---- many plays, many files ----
    VEditorRuns& Runs() const { return *_runs; }
    const std::string& UnitTestFolder();
    void ChooseUnitTestFolder();

    const std::string& Note() const { return _note; }  // what has just been done, for some seconds

    // ---- windows; while one is open, nothing else can be used ----
    void ShowTip(const std::string& tip, Function<void(bool)> callback = {}, const std::string& details = {});
    void OpenDifficultyWindow() { _difficultyWindow.Open(*_mapController); }
    bool IsWindowOpen() const { return _tip || _difficultyWindow.HasWindow() || _fileChooser.IsOpen(); }

private:
    ON(GameEvents::EraseAction, e);
    ON(GameEvents::EraseWaitForInput);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::EraseTryContinueGame, e) { e.callback(false); }

    void Start() override;
    void Frame() override;
    void Removed() override;
    void StartServices();
    void OnGUI();
    void EditUI();
    void PlayBar();
    void DrawTimeScaleButton();
    void DrawTip();
    static void HandleException(const std::string& message, const std::string& call);
    static inline bool _hasShownErrors = false;  // once is enough: the file tells the latest

    void ShowNote(const std::string& note);
    std::string Written();  // as its file would be; empty when a number in it cannot be read
    void CountAsSaved();
    void MarkUnsaved();
    // AskIf... goes on at once when there is nothing to ask, else when the answer is yes.
    void AskIfWorkWouldBeLost(const std::string& question, Function<void()> goOn);
    void AskIfUnfinished(const MapData& data, Function<void()> save);
    bool MayCloseOrAsk();
    void RememberFile(const std::string& path);
    void AskWhereToSave(const std::string& folder, const std::string& name, const MapData& data);
    void SaveTo(const std::string& path, const MapData& data);
    bool SaveCheck(const VEraseMapData& data);

    struct Tip {
        std::string text, details;
        Function<void(bool)> callback;
    };

    EditorMode _mode = EditorMode::Edit;
    Own<VUserData> _userData;  // blank, and never written: the display of a level asks it
    Own<VEditorEraseMapController> _mapController;
    std::unique_ptr<VEditorToolMenu> _toolMenu;
    std::unique_ptr<VEditorSidePanels> _sidePanels;
    Ref<VEditorRuns> _runs;
    VCoordinate _mapOffset;

    std::string _fileName, _filePath;
    std::string _savedText;  // the level as it was saved or loaded last
    bool _isMarkedUnsaved = false;
    std::string _note;
    RoutineHandle _noteEnds;

    bool _autoPlay = false;
    std::string _txtTimeScale = "0.5";
    VBotAI _ai;

    std::optional<Tip> _tip;
    VEditorDifficultyConfigWindow _difficultyWindow;
    FileChooser _fileChooser;
};
}  // namespace VMatch3Editor
