// The show of a finished room: its last chest, the palace keys, the fanfare, the room as it was, the chosen looks one
// by one, the photo.
#pragma once
#include "game/room/VRoomView.h"

class VRoomFinishShow : public VComponentBase {
public:
    bool IsPlaying() const { return _isPlaying; }

private:
    ON(GameEvents::IsPlayingAllFinishAnim, e) {
        if (_isPlaying) e.callback(true);  // a palace's room may stand beside that of the home
    }
    ON(GameEvents::RoomDecoratedMark, e);
    ON(GameEvents::CheckPlayRoomAllFinish, e);
    void Removed() override;
    VRoomView& Room() const;
    void SetPlayingRoomFinish(bool playing);
    void Later(double seconds, Action step);  // also while a dialog covers the room; never when it is gone

    // ---- the show, in this order ----
    void PlayRoomAllFinish(Ref<VFurnitureGroupData> lastGroup);
    void AfterProgressDialog(bool isReward);
    void CollectKeysAndStartShow();
    void StartShow();
    void ShowRoomAsItWas();
    void RoomAllFinishEffect(Callback<> callback);
    Routine Sweep(Callback<> callback);
    void RoomAllFinishDone();
    void EndShow();
    void TellThatAllIsDone();

    Ref<VRoomData> decoratedMarkRoomData;  // waits for its show
    Hold _protectedScreen;
    bool _isPlaying = false, _pausedMusic = false;
};
