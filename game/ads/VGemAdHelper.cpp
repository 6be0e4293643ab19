#include "game/ads/VGemAdHelper.h"

#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableAdsVideo.h"

Row<VTableAdsVideoGem::Entry> VGemAdHelper::GetEntryForCurrentLevel() {
    const int level = VUserData::Current()->GetLevel();
    Row<VTableAdsVideoGem::Entry> nearest, forAnyPlayer;
    for (auto row : VTableManager::GetAdsVideoGem().entries) {
        if (row->MaxLv >= level && (!nearest || row->MaxLv <= nearest->MaxLv)) nearest = row;
        if (row->MaxLv == MaxLvForAnyPlayer && !forAnyPlayer) forAnyPlayer = row;
    }
    return nearest ? nearest : forAnyPlayer;
}

int VGemAdHelper::GetNextRewardNumber() {
    auto video = VTableManager::GetAdsVideoByID(AdsVideoEntryId);
    if (!video) return 0;
    const int place = PlaceInChain() < ChainLength() ? PlaceInChain() : 0;  // a full chain starts anew
    const float base = GetEntryForCurrentLevel()->RewardRatio * static_cast<float>(video->GetRewardParamByIndex(0));
    return RoundToInt(ParseFloat(Multipliers()[place]) * base);
}
