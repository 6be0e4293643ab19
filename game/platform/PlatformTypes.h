// What the device's native layer and its services speak of.
#pragma once
#include "engine/core/NamedEnum.h"

// The results of the channel's own store and sign-in.
NAMED_ENUM(VPayResult, PAY_GET_PRODUCTS_SUCCESS = 6, PAY_GET_PRODUCTS_FAIL, PAY_CONSUME_SUCCESS, PAY_CONSUME_FAIL,
           PAY_UNVERIFIED_RECEIPT_LIST, PAY_VERIFY = 1000, PAY_FAIL, PAY_CANCEL, PAY_INIT_FAIL, PAY_WX_NOT_INSTALLED,
           PAY_WX_NOT_SUPPORT_PAY, PAY_PENDING_QUERY = 1007, PAY_PENDING_VERIFY, PAY_CLIENT_QUERY, INIT_SUCCESS = 2000,
           INIT_FAIL, LOGIN_SUCCESS = 3000, LOGIN_FAIL, GAME_EXIT = 5000, GET_USER_INFO, GAME_SERVICE_COMMON,
           GAME_PLAYER_ISADULT)

NAMED_ENUM(VSocialPlatformType, SocialPlatformType_Sina, SocialPlatformType_WechatSession,
           SocialPlatformType_WechatTimeLine, SocialPlatformType_WechatFavorite, SocialPlatformType_QQ,
           SocialPlatformType_VEL_Apple = 1001)

// Whether the player lets other apps' data be joined with ours.
NAMED_ENUM(ATTrackingManagerAuthorizationStatus, NotDetermined, Restricted, Denied, Authorized)

// The common information that an analytics record starts with: all of it, the short form, none.
NAMED_ENUM(VTrackingArgTypes, Basic, Simple, Empty)

// The occasion on which the permission to notify is asked for.
NAMED_ENUM(RequestNotificationType, Hand, Days8, DailyTask, FestivalBuyFurGroup, FestivalNotice,
           BeginnerFestivalIapGift, EventPreNotice, MembershipPaySuccess, AllLevelClear)
