// The members of the player's club. Its leader taps one to remove him.
#pragma once
#include "engine/ui/ListView.h"
#include "game/brand/club/VBrandMemberListItem.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VPageBase.h"

class VMainBrandMemberItem : public VBrandMemberListItem {
public:
    void Init(int rank, const VJson::VBrandMemberInfo& data, bool isSelected, Callback<std::string> clickItem);
    CLICK(OnClick) { _clickItem(_userId); }
    CLICK(OnRemove);

protected:
    NODE(SceneObject, btnBG, goSelfBg, goRemove);

private:
    std::string _userId, _name;
    Callback<std::string> _clickItem;
};

class VMainBrandMemberListPage : public VPageBase {
public:
    void Refresh() override { Init(false); }
    void Init(bool force);
    CLICK(OnClickInfo);

protected:
    NODE(Text, texMemNumber);
    NODE(SceneObject, goWaiting);
    NODE(ListView, loopListView);

private:
    ON(BrandEvents::OnGetBrandInfoResult, e);
    ON(BrandEvents::QuitBrandResult, e);
    void ShowRank(bool isChangeData);
    void AddDebugMember();
    void Select(const std::string& userId);

    List<VJson::VBrandMemberInfo> _rankList;
    std::string _selectUserId;  // who can be removed now; empty: nobody
    RoutineHandle _hideRemove;
    bool _init = false;
};

class VMainBrandDeleteMemberDialog : public VGameDialogBase {
public:
    static void Open(const std::string& userName, Callback<> callBack);
    CLICK(OnComfirm) { _callBack(); }

protected:
    NODE(Text, nameText);

private:
    void Init(const std::string& userName, Callback<> callBack);
    ON(BrandEvents::QuitBrandResult, e);
    Callback<> _callBack;
};
