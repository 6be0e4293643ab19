#include "game/activities/pet/VMainPetCoinGetDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/juice/VJuiceActiveDialogHelper.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPetCoinGetItem, "VMainPetCoinGetItem");
TYPE_NAME(VMainPetCoinGetDialog, "Main_Pet_Coin_Get_Dialog");
TYPE_NAME(VMainPetCoinForAchievementDialog, "Main_Pet_Coin_Get_2_Dialog");

// ---- a row ----
void VMainPetCoinGetItem::Init(const VGetPetCoinEventData& data, Function<void(int)> goCallback) {
    _data = data;
    _goCallback = std::move(goCallback);
    for (auto& shown : {goBtn, goUnlock, txtUnlockTitle->object}) shown->SetActive(data.isOpen);
    for (auto& shown : {goLock, txtlockTitle->object}) shown->SetActive(!data.isOpen);
    if (data.id == VMainPetCoinGetDialog::dailyQuestId)
        ShowQuests();
    else
        ShowEvent();
}

void VMainPetCoinGetItem::ShowQuests() {
    GameUtils::AssignRawImage(icon, std::string("Icon/pet/daily_quest_icon") + (_data.isOpen ? "" : "_locked"));
    VLocalizeLabel::SetText(txtUnlockTitle, "TID_UI_DAILY_QUEST");
    VLocalizeLabel::SetText(txtlockTitle, "TID_CODE_PET_DAILY_QUEST", VGameTableTools::DailyTaskOpenLevel());
}

void VMainPetCoinGetItem::ShowEvent() {
    if (!_data.isOpen) {
        GameUtils::AssignRawImage(icon, "Icon/pet/icon_locked");
        VLocalizeLabel::SetText(txtlockTitle, "TID_UI_PET_EVENT_LOCKED");
        return;
    }
    auto event = VTableManager::GetEventByID(_data.id);
    if (!event) return Log::Error("VMainPetCoinGetItem event dont found eventId:{0}", _data.id);
    GameUtils::AssignRawImage(icon, event->Icon);
    VLocalizeLabel::SetText(txtUnlockTitle, event->Title);
}

void VMainPetCoinGetItem::Removed() { VResourceManagerEx::DestroyRawImageTexture(icon); }

// ---- which events ----
bool VMainPetCoinGetDialog::CheckEventOpen(Row<VTableEvent::Entry> event) {
    const std::string tag = VActivityHelper::TagOf(event);
    if (tag == VBeatLevelHelper::activityTag) {
        int beatLevelId = 0;
        return VBeatLevelHelper::IsActivityOpen() && TryParse(event->GetEventParamByIndex(1), beatLevelId) &&
               VBeatLevelHelper::BeatLevelData().beatLevelId() == beatLevelId;
    }
    if (tag == VJuiceActiveHelper::ActivityTag)
        return VJuiceActiveHelper::IsJuiceOpen() && !VJuiceActiveHelper::IsJuiceActivityFinished();
    if (tag == VTournamentHelper::ActivityTag) return VTournamentHelper::IsOpen() && !VTournamentHelper::IsBeginner();
    if (tag == VBattlePassHelper::ActivityTag) return VBattlePassHelper::IsActivityOpen();
    return tag == VBakeCakeHelper::ActivityTag && VBakeCakeHelper::IsEventRunning() &&
           VBakeCakeHelper::IsOtaBundleReady(event->Id);
}

List<VGetPetCoinEventData> VMainPetCoinGetDialog::Initialized() const {
    struct Candidate {
        Row<VTableEvent::Entry> event;
        bool isBattlePass;
        GameDate end;
    };
    List<Candidate> candidates;
    for (auto& period : VUserData::Current()->calenderData->runningEvents()) {
        auto event = VTableManager::GetEventByID(period->eventId);
        if (period->silent || !event || event->GetPetCoin != 1 || !CheckEventOpen(event)) continue;
        candidates.push_back(
            {event, VActivityHelper::TagOf(event) == VBattlePassHelper::ActivityTag, period->dateEndTime});
    }
    std::ranges::stable_sort(candidates, [](const Candidate& a, const Candidate& b) {
        return a.isBattlePass != b.isBattlePass ? a.isBattlePass : a.end < b.end;
    });

    constexpr int rowCount = 4;
    const bool hasQuests = VUserData::Current()->dailyTaskData->isDailyTaskAvailable();
    List<VGetPetCoinEventData> rows{
        {dailyQuestId, hasQuests, hasQuests ? EventOrder::OpenDailyQuest : EventOrder::UnOpenDailyQuest}};
    for (auto& candidate : candidates)
        if (rows.Count() < rowCount) rows.push_back({candidate.event->Id, true, EventOrder::OpenEvent});
    while (rows.Count() < rowCount) rows.push_back({0, false, EventOrder::UnValidEvent});
    std::ranges::stable_sort(rows, {}, &VGetPetCoinEventData::order);
    return rows;
}

void VMainPetCoinGetDialog::Init() {
    itemTemplate->SetActive(false);
    GameUtils::RemoveAllChildren(content);
    for (auto& row : Initialized()) {
        auto item = Clone(itemTemplate, content);
        item->SetActive(true);
        item->Get<VMainPetCoinGetItem>()->Init(row, [this](int eventId) { OnGo(eventId); });
    }
}

// Also closes where the base ignores the key, as during a tutorial.
void VMainPetCoinGetDialog::OnBackKey() {
    VGameDialogBase::OnBackKey();
    OnClose();
}

// ---- the way there ----
void VMainPetCoinGetDialog::OnGo(int eventId) {
    if (eventId == dailyQuestId) {
        CloseAndPreserveMask();
        return VMainManageDialog::Open(VManageTab::Quest);
    }
    auto event = VTableManager::GetEventByID(eventId);
    if (!event) return Log::Error("OnGo dont found entry event {0}", eventId);
    if (!event->OtaBundle.empty() && !VResourceManagerEx::IsLatestReady(VAssetBundleName(event->OtaBundle)))
        return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    if (!CheckEventOpen(event)) {
        GameUtils::Prompt("TID_UI_EVENT_FINISHED");
        return Init();
    }
    if (OpenEvent(event)) CloseDialog();
}

bool VMainPetCoinGetDialog::OpenEvent(Row<VTableEvent::Entry> event) {
    const std::string tag = VActivityHelper::TagOf(event);
    if (tag == VBeatLevelHelper::activityTag)
        return bool(
            VBeatLevelHelper::ShowBeatLevelOpenDialog(VBeatLevelHelper::BeatLevelData().beatLevelId(), {}, true));
    if (tag == VJuiceActiveHelper::ActivityTag) return bool(VJuiceActiveDialogHelper::OpenMainDialog());
    if (tag == VTournamentHelper::ActivityTag) {
        VTournamentHelper::OpenTournamentRankDialog(own([this] {
            if (!gone()) CloseDialog();
        }));
        return false;
    }
    if (tag == VBattlePassHelper::ActivityTag) {
        const std::string bundle = VBattlePassHelper::GetCurBattlePassBundleName();
        if (VUserData::Current()->battlePassData->Poped) return bool(VBattlePassHelper::ShowBattlePassDialog(bundle));
        return bool(
            VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Battle_Pass_Start_Dialog", {.bundleName = bundle}));
    }
    return tag == VBakeCakeHelper::ActivityTag &&
           VUIManager::PushDialog<VGameDialogBase>("Main_Bake_Cake_Dialog", {.bundleName = event->OtaBundle});
}

// ---- where achievements bring them ----
void VMainPetCoinForAchievementDialog::Start() {
    auto item = VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(VItemType::PET_COIN));
    const std::string name = GameUtils::Localization(item->Title);
    VLocalizeLabel::SetText(txtTitle, "TID_CODE_PET_COIN_GET_TITLE", name);
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_PET_COIN_GET_2_DESC", name);
}

void VMainPetCoinForAchievementDialog::OnGo() { VMainManageDialog::Open(VManageTab::Achievement); }
