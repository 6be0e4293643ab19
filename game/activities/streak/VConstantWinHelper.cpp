#include "game/activities/streak/VConstantWinHelper.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/streak/VGameConstantWinBaseDialog.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VUIManager.h"

using Helper = VConstantWinHelper;

namespace {
using enum VConstantWinType;

constexpr ConstantWinKind KINDS[] = {
    {COMMON, "common", false, "Main_Constant_Win_Dialog", "Main_Constant_Win_Bottom_Dialog", "Game_Constant_Win_Dialog",
     "main_constant_ui"},
    {NEWBIE, "newer", false, "Main_Constant_Win_Dialog", "Main_Constant_Win_Bottom_Dialog", "Game_Constant_Win_Dialog",
     "main_constant_ui"},
    {REDUCE, "reduce", false, "Main_Reduce_Constant_Dialog", "Main_Reduce_Constant_Bottom_Dialog",
     "Game_Reduce_Constant_Dialog", "main_reduce_ui"},
    {COMMONRESKIN, "common_reskin", true, "Main_Constant_Win_Reskin_Dialog", "Main_Constant_Win_Reskin_Bottom_Dialog",
     "Game_Constant_Win_Reskin_Dialog", "main_reskin_ui"},
    {REDUCESPECIAL, "reduce_special", true, "Main_Specific_Reduce_Constant_Dialog",
     "Main_Reduce_Special_Constant_Bottom_Dialog", "Game_Reduce_Special_Constant_Dialog", "main_reduce_special"},
    {PRECLEAR, "pre_clear", true, "Main_Pre_Clear_Constant_Dialog", "Main_Constant_Clear_Win_Bottom_Dialog",
     "Game_Clear_Constant_Win_Dialog", "main_constant_clear_ui"},
    {COMMON6, "common_6", true, "Main_Special_Common_6_Constant_Dialog", "Main_Constant_Common_6_Bottom_Dialog",
     "Game_Common_6_Constant_Win_Dialog", "main_constant_common_6_ui"},
};

const ConstantWinKind& presentKind() {
    auto kind = Helper::KindOf(Helper::Data().winType());
    return kind ? *kind : KINDS[0];
}

Ref<VGameDialogBase> push(const char* name) {
    return VUIManager::PushDialog<VGameDialogBase>(
        name, {.bundleName = presentKind().isOfBundle ? Helper::GetRunningOtaName() : ""});
}
}  // namespace

VUserConstantWinData& Helper::Data() { return *VUserData::Current()->constantWinData; }
int Helper::GetConstantWinCount() { return Data().IsOpen() ? Data().constantWinCount() : 0; }

int Helper::GetEndCountdown() {
    return Data().isBeginner() ? VBeginnerEventHelper::GetCurrentEventCountdown()
                               : VActivityHelper::GetActivityEndCountdown(activityTag);
}

bool Helper::IsNewbieConstantWinFinished() {
    const StableTime opened = Data().openTimeForNewUser();
    return opened > 0 && StableTime::Now() - opened > VGameRuntime::GameConfig()->ConstantWinNewerTime;
}

// ---- kinds ----

const ConstantWinKind* Helper::KindOf(WinType type) {
    auto kind = std::ranges::find(KINDS, type, &ConstantWinKind::type);
    return kind == std::end(KINDS) ? nullptr : &*kind;
}

VConstantWinType Helper::GetConstantWinType(const std::string& name) {
    auto kind = std::ranges::find_if(KINDS, [&](auto& one) { return one.name == name; });
    return kind == std::end(KINDS) ? INVALID : kind->type;
}

std::string Helper::GetConstantWinTypeString(WinType type) {
    auto kind = KindOf(type);
    return kind ? kind->name : "";
}

// ---- levels ----

List<Helper::Entry> Helper::GetConstantWinEntries(const std::string& kind) {
    return Where(VTableManager::GetConstantWin().entries, [&](auto row) { return !kind.empty() && row->Type == kind; });
}

List<Helper::Entry> Helper::GetConstantWinEntries() {
    return GetConstantWinEntries(GetConstantWinTypeString(Data().winType()));
}

int Helper::LevelOf(const List<Entry>& rows, int wins) {
    return Where(rows, [&](auto row) { return row->ConstantWinLevel <= wins; }).Count() - 1;
}

int Helper::MostWins(const List<Entry>& rows) {
    auto highest = Greatest(&VTableConstantWin::Entry::ConstantWinLevel, rows);
    return highest ? highest->ConstantWinLevel : -1;
}

Helper::Entry Helper::GetConstantWinEntry() {
    const int level = GetConstantWinLevel();
    return level < 0 ? nullptr : GetConstantWinEntries()[level];
}

int Helper::GetConstantEntryItemCount(int wins) {
    const int level = GetConstantWinLevel(wins);
    return level < 0 ? 0 : GetConstantEntryItemCount(GetConstantWinEntries()[level]);
}

int Helper::GetConstantEntryItemCount(Entry row) {
    int count = 0;
    for (int slot = 0; slot < row->ExtraBoosterCount; ++slot) count += GivesBooster(row, slot);
    return count;
}

bool Helper::GivesBooster(Entry row, int slot) {
    return slot < row->ExtraBoosterCount && !row->ExtraBooster[slot].empty() && row->ExtraBoosterNum[slot] > 0;
}

int Helper::GetConstantWinAnimationIndex(bool success) {
    // Each level of this kind gives one booster more. After a loss the level that is left counts, not the lost one.
    if (Data().winType() == REDUCESPECIAL) return GetConstantEntryItemCount(Data().constantWinCount()) - 1;
    return GetConstantWinLevel(success ? Data().constantWinCount() : Data().loseWinCount());
}

void Helper::ReportLevelChange(int levelBefore) {
    const int level = Data().Level();
    Report(level - levelBefore, level, IdOfEvent());
}

void Helper::Report(int addNum, int times, const std::string& event) {
    Send(BiEvents::VGB_ConstantWin::Create(addNum, times, GetConstantWinTypeString(Data().winType()), event));
}

// ---- its event ----

std::string Helper::IdOfEvent() {
    auto event = GetRunningTableEventEntry();
    return event ? std::to_string(event->Id) : "";
}

Row<VTableEvent::Entry> Helper::GetRunningTableEventEntry() {
    return Data().isBeginner() ? VTableManager::GetEventByID(VBeginnerEventHelper::CurrentEventId())
                               : EventNow::Of(activityTag).RunningRow();
}

std::string Helper::GetRunningOtaName() {
    auto event = GetRunningTableEventEntry();
    return event ? event->OtaBundle : "";
}

std::string Helper::GetRunningOtaTemplatePath(const std::string& name) {
    return Format("Event/{0}/Templates/{1}", GetRunningOtaName(), name);
}

std::string Helper::GetFlagsTemplatePath() {
    const ConstantWinKind& kind = presentKind();
    return kind.isOfBundle ? GetRunningOtaTemplatePath(kind.flags) : Format("Widgets/{0}", kind.flags);
}

// ---- its dialogs ----

bool Helper::HasItsDialogs() { return !presentKind().isOfBundle || EventNow::Of(activityTag).CanShow(); }

Ref<VGameDialogBase> Helper::ShowConstantWinDetailDialog() {
    if (HasItsDialogs()) return push(presentKind().detail);
    GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    return nullptr;
}

Ref<VGameDialogBase> Helper::ShowConstantWinBottomDialog() { return push(presentKind().bottom); }

// Without such a dialog the boosters stand on the board at once.
Ref<VGameConstantWinBaseDialog> Helper::ShowInGameConstantWinDialog() {
    if (!VUIManager::HasDialog(presentKind().inGame, GetRunningOtaName())) return nullptr;
    return push(presentKind().inGame).as<VGameConstantWinBaseDialog>();
}
