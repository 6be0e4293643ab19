// A race: four lanes while it runs, with chests on the way, and then who has won.
#pragma once
#include "game/tournament/UIRankData.h"
#include "game/tournament/race/VMainRaceProcChestItem.h"
#include "game/tournament/race/VMainRaceRankItemInfo.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainRaceRankDialog : public VGameDialogBase {
public:
    static constexpr const char* KEY_LAST_SCORE = "tourment_last_score";  // a preference: where his lane stood
    void Init(const Shared<UIRankData>& lastRankData);                    // none: it asks for one
    void OnClose() override;
    CLICK(OnHelp);
    CLICK(OnGo);
    CLICK(OnClickChangeName);

protected:
    NODE(SceneObject, waiting, offline, rankRoot, finishObj, btnPlay, btnFinish, goClickBlocker, hintChangeName);
    NODES(VMainRaceRankItemInfo, raceItems);      // the lanes; the player's is the first
    NODES(VMainRaceRankItemInfo, rankItemInfos);  // the result, from the first place
    NODES(VPlayerFace, podium);
    NODES(SceneObject, podImage);  // for the player's own place
    NODE(Text, rankResult);
    NODES(VMainRaceProcChestItem, chestList);
    NODE(Image, processImg);
    NODE(VSimpleRewardBubble, rewardBubble);
    NODE(VCountdownLabel, timeLeft);
    PROP(float, minX) = 0;  // of the chests on the way
    PROP(float, maxX) = 0;

private:
    void Start() override;
    void AskForBoard();
    void ShowBoard(const Shared<UIRankData>& board);
    void ShowFinish(const UIRankData& board);
    void ShowRacing(const UIRankData& board);
    void RunOwnLane(int64_t score, Function<float(int64_t)> placeOf);
    void CollectReward(int rank);

    void InitProcess();
    void ClickChest(int index);
    void ShowRewardBubble(Vector3 position, int chestId);

    bool _isRunning = false;      // decided when it opens
    bool _isUpdateState = false;  // the logic looks for the next tournament when this closes
    bool _rewardClaimed = false;  // what was due is given; CloseTournamentRankDialog tells it in place of isLastRank
};
