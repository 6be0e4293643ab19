#include "game/activities/gifts/VPlayerBackLogic.h"

#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/gifts/VMainPlayerBackDialog.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VPlayerBackLogic, 255);  // so it hears of a login before the queue of dialogs, which asks it at once

void VPlayerBackLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::regress_reward, [] { return PopRegress(); });
}

void VPlayerBackLogic::On(GameEvents::LoginFinished&) {
    RecognizeRegressUser();
    if (_noting.Running()) return;  // from an earlier login
    _noting = Repeat(30, [] {       // not into a record that is about to log in: it still tells how long he was away
        if (VGameNetwork::login.IsOnline()) VGameRuntime::UserData()->SetLastOnlineTime(ServerTime::Now());
    });
}

void VPlayerBackLogic::RecognizeRegressUser() {
    auto user = VGameRuntime::UserData();
    auto config = VGameRuntime::GameConfig();
    const ServerTime now = ServerTime::Now();
    const int away = config->PlayerBackTime * VTimeUtils::One_Day_Second;
    const bool isBack = (user->lastOnlineTime() > 0 && now - user->lastOnlineTime() >= away) ||
                        Preferences.GetInt(KEY_DEBUG_IS_BACK) == 1;
    const bool hasGiftToTake = user->isRegressUser;  // from an earlier login, after which he did not see the welcome
    user->isRegressUser = (isBack || hasGiftToTake) && user->GetLevel() >= config->PlayerBackLevel;
    user->SetLastOnlineTime(now);
}

Ref<VGameDialogBase> VPlayerBackLogic::PopRegress() {
    auto user = VGameRuntime::UserData();
    auto config = VGameRuntime::GameConfig();
    if (!user->isRegressUser || VGameRuntime::Feature()->IsPlayerBack == 0) return nullptr;
    if (VLostLevelHelp::IsOpenTodayUnSafeReward())
        user->LostLevelData->ReceiveUnSafeReward(VLostLevelHelp::GetNowInt(), true);  // this gift takes its place
    auto dialog = VUIManager::PushDialog<VMainPlayerBackDialog>("Main_Player_Back_Dialog");
    dialog->InitUI();
    if (const int id = config->PlayerBackBeatLevelId; id != 0) {
        auto explain = [dialog, id](bool opened) {
            if (!opened) return;
            dialog->getDelayTimePopCallBack =
                loose([id](Callback<> next) { VBeatLevelHelper::ShowBeatLevelOpenDialog(id, std::move(next), true); });
        };
        Send(GameEvents::TryOpenRegressEvent::Create(id, loose(explain)));
    }
    return dialog;
}

void VPlayerBackLogic::On(GameEvents::GetRegressReward& e) {
    auto user = VGameRuntime::UserData();
    if (!user->isRegressUser) return;
    user->isRegressUser = false;
    auto chest = VTableManager::GetChestByID(VGameRuntime::GameConfig()->PlayerBackChest);
    if (!chest) return;
    for (int i = 0; i < chest->ItemIdCount; ++i) {
        Vector3 from = e.rewardPoints.Has(i) ? e.rewardPoints[i] : Vector3();
        if (chest->ItemId[i] > 0 && chest->Num[i] > 0)
            Send(GameEvents::UserAddItemWithAnim::Create(chest->ItemId[i], chest->Num[i], "player_back_chest", from, "",
                                                         chest->Id));
    }
}
