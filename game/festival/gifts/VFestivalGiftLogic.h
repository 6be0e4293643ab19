// Chooses the day's gifts of furniture, and gives the present when the player buys one.
#pragma once
#include "game/festival/VFestivalGiftData.h"
#include "game/runtime/VLogicBase.h"

class VRoomData;

class VFestivalGiftLogic : public VLogicBase {
    ON(GameEvents::BuyFurnitureGroupSuccess, e);
    ON(GameEvents::BuyFurnitureSuccess, e);
    ON(GameEvents::OperationRoomInDebug);
    void registerEvents() override;
    void UpdatePerSec();
    void tellGift(int roomId, int groupId, int look);
    static bool RefreshFestivalGift();
    static void FestivalGiftReward(Callback<> callback);
};
