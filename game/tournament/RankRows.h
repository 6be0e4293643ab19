// From the server's list of a ranking to rows that say who stands there.
#pragma once
#include "game/tournament/RankMessages.h"
#include "game/tournament/UIRankData.h"

namespace RankRows {
// Of somebody who is there twice the first row counts. The server may lack the last points of this phone's player, and
// takes none once a contest is over: so his row has at least `ownPoints`, those that his save knows.
UIRankData::Rows From(const List<VJson::RankItemData>& list, int64_t ownPoints = 0);

// Asks for names, pictures and passes in one request. The rows stay as they are when it fails.
void AskForPlayers(const UIRankData::Rows& rows, Callback<bool> callback);
// Asks for all but the player, whose row shows what the phone knows.
void AskForOtherPlayers(UIRankData::Rows rows, Callback<bool> callback);
}  // namespace RankRows
