// The map of the weekly challenge, from its first level to the last box.
#pragma once
#include "game/activities/weekly/VChallengeMap.h"
#include "game/activities/weekly/VMapPath.h"
#include "game/activities/weekly/VWeeklyNodeBase.h"
#include "game/runtime/Clocks.h"
#include "game/story/AroundAMap.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/scroll/ScrollRectEx2.h"

class VMainWeeklyChallengeCelebrateDialog;
class VNewRoomHint;

class VMainWeeklyChallengeDialog : public VGameDialogBase {
public:
    using Reason = VChallengeChangePositionReason;
    void Init(const List<VChallengeNode>& nodeList, Reason reason);
    void OpenCelebratePanel();
    void CloseCelebratePanel();

    CLICK(OnPlay);
    CLICK(OnReset);
    CLICK(OnClickAllClear);
    CLICK(OnHelp);
    CLICK(OnGem);
    CLICK(OnStep);
    CLICK(OnTicket);
    CLICK(OnBuyStep);
    CLICK(OnRank);
    CLICK(OnEventRoom);
    CLICK(OnRoomList);
    CLICK(OnHistory);
    void OnClose() override;

private:
    void Wake() override;
    void Start() override;
    void Removed() override;

    // ---- the nodes ----
    ON(GameEvents::ChallengePositionChanged, e);
    ON(GameEvents::ChallengeShowM3Button, e) { ShowPlayButton(e.stage); }
    void InitMapNodes(const List<VChallengeNode>& nodeList);
    void UpdateMapNode(Reason reason);
    void ShowPlayButton(int stage);  // 0: there is nothing to play
    void Focus();
    void CheckClaimChest();

    // ---- what stands around the map ----
    ON(GameEvents::VGH_NewRoomHintChanged, e);
    ON(GameEvents::CloseWeeklyChallenge) { OnClose(); }
    ON(GameEvents::StoryStart) { ShowAroundMap({challengeMapRoot, scrollRect->object}, false); }
    ON(GameEvents::StoryEnd) { ShowAroundMap({challengeMapRoot, scrollRect->object}, true); }
    ON(GameEvents::FestivalStart) { RefreshFestival(); }
    ON(GameEvents::FestivalEnd) { RefreshFestival(); }
    ON(GameEvents::FestivalStateUpdated) { RefreshFestival(); }
    void UpdateChallengeState(VPeriodState state, int remainTime);
    void ShowCountdown();
    void RefreshRoom();
    void ShowRoomHint(Ptr<VNewRoomHint> hint);
    void CheckStepRecoveryAnim();
    void RefreshFestival();

    NODE(VWeeklyNodeBase, levelProto, giftBoxProto, finalGiftBoxProto);
    NODE(ScrollRectEx2, scrollRect);
    NODE(SceneObject, challengeMapRoot);
    NODE(VMapPath, path);
    NODE(SceneObject, challengeNode, challengeCompletedNode);
    NODE(Text, challengeLevelLabel);
    NODE(SceneObject, roomRoot, roomListNormal, roomListGrey, eventRoom, roomListRedMark);
    NODE(SceneObject, stepNode, normalStep, boughtStep, festivalPlayMarkGo, shareButton);
    NODES(SceneObject, unlockedRoots);
    NODES(SceneObject, lockedRoots);
    NODE(Text, countdownOpen, countdownLock);

    List<Ref<VWeeklyNodeBase>> _mapNodeList;
    Ref<VChallengeMap> _challengeMap;
    Ref<VMainWeeklyChallengeCelebrateDialog> celebrateDialog;
    VPeriodState _state{};
    int countdownRemain = 0;
    ServerTime countdownStart;
};
