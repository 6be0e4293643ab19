#pragma once
#include "game/events/VGameEvent.h"
#include "game/festival/VFestivalState.h"

class VFestivalGiftData;
class VRoomData;

namespace FestivalGiftPorp {
EVENT(FestivalGiftInfo) {
    Ptr<VFestivalGiftData> festivalGiftData;
    int roomId{}, furnitureGroupId{}, selectShow{};  // the gift that was just won; -1: none, or no single look
    MAKER Create(Ptr<VFestivalGiftData> festivalGiftData, int roomId = -1, int furnitureGroupId = -1,
                 int selectShow = -1) {
        return FILL(festivalGiftData, roomId, furnitureGroupId, selectShow);
    }
};
}  // namespace FestivalGiftPorp

namespace GameEvents {
EVENT(BuyFurnitureGroupSuccess) {
    int roomId{}, furnitureGroupId{};
    Callback<bool> callback;  // true: a gift came with it, and its dialog takes over
    CREATE(roomId, furnitureGroupId, callback);
    UNHEARD(callback(false));
};
EVENT(BuyFurnitureSuccess) {
    int roomId{}, furnitureGroupId{}, selectShow{};
    Callback<> callback;
    CREATE(roomId, furnitureGroupId, selectShow, callback);
    UNHEARD(callback());
};
EVENT(ClaimFestivalPackageGroupChest) {
    int index{};
    CREATE(index);
};
EVENT(FestivalCheckStory){};
EVENT(FestivalCurrency){};                     // the player lacks a festival's currency: offers more
EVENT(FestivalCurrencyPackageStateChanged){};  // neither sent nor heard yet
EVENT(FestivalEnd) {
    std::string festivalId;
    CREATE(festivalId);
};
EVENT(FestivalIapPackageStateChanged){};
EVENT(FestivalInGetCurRoomData) {
    Callback<Ptr<VRoomData>> callBack;  // none outside a running festival's rooms
    CREATE(callBack);
    UNHEARD(callBack(nullptr));
};
EVENT(FestivalOTPackPurchasedDlgClosed){};
// Nobody sends this: it is for a dialog that tells of the end of a festival.
EVENT(FestivalOverDlgClosed) {
    int fesId{};
    CREATE(fesId);
};
EVENT(FestivalResLoadSuccess){};
EVENT(FestivalRoomUnlockFx){};
EVENT(FestivalSecondRoomUnlocked) {
    int unlockRoomId{};
    CREATE(unlockRoomId);
};
EVENT(FestivalStart) {
    std::string festivalId;
    CREATE(festivalId);
};
EVENT(FestivalStateUpdated) {
    std::string festivalId;
    VFestivalState state{};
    CREATE(festivalId, state);
};
EVENT(FestivalTriggerStoryReserveRoom) {
    int roomId{};
    CREATE(roomId);
};
EVENT(FestivalTriggerStorySecondRoomNotUnlockable) {
    int roomId{};
    CREATE(roomId);
};
EVENT(FestivalTriggerStoryUnlockRoom) {
    int roomId{};
    CREATE(roomId);
};
// What this finished room opens.
EVENT(FestivalTryShowNewUnlock) {
    int roomId{};
    CREATE(roomId);
};
EVENT(ForceInitFesInfo){};
EVENT(HalloweenExtraSalePackShowDialog){};
EVENT(IsFestivalPrenoticing) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(JigsawPackageGroupIsAllClaimed) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(true));
};
// The pack was bought: on to the next of its group.
EVENT(JigsawPackageUnlockNext) {
    int iapId{};
    CREATE(iapId);
};
EVENT(LoadFesivalResAndDo) {
    Callback<bool> callback;  // whether the festival's dialogs can open
    MAKER Create(Callback<bool> callback = {}) { return FILL(callback); }
    UNHEARD(callback(false));
};
EVENT(OperationRoomInDebug){};
EVENT(RefreshFestivalShortcutUI){};
EVENT(RefreshHalloweenButton){};  // the festival's extra pack
EVENT(ShowFestivalCurrencyPackage) {
    int furnitureItemId{};  // which he wants to buy with it; -1: none
    MAKER Create(int furnitureItemId = -1) { return FILL(furnitureItemId); }
};
EVENT(ShowFestivalFurniturePackage) {
    Callback<> closeCallback;
    int furnitureId{}, roomId{};  // -1: whichever is due, in the current room
    MAKER Create(Callback<> closeCallback = {}, int furnitureId = -1, int roomId = -1) {
        return FILL(closeCallback, furnitureId, roomId);
    }
    UNHEARD(closeCallback());
};
EVENT(ShowFestivalIapPackage){};
EVENT(ShowFestivalJigsawPackage){};
}  // namespace GameEvents
