// Shows a level before it is played.
#pragma once
#include "game/level/dialogs/MainLevelStartDialog.h"

class VM3PregameDialog : public MainLevelStartDialog {
public:
    void Init(VMatch3::VGameMode mode, int id, int index, const std::string& hintBoosterId) override;
    void InitForDailyTask(int dailyTaskId) override;
    CLICK(Play);
    CLICK(OnVideoPlay);
    void OnClose() override;

private:
    ON(GameEvents::BeginPlayM3) { Play(); }
    void Start() override;
    bool IsEnergyOut() const;
    void LeaveForEnergy();
    void Record();  // the chosen boosters wait while the player gets energy
    void ClearRecord();

    NODE(SceneObject, videoStart);
    NODE(Text, goldTitle);
    LevelDialogs::ClickGuard _clicks{3};
};
