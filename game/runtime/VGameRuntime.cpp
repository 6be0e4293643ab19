/*
 * Answers questions about the state of the running game: what the server permits, how far the
 * player is, which test group applies and whether a tutorial runs. Until a login has set
 * server.AreKnown, several answers come from the channel or from stored preferences instead.
 * Levels and the coin limit are kept after the first lookup, and a change of the test group clears
 * the coin limit and may reload the tables.
 */
#include "game/runtime/VGameRuntime.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VChannelInfo.h"
#include "game/ads/VAdLogic.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameConfig.h"
#include "game/story/VIntroLogic.h"
#include "game/story/VIntroManager.h"
#include "game/tables/VGameTableTools.h"

Ref<VUserData> VGameRuntime::UserData() { return VUserData::Current(); }

// ---- the server ----
void VGameRuntime::SetLoggedIn(bool on) {
    _hasLoggedIn = on;
    // Logging out does not take this back, so the last answers of the server stay in force.
    if (on) server.AreKnown = true;  // by the answer to the login
}

bool VGameRuntime::CertificationEnabled() {
    // Once the server is known, both it and the channel have to ask for certification; before that
    // the channel decides alone.
    if (server.AreKnown) return server.CertificationEnabled && VChannelInfo::ShouldCertificate();
    return VChannelInfo::IsOfflineOpenCertificate();
}

bool VGameRuntime::CertificationUnderageEnabled() {
    return server.AreKnown ? server.CertificationUnderageEnabled : VChannelInfo::IsOfflineOpenCertificationUnderage();
}

bool VGameRuntime::AndroidAudit() {
    // Holds for one version only: if the server names 112, a build with NativeVersion 113 is no
    // longer under audit.
    return server.AndroidAudit && server.AndroidAuditVersion == VGameConfig::NativeVersion;
}

bool VGameRuntime::NicknameEditEnabled() {
    // Before the login the value that SetNicknameEditEnabled stored last counts, also from an
    // earlier run; with none stored, editing is allowed.
    return server.AreKnown ? server.NicknameEditEnabled : Preferences.GetInt(KEY_NICKNAME_EDIT_ENABLE, 1) != 0;
}
void VGameRuntime::SetNicknameEditEnabled(bool on) {
    server.NicknameEditEnabled = on;
    Preferences.SetInt(KEY_NICKNAME_EDIT_ENABLE, on);
}

// ---- the player ----
bool VGameRuntime::IsNewPlayer() {
    int level = TryToReadLocalLevel();
    if (auto user = UserData()) {
        // A passed intro settles it, whatever the level says.
        if (user->IsFTEPassed(VIntroGroup::IntroSecondFloor)) return false;
        // The local level may be ahead of the loaded record or behind it, so the higher one
        // counts.
        level = std::max(level, user->GetLevel());
    }
    // A level that nobody knows is 0 here, so such a player counts as new.
    return level < 2;
}

static int levelInSave() {
    auto save = Files::Read(VUserDataLogic::localFilePath() + VPlatformUtils::Instance().GetUUID());
    int level = 0;
    // The level is assigned only after parsing and lookup have succeeded; until then it stays 0,
    // as it does without a save.
    if (save)
        engine::guard("the level in the save",
                      [&] { level = static_cast<int>(IntOf(VUserDataLogic::ParseSave(*save), "_level")); });
    return level;
}

int VGameRuntime::TryToReadLocalLevel() {
    // A stored level below 1 counts as unknown, and the save is asked instead.
    if (int known = Preferences.GetInt(VUserData::LEVEL_PREF_KEY); known >= 1) return known;
    // A negative value means not read yet. A result of 0 is kept as well, so a missing save is not
    // looked for at each call.
    if (localCachedLevel < 0) localCachedLevel = levelInSave();
    return localCachedLevel;
}

int VGameRuntime::CoinLimit() {
    // 0 stands for not computed, so a total that really is 0 is added up again at each call.
    if (_coinLimit == 0) _coinLimit = VGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum();
    return _coinLimit;
}

int VGameRuntime::CurrentBILevel() {
    // A level that was set explicitly goes before the player's own; -1 means that none is set, and
    // is also the answer without a player.
    if (_currentBILevel != -1) return _currentBILevel;
    auto user = UserData();
    return user ? user->GetLevel() : -1;
}

void VGameRuntime::SetCurrentABTestGroup(int value, Callback<> callback, bool isAsync) {
    // The total comes from the tables, which can differ between groups, so CoinLimit has to add it
    // up anew.
    _coinLimit = 0;
    int old = std::exchange(_currentABTestGroup, value);
    if (value != old) Preferences.SetInt(VUserData::AB_TEST_PREF_KEY, value);
    // -1 means that no group was set yet. Going from -1 to 73 stores 73 and calls back without a
    // reload; from 73 to 74 the tables are reloaded; 74 again only calls back.
    if (value == old || old == -1) return callback();

    Log::Info("TableManager ReloadTables {0}", value);
    // Listeners hear of the new tables before the caller does. The callback is captured by copy,
    // since the asynchronous reload can finish after this method has returned.
    auto reloaded = loose([callback] {
        Send<GameEvents::GroupTableReloaded>();
        callback();
    });
    // Here the loader gets the continuation; the synchronous way below runs it itself once the
    // tables are there.
    if (isAsync) return VGameTableTools::ReloadTablesAsync("Tables", old, value, reloaded);
    VGameTableTools::ReloadTables("Tables", old, value);
    reloaded();
}

// ---- tutorials ----
bool VGameRuntime::IsIntroRunning() {
    auto intro = GetLogic<VIntroLogic>();
    return intro && intro->IsIntroRunning();
}
bool VGameRuntime::IsIntroMaskActive() {
    auto intro = GetLogic<VIntroLogic>();
    return intro && intro->IsMaskActive();
}
int VGameRuntime::GetIntroRunningGroup() {
    auto intro = GetLogic<VIntroLogic>();
    return intro ? intro->GetRunningGroup() : -1;
}
std::string VGameRuntime::GetIntroRunningStepName() {
    auto intro = GetLogic<VIntroLogic>();
    return intro ? intro->GetRunningStepName() : "Error intro logic is null";
}
bool VGameRuntime::IsIntroStepFinished(VIntroGroup group, const std::string& step) {
    auto intro = GetLogic<VIntroLogic>();
    // Without the logic a step counts as finished, where the methods above answer that nothing
    // runs. A finished group covers all its steps.
    return !intro || VIntroManager::IsGroupFinished(group) || intro->IsStepFinished(step);
}

// ---- the device ----
void VGameRuntime::RateApp() {
    // The reason has to be set first, because the next call takes the player out of the app.
    VAdLogic::SetLeavingApplicationReason(VAdLogic::PAUSE_FOR_RATING);
    VPlatformUtils::Instance().RateApp(VGameConfig::AppId());
}

int VGameRuntime::NotifyAuthorizationStateNum() {
    // 1 is authorized, 0 denied, and 2 any other text, including one that no callback has set yet.
    if (NotifyAuthorizationState == "authorized") return 1;
    return NotifyAuthorizationState == "denied" ? 0 : 2;
}

void VGameRuntime::OnNotificationAuthorizationCallback(const std::string& status) {
    Log::Info("OnNotificationAuthorizationCallback {0}", status);
    NotifyAuthorizationState = status;
}
