// From the server's list of a ranking to rows that say who stands there.
#pragma once
#include "game/tournament/RankMessages.h"
#include "game/tournament/UIRankData.h"

namespace RankRows {
UIRankData::Rows From(const List<VJson::RankItemData>& list);  // of a player who is there twice the first row counts

// Asks for names, pictures and passes in one request. The rows stay as they are when it fails.
void AskForPlayers(const UIRankData::Rows& rows, Callback<bool> callback);
void AskForOtherPlayers(UIRankData::Rows rows, Callback<bool> callback);  // his own row shows what the phone knows
}  // namespace RankRows
