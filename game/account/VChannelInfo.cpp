#include "game/account/VChannelInfo.h"

#include "game/platform/PayCN.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameConfig.h"

using enum VChannelType;
using VelSDK::PayCN;

// None for the channels that have our own payment.
static const char* ownStore(VChannelType channel) {
    switch (channel) {
        case AppStore: return "Ios";
        case HuaWei: return "HMS";
        case Oppo: return "Oppo";
        case Vivo: return "Vivo";
        case XiaoMi: return "Xiaomi";
        case Bilibili: return "Bilibili";
        default: return nullptr;
    }
}

VChannelType VChannelInfo::ChannelType() {
    auto named = ParseEnum<VChannelType>(PayCN::ChannelName(), AnyCase);
    const bool isKnown = named && *named >= AppStore && *named <= Bilibili;  // ParseEnum takes any number
    return isKnown ? *named : Official;
}

std::string VChannelInfo::PackageId() {
    return ChannelType() == AppStore ? VGameConfig::IOS_PACKAGE_ID : PayCN::PackageId();
}

Dict<std::string, std::string> VChannelInfo::ChannelParam() {
    return GameUtils::JsonStrToDictionary(PayCN::GetChannelParams());
}

bool VChannelInfo::IsOfficial() { return !ownStore(ChannelType()); }
bool VChannelInfo::IsOurOwn() { return IsOfficial() || ChannelType() == AppStore; }

List<std::string> VChannelInfo::StoreNames() {
    if (const char* store = ownStore(ChannelType())) return {store};
    return {"Weixin", "Alipay"};
}

bool VChannelInfo::IsOfflineOpenCertificate() {
    VChannelType channel = ChannelType();
    return channel == AppStore || channel == Game4399 || channel == Kestrova;
}
