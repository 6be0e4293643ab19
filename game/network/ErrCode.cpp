#include "game/network/ErrCode.h"

#include "engine/core/Text.h"

bool VJson::IsOk(const std::string& errCode) { return Lower(errCode) == "ok"; }

ServerErrCode VJson::CodeOf(const std::string& errCode) {
    return ParseEnum<ServerErrCode>(errCode).value_or(ServerErrCode::None);
}
