// The player's profile: he chooses his head picture and its frame, and wears them once he submits.
#pragma once
#include "engine/ui/ScrollRect.h"
#include "game/shell/profile/VHeadDecoratorItem.h"
#include "game/social/friends/VMainFriendMessageDetailDialog.h"
#include "game/ui/VGameDialogBase.h"

class VMainRaceChangeNameDialog : public VGameDialogBase {
public:
    void Init();
    void OnClickIcon(const Ref<VHeadIconItem>& cell) { Select(_sculpture, cell, headPic); }
    void OnClickFrame(const Ref<VHeadFrameItem>& cell) { Select(_frame, cell, framePic); }
    void OnTabSelect(int index);
    CLICK(OnClickChangeName);
    CLICK(OnSubmit);
    CLICK(OnClickInfo);    // how others see him
    CLICK(OnClickChange);  // back to what he may choose

    void UpdateRedDot();
    void UpdateSubmitButton();
    void UpdateDescription();
    void ResetUserInfo();

private:
    enum class State { None, ChangeName, UserInfo };
    struct Choice {
        VDecoratorType type{};
        int startId = 0;
        Ref<VHeadDecoratorItem> selected{};  // none while the one in use is not listed
        bool IsValid() const { return !selected || !selected->IsLocked(); }
        bool IsChanged() const { return selected && selected->Id() != startId; }
    };

    void Start() override;
    void Frame() override;
    void OnBackKey() override;
    void SwitchTo(State view);
    void ShowName();
    void ShowBattlePass();
    void ListSculptures();
    void ListFrames();
    void Select(Choice& choice, const Ref<VHeadDecoratorItem>& cell, const Ref<Image>& preview);
    static void Report(const Choice& choice);

    NODE(VHeadIconItem, iconTemplate);
    NODE(VHeadFrameItem, frameTemplate);
    NODE(SceneObject, iconsRoot, frameRoot, headRedDot, frameRedDot, goFade);
    NODE(ScrollRect, headScroller, frameScroller);
    NODE(Image, headPic, framePic, battlePassStateIcon);
    NODE(Text, PlayerName, GoldenName, HeadDecoratorDescription, BattlePassTitle);
    NODE(Button, SubmitButton);
    NODE(VMainFriendMessageDetailDialog, userInfoDialog);
    NODES(SceneObject, changeNameGos, userInfoGos);  // what either view consists of

    State _curState = State::None;
    VDecoratorType _selectTab = VDecoratorType::HeadSculpture;
    Choice _sculpture{VDecoratorType::HeadSculpture}, _frame{VDecoratorType::HeadFrame};
};
