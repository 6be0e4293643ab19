// Chooses the day's gifts of furniture, and gives the present when the player buys one.
#pragma once
#include "game/festival/VFestivalGiftData.h"
#include "game/home/logic/FurniturePaid.h"
#include "game/playerdata/FlyingReward.h"
#include "game/runtime/VLogicBase.h"

class VFestivalGiftLogic : public VLogicBase {
    ON(GameEvents::FurniturePaid, e);
    ON(GameEvents::BuyFurnitureGroupSuccess, e);
    ON(GameEvents::BuyFurnitureSuccess, e);
    ON(GameEvents::UserDataLoaded) { _present = {}; }
    ON(GameEvents::OperationRoomInDebug) { UpdatePerSec(); }
    void registerEvents() override;
    void UpdatePerSec();
    static bool RefreshFestivalGift();
    static std::optional<FlyingReward> Grant();
    static void Show(const FlyingReward& present, const Callback<>& closed);

    std::optional<FlyingReward> _present;  // which he has not seen yet
};
