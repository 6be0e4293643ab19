#include "game/tournament/leaderboards/VRankLogic.h"

#include "game/activities/weekly/VUserChallengeData.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/tournament/RankRows.h"
#include "game/tournament/leaderboards/VRankHelper.h"

LOGIC(VRankLogic, 650);

namespace {
constexpr int ROWS_AROUND_THE_PLAYER = 20;
constexpr size_t NAMED_AT_ONCE = 20;  // the others follow when the board is already seen
}  // namespace

// ---- the player's scores ----

void VRankLogic::On(GameEvents::LoginFinished&) {
    SendLevelRank();
    SendBeautyRank();
    SendChallengeRank();
}

void VRankLogic::SendLevelRank() { UpdateRank(RankType::Level); }
void VRankLogic::SendBeautyRank() { UpdateRank(RankType::Beauty); }

void VRankLogic::SendChallengeRank() {
    const bool isOpen = VUserData::Current()->challengeData->state == VPeriodState::OPEN;
    if (isOpen && VNewFeatureUtils::IsFeatureUnlocked("weekly_challenge")) UpdateRank(RankType::Challenge);
}

void VRankLogic::UpdateRank(RankType type) {
    if (!VGameRuntime::HasLoggedIn() || !VNewFeatureUtils::IsFeatureUnlocked("rank")) return;
    VGameNetwork::UpdateRank(VRankHelper::GetRankIdByType(type), VUserData::Current()->GetUserId(),
                             VRankHelper::GetOwnScore(type), static_cast<int>(RankUpdateMode::Force), {}, {});
}

// ---- a board ----

void VRankLogic::On(GameEvents::ShowRank& e) {
    if (e.type < RankType::Count) RequestRank(e.type, e.callback);
}

void VRankLogic::RequestRank(RankType type, Answer callback) {
    auto isAnswered = std::make_shared<bool>(false);
    auto answer = [type, callback, isAnswered](bool ok, const Shared<UIRankData>& board) {
        *isAnswered = true;
        callback(ok, type, board);
    };
    auto giveUp = [this, type, answer, isAnswered](bool ok) {
        if (!*isAnswered) answer(ok, CachedRank(type));
    };
    Delay(UIRankData::PATIENCE, [giveUp] { giveUp(false); });

    auto onReply = own([this, type, answer, giveUp, isAnswered](bool ok, const std::optional<VJson::RankData>& reply) {
        if (!reply || !reply->rankList || reply->rankList->empty()) return giveUp(ok);
        const Shared<UIRankData> board = Keep(type, *reply);
        const auto& rows = board->rankList;
        const auto middle = rows.begin() + static_cast<ptrdiff_t>(std::min(NAMED_AT_ONCE, rows.size()));
        const UIRankData::Rows first(rows.begin(), middle), later(middle, rows.end());
        auto onLaterNames = loose([answer, board](bool named) {
            if (named) answer(true, board);
        });
        RankRows::AskForPlayers(first, loose([answer, isAnswered, board, later, onLaterNames](bool named) {
            if (named || !*isAnswered) answer(true, board);
            if (named && !later.empty()) RankRows::AskForPlayers(later, onLaterNames);
        }));
    });
    VGameNetwork::RequestRank(VRankHelper::GetRankIdByType(type), 0, VRankHelper::GetMaxRankRegion() - 1,
                              ROWS_AROUND_THE_PLAYER, onReply);
}

Shared<UIRankData> VRankLogic::Keep(RankType type, const VJson::RankData& reply) {
    UIRankData::Rows rows = RankRows::From(*reply.rankList);
    const int64_t ownRank = reply.selfRank < 0 ? VRankHelper::AppendSelf(type, rows) : reply.selfRank;
    CachedRank(type) = Shared<UIRankData>::Make(reply.rankId, reply.rankSubId, ownRank, rows, 0, 0);
    return CachedRank(type);
}
