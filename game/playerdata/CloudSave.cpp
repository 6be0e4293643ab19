// The record's copy on the server: when it is sent, and which of the two counts after a login.
#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "game/account/VAccountManager.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/network/VGameNetwork.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

void VUserDataLogic::On(GameEvents::LoginFinished&) {
    _saveToServerInterval = _SaveToServerInterval;
    Send<GameEvents::CheckUserDataLoginState>();
}

void VUserDataLogic::On(GameEvents::ProcessConflict&) { VGameNetwork::login.Note(LoginChange::Overtake); }
void VUserDataLogic::On(GameEvents::IsProcessingConflict& e) {
    e.callback(VGameNetwork::login.IsOvertaken() || VGameNetwork::login.IsChoosing());
}

// ---- sending it ----

// The chosen look of each piece of furniture.
static std::string looksIn(const VUserData& user) {
    std::string looks;
    for (auto& room : user.ownedHouses->GetAllUnlockRoomDatas())
        for (auto& group : room->furnitureGroups())
            if (group->decorated()) looks += Format("{0}:{1} ", group->id(), group->selectShowId());
    return looks;
}

// What the player has done and won. Each start also changes the record by itself: with the day's quests, a new event.
// Nobody is asked about that, though the versions count it. What is on its way to its counter is his already.
static std::string playIn(const VUserData& user) {
    int64_t boosters = 0;
    for (auto row : VTableManager::GetBooster().entries) boosters += user.m3UserData->GetBoosterCount(row->Id);
    const std::string counts =
        Format("{0} {1} {2} {3} {4} {5} {6} {7} {8} {9}", user.GetFinishedLevel(),
               user.GetCoins() + user.GetCoinsDelay(), user.GetGems() + user.GetGemsDelay(), user.GetTickets(),
               user.GetPetCoins(), boosters, user.ownedHouses->FurnitureOwnedCount(), user.ConsumedTransactions.Count(),
               user.GetPassedStories().Count(), user.GetUserName());
    // Whatever he plays counts for some achievement.
    const std::string deeds = PrintJson(ChildOf(ToJson(*user.AchievementData), "_progress")) +
                              PrintJson(ChildOf(ToJson(*user.PalaceData), "_levelRecords")) + looksIn(user);
    return counts + " " + Hex(Md5(deeds));
}

// Another key whenever more counts as play: what an earlier version of the game has noted says nothing then.
static std::string savedPlayKey(const VUserData& user) { return "cloud.savedPlay2." + user.GetUserId(); }
static int versionHere(const VUserData& user) { return user.versionMap->GetVersion(VUserData::GetClientId()); }

// Each device notes in what it sends how far its player was, and the others hand that on with the save. So the cloud's
// tells whether it holds what was played here, also when the answer was lost and others have played on since.
static std::string sentPlayKey() { return "SentPlay." + VUserData::GetClientId(); }
static bool holdsPlay(const VUserData& server, const std::string& play) {
    return server.ValueKeyData->GetValue(sentPlayKey(), std::string()) == Hex(Md5(play));
}

// What the cloud may hold without anything new for this device: what it has sent, whether or not an answer came, and
// what it has found there.
static std::string knownPlaysKey(const VUserData& user) { return "cloud.knownPlays." + user.GetUserId(); }
static void noteKnownPlay(const VUserData& user, const std::string& play) {
    constexpr size_t most = 12, lengthOfOne = 33;
    const std::string key = knownPlaysKey(user), one = Hex(Md5(play)) + " ";
    std::string known = Preferences.GetString(key);
    if (known.find(one) != known.npos) return;
    known += one;
    if (known.size() > most * lengthOfOne) known.erase(0, lengthOfOne);
    Preferences.SetString(key, known);
    Preferences.Save();
}

bool VUserDataLogic::HasServerNews() {
    const std::string known = Preferences.GetString(knownPlaysKey(*VUserData::Current()));
    const std::string play = playIn(*VAccountManager::Instance()->userDataServer);
    return !known.empty() && known.find(Hex(Md5(play))) == known.npos;
}

bool VUserDataLogic::HasUnsentChanges() {
    const VUserData& user = *userData();
    const VUserData& server = *VAccountManager::Instance()->userDataServer;
    const std::string now = playIn(user), saved = Preferences.GetString(savedPlayKey(user));
    if (holdsPlay(server, now)) return false;
    if (!saved.empty()) {
        Log::Info("UserDataSave >> saved: {0}, played: {1}", saved, now);
        return saved != now;
    }
    return user.versionMap->GetMergeResult(*server.versionMap) == VRecordMergeResult::Conflict;
}

bool VUserDataLogic::HasPlayedOnFromServer() {
    return Preferences.GetString(savedPlayKey(*userData())) == playIn(*VAccountManager::Instance()->userDataServer);
}

bool VUserDataLogic::isCloudSaveDue() const {
    if (!VGameNetwork::login.IsOnline() || !_isUserDataDirty || _isSaving) return false;
    return userData()->MinSupportVersion <= VGameConfig::MinSupportVersion && !userData()->GetUserId().empty();
}

void VUserDataLogic::Frame() {
    if (!isCloudSaveDue()) return;
    _saveToServerTimer += Clock::delta;
    if (_saveToServerTimer < _saveToServerInterval) return;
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
    auto saved = own([this, key = savedPlayKey(*user), play](bool success, const std::string& message) {
        if (success) {
            Preferences.SetString(key, play);
            Preferences.Save();
        }
        onSavedToServer(success, message);
    });
    VGameNetwork::Save(user->ToJsonString(), versions, saved);
}

void VUserDataLogic::onSavedToServer(bool success, const std::string& message) {
    _isSaving = false;
    if (!success) {
        _isUserDataDirty = true;
        _saveToServerInterval = std::min(_saveToServerInterval * 2, _LongestInterval);
        return Log::Warning("UserDataSave >> end: {0}, {1}", success, message);
    }
    _saveToServerInterval = _SaveToServerInterval;
    Log::Info("UserDataSave >> end: success");
    Log::Info("save {0}, {1}", success, message);
    userData()->AssignSyncID();
}

// ---- which one counts ----

void VUserDataLogic::On(GameEvents::UserLoadRemote& e) {
    auto user = userData();
    VUserData& server = *VAccountManager::Instance()->userDataServer;
    Send(GameEvents::DebugSetValue::Create(
        "user", Format("useRemote: {0} l:{1}/{2} r:{3}/{4}", NameOf(e.userChoice), user->processId, user->syncId,
                       server.processId, server.syncId)));
    if (VGameRuntime::UserDataExceptionGot) {
        Send(GameEvents::UserProfileExceptionGot::Create(true, user->ToJsonString()));
        Send(GameEvents::UserProfileExceptionGot::Create(false, server.ToJsonString()));
    }

    const std::string playThere = playIn(server);
    if (e.userChoice == VRecordMergeResult::UseServer) useServerRecord(server, e.isConflict);
    if (e.userChoice == VRecordMergeResult::UseLocal) useLocalRecord(server, e.isConflict);

    user->SetUserId(VGameNetwork::uid);
    noteKnownPlay(*user, playThere);
    const bool isNewer = versionHere(*user) > versionHere(server);
    if (e.userChoice == VRecordMergeResult::UseServer || (e.userChoice == VRecordMergeResult::UseLocal && !isNewer))
        Preferences.SetString(savedPlayKey(*user), playIn(*user));  // both are the same now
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
