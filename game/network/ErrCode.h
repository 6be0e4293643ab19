// How the "err_code" of a reply reads. Which of these a request goes by is its Requests::Style.
#pragma once
#include "game/network/NetworkTypes.h"

namespace VJson {
bool IsOk(const std::string& errCode);             // in any case
ServerErrCode CodeOf(const std::string& errCode);  // by its exact name or its number; None when it is neither
}  // namespace VJson
