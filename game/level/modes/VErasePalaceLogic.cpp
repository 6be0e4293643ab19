#include "game/level/modes/VErasePalaceLogic.h"

#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/level/VEraseManager.h"
#include "game/level/dialogs/VGamePalaceCompleteDialog.h"
#include "game/level/dialogs/VM3BoosterRecommendDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VGamePalaceRestartDialog.h"
#include "game/palace/dialogs/VMainPalaceGameStartDialog.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceLevel.h"

LOGIC(VMatch3::VErasePalaceLogic, 210);

namespace VMatch3 {
using namespace LevelResults;
using Palace::NodeKey;

static VPalaceData& PalaceRecord() { return *VUserData::Current()->PalaceData; }

// None for a place that the player's record does not know.
static Ptr<PalaceM3LevelData> LevelRecord(const std::optional<NodeKey>& node) {
    auto place = node ? PalaceRecord().ProgressData.TryGetLevelNode(node->palaceChapterId, node->indexKey) : nullptr;
    return place ? &place->LevelData : nullptr;
}

static int SideLineId(const NodeKey& node) {
    auto line =
        VGameTableTools::GetPalaceSubLineCfg(node.palaceChapterId, node.indexKey.sectionIndex, node.indexKey.mainIndex);
    return line ? line->Id : -1;
}

static const char* StreakSlot() { return VConstantWinPalaceHelper::IsEventRunning() ? "palace" : ""; }

static int StreakLength() {
    if (!VConstantWinPalaceHelper::IsEventRunning()) return -1;
    auto streak = VConstantWinPalaceHelper::EventData();
    return std::min(streak->ConstantWinCount(), streak->GetMaxConstantWinCount());
}

// ---- the way in ----
void VErasePalaceLogic::SetMatch3Background(int levelId) {
    auto level = VTableManager::GetPalaceLevelByID(levelId);
    if (auto page = level ? VGameTableTools::LoadEraseMap(level->LevelFile) : nullptr)
        VEraseManager::SetMatchBackground(*page, levelId, GameMode(), false);
}

std::string VErasePalaceLogic::RecommendBooster(int levelId, int failedTimes) const {
    auto level = VTableManager::GetPalaceLevelByID(levelId);
    if (!level) return {};
    std::string booster = CheckRecommendBooster(std::to_string(levelId), failedTimes, level->RemindPreBoosterFail,
                                                level->RemindPreBoosterId);
    if (!booster.empty()) RecodeRecommendBooster(levelId);
    return booster;
}

void VErasePalaceLogic::OnPrepareLevel(const GameEvents::ErasePrepareLevel& e) {
    SetMatch3Background(e.LevelId);
    Send<GameEvents::EraseCheckBoosterUnlock>();
    auto record = LevelRecord(e.extraInfo);
    const std::string booster = RecommendBooster(e.LevelId, record ? record->FailedCount() : 0);
    if (e.extraInfo.value_or(NodeKey()).IsMain() && VPalaceEnergyHelper::IsEnergyEmpty())
        return VPalaceEnergyHelper::ShowGetEnergyDialog();
    VPalaceDialogHelper::PushPalaceDialog<VMainPalaceGameStartDialog>("Main_Palace_Game_Start_Dialog")
        ->InitForPalace(e, booster);
}

void VErasePalaceLogic::OnPlayLevel(const GameEvents::ErasePlayLevel& e) {
    _levelParam = e.extraInfo.value_or(NodeKey());
    Send(GameEvents::ResetLevelFte::CreatePalace());
    EnterLevel(e);
}

void VErasePalaceLogic::GiveBackPrice() {
    if (_levelParam.IsMain()) PalaceRecord().EnergyData.IncreaseEnergy(VPalaceEnergyHelper::ENERGY_OF_LEVEL);
}

static VEraseMapExtraData::Protection CountPlayAndInsure(const NodeKey& node, int levelId,
                                                         VEraseMapExtraData& settings) {
    auto record = LevelRecord(node);
    if (!record) return {};
    PalaceRecord().ProgressData.SetMapLocator(node.palaceChapterId, node.indexKey);
    record->PlayLevel();
    const auto protection = settings.OpenProtectForPalace(levelId, record->FailedCount());
    const char* report = protection.level > 0 ? "fail count {0} , protect lv.{1}: " : "fail count {0} , no protect!";
    Send(GameEvents::DebugSetValue::Create("m3protect", Format(report, record->FailedCount(), protection.level)));
    return protection;
}

bool VErasePalaceLogic::PlayGame(const std::string& mainLevelFileName, int levelId,
                                 const List<ReplaceBooster>& usedItems, const VEraseRuntimeData::Pages& eraseMapDatas) {
    CountQuest(VDailyTaskType::ChanllengeNLevels);
    auto settings = LevelStart::NewSettings(eraseMapDatas.back());
    settings->mainLevelFileName = mainLevelFileName;
    settings->playType = GetPlayTypeSlot();
    settings->extraInfo = _levelParam;
    VEraseStepHelper::OnProcessPlayGame(GameMode(), levelId, *settings);
    const auto protection = CountPlayAndInsure(_levelParam, levelId, *settings);

    LevelStart::Launch(levelId, eraseMapDatas, settings, usedItems, 0, GameMode());
    Send(BiEvents::VGB_SendEnterPalaceLevelBi::Create(
        LevelStart::RunningPlayId(), protection.file.empty() ? mainLevelFileName : protection.file, levelId,
        protection.level > 0 ? "insurance_1" : "", settings->playType, _levelParam.palaceChapterId,
        _levelParam.IsSub() ? SideLineId(_levelParam) : -1, PalaceRecord().EnergyData.EnergyNum(), StreakSlot(),
        StreakLength()));
    return true;
}

void VErasePalaceLogic::On(GameEvents::EraseTryContinueGame& e) {
    const Shared<VEraseRuntimeData> runtime = e.runtime;
    if (runtime->gameMode != GameMode()) return;
    if (runtime->mode() == VMapMode::TIME) return e.callback(false);
    VPalaceDialogHelper::PushPalaceDialog<VM3GameContinueDialog>("Game_Palace_Fail_Dialog")
        ->InitWithSecondaryConfirm(runtime, UnlessEnded(runtime, e.callback));
}

// ---- the way out: to the map, or to the home when the season has ended meanwhile ----
static void Leave(bool success, const std::optional<NodeKey>& node) {
    const auto reason = success ? PalaceEvents::PalaceEnterReason::SUCCESS : PalaceEvents::PalaceEnterReason::FAILED;
    const Callback<> popUps = LevelFade::PopUps(success ? VPopCondition::m3_pass : VPopCondition::m3_fail);
    const bool toMap = VPalaceHelper::IsPalaceRunning();
    Callback<Callback<>> covered = loose([=](Callback<> uncover) {
        if (success) Send<PalaceEvents::PalaceLevelFinished>();
        Send<GameEvents::EraseEndGame>();
        LevelFade::PauseMusic(false);
        if (toMap)
            return Send(PalaceEvents::EnterPalaceMain::Create(popUps, reason, node ? node->palaceChapterId : -1, false,
                                                              uncover, node));
        LevelFade::ShowHome();
        uncover();
    });
    if (!toMap) return LevelFade::Cover(covered, popUps);
    LevelFade::Cover(covered, loose([=] { Send(PalaceEvents::PalaceEventScreenFadeOut::Create(reason, node)); }),
                     VErasePalaceLogic::ScreenFadeEnterMapFadeOutAnimName);
}

void VErasePalaceLogic::OnEndLevel(const GameEvents::EraseEndLevel& e) { Leave(false, e.extraInfo); }

// ---- the result ----
void VErasePalaceLogic::BookWin(const Shared<VEraseRuntimeData>& runtime) {
    runtime->attempts = VM3LevelStatisticsData::GetPlayCountByRuntime(*runtime);
    LevelResults::BookWin(*runtime);
    if (auto level = VTableManager::GetPalaceLevelByID(runtime->levelId)) {
        Send(GameEvents::UserAddItem::Create(VItemType::PALACE_STAR, level->PalaceStarReward, GetPlayTypeSlot()));
        Send(GameEvents::UserAddItem::Create(VItemType::PALACE_TICKET, level->PalaceTicketReward, GetPlayTypeSlot()));
    }
    auto intro = VGameTableTools::GetPalaceLevelIntro(VPalaceHelper::CurPalaceId(), _levelParam.palaceChapterId,
                                                      _levelParam.indexKey.levelLineIndex);
    if (intro && !GameUtils::IsConfigStringNull(intro->Type))
        VUserData::Current()->SetLevelIntroTypePassed(intro->Type);

    if (auto& node = runtime->extraMapData->extraInfo) PalaceRecord().ProgressData.PassedPalaceLevel(*node);
    VEraseStepHelper::OnProcessGameSuccess(runtime);
}

void VErasePalaceLogic::GameSuccess(const Shared<VEraseRuntimeData>& runtime) {
    BeginResult(*runtime);
    VEraseStepHelper::OnProcessBonus(runtime);
    auto level = VTableManager::GetPalaceLevelByID(runtime->levelId);
    const int stars = level ? level->PalaceStarReward : 0, tickets = level ? level->PalaceTicketReward : 0;
    const bool isFirstWin = runtime->attempts < 2;  // won at the first try
    const std::optional<NodeKey> node = runtime->extraMapData->extraInfo;
    VPalaceDialogHelper::PushPalaceDialog<VGamePalaceCompleteDialog>("Game_Palace_Complate_Dialog")
        ->Init(runtime, tickets, stars, isFirstWin, loose([node] { Leave(true, node); }));
    ReportResult(*runtime, "success", stars, tickets);
    ReportBoosters(runtime);
}

void VErasePalaceLogic::GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option) {
    BeginLoss(*runtime);
    const bool wasLeft = option == VEraseExitOption::MANUALLY_EXIT;
    int failedTimes = 0;
    if (auto record = LevelRecord(runtime->extraMapData->extraInfo); record && !wasLeft) {
        record->FailedLevel();
        failedTimes = record->FailedCount();
    }
    VEraseStepHelper::OnProcessGameFail(runtime, option);
    ReportResult(*runtime, wasLeft ? "out" : "fail", 0, 0);
    ReportBoosters(runtime);
    AfterFailureAdvert(own([=, this] { OfferRestart(runtime, failedTimes); }));
}

void VErasePalaceLogic::OfferRestart(const Shared<VEraseRuntimeData>& runtime, int failedTimes) {
    if (!VPalaceHelper::IsPalaceRunning())
        return Send(GameEvents::EraseEndLevel::Create(VGameMode::PALACE, {}, runtime->extraMapData->extraInfo));
    auto showRestart = [runtime](const std::string& booster) {
        VPalaceDialogHelper::PushPalaceDialog<VGamePalaceRestartDialog>("Main_Palace_Game_Restart_Dialog")
            ->InitForPalace(VGameMode::PALACE, runtime->levelId, runtime->extraMapData->extraInfo, booster);
    };
    const std::string booster = RecommendBooster(runtime->levelId, failedTimes);
    if (booster.empty()) return showRestart("");
    VUIManager::PushDialog<VM3BoosterRecommendDialog>("Game_Booster_Recommend_Dialog")
        ->Init(booster, own([=, this](const std::string& chosen) {
        Delay(0.2, IfStillThere(loose([=] { showRestart(chosen); })));
    }));
}

// Names the side line that hangs at a main level just won. The report of a start names the side line that is played.
void VErasePalaceLogic::ReportResult(const VEraseRuntimeData& play, const std::string& result, int stars,
                                     int tickets) const {
    const bool success = result == "success";
    const VPalaceData& palace = PalaceRecord();
    Send(BiEvents::VGB_SendPlayPalaceLevelBi::Create(
        play.UUID, play.extraMapData->mainLevelFileName, play.levelId, play.extraMapData->playType, result,
        _levelParam.palaceChapterId, play.endTime - play.startTime, MovesOrSecondsLeft(play, success),
        palace.EnergyData.EnergyNum(), stars, palace.StarData.StarNum(), tickets, palace.TicketData.TicketNum(),
        success && _levelParam.IsMain() ? SideLineId(_levelParam) : -1, StreakSlot(), StreakLength()));
}
}  // namespace VMatch3
