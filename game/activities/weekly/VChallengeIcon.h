// What the weekly challenge's entry on the home screen shows: the time left, or how far the map is downloaded.
#pragma once
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VComponentBase.h"

class VChallengeIcon : public VComponentBase {
private:
    void Start() override;
    void Enabled() override;
    void ShowState(VPeriodState state, int remainTime, bool canContinue);
    void ShowCountdown();
    void CheckDownloadState(bool isReady);
    void ShowDownload(const Shared<VUpdateTask>& task);

    NODE(Text, timeLable);
    NODE(SceneObject, timeNode, downloadNode, redMarkRoot);
    NODE(Image, downloadBar, icon);
    VPeriodState _state = VPeriodState::CLOSE;
    ServerTime countBegin;
    int countTime = 0;
    bool canContinue = false;
};
