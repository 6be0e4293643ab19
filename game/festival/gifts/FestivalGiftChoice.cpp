#include "game/festival/gifts/FestivalGiftChoice.h"

#include "game/festival/FestivalHouse.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

namespace {
using Gift = VFestivalGiftData::GiftInfo;
using Rooms = List<Ref<VRoomData>>;

struct Candidate {
    Gift gift;
    int weight;
};

struct Choice {
    const Gift* except;  // the day's first one
    bool exceptHistory;
};

// ---- what something weighs ----
int weightOfRoom(const VRoomData& room) {
    constexpr int UNFINISHED = 10'000'000, FULL = 1'000'000;
    const int groups = VGameTableTools::GetFurGroupCount(room.id());
    const double progress = groups > 0 ? static_cast<double>(room.FurnitureOwnedCount()) / groups : 0;
    return (room.decorated() ? 0 : UNFINISHED) + static_cast<int>(progress * FULL) + room.id();
}

// The kind of price counts first, then its height. The day's first gift prefers gems to coins, the second coins.
int weightOfGroup(Row<VTableFurnitureGroup::Entry> group, bool isSecondGift) {
    switch (PriceKindOf(group)) {
        case PriceKind::Coin: return group->PriceNum + (isSecondGift ? 100'000 : 0);
        case PriceKind::Gem: return group->PriceNum + (isSecondGift ? 0 : 100'000);
        case PriceKind::Festival: return group->PriceNum + 1'000'000;
        default: return 0;
    }
}

// Among looks, unlike groups, gems count more than a festival's currency.
int weightOfLook(PriceKind kind, int price) {
    switch (kind) {
        case PriceKind::Coin: return price;
        case PriceKind::Gem: return price + 1'000'000;
        case PriceKind::Festival: return price + 100'000;
        default: return 0;
    }
}

// ---- what there is in a room ----
bool mayBeGift(const VFurnitureGroupData& group) {
    return group.entry() && group.entry()->FestivalGift == 1 && group.visible();
}

List<Candidate> groupsOf(const VRoomData& room, const Choice& choice) {
    List<Candidate> all;
    for (auto& group : room.furnitureGroups()) {
        if (!mayBeGift(*group) || !group->iconVisible() || !group->unlocked()) continue;
        if (choice.except && choice.except->furnitureGroupId == group->id()) continue;
        Candidate& candidate = all.emplace_back();
        candidate.gift.roomId = room.id();
        candidate.gift.furnitureGroupId = group->id();
        candidate.weight = weightOfGroup(group->entry(), choice.except != nullptr);
    }
    return all;
}

List<Candidate> looksOf(const VRoomData& room, const Choice& choice) {
    List<Candidate> all;
    for (auto& group : room.furnitureGroups()) {
        if (!mayBeGift(*group) || !group->decorated()) continue;
        auto row = group->entry();
        for (int i = 0; i < row->SelectShowCount; ++i) {
            const PriceKind kind = PriceKindOf(row, i);
            const int price = row->GetShowPriceNumByIndex(i);
            const bool isForSale = kind == PriceKind::Coin || kind == PriceKind::Gem || kind == PriceKind::Festival;
            if (row->GetSelectShowByIndex(i) < 1 || price == 0 || !isForSale || group->hasOwnedSelectShowId(i + 1))
                continue;
            if (choice.except && choice.except->IsOf(row->Id, true, i)) continue;
            Candidate& candidate = all.emplace_back();
            candidate.gift.roomId = room.id();
            candidate.gift.isFurniture = true;
            candidate.gift.furnitureGroupId = row->Id;
            candidate.gift.selectshowIndex = i;
            candidate.weight = weightOfLook(kind, price);
        }
    }
    return all;
}

// ---- the choice ----
std::optional<Gift> heaviest(List<Candidate> candidates, const Choice& choice) {
    const VFestivalGiftData& record = *VUserData::Current()->festivalGiftData;
    std::ranges::stable_sort(candidates, std::greater(), &Candidate::weight);
    for (const Candidate& candidate : candidates) {
        const Gift& gift = candidate.gift;
        if (!choice.exceptHistory || !record.IsInHistory(gift.furnitureGroupId, gift.isFurniture, gift.selectshowIndex))
            return gift;
    }
    return std::nullopt;
}

std::optional<Gift> giftIn(const Rooms& rooms, const Choice& choice) {
    for (auto& room : rooms) {
        if (auto group = heaviest(groupsOf(*room, choice), choice)) return group;
        if (auto look = heaviest(looksOf(*room, choice), choice)) return look;
    }
    return std::nullopt;
}

// What was a gift lately comes again only when there is nothing else.
std::optional<Gift> giftFrom(const Rooms& rooms, const Rooms& festivalRooms, const Gift* except) {
    for (bool exceptHistory : {true, false})
        for (const Rooms* choices : {&rooms, &festivalRooms})
            if (auto gift = giftIn(*choices, {except, exceptHistory})) return gift;
    return std::nullopt;
}
}  // namespace

List<Gift> ChooseFestivalGifts(VOwnedHousesData& houses, const std::string& festivalId) {
    Rooms festivalRooms = FestivalHouse::GetFestivalAllUnlockRooms(festivalId);
    std::ranges::reverse(festivalRooms);
    const Ref<VRoomData> newest = houses.MainNewRoomData();
    Rooms older;
    for (auto& room : houses.GetAllUnlockRoomDatas())
        if (room->IsOfType("main") && (room != newest || room->IsFurnitureOwnedCountEnough())) older.push_back(room);
    std::ranges::stable_sort(older, std::greater(), [](auto& room) { return weightOfRoom(*room); });

    List<Gift> gifts;
    if (auto first = giftFrom(older, festivalRooms, nullptr)) gifts.push_back(*first);
    const Gift* except = gifts.empty() ? nullptr : &gifts[0];
    const auto second = giftFrom(newest ? Rooms{newest} : Rooms(), festivalRooms, except);
    if (second) gifts.push_back(*second);
    return gifts;
}
