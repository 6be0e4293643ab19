// Moves festivals on: announced, running, in overtime, over. Once a second it looks whether the next state is due.
#pragma once
#include "game/festival/VFestivalState.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VRoomData;
class VUpdateTask;

class VFestivalLogic : public VLogicBase {
    ON(GameEvents::LoginFinished) { decideAnew(); }
    ON(GameEvents::ForceInitFesInfo) { decideAnew(); }
    ON(UserDataProps::Level, e);
    ON(GameEvents::IsFestivalPrenoticing, e) { e.callback(IsPrenoticing()); }
    ON(GameEvents::NewRoomUnlocked, e);
    ON(GameEvents::FestivalCheckStory);
    ON(GameEvents::FestivalInGetCurRoomData, e);
    ON(GameEvents::FestivalTryShowNewUnlock, e);
    ON(GameEvents::StoryEnd, e);
    ON(GameEvents::FestivalOverDlgClosed, e) { OnFestivalOverDlgClosed(e); }
    ON(GameEvents::FestivalOTPackPurchasedDlgClosed) { OnFestivalOTPurchased(); }
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);
    ON(GameEvents::LoadFesivalResAndDo, e);
    ON(GameEvents::ResourceManagerExInitForceDiffed);

    void registerEvents() override;

    // ---- VFestivalLogic.cpp: its state ----
    void decideAnew() {
        RefreshExpiredFestivalInfos();  // first: none runs that is marked as over
        InitFestivalInfo();
    }
    void InitFestivalInfo();
    void RefreshExpiredFestivalInfos();
    void UpdatePerSec();
    void lookForNext();
    void startWhenDue();
    void endRunning(const std::string& festivalId);
    void endOvertime();
    bool IsPrenoticing() const {
        return _runningState == VFestivalState::PreNotice || _runningState == VFestivalState::LocalPreNotice;
    }

    // ---- FestivalPopUps.cpp ----
    void offerPopUps();

    // ---- FestivalStories.cpp ----
    // Opens the dialog that rewards a furnished house; false: something is missing, or he has had it.
    bool CheckTriggerAllRoomFurGroupAndFurBuyComplete(const std::string& festivalId, int roomId);
    Ref<VRoomData> GetFestivalInCurRoomData();
    void OnFestivalOverDlgClosed(GameEvents::FestivalOverDlgClosed& e);
    void OnFestivalOTPurchased();

    // ---- FestivalLoading.cpp ----
    void reloadDownloaded(const Shared<VUpdateTask>& task);

    VFestivalState _runningState = VFestivalState::NotYetCome;
    PerPlayer<int> _unlockRoomId = -1;  // a new room whose story waits; -1: none
};
