// A list of the player's friends on a platform and himself, the farthest first. Its owner lets him choose some of them
// and give those a heart. No screen has it yet.
#pragma once
#include "engine/ui/ListView.h"
#include "game/account/UserInfo.h"
#include "game/shell/profile/VPlayerFace.h"
#include "game/social/friends/VGameFriendsList.h"

struct VFriendItemData {
    enum class State { selected, unselected, heartSent };
    explicit VFriendItemData(VSocial::UserInfo account) : isUser(true), userInfo(std::move(account)) {}
    explicit VFriendItemData(Shared<VSocial::VGameFriendInfo> info) : friendInfo(std::move(info)) {}

    bool isUser = false;
    VSocial::UserInfo userInfo;
    Shared<VSocial::VGameFriendInfo> friendInfo;
    std::optional<State> state;  // none: he cannot be chosen
};

class VFriendItem : public VComponentBase {
public:
    void initWithItemData(Shared<VFriendItemData> itemData, Callback<bool> onCheckChange);
    void setIndex(int index);
    CLICK(onCheck);

private:
    void ShowUser();
    void ShowFriend();
    void ShowWhere(int level, int houseId, int roomId);
    void updateStateUi();

    NODE(VPlayerFace, player);
    NODE(Text, fbName, level, roomDesc, place);
    NODE(SceneObject, userBackground, stateRoot, check, sent);
    Shared<VFriendItemData> _itemData;
    Callback<bool> _onCheckChanged;  // true: he is chosen now
};

class VFriendsList : public VComponentBase {
public:
    Signal<> CheckChangeEvent, SendChangeEvent;

    void init(const VSocial::GameFriends& friends, const VSocial::UserInfo& user);
    void updateUserInfo(const VSocial::UserInfo& userInfo);
    void refresh() { userListView->RefreshAllShown(); }
    const List<Shared<VFriendItemData>>& Items() const { return _items; }

    bool canCheckAll() const;
    bool hasUnSendFriends() const;
    void setCheckAll(bool checkAll);
    void giveHeart();

private:
    NODE(ListView, userListView);
    List<Shared<VFriendItemData>> _items;
};

// Shows only the player himself, as long as he has no friends on the platform.
class VNonFriendsList : public VComponentBase {
public:
    void init(const VSocial::UserInfo& userInfo);

private:
    NODE(VFriendItem, user);
};
