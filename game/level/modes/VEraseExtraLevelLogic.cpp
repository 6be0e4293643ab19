#include "game/level/modes/VEraseExtraLevelLogic.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/ads/VAdLogic.h"
#include "game/level/VEraseManager.h"
#include "game/level/dialogs/VGameExtraLevelCompleteDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/level/dialogs/VM3GameExtraRestartDialog.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableExtraLevelM3.h"

LOGIC(VMatch3::VEraseExtraLevelLogic, 930);

namespace VMatch3 {
using namespace LevelResults;
constexpr VGameMode MODE = VGameMode::EXTRALEVEL;

// ---- the way in ----
void VEraseExtraLevelLogic::SetMatch3Background(int extraLevelId) {
    auto level = VTableManager::GetExtraLevelM3ByID(extraLevelId);
    if (auto page = level ? VGameTableTools::LoadEraseMap(level->ExtraM3File) : nullptr)
        VEraseManager::SetMatchBackground(*page, extraLevelId, MODE,
                                          VExtraLevelHelper::GetIndexByLevelId(extraLevelId) == 1);
}

void VEraseExtraLevelLogic::On(GameEvents::ExtraLevelPrepare& e) {
    SetMatch3Background(e.extraLevelId);
    Send<GameEvents::EraseCheckBoosterUnlock>();
    VExtraLevelHelper::PushDialog<VGameExtraStartDialog>("Game_Extra_Start_Dialog")->Init(MODE, e.extraLevelId, 0, "");
    Send(GameEvents::VGA_PrepareInterForInterType::Create(VAdLogic::INTERSTITIAL_SLOT_LEVEL_FAILED));
}

void VEraseExtraLevelLogic::On(GameEvents::ErasePlayExtraLevel& e) {
    Send(GameEvents::ResetLevelFte::CreateExtra());
    LevelFade::Enter(e.eraseMapDatas, e.endLastGame,
                     own([this, e] { return PlayGame(e.mainLevelFileName, e.levelId, e.usedItems, e.eraseMapDatas); }));
}

bool VEraseExtraLevelLogic::PlayGame(const std::string& mainLevelFileName, int levelId,
                                     const List<ReplaceBooster>& usedItems,
                                     const VEraseRuntimeData::Pages& eraseMapDatas) {
    auto event = VExtraLevelHelper::ExtraLevelEntry();
    if (!event) return false;  // it has ended under the cover
    CountQuest(VDailyTaskType::ChanllengeNLevels);
    _playedEdition = VExtraLevelHelper::EventData()->UniqueId();

    auto settings = LevelStart::NewSettings(eraseMapDatas.back());
    settings->mainLevelFileName = mainLevelFileName;
    settings->playType = "extra";
    LevelStart::Launch(levelId, eraseMapDatas, settings, usedItems, 0, MODE);
    if (!VEraseManager::eraseController) return false;
    VExtraLevelHelper::EventData()->EnterGame(event->EnterM3Energy);
    Send(BiEvents::VGB_SendEnterLevelBi::Create(mainLevelFileName, LevelStart::RunningPlayId(), "extra", "none", 0, 0,
                                                0, 0, 0, 0));
    return true;
}

void VEraseExtraLevelLogic::On(GameEvents::EraseTryContinueGame& e) {
    const Shared<VEraseRuntimeData> runtime = e.runtime;
    if (runtime->gameMode != MODE) return;
    if (runtime->mode() == VMapMode::TIME) return e.callback(false);
    VExtraLevelHelper::PushDialog<VM3GameContinueDialog>("Game_Extra_Continue_Dialog")
        ->Init(runtime, UnlessEnded(runtime, e.callback));
}

// ---- the way out ----
// A level may outlast its edition: it is no step in the next one, which begins with a story at home.
bool VEraseExtraLevelLogic::IsOfThisEdition() const {
    return VExtraLevelHelper::EventData()->UniqueId() == _playedEdition;
}

void VEraseExtraLevelLogic::BackToEvent() {
    auto arrive = own([this](Callback<> uncover) {
        auto entered = [uncover](bool isOpen) {
            LevelFade::PauseMusic(false);
            if (!isOpen) Send(ExtraLevelEvents::ExtraLevelBackToMainRoom::Create({}));
            uncover();
        };
        if (!IsOfThisEdition()) return entered(false);
        Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::LEVEL_FINISH, loose(entered)));
    });
    LevelFade::Leave(arrive, LevelFade::PopUps(VPopCondition::m3_extra));
}

void VEraseExtraLevelLogic::On(GameEvents::EraseEndLevel& e) {
    if (e.Mode == MODE) BackToEvent();
}

// ---- the result ----
void VEraseExtraLevelLogic::On(GameEvents::EraseGameFinish& e) {
    const Shared<VEraseRuntimeData> runtime = e.runtime;
    if (runtime->gameMode != MODE) return;
    LevelFade::PauseMusic(true);
    if (!e.success) return GameFail(runtime, e.option);
    Send(GameEvents::PrepareGameSuccess::Create(runtime));
    GameSuccess(runtime);
}

static void ReportToEvent(const VEraseRuntimeData& play, const char* result, int gems, StableTime endTime) {
    auto record = VExtraLevelHelper::EventData();
    Send(BiEvents::VGB_ExtraLevel::Create(record->EventId(), play.UUID, gems, VUserData::Current()->GetGems() - gems,
                                          record->energy(), result, play.startTime.Stamp(), endTime - play.startTime,
                                          VExtraLevelHelper::GetIndexByLevelId(play.levelId) - 1));
}

static int GemsOf(const VEraseRuntimeData& play) {
    auto level = VTableManager::GetExtraLevelM3ByID(play.levelId);
    return level ? level->GemReward : 0;
}

void VEraseExtraLevelLogic::On(GameEvents::EraseLevelWon& e) {
    if (e.runtime->gameMode != MODE) return;
    BookWin(*e.runtime);
    if (const int gems = GemsOf(*e.runtime); gems > 0)
        Send(GameEvents::UserAddItem::Create(VItemType::GEM, gems, "extra_level"));
    auto event = VExtraLevelHelper::ExtraLevelEntry();
    if (IsOfThisEdition()) VExtraLevelHelper::EventData()->Success(event ? event->SuccessM3Energy : 0);
}

void VEraseExtraLevelLogic::GameSuccess(const Shared<VEraseRuntimeData>& runtime) {
    BeginResult(*runtime);
    const int gems = GemsOf(*runtime);
    VExtraLevelHelper::PushDialog<VGameExtraLevelCompleteDialog>("Game_Extra_Level_Complete_Dialog")
        ->Init(gems, own([this] { BackToEvent(); }));
    ReportWinBesideMainLevels(*runtime, runtime->festivalCurrencyCount);
    ReportToEvent(*runtime, "success", gems, runtime->endTime);
    ReportBoosters(runtime);
}

void VEraseExtraLevelLogic::GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option) {
    BeginLoss(*runtime);
    if (IsOfThisEdition()) VExtraLevelHelper::EventData()->Fail();
    ReportLoss(*runtime, option);
    ReportToEvent(*runtime, option == VEraseExitOption::MANUALLY_EXIT ? "exit" : "fail", 0, StableTime::Now());
    ReportBoosters(runtime);
    AfterFailureAdvert(own([this, levelId = runtime->levelId] {
        const bool mayTryAgain = IsOfThisEdition() && VExtraLevelHelper::IsEventRunning();
        if (!mayTryAgain || VExtraLevelHelper::IsEmptyEnergy()) return BackToEvent();
        VExtraLevelHelper::PushDialog<VM3GameExtraRestartDialog>("Game_Extra_Lose_Restart_Dialog")
            ->Init(MODE, levelId, 0, "");
    }));
}
}  // namespace VMatch3
