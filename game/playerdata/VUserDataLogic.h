// Keeps the player's record alive: tells what changes in it, saves it, and grants and spends for every feature.
// It wakes before all other logics.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VLogicBase.h"

struct ItemGrant;

namespace GameEvents {
EVENT(CheckUserDataLoginState){};  // the record may go to the cloud from now on; nobody listens yet
}

// Usable: also when there is no save, or a damaged one was kept aside. With the other states the game must not go on.
enum class LocalSaveState { Usable, Unreadable, TooNew };

class VUserDataLogic : public VLogicBase {
public:
    // ---- the record, VUserDataLogic.cpp ----
    static void PostUserDataLoaded(VUserData& user);  // repairs what no longer fits the game
    static void FollowTables(VUserData& user);  // new tables may have more levels and places for furniture, or fewer
    static void AddUnlimitedEnergyTime(int seconds);
    void NotifyAll();

    // ---- the save of this device, LocalSave.cpp; what cannot be read is kept beside it under another name ----
    static bool SaveToLocal();                  // whether it is on its way to the disk
    static void SaveChanges();                  // when the record is marked; so does each frame at its end
    static bool SaveForGood();                  // waits for the disk: for what was paid for
    static void KeepFromDisk(VUserData& user);  // no later save writes this record
    static LocalSaveState LoadFromLocal(VUserData& user);
    static bool SaveForDebug();
    static void LoadForDebug();
    static std::string localFilePath();                // the device's id follows
    static Json ParseSave(std::string_view fileText);  // raises an error when it holds no whole save

    // ---- its copy in the cloud, CloudSave.cpp ----
    static bool HasUnsentChanges();       // play that the cloud lacks, also from earlier runs
    static bool HasServerNews();          // play in the cloud that this device has neither sent nor seen
    static bool HasPlayedOnFromServer();  // what was played here goes on from the cloud's save

    // ---- a change of accounts, ChangeOfRecords.cpp ----
    static constexpr const char* Guest = "guest";             // the owner of what is played without a sign-in
    static constexpr const char* KEY_LAST_PLAYER = "player";  // the preference that tells whose all others are
    void GiveUpRecord(const std::string& owner);  // the cloud gets what it lacks; the save stays here for his return
    static void KeepForReturn(const std::string& owner);
    static void TakeUpRecord(const std::string& owner, const VUserData& ifNoneStayed);
    static void EndBrokenChange(bool isSignedIn);  // before the save is read: the last run may have ended in one
    static void ReplaceRecord(const VUserData& by);
    // Reads a save into the present record. What has no key in it becomes null, and nobody hears of it.
    static void ReadOver(const Json& save);

    // ---- items, Items.cpp; what each kind does stands in ItemKind.cpp ----
    // Completes the one from the other, and answers with the item's TypeParam. Where both are given it looks nothing
    // up, and answers with an empty text.
    static std::string ResolveItemInfo(VItemType& type, int& itemId);
    static void ShowItemShop(VItemType type);

private:
    static Ref<VUserData> userData() { return VUserData::Current(); }

    // ---- the record ----
    void registerEvents() override;
    void Start() override { handleEnergy(); }
    void defineProperties();
    void relayChanges();
    template <class Property, class... A> void announce(Signal<A...>& change);
    template <class Event, class... A> void relay(Signal<A...>& change);
    void onLoaded();
    void onRoomUnlocked(Ptr<VRoomData> room, Ptr<VRoomData> previous);
    void handleEnergy();
    void handleEnergyImpl();
    ON(GameEvents::UserPauseNewRoomNotify, e);
    ON(GameEvents::FinishM3Level, e);
    ON(GameEvents::ChangeUserLevel, e);
    ON(GameEvents::GroupTableReloaded);
    ON(SocialProps::UserInfo, e);
    ON(GameEvents::UserSyncCurAvatar, e);
    bool m_isUnlimitedEnergy = false;  // as it was last told
    PerPlayer<bool> _pauseNewRoomNotify = false;
    PerPlayer<int> _newUnlockedRoomId = -1;  // the one whose news waits

    // ---- the save ----
    void LateFrame() override { SaveChanges(); }
    void onDataChanged();
    ON(GameEvents::LoadLocalUserData);
    ON(GameEvents::SaveLocalUserData) { SaveToLocal(); }
    ON(GameEvents::DebugSaveData) { SaveForDebug(); }
    ON(GameEvents::DebugLoadData) { LoadForDebug(); }

    // ---- the cloud ----
    void Frame() override;
    bool isCloudSaveDue() const;
    void saveToServer();
    void onSavedToServer(bool success, const std::string& message);
    void useServerRecord(VUserData& server, bool isConflict);
    void useLocalRecord(const VUserData& server, bool isConflict);
    ON(GameEvents::LoginFinished);
    ON(GameEvents::ProcessConflict);
    ON(GameEvents::IsProcessingConflict, e);
    ON(GameEvents::UserLoadRemote, e);
    static constexpr float _SaveToServerInterval = 1, _LongestInterval = 60;
    float _waitBeforeSaving = _SaveToServerInterval;  // doubled by each failure
    float _saveToServerTimer = 0;                     // runs only while a save is due
    PerPlayer<bool> _isSaving = false;
    bool _isUserDataDirty = false;  // there is something that is neither in the cloud nor on its way there

    // ---- items ----
    static void ApplyAddResource(VItemType type, const ItemGrant& grant);
    ON(GameEvents::UserAddItem, e);
    ON(GameEvents::UserAddItemWithAnim, e);
    ON(GameEvents::UserCheckAndCostItem, e);
    ON(GameEvents::GetCurrencyCount, e);
    ON(GameEvents::UserCheckCurrencyEnough, e);
    ON(GameEvents::ShowItemShop, e);
    ON(GameEvents::UserResNotify, e);
};
