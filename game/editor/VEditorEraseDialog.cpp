// The editor's start, its two modes, and its windows.
#include "game/editor/VEditorEraseDialog.h"

#include "engine/core/Caught.h"
#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/view/Screen.h"
#include "game/editor/VEditorEraseMapBoard.h"
#include "game/editor/VEditorSidePanels.h"
#include "game/editor/VEditorToolMenu.h"
#include "game/level/VEraseLogic.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameSettings.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/audio/VAudioLogic.h"
#include "game/ui/audio/VAudioManager.h"

// Instantiate builds this dialog from the scene's stored content, so the class and the scene
// registered below belong together.
TYPE_NAME(VMatch3Editor::VEditorEraseDialog, "VMatch3Editor::VEditorEraseDialog");

// A static initialiser does the registration while the program's globals are set up, before any
// code can ask for the scene by name. The bool has no use of its own; it only gives the lambda a
// reason to run. The dialog itself is created later, when the scene is opened.
static const bool editorScene = [] {
    Scenes::Define("Editor", [] { Instantiate<VMatch3Editor::VEditorEraseDialog>("Scenes/Editor"); });
    return true;
}();

namespace VMatch3Editor {
// Both are defined here and not in the header because the header only declares VEditorToolMenu and
// VEditorSidePanels. The unique_ptr members need the complete types to destroy them.
VEditorEraseDialog::VEditorEraseDialog() = default;
VEditorEraseDialog::~VEditorEraseDialog() = default;

// ---- start and end ----
void VEditorEraseDialog::Start() {
    // The order matters: the services come first, and CountAsSaved needs the map controller and a
    // filled map, because it prints the whole level to get the text that later changes are
    // compared with.
    StartServices();
    _runs = object->Add<VEditorRuns>();
    _toolMenu = std::make_unique<VEditorToolMenu>(*this);
    _sidePanels = std::make_unique<VEditorSidePanels>(*this);
    _mapController = Own<VEditorEraseMapController>::Make(mapArea);
    _mapController->FillDefaultMap();
    _mapController->UpdateSubArea();
    CountAsSaved();
    constexpr double moment = 0.5;  // to write a level takes longer than a frame should
    Repeat(moment, [this] {
        // The mark stands still during a trial play, since the level cannot be edited then and
        // printing it would only cost frames.
        if (_mode == EditorMode::Edit) MarkUnsaved();
    });
    // These two hooks are global and outlive the scene. The second holds this dialog, so Removed
    // has to clear them.
    engine::onCaught = &HandleException;
    Host::mayClose = [this] { return MayCloseOrAsk(); };
}

// Of all that the game starts, only what a level on screen needs: nobody logs in, and nothing is saved.
void VEditorEraseDialog::StartServices() {
    VEraseManager::MarkEditor();
    Application::targetFrameRate = 60;
    VTableManager::LoadTables("Tables/0", 0);
    VLocalizationManager::Instance()->Init();
    VGameSettings::Instance()->Init();
    _userData = Own<VUserData>::Make();
    // This comes before BecomeCurrent, so the blank record is already kept from disk when other
    // code can first reach it.
    VUserDataLogic::KeepFromDisk(*_userData);  // a won trial play is settled as any other when the window closes
    _userData->BecomeCurrent();
    SceneObject::Make("VAudioLogic")->Add<VAudioLogic>();
    SceneObject::Make("VEraseLogic")->Add<VEraseLogic>();
}

void VEditorEraseDialog::Removed() {
    engine::onCaught = nullptr;
    Host::mayClose = nullptr;
    VEraseManager::isEditor = false;
}

// The log is written anew for each exception and so holds the latest one. exchange returns the old
// flag: the first call gets false and opens the file, and later calls get true and only write.
void VEditorEraseDialog::HandleException(const std::string& message, const std::string& call) {
    const std::string file = Files::DataFolder() + "/error.log";
    Files::Write(file, message + "\n" + call);
    if (!std::exchange(_hasShownErrors, true)) Application::openUrl("file://" + file);
}

// ---- modes ----
void VEditorEraseDialog::SetMode(EditorMode mode) {
    _mode = mode;
    _mapController->eraseMapBoard()->object->SetActive(mode == EditorMode::Edit);
    desk->SetActive(mode == EditorMode::Edit);
}

void VEditorEraseDialog::TryLevel() {
    // A null level means that the prompt with the reason is already up, so the editor just stays
    // in edit mode.
    const MapData data = CheckedLevel();
    if (!data) return;
    const List<ReplaceBooster> usedItems = playSettings.GetUsedItems();
    SetMode(EditorMode::Play);
    PlayGame(data, usedItems);
}

void VEditorEraseDialog::PlayGame(const MapData& data, const List<ReplaceBooster>& usedItems) {
    VUIManager::ClearDialogs();
    VAudioManager::Instance()->PreloadAudio(WhereAudioPlay::Game);
    VEraseManager::CurrentMatchBackground = data->backgroundPath;
    auto extraData = Shared<VEraseMapExtraData>::Make(data);
    // The trial pretends to be the play at which the edited variant begins. With variants counting
    // from 0, 3 and 6 and the second one selected, it runs as play 3. The count has to be in
    // extraData before the start event carries it to the game.
    extraData->SetPlayCount(GetCurrentPlayCount());
    playSettings.ABTestLogic(*extraData);
    constexpr int noLevelOfTheGame = 0;
    Send(GameEvents::EraseStartGame::CreateEditor(noLevelOfTheGame, data, usedItems, extraData));
}

// Ends the play but leaves the mode alone; both callers in this class switch to Edit first.
void VEditorEraseDialog::ReturnEdit() {
    VUIManager::ClearDialogs();
    VAudioManager::Instance()->StopAudios();
    Send<GameEvents::EraseEndGame>();
}

// A level without variants counts as play 0. Otherwise difficultyIndex must be a valid index into
// the list, as it is used unchecked.
int VEditorEraseDialog::GetCurrentPlayCount() {
    const auto& variants = Map().difficultyCfgs;
    return variants.empty() ? 0 : variants[_mapController->difficultyIndex()].count;
}

void VEditorEraseDialog::On(GameEvents::EraseGameFinish& e) {
    ShowNote(e.success ? "试玩：过关了" : "试玩：没有过关");
    SetMode(EditorMode::Edit);
    ReturnEdit();
}

// This keeps automatic play going: a bot move lets the board run, the board reports that it waits
// again, and that brings the next move. Switching _autoPlay off ends the chain at the next report.
void VEditorEraseDialog::On(GameEvents::EraseWaitForInput&) {
    if (_autoPlay) Delay(0, [this] { AIMove(); });  // the board has not heard yet that it waits
}

void VEditorEraseDialog::On(GameEvents::EraseAction& e) {
    // A trial play sends the same events for its own board, so they count as edits only in edit
    // mode. Windows are tested here as well because touches of the board do not pass through
    // gui->enabled.
    const bool isEdit = e.eventType == VEraseActionType::TAP || e.eventType == VEraseActionType::SLIDE;
    if (isEdit && _mode == EditorMode::Edit && !IsWindowOpen()) _toolMenu->OnTouch(e.coordinate);
}

void VEditorEraseDialog::AIMove() {
    const Ref<VEraseMapController>& play = VEraseManager::eraseController;
    // The call may come a moment after the event or straight from the button, so the play may be
    // gone or busy by now. Then nothing happens, and the next wait event tries again.
    if (!play || !play->isWaitingForInput()) return;
    // Level and board are handed over afresh for each move, so a changed bot level counts from the
    // next move on.
    _ai.SetAiLevel(_runs->botRuns.aiLevel);
    _ai.Init(*play->eraseFlow());
    const auto move = _ai.GetMove();
    if (!move) return;
    // A swap is played as a drag from its first cell towards the second, the way a player would do
    // it; other moves become a double tap.
    if (move->type == VBotAI::AIMoveType::SWAP)
        play->DragElement(move->coFrom, VCoordinate::MakeDirection(move->coFrom, move->coTo));
    else
        play->DoubleTapElement(move->coFrom);
}

// ---- the level ----
void VEditorEraseDialog::Load(const VEraseMapData& data) {
    Clear();
    settings.Load(data, *_mapController);
}

// The cells stay as they are. Load and NewLevel call this first and then bring in the new board
// themselves.
void VEditorEraseDialog::Clear() {
    _runs->CancelAiSim();  // its results are those of the level that goes
    settings.Clear();
    playSettings.InitBooster();
    _autoPlay = false;
    _mapOffset = {};
    _toolMenu->Clear();
    _sidePanels->Clear();
    _mapController->UpdateSubArea();
}

void VEditorEraseDialog::SetMapSize() {
    const int width = ParseInt(settings.mapWidth);
    const int height = ParseInt(settings.mapHeight);
    const int subAreaWidth = ParseInt(settings.subAreaWidth);
    const int subAreaHeight = ParseInt(settings.subAreaHeight);
    if (!VEditorEraseMap::IsPossibleSize(width, height) ||
        !VEditorEraseMap::IsPossibleSize(subAreaWidth, subAreaHeight))
        return ShowTip(Format("宽和高必须在1到{0}之间", BoardSummary::MaxSide));
    _mapOffset = {};
    const VEditorEraseMap& before = Map();
    // An area that was the whole board stays so.
    const bool isWhole = !before.HasSubArea() && subAreaWidth == before.width && subAreaHeight == before.height;
    const int areaWidth = isWhole ? width : std::min(subAreaWidth, width);
    const int areaHeight = isWhole ? height : std::min(subAreaHeight, height);
    // The fields show the size that was really applied, which may be smaller than the typed one.
    settings.subAreaWidth = std::to_string(areaWidth);
    settings.subAreaHeight = std::to_string(areaHeight);
    _mapController->SetSubAreaSize(areaWidth, areaHeight);
    _mapController->SetMapSize(width, height);
    settings.ShowWormHoles(*_mapController);
    _mapController->UpdateOffset(_mapOffset);
}

void VEditorEraseDialog::MoveBoard(VCoordinate by) {
    _mapOffset = _mapOffset + by;
    _mapController->UpdateOffset(_mapOffset);
}

// ---- what is drawn ----
void VEditorEraseDialog::Frame() {
    // Until Start has made the controller there is nothing that the panels could show.
    if (_mapController) gui->Pass([this] { OnGUI(); });
}

void VEditorEraseDialog::OnGUI() {
    // An open window greys out everything below it. Input is switched on again before the windows
    // are drawn, or they could not be used either.
    gui->enabled = !IsWindowOpen();
    if (_mode == EditorMode::Play)
        PlayBar();
    else
        EditUI();
    gui->enabled = true;
    if (_difficultyWindow.HasWindow()) _difficultyWindow.RenderWindow(*gui, *_mapController);
    if (_fileChooser.IsOpen()) _fileChooser.Draw(*gui);
    if (_tip) DrawTip();
}

void VEditorEraseDialog::EditUI() {
    constexpr float gap = 40;
    const float panelsLeft = Screen::width - VEditorSidePanels::WIDTH;
    gui->Area({0, 0, panelsLeft - gap, Screen::height}, [this] { _toolMenu->Draw(); });
    gui->Area({panelsLeft, 0, VEditorSidePanels::WIDTH, Screen::height}, [this] { _sidePanels->Draw(); });
}

// In the corner that a level's display leaves free.
void VEditorEraseDialog::PlayBar() {
    constexpr float width = 440, height = 156;
    gui->Area({0, Screen::height - height, width, height}, [this] {
        gui->Panel([this] {
            // The click is only noted here and acted on after the last row, so the bar is drawn to
            // its end before the play is torn down.
            bool isReturning = false;
            gui->Row([&] {
                isReturning = gui->Button("返回", {.grow = true});
                if (!gui->Button(_autoPlay ? "自动" : "手动", {.grow = true})) return;
                _autoPlay = !_autoPlay;
                // The board may be waiting already, and then no new event would come to set off
                // the first move.
                if (_autoPlay) AIMove();
            });
            gui->Row([this] { DrawTimeScaleButton(); });
            gui->Row([this] {
                // This and the rocket count below are the game's own static values. They keep
                // their setting after the trial ends and apply to the next one.
                bool& isFull = VStableUtil::debugEnergyItem;
                if (gui->Button(isFull ? "能量道具测试" : "能量道具正常", {.grow = true})) isFull = !isFull;
                // The label tests for more than 0 and the click for less than 1, so the button
                // switches between 0 and 2.
                int& rockets = VEraseDefine::EXTRA_ROCKET;
                if (gui->Button(rockets > 0 ? "小飞机额外导弹" : "小飞机正常", {.grow = true}))
                    rockets = rockets < 1 ? 2 : 0;
            });
            if (!isReturning) return;
            SetMode(EditorMode::Edit);
            ReturnEdit();
        });
    });
}

void VEditorEraseDialog::DrawTimeScaleButton() {
    auto setScale = [](float scale) { Send(GameEvents::SetEraseTimeScale::Create(scale)); };
    const auto now = static_cast<float>(Clock::scale);
    // At any other speed the single button shows it, such as 0.5倍速, and a click goes back to 1.
    // Only at normal speed is there a field to type a new one.
    if (now != 1) {
        if (gui->Button(ToText(now) + "倍速", {.grow = true})) setScale(1);
        return;
    }
    gui->Label("TimeScale:");
    _txtTimeScale = gui->TextField(_txtTimeScale, {.grow = true});
    float wanted = 0;
    if (gui->Button("设置TimeScale") && TryParse(_txtTimeScale, wanted)) setScale(wanted);
}

// ---- windows ----
void VEditorEraseDialog::ShowTip(const std::string& tip, Function<void(bool)> callback, const std::string& details) {
    _tip = {tip, details, std::move(callback)};
}

void VEditorEraseDialog::ShowNote(const std::string& note) {
    constexpr double seconds = 6;
    _note = note;
    // Without this the timer of an earlier note would wipe the new one. A note shown 4 seconds
    // after another would vanish after 2 seconds instead of 6.
    _noteEnds.Stop();
    _noteEnds = Delay(seconds, [this] { _note = ""; });
}

void VEditorEraseDialog::DrawTip() {
    constexpr float width = 800;
    const float height = _tip->details.empty() ? 200 : 700;
    gui->Window({(Screen::width - width) / 2, (Screen::height - height) / 2, width, height}, _tip->text, [this] {
        std::optional<bool> answer;
        if (!_tip->details.empty()) gui->Scroll([this] { gui->TextArea(_tip->details); }, {.grow = true});
        gui->Row([&] {
            if (gui->Button("OK", {.width = 200})) answer = true;
            gui->Space(20);
            if (gui->Button("NO", {.width = 200})) answer = false;
        });
        if (!answer) return;
        // The prompt is taken away before its callback runs, because the callback may open
        // another, as when a confirmed save fails. Clearing it afterwards would wipe that new
        // prompt unseen.
        const Tip tip = *std::exchange(_tip, std::nullopt);
        tip.callback(*answer);
    });
}
}  // namespace VMatch3Editor
