#include "game/tournament/RankRows.h"

#include "engine/data/Json.h"
#include "game/network/UserBrief.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"

namespace {
constexpr const char* KEY_USER_Name = "_userName";
constexpr const char* KEY_USER_FBNAME = "_facebookName";
constexpr const char* KEY_USER_AVATAR_URL = "_userAvatarUrl";
constexpr const char* KEY_USER_CHALLENGE_STEPLEFT = "_challengeData._stepLeft";
constexpr const char* KEY_HEAD_ICON = "_playerHeadIconId";
constexpr const char* KEY_HEAD_FRAME = "_playerHeadFrameId";
constexpr const char* KEY_BATTLE_PASS = "_battlePassData._isBoughtCredit";

void fill(UIRankItemData& row, const Json& save) {
    row.userName = TextOf(save, KEY_USER_Name);
    row.fbName = TextOf(save, KEY_USER_FBNAME);
    row.avatarUrl = TextOf(save, KEY_USER_AVATAR_URL);
    row.stepLeft = static_cast<int>(IntOf(save, KEY_USER_CHALLENGE_STEPLEFT, -1));
    row.iconId = static_cast<int>(IntOf(save, KEY_HEAD_ICON));
    row.frameId = static_cast<int>(IntOf(save, KEY_HEAD_FRAME));
    row.hasBattlePass = TextOf(save, KEY_BATTLE_PASS) == "True";  // the server sends each value as a text
}
}  // namespace

UIRankData::Rows RankRows::From(const List<VJson::RankItemData>& list, int64_t ownPoints) {
    const std::string own = VUserData::Current()->GetUserId();
    UIRankData::Rows rows;
    Set<std::string> known;
    for (const VJson::RankItemData& entry : list) {
        if (!known.Add(entry.uid)) continue;
        const int64_t score = entry.uid == own ? std::max(entry.score, ownPoints) : entry.score;
        auto row = Shared<UIRankItemData>::Make(entry.uid, score, entry.rank);
        row->joinOrder = entry.join_order;
        rows.push_back(row);
    }
    return rows;
}

void RankRows::AskForPlayers(const UIRankData::Rows& rows, Callback<bool> callback) {
    if (rows.empty()) return callback(true);
    List<std::string> uids;
    for (const auto& row : rows) uids.push_back(row->uid);
    auto answered = loose([rows, callback](bool ok, const VGameNetwork::Briefs& briefs) {
        for (const auto& row : rows)
            if (auto brief = briefs.Find(row->uid)) fill(*row, *brief->Data);
        callback(ok);
    });
    VGameNetwork::GetUserBriefs(IdType::USERID, uids,
                                {KEY_USER_Name, KEY_USER_FBNAME, KEY_USER_AVATAR_URL, KEY_USER_CHALLENGE_STEPLEFT,
                                 KEY_HEAD_ICON, KEY_HEAD_FRAME, KEY_BATTLE_PASS},
                                answered);
}

void RankRows::AskForOtherPlayers(UIRankData::Rows rows, Callback<bool> callback) {
    const std::string own = VUserData::Current()->GetUserId();
    std::erase_if(rows, [&own](const auto& row) { return row->uid == own; });
    AskForPlayers(rows, std::move(callback));
}
