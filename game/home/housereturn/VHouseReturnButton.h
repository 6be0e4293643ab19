// The button on the home screen of the event that reopens the house of an old festival: how long until it begins or
// ends, or how far its download is.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUpdateTask;

class VHouseReturnButton : public VComponentBase {
public:
    void Init();
    CLICK(OnClick) { Send<HouseReturnEvents::HouseReturnClickMainBtn>(); }

private:
    void Start() override;
    void Enabled() override {
        Repeat(1, [this] { UpdateCountdown(); });
    }
    void UpdateCountdown();
    void CheckDownloadState();
    void OnResourceUpdateChange(const Shared<VUpdateTask>& task);
    void showProgress();

    NODE(Text, TimeLabel);
    NODE(SceneObject, TimeNode, ProgressNode);
    NODE(Image, ProgressImage, IconImage);
    float _eventProgress = 0, _festivalProgress = 0, _roomProgress = 0;
};
