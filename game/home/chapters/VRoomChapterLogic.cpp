#include "game/home/chapters/VRoomChapterLogic.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VRoomChapterLogic, 400);

using namespace GameEvents;

void VRoomChapterLogic::registerEvents() {
    Listen(VResourceManagerEx::ResourceUpdateChange,
           [this](auto task, auto errorMessage) { OnResourceUpdateChange(task, errorMessage); });
    OfferNotice(this, Notice::LockedRoom, &ShowUnlockTip);
    InitRoomBundleData();
}

// ---- downloads ----

void VRoomChapterLogic::InitRoomBundleData() {
    m_roomBundles.Clear();
    for (auto room : VTableManager::GetRoom().entries)
        m_roomBundles[room->Id] = Shared<VRoomBaseBundle>::Make(room->Id);
    Send<ResourceManagerExInitRoomBundleInfosInited>();
}

bool VRoomChapterLogic::CheckRoomNeedLatestResource(int roomId) {
    auto room = VTableManager::GetRoomByID(roomId);
    return room && Preferences.GetInt(Format(Key_Room_Min_Native_Ver, roomId)) < room->MinNativeVer;
}

void VRoomChapterLogic::SaveRoomNeedNewResource(int roomId) {
    if (VTableManager::GetRoomByID(roomId))
        Preferences.SetInt(Format(Key_Room_Min_Native_Ver, roomId), VGameConfig::NativeVersion);
}

// The room that the player asked for last is shown as downloading before its download begins, and only that one.
void VRoomChapterLogic::On(DownloadRoom& e) {
    auto bundle = m_roomBundles.Get(e.roomId);
    if (!bundle) return;
    VResourceStatus status = bundle->RoomBundleStatus();
    bundle->ForgetError();
    if (status == VResourceStatus::DownloadWait && e.roomId != _clickRoomId) {
        const int previousId = std::exchange(_clickRoomId, e.roomId);
        auto tellPrevious = [previousId](VResourceStatus previous, float progress, float seconds, bool hasFailed) {
            if (previous == VResourceStatus::DownloadWait)
                Send(RefreshRoomDownloadState::Create(previousId, previous, progress, seconds, hasFailed));
        };
        Send(CheckRoomDownloadState::Create(previousId, loose(tellPrevious)));
        status = VResourceStatus::Downloading;
    }
    Send(ResourceSetRoomBundlesToTop::Create(e.roomId));
    Log::Info("DownloadRoom {0} roomId:{1}", NameOf(status), e.roomId);
    e.updateCallBack(status, bundle->Progress(), bundle->DownloadTime(), bundle->isDownloadError());

    if (VResourceManagerEx::CheckStorageEnoughSilently()) return;
    auto isPresent = [bundle] { return bundle->RoomBundleStatus() == VResourceStatus::BundleUnuse; };
    Send(ShowDownloadingDetail::Create(isPresent, {}));
}

void VRoomChapterLogic::On(CheckRoomDownloadState& e) {
    auto bundle = m_roomBundles.Get(e.roomId);
    if (!bundle) return;
    VResourceStatus status = bundle->RoomBundleStatus();
    if (status == VResourceStatus::DownloadWait && e.roomId == _clickRoomId) status = VResourceStatus::Downloading;
    e.updateCallBack(status, bundle->Progress(), bundle->DownloadTime(), bundle->isDownloadError());
}

// Answers whether the room list has to hear of it. Only the download of the room's own bundle moves its bar.
static bool followDownload(VRoomBaseBundle& bundle, const VUpdateTask& task, bool isItsOwn) {
    switch (task.Status) {
        case VTaskStatus::Todo: bundle.SetProgress(0); return false;
        case VTaskStatus::Start:
        case VTaskStatus::Doing:
            if (isItsOwn) bundle.OnDownloadStart(task.Progress);
            return isItsOwn;
        case VTaskStatus::Error:
            if (isItsOwn) bundle.OnDownloadError();
            return isItsOwn;
        case VTaskStatus::Done:
            if (!isItsOwn) return true;
            bundle.OnDownloadDone();
            VRoomChapterLogic::SaveRoomNeedNewResource(bundle.roomId);
            return true;
    }
    return false;
}

void VRoomChapterLogic::OnResourceUpdateChange(const Shared<VUpdateTask>& task, const std::string& /*errorMessage*/) {
    if (!task || !task->UserData) return;
    for (auto& [roomId, bundle] : Dict(m_roomBundles))  // a listener may have the bundles made anew
        for (auto info : bundle->infos) {
            if (!info || info->AssetBundleName != task->UserData->AssetBundleName) continue;
            if (followDownload(*bundle, *task, VRoomBaseBundle::IsRoomBundle(info)))
                Send(UpdateRoomDownloadState::Create(bundle.get()));
        }
}

void VRoomChapterLogic::On(ClearRoomCache& e) {
    const int leftId = std::exchange(_lastRoomId, e.roomId);
    if (leftId == -1 || leftId == e.roomId) return;
    Log::Info("ClearRoomCache roomId:{0} cleared:{1}", e.roomId, leftId);
    auto leftHouse = VGameTableTools::FindHouseForRoom(leftId);
    const bool isHouseLeft = leftHouse && leftHouse != VGameTableTools::FindHouseForRoom(e.roomId);
    Send(ResourceUnloadRoomBundles::Create(leftId, isHouseLeft ? leftHouse->Id : -1));
}

// ---- "play on to open the next room" ----

void VRoomChapterLogic::ShowLockLevelTip(int level, const std::string& title, const std::string& descCode,
                                         Callback<> doneAction) {
    VCommonMessageImageDialog::Show()
        ->SetTitle("TID_UI_KEEP_PLAY_LEVEL")
        ->SetDesc(GameUtils::Localization(descCode, level, GameUtils::Localization(title)))
        ->SetButtonText("TID_CODE_GO")
        ->SetImage("Icon/common/pic_go_m3", true, 1.205f)
        ->SetDoneAction(std::move(doneAction));
}

void VRoomChapterLogic::On(GameEvents::ShowLockLevelTip& e) {
    if (!e.roomData || !e.lockEntry) return;
    ShowLockLevelTip(e.roomData->entry()->LevelNextRoom, e.lockEntry->Title, "TID_CODE_KEEP_PLAY_LEVEL_DESC", [] {
        VUIManager::PopDialog("Main_New_Room_Chapter_Dialog");
        VGameStartButton::PrepareNextLevel();
    });
}

bool VRoomChapterLogic::ShowUnlockTip() {
    VOwnedHousesData& houses = *VUserData::Current()->ownedHouses;
    auto room = houses.currentRoom();
    if (!room || !room->IsBeautyEnoughAndNotLevelEnough() || !VUIManager::GetTop().as<VMainDialog>()) return false;
    auto next = VGameTableTools::GetRoomUnlockNextRoomEntry(room->id());
    const std::string shownKey = Format(Key_Room_Unlock_Reinder, room->id());
    if (!next || room != houses.MainNewRoomData() || Preferences.GetInt(shownKey) > 0) return false;
    Preferences.SetInt(shownKey, PhoneTime::Now().Number());
    ShowLockLevelTip(room->entry()->LevelNextRoom, next->Title, "TID_CODE_KEEP_PLAY_LEVEL_DESC_IN_ROOM",
                     &VGameStartButton::PrepareNextLevel);
    return true;
}
