#include "game/level/dialogs/MainLevelStartDialog.h"

#include "game/activities/beatlevel/VBeatLevelChestNode.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/activities/pass/VBattlePassDoublePointNode.h"
#include "game/activities/streak/VM3ConstantWinBaseContainer.h"
#include "game/level/PlayRules.h"
#include "game/level/dialogs/VGameRVOpenDialog.h"
#include "game/runtime/GameUtils/Scene.h"

using namespace LevelDialogs;
using namespace VMatch3;

void MainLevelStartDialog::ShowCoinsOrGoals() {
    gold->SetActive(_isCoinLevel);
    targetParent->SetActive(!_isCoinLevel);
}

void MainLevelStartDialog::ShowEventNodes() {
    if (!IsMainLine(_mode)) return;
    if (VBeatLevelHelper::IsActivityOpen() && !VBeatLevelHelper::IsFinished())
        beatLevelChest = VBeatLevelHelper::ShowBeatLevelNode(beatLevelRoot->Find("1"), true);
    if (!VBattlePassDoublePointHelper::IsActivityOpen()) return;
    Node node =
        Place(VBattlePassDoublePointHelper::NodeTemplatePath(), beatLevelRoot->Find(beatLevelChest ? "2" : "1"));
    if (!node) return;
    node->SetActive(true);
    battlePassDoublePoint = node->Get<VBattlePassDoublePointNode>();
}

void MainLevelStartDialog::HideEventNodes() {
    if (beatLevelChest) beatLevelChest->PlayDisappearAnimation();
    if (battlePassDoublePoint) PlayObjectAnimation(battlePassDoublePoint->object, "Beat_Level_BattlePass_dsiappear");
}

void MainLevelStartDialog::PlayDisappear() {
    HideEventNodes();
    if (compContainer) compContainer->PlaySkeletonDisappear();
}

float MainLevelStartDialog::Appear(Callback<> callback) {
    if (beatLevelChest) beatLevelChest->PlayAppearAnimation();
    if (battlePassDoublePoint) PlayObjectAnimation(battlePassDoublePoint->object, "Beat_Level_BattlePass_appear");
    return VM3StartBaseDialog::Appear(std::move(callback));
}

float MainLevelStartDialog::Disappear(Callback<> callback, bool needDestroy) {
    HideEventNodes();
    return VM3StartBaseDialog::Disappear(std::move(callback), needDestroy);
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
