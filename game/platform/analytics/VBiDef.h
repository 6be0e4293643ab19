// The words that analytics knows, as its server spells them. Most of those who report write theirs out.
#pragma once
#include "engine/core/Dict.h"

// Holds the fixed texts of analytics records, grouped by what they describe, and one lookup that
// turns a share entry into a share type. It has no instance state. The texts themselves go out as
// data, so changing a value changes what is reported, while renaming a constant does not. The same
// text can stand in two groups, as photo does for a slot and for a share type, so choose a
// constant by its group and not by its text.
struct VBiDef {
    // ---- where something was gained, spent or offered ----
    static constexpr const char* SLOT_SALE_PACKAGE = "sale_package";
    static constexpr const char* SLOT_NO_GEM = "no_gem";
    static constexpr const char* SLOT_POP_UP = "pop_up";
    static constexpr const char* SLOT_NO_CANDY = "no_candy";
    static constexpr const char* SLOT_CANDY_PACK = "candy_pack";
    static constexpr const char* SLOT_IAP_SHOP = "iap_shop";
    static constexpr const char* SLOT_IAP = "iap";
    static constexpr const char* SLOT_IAP_BANK = "iap_bank";
    static constexpr const char* SLOT_IAP_FESTIVAL_GIFT = "iap_festival_gift";
    // This and the next two are separate values: panel, panel1 and panel2. The plain one does not
    // cover the numbered ones in an exact comparison.
    static constexpr const char* SLOT_BUY_BOOSTER_PANE = "panel";
    static constexpr const char* SLOT_BUY_BOOSTER_PANE1 = "panel1";
    static constexpr const char* SLOT_BUY_BOOSTER_PANE2 = "panel2";
    static constexpr const char* SLOT_RV = "gem_reward_video";
    static constexpr const char* SLOT_FESTIVAL_START = "festival_start";
    static constexpr const char* SLOT_SEVEN_LOGIN = "seven_login";
    // Name and text differ here: the name speaks of a cycle, the text says login_8days. It is a
    // different slot from seven_login above.
    static constexpr const char* SLOT_CYCLE_LOGIN = "login_8days";
    static constexpr const char* SLOT_MONTHLY = "monthly";
    static constexpr const char* SLOT_DAILY_QUEST = "daily_quest";
    // The texts of this slot and the weekly one come back as chest types below. Only the field
    // they are sent in tells the two uses apart.
    static constexpr const char* SLOT_DAILY_ACTIVITY = "daily_activity";
    static constexpr const char* SLOT_WEEKLY_ACTIVITY = "weekly_activity";
    static constexpr const char* SLOT_LEVEL_CHEST = "level_chest";
    static constexpr const char* SLOT_CHALLENGE_CHEST = "challenge_chest";
    static constexpr const char* SLOT_ENERGY = "energy";
    static constexpr const char* SLOT_FURNITURE_GROUP = "furniture_group";
    static constexpr const char* SLOT_FURNITURE = "furniture";
    static constexpr const char* SLOT_COIN_LEVEL_X2 = "coin_level_x2";
    static constexpr const char* SLOT_COIN_LEVEL_X3 = "coin_level_x3";
    static constexpr const char* SLOT_SUPPLEMENT = "supplement";
    static constexpr const char* SLOT_ACHIEVEMENT = "achievement";
    static constexpr const char* SLOT_GAME_CONTINUE = "game_continue";
    static constexpr const char* SLOT_MAIL = "mail";
    static constexpr const char* SLOT_GIFT_CODE = "gift_code";
    static constexpr const char* SLOT_PHOTO = "photo";
    static constexpr const char* SLOT_FIRST_LOGIN = "first_login";
    static constexpr const char* SLOT_DECORATION_FINISH = "decoration_finish";
    static constexpr const char* SLOT_FRIEND = "friend";
    static constexpr const char* SLOT_INVITE_NEWER = "invite_newer";
    static constexpr const char* SLOT_EXTRA_LEVEL = "extra_level";

    // ---- chests ----
    static constexpr const char* CHEST_TYPE_LEVEL = "level";
    static constexpr const char* CHEST_TYPE_WEEKLY_CHALLENGE = "weekly_challenge";
    static constexpr const char* CHEST_TYPE_DAILY_ACTIVITY = "daily_activity";
    static constexpr const char* CHEST_TYPE_WEEKLY_ACTIVITY = "weekly_activity";
    static constexpr const char* CHEST_TYPE_TOTAL_RECHARGE = "total_recharge";
    // The name says elite, the text says master. Someone who looks for the reported text must
    // search for the value, not for the constant.
    static constexpr const char* CHEST_TYPE_ELITE_TOURNAMENT = "master_tournament";

    // ---- taps ----
    static constexpr const char* SYSTEM_TYPE_ENJOY_YES = "enjoy_yes";
    static constexpr const char* SYSTEM_TYPE_ENJOY_NO = "enjoy_no";
    static constexpr const char* SYSTEM_TYPE_RATE_YES = "rate_yes";
    static constexpr const char* SYSTEM_TYPE_RATE_NO = "rate_no";
    static constexpr const char* SYSTEM_TYPE_SEND_ENERGY = "send_energy";

    // ---- keys ----
    static constexpr const char* KEY_REASON = "reason";
    // The keys mix two styles, such as watchAgain and logId beside group_version and game_version.
    // A key can't be worked out from its constant's name, so copy the text as it stands.
    static constexpr const char* KEY_WATCH_AGAIN = "watchAgain";
    static constexpr const char* KEY_PLATFORM = "platform";
    static constexpr const char* KEY_SERVER_TIME = "serverTIme";
    static constexpr const char* KEY_LOG_ID = "logId";
    // Not to be confused with device_id further down, which is a key of its own.
    static constexpr const char* KEY_DEVICE = "device";
    static constexpr const char* KEY_MEMORY = "memory";
    static constexpr const char* KEY_OS_VERSION = "deviceOsVersion";
    // The records for the start and the end of a level in VBiExLogic both carry their level under
    // this key, so a change here touches both.
    static constexpr const char* KEY_LEVEL = "level";
    static constexpr const char* KEY_GROUP_VERSION = "group_version";
    static constexpr const char* KEY_CONSTANT_WIN_COUNT = "constantWinCount";
    static constexpr const char* KEY_MNC = "mnc";
    static constexpr const char* KEY_MCC = "mcc";
    static constexpr const char* KEY_IDFV = "idfv";
    static constexpr const char* KEY_IDFA = "idfa";
    static constexpr const char* KEY_GPS_ADID = "gps_adid";
    static constexpr const char* KEY_ANDROID_ID = "android_id";
    static constexpr const char* KEY_GAME_VERSION = "game_version";
    static constexpr const char* KEY_NATION = "nation";
    static constexpr const char* KEY_DEVICE_ID = "device_id";
    static constexpr const char* KEY_DEPLOY_PLATFORM = "deploy_platform";
    static constexpr const char* KEY_CLIENT_TIME = "client_time";
    static constexpr const char* KEY_CLIENT_UTC_TIME = "client_utc_time";
    static constexpr const char* KEY_LANGUAGE = "language";

    // ---- reasons ----
    static constexpr const char* REASON_COMMON = "common";
    static constexpr const char* REASON_SHOP = "shop";

    // ---- notifications ----
    static constexpr const char* PUSH_ID_NIGHT_TIMING_1 = "night_timing_1";
    static constexpr const char* PUSH_ID_NIGHT_TIMING_2 = "night_timing_2";
    static constexpr const char* PUSH_ID_NIGHT_TIMING_3 = "night_timing_3";
    // The noon numbers begin at 3, and night has a 3 as well. The number alone doesn't identify a
    // notification; the whole text does.
    static constexpr const char* PUSH_ID_NOON_TIMING_3 = "noon_timing_3";
    static constexpr const char* PUSH_ID_NOON_TIMING_4 = "noon_timing_4";

    // ---- events ----
    static constexpr const char* EVENT_TYPE_DOWNLOAD_ASSET_SUCCESS = "download_assets_success";
    static constexpr const char* EVENT_TYPE_DOWNLOAD_ASSET_FAIL = "download_assets_fail";

    // ---- what is shared ----
    static constexpr const char* SHARE_TYPE_PHOTO = "photo";
    static constexpr const char* SHARE_TYPE_SETTINGS = "settings";
    static constexpr const char* SHARE_TYPE_M3_WIN_CONSTANT = "m3_win_constant";
    static constexpr const char* SHARE_TYPE_M3_WIN_CHALLENGE_TIMES = "m3_win_challenge_times";
    static constexpr const char* SHARE_TYPE_M3_WIN_FEW_STEPS = "m3_win_few_steps";
    static constexpr const char* SHARE_TYPE_M3_WIN_COST_GEMS = "m3_win_cost_gems";
    static constexpr const char* SHARE_TYPE_GET_FURNITURE = "get_furniture";
    static constexpr const char* SHARE_TYPE_GET_FURNITURE_GROUP = "get_furniture_group";
    // An entry that is missing here is its own type.
    static inline const Dict<std::string, std::string> FROM_SHARE_ENTRY_ID_TO_SHARE_TYPE{
        {"get_furniture_1", SHARE_TYPE_GET_FURNITURE},
        {"get_group_furniture_1", SHARE_TYPE_GET_FURNITURE_GROUP},
        {"room_photo_share", SHARE_TYPE_PHOTO}};
    // The entry id is passed twice, as the key and as the fallback. So get_furniture_1 gives
    // get_furniture and room_photo_share gives photo, while an unlisted id such as settings comes
    // back as settings. The match is on the whole id: get_furniture_2 has no row and would be
    // reported under its own name. A new entry needs a row only when its type differs from its id.
    static std::string ShareTypeOf(const std::string& entryId) {
        return FROM_SHARE_ENTRY_ID_TO_SHARE_TYPE.Get(entryId, entryId);
    }

    static constexpr int GDPR_VERSION = 1;  // nobody asks for it yet
};
