#include "game/story/VStoryMailLogic.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/playerdata/VUserData.h"
#include "game/story/VStoryMailData.h"
#include "game/story/dialogs/VStoryMailDialog.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VStoryMailLogic, "VStoryMailLogic");

void VStoryMailLogic::On(PopDialogEvents::TryPopDialog& event) {
    if (event.eventType != VPopEvent::story_mail) return;
    VStoryMailData& mails = *VUserData::Current()->StoryMailData;
    auto mail = mails.GetSmallestUnclaimed();
    if (!mail) return event.trigger(nullptr);

    auto dialog = VUIManager::PushDialog<VStoryMailDialog>("Main_Story_Mail_Dialog");
    Send(GameEvents::LogFunnelManually::Create("story_mail_open"));
    dialog->Init(mail);
    if (auto reward = VTableManager::GetItemByID(mail->RewardItem)) {
        ChestRewards::FlyAfter(dialog, {FlyingReward::Grant(reward->Id, mail->RewardItemNum, "story_mail")});
        Send(GameEvents::LogFunnelManually::Create("story_mail_reward"));
        mails.AddClaimedId(mail->Id);
    }
    event.trigger(dialog);
}
