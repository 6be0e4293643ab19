// Reads the "err_code" of a reply.
#pragma once
#include "game/network/NetworkTypes.h"

namespace VJson {
bool IsOk(const std::string& errCode);             // in capitals or not
ServerErrCode CodeOf(const std::string& errCode);  // by its exact name or its number; None when it is neither
}  // namespace VJson
