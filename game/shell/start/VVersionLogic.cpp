#include "game/shell/start/VVersionLogic.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/activities/achievements/VAchievementStaticConfig.h"
#include "game/level/VEraseManager.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/MainUpdateIntroductionDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/start/VMainEditionErrorDialog.h"
#include "game/shell/start/VMainVersionUpdateDialog.h"
#include "game/story/VStoryLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VVersionLogic, 50);

using VJson::VersionUpdateContent;
using UpdateType = VersionUpdateContent::UpdateType;

// In the game's zone: a flight changes no pause.
static GameDate phonesDate() { return GameDate::Of(PhoneTime::Now()); }

void VVersionLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::version_update, &PopUpdateIntroduction);
    OfferPopDialog(this, VPopEvent::recommend_update, &PopVersionUpdate);
    OfferNotice(this, Notice::NeededUpdate, [] { return IsUpdateNeeded() && ShowWaitingUpdate(); });
}

// ---- the player's record ----
void VVersionLogic::On(GameEvents::ReceiveServeVersionMap& e) {  // "112:112, 113:112"
    _leastVersions.Clear();
    std::string pairs = Replace(Replace(e.versionMapString, " ", ""), "，", ",");
    for (auto& pair : Split(pairs, ',')) {
        if (pair.empty()) continue;
        auto versions = Split(pair, ':');
        _leastVersions[ParseInt(versions[0])] = ParseInt(versions[1]);
    }
    CheckVersion();
}

void VVersionLogic::CheckVersion() {
    constexpr int ours = VGameConfig::NativeVersion;
    constexpr int AchievementVersion = VAchievement::VAchievementStaticConfig::AchievementVersion;
    auto user = VGameRuntime::UserData();
    int before = user->MaxPlayerLoginVersion;
    int newest = std::max(before, ours);
    int least = std::max({int(user->MinSupportVersion), ours, _leastVersions.Get(newest)});
    if (newest != before) {
        user->MaxPlayerLoginVersion = newest;
        // Whoever is in the middle of one of the last levels finishes it as he knows it.
        int level = user->GetLevel();
        if (level >= VGameRuntime::GameConfig()->LastVersionLevelLimit && level != user->GetFinishedLevel())
            user->m3UserData->useLastVersionLevel = true;
    }
    user->MinSupportVersion = least;
    DEBUG_INFO("MaxPlayerLoginVersion", std::to_string(newest));
    DEBUG_INFO("MinSupportVersion", std::to_string(least));
    DEBUG_INFO("ClinetMinSupportVersion", std::to_string(ours));

    if (least > ours)
        VUIManager::PushDialogIfNotExist<VMainEditionErrorDialog>(VMainEditionErrorDialog::TemplateName,
                                                                  {.isTop = true});
    else if (before < AchievementVersion)
        Send<VAchievementEvent::InitAchievement>();
    else if (before == AchievementVersion)
        Send<VAchievementEvent::DiffAchievement>();
}

// ---- a newer version: who has finished the last room or level would like more ----
static bool isInLastRoom(const Ref<VFurnitureGroupView>& group) {
    const auto last = VGameTableTools::GetLastRoom();
    return group && last && group->groupEntry() && group->groupEntry()->RoomId == last->Id;
}

void VVersionLogic::On(GameEvents::FinishDecorationSelect& e) {
    if (!e.isBuy || !e.confirmed || !isInLastRoom(e.furnitureGroupView)) return;
    if (VGameTableTools::IfLastRoomFinish()) RequestVersionUpdate();
}

void VVersionLogic::On(GameEvents::PassedOneMainLevel&) {
    if (VGameTableTools::IfPassEndLevel()) RequestVersionUpdate();
}

void VVersionLogic::RequestVersionUpdate() {
    VGameNetwork::RequestVersionUpdate([](bool success, const VersionUpdateContent& content) {
        if (success)
            take(content);
        else
            Log::Warning("request version update error!");
    });
}

void VVersionLogic::RecodeVersionUpdateInfo(const Json& answer) {
    try {
        VersionUpdateContent content;
        content.FromJson(answer);
        take(content);
    } catch (const std::exception& e) {
        Log::Error("version update fail error: {0}", e.what());
    }
}

static bool busy() {
    auto story = VGameRuntime::GetLogic<VStoryLogic>();
    return VGameRuntime::IsIntroRunning() || VMatch3::VEraseManager::IsInM3() || (story && story->HasStoryRunning()) ||
           !VUIManager::FindDialogByName("Main_Dialog") || VUIManager::HasLoginUI();
}

void VVersionLogic::take(const VersionUpdateContent& content) {
    bool must = content.update_type == UpdateType::MUST_UPDATE;
    if (!must && content.update_type != UpdateType::SUGGEST_UPDATE) return;
    waitingVersionUpdate = content;
    if (must && !busy()) ShowWaitingUpdate();
}

bool VVersionLogic::IsUpdateNeeded() {
    return waitingVersionUpdate && waitingVersionUpdate->update_type == UpdateType::MUST_UPDATE;
}

// A needed update stays due: whatever closes its dialog, it comes again.
Ref<VGameDialogBase> VVersionLogic::ShowWaitingUpdate() {
    const VersionUpdateContent content = *waitingVersionUpdate;
    if (!IsUpdateNeeded()) waitingVersionUpdate.reset();
    return ShowVersionUpdate(content);
}

Ref<VMainVersionUpdateDialog> VVersionLogic::ShowVersionUpdate(const VersionUpdateContent& content) {
    bool must = content.update_type == UpdateType::MUST_UPDATE;
    if (!must) VTimeUtils::SaveDateTime(VERSION_UPDATE_KEY, phonesDate().AsWritten());
    const char* name = must ? "Main_Compel_Update_Dialog" : "Main_Recommend_Update_Dialog";
    auto dialog = VUIManager::FindDialogByName(name).as<VMainVersionUpdateDialog>();
    if (!dialog) dialog = VUIManager::PushDialog<VMainVersionUpdateDialog>(name, {.isTop = true});
    dialog->SetShowInfo(content);
    return dialog;
}

Ref<VGameDialogBase> VVersionLogic::PopVersionUpdate(VPopCondition condition) {
    const bool isDue = waitingVersionUpdate && (IsUpdateNeeded() || MaySuggestUpdate(condition));
    return isDue ? ShowWaitingUpdate() : nullptr;
}

// Never to beginners. Others hear of it at each login, and besides only after a pause.
bool VVersionLogic::MaySuggestUpdate(VPopCondition condition) {
    auto config = VGameRuntime::GameConfig();
    if (VGameRuntime::UserData()->GetLevel() < config->RecommendUpdateLevel) return false;
    const double since = phonesDate() - GameDate(VTimeUtils::LoadDateTime(VERSION_UPDATE_KEY, {}));
    return since > config->RecommendUpdateGuide || condition == VPopCondition::logged_in;
}

// ---- what this version brought ----
// The newest notice that the player has not seen. From now on he has seen all of them.
static Row<VTableVersionUpdate::Entry> takeNotice() {
    Row<VTableVersionUpdate::Entry> newest, notice;
    auto newer = [](auto row, auto than) { return !than || row->Id > than->Id; };
    for (auto row : VTableManager::GetVersionUpdate().entries)
        if (newer(row, newest)) newest = row;
    if (!newest) return nullptr;
    auto& seen = VGameRuntime::UserData()->UpdateIntroductionEntryId;
    int from = seen == -1 ? newest->Id - 1 : int(seen);  // -1: he was never told, and hears only of the newest
    for (auto row : VTableManager::GetVersionUpdate().entries)
        if (row->Id > from && row->ShowUpdate == 1 && newer(row, notice)) notice = row;
    seen = newest->Id;
    return notice;
}

Ref<VGameDialogBase> VVersionLogic::PopUpdateIntroduction() {
    constexpr int ours = VGameConfig::NativeVersion, fromLevel = 10;
    auto notice = takeNotice();
    if (!notice) return nullptr;
    auto user = VGameRuntime::UserData();
    int known = user->UpdateIntroductionVer;
    if (known == 0) known = Preferences.GetInt("update_introduction_ver");  // older saves have it there
    if (known >= ours || (known > 0 && user->GetLevel() < fromLevel)) return nullptr;
    user->UpdateIntroductionVer = ours;
    if (known == 0) return nullptr;  // to a new player everything is new
    auto dialog = VUIManager::PushDialog<MainUpdateIntroductionDialog>("Main_Version_Update_Dialog");
    dialog->Init(notice);
    return dialog;
}
