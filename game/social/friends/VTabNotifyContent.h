// What others have sent: requests to be friends, energy, the wish for some, invitations into their clubs. A tab for
// each kind, one list for all. VGameNetwork::GetGameFriendNotifyList leaves out wishes for energy at present, so their
// tab is not seen.
#pragma once
#include "engine/ui/ListView.h"
#include "game/social/friends/VFriendCard.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VMainFriendDialog.h"

class VMainFriendNotifyItem : public VComponentBase {
public:
    void Init(Shared<VSocialFriendInfo> info);
    CLICK(OnClickAccept);
    CLICK(OnClickDecline);
    CLICK(OnClickDetail);

private:
    NODE(VFriendCard, card);
    NODE(Text, guildName, acceptLabel);
    NODE(SceneObject, declineButton);
    NODE(Button, detailButton);  // opens the sender's card
    Shared<VSocialFriendInfo> _info;
};

class VTabNotifyContent : public VTabBaseFriendContent {
public:
    CLICK(OnClickAllAccept);
    CLICK(OnClickAllDecline);
    CLICK(OnClickCollectAll);

private:
    using Tab = VFriendHelper::NotifyTabType;
    ON(FriendEvent::NotifyFriendInfoChange, e);
    void Wake() override;
    VFriendTabType TabType() const override { return VFriendTabType::Notify; }
    void Init() override;
    void UpdateTab();
    void Refresh();
    void BefriendAll();
    void HelpAll();
    struct Refusal;
    void DeclineAll(const Refusal& refusal);
    List<std::string> ListedIds() const;
    static bool IsTabShown(Tab tab);
    static int CalculateNotifyNum(VFriendNotifyType type);  // energy only as much as he may collect today

    NODE(TabControl, NotifyTab);
    NODES(Text, NotifyNumArray);  // on the tabs
    NODE(ListView, NotifyListView);
    NODE(SceneObject, NoNotifyTab, applyButtons, energyButtons);
    NODE(Text, NoNotifyText, CollectEnergyNum);
    Tab _selected{};
    FriendInfos _orderList;
};

// Who wants to be the player's friend.
class VMainFriendRequestDetailDialog : public VGameDialogBase {
public:
    void Init(Shared<VSocialFriendInfo> info);
    CLICK(OnClickAccept);
    CLICK(OnClickDecline);

private:
    ON(FriendEvent::NotifyFriendInfoChange, e);
    NODE(VFriendCard, card);
    Shared<VSocialFriendInfo> _info;
};
