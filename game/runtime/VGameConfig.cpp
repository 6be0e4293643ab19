/*
 * Defines the deployment's settings with placeholders and replaces them with values from JSON.
 * Each DEPLOYED line defines a member of VGameConfig and, during static initialisation, enters its
 * name, address and codec in one table. Load reads up to two texts; apply splits each into its
 * entries, and set finds the member by name and lets its codec write the value in place. What was
 * read before Load keeps the placeholder, so Load has to run first.
 */
#include "game/runtime/VGameConfig.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VChannelInfo.h"

namespace {
// One row of the table. The type of the member is gone from the pointer, so value and codec must
// come from the same member, as DEPLOYED makes sure.
struct Setting {
    const char* name;
    void* value;
    const engine::Codec& (*codec)();
};
// The vector lives inside the function so that it is built at the first call, which comes from the
// first DEPLOYED line during static initialisation.
std::vector<Setting>& settings() {
    static std::vector<Setting> all;
    return all;
}
}  // namespace

// A value of the deployment with its placeholder.
#define DEPLOYED(name, ...)                                      \
    decltype(VGameConfig::name) VGameConfig::name = __VA_ARGS__; \
    [[maybe_unused]] static const Setting name##Setting =        \
        settings().emplace_back(#name, &VGameConfig::name, &engine::codec<decltype(VGameConfig::name)>)

// The member's own name becomes the key in the JSON, so renaming a member also means renaming it
// in the deployment files; otherwise its entry is logged as unknown and the placeholder stays.
DEPLOYED(Servers, {"Dev=https://dev.invalid", "Alpha=https://alpha.invalid", "Beta=https://beta.invalid",
                   "Local=http://localhost:3000", "Prod=https://game.invalid", "Test=http://test.invalid"});
DEPLOYED(MainServerListCfg, {"https://game.invalid", "https://game-1.invalid", "https://game-2.invalid"});
// Has no row in the table, as its value is derived. It must stand below MainServerListCfg: within
// a source file, such statics are initialised from top to bottom.
URLList VGameConfig::MainServerList("main_url", MainServerListCfg);
DEPLOYED(DalvoServer, "https://data.invalid");
DEPLOYED(ShareServer, "https://share.invalid");
DEPLOYED(BIServer, "https://events.invalid");
DEPLOYED(CertificationServer, "https://certification.invalid");
DEPLOYED(MarketingServer, "https://marketing.invalid");
DEPLOYED(OTAServerUrlRoot, "https://content.invalid/home/ota");
DEPLOYED(OTAServerUrlRoot1, "https://content-1.invalid/home/ota");
DEPLOYED(OTAServerUrlRoot2, "https://content-2.invalid/home/ota");
DEPLOYED(GDPRURL, "https://www.invalid/privacy");
DEPLOYED(TERMURL, "https://www.invalid/terms");
// The spelling of these names is part of the deployment format too, so correcting it here alone
// would lose the configured addresses.
DEPLOYED(FackBook_Url, "https://www.invalid/1");
DEPLOYED(Twitter_Url, "https://www.invalid/2");
DEPLOYED(Instagra_Url, "https://www.invalid/3");
DEPLOYED(SupportEmail, "support@game.invalid");
DEPLOYED(ShopUpdateUrlSchemes, {"market"});

static Dict<std::string, VGameConfig::LuxTrackingInfo> luxPlaceholders() {
    Dict<std::string, VGameConfig::LuxTrackingInfo> all;
    for (VChannelType channel : AllOf<VChannelType>()) {
        // The index creates the entry, so each channel gets one, under the name that NameOf gives
        // it.
        auto& info = all[NameOf(channel)];
        info.appName = "nookly";
        info.appId = "000000";
        // For the other channels this id stays as the record starts out.
        if (channel == VChannelType::AppStore) info.paidUserMarketingAppId = "000000000000000";
        info.scheme = "pulselog.0000000000000000";
    }
    return all;
}
// The function must be defined above this line, since it runs while the statics are initialised.
DEPLOYED(LuxInfoMap, luxPlaceholders());

DEPLOYED(LuxPartnerChannel, "00");
DEPLOYED(AttributionToken, "000000000000");
DEPLOYED(AttributionPurchase, "000000");
DEPLOYED(AttributionUseItem, "000000");
DEPLOYED(AttributionGeneralEvent, "000000");
DEPLOYED(AttributionDownloadAssetsSuccess, "000000");
DEPLOYED(AttributionDownloadAssetsFail, "000000");
DEPLOYED(AttributionLevel5, "000000");
DEPLOYED(AttributionLevel10, "000000");
DEPLOYED(AttributionLevel20, "000000");
DEPLOYED(AttributionLevel30, "000000");
DEPLOYED(AttributionLevel50, "000000");
DEPLOYED(AttributionLevel100, "000000");
DEPLOYED(AttributionLevel200, "000000");
DEPLOYED(AttributionLevel300, "000000");
DEPLOYED(AttributionLevel500, "000000");
DEPLOYED(AttributionLevel1000, "000000");

DEPLOYED(ScramblerKey, 0x12D);
DEPLOYED(CertificationKey, "tqrvbadw");
DEPLOYED(MD5_SIGING_KEY, std::string(14, '0'));

DEPLOYED(MerchantName, "Nookly");
DEPLOYED(WX_APP_ID, "wx0000000000000000");
DEPLOYED(QQ_GROUP_ID, "000000000");
DEPLOYED(QQ_IOS_KEY, std::string(64, '0'));
DEPLOYED(QQ_ANDROID_KEY, std::string(32, '0'));
DEPLOYED(WX_PUBLIC_ID, "nookly");
DEPLOYED(REAL_NAME_CERT_APPID, std::string(32, '0'));
DEPLOYED(REAL_NAME_CERT_BIZID, "0000000000");
DEPLOYED(defaultPrivilegedAccounts, {});
DEPLOYED(ForTests, {});

const List<int> VGameConfig::ABTEST_GROUP_WEIGHTS = [] {
    // 89 entries make 88 the last valid index. They start at 0, so groups that are not named below
    // get no new devices.
    List<int> weights(89);
    // Four groups of 25 make the full 100. When a group or weight changes, the sum has to stay
    // 100, and the list has to be long enough for the highest group.
    for (size_t group : {73, 74, 87, 88}) weights[group] = 25;
    return weights;
}();

const Dict<std::string, std::string> VGameConfig::FontByLanguage{
    {"EN", "Signika-Bold"}, {"DE", "Signika-Bold"}, {"FR", "Signika-Bold"},    {"IT", "Signika-Bold"},
    {"JP", "DFPOM5"},       {"KR", "GodoB"},        {"CHS", "SourceHanSansCN"}};

// Messages name a setting, never its value.
static void set(const std::string& name, const Json& value) {
    // Compares the text of the names, with upper and lower case distinct.
    auto setting = std::find_if(settings().begin(), settings().end(), [&](auto& s) { return s.name == name; });
    if (setting == settings().end()) return Log::Error("deployment: nothing is named {0}", name);
    try {
        // The codec matches the member's type, and writes through the pointer straight into it.
        setting->codec().read(setting->value, value, JsonStyle::Api);
    } catch (const std::exception&) {
        Log::Error("deployment: {0} has an unfit value", name);
    }
}

static void apply(const std::string& text) {
    Json all;
    // A text that does not parse, or whose top level is an array or a plain value, changes no
    // setting at all.
    if (!TryParseJson(text, all) || !all.is_object()) return Log::Error("deployment: the file is no JSON object");
    for (auto& [name, value] : all.items()) set(name, value);
}

void VGameConfig::Load() {
    // The order decides: the file in the data folder comes second and overwrites what the packed
    // one has set. A setting that it does not name keeps the packed value, or else the
    // placeholder. Either file may be missing.
    for (auto& text : {Resources::Text("config/deployment"), Files::Read(Files::DataFolder() + "/deployment.json")})
        if (text) apply(*text);
    // Built once more, because the list made during static initialisation came from the
    // placeholders.
    MainServerList = URLList("main_url", MainServerListCfg);
}

std::string VGameConfig::GetPackageName() { return VChannelInfo::PackageId(); }
VGameConfig::LuxTrackingInfo VGameConfig::luxInfo() { return LuxInfoMap.Get(VChannelInfo::GetChannelName()); }
