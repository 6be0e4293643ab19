#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VLoginState, NOT_LOGIN, CONNECTING, LOGIN_SUCCESS)
NAMED_ENUM(VLoginOpenScene, FromNowhere, FromStart, FromLogout)

// The stores and partners that distribute the game.
NAMED_ENUM(VChannelType, AppStore, Official, HuaWei, Oppo, Vivo, XiaoMi, Game4399, TapTap, WanDouJia, Hykb, Kestrova,
           MeiZu, Card, Bilibili)

// What some accounts may open although the rules would keep it closed.
NAMED_ENUM(VAccountPrivilege, OpenLatestFestival, OpenLatestPiggyBank, OpenBattlePass, OpenHouseReturn,
           OpenAllLimitRepayPack)
