// The pet on the home screen: when it comes, that it is there, and the way to its room.
#pragma once
#include "game/resources/download/BundleShares.h"
#include "game/runtime/VComponentBase.h"
#include "game/runtime/VTimerManager.h"
#include "game/ui/counters/VUserResourceTarget.h"

// There is furniture in the pet's room that the player has not seen yet.
class VPetButtonNewFur : public Component {
public:
    void UpdateUI();

private:
    void Start() override { UpdateUI(); }
};

// Where pet coins fly to when no counter shows them.
class VPetEnterRoomTarget : public VUserResourceTarget {};

class VPetIcon : public VComponentBase {
public:
    void UpdateUI();
    CLICK(OnClick);

private:
    void Start() override;
    void Removed() override;
    bool UpdateCountdown();  // true: it is over
    void UpdateDownload(bool isShown);
    void OnResourceUpdateChange(const VUpdateTask& task);
    void DoWhenDownloaded(Function<void()> action);

    NODE(SceneObject, noticeIcon, claimIcon, preViewRoomIcon, enterIcon, existIcon, downloadingIcon);
    NODE(VPetButtonNewFur, newFur);
    NODE(Image, downloadBar);
    NODE(Text, txtTime);

    VelSDK::LoopedCallback _countdown;  // also while it is hidden
    BundleShares _download;
    int _downloadListener = 0;
};
