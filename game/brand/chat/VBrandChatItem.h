// The rows of a club's chat, one class for each kind of message.
#pragma once
#include "engine/ui/Button.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/shell/profile/VPlayerFace.h"
#include "game/tables/defs/VTableBattlePass.h"

class VBrandChatItemBase : public VComponentBase {
public:
    using Message = VBrandHelper::Message;
    virtual void SetData(const Message& chatInfo) { _chatInfo = chatInfo; }

protected:
    void ShowWriter(const Ref<VPlayerFace>& player) const;
    std::string NameOfWriter() const;
    bool IsOwn() const { return _chatInfo->UserId() == VUserData::Current()->GetUserId(); }
    Message _chatInfo;
};

// What the server tells of members.
class VBrandChatSystemItem : public VBrandChatItemBase {
public:
    void SetData(const Message& chatInfo) override;

protected:
    NODE(Text, txtContent);
};

// What somebody has written. A tap on another's offers to hide it, or to report him.
class VBrandChatItem : public VBrandChatItemBase {
public:
    void SetData(const Message& chatInfo) override;
    CLICK(OnShowDelete) { goDeleteButton->SetActive(!IsOwn() && !goDeleteButton->ActiveItself()); }
    CLICK(OnDelete) { Send(BrandEvents::BrandSetMsgInvisible::Create(_chatInfo)); }
    CLICK(OnShielded);

protected:
    NODE(VPlayerFace, player);
    NODE(Text, txtContent, txtTime);
    NODE(SceneObject, goDeleteButton);

private:
    void Frame() override;
};

class VBrandChatItemSupport : public VBrandChatItemBase {
public:
    void SetData(const Message& chatInfo) override;
    CLICK(OnHelp);
    CLICK(OnTips);

protected:
    NODE(VPlayerFace, player);
    NODE(Image, progressBar);
    NODE(Text, txtHelpNum, txtTips);
    NODE(SceneObject, btnHelp, btnHelpGray, tips);

private:
    void Frame() override;
    void ShowProgress();
    RoutineHandle _hideTips;
};

// A part of a battle pass that a member has bought. Some of the others may take it.
class VBrandChatItemBattlePass : public VBrandChatItemBase {
public:
    void SetData(const Message& chatInfo) override;
    CLICK(OnClaim);

protected:
    NODE(Text, txtDesc, txtItem, txtRewardNum);
    NODE(Text, txtAnim);  // "+5", where the button was
    NODE(SceneObject, reward, claim);
    NODE(Image, imgBg);
    NODE(Image, payIcon);  // in place of the reward, once there is nothing to take

private:
    Row<VTableBattlePass::Entry> PassOf(int eventId) const;
    void RefreshReward();
    void ShowTaken(int gems);
    bool _claiming = false;
};
