// The manage dialog's page of achievements: their list, the chosen one with its picture, and the score with its chest.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/achievements/VAchievementChestItem.h"
#include "game/activities/achievements/VMainAchievementPicAnimNode.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/NumberAnim.h"

class VMainAchievementDialog : public VGameDialogBase {
public:
    void Init();  // whenever its tab is shown
    CLICK(OnClickReward);

private:
    using Entry = Row<VTableAchievement::Entry>;

    ON(GameEvents::AchievementScoreRefresh) { InitTotalScore(); }
    ON(GameEvents::PalyAchievementClaimAnim, e);
    void Frame() override;
    void InitTotalScore();

    // ---- the list ----
    void InitList(bool create);
    Shared<ListRow> OnGetItemByIndex(ListView& view, int index);
    void OnSelectAchievement(Entry entry);
    int IndexOfSeries(Entry entry) const;

    // ---- the chosen one ----
    void RefreshContent();
    void InitPic();
    void InitProgress();
    void InitRewards();
    void InitButtonState();
    void InitPicAnimNode(int offset);
    Ref<VMainAchievementPicAnimNode> CurrentAnimNode() const;

    // ---- after a claim ----
    void ShowClaimOfStory(Entry claimed);
    void ShowClaim(Entry claimed);
    void GoOnToTier(Entry next);
    void AddPiece(Entry claimed, Action callback);
    void ShowWholePicture(Action callback);
    void Stamp();

    NODE(ListView, loopListView);
    NODE(Text, txtTotalScore, txtScore, txtDesc, txtProgress);
    NODE(Image, imgPic, imgPicUnlock, imgScoreFg);
    NODE(SceneObject, goProgress, goCollect, goFinished, goUnfinish, goIntegral, goChestLine, rewardGrid);
    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(VAchievementChestItem, achievementChest);
    NODES(VMainAchievementPicAnimNode, animNodes);

    List<Entry> _sortedAchievements;
    Entry _currentSelectEntry;
    std::optional<NumberAnim> _achievementScoreAnim;
    bool _initialized = false;
    bool _isShowingClaim = false;  // nothing can be chosen or claimed
};
