// What a player reads when the clubs' server refuses. One who is no longer a member also leaves his club here.
#pragma once
#include "game/network/NetworkTypes.h"

namespace BrandPrompts {
void ProcessErrorCode(ServerErrCode code, const std::string& argument = {});
void ProcessErrorCode(const std::string& errCode, const std::string& argument = {});
void TellOfLostReply();  // he has tapped, and no answer has come
}  // namespace BrandPrompts
