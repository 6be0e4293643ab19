// Friends: whom the player may ask, whom he has, and what they have sent him. Each tab loads its list once.
#pragma once
#include "game/social/SocialTypes.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/TabControl.h"

class VMainFriendDialog;

class VTabBaseFriendContent : public VComponentBase {
public:
    void InitContent(Ref<VMainFriendDialog> dialog);

protected:
    virtual VFriendTabType TabType() const = 0;
    virtual void Init() = 0;  // shows the list as it is now
    virtual bool HasList() const { return _isLoaded; }
    void Enter();
    void SendRequest();

    Ref<VMainFriendDialog> _friendDialog;

private:
    bool _isLoaded = false;
    int _request = 0;  // the newest one counts
};

class VMainFriendDialog : public VGameDialogBase {
public:
    enum class Page { Content, Waiting, NoInternet };
    void Init(VFriendTabType selectType);
    void ShowPage(Page page);
    bool IsSelected(const VTabBaseFriendContent& tab) const;
    void After(double seconds, const Action& act) { Delay(seconds, act); }  // a tab cannot: it is hidden while it waits

private:
    void Wake() override;
    void OnTabSelect(int index);
    ON(BrandEvents::OnJoinBrandResult, e);

    NODE(TabControl, tabsFriend);
    NODES(SceneObject, pages);  // in the order of VFriendTabType
    NODE(SceneObject, NoInternetPage, waitingObj);
    int _selected = -1;
};
