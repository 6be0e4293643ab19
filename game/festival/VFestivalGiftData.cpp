#include "game/festival/VFestivalGiftData.h"

#include "engine/data/Codec.h"
#include "game/festival/FestivalNow.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/HouseQueries.h"

template <class Test> static bool anyOpen(const List<VFestivalGiftData::GiftInfo>& gifts, Test fits) {
    return std::ranges::any_of(gifts, [&](auto& gift) { return !gift.got && fits(gift); });
}

bool VFestivalGiftData::IsGiftHouse(Row<VTableHouse::Entry> house) const {
    return anyOpen(giftList, [&](auto& gift) { return Holds(house->Room, gift.roomId); });
}

bool VFestivalGiftData::IsGiftRoom(int roomId) const {
    return anyOpen(giftList, [&](auto& gift) { return gift.roomId == roomId; });
}

bool VFestivalGiftData::IsGiftFurnitureGroup(int roomId, int groupId) const {
    return anyOpen(giftList, [&](auto& gift) { return gift.IsIn(roomId, groupId); });
}

bool VFestivalGiftData::IsGiftFurnitureGroupRegardlessGot(int roomId, int groupId) const {
    return std::ranges::any_of(giftList, [&](auto& gift) { return gift.IsIn(roomId, groupId); });
}

bool VFestivalGiftData::IsGiftFurniture(int roomId, int groupId, int selectShowIndex) const {
    return anyOpen(giftList,
                   [&](auto& gift) { return gift.roomId == roomId && gift.IsOf(groupId, true, selectShowIndex); });
}

bool VFestivalGiftData::IsGiftAllGot() const { return std::ranges::all_of(giftList, &GiftInfo::got); }

bool VFestivalGiftData::TakeGift(int groupId, bool isFurniture, int index) {
    for (GiftInfo& gift : giftList) {
        if (gift.got || !gift.IsOf(groupId, isFurniture, index)) continue;
        gift.got = true;
        NotifyDataChange();
        return true;
    }
    return false;
}

void VFestivalGiftData::Refresh(int festivalGiftId, List<GiftInfo> gifts) {
    for (GiftInfo& gift : gifts) {
        gift.refreshTime = ServerTime::Now();
        history.push_back(gift);
    }
    id = festivalGiftId;
    giftList = std::move(gifts);
    NotifyDataChange();
}

bool VFestivalGiftData::IsInHistory(int groupId, bool isFurniture, int selectshowIndex) const {
    return std::ranges::any_of(history, [&](auto& gift) { return gift.IsOf(groupId, isFurniture, selectshowIndex); });
}

void VFestivalGiftData::CheckClearHistory() {
    auto festival = HouseQueries::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
    if (!festival) return;
    const ServerTime now = ServerTime::Now();
    const int rest = festival->FurnitureGiftRandomCdTime * VTimeUtils::One_Day_Second;
    // abs: also what lies far ahead, from a time when the clock was wrong.
    const auto gone = std::erase_if(history, [&](auto& gift) { return std::abs(now - gift.refreshTime) >= rest; });
    if (gone > 0) NotifyDataChange();
}
