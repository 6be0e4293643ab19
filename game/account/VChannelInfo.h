// The channel that this build was given out by. NOT THERE YET: always the official one.
#pragma once
#include "game/account/AccountTypes.h"

class VChannelInfo {
public:
    using VChannelType = ::VChannelType;
    static VChannelType ChannelType() { return VChannelType::Official; }
    static std::string GetChannelName() { return NameOf(ChannelType()); }
    static std::string PackageId() { return "com.velworks.nookly.cn"; }
    static bool IsOfficial() { return true; }
    static bool ShouldCertificate() { return true; }
    static bool IsOfflineOpenCertificate() { return false; }
    static bool IsOfflineOpenCertificationUnderage() { return false; }
};
