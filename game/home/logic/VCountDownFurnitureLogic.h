// Looks that come by themselves: some time after a video, or out of a pack.
#pragma once
#include "game/runtime/VLogicBase.h"

class VCountDownFurnitureLogic : public VLogicBase {
    ON(GameEvents::CheckCountDownFurniture) { RegisterCountDownFurniture(); }
    ON(GameEvents::ObtainFurniture, e);
    ON(GameEvents::ShowNextCountDownFinishFurniture);

    struct CountDown;
    static List<CountDown> runningCountDowns(const char* asker);
    void RegisterCountDownFurniture();
    static std::optional<int> GetFirstCountDownFinishFuniture();  // seconds until the next look comes
    Routine CountDownfurniture(int time);
    static void CheckCountDownFurniture();  // gives him the looks whose time has come

    RoutineHandle _countDown;
};
