// What a tap on a room's icon does.
#include "game/events/Ask.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/room/list/VMainRoomListDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"

using Chapter = VRoomChapterHelper;
using GameUtils::Localization;
using GameUtils::Prompt;

void VMainRoomListRoomIcon::OnClicked() {
    if (isClickRoomEnterMain) return;
    if (_roomEntry != PlaceOfList(*this).CurrentRoomEntry)
        return Send(RoomListEvent::NotifySwitchRoom::Create(_roomEntry->Id));
    if (Chapter::IsForeshowRoomEntry(_roomEntry)) {
        if (_roomEntry->Type == "main") return Prompt("TID_CODE_MAIN_FORESHOW_TIPS");
        if (isFestivalRoom()) return Prompt("TID_CODE_FESTIVAL_FORESHOW_TIPS");
        return Log::Error("VMainRoomListRoomIcon.OnClicked: _roomEntry.Type should be 'main' or 'festival'!");
    }
    if (!isFestivalRoomExpired() && Chapter::IsFestivalRoomExpired(_roomEntry, false)) {  // since the list has opened
        ChangeFestivalState(FestivalState::Expired);
        UpdateUi();
    }
    if (isFestivalRoomExpired() && !VFestivalHelper::IsFestivalOvertimeButNotPurchased(GetFestivalId()))
        return Prompt("TID_CODE_FESTIVAL_ROOM_EXPIRED_DESC");
    if (IsOpen()) return OnOpenRoomClicked();
    if (isComingSoon()) return Prompt("TID_CODE_NEW_ROOM_IS_COMING_SOON");
    OnLockedRoomClicked();
}

void VMainRoomListRoomIcon::OnOpenRoomClicked() {
    if (isDownloaded()) return EnterRoom();
    if (isUndownloaded()) {
        if (isFestivalRoom() && !Chapter::IsInMySweetHome()) return Prompt("TID_CODE_FESTIVAL_ROOM_EXPIRED_DESC");
        return RequestDownload();
    }
    Ref<VMainRoomListRoomIcon> self = this;
    Send(GameEvents::ShowDownloadingDetail::Create([self] { return !self || self->isDownloaded(); }, loose([self] {
        if (self) self->OnClicked();
    })));
}

void VMainRoomListRoomIcon::RequestDownload() {
    if (isClickJumpQueue || !Ask<GameEvents::CheckNetworkAccessibleState>()) return;
    Prompt(isDownloadError ? "TID_CODE_DOWNLOAD_FAILD_TIPS" : "TID_UI_JUMP_QUEUE");
    Send(GameEvents::DownloadRoom::Create(_roomEntry->Id, DownloadListener()));
    UpdateClickJumpQueue(true);
}

// ---- locked ----

void VMainRoomListRoomIcon::OnLockedRoomClicked() {
    if (isFestivalRoom()) {
        if (std::string why = WhyFestivalIsLocked(); !why.empty()) Prompt(why);
    } else if (isPalaceRoom()) {
        if (_onlyLacksLevel) Prompt(Localization("TID_CODE_FESTIVAL_ROOM_LEVEL_TIPS", PalaceUnlockLevel()));
    } else if (_onlyLacksLevel) {
        Send(GameEvents::ShowLockLevelTip::Create(prevUnlockRoomData.get(), _roomEntry));
    } else {
        Prompt("TID_CODE_ROOM_LOCKED");
    }
}

std::string VMainRoomListRoomIcon::WhyFestivalIsLocked() const {
    const std::string id = GetFestivalId();
    const std::string name = Localization(_roomEntry->Title);
    switch (festivalState) {
        case FestivalState::None:
        case FestivalState::LockedPreNotice:
            if (!Chapter::IsInMySweetHome()) return {};
            if (prevUnlockRoomData && _roomEntry->Id != VFestivalHelper::GetFestivalFirstRoomId(id))
                return Localization("TID_CODE_FESTIVAL_ROOM_PRE_NOT_FINISHED", Localization(_prevRoomEntry->Title),
                                    name);
            return GetFestivalRoomStartTime("TID_CODE_FESTIVAL_ROOM_AVAILABLE_TIME_TIPS");
        case FestivalState::Expired:
        case FestivalState::LockedNotLevelEnough:
            if (!VGameTableTools::GetFestivalByFestivalId(id)) return {};
            return Localization("TID_CODE_FESTIVAL_ROOM_LEVEL_TIPS", GetFestivalUnlockLevel());
        case FestivalState::LockedOffline: return "TID_UI_NO_NETWORK_SYSTEM_DESC";
        case FestivalState::WaitForUnlockTime:
            return Localization(
                "TID_CODE_FESTIVAL_ROOM_LOCK_TIPS", name,
                GameUtils::DurationToHMSOrDayUnified(VFestivalHelper::CurrentFestivalSecondRoomUnlockCountdown()));
        default: return {};
    }
}

// ---- entering ----

// Loads the room behind the list, and then lets the pop-ups of a new room come.
static Callback<> loading(Row<VTableRoom::Entry> room, Ref<VMainRoomListDialog> list) {
    Callback<> arrived = loose([room, list] {
        if (list) list->object->SetSiblingIndex(-1);
        bool ofPastPalace = room->Type == "palace" && VPalaceRoomHelper::IsEventExpired(room->Id);
        Send(PopDialogEvents::PopCondition::Create(ofPastPalace ? VPopCondition::switch_palace_room
                                                                : VPopCondition::switch_room));
    });
    return loose([arrived] { Send(GameEvents::GameToHome::Create(false, false, {}, arrived)); });
}

void VMainRoomListRoomIcon::SetClickRoomEnterMain(bool isEntered) {
    isClickRoomEnterMain = isEntered;
    UpdateUi();
}

void VMainRoomListRoomIcon::EnterRoom() {
    const Room room = _roomEntry;
    if (!Ask<GameEvents::CheckRoomBundleIsReadyForId>(room->Id)) {
        Log::Warning("VResourceManagerEx VMainRoomChapterDialog bundle not Ready roomId:{0}", room->Id);
        return Prompt("TID_CODE_FURNITURE_RESOURCE_DOWNLOADING");
    }
    Send(RoomListEvent::SetListViewTouchEnable::Create(false));
    SetClickRoomEnterMain(true);

    Ref<VOwnedHousesData> houses = Chapter::OwnedHouses();
    const Room left = houses->currentRoom()->entry();
    if (left != room) {
        if (isPalaceRoom() && left->Type != "palace")
            VUserData::Current()->PalaceData->LastEnterNotPalaceRoomId = left->Id;
        houses->setCurrentRoom(room);
    }
    Send(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom::Create(room->Id));
    if (left != room)
        return Send(RoomListEvent::EnterHome::Create(object, loading(room, object->GetAbove<VMainRoomListDialog>())));
    Send(GameEvents::CloseRoomListUI::Create({}));
    Send<GameEvents::CheckShowRoomName>();
}
