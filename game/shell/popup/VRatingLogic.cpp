#include "game/shell/popup/VRatingLogic.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/VMainRateDialogs.h"
#include "game/ui/VUIManager.h"

LOGIC(VRatingLogic, 300);

// ---- preferences ----
constexpr const char* notNewKey = "vrl.new.user.rating.done";
constexpr const char* ratingVersionKey = "vrl.rating.version";
constexpr const char* ownedVersionsKey = "vrl.owned.versions";
constexpr const char* declinedKey = "vrl.dont.rate.it.timestamp";
constexpr const char* ratedVersionKey = "vrl.rated.version";
constexpr const char* ratedKey = "vrl.rate.success.timestamp";

// A time is stored as its 100 ns since the year 1, in the game's zone: a flight changes no pause. The two highest bits
// are for its kind, which nobody reads.
constexpr int64_t ticksPerMillisecond = 10'000, ticksMask = (int64_t{1} << 62) - 1;

static std::optional<GameDate> loadTime(const char* key) {
    int64_t stored = 0;
    if (!TryParse(Preferences.GetString(key), stored)) return std::nullopt;
    return GameDate(DateTime::FromMilliseconds(DateTime().Milliseconds() + (stored & ticksMask) / ticksPerMillisecond));
}

static GameDate storeNow(const char* key) {
    const GameDate now = GameDate::Of(StableTime::Now());
    Preferences.SetString(key, std::to_string((now.Milliseconds() - DateTime().Milliseconds()) * ticksPerMillisecond));
    return now;
}

static double secondsSince(GameDate time) { return GameDate::Of(StableTime::Now()) - time; }

void VRatingLogic::registerEvents() {
    _isNewUser = !Preferences.Has(notNewKey);
    _ratingVersion = Preferences.GetInt(ratingVersionKey, INVALID_RATING_VERSION);
    LoadOwnedVersions();
    _dontRateItTimestamp = loadTime(declinedKey);
    _ratedVersion = Preferences.GetInt(ratedVersionKey, INVALID_RATED_VERSION);
    _rateSuccessTimestamp = loadTime(ratedKey);
}

// A JSON array of numbers, which may stand in quotes. What is damaged is left out.
void VRatingLogic::LoadOwnedVersions() {
    std::string stored = Preferences.GetString(ownedVersionsKey);
    std::erase_if(stored, [](char c) { return c == '[' || c == ']' || c == '"'; });
    for (auto& piece : Split(stored, ','))
        if (int build = 0; TryParse(Trim(piece), build)) _ownedBuildNumbers.Add(build);
    if (!_ownedBuildNumbers.Add(VGameConfig::BuildNumber)) return;
    List<std::string> builds;
    for (int build : _ownedBuildNumbers) builds.push_back(std::to_string(build));
    Preferences.SetString(ownedVersionsKey, "[" + Join(builds, ",") + "]");
}

// ---- whether to ask ----
bool VRatingLogic::shouldRateForNewUser() const {
    Ref<VUserData> player = VUserData::Current();
    auto firstRoom = player->ownedHouses->getUnlockedRoom(VTableManager::GetRoomByID(1));
    return _isNewUser && firstRoom && firstRoom->AllDecoratedAndSelectId() &&
           player->GetLevel() >= VGameRuntime::GameConfig()->FirstRateLevel;
}

bool VRatingLogic::shouldRateForNewVersion() const {
    return !_isNewUser && newVersionUpdated() && _ratingVersion != VGameConfig::BuildNumber &&
           RateSuccessTimeCdPassed() && ratingTimeCdPassed(true);
}

bool VRatingLogic::RateSuccessTimeCdPassed() const {
    return !_rateSuccessTimestamp || secondsSince(*_rateSuccessTimestamp) >= VGameRuntime::GameConfig()->RateSuccessCd;
}

bool VRatingLogic::ratingTimeCdPassed(bool ignoreNull) const {
    if (!_dontRateItTimestamp) return ignoreNull;
    return secondsSince(*_dontRateItTimestamp) >= VGameRuntime::GameConfig()->RateUsCd;
}

bool VRatingLogic::hasRatedInThisVersion() const { return _ratedVersion == VGameConfig::BuildNumber; }

// ---- what happened ----
void VRatingLogic::SetNotNewPlayer() {
    Preferences.SetInt(notNewKey, 1);
    _isNewUser = false;
}

void VRatingLogic::SetRatingVersion() {
    _ratingVersion = VGameConfig::BuildNumber;
    Preferences.SetInt(ratingVersionKey, _ratingVersion);
}

void VRatingLogic::SetRatedVersion() {
    _ratedVersion = VGameConfig::BuildNumber;
    Preferences.SetInt(ratedVersionKey, _ratedVersion);
}

void VRatingLogic::SetDontRateItTimestamp() { _dontRateItTimestamp = storeNow(declinedKey); }
void VRatingLogic::SetRateSuccessTimestamp() { _rateSuccessTimestamp = storeNow(ratedKey); }

void VRatingLogic::ShowRate(Callback<> onSuccess) {
    VUIManager::PushDialog<VMainRateADialog>("Main_Rate_A_Dialog")->Init(std::move(onSuccess));
    SetRatingVersion();
}

void VRatingLogic::RateIt() {
    SetRatedVersion();
    SetRateSuccessTimestamp();
    VGameRuntime::RateApp();
}

void VRatingLogic::DumpRateInfo() const {
    auto config = VGameRuntime::GameConfig();
    std::string text = "\n===- Rating Information -===\n";
    text += Format("\tisNewUser: {0}\n", isNewUser());
    text += Format("\tnewVersionUpdated: {0}\n", newVersionUpdated());
    text += Format("\tcurrent level: {0}\n", VUserData::Current()->GetLevel());
    text += Format("\tconfigured first rate level: {0}\n", config->FirstRateLevel);
    text += Format("\trating version: {0}\n", _ratingVersion);
    text += Format("\trated version: {0}\n", _ratedVersion);
    text += Format("\tbuild number: {0}\n", VGameConfig::BuildNumber);
    if (_dontRateItTimestamp) {
        text += Format("\tcd time (seconds): {0}\n", secondsSince(*_dontRateItTimestamp));
        text += Format("\tconfigured rate-us cd (seconds): {0}\n", config->RateUsCd);
    }
    if (_rateSuccessTimestamp) {
        text += Format("\tcd Success time (seconds): {0}\n", secondsSince(*_rateSuccessTimestamp));
        text += Format("\tconfigured rate-us Success cd (seconds): {0}\n", config->RateSuccessCd);
    }
    text += "===- The End -===\n";
    Log::Info(text);
    DEBUG_INFO("the rate-us info as below", text);
}
