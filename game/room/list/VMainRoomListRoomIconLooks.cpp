// Which of its many parts a room's icon shows.
#include "game/events/Ask.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/logic/VNewRoomHint.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/list/VMainRoomListRoomIcon.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

void VMainRoomListRoomIcon::UpdateUi() {
    ShowGift();
    ShowFrame();
    ShowDownload();
    ShowLevelLock();
    ShowHints();
    ShowFestival();
    ShowProgress();
}

void VMainRoomListRoomIcon::ShowGift() {
    VFestivalGiftData& gifts = *VUserData::Current()->festivalGiftData;
    giftTip->SetActive(!isComingSoon() && VRoomChapterHelper::ShowsGifts(&gifts) && gifts.IsGiftRoom(_roomEntry->Id));
}

void VMainRoomListRoomIcon::ShowFrame() {
    foreshowBackground->SetActive(isComingSoon());
    foreshowTextBackground->SetActive(isComingSoon());
    comingSoonGo->SetActive(false);  // its picture and title say so
    lockedGo->SetActive(isLocked());
    lockedRing->SetActive(isLocked());
    decoratedRing->SetActive(isDecorated());
    backgroundGo->SetActive(!isDecorated());
    decoratedUnlockedGo->SetActive(isDecorated() && !isClickRoomEnterMain);
    unlockedGo->SetActive(!isDecorated() && !isClickRoomEnterMain);
    icon->OwnMaterial().Set("_grayScale", 0.f);
}

void VMainRoomListRoomIcon::ShowDownload() {
    bool friendsLapsedRoom = isFestivalRoom() && !isUnlocked() && festivalState == FestivalState::None &&
                             !VRoomChapterHelper::IsInMySweetHome();
    downloadingGo->SetActive(IsOpen() && resourceState == ResourceState::Downloading);
    first_download->SetActive(IsOpen() && resourceState == ResourceState::TopPriority);
    undownloadedGo->SetActive(IsOpen() && isUndownloaded() && !friendsLapsedRoom);
    VLocalizeLabel::SetText(downloadTipText, "TID_UI_DOWNLOADING");
    VLocalizeLabel::SetText(unDownloadTipText, isDownloadError ? "TID_CODE_DOWNLOAD_FAILD" : "TID_CODE_DOWNLOAD_QUEUE");
}

void VMainRoomListRoomIcon::ShowLevelLock() {
    lockLevelGo->SetActive(isLocked() && _onlyLacksLevel && !isFestivalRoom());
    if (!lockLevelGo->ActiveItself()) return;
    if (isPalaceRoom())
        VLocalizeLabel::SetText(lockLevelText, "TID_CODE_FESTIVAL_LEVEL", PalaceUnlockLevel());
    else if (prevUnlockRoomData)
        VLocalizeLabel::SetText(lockLevelText, "TID_CODE_NEXT_ROOM_LEVEL", prevUnlockRoomData->entry()->LevelNextRoom);
}

void VMainRoomListRoomIcon::ShowHints() {
    eventHintGo->SetActive(IsOpen() && _roomEntry->Type == "event");
    houseReturnSign->SetActive(isHouseReturnRoom && Record() && !Record()->allDecorated());

    bool hints = !isComingSoon() && VRoomChapterHelper::IsInMySweetHome();
    auto hint = hints ? Ask<GameEvents::VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>() : nullptr;
    bool isNew =
        hint && hint->shouldShowHintInRoomListDialog() && hint->getNewRoomIdInRoomListDialog() == _roomEntry->Id;
    newRoomHintGo->SetActive(isNew);
    newStoryHintGo->SetActive(hints && !isNew &&
                              VGameTableTools::HasUntriggeredStoryForRoomList(_roomEntry->Id, isFestivalRoom()));
}

void VMainRoomListRoomIcon::ShowProgress() {
    bool counts = IsOpen() && isDownloaded() && festivalState != FestivalState::Expired && !isClickRoomEnterMain;
    Ref<VRoomData> record = counts && VRoomChapterHelper::IsInMySweetHome() ? Record() : nullptr;
    furnitureProgressGo->SetActive(record && !record->IsBeautyMax());
    if (record)
        furnitureProgressText->text = Format("{0}/{1}", record->FurnitureOwnedCount(), record->FurnitureNextRoom());
}

// ---- festivals ----

void VMainRoomListRoomIcon::ShowFestival() {
    for (auto& mark : {festivalExpireGo, goFestivalCountdown, festovalLevelGo, secondRoomLocked, goRoomUnfinish})
        mark->SetActive(false);
    if (!isFestivalRoom() || isComingSoon()) return;

    const std::string id = GetFestivalId();
    bool inOvertime = VFestivalHelper::IsDuringFestivalOTGenerally(id);
    goRoomUnfinish->SetActive(isUnlocked() && isDownloaded() && VFestivalHelper::IsFestivalExpired(id) && !inOvertime);
    if (isLocked() && festivalState == FestivalState::LockedNotLevelEnough) ShowFestivalLevel();
    if (isFestivalRoomExpired() && !VFestivalHelper::IsFestivalOvertimeButNotPurchased(id) &&
        !VFestivalHelper::IsFestivalOvertimeAndPurchased(id))
        ShowAsExpired();
    ShowFestivalTime();
}

void VMainRoomListRoomIcon::ShowAsExpired() {
    festivalExpireGo->SetActive(true);
    backgroundGo->SetActive(true);
    for (auto& mark : {decoratedRing, goRoomUnfinish, undownloadedGo}) mark->SetActive(false);
    icon->sprite = VResourceManagerEx::LoadImageOrRaw(GetIconBackupPath(_roomEntry));
    icon->OwnMaterial().Set("_grayScale", 1.f);
    if (isLocked()) ShowFestivalLevel();
}

void VMainRoomListRoomIcon::ShowFestivalLevel() {
    lockedGo->SetActive(false);
    lockedRing->SetActive(false);
    int level = GetFestivalUnlockLevel();
    festovalLevelGo->SetActive(level >= 0);
    VLocalizeLabel::SetText(festivalLevelText, "TID_CODE_FESTIVAL_LEVEL", level);
}

// The icon of a festival's room calls it once a second.
void VMainRoomListRoomIcon::ShowFestivalTime() {
    if (!isLocked()) return UpdateFestivalSurplusDayUi();
    if (festivalState != FestivalState::WaitForUnlockTime && festivalState != FestivalState::LockedPreNotice) return;
    if (GetFestivalId().empty()) {
        _festivalTime.Stop();
        return Log::Error("cant get festival id");
    }
    if (festivalState == FestivalState::WaitForUnlockTime) return UpdateFestivalSecondRoomUnlockTime();
    ShowTimeLeft(isHouseReturnRoom ? VHouseReturnHelper::GetEndCountdown()
                                   : VFestivalHelper::GetFestivalStartCountDown(GetFestivalId()));
}

void VMainRoomListRoomIcon::ShowTimeLeft(double seconds) {
    goFestivalCountdown->SetActive(true);
    VLocalizeLabel::SetPlainText(txtFestivalCountdown, GameUtils::DurationToHMSOrDayUnified(static_cast<int>(seconds)));
}

void VMainRoomListRoomIcon::UpdateFestivalSecondRoomUnlockTime() {
    int seconds = VFestivalHelper::CurrentFestivalSecondRoomUnlockCountdown();
    if (seconds <= 0) {
        Send<GameEvents::ForceCheckFestivalRoom>();
        return Init(_prevRoomEntry, _roomEntry, resourceStateChanged);
    }
    secondRoomLocked->SetActive(true);
    VLocalizeLabel::SetText(secondRoomLockedTip, "TID_CODE_FESTIVAL_ROOM_LOCK_TIME",
                            GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainRoomListRoomIcon::UpdateFestivalSurplusDayUi() {
    if (isClickRoomEnterMain || !VGameRuntime::HasLoggedIn()) return;
    const std::string id = GetFestivalId();
    if (festivalState == FestivalState::UnlockCountDown ||
        (festivalState == FestivalState::None && !Application::hasNetwork)) {
        if (!isDecorated()) ShowTimeLeft(VFestivalHelper::CurrentRunningFestivalLeftSecs());
    } else if (VFestivalHelper::IsFestivalOvertimeAndPurchased(id)) {
        ShowTimeLeft(VFestivalHelper::FestivalOvertimeCountdown());
    } else if (VFestivalHelper::IsFestivalOvertimeButNotPurchased(id)) {
        goFestivalCountdown->SetActive(true);
        VLocalizeLabel::SetText(txtFestivalCountdown, "TID_CODE_FESTIVAL_OVERTIME");
    }
}
