/*
 * Works out what a room's icon has to show: its picture, and whether the room is locked, open,
 * finished, downloaded or bound to a festival. Init and InitForeshow both begin with Reset, which
 * drops what the previous room left behind, then settle the states and draw them with UpdateUi.
 * Later news of the download passes through UpdateChange to ChangeResourceState, which redraws the
 * icon and tells the owner through resourceStateChanged. Events can concern other rooms, so the
 * listeners compare the id with the icon's own room.
 */
#include "game/room/list/VMainRoomListRoomIcon.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomBaseBundle.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VAssetBundleDesc.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/list/RoomListParts.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/tutorials/VIntroHighlight.h"
#include "game/story/tutorials/VIntroTargetButton.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRoomListRoomIcon, "VMainRoomListRoomIcon");

using Chapter = VRoomChapterHelper;
using Room = VMainRoomListRoomIcon::Room;

static int palaceOf(Room room) {
    return VPalaceHelper::GetPalaceIdByChapterId(VPalaceHelper::GetPalaceChapterIdByRoomId(room->Id));
}

static bool isOfAnnouncedPalace(Room room) {
    // The notice concerns the current palace alone, so a room of another palace is not counted as
    // announced.
    return room->Type == "palace" && palaceOf(room) == VPalaceHelper::CurPalaceId() &&
           VPalaceHelper::IsPalacePreNotice();
}

// ---- the picture ----

// A drawn room shows one of its pieces, by that drawing's own name.
static std::string pathOf(const std::string& icon, const char* folder) {
    // A name with a slash counts as a whole path and stays as it is; "room3" with the folder
    // "Icon/room/" becomes "Icon/room/room3".
    return icon.find('/') == icon.npos ? folder + icon : icon;
}

std::string VMainRoomListRoomIcon::GetIconBackupPath(Room room) { return pathOf(room->IconUnlock, "Icon/room/"); }

std::string VMainRoomListRoomIcon::GetIconPath(const VOwnedHousesData& ownedHouses, Room room) {
    Ref<VRoomData> record = ownedHouses.getUnlockedRoom(room);
    // A locked room has no record, and so no chosen look to show.
    if (!record) return GetIconBackupPath(room);
    if (isOfAnnouncedPalace(room)) return room->IconUnlock;  // a palace's is a path
    auto group = record->getFurnitureGroup(room->IconFurnitureGroup);
    // Look 0 stands in when the group is missing or its selection is invalid.
    int look = group && !group->selectShowIdInvalid() ? group->selectShowId() : 0;
    const std::string ofLook = room->GetIconByIndex(look);
    // A look without an icon of its own falls back to the first icon. The folder depends on
    // whether the room is in the resources.
    return pathOf(ofLook.empty() ? room->Icon[0] : ofLook,
                  VAssetBundleDesc::RoomIsInResource(room->Id) ? "Icon/room/" : "RoomIcon/");
}

// Tries the path for the room's present state, then the one for a locked room, and takes the first
// that loads. If both come back empty, a fixed picture is used.
std::string VMainRoomListRoomIcon::GetRoomIcon(const VOwnedHousesData& ownedHouses, Room room) {
    for (const std::string& path : {GetIconPath(ownedHouses, room), GetIconBackupPath(room)})
        if (std::string picture = VResourceManagerEx::LoadImageOrRaw(path); !picture.empty()) return picture;
    return VResourceManagerEx::LoadImageOrRaw("Icon/room/room0_0");
}

// ---- which room, in which state ----

void VMainRoomListRoomIcon::Wake() {
    // False until the first Init, when the icon has no room yet.
    auto shows = [this](int roomId) { return _roomEntry && _roomEntry->Id == roomId; };
    progressDownload->fill = 0;
    Listen<GameEvents::ResourceManagerExInitRoomBundleInfosInited>([this](auto&) {
        // Asks once more, as the question in Init may have come before the bundle infos were
        // ready.
        if (_roomEntry) Send(GameEvents::CheckRoomDownloadState::Create(_roomEntry->Id, DownloadListener()));
    });
    Listen<GameEvents::UpdateRoomDownloadState>([this, shows](auto& e) {
        Ptr<VRoomBaseBundle> bundle = e.roomBaseBundle;
        if (bundle && shows(bundle->roomId) && !isComingSoon())
            UpdateChange(bundle->RoomBundleStatus(), bundle->Progress(), bundle->DownloadTime(),
                         bundle->isDownloadError());
    });
    Listen<GameEvents::RefreshRoomDownloadState>([this, shows](auto& e) {
        if (shows(e.roomId)) UpdateChange(e.resourceStatus, e.progress, e.downloadTime, e.isDownloadError);
    });
    Listen<RoomListEvent::SwitchRoom>([this, shows](auto& e) {
        // The player's wish to have a room downloaded next ends when he moves away from that room.
        if (shows(e.PreviousRoomId)) UpdateClickJumpQueue(false);
    });
    Listen<FestivalGiftPorp::FestivalGiftInfo>([this](auto&) {
        if (_roomEntry) ShowGift();
    });
}

// Null while the room is locked.
Ref<VRoomData> VMainRoomListRoomIcon::Record() const { return Chapter::OwnedHouses()->getUnlockedRoom(_roomEntry); }
// Gives an empty string when neither the argument nor the icon has a room.
std::string VMainRoomListRoomIcon::GetFestivalId(Room room) const {
    if (!room) room = _roomEntry;
    return room ? VFestivalHelper::GetFestivalIdForRoomId(room->Id) : "";
}

std::string VMainRoomListRoomIcon::GetFestivalRoomStartTime(const std::string& key) const {
    const std::string id = GetFestivalId();
    return id.empty() ? "" : VFestivalHelper::GetFestivalStartTime(key, id);
}
int VMainRoomListRoomIcon::PalaceUnlockLevel() const {
    return VTableManager::GetPalaceByID(palaceOf(_roomEntry))->UnlockLevel;
}

// Clears the old callback, so that the changes made during Init do not reach the previous owner,
// and stops the old timer, which would otherwise go on for the new room. BindTutorial comes after
// _roomEntry is set because it reads the room's id.
void VMainRoomListRoomIcon::Reset(Room room, State newState, ResourceState resources) {
    _roomEntry = room;
    state = newState;
    resourceState = resources;
    festivalState = FestivalState::None;
    resourceStateChanged = nullptr;
    prevUnlockRoomData = nullptr;
    _onlyLacksLevel = isClickRoomEnterMain = isClickJumpQueue = isDownloadError = isHouseReturnRoom = false;
    _festivalTime.Stop();
    BindTutorial();
}

void VMainRoomListRoomIcon::Init(Room prevRoomEntry, Room room, Function<void(int)> changed) {
    Ref<VRoomData> record = Chapter::OwnedHouses()->getUnlockedRoom(room);
    // The record decides the state: none means locked, and otherwise its decorated() tells
    // finished from merely open. The download starts as Waiting until an answer says more.
    Reset(room,
          !record               ? State::Locked
          : record->decorated() ? State::Decorated
                                : State::Unlocked,
          ResourceState::Waiting);
    _prevRoomEntry = prevRoomEntry;
    isHouseReturnRoom = IsReturningHouse(VOwnedHousesData::getHouseContainingRoom(room));
    icon->sprite = GetRoomIcon(*Chapter::OwnedHouses(), room);
    VLocalizeLabel::SetText(title, room->Title);

    if (!record) {
        InitLocked();
    } else {
        Send(GameEvents::CheckRoomDownloadState::Create(room->Id, DownloadListener()));
        bool runs = isFestivalRoom() && !VFestivalHelper::IsFestivalExpired(GetFestivalId()) &&
                    GetFestivalId() == VFestivalHelper::CurrentRunningFestival();
        // Only an open room of the festival now running counts down; an expired festival is ruled
        // out first.
        if (runs) ChangeFestivalState(FestivalState::UnlockCountDown);
    }
    // Takes back what the record said: a room of the announced palace is locked again, as if only
    // the level were missing, unless that palace's unlock is running. It has to follow InitLocked,
    // which sets _onlyLacksLevel itself.
    if (isOfAnnouncedPalace(room) && !VPalaceHelper::GetPalaceRunningUnlock(palaceOf(room))) {
        _onlyLacksLevel = true;
        state = State::Locked;
    }
    // Comes after the other festival states, so that Expired replaces whichever was set above.
    if (Chapter::IsFestivalRoomExpired(room, false)) ChangeFestivalState(FestivalState::Expired);

    UpdateUi();
    if (isFestivalRoom()) _festivalTime = Repeat(1, [this] { ShowFestivalTime(); });
    // Set only now, so the owner hears nothing of the steps above and gets one call when the icon
    // is complete.
    resourceStateChanged = std::move(changed);
    resourceStateChanged(room->Id);
}

// An announced room has no download to wait for, so it counts as downloaded, and
// ChangeResourceState ignores it from then on. No owner is set, and no record is looked up.
void VMainRoomListRoomIcon::InitForeshow(Room room) {
    Reset(room, State::ComingSoon, ResourceState::Downloaded);
    icon->sprite = VResourceManagerEx::LoadImageOrRaw("Icon/room/room_forshow_4");
    VLocalizeLabel::SetText(title, "TID_CODE_NOT_RELEASED");
    UpdateUi();
}

void VMainRoomListRoomIcon::InitLocked() {
    prevUnlockRoomData = Chapter::OwnedHouses()->getUnlockedRoom(_prevRoomEntry);
    // A room of a festival that has not expired gets its reason from FestivalLock. For the others,
    // rooms of expired festivals included, the question is whether the previous room is beautiful
    // enough and just the level is missing, and that is asked only in the player's own home.
    if (isFestivalRoom() && !VFestivalHelper::IsFestivalExpired(GetFestivalId()))
        ChangeFestivalState(FestivalLock());
    else
        _onlyLacksLevel =
            Chapter::IsInMySweetHome() && prevUnlockRoomData && prevUnlockRoomData->IsBeautyEnoughAndNotLevelEnough();
}

// The first reason that holds wins: not begun, level, waiting time, login. None means that no
// festival rule explains the lock, or that the festival is unknown or not the one running.
VMainRoomListRoomIcon::FestivalState VMainRoomListRoomIcon::FestivalLock() const {
    const std::string id = GetFestivalId();
    if (VFestivalHelper::GetFestivalStartCountDown(id) > 0) return FestivalState::LockedPreNotice;
    auto festival = VGameTableTools::GetFestivalByFestivalId(id);
    if (!festival || id != VFestivalHelper::CurrentRunningFestival()) return FestivalState::None;

    // The first room has no earlier one to ask, so the player's level is compared with the
    // festival's: for level 10, a player at 9 lacks it and one at 10 does not. Later rooms ask the
    // record of the room before; without that record the level is not given as the reason.
    bool levelIsMissing = _roomEntry->Id == VFestivalHelper::GetFestivalFirstRoomId(id)
                              ? VUserData::Current()->GetLevel() < festival->Level
                              : prevUnlockRoomData && prevUnlockRoomData->IsBeautyEnoughAndNotLevelEnough();
    if (levelIsMissing) return FestivalState::LockedNotLevelEnough;
    // Rooms are counted from 0, so index 1 is the second.
    bool isSecond = _roomEntry->Id == VTableManager::GetHouseByID(festival->FestivalHouseId)->GetRoomByIndex(1);
    if (isSecond && VFestivalHelper::GetFestivalSecondRoomUnlockCountdown(id) > 0)
        return FestivalState::WaitForUnlockTime;
    return VGameRuntime::HasLoggedIn() ? FestivalState::None : FestivalState::LockedOffline;
}

// Follows the same split as FestivalLock: the first room takes the festival's level, a later one
// the level that the previous room's entry sets for the next.
int VMainRoomListRoomIcon::GetFestivalUnlockLevel() const {
    auto festival = VGameTableTools::GetFestivalByFestivalId(GetFestivalId());
    if (!festival) return -1;
    if (_roomEntry->Id == VFestivalHelper::GetFestivalFirstRoomId(festival->PlatformId)) return festival->Level;
    return prevUnlockRoomData ? prevUnlockRoomData->entry()->LevelNextRoom : -1;
}

void VMainRoomListRoomIcon::BindTutorial() {
    constexpr int secondRoom = 2;
    List<std::string> steps;
    if (_roomEntry->Id == secondRoom) steps.push_back("intro_sixth_change_room_2");
    // Assigned for other rooms as well: their empty list removes the steps that an earlier room
    // may have left on this icon.
    button->GetOrAdd<VIntroTargetButton>()->bindIntroSteps = steps;
    introHighlight->GetOrAdd<VIntroHighlight>()->bindIntroSteps = steps;
}

// ---- its download ----

Callback<VResourceStatus, float, float, bool> VMainRoomListRoomIcon::DownloadListener() {
    return own([this](VResourceStatus status, float progress, float time, bool failed) {
        UpdateChange(status, progress, time, failed);
    });
}

void VMainRoomListRoomIcon::UpdateChange(VResourceStatus status, float progress, float downloadTime, bool failed) {
    // Stores the new error flag and keeps whether it differs from the old one; false followed by
    // true counts as a change, true followed by true does not.
    bool errorChanged = std::exchange(isDownloadError, failed) != failed;
    switch (status) {
        // Empties the bar but leaves the resource state as it was.
        case VResourceStatus::None:
            Log::Info("UpdateChange download error fillAmount:{0}", progressDownload->fill);
            progressDownload->fill = 0;
            break;
        case VResourceStatus::DownloadWait: ChangeResourceState(ResourceState::Waiting); break;
        case VResourceStatus::BundleUnuse: ChangeResourceState(ResourceState::Downloaded); break;
        case VResourceStatus::Downloading: {
            // Until the diff is ready, a running download is shown as TopPriority. The return also
            // skips the progress and the slow tip.
            if (!VResourceManagerEx::diffInited) return ChangeResourceState(ResourceState::TopPriority);
            // A late progress report must not turn a finished room back into a loading one.
            if (!isDownloaded()) ChangeResourceState(ResourceState::Downloading);
            progressDownload->fill = progress;
            auto config = VGameRuntime::GameConfig();
            // Festival rooms have a limit of their own for when a download counts as slow.
            if (downloadTime >
                static_cast<float>(isFestivalRoom() ? config->DownloadSlouFestival : config->DownloadSlouMain))
                VLocalizeLabel::SetText(downloadTipText, "TID_CODE_DOWNLOAD_SLOW");
            break;
        }
        default: break;
    }
    // A change of state has already been reported by ChangeResourceState. What remains is an error
    // that appears or goes away while the room is waiting, which needs its own redraw and call.
    if (!errorChanged || !isUndownloaded()) return;
    ShowDownload();
    resourceStateChanged(_roomEntry->Id);
}

void VMainRoomListRoomIcon::ChangeResourceState(ResourceState newState) {
    if (!_roomEntry) return Log::Info("ChangeState _roomEntry is null");
    if (isComingSoon()) return Log::Info("ChangeState _room foreshow");
    Log::Info("ChangeState roomId:{0} lastState: {1} curState:{2}", _roomEntry->Id, resourceState, newState);
    // Progress reports repeat the same state again and again; they end here, so the icon is
    // redrawn and the owner told only on a real change.
    if (std::exchange(resourceState, newState) == newState) return;
    UpdateUi();
    Log::Info("ChangeState UpdateUi");
    resourceStateChanged(_roomEntry->Id);
}

// Keeps the wish and tells the owner, without redrawing the icon itself.
void VMainRoomListRoomIcon::UpdateClickJumpQueue(bool asked) {
    isClickJumpQueue = asked;
    resourceStateChanged(_roomEntry->Id);
}
