#include "game/activities/achievements/VMainAchievementPicAnimNode.h"

#include "game/activities/achievements/VAchievementHelper.h"
#include "game/resources/VResourceManagerEx.h"

void VMainAchievementPicAnimNode::InitAnimState(int kind, int shownCount) {
    if (shownCount >= animCount()) return object->SetActive(false);
    for (int i = 0; i < animCount(); ++i) {
        PlayObjectAnimation(animList[i]->object, i < shownCount ? "pic_show" : "pic_hide");
        if (!VAchievementHelper::IsResourceLoadedAndLatest()) continue;
        animList[i]->overrideSprite =
            VResourceManagerEx::LoadImageOrRaw("Achievement/" + Format("pic_achievement_{0}_{1}", kind, i + 1));
    }
}

void VMainAchievementPicAnimNode::PlayAnimForIndex(int index, Action callback) {
    const int number = index + 1;
    PlayObjectAnimation(animList[index]->object, Format("pic_{0}_0{1}", animCount(), number));
    Delay(animDelay, [this, number, callback] {
        if (number == animCount()) return PlayAnimAll(callback);
        Send(GameEvents::PlaySound::Create("ui_achievement_puzzle"));
        callback();
    });
}

void VMainAchievementPicAnimNode::PlayAnimAll(Action callback) {
    PlayObjectAnimation(unlockAll, "pic_all");
    Send(GameEvents::PlaySound::Create("ui_achievement_puzzle_finish"));
    Delay(WholePictureSeconds, [this, callback] {
        callback();
        object->SetActive(false);
    });
}
