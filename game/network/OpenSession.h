// Proves a phone number and learns whose account it opens, before anything changes on this phone. The answer holds what
// a login's reply does.
#pragma once
#include "game/network/VGameNetwork.h"

void OpenSessionBySMS(const std::string& mobile, const std::string& verifyCode, VGameNetwork::Answer callback);
