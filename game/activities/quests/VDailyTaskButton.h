// The home screen's way to the quests, with a hint while a chest waits.
#pragma once
#include "game/runtime/VComponentBase.h"

class VDailyTaskButton : public VComponentBase {
public:
    static constexpr const char* GiftAnimation = "A_scale_idle_x1.3";

    void UpdateStatus(bool delayShow);  // true: the hint waits for the points that fly here
    void ShowChestIcon();

private:
    void Start() override { UpdateStatus(false); }
    void Enabled() override;
    ON(GameEvents::LoginFinished) { UpdateStatus(false); }
    ON(GameEvents::NewFeatureShown, e);
    ON(GameEvents::DailyTaskActivityRefreshed, e) { UpdateStatus(e.FromCheck); }
    ON(GameEvents::DailyQuestShowChestIcon);

    NODE(SceneObject, goGiftIcon);
    bool _delayShow = false;
};
