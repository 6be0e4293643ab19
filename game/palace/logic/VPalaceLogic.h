// The seasons of the palace: they and their chapters open and end by the clock. What a season brings comes with it: its
// bundles, energy, news and offers. All that lasts is in the player's VPalaceData. It has a .cpp for each theme.
#pragma once
#include "game/palace/VPalaceTimeState.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VPalaceLogic : public VLogicBase {
public:
    static constexpr const char *GetPalaceStarSoundName = "palace_star_fly",
                                *CostPalaceEnergySoundName = "palace_cost_energy_fly",
                                *BuyPalaceEnergySoundName = "palace_buy_energy_fly",
                                *WinPalaceTicketSoundName = "palace_first_win_ticket_fly",
                                *BuyPalaceTicketSoundName = "palace_buy_ticket_fly",
                                *CostPalaceTicketSoundName = "palace_cost_ticket_fly";

    // A key that a level has paid lands on the home's button; then comes what follows a won level.
    void ShowKeyOnButton(Ref<SceneObject> button, int levelId);

private:
    using State = VPalaceTimeState;
    void registerEvents() override;

    // ---- PalaceSeasons.cpp: which season it is, and which of its chapters are open ----
    ON(GameEvents::UserDataLoaded) { InitPalaceState(); }
    ON(GameEvents::LoginFinished);
    ON(UserDataProps::Level, e);
    void InitPalaceState();
    void UpdatePerSec();
    bool CheckPalaceState();         // moves the season on; true when it has
    bool CheckPalaceChapterState();  // moves the chapters on; true when any has
    void EndSeason();
    void CheckPalaceTime();
    void CheckPalaceChapterTime(bool isCheckExcludeLastRunning);
    void CheckExpiredPalaces();

    // ---- PalaceBundles.cpp ----
    ON(GameEvents::ResourceManagerExInitForceDiffed) { CheckPreloadResource(); }
    ON(GameEvents::ResourceManagerExPreloadReady) { CheckPreloadResource(); }
    ON(GameEvents::ResourceBundleDownloadDone, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    void CheckPreloadResource();
    Routine Preload(List<std::string> bundles, bool isForSeason);
    RoutineHandle _preloadSeason, _preloadCollection;

    // ---- PalaceNewcomers.cpp: events for the days after his first visit ----
    ON(PalaceEvents::PalaceStateUpdated);
    ON(PalaceEvents::PalaceLevelFinished) { CheckNewBeginnerEvent(); }
    ON(PalaceEvents::PalaceMainInitialized);
    void CheckNewBeginnerEvent();

    // ---- PalaceEnergy.cpp, and the counters on the home screen ----
    ON(GameEvents::UserDataStableFromServer);
    ON(PalaceEvents::CostPalaceEnergy, e);
    ON(PalaceEvents::AddPalaceEnergy, e);
    ON(PalaceEvents::BuyPalaceEnergy, e);
    ON(PalaceEvents::CheckBuyPalaceEnergyGemEnough, e);
    ON(GameEvents::MainDialogInitialized, e);
    void UpdateEnergyState();
    ON(PopDialogEvents::PopCondition, e);
    void LoadAllFaceLabel();
    PerPlayer<bool> _isRecordSettled = false;  // no other save will replace it

    // ---- PalacePopUps.cpp ----
    void OfferPopUps();
};
