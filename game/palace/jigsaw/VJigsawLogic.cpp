#include "game/palace/jigsaw/VJigsawLogic.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialogs.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VJigsawLogic, 1040);

using Helper = VJigsawHelper;

void VJigsawLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<VJigsawLogic>(this));
    FollowEvent(this, ActivityTag(), &CheckState);
    OfferPopDialog(this, VPopEvent::palace_puzzle_start, &OfferStart);
    OfferPopDialog(this, VPopEvent::palace_puzzle_end, &OfferEnd);
    OfferPopDialog(this, VPopEvent::palace_quest_tips, &OfferQuestTips);
}

int VJigsawLogic::CurrentEventId() const {
    auto row = EventNow::Of(ActivityTag()).RunningRow();
    return row ? row->Id : -1;
}

// ---- periods ----
// Without the server a period that he was in goes on, but none begins.
void VJigsawLogic::CheckState(const EventNow& now) {
    if (!now.isKnown) return;
    auto event = now.RunningRow();
    const bool canRun = event && now.bundle != EventBundle::Missing &&
                        VTableManager::GetJigsawPuzzleByID(GameUtils::TryToConvertStringToInt(now.parameter));
    const int uniqueId = canRun ? VActivityHelper::GetLoopActivityUniqueId(event->Id) : 0;
    const bool isSame = canRun && uniqueId == Helper::JigsawData().ID();
    if (Helper::JigsawData().IsOpen() && isSame) return;
    const bool mayOpen = canRun && now.CanShow() && (now.isOnline ? now.isUnlocked : isSame);
    // Periods share their pictures: a finished jigsaw stays so until a chapter brings another one.
    if (mayOpen && !Helper::IsJigsawFinish())
        Open(uniqueId, event, !isSame);
    else if (Helper::JigsawData().IsOpen())
        Close();
}

void VJigsawLogic::Open(int uniqueId, Row<VTableEvent::Entry> event, bool isNew) {
    if (Helper::JigsawData().IsOpen()) Close();
    Helper::JigsawData().Open(uniqueId, event->Id, GameUtils::TryToConvertStringToInt(event->EventParam[1]), isNew);
    Send<JigsawEvents::UpdatePalacePuzzleState>();
}

void VJigsawLogic::Close() {
    Helper::JigsawData().Close();
    Send(JigsawEvents::RefreshJigsawEventState::Create(false));
}

// ---- levels ----
void VJigsawLogic::On(GameEvents::EraseStartGame&) {
    if (!Helper::HasQuests()) return;
    Helper::JigsawData().TryRefreshQuest(Helper::PalaceJigsawId);
    const Jigsaw::PalaceQuestPackage begun{Jigsaw::QuestType1::level_challenge, Jigsaw::QuestType2::level};
    Helper::JigsawData().AddQuestProgress(Helper::PalaceJigsawId, {{begun, 1}});
}

// Heard before the level's mode forgets the attempts, since this logic came later. Levels of the weekly challenge count
// as begun only.
void VJigsawLogic::On(GameEvents::EraseLevelWon& e) {
    if (e.runtime->gameMode != VMatch3::VGameMode::CHALLENGE) CountLevel(*e.runtime);
}

void VJigsawLogic::CountLevel(VMatch3::VEraseRuntimeData& play) {
    if (!Helper::HasQuests()) return;
    Helper::JigsawData().TryRefreshQuest(Helper::PalaceJigsawId);
    Helper::JigsawData().AddQuestProgress(Helper::PalaceJigsawId, Helper::CountLevel(play));
}

// ---- what opens by itself ----
Ref<VGameDialogBase> VJigsawLogic::OfferStart() {
    if (!Helper::IsActivityOpen() || Helper::IsJigsawFinish() || Helper::JigsawData().Poped ||
        !Helper::IsResourceReady())
        return nullptr;
    Helper::JigsawData().Poped = true;
    return VUIManager::PushDialogIfNotExist<VMainPalacePuzzleStartDialog>("Main_Palace_Puzzle_Start_Dialog");
}

// Until the calendar is here, a closed record may only mean that nobody knows yet.
Ref<VGameDialogBase> VJigsawLogic::OfferEnd() {
    const bool goesOn = Helper::IsActivityOpen() && !Helper::IsJigsawFinish();
    if (goesOn || !VEventHelper::IsActivityAndCalenderInit() || !Helper::IsResourceReady()) return nullptr;
    return Helper::ShowPalacePuzzleEndDialog();
}

static bool isOnThePalaceMap(VPopCondition condition) {
    return condition == VPopCondition::enter_palace || condition == VPopCondition::palace_m3_pass ||
           condition == VPopCondition::palace_m3_fail;
}

static bool isAchievementDue() {
    const VAchievementData& achievements = VAchievementHelper::AchievementData();
    return achievements.IsAchievementEnabled() && !achievements.GetAllAcommplishedUnNoticed().empty();
}

Ref<VGameDialogBase> VJigsawLogic::OfferQuestTips(VPopCondition condition) {
    if (!Helper::HasQuests() || Helper::IsJigsawFinish()) return nullptr;
    if (Helper::JigsawData().TryRefreshQuest(Helper::PalaceJigsawId)) return nullptr;
    if (!Helper::JigsawData().RewardIsAvailableAndPromptable(Helper::PalaceJigsawId) || !Helper::IsResourceReady())
        return nullptr;
    if (!isOnThePalaceMap(condition) && (!IsHomeCalm() || isAchievementDue())) return nullptr;
    return VMainPalaceQuestNotificationDialog::Show();
}

// ---- its bundle ----
void VJigsawLogic::TryManuallyLoadEventBundle() {
    const std::string bundle = Helper::BundleName();
    const bool isOver = !Helper::IsActivityOpen() && !Helper::JigsawData().IsShowEnd;
    if (!isOver || VEventHelper::IsReadyOrNotNeeded(bundle)) return;
    Log::Info("[VJigsawLogic] {0} TryManuallyLoadBundle bundleName:{1}", Helper::activityTag, bundle);
    Send(GameEvents::ActivityLoadBundleManually::Create(bundle));
}
