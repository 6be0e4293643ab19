#pragma once
#include "engine/core/NamedEnum.h"

// What the game server answers in "err_code", by name or by number; some of its names are misspelt.
NAMED_ENUM(ServerErrCode, None, UnknownProject, InvalidConfig, LoginFailed, UnsupportMethod, SaveVerionConflict = 7,
           InvalidToken, TryAgain = 17, AppleSignInVerifyFailed = 30, AppleSignInAlreadyBind, CodeAuthVerifyFailed = 40,
           CodeAuthAlreadyBind, OppoVerifyFailed = 44, OppoAlreadyBind, ParamsError = 100, OK = 200,
           GeneralError = 1000, SensitiveWord = 1002, SensitiveName, RedeemIllegal = 1100, RedeemInvalid, RedeemOverdue,
           RedeemMatchFail, RedeemOtherUsed, RedeemSelfUsed, InWhiteList = 1201, RewardedInviteInvalidCode = 1400,
           RewardedInviteInvitedNotEnough, RewardedInviteAlreadyRewarded = 1403, RewardedInviteNotAllow,
           RewardedInviteAlreadyInvited, RewardedInviteAlreadyInvitedByOthers, SelfFriendNumMax = 1500,
           OtherFriendNumMax, AlreadyInFriendList, FriendNotifyAlreadySend, FriendNotifyInvalid, NotInFriendList,
           HasJoinGuild = 1600, PermissionsInsufficient, CannotJoinGuild, CannotSupportRepeated = 1604, SupportExpired,
           NoSuchGuild = 1610, NotHaveGuildYet, HasBeenKickoutRecent = 1614, GuildMemberMax, CannotKickoutMember,
           GuildNameExist, GuildApplyListFull, GuildJoinNeedLevelNotEnough = 1620, CannotKickoutRankMember,
           SupportAwardReachDailyLimit, GuildChatBanned, CannotKickoutInActivity, NotInThisGuild, ChatGiftReceivedLimit,
           MemberNotInGuild = 1630)

// What the player does while the socket is connected.
NAMED_ENUM(VNetworkEnv, DEFAULT, IN_MATCHING, IN_GAMING)

struct VReconnectEnv {
    std::string mainDialogPage;  // to return to; empty when there is none
};
