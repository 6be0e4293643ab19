// A player's card: his home, his pet, what he has reached. Others may like him and give him energy.
#pragma once
#include "game/social/friends/VFriendCard.h"
#include "game/ui/VGameDialogBase.h"

class VMainFriendMessageDetailDialog : public VGameDialogBase {
public:
    void Init(Shared<VSocialFriendInfo> info);
    CLICK(OnClickLike);
    CLICK(OnClickSend);
    CLICK(OnClickAsk);
    CLICK(OnClickVisit);

private:
    ON(FriendEvent::NotifyFriendInfoChange, e);
    void ShowPet();
    void ShowLikes();
    void ShowBattlePass();
    void ShowDivision();

    NODE(VFriendCard, card);
    NODE(SceneObject, ConnectRoot, DisconnectRoot, PetRoot, IconRoot, VisitRoomIcon, SendLikeRoot, SendLikeYes,
         SendLikeNo);
    NODE(Text, PetName, PetLikeNum, AchievementScore, TournamentTitle, BattlePassTitle);
    NODE(Image, TournamentIcon, battlePassStateIcon);
    Shared<VSocialFriendInfo> _info;
};
