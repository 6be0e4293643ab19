// The channel that gave out this build, as its SDK tells it, and what follows from that.
#pragma once
#include "engine/core/Dict.h"
#include "engine/core/List.h"
#include "game/account/AccountTypes.h"

class VChannelInfo {
public:
    using VChannelType = ::VChannelType;
    static VChannelType ChannelType();  // the official one when the SDK names none that we know
    static std::string GetChannelName() { return NameOf(ChannelType()); }
    static std::string PackageId();
    static Dict<std::string, std::string> ChannelParam();

    static bool IsOfficial();  // it has our own login and payment
    static bool IsOurOwn();    // the official one, or Apple's: no other company's rules hold
    static bool HaveAds() { return IsOurOwn(); }
    static bool IsHideMobileLogin() { return !IsOurOwn(); }
    static bool IsSupportSocial() { return ChannelType() == VChannelType::Oppo; }
    static List<std::string> StoreNames();

    // ---- certification and the rules for minors: offline the channel alone decides on them ----
    static bool ShouldCertificate() { return true; }  // no channel is exempt
    static bool IsOfflineOpenCertificate();
    static bool IsOfflineOpenCertificationUnderage() { return ChannelType() == VChannelType::Game4399; }

    // ---- functions of its SDK ----
    static constexpr const char* Function_Exit_Game = "exitGame";
    static constexpr const char* Function_Login = "login";
    static constexpr const char* Function_Consume_Order = "consumeOrder";
    static constexpr const char* Function_Query_Order = "queryOrder";
    static constexpr const char* Function_Is_Login = "isLogin";
    static constexpr const char* Function_LogOut = "logout";
    static constexpr const char* Function_Get_User_Info = "getUserInfo";
    static constexpr const char* Function_Get_Back_Scheme = "getBackScheme";
    static constexpr const char* Function_Back_To_Jum_App = "backToJumpApp";
    static constexpr const char* Function_Start_Login = "startLogin";
};
