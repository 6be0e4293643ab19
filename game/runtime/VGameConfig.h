// What is fixed when a build is made: versions, names of resources, and the values of its deployment (addresses, ids,
// keys and tokens). The sources have placeholders for those; the real ones stand under the same names in
// content/config/deployment.json, and in deployment.json of the data folder, which counts more:
//
//   { "MainServerListCfg": ["https://game.example"], "WX_APP_ID": "wx...", "SupportEmail": "help@game.example" }
//
// Many of them are secrets: never log one.
#pragma once
#include "engine/data/Record.h"
#include "game/account/AccountTypes.h"
#include "game/network/URLList.h"

class VGameConfig {
public:
    static void Load();  // reads the deployment's values; before anything uses them

    // ---- the build ----
    static constexpr const char* kProjectName = "Lumora";  // the album of saved pictures
    static constexpr const char* GameNameForIAP = "nookly_china";
    static constexpr const char* GameName = "nookly_china";  // in the paths of the sharing server
    static constexpr int NativeVersion = 112;
    static constexpr int MinSupportVersion = 112;       // a player record that asks for more cannot be used
    static inline std::string BuildEnv = "production";  // "local" and "alpha" show test behaviour
    static constexpr int BuildNumber = 663;
    static inline const std::string AppVersion = "1.0." + std::to_string(BuildNumber);
    static constexpr const char* ENGINE_VERSION = "1";  // a new one makes the game check its downloaded resources

    // ---- servers and pages ----
    static List<std::string> Servers;  // "name=address", for testers to choose from; the login screen does not ask yet
    static List<std::string> MainServerListCfg;
    static URLList MainServerList;
    static inline std::string MainServerDebug;  // the address that a tester has chosen; empty as long as nobody asks
    static std::string MainServer() { return MainServerList.Url(); }
    static std::string IAPServer() { return MainServer() + "/v1/iap"; }
    static std::string DalvoServer, ShareServer, BIServer, CertificationServer, MarketingServer;
    static std::string OTAServerUrlRoot, OTAServerUrlRoot1, OTAServerUrlRoot2;  // of the content, see VOTAConfig
    static std::string GDPRURL, TERMURL, FackBook_Url, Twitter_Url, Instagra_Url;
    static std::string SupportEmail;
    static inline std::string ShopUpdateUrl;        // the store page of an update; the server tells it
    static List<std::string> ShopUpdateUrlSchemes;  // what ShopUpdateUrl may begin with besides http and https

    // ---- ids, keys and tokens ----
    static constexpr const char* IOS_PACKAGE_ID = "com.velworks.nookly.cn";
    static std::string GetPackageName();
    static std::string ANDROID_PACKAGE_ID() { return GetPackageName(); }
    static std::string AppId() { return GetPackageName(); }

    struct LuxTrackingInfo : JsonDataBase<LuxTrackingInfo> {  // the publisher's analytics platform
        SAVED(std::string, appName);
        SAVED(std::string, appId);
        SAVED(std::string, paidUserMarketingAppId);
        SAVED(std::string, scheme);
    };
    static Dict<std::string, LuxTrackingInfo> LuxInfoMap;  // by the channel's name
    static std::string LuxPartnerChannel;                  // the analytics platform's code of the channel Kestrova
    static std::string GetLuxAppName() { return luxInfo().appName; }
    static std::string GetLuxAppId() { return luxInfo().appId; }
    static std::string GetMarketingAppId() { return luxInfo().paidUserMarketingAppId; }
    static std::string GetLuxAppAndroidScheme() { return luxInfo().scheme; }

    static std::string AttributionToken;  // of the app
    // The tokens of its events.
    static std::string AttributionPurchase, AttributionUseItem, AttributionGeneralEvent;
    static std::string AttributionDownloadAssetsSuccess, AttributionDownloadAssetsFail;
    static std::string AttributionLevel5, AttributionLevel10, AttributionLevel20, AttributionLevel30,
        AttributionLevel50;
    static std::string AttributionLevel100, AttributionLevel200, AttributionLevel300, AttributionLevel500;
    static std::string AttributionLevel1000;

    static int ScramblerKey;  // of saves, 0x80 to 0x3FF; with a new one the players lose those on their devices

    // Encrypts VCertificationData in the save: with a new one all players certify again.
    static std::string CertificationKey;
    static std::string MD5_SIGING_KEY;  // the salt of checksums, which the server shares

    static std::string WX_APP_ID;
    static std::string MerchantName;                                           // as payment stores show it
    static std::string QQ_GROUP_ID, QQ_IOS_KEY, QQ_ANDROID_KEY, WX_PUBLIC_ID;  // the server may replace these at login
    static std::string REAL_NAME_CERT_APPID, REAL_NAME_CERT_BIZID;
    static inline int REARL_NAME_CERT_ENABLE_MODE = 1;  // 1 is lenient; the server may replace it

    static List<std::string> defaultPrivilegedAccounts;  // mobile numbers
    static inline const List<VAccountPrivilege> accountPrivileges{VAccountPrivilege::OpenHouseReturn};

    struct TestValues : JsonDataBase<TestValues> {  // of a tester: a number that gets codes, and a device that has paid
        SAVED(std::string, mobile);
        SAVED(std::string, app_id);
        SAVED(std::string, package);
        SAVED(std::string, idfa);
    };
    static TestValues ForTests;

    // Fields of the account record in the login reply.
    static constexpr const char* kFacebookId = "facebook_id";
    static constexpr const char* kFirebaseId = "firebase_id";
    static constexpr const char* kWxOpenId = "wx_open_id";
    static constexpr const char* kWxSessionKey = "wx_session_key";
    static constexpr const char* kWxUnionId = "wx_union_id";

    // How many of 100 new devices join each test group.
    static const List<int> ABTEST_GROUP_WEIGHTS;

    // ---- resources ----
    static const Dict<std::string, std::string> FontByLanguage;

    static constexpr const char* LOCALIZATION_ROOT_PATH = "Localize";
    static constexpr const char* INPACK_NOTIFICATION_ICON_PATH = "Icon/notification";

    static constexpr const char* OtaName = "ota";  // the folder of the bundles that ship with the app
    static constexpr const char* RESOURCE_FILE = "resource";
    static constexpr const char* RESOURCE_LIST_FILE = "list";
    static constexpr const char* RESOURCE_LIST_LAST_FILE = "list_last";
    static constexpr const char* BACKUP_FILE_SUFFIX_NAME = ".bak";
    static constexpr const char* RESOURCE_LIST_HEADER = "LIST";  // how a bundle list begins
    static constexpr const char* RESOURCE_LIST_HEADER_INCLUDE_VERSION = "LISV";

    // ---- nobody reads these: the code writes such paths and names where it needs them ----
    static constexpr const char* ChannelName = "";
    static constexpr const char* BUILD_ENV_UNSET = "local";
    static constexpr int BUILD_NUMBER_UNSET = 0;
    static constexpr bool IS_PRODUCTION = true;
    static constexpr const char* TABLE_ROOT_PATH = "Tables";
    static constexpr const char* ROOM_ROOT_PATH = "Rooms";
    static constexpr const char* STORY_ROOT_PATH = "Story";
    static constexpr const char* SHARE_ROOT_PATH = "Share";
    static constexpr const char* SOUND_ROOT_PATH = "Sound";
    static constexpr const char* MUSIC_ROOT_PATH = "Music";
    static constexpr const char* ROOM_ICON_ROOT_PATH = "RoomIcon";
    static constexpr const char* FESTIVAL_ROOT_PATH = "Festival";
    static constexpr const char* RAW_IMG_ROOT_PATH = "RawImage";
    static constexpr const char* INPACK_ROOM_ICON_PATH = "Icon/room";
    static constexpr const char* INPACK_SIMPLE_UNLOCK_ROOM_ICON_PATH = "Rooms/Common/simple_unlock_icon";
    static constexpr const char* INPACK_HELP_ICON_PATH = "Icon/help";
    static constexpr const char* INPACK_EVENT_ICON_PATH = "Icon/event_icon";
    static constexpr const char* INPACK_HOUSE_ICON_PATH = "Icon/house";
    static constexpr const char* INPACK_VIDEO_ICON_PATH = "Icon/video";
    static constexpr const char* INPACK_PET_BASE_PATH = "Pet/base";
    static constexpr const char* PET_OTA_PATH = "Pet/ota";
    static constexpr const char* ACHIEVEMENT_RES_PATH = "Achievement";
    static constexpr const char* INPACK_STORYMAIL_PATH = "Icon/story_mail";
    static constexpr const char* BRAND_OTA_PATH = "Brand";
    static constexpr const char* M3_BACKGROUND_INPACKAGE_PATH = "Match3/Background";
    static constexpr const char* M3_BACKGROUND_BUNDLE_PATH = "MatchBackgroud";
    static constexpr const char* UI_WEBP_PATH = "Assets/Textures/webp";
    static constexpr const char* CHARACTER_BUNDLE_NAME = "character_common";
    static constexpr const char* ROOM_ICON_BUNDLE_NAME = "room_icon";
    static constexpr const char* RAW_IMG_BUNDLE_NAME = "raw_image";
    static constexpr const char* DIALOGS_BUNDLE_NAME = "dialogs";
    static constexpr const char* SHARE_BUNDLE_NAME = "share";
    static constexpr const char* SHARE_OTA_BUNDLE_NAME = "share_ota";
    static constexpr const char* INPACK_ROOM_ICON_BUNDLE_NAME = "inpack_room_icon";
    static constexpr const char* INPACK_HELP_ICON_BUNDLE_NAME = "inpack_help_icon";
    static constexpr const char* INPACK_EVENT_ICON_BUNDLE_NAME = "inpack_event_icon";
    static constexpr const char* INPACK_NOTIFICATION_ICON_BUNDLE_NAME = "inpack_notification_icon";
    static constexpr const char* INPACK_STORYMAIL_BUNDLE_NAME = "storymail";
    static constexpr const char* INPACK_HOUSE_ICON_BUNDLE_NAME = "inpack_house_icon";
    static constexpr const char* INPACK_VIDEO_ICON_BUNDLE_NAME = "inpack_video_icon";
    static constexpr const char* INPACK_PET_BASE_BUNDLE_NAME = "pet_base";
    static constexpr const char* ACHIEVEMENT_BUNDLEN_NAME = "achievement";
    static constexpr const char* PET_BUNDLE_NAME = "pet";
    static constexpr const char* BRAND_BUNDLE_NAME = "brand";
    static constexpr const char* M3_BACKGROUND_BUNDLE_NAME = "m3background";

private:
    static LuxTrackingInfo luxInfo();
};
