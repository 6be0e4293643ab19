#include "game/level/dialogs/MainLevelStartDialog.h"

#include "game/activities/streak/VM3ConstantWinBaseContainer.h"
#include "game/ads/VAdLogic.h"
#include "game/level/PlayRules.h"
#include "game/level/dialogs/VGameRVOpenDialog.h"
#include "game/runtime/VGameRuntime.h"

using namespace LevelDialogs;
using namespace VMatch3;

void MainLevelStartDialog::ShowCoinsOrGoals() {
    gold->SetActive(_isCoinLevel);
    targetParent->SetActive(!_isCoinLevel);
}

// The streak of a new period may be of another kind.
void MainLevelStartDialog::ShowEventsAnew() {
    VM3StartBaseDialog::ShowEventsAnew();
    if (compContainer) Destroy(std::exchange(compContainer, nullptr)->object);
    if (SetConstantContainer()) compContainer->Init();
}

void MainLevelStartDialog::PlayDisappear() {
    HideStartStepComponents();
    if (compContainer) compContainer->PlaySkeletonDisappear();
}

void MainLevelStartDialog::StartLevel(const Boosters& boosters, bool endLastGame) {
    if (_mode == VGameMode::CHALLENGE)
        Send(GameEvents::ErasePlayChallenge::Create(_stageId, _stageLevelindex, _eraseMapDatas, boosters));
    else if (_mode == VGameMode::MASTER)
        Send(GameEvents::ErasePlayMaster::Create(_mainLevelFileName, _levelId, _eraseMapDatas, boosters, endLastGame));
    else if (IsMainLine(_mode))
        Send(GameEvents::ErasePlayLevel::Create(_mainLevelFileName, _levelId, _eraseMapDatas, boosters, endLastGame,
                                                _mode, {}));
}

void MainLevelStartDialog::StartAfterVideo(bool isPreGame) {
    constexpr double patience = 8;  // some adverts never come, and nobody tells
    _isLeaving = true;
    _withoutAnAdvert = Delay(patience, [this] {
        auto adverts = VGameRuntime::GetLogic<VAdLogic>();
        _isLeaving = adverts && adverts->IsVideoOnScreen();
    });
    Callback<ReplaceBooster> start = own([this, isPreGame](const ReplaceBooster& won) {
        if (gone()) return;
        Boosters all = GetUsedBoosters();  // what was free before the video may cost him one of his own now
        all.push_back(won);
        StartLevel(all, !isPreGame);
    });
    auto afterVideo = [this, start](bool watched, const ReplaceBooster& won) {
        if (gone() || isClosing) return;
        _withoutAnAdvert.Stop();
        _isLeaving = watched;
        if (!watched) return;
        ShowIf(randomBoosterObj, false);
        VUIManager::PushDialog<VGameRVOpenDialog>("Game_Rv_Open_Dialog")->DisplayBooster(won, loose([start, won] {
            start(won);
        }));
    };
    Send(GameEvents::EraseTryPlayWithVideo::Create(isPreGame, own(afterVideo)));
}
