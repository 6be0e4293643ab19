#include "game/activities/pet/VPetIcon.h"

#include "game/activities/pet/VMainLoginPetDialog.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RepeatAlsoHidden.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

using Pet::EPetUnlockState;

TYPE_NAME(VPetIcon, "VPetIcon");
TYPE_NAME(VPetButtonNewFur, "VPetButtonNewFur");
FLY_TARGET(VPetEnterRoomTarget);

static std::string currentRoomType() {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    return room && room->entry() ? room->entry()->Type : "";
}
static bool isInPetRoom() { return currentRoomType() == VGameTableTools::ROOM_TYPE_PET; }

void VPetButtonNewFur::UpdateUI() {
    auto room = VUserData::Current()->ownedHouses->getUnlockedRoom(VPetHelper::GetPetRoomEntry());
    object->SetActive(room && room->HasNewPetFurnitureAndDecorate());
}

void VPetIcon::Start() {
    Listen<PetEvents::PetStateChange>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::LoginFinished>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::ResourceManagerExInitForceDiffed>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::ObtainFurniture>([this](auto&) {  // the record hears of it in this frame
        VelSDK::VTimerManager::Instance()->ScheduleCallback(own([this] {
            if (!gone()) UpdateUI();
        }));
    });
    UpdateUI();
}

void VPetIcon::Removed() { VResourceManagerEx::ResourceUpdateChange -= _downloadListener; }

void VPetIcon::UpdateUI() {
    const EPetUnlockState state = VPetHelper::GetCurPetState();
    Log::Info("当前宠物状态：{0}", NameOf(state));
    const std::string room = currentRoomType();
    const bool isHiddenHere = room == VGameTableTools::ROOM_TYPE_EVENT || isInPetRoom();
    object->SetActive(state != EPetUnlockState::Lock && !isHiddenHere);
    if (state == EPetUnlockState::Lock) return;

    const bool hasRoom = state == EPetUnlockState::UnlockPetRoom;
    const bool isThere = VPetHelper::IsRoomDownloaded();
    noticeIcon->SetActive(state == EPetUnlockState::PreViewPet);
    claimIcon->SetActive(state == EPetUnlockState::PetUnlockAndUnreceive);
    preViewRoomIcon->SetActive(state == EPetUnlockState::UnlockPetLockRoom);
    enterIcon->SetActive(hasRoom && isThere && !isInPetRoom());
    existIcon->SetActive(hasRoom && isThere && isInPetRoom());  // for a template that has it outside this object
    UpdateDownload(hasRoom && !isThere);
    newFur->UpdateUI();

    _countdown.Stop();
    if (state != EPetUnlockState::PreViewPet || UpdateCountdown()) return;
    _countdown = RepeatAlsoHidden(this, 0.2, [this] { return UpdateCountdown(); });
}

bool VPetIcon::UpdateCountdown() {
    const int seconds = VPetHelper::ActivityPrenoticingCountdown();
    if (seconds >= 0) {
        VLocalizeLabel::SetText(txtTime, GameUtils::DurationToHMSOrDayUnified(seconds));
        return false;
    }
    VelSDK::VTimerManager::Instance()->ScheduleCallback(own([this] {
        Send(GameEvents::ForceCheckLTStory::Create({}));
        if (!gone()) UpdateUI();
    }));
    return true;
}

// ---- its room is being downloaded ----
void VPetIcon::UpdateDownload(bool isShown) {
    VResourceManagerEx::ResourceUpdateChange -= std::exchange(_downloadListener, 0);
    downloadingIcon->SetActive(isShown);
    if (!isShown) return;
    List<BundleShares::Part> parts;
    const auto bundles = VPetHelper::GetPetRoomRelatedBundleNames();
    for (const std::string& name : bundles) {
        Log::Info("{0}{1}", IsLatestDownloaded(name) ? "已下载bundle名称:" : "未下载bundle名称:", name);
        parts.push_back({name, 1 / static_cast<float>(bundles.Count())});
    }
    _download.Follow(parts);
    downloadBar->fill = _download.Fill();
    _downloadListener = Listen(VResourceManagerEx::ResourceUpdateChange,
                               [this](Shared<VUpdateTask> task, std::string) { OnResourceUpdateChange(*task); });
}

void VPetIcon::OnResourceUpdateChange(const VUpdateTask& task) {
    if (task.UserData && task.Status == VTaskStatus::Done) return UpdateUI();
    if (_download.Hear(task)) downloadBar->fill = _download.Fill();
}

// ---- where it leads ----
void VPetIcon::DoWhenDownloaded(Function<void()> action) {
    if (VPetHelper::IsRoomDownloaded()) return action();
    Send(GameEvents::ShowDownloadingDetail::Create(&VPetHelper::IsRoomDownloaded, own([this] {
        if (!gone()) OnClick();
    })));
}

void VPetIcon::OnClick() {
    const EPetUnlockState state = VPetHelper::GetCurPetState();
    Log::Info("当前宠物状态：{0}", NameOf(state));
    switch (state) {
        case EPetUnlockState::PreViewPet: return VMainLoginPetPreDialog::ShowForHisTap();
        case EPetUnlockState::PetUnlockAndUnreceive:
            return Send(GameEvents::ForceCheckLTStory::Create(
                loose([] { VUIManager::PushDialog<VGameDialogBase>("Main_Login_Pet_Dialog"); })));
        case EPetUnlockState::UnlockPetLockRoom:
            return DoWhenDownloaded([] { VUIManager::PushDialog<VGameDialogBase>("Main_Pet_Room_Unlock_Dialog"); });
        case EPetUnlockState::UnlockPetRoom:
            if (isInPetRoom()) return Send<GameEvents::BackToMainRoom>();
            return DoWhenDownloaded(&VPetHelper::GotoPetRoom);
        case EPetUnlockState::None:
        case EPetUnlockState::Lock: Log::Error("未处理宠物状态：{0}", NameOf(state));
    }
}
