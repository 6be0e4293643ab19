#include "game/level/modes/LevelFade.h"

#include "engine/scene/Spares.h"
#include "engine/view/Painters.h"
#include "game/board/VEraseElementPool.h"
#include "game/level/VEraseManager.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/palace/PalaceKeys.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

namespace VMatch3::LevelFade {
void Cover(Callback<Callback<>> whenCovered, Callback<> whenUncovered, const std::string& fadeOutClip) {
    Send(GameEvents::ScreenFade::Create(VScreenFadeType::M3_BG, whenCovered, whenUncovered, fadeOutClip));
}

void ShowHome() { Send<GameEvents::GameToHome>(); }

void PauseMusic(bool pause) { Send(GameEvents::PauseMusic::Create(pause, VWhereSwitchMusic::game)); }

Callback<> PopUps(VPopCondition condition) {
    return loose([condition] { Send(PopDialogEvents::PopCondition::Create(condition)); });
}

// ---- in ----
// What was set aside for a level that never came goes back.
static void GiveBackEnergy() {
    EnergyData& energy = *VUserData::Current()->energyData;
    const int before = energy.curValue();
    energy.ClearTempEnergy();
    if (before > energy.curValue()) energy.IncreaseEnergy(before - energy.curValue(), false);
}

static void AbandonStart(const Callback<>& giveBack) {
    GiveBackEnergy();
    VEraseStepHelper::OnPlayCancelled();
    giveBack();
    Send<GameEvents::EraseEndGame>();
    ShowHome();
}

// What was open goes in one frame, and the level comes in the next. Without a window nobody sees how long they take.
static void InPlaceOfDialogs(Callback<> start) {
    if (!Painters::AreStarted()) return start();
    VUIManager::ClearDialogs();
    RoutineExtensions::ExecuteNextFrame(start);
}

// The dialogs of a level are made while the fade covers the screen, and while he plays.
static void KeepDialogsReady() {
    Spares::Keep("level", {"Dialogs/Game_Dialog", "Dialogs/Game_Map_Board", "Dialogs/Game_Target_Display_Dialog",
                           "Dialogs/Game_Success_Dialog", "Dialogs/Game_Level_Complete_Dialog"});
}

void Enter(const VEraseRuntimeData::Pages& pages, bool endLastGame, Function<bool()> playGame, Callback<> giveBack) {
    if (pages.empty() || pages.Contains(nullptr)) {
        if (endLastGame) Send<GameEvents::EraseEndGame>();  // first: what that one has cost does not come back
        return AbandonStart(giveBack);                      // the dialog that led here has gone from sight
    }
    auto covered = [=, lastPage = pages.back(), coming = VEraseManager::LevelIsComing()](Callback<> uncover) {
        Callback<bool> conclude = loose([=](bool isRunning) {
            coming.End();
            if (!isRunning) AbandonStart(giveBack);
            uncover();
        });
        auto started = Shared<Owed<bool>>::Make(conclude, false);
        if (endLastGame) Send<GameEvents::EraseEndGame>();
        KeepDialogsReady();
        Callback<> start = loose([=] { (*started)(playGame() && VEraseManager::eraseController); });
        VEraseElementPool::Instance()->Preload(*lastPage, loose([=] { InPlaceOfDialogs(start); }));
    };
    Cover(loose(covered), {});
}

// ---- out ----
// With a window the level goes in one frame, and what takes its place comes in the next.
void Leave(Callback<Callback<>> arrive, Callback<> whenUncovered, const std::string& fadeOutClip) {
    auto covered = [arrive](Callback<> uncover) {
        Send<GameEvents::EraseEndGame>();
        if (!Painters::AreStarted()) return arrive(uncover);
        RoutineExtensions::ExecuteNextFrame(loose([arrive, uncover] { arrive(uncover); }));
    };
    Cover(loose(covered), whenUncovered, fadeOutClip);
}

void LeaveLost() {
    auto arrive = [](Callback<> uncover) {
        ShowHome();
        uncover();
    };
    Leave(arrive, PopUps(VPopCondition::m3_fail));
}

void LeaveWon(Shared<VEraseRuntimeData> runtime) {
    auto arrive = [](Callback<> uncover) {
        PauseMusic(false);
        ShowHome();
        uncover();
    };
    Leave(arrive, loose([runtime] { TryToFlyPalaceKey(*runtime); }));
}

void TryToFlyPalaceKey(const VEraseRuntimeData& runtime) {
    if (PalaceKeys::TryToFlyPalaceKey(runtime)) return;
    PopUps(VPopCondition::m3_pass)();
    Send(GameEvents::PassedOneMainLevel::Create(runtime.levelId));
}
}  // namespace VMatch3::LevelFade
