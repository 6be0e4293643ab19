#include "game/home/housereturn/VHouseReturnButton.h"

#include "game/activities/EventNow.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VHouseReturnButton, "VHouseReturnButton");
static const HomeButton houseReturnButton("Button-return-house", HomeColumn::Right, 110, "house_return");

using Helper = VHouseReturnHelper;

void VHouseReturnButton::Start() {
    Listen<HouseReturnEvents::UpdateState>([this](auto&) { Init(); });
    Listen(VResourceManagerEx::ResourceUpdateChange, [this](auto task, auto) { OnResourceUpdateChange(task); });
    Init();
}

void VHouseReturnButton::Init() {
    const VHouseReturnData& data = *Helper::HouseReturnData();
    const bool isOn = data.State != VHouseReturnState::CLOSE && EventNow::Of(Helper::ActivityTag).isUnlocked;
    object->SetActive(isOn && !Helper::IsInHouseReturnFestival());
    if (!isOn) return;
    if (auto event = VTableManager::GetEventByID(data.EventId())) {
        std::string icon =
            VResourceManager::CreateSync<Sprite>(Helper::IsEventOpenOrPlay() ? event->Icon : event->IconPreNotice);
        if (!icon.empty()) IconImage->sprite = icon;
    }
    CheckDownloadState();
    UpdateCountdown();
}

void VHouseReturnButton::UpdateCountdown() {
    const int seconds = Helper::GetEventCountdown();
    if (seconds >= 0 && seconds != INT32_MAX) TimeLabel->text = GameUtils::DurationToHMSOrDayUnified(seconds);
}

// ---- a third of its bar each for the event's bundle, the festival's, and those of the rooms ----

static float RoomResourceDownloadProgress() {
    const List<int> roomIds = Helper::GetCurRoomIds();
    auto downloaded =
        std::ranges::count_if(roomIds, [](int id) { return Helper::IsRoomResourceDownloadedOrReady({id}, false); });
    return roomIds.empty() ? 0 : static_cast<float>(downloaded) / static_cast<float>(roomIds.Count());
}

void VHouseReturnButton::showProgress() {
    ProgressImage->fill = (_eventProgress + _festivalProgress + _roomProgress) / 3;
}

static void settleProgress(float& progress, bool isThere) {
    if (isThere)
        progress = 1;
    else if (progress == 1)
        progress = 0;  // what was there belonged to the last period
}

void VHouseReturnButton::CheckDownloadState() {
    settleProgress(_eventProgress, Helper::IsEventResourceDownloadedOrReady(false));
    settleProgress(_festivalProgress, Helper::IsFestivalDownloadedOrReady(false));
    settleProgress(_roomProgress, Helper::IsRoomResourceDownloadedOrReady(false));
    showProgress();
    const bool isReady = Helper::IsResourceForOpenReady();
    TimeNode->SetActive(isReady);
    ProgressNode->SetActive(!isReady);
}

void VHouseReturnButton::OnResourceUpdateChange(const Shared<VUpdateTask>& task) {
    if (!object->ActiveItself()) return;
    if (!task) return Log::Error("<VHouseReturnButton.OnResourceUpdateChange> VUpdateTask is NULL!");
    if (!task->UserData) return Log::Error("<VHouseReturnButton.OnResourceUpdateChange> VUpdateInfo is NULL!");
    const std::string bundle = task->UserData->AssetBundleName.FullName();
    const bool isEvent = bundle == Helper::GetEventBundleName();
    const bool isFestival = bundle == Helper::GetCurFestivalId();
    const bool isRoom =
        std::ranges::any_of(Helper::GetCurRoomIds(), [&](int id) { return bundle == Format("room{0}", id); });
    if (!isEvent && !isFestival && !isRoom) return;
    switch (task->Status) {
        case VTaskStatus::Todo:
        case VTaskStatus::Done: return CheckDownloadState();
        case VTaskStatus::Error: ProgressImage->fill = 0; return;
        case VTaskStatus::Start:
        case VTaskStatus::Doing:
            if (isEvent) _eventProgress = task->Progress;
            if (isFestival) _festivalProgress = task->Progress;
            if (isRoom) _roomProgress = RoomResourceDownloadProgress();
            return showProgress();
    }
}
