// The record's copy on the server: when it is sent, and which of the two counts after a login.
#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "game/account/VAccountManager.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/network/VGameNetwork.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

void VUserDataLogic::On(GameEvents::LoginFinished&) {
    _waitBeforeSaving = _SaveToServerInterval;
    Send<GameEvents::CheckUserDataLoginState>();
}

void VUserDataLogic::On(GameEvents::ProcessConflict&) { VGameNetwork::login.Note(LoginChange::Overtake); }
void VUserDataLogic::On(GameEvents::IsProcessingConflict& e) {
    e.callback(VGameNetwork::login.IsOvertaken() || VGameNetwork::login.IsChoosing());
}

// ---- what this device remembers of the copy ----

// The versions count every change, a day's new quests too. What a player would miss is his play: all that he has done
// and won. These notes tell of it, and VAccountManager::Compare asks them.
//
//   note         it is in       and tells
//   lastPlay     the save       the play before changes that are none (NotAsPlay)
//   sentPlay     the save       the play that this device has sent last
//   ownPlays     the save       the plays that the cloud may hold without anything new for this save
//   knownPlays   preferences    the same of all saves: one may have been sent that never came to the disk
//   savedPlay    preferences    the play of both when they last were the same

// The chosen look of each piece of furniture.
static std::string looksIn(const VUserData& user) {
    std::string looks;
    for (auto& room : user.ownedHouses->GetAllUnlockRoomDatas())
        for (auto& group : room->furnitureGroups())
            if (group->decorated()) looks += Format("{0}:{1} ", group->id(), group->selectShowId());
    return looks;
}

// What is on its way to its counter is his already.
static std::string countsIn(const VUserData& user) {
    int64_t boosters = 0;
    for (auto row : VTableManager::GetBooster().entries) boosters += user.m3UserData->GetBoosterCount(row->Id);
    const std::string counts = Format(
        "{0} {1} {2} {3} {4} {5} {6} {7} {8} {9}", user.GetFinishedLevel(), user.GetCoins() + user.GetCoinsDelay(),
        user.GetGems() + user.GetGemsDelay(), user.GetTickets() + user.GetTicketsDelay(),
        user.GetPetCoins() + user.GetPetCoinsDelay(), boosters, user.ownedHouses->FurnitureOwnedCount(),
        user.ConsumedTransactions().Count(), user.GetPassedStories().Count(), user.GetUserName());
    // Whatever he plays counts for some achievement.
    const std::string deeds = PrintJson(ChildOf(ToJson(*user.AchievementData), "_progress")) +
                              PrintJson(ChildOf(ToJson(*user.PalaceData), "_levelRecords")) + looksIn(user);
    return counts + " " + Hex(Md5(deeds));
}
static std::string hashOf(const std::string& play) { return Hex(Md5(play)) + " "; }

// A change that is no play leaves the play from before, as long as nothing else changes. The save itself keeps that:
// his other phones and the cloud's copy have to tell the same.
static constexpr const char* lastPlayKey = "LastPlay";
static std::string playIn(const VUserData& user) {
    const std::string counts = countsIn(user), now = hashOf(counts);
    const std::string note = user.ValueKeyData->GetValue(lastPlayKey, std::string());
    return note.starts_with(now) ? note.substr(now.size()) : counts;
}

void NotAsPlay(const Action& change) {
    const VUserData& user = *VUserData::Current();
    const std::string before = playIn(user);
    change();
    user.ValueKeyData->Note(lastPlayKey, hashOf(countsIn(user)) + before);
}

// Another key whenever more counts as play: what an earlier version of the game has noted says nothing then.
static std::string savedPlayKey(const VUserData& user) { return "cloud.savedPlay3." + user.GetUserId(); }
static int versionHere(const VUserData& user) { return user.versionMap->GetVersion(VUserData::GetClientId()); }

// Each device notes in what it sends how far its player was, and the others hand that on with the save. So the cloud's
// tells whether it holds what was played here, also when the answer was lost and others have played on since.
static std::string sentPlayKey() { return "SentPlay." + VUserData::GetClientId(); }
static bool holdsPlay(const VUserData& server, const std::string& play) {
    return server.ValueKeyData->GetValue(sentPlayKey(), std::string()) == Hex(Md5(play));
}

// What this device has sent, whether or not an answer came, and what it has found there.
static std::string knownPlaysKey(const VUserData& user) { return "cloud.knownPlays2." + user.GetUserId(); }
static std::string ownPlaysKey() { return "KnownPlays." + VUserData::GetClientId(); }
static std::string ownPlays(const VUserData& user) { return user.ValueKeyData->GetValue(ownPlaysKey(), std::string()); }

static bool holds(const std::string& plays, const std::string& play) { return plays.find(hashOf(play)) != plays.npos; }

// The list has an end. The play that both copies last had in common (saved) never makes room for others.
static std::string withPlay(std::string plays, const std::string& play, const std::string& saved) {
    constexpr size_t most = 12;
    const std::string one = hashOf(play);
    if (!holds(plays, play)) plays += one;
    if (plays.size() > most * one.size()) plays.erase(plays.starts_with(hashOf(saved)) ? one.size() : 0, one.size());
    return plays;
}

static void noteKnownPlay(VUserData& user, const std::string& play) {
    const std::string key = knownPlaysKey(user), saved = Preferences.GetString(savedPlayKey(user));
    user.ValueKeyData->Note(ownPlaysKey(), withPlay(ownPlays(user), play, saved));
    Preferences.SetString(key, withPlay(Preferences.GetString(key), play, saved));
    Preferences.Save();
}

void NoteAsSeenInCloud(VUserData& user) { noteKnownPlay(user, playIn(user)); }

// When the notes tell of a save that is not here, the disk was full, or only a newer version of the game may write it.
// The loaded one is older then, and the cloud has had all of it.
void CompareWithCloudNotes(VUserData& user) {
    const std::string play = playIn(user), saved = Preferences.GetString(savedPlayKey(user));
    if (holds(Preferences.GetString(knownPlaysKey(user)), play)) noteKnownPlay(user, play);
    if (saved.empty() || holds(ownPlays(user), saved)) return;
    Log::Warning("UserDataSave >> the save is older than what was in the cloud");
    Preferences.SetString(savedPlayKey(user), play);
    noteKnownPlay(user, play);
}

bool VUserDataLogic::HasServerNews() {
    const std::string known = ownPlays(*VUserData::Current());
    const VUserData& server = *VAccountManager::Instance()->userDataServer();
    return !known.empty() && !holds(known, playIn(server)) && !holds(known, countsIn(server));
}

bool VUserDataLogic::HasUnsentChanges() {
    const VUserData& user = *userData();
    const VUserData& server = *VAccountManager::Instance()->userDataServer();
    const std::string now = playIn(user), saved = Preferences.GetString(savedPlayKey(user));
    if (holdsPlay(server, now) || holds(ownPlays(server), now)) return false;
    if (!saved.empty()) {
        Log::Info("UserDataSave >> saved: {0}, played: {1}", saved, now);
        return now != saved && countsIn(user) != saved;
    }
    return user.versionMap->GetMergeResult(*server.versionMap) == VRecordMergeResult::Conflict;
}

// The server's play is what both copies last had in common, or what this device has sent since.
bool VUserDataLogic::HasPlayedOnFromServer() {
    const VUserData& server = *VAccountManager::Instance()->userDataServer();
    const std::string there = playIn(server);
    const bool isFromHere = holdsPlay(server, there) && holds(ownPlays(*userData()), there);
    return isFromHere || there == Preferences.GetString(savedPlayKey(*userData()));
}

// ---- sending the record ----

bool VUserDataLogic::isCloudSaveDue() const {
    if (!VGameNetwork::login.IsOnline() || !_isUserDataDirty || _isSaving) return false;
    return userData()->MinSupportVersion <= VGameConfig::MinSupportVersion && !userData()->GetUserId().empty();
}

void VUserDataLogic::Frame() {
    if (!isCloudSaveDue()) return;
    _saveToServerTimer += Clock::delta;
    if (_saveToServerTimer < _waitBeforeSaving) return;
    _saveToServerTimer = 0;
    saveToServer();
}

void VUserDataLogic::saveToServer() {
    auto user = userData();
    user->AssignProgressID();
    _isSaving = true;
    _isUserDataDirty = false;  // now, and not with the reply: what changes until then is not in this request
    Log::Info("UserDataSave >> begin");
    std::string versions = engine::textOf([&](JsonWriter& to) { user->versionMap->ToJson(to); });
    const std::string play = playIn(*user);
    noteKnownPlay(*user, play);
    user->ValueKeyData->Note(sentPlayKey(), Hex(Md5(play)));
    auto answered = [this, same = SamePlayer(), key = savedPlayKey(*user), play](bool success,
                                                                                 const std::string& message) {
        if (!same && key == savedPlayKey(*userData())) return;  // another phone's save has come since, and tells more
        if (success) {
            Preferences.SetString(key, play);
            Preferences.Save();
        }
        if (same) onSavedToServer(success, message);
    };
    VGameNetwork::Save(user->ToJsonString(), versions, own(answered));
}

void VUserDataLogic::onSavedToServer(bool success, const std::string& message) {
    _isSaving = false;
    if (!success) {
        _isUserDataDirty = true;
        _waitBeforeSaving = std::min(_waitBeforeSaving * 2, _LongestInterval);
        return Log::Warning("UserDataSave >> end: {0}, {1}", success, message);
    }
    _waitBeforeSaving = _SaveToServerInterval;
    Log::Info("UserDataSave >> end: success");
    Log::Info("save {0}, {1}", success, message);
    userData()->AssignSyncID();
}

// ---- the record that counts after a login ----

// A record that was begun while the phone's date was ahead would be a new player's until that day comes: without a pet
// or timed events.
static void beginTodayAtTheLatest(VUserData& user) {
    const LocalDate began(VTimeUtils::TimeIntToDate(user.LocalRecordDataCreateTime()));
    const LocalDate last = LocalDate::Now().AddDays(1);  // he may have flown west
    if (!Clocks::IsDeviceDateRight() || began <= last) return;
    user.BeginOn(LocalDate::Now());
    user.NotifyDataChange();
}

void VUserDataLogic::On(GameEvents::UserLoadRemote& e) {
    auto user = userData();
    VUserData& server = *VAccountManager::Instance()->userDataServer();
    Send(GameEvents::DebugSetValue::Create(
        "user", Format("useRemote: {0} l:{1}/{2} r:{3}/{4}", NameOf(e.userChoice), user->processId(), user->syncId(),
                       server.processId(), server.syncId())));
    if (VGameRuntime::UserDataExceptionGot()) {
        Send(GameEvents::UserProfileExceptionGot::Create(true, user->ToJsonString()));
        Send(GameEvents::UserProfileExceptionGot::Create(false, server.ToJsonString()));
    }

    const std::string playThere = playIn(server);
    server.SetUserId(VGameNetwork::uid());
    if (e.userChoice == VRecordMergeResult::UseServer) useServerRecord(server, e.isConflict);
    if (e.userChoice == VRecordMergeResult::UseLocal) useLocalRecord(server, e.isConflict);

    user->SetUserId(VGameNetwork::uid());
    beginTodayAtTheLatest(*user);
    OwnPreferences::StayWith(VGameNetwork::uid());
    noteKnownPlay(*user, playThere);
    const bool isNewer = versionHere(*user) > versionHere(server);
    if (e.userChoice == VRecordMergeResult::UseServer || (e.userChoice == VRecordMergeResult::UseLocal && !isNewer)) {
        Preferences.SetString(savedPlayKey(*user), playIn(*user));  // both are the same now
        noteKnownPlay(*user, playIn(*user));
    }
    if (user->GetUserName().empty()) user->SetUserName(GameUtils::Localization("TID_UI_PLAYER_NAME"));
}

void VUserDataLogic::useServerRecord(VUserData& server, bool isConflict) {
    auto user = userData();
    if (isConflict) {
        server.versionMap->ResolveConflict(*user->versionMap);
        _isUserDataDirty = true;
    }
    ReplaceRecord(server);
    user->NotifyDataChange();
}

void VUserDataLogic::useLocalRecord(const VUserData& server, bool isConflict) {
    if (isConflict) {
        userData()->versionMap->ResolveConflict(*server.versionMap);
        _isUserDataDirty = true;
    }
    SaveToLocal();
    if (isConflict) Send<GameEvents::UserDataLoaded>();
}
