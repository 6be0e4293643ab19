#include "game/level/dialogs/MainLevelStartDialog.h"

#include "game/activities/streak/VM3ConstantWinBaseContainer.h"
#include "game/level/PlayRules.h"
#include "game/level/dialogs/VGameRVOpenDialog.h"

using namespace LevelDialogs;
using namespace VMatch3;

void MainLevelStartDialog::ShowCoinsOrGoals() {
    gold->SetActive(_isCoinLevel);
    targetParent->SetActive(!_isCoinLevel);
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
    auto afterVideo = [this, isPreGame, boosters = GetUsedBoosters()](bool watched, const ReplaceBooster& won) {
        if (!watched) return;
        ShowIf(randomBoosterObj, false);
        Boosters all = boosters;
        all.push_back(won);
        VUIManager::PushDialog<VGameRVOpenDialog>("Game_Rv_Open_Dialog")->DisplayBooster(won, own([=, this] {
            StartLevel(all, !isPreGame);
        }));
    };
    Send(GameEvents::EraseTryPlayWithVideo::Create(isPreGame, own(afterVideo)));
}
