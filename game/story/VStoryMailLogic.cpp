/*
 * Hands ShowNextMail to the pop-up queue; a call opens one due letter, grants its gift and records
 * the letter as claimed. That record is what GetSmallestUnclaimed filters by, so the next call
 * moves on to another letter.
 */
#include "game/story/VStoryMailLogic.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/story/VStoryMailData.h"
#include "game/story/dialogs/VStoryMailDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VStoryMailLogic, 830);

void VStoryMailLogic::registerEvents() { OfferPopDialog(this, VPopEvent::story_mail, &ShowNextMail); }

Ref<VGameDialogBase> VStoryMailLogic::ShowNextMail() {
    VStoryMailData& mails = *VUserData::Current()->StoryMailData;
    auto mail = mails.GetSmallestUnclaimed();
    if (!mail) return nullptr;

    auto dialog = VUIManager::PushDialog<VStoryMailDialog>("Main_Story_Mail_Dialog");
    Send(GameEvents::LogFunnelManually::Create("story_mail_open"));
    dialog->Init(mail);
    // A letter whose gift the tables do not know yet comes again, until it can be paid.
    if (auto reward = VTableManager::GetItemByID(mail->RewardItem)) {
        ChestRewards::FlyAfter(dialog, {FlyingReward::Grant(reward->Id, mail->RewardItemNum, "story_mail")});
        Send(GameEvents::LogFunnelManually::Create("story_mail_reward"));
        // Stays inside this branch because a claimed id is never picked again: recorded without a
        // grant, the letter's gift would be lost.
        mails.AddClaimedId(mail->Id);
    }
    return dialog;
}
