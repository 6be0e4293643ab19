// The leaderboards: tells the server how far the player is, and fetches a board for whoever shows it.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"
#include "game/tournament/RankMessages.h"
#include "game/tournament/UIRankData.h"

class VRankLogic : public VLogicBase {
public:
    // How the server takes a score.
    enum class RankUpdateMode { Force, Great, Less };

    void SendLevelRank();
    void SendBeautyRank();
    void SendChallengeRank();

    // Answers again when the names of a long board's later rows have come, or the server after all. Without the server
    // the answer is the last board that was fetched, which may be none.
    using Answer = Callback<bool, RankType, Shared<UIRankData>>;
    void RequestRank(RankType type, Answer callback);

private:
    ON(GameEvents::ShowRank, e);
    ON(GameEvents::UpdateChallengeRank) { SendChallengeRank(); }
    ON(GameEvents::LoginFinished);
    ON(UserDataProps::Level) { SendLevelRank(); }
    ON(UserDataProps::Beauty) { SendBeautyRank(); }

    void UpdateRank(RankType type);
    Shared<UIRankData> Keep(RankType type, const VJson::RankData& reply);
    Shared<UIRankData>& CachedRank(RankType type) { return _rankDatasCache.at(static_cast<size_t>(type)); }

    PerPlayer<std::array<Shared<UIRankData>, static_cast<size_t>(RankType::Count)>> _rankDatasCache;
};
