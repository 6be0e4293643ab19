// A room in the room list: its picture, whether it is open, downloaded and finished, and what its festival or palace
// allows. A tap focuses it, says why it cannot be entered, asks for its download, or enters it.
#pragma once
#include "game/resources/VResourceStatus.h"
#include "game/runtime/VComponentBase.h"

class VOwnedHousesData;
class VRoomData;

class VMainRoomListRoomIcon : public VComponentBase {
public:
    using Room = Row<VTableRoom::Entry>;
    MEMBER_ENUM(State, Locked, Unlocked, Decorated, ComingSoon)
    MEMBER_ENUM(ResourceState, Waiting, Downloading, Downloaded, TopPriority)  // the last: asked for very early
    MEMBER_ENUM(FestivalState, None, Expired, LockedPreNotice, LockedNotLevelEnough, LockedOffline, UnlockCountDown,
                WaitForUnlockTime)

    static std::string GetIconBackupPath(Room room);
    static std::string GetIconPath(const VOwnedHousesData& ownedHouses, Room room);
    static std::string GetRoomIcon(const VOwnedHousesData& ownedHouses, Room room);

    // prevRoomEntry opens this one. `changed` hears the room's id when its download changes.
    void Init(Room prevRoomEntry, Room room, Function<void(int)> changed);
    void InitForeshow(Room room);
    void UpdateUi();
    void SetScale(float scale) { nodeTransform->scale = {scale, scale, 1}; }
    CLICK(OnClicked);

    void UpdateChange(VResourceStatus status, float progress, float downloadTime, bool failed);
    void ChangeResourceState(ResourceState newState);
    void ChangeFestivalState(FestivalState newState) { festivalState = newState; }
    void UpdateClickJumpQueue(bool asked);
    void SetClickRoomEnterMain(bool isEntered);
    std::string GetFestivalId(Room room = nullptr) const;                // none: of its own room
    std::string GetFestivalRoomStartTime(const std::string& key) const;  // that text with the date; empty: unknown

    Room roomEntry() const { return _roomEntry; }
    bool isComingSoon() const { return state == State::ComingSoon; }
    bool isLocked() const { return state == State::Locked; }
    bool isUnlocked() const { return state == State::Unlocked; }
    bool isDecorated() const { return state == State::Decorated; }
    bool isUndownloaded() const { return resourceState == ResourceState::Waiting; }
    bool isDownloaded() const { return resourceState == ResourceState::Downloaded; }
    bool IsDownloadingOrTopPriority() const { return !isUndownloaded() && !isDownloaded(); }
    bool isFestivalRoom() const { return _roomEntry && _roomEntry->Type == "festival"; }
    bool isPalaceRoom() const { return _roomEntry && _roomEntry->Type == "palace"; }
    bool isFestivalRoomExpired() const { return isFestivalRoom() && festivalState == FestivalState::Expired; }
    bool IsClickJumpQueue() const { return isClickJumpQueue; }
    bool IsDownloadError() const { return isDownloadError; }

    // ---- nobody calls these yet ----
    void ShowButton() {}  // its buttons stand on the page, below the focus
    void HideButton() {}
    void StopShowingButton() {}
    bool IsClickRoomEnterMain() const { return isClickRoomEnterMain; }

private:
    void Wake() override;
    void Reset(Room room, State newState, ResourceState resources);
    void InitLocked();
    FestivalState FestivalLock() const;
    void BindTutorial();
    Callback<VResourceStatus, float, float, bool> DownloadListener();
    Ref<VRoomData> Record() const;
    bool IsOpen() const { return isUnlocked() || isDecorated(); }
    int GetFestivalUnlockLevel() const;  // -1: unknown
    int PalaceUnlockLevel() const;

    // VMainRoomListRoomIconLooks.cpp
    void ShowFrame();
    void ShowDownload();
    void ShowLevelLock();
    void ShowHints();
    void ShowFestival();
    void ShowAsExpired();
    void ShowFestivalLevel();
    void ShowProgress();
    void ShowGift();
    void ShowFestivalTime();
    void ShowTimeLeft(double seconds);
    void UpdateFestivalSecondRoomUnlockTime();
    void UpdateFestivalSurplusDayUi();

    // VMainRoomListRoomIconTap.cpp
    void OnOpenRoomClicked();
    void RequestDownload();
    void OnLockedRoomClicked();
    std::string WhyFestivalIsLocked() const;
    void EnterRoom();

    NODE(SceneObject, nodeTransform, backgroundGo, unlockedGo, decoratedUnlockedGo, decoratedRing, lockedGo,
         lockedRing);
    NODE(SceneObject, foreshowBackground, foreshowTextBackground, comingSoonGo);
    NODE(SceneObject, downloadingGo, undownloadedGo, first_download, lockLevelGo, furnitureProgressGo);
    NODE(SceneObject, newRoomHintGo, newStoryHintGo, eventHintGo, giftTip, houseReturnSign);
    NODE(SceneObject, secondRoomLocked, festivalExpireGo, goFestivalCountdown, festovalLevelGo, goRoomUnfinish);
    NODE(SceneObject, button, introHighlight);
    NODE(Image, icon, progressDownload);
    NODE(Text, title, lockLevelText, furnitureProgressText, downloadTipText, unDownloadTipText);
    NODE(Text, secondRoomLockedTip, txtFestivalCountdown, festivalLevelText);

    Room _roomEntry, _prevRoomEntry;
    Ref<VRoomData> prevUnlockRoomData;  // while this one is locked
    State state = State::Locked;
    ResourceState resourceState = ResourceState::Waiting;
    FestivalState festivalState = FestivalState::None;
    Function<void(int)> resourceStateChanged;
    RoutineHandle _festivalTime;
    bool _onlyLacksLevel = false;  // the player's
    bool isHouseReturnRoom = false;
    bool isDownloadError = false;
    bool isClickRoomEnterMain = false;  // he has tapped it to enter
    bool isClickJumpQueue = false;      // he has tapped it to have it downloaded next
};
