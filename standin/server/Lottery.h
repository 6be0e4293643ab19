// The lottery's great prize.
#pragma once
#include "standin/server/Server.h"

namespace standin {
void MailGreatPrize(Exchange& exchange);  // of the last lottery when the next one runs: its winner can no longer ask
}
