// Players whom the server proposes, a page at a time.
#pragma once
#include "engine/ui/InputField.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/social/friends/VFriendCard.h"
#include "game/social/friends/VMainFriendDialog.h"

class VMainRecommendInfoItem : public VComponentBase {
public:
    void Init(Shared<VSocialFriendInfo> info);
    CLICK(OnClickApply);

private:
    ON(FriendEvent::NotifyFriendInfoChange, e);
    void ShowState();

    NODE(VFriendCard, card);
    NODE(SceneObject, applyObj, finishObj);
    Shared<VSocialFriendInfo> _info;
};

class VTabRecommendContent : public VTabBaseFriendContent {
public:
    CLICK(OnClickRefreshRecommend);
    CLICK(OnClickAllApply);
    CLICK(OnClickSearchUidApply);

private:
    ON(FriendEvent::NotifyFriendInfoChange, e);
    void Enabled() override;
    VFriendTabType TabType() const override { return VFriendTabType::Recommend; }
    void Init() override;
    bool HasList() const override;  // also from an earlier visit
    void RefreshAllApplyUi();
    static int SecondsUntilRefresh();
    void UpdateCountdown();

    NODES(VMainRecommendInfoItem, cards);
    NODE(SceneObject, refreshObj, allApplyObj, allApplyGrayObj, countDownObj, noFriendObj);
    NODE(Text, allApplyCountDownText);
    FriendInfos _showFriendInfos;
    static inline PerPlayer<PhoneTime> RecommendApplyAllBeginTime;  // when he last wanted to see others
};

// Finds somebody by his id.
class VMainFriendUidSearchDialog : public VGameDialogBase {
public:
    void Init();
    CLICK(OnClickAddFriend);
    CLICK(OnClickCopyUserId);

private:
    NODE(InputField, InputUserId);
    NODE(Text, MyUserId);
};
