#include "game/playerdata/AnotherPlayer.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/playerdata/VUserDataLogic.h"

// ---- members ----

// Never freed: some members end after all else.
static std::vector<const EndsWithPlayer*>& membersOfPlayer() {
    static auto& all = *new std::vector<const EndsWithPlayer*>;
    return all;
}

EndsWithPlayer::EndsWithPlayer(Function<void()> beginAnew) : _beginAnew(std::move(beginAnew)) {
    membersOfPlayer().push_back(this);
}

EndsWithPlayer::~EndsWithPlayer() {
    if (_beginAnew) std::erase(membersOfPlayer(), this);
}

// What ends with one member, as a flying reward does, may make others and free some whose turn would still come.
void EndsWithPlayer::BeginAnew() {
    const auto& present = membersOfPlayer();
    for (const EndsWithPlayer* one : std::vector(present))
        if (std::ranges::find(present, one) != present.end()) one->_beginAnew();
}

// ---- preferences ----

// The beginnings of keys that are the phone's. All others are the player's.
static constexpr const char* KEYS_OF_THE_PHONE[] = {
    // its settings and clocks
    "settings.", "tu.", "normalTimeOffset", "local_time_offset", "server_time_check_disabled",
    // what its owner allows
    "notification_", "request_notification_authorization", "user_close_authorization", "idfa_", "jump_setting_access",
    "first_request_gallery_permission",
    // what it is, and what is installed on it
    "udid", "android_generate_uuid", "show_android_device_id_tips", "VMainAndroidDeviceIDDialog", "GAME_ENGINE_VERSION",
    "LAST_TIME_SUCCESS_ASSET_SERVER", "CURRENT_OTA_VERSION", "OTA_Task_Count", "New_Install_Load_Package_Room",
    "main_url", "update_version", "last.rec.update.time", "vrl.",
    // who has ordered what from its store
    "iap_payer.",
    // how one signs in; what is kept for each account bears its id
    "is_last_login_", "last_get_code_time", "last_used_phone_number", "server.privilege.accounts", "social.", "cloud.",
    // what the start needs before there is a save
    "ABTestPrefKey", "LevelPrefKey", "MoviewPlayedKey", "current_festival", "latest_festival", "KEY_LATEST_FES_",
    "ot_hrs", "key_nickname_edit_enable",
    // analytics and testers
    "tracking.", "funel.", "vgb.", "UseronlineTimeStr", "debug", "LEVEL_PATHS", "UNIT_PATH",
    // whose all other keys are, and what is put aside
    "player"};

static constexpr const char* OWNER = VUserDataLogic::KEY_LAST_PLAYER;
static std::string asideFor(const std::string& id) { return "player." + id; }

static bool isPlayers(const std::string& key) {
    return std::ranges::none_of(KEYS_OF_THE_PHONE, [&](const char* phones) { return key.starts_with(phones); });
}

// The keys are those in the file: what the disk did not take is not put aside, and stays.
static void putAside(const std::string& owner) {
    Preferences.SaveForGood();
    const Json all = ParseJson(Files::Read(Files::DataFolder() + "/preferences.json").value_or(""));
    Json his = Json::object();
    for (auto& [key, value] : all.items()) {
        if (!isPlayers(key)) continue;
        his[key] = value;
        Preferences.Delete(key);
    }
    Preferences.SetString(asideFor(owner), PrintJson(his));
}

void OwnPreferences::GiveTo(const std::string& id) {
    const std::string last = Preferences.GetString(OWNER);
    if (last == id) return;
    if (!last.empty()) putAside(last);  // without an id he was only on his way to this account
    StayWith(id);
}

void OwnPreferences::StayWith(const std::string& id) {
    if (Preferences.GetString(OWNER) == id) return;
    Preferences.SetString(OWNER, id);
    const Json his = ParseJson(Preferences.GetString(asideFor(id)));
    for (auto& [key, value] : his.items()) Preferences.SetString(key, value.get<std::string>());
    Preferences.Delete(asideFor(id));
    Preferences.Save();
}
