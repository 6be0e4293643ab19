#include "game/brand/members/BrandPrompts.h"

#include "game/brand/BrandMessages.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"

static const char* textOf(ServerErrCode code) {
    switch (code) {
        case ServerErrCode::TryAgain: return "TID_UI_NO_NETWORK_SYSTEM_DESC";
        case ServerErrCode::SensitiveWord: return "TID_CODE_DESC_BAD_WORD";
        case ServerErrCode::SensitiveName: return "TID_CODE_NAME_BAD_WORD";
        case ServerErrCode::GuildNameExist: return "TID_CODE_BRAND_NAME_TAKEN";
        case ServerErrCode::CannotJoinGuild: return "TID_CODE_BRAND_UNLOCK";
        case ServerErrCode::SupportExpired: return "TID_CODE_BRAND_ENERGY_REFRESH";
        case ServerErrCode::NoSuchGuild: return "TID_CODE_BRAND_ALREADY_DISBAND";
        case ServerErrCode::NotHaveGuildYet: return "TID_CODE_BRAND_EXPELLED_INFO";
        case ServerErrCode::HasBeenKickoutRecent: return "TID_CODE_BRAND_JOIN_CD";
        case ServerErrCode::GuildMemberMax: return "TID_CODE_BRAND_MEMBER_MAX";
        case ServerErrCode::GuildJoinNeedLevelNotEnough: return "TID_CODE_BRAND_JOIN_LEVEL_MIN";
        case ServerErrCode::CannotKickoutRankMember:
        case ServerErrCode::CannotKickoutInActivity: return "TID_CODE_BRAND_CANNOT_REMOVE";
        case ServerErrCode::SupportAwardReachDailyLimit: return "TID_CODE_BRAND_ENERGY_LIMIT";
        default: return "TID_CODE_ERROR_NORMAL_DESC";
    }
}

void BrandPrompts::ProcessErrorCode(ServerErrCode code, const std::string& argument) {
    Log::Info("[BrandLogic] the server refused: {0}", code);
    VBrandHelper::LeaveIfRemoved(code);
    GameUtils::Prompt(textOf(code), code == ServerErrCode::HasBeenKickoutRecent ? argument : "");
}

void BrandPrompts::TellOfLostReply() { ProcessErrorCode(ServerErrCode::TryAgain); }

void BrandPrompts::ProcessErrorCode(const std::string& errCode, const std::string& argument) {
    if (errCode.empty()) return ProcessErrorCode(ServerErrCode::TryAgain);
    ProcessErrorCode(VJson::CodeOf(errCode), argument);
}
