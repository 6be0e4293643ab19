#include "game/activities/extralevel/VExtraLevelHelper.h"

#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/extralevel/VMainExtraLevelDialog.h"
#include "game/level/VEraseManager.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/queries/Search.h"

using Helper = VExtraLevelHelper;

// ---- the edition ----

Ptr<VExtraLevelData> Helper::EventData() { return VUserData::Current()->ExtraLevelData.get(); }

Row<VTableExtraLevel::Entry> Helper::ExtraLevelEntry() {
    auto event = EventEntry();
    return event ? VTableManager::GetExtraLevelByID(GameUtils::TryToConvertStringToInt(event->EventParam[1])) : nullptr;
}

std::string Helper::BundleName() {
    auto event = EventEntry();
    return event && !GameUtils::IsConfigStringNull(event->OtaBundle) ? event->OtaBundle : "";
}

// ---- its levels ----

int Helper::MaxLevelNum() { return ExtraLevelEntry() ? VTableExtraLevel::Entry::M3IdCount : 0; }

int Helper::GetLevelId() {
    auto edition = ExtraLevelEntry();
    return edition ? edition->GetM3IdByIndex(EventData()->LevelIndex()) : -1;
}

int Helper::GetIndexByLevelId(int levelId) {
    auto edition = ExtraLevelEntry();
    const int index = edition ? IndexOf(edition->M3Id, levelId) : -1;
    return index < 0 ? -1 : index + 1;
}

bool Helper::IsInExtraLevel() {
    auto play = VMatch3::VEraseManager::CurrentPlay();
    return play && play->gameMode == VMatch3::VGameMode::EXTRALEVEL;
}

// ---- energy ----

int Helper::MaxEnergy() {
    auto edition = ExtraLevelEntry();
    return edition ? edition->MaxEnergy : 0;
}

int Helper::GetItemEnergyId() {
    auto edition = ExtraLevelEntry();
    return edition ? edition->ItemEnergyId : 0;
}

int Helper::GetEnergyRecoveryFullCountDown() {
    auto edition = ExtraLevelEntry();
    const StableTime began = EventData()->CdStart;
    return edition && began > 0 ? began + edition->EnergyRecoverCd - StableTime::Now() : 0;
}

// ---- chests ----

List<int> Helper::GetReachRewardChestIds(int levelIndex) {
    List<int> reached;
    auto edition = ExtraLevelEntry();
    if (!edition || levelIndex <= 0) return reached;
    for (int i = 0; i < edition->ChestIdCount; ++i)
        if (edition->ChestLevel[i] <= levelIndex) reached.push_back(edition->ChestId[i]);
    return reached;
}

List<int> Helper::GetUnclaimedRewardChestIds(int levelIndex) {
    return Where(GetReachRewardChestIds(levelIndex), [](int id) { return !EventData()->IsProcRewardClaimed(id); });
}

void Helper::ShowChestRewardDialog(const List<int>& chestIds, const Callback<>& closed) {
    if (chestIds.empty()) return closed();
    auto dialog = VChestRewardDialog::Push();
    if (chestIds.Count() == 1)
        dialog->Init(chestIds[0], ActivityTag);
    else
        dialog->Init(chestIds, {.slot = ActivityTag});
    for (int id : chestIds) EventData()->ReceiveProcReward(id);
    dialog->ClosedEvent += [] {  // the next edition may have waited for this
        Send(EventBase::RefreshEventState::Create(ActivityTag));
    };
    dialog->ClosedEvent += closed;
}

// ---- stories ----

static bool mayEndWith(StoryTiming timing) {
    const int event = Helper::CurrentEventId();
    return VEventHelper::IsEventStoryPass(event, StoryTiming::Start) &&
           !VEventHelper::IsEventStoryPass(event, timing) &&
           Helper::GetUnclaimedRewardChestIds(Helper::EventData()->LevelIndex()).empty();
}

bool Helper::IsShowCloseStory() {
    return IsEventClose() && EventData()->IsRealClose() && !IsEventCompleted() && mayEndWith(StoryTiming::End);
}
bool Helper::IsShowFinishStory() { return IsEventCompleted() && mayEndWith(StoryTiming::Finish); }

// ---- dialogs and tips ----

Ref<VMainExtraLevelDialog> Helper::ShowDialog() {
    return PushDialog<VMainExtraLevelDialog>(VMainExtraLevelDialog::TEMPLATE);
}
Ref<VMainExtraLevelDialog> Helper::OpenDialog() {
    return VUIManager::FindDialogByName(VMainExtraLevelDialog::TEMPLATE).as<VMainExtraLevelDialog>();
}

// Some bundles have words of their own.
std::string Helper::ThemeSuffix() {
    static const Dict<std::string, std::string> themes{{"extra_level_newyear", "NEW_"},
                                                       {"extra_level_newyear2022", "NEW_"},
                                                       {"extra_level_springfestival", "SPRING_"},
                                                       {"extra_level_midautumn", "MID_"},
                                                       {"extra_level_pet", "PET_"}};
    auto suffix = themes.Find(BundleName());
    return suffix ? *suffix : "";
}

void Helper::ShowExpiredTips() { GameUtils::Prompt("TID_UI_EXTRA_LEVEL_EXPIRED_TIPS"); }
void Helper::ShowEnergyFullTips() { GameUtils::Prompt("TID_UI_REFILL_EXTRA_ENERGY_" + ThemeSuffix() + "TIPS"); }

std::string Helper::GetShowFirstHelpKey() { return Format("show_first_extra_help_{0}", EventData()->UniqueId()); }
