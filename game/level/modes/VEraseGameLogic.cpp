// The way into a main level, and what the home says when none is left.
#include "game/level/modes/VEraseGameLogic.h"

#include "game/level/BoosterRules.h"
#include "game/level/VEraseManager.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/match3/model/BoardEnums.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainAllClearCelebrateDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VMatch3::VEraseGameLogic, 180);

namespace VMatch3 {
static VM3UserData& Record() { return *VUserData::Current()->m3UserData; }

static void ShowDebugValue(const char* key, const std::string& value) {
    Send(GameEvents::DebugSetValue::Create(key, value));
}

static Ref<VGameDialogBase> ShowAllLevelsClear();
static Ref<VGameDialogBase> ShowCoinsComplete();

static bool IsEnergyUnlimited() {
    auto play = VEraseManager::CurrentPlay();
    return play && play->extraMapData && play->extraMapData->isEnergyUnlimited;
}

void VEraseGameLogic::registerEvents() {
    DefineProperty<GameEvents::EraseGameEnergyStatus>(
        [] { return GameEvents::EraseGameEnergyStatus::Create(IsEnergyUnlimited()); });
    OfferPopDialog(this, VPopEvent::coin_complete, &ShowCoinsComplete);
    OfferPopDialog(this, VPopEvent::m3_clear, &ShowAllLevelsClear);
}

void VEraseGameLogic::CheckBoosterUnlock() {
    for (auto booster : VTableManager::GetBooster().entries) {
        if (Record().IsBoosterUnlocked(booster->Id) || VUserData::Current()->GetLevel() < booster->UnlockLevel)
            continue;
        Record().UnlockBooster(booster->Id);
        Record().AddBoosterCount(booster->Id, booster->UnlockNum);
    }
}

// Boosters are free in the level that introduces them.
void VEraseGameLogic::On(UserDataProps::Level& e) {
    for (auto booster : VTableManager::GetBooster().entries)
        Record().SetCurrentLevelBoosterUnlimited(booster->Id,
                                                 booster->UnlockLevel == e.level && booster->UnlimitedIntro == 1);
}

void VEraseGameLogic::On(GameEvents::GameToHome&) {
    CheckBoosterUnlock();
    LevelFade::PauseMusic(false);
}

void VEraseGameLogic::SetMatch3Background(int levelId) {
    LevelStart::SetMainLevelBackground(levelId, VUserData::IsM3Finished() ? VGameMode::MASTER : VGameMode::NORMAL);
}

// ---- the play button ----
static int NextMasterLevel() {
    if (Record().masterFailedLevel() >= 1) return Record().masterFailedLevel();
    const List<std::string> levels = Split(VGameRuntime::GameConfig()->MasterLvGroup, ';');
    if (!levels.Has(Record().currentMasterLevelIndex)) Record().ClearMasterLevels();
    int level = 121;  // when the group names no number
    TryParse(levels[Record().currentMasterLevelIndex], level);
    return level;
}

void VEraseGameLogic::On(GameEvents::ErasePrepare& e) {
    const int levelId = e.levelId;
    if (VEliteTournamentHelper::IsEventRunning()) return Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
    CheckBoosterUnlock();
    SetMatch3Background(levelId);
    if (VUserData::IsM3Finished()) {
        const int masterLevel = NextMasterLevel();
        ShowDebugValue("大师关", std::to_string(masterLevel));
        Send(GameEvents::MaterPrepare::Create(masterLevel));
        return Record().SetMasterFailedLevel(masterLevel);
    }
    if (levelId <= VGameRuntime::GameConfig()->CloseGameStartDialogLevel)
        return Send(GameEvents::EraseDirectlyStart::Create(levelId));

    const std::string booster = BoosterRules::CheckRecommendBooster(levelId);
    if (!booster.empty()) BoosterRules::RecodeRecommendBooster(levelId);
    LevelStart::WhenThereIsEnergy(
        loose([=] { LevelStart::ShowPregameDialog(VGameMode::NORMAL, levelId, 0, booster); }));
}

void VEraseGameLogic::On(GameEvents::EraseDirectlyStart& e) {
    LevelStart::WhenThereIsEnergy(loose([levelId = e.levelId] {
        std::string fileName;
        const auto pages = VGameTableTools::LoadLevelMapDatas(levelId, fileName);
        Send(GameEvents::ErasePlayLevel::Create(fileName, levelId, pages, {}, false, VGameMode::NORMAL, {}));
    }));
}

void VEraseGameLogic::On(GameEvents::ErasePlayLevel& e) {
    if (e.gameMode != VGameMode::NORMAL) return;
    Send(GameEvents::ResetLevelFte::CreateMain());
    LevelFade::Enter(e.eraseMapDatas, e.endLastGame,
                     own([this, e] { return PlayGame(e.mainLevelFileName, e.levelId, e.usedItems, e.eraseMapDatas); }));
}

void VEraseGameLogic::On(GameEvents::EraseEndLevel& e) {
    if (e.Mode == VGameMode::NORMAL) LevelFade::LeaveLost();
}

// ---- the start ----
static std::string WeightChange(const VEraseMapData& page, int creator, VElementName element, float weight) {
    if (!page.creators.Has(creator)) return {};
    for (auto& old : page.creators[creator].elements)
        if (old.k == NameOf(element)) return Format("{0}: {1}->{2} ", old.k, old.v, weight);
    return {};
}

// Who keeps failing gets an easier file, or more helpful colours.
static VEraseMapExtraData::Protection OpenInsurance(VEraseMapExtraData& settings, int levelId) {
    const bool hasNewRules = VGameRuntime::Feature()->IsNewLevelGuaranteed == 1;
    const int failures = Record().GetPlayCount(levelId) - Record().GetNoProtectFaillCount(levelId);
    const auto protection =
        hasNewRules ? settings.OpenProtectNew(VGameMode::NORMAL, levelId) : settings.OpenProtect(levelId, failures);

    std::string report = ", no protect!";
    if (protection.level >= 1 && hasNewRules) {
        auto days = Record().statisticsInfo.GetLevelPlayInfo(VGameMode::NORMAL);
        const auto& asked = protection.conditions;
        report = Format(
            "fail count {0} , protect lv.{1} , consume score={2} , protectLevel1={3}, protectLevel2={4}, "
            "protectLevel3={5}, protectLevel4={6}: ",
            days->GetFailedCount(), protection.level, days->consumeScore, asked[0], asked[1], asked[2], asked[3]);
        for (auto& [creator, weights] : settings.defaultDropWeightModify2)
            for (auto& [element, weight] : weights)
                report += Format("{0} {1}", creator, WeightChange(*settings.mapData, creator, element, weight));
    } else if (protection.level >= 1) {
        report = Format("fail count {0} , protect lv.{1}: ", failures, protection.level);
        for (auto& [element, weight] : settings.defaultDropWeightModify)
            report += WeightChange(*settings.mapData, 0, element, weight);
    }
    ShowDebugValue("m3protect", report);
    return protection;
}

std::string VEraseGameLogic::SetDifficulty(VEraseMapExtraData& settings, const VTableM3Level::Entry& level) {
    const int openLevel = VGameRuntime::GameConfig()->M3DifficultyOpenLevel;
    if (settings.mapData->IsCoinLevel()) return "this is coin level!";
    // His ability is measured from that level on, and counts from the next one.
    if (level.Id <= openLevel) return Format("Open At: {0}", openLevel);
    const float ability = Record().GetAbility();
    settings.difficulty = std::clamp(ToInt(ability + 0.5f), 0, level.DifficultyMoveReduceCount);
    settings.AdjustMove(settings.difficulty > 0 ? -level.GetDifficultyMoveReduceByIndex(settings.difficulty - 1) : 0);
    const int moves = settings.mapData->limit;
    return Format("ability: {0} level: {1} move: {2} -> {3}", ability, settings.difficulty, moves,
                  moves + settings.moveDelta);
}

bool VEraseGameLogic::PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                               const VEraseRuntimeData::Pages& eraseMapDatas) {
    auto level = VTableManager::GetM3LevelByID(levelId);
    if (!level || !LevelStart::HasEnergy()) return false;
    _isM3ClearedWhenEnter = VUserData::IsM3Finished();
    CountQuest(VDailyTaskType::ChanllengeNLevels);
    Record().StartLevel(levelId);
    Record().statisticsInfo.PlayLevel(VGameMode::NORMAL, levelId);

    auto settings = LevelStart::NewSettings(eraseMapDatas.back());
    LevelStart::TakeEnergy(*settings);
    const std::string& replacement = *Record().replaceLevel;
    settings->isReplaceLevel = !replacement.empty();
    const auto protection = OpenInsurance(*settings, levelId);
    const bool isInsured = !protection.file.empty();
    settings->mainLevelFileName = isInsured ? protection.file : mainLevelFileName;
    settings->playType = isInsured ? "level_insurance" : settings->isReplaceLevel ? "break_" + replacement : "main";
    LevelResults::SendDebugCounts(Record().GetPlayCount(levelId));

    LevelStart::AddTimedEvents(*settings);
    LevelStart::AddUnlimitedSteps(*settings, levelId);
    ShowDebugValue("m3difficulity", SetDifficulty(*settings, *level));
    Record().IncreaseLevelFail(levelId);  // until it is won
    settings->SetPlayCount(Record().GetPlayCount(levelId));
    if (VGameTableTools::NeedIntroBoosterShuffle(levelId))
        settings->firstShuffleMap = VGameTableTools::LoadEraseMap(level->LevelFile + "_shuffle");

    LevelStart::LaunchMainLine(levelId, eraseMapDatas, settings, usedItems, VGameMode::NORMAL, protection);
    return true;
}

// ---- when no level is left ----
void VEraseGameLogic::On(GameEvents::LoginFinished&) { _isM3ClearedWhenEnter = VUserData::IsM3Finished(); }

void VEraseGameLogic::On(GameEvents::IsM3Clear& e) { e.Callback(VUserData::IsM3Finished(), !_isM3ClearedWhenEnter); }

static Ref<VGameDialogBase> ShowAllLevelsClear() {
    constexpr const char* shownAtLevel = VEraseGameLogic::KEY_OPEN_ALL_LEVEL_CLEAR_DIALOG;
    if (!VUserData::IsM3Finished()) return nullptr;
    Send(EventBase::RefreshEventState::Create(VGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT));
    const int level = VUserData::Current()->GetLevel();
    if (VEliteTournamentHelper::IsEventRunning() || Preferences.GetInt(shownAtLevel) == level) return nullptr;
    Preferences.SetInt(shownAtLevel, level);
    auto dialog = VUIManager::PushDialogIfNotExist<VCommonMessageImageDialog>("Main_All_Level_Clear_Dialog");
    if (!dialog) return nullptr;

    const auto coins = LevelStart::AskCoinsForFurniture();
    Send(BiEvents::VGB_SendMasterCoin::Create(coins.leftOver));
    if (coins.suffice)
        Preferences.SetInt(VEraseGameLogic::KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE,
                           VGameTableTools::GetAllRoomCount("main"));
    Callback<> closed = [] {
        Send<GameEvents::AllClearAnimationFinished>();
        VUIManager::PushDialogIfNotExist<VMainAllClearCelebrateDialog>("Main_All_Clear_Celebrate_Dialog");
    };
    dialog->SetTitle("TID_UI_CONGRATULATIONS")
        ->SetDesc(coins.suffice ? "TID_CODE_LEVEL_COMPLETE" : "TID_CODE_LEVEL_COMPLETE_2")
        ->SetButtonText("TID_UI_OK")
        ->SetCloseAction(closed)
        ->SetDoneAction(closed);
    Send<GameEvents::ShowALLClearDialog>();
    // The next dialog waits for the system's question whether the game may send notifications.
    if (VPlatformUtils::Instance().GetPlatform() != "Android")
        dialog->getDelayTimePopCallBack = [](Callback<> next) {
            Send(GameEvents::GetNotificationAuthorization::Create(loose([next](bool) { next(); })));
        };
    return dialog;
}

static Ref<VGameDialogBase> ShowCoinsComplete() {
    constexpr const char* shownAtRooms = VEraseGameLogic::KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE;
    const int rooms = VGameTableTools::GetAllRoomCount("main");
    if (!VUserData::IsM3Finished() || Preferences.GetInt(shownAtRooms) == rooms) return nullptr;
    const auto coins = LevelStart::AskCoinsForFurniture();
    if (!coins.suffice) return nullptr;
    Preferences.SetInt(shownAtRooms, rooms);
    auto dialog = VUIManager::PushDialogIfNotExist<VCommonMessageImageDialog>("Main_Coin_Complete_Dialog");
    if (!dialog) return nullptr;
    dialog->SetTitle("TID_UI_MAIN_COIN_COMPLETE_TITLE")
        ->SetDesc("TID_UI_MAIN_COIN_COMPLETE_DESC")
        ->SetButtonText("TID_UI_CONFIRM");
    Send(BiEvents::VGB_SendMasterCoin::Create(coins.leftOver));
    return dialog;
}
}  // namespace VMatch3
