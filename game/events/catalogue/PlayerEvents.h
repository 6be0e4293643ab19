#pragma once
#include "game/events/VGameEvent.h"
#include "game/playerdata/PlayerTypes.h"
#include "game/shell/VDecoratorType.h"
#include "game/shop/ShopTypes.h"

class VHouseData;
class VRoomData;

namespace UserDataProps {
// Nobody provides it yet.
EVENT(AvatarUrl) {
    std::string url;
    CREATE(url);
};
EVENT(Beauty){};  // how much furniture the player has shown
EVENT(Coin) {
    int64_t count{};
    CREATE(count);
};
EVENT(Energy){};
EVENT(ExtraLevelEnergy){};
EVENT(FestivalCurrency){};
EVENT(Gem) {
    int64_t count{};
    CREATE(count);
};
EVENT(Id) {
    std::string id;
    CREATE(id);
};
EVENT(Level) {
    int level{};
    CREATE(level);
};
EVENT(Name) {
    std::string name;
    CREATE(name);
};
EVENT(PalaceEnergy){};
EVENT(PalaceStar){};
EVENT(PalaceTicket){};
EVENT(PetName) {
    std::string petName;
    CREATE(petName);
};
EVENT(PlayerFrame){};
EVENT(PlayerIcon){};
EVENT(PteCoin) {
    int64_t count{};
    CREATE(count);
};
EVENT(Ticket) {
    int64_t count{};
    CREATE(count);
};
}  // namespace UserDataProps

namespace GameEvents {
EVENT(BoosterChange) {
    std::string boosterId;
    int changeCount{};
    CREATE(boosterId, changeCount);
};
// Only debug tools send this.
EVENT(ChangeUserLevel) {
    int delta{};
    std::string slot;
    CREATE(delta, slot);
};
EVENT(CollectHeadIcon) {
    VDecoratorType IconType{};
    int IconId{};
    CREATE(IconType, IconId);
};
EVENT(CollectPhoto) {
    std::string PhotoId;
    CREATE(PhotoId);
};
EVENT(DebugLoadData){};
EVENT(DebugSaveData){};
EVENT(FestivalDataChange) {
    std::string festivalId;
    CREATE(festivalId);
};
EVENT(FinishM3Level) {
    int level{};
    CREATE(level);
};
EVENT(GetCurrencyCount) {
    int itemId{};
    Callback<int64_t> callBack;
    VItemType itemType{};
    MAKER Create(VItemType itemType, Callback<int64_t> callBack, int itemId = 0) {
        return FILL(itemType, callBack, itemId);
    }
    static Event<Self> Create(int itemId, Callback<int64_t> callBack);
    UNHEARD(callBack(0));
};
// Has the player still to log in anew after ProcessConflict, or to choose between two copies of the save?
EVENT(IsProcessingConflict) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(LoadLocalUserData){};
EVENT(NewHouseUnlocked) {
    Ptr<VHouseData> houseData, previousHouseData;
    CREATE(houseData, previousHouseData);
};
EVENT(NewRoomUnlocked) {
    Ptr<VRoomData> roomData, previousRoomData;
    CREATE(roomData, previousRoomData);
};
EVENT(ObtainFurniture) {
    int furnitureId{};
    bool isSpecial{}, isWatchingVideo{};
    CREATE(furnitureId, isSpecial, isWatchingVideo);
};
EVENT(ObtainFurnitureGroup) {
    int furnitureGroupId{};
    bool isSpecial{};
    CREATE(furnitureGroupId, isSpecial);
};
EVENT(ProcessConflict){};  // another device has played on: this one has to log in anew
// The room is complete.
EVENT(RoomDecoratedMark) {
    Ptr<VRoomData> data;
    CREATE(data);
};
EVENT(SaveLocalUserData){};  // Nobody sends this: each frame ends with saving what it has changed.
// Opens the place where more of an item can be had.
EVENT(ShowItemShop) {
    VItemType itemType{};
    CREATE(itemType);
    static Event<Self> Create(int itemId);
};
EVENT(ShowUserConflict){};  // the cloud's save has moved on without us
// What the player did may change the type that offers are made for.
EVENT(TryTriggerTag) {
    std::string condType, condPara;
    CREATE(condType, condPara);
    MAKER CreateTagPackLineBuy(std::string productId) { return Create("buy_iap_id", std::move(productId)); }
    MAKER CreateTagPackLineNotBuy(std::string productId) { return Create("not_buy_iap_id", std::move(productId)); }
};
// Grants what was paid for.
EVENT(UserAcceptIAP) {
    int id{};
    std::string tranId;
    VIAPSource source{};
    std::string data;
    Callback<bool> callback;  // false: the purchase stays in the journal
    std::string storeName;
    CREATE(id, tranId, source, data, callback, storeName);
    UNHEARD(callback(false));
};
EVENT(UserAddItem) {
    int itemId{};  // by its row or by its kind: the listener completes the other
    VItemType itemType{};
    int count{};
    std::string slot;
    bool delayed{};
    std::string para;
    int chestId{};
    MAKER Create(int itemId, int count, std::string slot, bool delayed = false, std::string para = {},
                 int chestId = 0) {
        VItemType itemType{};
        return FILL(itemId, itemType, count, slot, delayed, para, chestId);
    }
    MAKER Create(VItemType itemType, int count, std::string slot, bool delayed = false, std::string para = {},
                 int chestId = 0) {
        int itemId = 0;
        return FILL(itemId, itemType, count, slot, delayed, para, chestId);
    }
};
EVENT(UserAddItemWithAnim) {
    int itemId{};  // by its row or by its kind: the listener completes the other
    VItemType itemType{};
    int count{};
    std::string slot;
    Vector3 startPos;
    int offsetIndex{};
    std::string para;
    int chestId{};
    Callback<> onFinish;
    std::string soundName;
    MAKER Create(int itemId, int count, std::string slot, Vector3 startPos = {}, std::string para = {}, int chestId = 0,
                 Callback<> onFinish = {}, std::string soundName = {}) {
        VItemType itemType{};
        return FILL(itemId, itemType, count, slot, startPos, para, chestId, onFinish, soundName);
    }
    MAKER Create(VItemType itemType, int count, std::string slot, Vector3 startPos = {}, std::string para = {},
                 int chestId = 0, Callback<> onFinish = {}, std::string soundName = {}) {
        int itemId = 0;
        return FILL(itemId, itemType, count, slot, startPos, para, chestId, onFinish, soundName);
    }
    UNHEARD(onFinish());
};
// Spends when there is enough, else opens the shop.
EVENT(UserCheckAndCostItem) {
    VItemType itemType{};
    std::string subType;  // the booster
    int count{};
    Callback<bool> callback;
    std::string slot;
    std::string typeParam;  // the festival of a currency
    std::string result;
    MAKER Create(VItemType itemType, int count, Callback<bool> callback, std::string slot = {}, std::string result = {},
                 std::string subType = {}, std::string typeParam = {}) {
        return FILL(itemType, count, callback, slot, result, subType, typeParam);
    }
    static Event<Self> Create(int itemId, int count, Callback<bool> callback, std::string slot,
                              std::string result = {});
    UNHEARD(callback(false));
};
// Compares a price with the balance and spends nothing, but may open the shop.
EVENT(UserCheckCurrencyEnough) {
    int itemId{};  // -1: the kind counts
    Callback<bool> callBack;
    VItemType itemType{};
    int priceNum{};
    bool isCheckShowShop{};
    MAKER Create(VItemType itemType, int priceNum, Callback<bool> callBack, bool isCheckShowShop = false,
                 int itemId = -1) {
        return FILL(itemId, itemType, priceNum, callBack, isCheckShowShop);
    }
    static Event<Self> Create(int itemId, int priceNum, Callback<bool> callBack, bool isCheckShowShop = false);
    UNHEARD(callBack(false));
};
EVENT(UserDataLoaded){};  // the player's record is there
// Keeps the news of unlocked rooms back.
EVENT(UserPauseNewRoomNotify) {
    bool isPause{};
    CREATE(isPause);
};
// A save looks damaged.
EVENT(UserProfileExceptionGot) {
    bool isLocal{};
    std::string profileSnap;
    CREATE(isLocal, profileSnap);
};
// Tells the balance anew.
EVENT(UserResNotify) {
    VItemType type{};
    CREATE(type);
};
// Nobody sends this: the save tells the server his avatar. It is for a socket that others' screens follow.
EVENT(UserSyncCurAvatar) {
    int id{};
    CREATE(id);
};
}  // namespace GameEvents
