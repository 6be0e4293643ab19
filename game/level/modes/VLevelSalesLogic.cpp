#include "game/level/modes/VLevelSalesLogic.h"

#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/events/Ask.h"
#include "game/level/BoosterRules.h"
#include "game/level/PlayRules.h"
#include "game/level/VEraseManager.h"
#include "game/level/dialogs/VGameGoldLevelAddTimeDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/level/modes/LevelResults.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

LOGIC(VMatch3::VLevelSalesLogic, 190);

namespace VMatch3 {
static bool IsVideoReady(VRvType type) { return Ask<GameEvents::VGA_CheckRvAvailability>(type); }

static void AddMovesOrSeconds(int count, const char* reason) {
    Send<GameEvents::AddMoveOrTime>();
    Send(GameEvents::EraseIncreaseMove::Create(count, {}, false, reason));
}

// ---- the offer to go on ----
using Offer = Ref<VM3ContinueBaseDialog>;

static Offer OfferMoves(const Shared<VEraseRuntimeData>& runtime, bool mayOfferVideo, const Callback<bool>& answer) {
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::addSteps));
    const bool withVideo = mayOfferVideo && runtime->canWatchRv() && IsVideoReady(VRvType::addSteps);
    auto offer =
        VUIManager::PushDialog<VM3GameContinueDialog>(withVideo ? "Game_Continue_Rv_Dialog" : "Game_Continue_Dialog");
    offer->InitWithSecondaryConfirm(runtime, answer);
    return offer;
}

static Offer OfferSeconds(const Shared<VEraseRuntimeData>& runtime, const Callback<bool>& answer) {
    auto offer = VUIManager::PushDialog<VGameGoldLevelAddTimeDialog>("Game_Gold_Level_Add_Time_Dialog");
    offer->Init(runtime, answer);
    if (runtime->canWatchRv()) Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::addTime));
    return offer;
}

void VLevelSalesLogic::On(GameEvents::EraseTryContinueGame& e) {
    const Shared<VEraseRuntimeData> runtime = e.runtime;
    if (!IsMainLine(runtime->gameMode)) return;
    // A yes to seconds always holds, one to moves only while the level has not ended.
    if (runtime->mode() == VMapMode::TIME) return void(OfferSeconds(runtime, e.callback));
    if (runtime->mode() != VMapMode::MOVE) return Log::Error("Unknow continue game mode!");
    OfferMoves(runtime, runtime->gameMode == VGameMode::NORMAL && runtime->ContinueTimes < 1,
               LevelResults::UnlessEnded(runtime, e.callback));
}

void VLevelSalesLogic::TryWatchVideo(const VEraseRuntimeData& runtimeData, const Callback<bool, bool, int>& callback) {
    const VRvType type = runtimeData.mode() == VMapMode::TIME ? VRvType::addTime : VRvType::addSteps;
    if (!runtimeData.canWatchRv() || !IsVideoReady(type)) return callback(false, false, 0);
    VRvExtra extra;
    extra.continued = LevelResults::IfStillThere(callback);
    Send(GameEvents::VGA_TryShowRv::Create(type, extra));
}

void VLevelSalesLogic::On(GameEvents::EraseTryEndGame& e) {
    if (e.runtime->goal.IsCoinGoal) return e.callback(false);
    auto offered = Shared<Offer>::Make();  // a video that comes late finds it open
    auto afterVideo = [=, runtime = e.runtime, answer = e.callback](bool watched, bool failed, int reward) {
        if (watched) {
            if (*offered) VUIManager::PopDialog(*offered);
            AddMovesOrSeconds(reward, "after_game_video");
            runtime->increaseWatchedRvTimes();
            return answer(true);
        }
        if (runtime->mode() == VMapMode::TIME) return void(*offered = OfferSeconds(runtime, answer));
        const VUserConstantWinData& streak = *VUserData::Current()->constantWinData;
        const bool hasStreak = streak.state() == VPeriodState::OPEN && streak.constantWinCount() >= 1;
        *offered = OfferMoves(runtime, failed && !hasStreak, answer);
    };
    TryWatchVideo(*e.runtime, loose(afterVideo));
}

static List<ReplaceBooster> ExtraBoosters(const VTableM3TimesPrice::Entry& price) {
    List<ReplaceBooster> boosters;
    for (size_t i = 0; i < price.ExtraBooster.size(); ++i)
        for (int n = 0; n < price.ExtraBoosterNum[i] && !price.ExtraBooster[i].empty(); ++n)
            boosters.push_back({ReplaceBoosterGetType::Buy, price.ExtraBooster[i]});
    return boosters;
}

void VLevelSalesLogic::On(GameEvents::PurchaseContinue& e) {
    auto config = VGameRuntime::GameConfig();
    const bool isWeekly = !e.entry || e.challengeEntry;
    const auto boosters = isWeekly ? List<ReplaceBooster>() : ExtraBoosters(*e.entry);
    if (auto play = VEraseManager::CurrentPlay()) play->useBoosterCount += boosters.Count();
    const int bought = isWeekly                   ? config->WeeklyChMovesRcvNum
                       : e.mode == VMapMode::TIME ? config->M3BuyTimeNum
                                                  : config->M3BuyStepNum;
    if (bought < 1) return;
    const bool beside = e.entry && e.entry->IsAdjacent == 1 && config->ItemRandomNum < boosters.Count();
    Send(GameEvents::EraseIncreaseMove::Create(bought, boosters, beside, "after_game_buy"));
}

// ---- videos before the first move ----
void VLevelSalesLogic::On(GameEvents::VGA_GameStartRvAddStep& e) {
    if (e.step > 0) AddMovesOrSeconds(e.step, "pre_game_buy");
}

void VLevelSalesLogic::On(GameEvents::EraseTryPlayWithVideo& e) {
    if (!IsVideoReady(VRvType::levelBooster)) {
        Send(GameEvents::PromptShowTip::Create("TID_UI_NO_VIDEO"));
        return e.callback(false, {});
    }
    VRvExtra extra;
    extra.rewarded = loose([answer = e.callback](bool watched) {
        List<std::string> boosters;
        for (const std::string& booster : VGameRuntime::GameConfig()->PreBoosterRvId)
            if (!booster.empty()) boosters.push_back(booster);
        if (!watched || boosters.empty()) return answer(false, {});
        answer(true, {ReplaceBoosterGetType::RV, GameUtils::RandomElement(boosters)});
    });
    Send(GameEvents::VGA_TryShowRv::Create(VRvType::levelBooster, extra));
}

// ---- a booster was used ----
static const char* LevelType(const VEraseRuntimeData& play) {
    if (play.extraMapData && play.extraMapData->isReplaceLevel) return "break";
    switch (play.gameMode) {
        case VGameMode::CHALLENGE: return "weekly_challenge";
        case VGameMode::EXTRALEVEL: return "extra";
        case VGameMode::MASTER: return "master";
        case VGameMode::ELITE: return "master_tournament";
        case VGameMode::PALACE: return "palace";
        default: return "level";
    }
}

void VLevelSalesLogic::On(GameEvents::UseBoosterItemDone& e) {
    auto play = VEraseManager::CurrentPlay();
    if (!e.success || (play && play->isEditor)) return;
    const std::string id = e.boosterId;
    const bool isUnlimited = BoosterRules::IsUnlimited(id);
    if (!isUnlimited && (id.starts_with("pre_") || id.starts_with("in_"))) {
        CountQuest(VDailyTaskType::UseBoosterOrDiamonds);
        Send(GameEvents::AddNewInviteTaskProgress::Create("booster", 1));
    }
    if (!isUnlimited) LevelResults::CountAchievement(EAchievementType::UseBooster, 1, true);

    VM3UserData& record = *VUserData::Current()->m3UserData;
    const int cost = e.boosterNum >= 0 ? e.boosterNum : isUnlimited || BoosterRules::IsFreeInTutorial(id) ? 0 : 1;
    record.CostBooster(id, cost);
    if (!play) return;
    if (VTableManager::GetBoosterByID(id))  // those of videos have no price
        record.statisticsInfo.UserBooster(play->gameMode, id, cost);
    if (cost > 0) play->RecordFail();

    const int left = record.GetBoosterCount(id);
    const int before = left + 1;  // analytics want it so, also when it was free
    const int level = play->gameMode == VGameMode::CHALLENGE ? play->stageId : play->levelId;
    Send(BiEvents::VGB_SendBoosterUseBi::Create(LevelType(*play), level, play->UUID, id, before, left, e.isHint,
                                                e.isInBoosterIntro ? "newer" : ""));
}

// ---- analytics ----
void VLevelSalesLogic::On(GameEvents::EraseLevelOperated& e) {
    VEraseRuntimeData& play = *e.runtime;
    if (play.levelId > LAST_CLOSELY_TRACKED_LEVEL) return;
    VEraseStatistics& statistics = play.EraseStatisticsData;
    Send(BiEvents::VGB_SendPlayStep::Create(play.UUID, e.isBooster ? "item" : "play", statistics.genSpecialCount,
                                            play.goal.totalLeftTargetsCount(), play.moveRealLimit, play.moveUsed,
                                            play.moveUsed + play.useBoosterCount,
                                            std::exchange(statistics.increasedScore, 0)));
}

void VLevelSalesLogic::On(GameEvents::EraseTracking& e) {
    constexpr std::string_view activated = "activate.", combined = "combine.";
    const std::string& playId = e.runtimeData->UUID;
    for (auto& [key, count] : e.runtimeData->eraseTracking) {
        if (count > 0 && key.starts_with(activated))
            Send(BiEvents::VGB_BoosterActivate::Create(playId, key.substr(activated.size()), count));
        if (count > 0 && key.starts_with(combined))
            Send(BiEvents::VGB_BoosterFuse::Create(playId, key.substr(combined.size()), count));
    }
}
}  // namespace VMatch3
