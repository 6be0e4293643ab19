#include "game/ads/VAdsVideoData.h"

void VAdsVideoData::AddDayUnlockRv(const std::string& entryId) {
    if (entryId.empty()) return Log::Error("<AdsVideo> Input Id Is Null Or Empty!");
    if (IsUnlockDayMatch(entryId)) return Log::Error("<AdsVideo> Entry Id `{0}' Is Already Saved!", entryId);
    Log::Info("<AdsVideo> Add Day Unlock Entry: `{0}'!", entryId);
    _unlockDayMatchRv.push_back(entryId);
    NotifyDataChange();
}
