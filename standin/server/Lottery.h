// The lottery's great prize.
#pragma once
#include "standin/server/Server.h"

namespace standin {
// Once the next lottery runs: pays the winner of the last one who has not asked for its result in time.
void MailGreatPrize(Exchange& exchange);
}  // namespace standin
