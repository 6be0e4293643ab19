// The channel that this build was given out by. NOT THERE YET: always the official one.
#pragma once
#include "game/account/AccountTypes.h"

class VChannelInfo {
public:
    using VChannelType = ::VChannelType;
    static constexpr const char* Function_Exit_Game = "exitGame";  // of the channel's SDK
    static VChannelType ChannelType() { return VChannelType::Official; }
    static std::string GetChannelName() { return NameOf(ChannelType()); }
    static inline bool ads = true;  // tests take them away
    static bool HaveAds() { return ads; }
    static std::string PackageId() { return "com.velworks.nookly.cn"; }
    static bool IsOfficial() { return true; }
    static bool ShouldCertificate() { return true; }
    static bool IsOfflineOpenCertificate() { return false; }
    static bool IsOfflineOpenCertificationUnderage() { return false; }
};
