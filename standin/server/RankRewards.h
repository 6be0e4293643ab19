// What the places of the leaderboards earn each week; content/Server/rank-rewards.json has it.
#pragma once
#include "standin/server/Server.h"

namespace standin {
void MailRankRewards(Exchange& exchange);  // of each Monday that has come since this was last called for the player
}
