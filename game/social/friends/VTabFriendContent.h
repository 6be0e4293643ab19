// The player's friends, with himself among them. He may remove some, and give all of them energy.
#pragma once
#include "game/social/friends/VFriendCard.h"
#include "game/social/friends/VMainFriendDialog.h"
#include "game/tournament/VRankPlace.h"
#include "game/ui/scroll/UpDownListView.h"

class VTabFriendContent;

struct FriendListItemInfo {
    Shared<VSocialFriendInfo> friendInfo;
    Ref<VTabFriendContent> content;
};

class VMainFriendInfoItem : public UpDownListItem<FriendListItemInfo> {
public:
    void SetItemData(int index, Shared<FriendListItemInfo> data) override;
    CLICK(OnClickSelect);
    CLICK(OnClickSendEnergy);
    CLICK(OnClickAskHelp);
    CLICK(OnClickInfo);
    CLICK(OnClickVisitPet);
    CLICK(OnClickBrandInvite);  // into the player's club
    CLICK(OnClickBrandJoin);    // into the friend's club

private:
    void Start() override;
    void ReFreshUI();

    NODE(VFriendCard, card);
    NODE(VRankPlace, place);
    NODE(SceneObject, selfBg, manualBtnRoot, delectFriendRoot, delectFriendSelectRoot);
    NODE(SceneObject, petButton, brandDescRegionObj, brandInviteObj, brandJoinObj, sendEnergyObj);
};

class VFriendInfoListView : public UpDownListView<VMainFriendInfoItem, FriendListItemInfo> {};

class VTabFriendContent : public VTabBaseFriendContent {
public:
    CLICK(OnClickDelect) { ChangeState(VFriendListState::Friend); }
    CLICK(OnClickBackToList) { ChangeState(VFriendListState::Normal); }
    CLICK(OnClickDelectSelect);
    CLICK(OnClickSendAll);
    CLICK(OnClickAskAll);

    bool IsRemoving() const { return curState == VFriendListState::Friend; }
    bool IsSelected(const std::string& uid) const { return _removeFriendList.Contains(uid); }
    void Toggle(const std::string& uid);

private:
    ON(FriendEvent::NotifyFriendInfoChange, e);
    VFriendTabType TabType() const override { return VFriendTabType::Friend; }
    void Init() override;
    void ChangeState(VFriendListState next);
    void RemoveSelected();
    struct BulkGift;
    void SendToAll(const BulkGift& gift);

    NODE(VFriendInfoListView, ListView);
    NODE(SceneObject, NoFriendPage, RemoveFriendBtnRoot, RemoveFriendOperateRoot);
    NODE(Text, FriendNum);
    VFriendListState curState = VFriendListState::Normal;
    List<std::string> _removeFriendList;
};
