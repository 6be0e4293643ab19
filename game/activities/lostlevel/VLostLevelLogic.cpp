#include "game/activities/lostlevel/VLostLevelLogic.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/activities/lostlevel/VMainReloginRewardDialog.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

LOGIC(VLostLevelLogic, 760);

void VLostLevelLogic::registerEvents() {
    constexpr double toNoticeANewDay = 10;
    Repeat(toNoticeANewDay, [] { RecordToday(); });
    OfferPopDialog(this, VPopEvent::lost_warning, [this] { return OfferReward(); });
}

void VLostLevelLogic::RecordToday() {
    if (auto record = VLostLevelHelp::LostLevelData()) record->InitSameDay();
}

// The reward is his at once. When it has flown to his things, he goes on into a level, whose win now brings gems too.
Ref<VGameDialogBase> VLostLevelLogic::OfferReward() {
    auto record = VLostLevelHelp::LostLevelData();
    if (!VLostLevelHelp::IsOpenTodayUnSafeReward() || !record->Profile()) return nullptr;
    const auto chests = record->Profile()->ReloginReward;
    const auto items = ChestRewards::Draw({chests[0], chests[1]});
    const auto rewards = ChestRewards::Grant(items, "lost_recall");
    record->ReceiveUnSafeReward(VLostLevelHelp::GetNowInt(), false);
    auto dialog = VUIManager::PushDialog<VMainReloginRewardDialog>("Main_Relogin_Reward_Dialog");
    dialog->Init(items);
    ChestRewards::FlyAfter(dialog, rewards);
    dialog->getDelayTimePopCallBack = own([this](Callback<> next) {
        constexpr double untilLanded = 1.5;
        Delay(untilLanded, [next, screen = ProtectScreen()] {  // what he opened now would meet the level's dialog
            VGameStartButton::PrepareNextLevel();
            next();
        });
    });
    return dialog;
}
