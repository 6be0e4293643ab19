// The channel that this build was given out by. NOT THERE YET: always the official one.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VChannelType, AppStore, Official, HuaWei, Oppo, Vivo, XiaoMi, Game4399, TapTap, WanDouJia, Hykb, Kestrova,
           MeiZu, Card, Bilibili)

class VChannelInfo {
public:
    using VChannelType = ::VChannelType;
    static VChannelType ChannelType() { return VChannelType::Official; }
    static std::string GetChannelName() { return NameOf(ChannelType()); }
    static std::string PackageId() { return "com.velworks.nookly.cn"; }
};
