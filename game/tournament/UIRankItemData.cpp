#include "game/tournament/UIRankItemData.h"

#include "game/tables/VGameTableTools.h"

UIRankItemData::UIRankItemData(std::string uid, int64_t score, int64_t rank, std::string userName, std::string fbName,
                               std::string avatarUrl, int iconId, int stepLeft, int frameId, bool hasBattlePass)
    : uid(std::move(uid)),
      score(score),
      rank(rank),
      userName(std::move(userName)),
      fbName(std::move(fbName)),
      avatarUrl(std::move(avatarUrl)),
      stepLeft(stepLeft),
      iconId(VTableManager::GetHeadSculptureByID(iconId) ? iconId : VGameTableTools::GetDefaultHeadIconId()),
      frameId(VTableManager::GetHeadFrameByID(frameId) ? frameId : VGameTableTools::GetDefaultHeadFrameId("normal")),
      hasBattlePass(hasBattlePass) {}

UIRankItemData UIRankItemData::Copy() const {
    return {uid, score, rank, userName, fbName, avatarUrl, iconId, stepLeft, frameId, hasBattlePass};
}
