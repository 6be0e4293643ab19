#include "game/level/modes/VEraseChallengeGameLogic.h"

#include "engine/io/Store.h"
#include "engine/scene/Application.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeStepLabel.h"
#include "game/activities/weekly/VM3WeeklyLevelCompleteDialog.h"
#include "game/activities/weekly/VM3WeeklyRestartDialog.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/ads/VAdLogic.h"
#include "game/level/VEraseManager.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VMatch3::VEraseChallengeGameLogic, 1070);

namespace VMatch3 {
constexpr const char* ADVERT_AFTER_WIN = VAdLogic::INTERSTITIAL_SLOT_CHALLENGE_LEVEL_COMPLETE;
constexpr const char* ADVERT_AFTER_LOSS = VAdLogic::INTERSTITIAL_SLOT_CHALLENGE_LEVEL_FAILED;

static VUserChallengeData& Challenge() { return *VUserData::Current()->challengeData; }

// Another save may have come since the play began.
static bool IsOfThisWeek(const VEraseRuntimeData& play) {
    return play.gameMode == VGameMode::CHALLENGE && play.challengeId == Challenge().id;
}

// ---- the way in ----
void VEraseChallengeGameLogic::SetMatch3Background(int stageId, int stageIndex) {
    auto stage = VTableManager::GetM3StageWeeklyByID(stageId);
    if (auto page = stage ? VGameTableTools::LoadEraseMap(stage->GetM3FileByIndex(stageIndex)) : nullptr)
        VEraseManager::SetMatchBackground(*page, -1, VGameMode::NORMAL, false);
}

void VEraseChallengeGameLogic::On(GameEvents::ChallengePrepare& e) {
    SetMatch3Background(e.stageId, e.index);
    Send<GameEvents::EraseCheckBoosterUnlock>();
    LevelStart::ShowPregameDialog(VGameMode::CHALLENGE, e.stageId, e.index);
    Send(GameEvents::VGA_PrepareInterForInterType::Create(ADVERT_AFTER_LOSS));
}

void VEraseChallengeGameLogic::On(GameEvents::ErasePlayChallenge& e) {
    LevelFade::Enter(e.eraseMapDatas, false,
                     [e] { return PlayGame(e.stageId, e.index, e.usedItems, e.eraseMapDatas); });
}

bool VEraseChallengeGameLogic::PlayGame(int stageId, int index, const List<ReplaceBooster>& usedItems,
                                        const VEraseRuntimeData::Pages& eraseMapDatas) {
    auto settings = LevelStart::NewSettings(eraseMapDatas.back());
    LevelStart::AddFestivalSkins(*settings);
    LevelStart::AddFestivalCurrency(*settings, true);
    settings->moveLeft = Challenge().stepLeft;
    Send(GameEvents::EraseStartChallenge::Create(Challenge().id, stageId, index, eraseMapDatas, settings, usedItems));
    LevelFade::PauseMusic(false);
    DEBUG_INFO("festival_bonus_rate", std::to_string(settings->currencyPercent));
    return true;
}

// ---- more moves ----
void VEraseChallengeGameLogic::On(GameEvents::EraseTryContinueGame& e) {
    if (e.runtime->gameMode != VGameMode::CHALLENGE) return;
    VUIManager::PushDialog<VM3GameContinueDialog>("Game_Weekly_Continue_Dialog")->Init(e.runtime, e.callback);
}

void VEraseChallengeGameLogic::On(GameEvents::EraseIncreaseMove& e) {
    if (auto play = VEraseManager::CurrentPlay(); play && IsOfThisWeek(*play)) Challenge().AddInGameStep(e.move);
    LevelFade::PauseMusic(false);  // in every mode: bought moves bring the level's music back
}

void VEraseChallengeGameLogic::On(GameEvents::EraseChallengeRestart& e) {
    _settled = VEraseManager::CurrentPlay();
    auto restart = [stageId = e.stageId, index = e.levelIndex] {
        VUIManager::PushDialog<VM3WeeklyRestartDialog>("Game_Weekly_Lose_Restart_Dialog")
            ->Init(VGameMode::CHALLENGE, stageId, index, "");
    };
    Send(GameEvents::VGA_ShowInterstitial::Create(ADVERT_AFTER_LOSS, loose(restart)));
}

// ---- the way out ----
void VEraseChallengeGameLogic::registerEvents() {
    Listen(Application::paused, [this](bool isAway) { NoteMoves(isAway); });
    Listen(Application::quitting, [this] { NoteMoves(true); });
}

// Who leaves the game and never comes back has lost the level, and the moves that he made in it.
void VEraseChallengeGameLogic::NoteMoves(bool isAway) const {
    auto play = VEraseManager::CurrentPlay();
    if (!play || play == _settled || !IsOfThisWeek(*play)) return;
    if (isAway)
        Preferences.SetInt(VChallengeHelper::PendingMovesKey(), play->moveUsed);
    else
        Preferences.Delete(VChallengeHelper::PendingMovesKey());
    Preferences.Save();
}

void VEraseChallengeGameLogic::On(GameEvents::EraseEndLevel& e) {
    if (e.Mode == VGameMode::CHALLENGE) LevelFade::LeaveLost();
}

static void BackToMap(VChallengeChangePositionReason reason, const Callback<>& onMap, const Callback<>& whenUncovered) {
    auto arrive = [=](Callback<> uncover) {
        auto entered = [=](bool isOpen) {
            LevelFade::PauseMusic(false);
            if (isOpen)
                onMap();
            else
                LevelFade::ShowHome();
            uncover();
        };
        Send(GameEvents::EnterChallenge::Create(reason, false, loose(entered)));
    };
    LevelFade::Leave(loose(arrive), whenUncovered);
}

static void ShowAdvert(const char* kind, const Callback<>& afterwards) {
    Send(GameEvents::VGA_ShowInterstitial::Create(kind, afterwards));
}

// ---- the result ----
static void Report(const Shared<VEraseRuntimeData>& play, const char* result, int tickets, int festivalCurrency) {
    auto player = VUserData::Current();
    const int resetsLeft = 1 - Challenge().resetTimes;  // he has one a week
    Send(BiEvents::VGB_SendWeeklyChallenge::Create(
        result, play->endTime - play->startTime, play->startTime.Stamp(), play->UUID, play->stageId, play->moveUsed,
        Challenge().stepLeft, resetsLeft, tickets, static_cast<int>(player->GetTickets()), festivalCurrency,
        player->GetFestivalCurrencys(play->extraMapData->currencyId)));
    LevelResults::ReportBoosters(play);
}

void VEraseChallengeGameLogic::On(GameEvents::EraseChallengeFinish& e) {
    const Shared<VEraseRuntimeData> runtime = _settled = e.runtime;
    LevelFade::PauseMusic(true);
    if (e.success)
        ChallengeSuccess(runtime);
    else
        ChallengeFail(runtime, e.option);
}

void VEraseChallengeGameLogic::On(GameEvents::EraseLevelWon& e) {
    if (e.runtime->gameMode != VGameMode::CHALLENGE) return;
    _settled = e.runtime;
    if (IsOfThisWeek(*e.runtime)) Send(GameEvents::ChallengeM3Success::Create(e.runtime->stageId));
    PayForLevel(*e.runtime);
}

// Called with the last goal and after the bonus: the last move is only charged when all pieces have fallen.
int VEraseChallengeGameLogic::PayForLevel(VEraseRuntimeData& play) {
    if (const int moves = play.TakeNew("moves", play.moveUsed); moves > 0 && IsOfThisWeek(play))
        Send(GameEvents::ChallengeCostStep::Create(moves));
    const int tickets = LevelResults::ChallengeTickets(play);
    if (const int more = play.TakeNew("tickets", tickets); more > 0)
        Send(GameEvents::UserAddItem::Create(VItemType::TICKET, more, "challenge_win"));
    LevelResults::PayFestivalCurrency(play, 1);
    return tickets;
}

void VEraseChallengeGameLogic::ChallengeSuccess(const Shared<VEraseRuntimeData>& runtime) {
    VUIManager::ClearDialogs();
    const int tickets = PayForLevel(*runtime);

    VUIManager::PushDialog<VM3WeeklyLevelCompleteDialog>("Game_Weekly_Level_Complete_Dialog")->Init(runtime, [] {
        BackToMap(VChallengeChangePositionReason::LEVEL_FINISH, {}, [] { ShowAdvert(ADVERT_AFTER_WIN, {}); });
    });
    Send(GameEvents::VGA_PrepareInterForInterType::Create(ADVERT_AFTER_WIN));
    Report(runtime, "success", tickets, runtime->festivalCurrencyPaid);
}

void VEraseChallengeGameLogic::ChallengeFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option) {
    if (IsOfThisWeek(*runtime) && Any(option & VEraseExitOption::CHALLENGE_REDUCE_MOVE))
        Send(GameEvents::ChallengeCostStep::Create(runtime->moveUsed));
    Report(runtime, "fail", 0, 0);
    Send(GameEvents::VGA_PrepareInterForInterType::Create(ADVERT_AFTER_LOSS));

    // Moves that are given back fly to the map's counter, which shows them as spent until then.
    Callback<> showAsSpent, flyBack;
    if (Any(option & VEraseExitOption::CHALLENGE_FLY_STEP)) {
        showAsSpent = loose([shown = std::max(0, Challenge().stepLeft - runtime->moveUsed)] {
            const auto labels = VUIManager::Instance()->object->GetBelow<VChallengeStepLabel>(true);
            if (!labels.empty()) labels[0]->SetInitValue(shown);
        });
        flyBack = [] { Send(GameEvents::ChallengeSyncStepWithAnim::Create({})); };
    }
    const bool restarts = Any(option & VEraseExitOption::CHALLENGE_RESTART);
    BackToMap(VChallengeChangePositionReason::INIT, showAsSpent,
              restarts ? flyBack : loose([flyBack] { ShowAdvert(ADVERT_AFTER_LOSS, flyBack); }));
}
}  // namespace VMatch3
