#include "game/start/VGameLogic.h"

#include "engine/host/Input.h"
#include "game/account/VChannelInfo.h"
#include "game/activities/VCalenderLogic.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/gifts/VMainPlayerBackDialog.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/PayCN.h"
#include "game/playerdata/VActiveDaysData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/settings/VMainAndroidQuitDialog.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"

TYPE_NAME(VGameLogic, "VGameLogic");

void VGameLogic::registerEvents() {
    Listen(Application::paused, [this](bool paused) { OnPause(paused); });
    Listen(Application::quitting, [this] { SaveOnlineTime(); });
    Listen(VelSDK::PayCN::OnGameServiceCallBack, [](VPayResult code, const std::string& data) {
        Log::Info("OnGameServiceCallBack code:{0} data:{1}", code,
                  code == VPayResult::GET_USER_INFO ? "(withheld)" : data);
        if (code == VPayResult::GAME_EXIT) Send<GameEvents::GameQuit>();
    });
    OfferPopDialog(this, VPopEvent::version_update, &PopUpdateIntroduction);
    OfferPopDialog(this, VPopEvent::recommend_update, &PopVersionUpdate);
    OfferPopDialog(this, VPopEvent::regress_reward, [this] { return PopRegress(); });
    OfferNotice(this, Notice::NeededUpdate, [] { return IsUpdateNeeded() && ShowWaitingUpdate(); });
    LoadOnlineTime();
    StartOnlineTime();
}

// As touches do not, the back key must not reach what will be gone behind the curtain.
static bool isBackKeyFree() {
    const auto& curtain = VUIManager::CommonPromptLayer;
    return !VGameRuntime::IsIntroRunning() && !(curtain && curtain->HasScreenFade());
}

void VGameLogic::Frame() {
    if (Input::back && isBackKeyFree()) VUIManager::OnBackKey();
    if (!pause) CountOnlineTime();
}

// ---- days ----
// The calendar turns first. Else who hears of the new day may find an event that is over, and its successor not yet.
static void beginDay() {
    if (auto calendar = VGameRuntime::GetLogic<VCalenderLogic>()) calendar->ScheduleCheckEvents();
    Send<GameEvents::NormalDayRefresh>();
}

void VGameLogic::On(GameEvents::LoginFinished&) {
    if (_recordMergeResult == VRecordMergeResult::UseLocal) HandleCommands();
    if (RefreshNormalDayChange()) {
        beginDay();
        Send(GameEvents::AddNewInviteTaskProgress::Create("login", 1));
    } else {
        Send<GameEvents::NormalDayNotRefreshWhenLogin>();
    }
    RecognizeRegressUser();
    TryRecordActiveDayInt();
    if (_updatePerSecHdl.Running()) return;  // from an earlier login
    _updatePerSecHdl = Repeat(1, [this] {
        if (RefreshNormalDayChange()) beginDay();
        TryRecordActiveDayInt();
    });
    Repeat(30, [] {  // not into a record that is about to log in: it still tells how long he was away
        if (VGameNetwork::login.IsOnline()) VGameRuntime::UserData()->lastOnlineTime = VTimeUtils::StableServerTime();
    });
}

bool VGameLogic::RefreshNormalDayChange() {
    auto user = VGameRuntime::UserData();
    int today = VTimeUtils::TimeToDateInt(VTimeUtils::GetNormalRefreshTime());
    if (user->lastRefreshNormalTime == today) return false;
    user->lastRefreshNormalTime = today;
    return true;
}

// The days on which the player was here, by the calendar on his wall.
void VGameLogic::TryRecordActiveDayInt() {
    auto& days = *VGameRuntime::UserData()->ActiveDaysData;
    int today = VTimeUtils::TimeToDateInt(VTimeUtils::GetLocalNow());
    if (days.LastDayInt() != today) days.AddPayActiveDayList(today);
}

// ---- players who come back after a while ----
void VGameLogic::RecognizeRegressUser() {
    auto user = VGameRuntime::UserData();
    auto config = VGameRuntime::GameConfig();
    const int now = VTimeUtils::StableServerTime(), away = config->PlayerBackTime * VTimeUtils::One_Day_Second;
    const bool isBack = (user->lastOnlineTime >= 1 && now - user->lastOnlineTime >= away) ||
                        Preferences.GetInt("debug.regress.user") == 1;
    const bool hasGiftToTake = user->isRegressUser;  // from an earlier login, after which he did not see the welcome
    user->isRegressUser = (isBack || hasGiftToTake) && user->GetLevel() >= config->PlayerBackLevel;
    user->lastOnlineTime = now;
}

Ref<VGameDialogBase> VGameLogic::PopRegress() {
    auto user = VGameRuntime::UserData();
    auto config = VGameRuntime::GameConfig();
    if (!user->isRegressUser || VGameRuntime::Feature()->IsPlayerBack == 0) return nullptr;
    if (VLostLevelHelp::IsOpenTodayUnSafeReward())
        user->LostLevelData->ReceiveUnSafeReward(VLostLevelHelp::GetNowInt(), true);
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

void VGameLogic::On(GameEvents::GetRegressReward& e) {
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

// ---- the device ----
void VGameLogic::On(VSettingEvents::HighQualityEnabled& e) {
    Application::targetFrameRate = e.enabled ? 60 : 30;
    Log::Info("[ Game Quality ]: frameRate={0}", Application::targetFrameRate);
}

void VGameLogic::On(GameEvents::GameAskForQuit&) {
    using VelSDK::PayCN;
    for (const char* update : {"Main_Recommend_Update_Dialog", "Main_Compel_Update_Dialog"})
        if (VUIManager::FindDialogByName(update)) return;
    if (PayCN::IsSupportFunction(VChannelInfo::Function_Exit_Game))
        PayCN::CallFunction(VChannelInfo::Function_Exit_Game);  // the channel asks the player itself
    else
        VUIManager::PushDialog<VMainAndroidQuitDialog>("Main_Android_Quit_Dialog");
}

void VGameLogic::On(GameEvents::GameQuit&) { Application::Quit(); }

// ---- the server is out of reach, or knows the player elsewhere ----
void VGameLogic::On(GameEvents::CheckUserOffline& e) {
    if (VGameRuntime::HasLoggedIn) return e.callback(true);
    ShowMessage("TID_UI_NO_NETWORK_SYSTEM_DESC", {.pressed = loose([callback = e.callback](int) { callback(false); })});
}

void VGameLogic::On(GameEvents::ShowUserConflict&) {
    VUIManager::ClearDialogsTillLevel(1);
    Send<GameEvents::ProcessConflict>();
    auto reconnect = [](int) { Send<GameEvents::StartLogin>(); };
    auto dialog =  // in front of what the home shows meanwhile
        ShowMessage("TID_UI_OTHER_LOGIN", {.isTop = true, .button = "TID_UI_RECONNECT", .pressed = reconnect});
    dialog->DisableBackKey();
    dialog->backgroupButton->SetEnabled(false);
}

// ---- boosters are free in the level that introduces them ----
void VGameLogic::On(UserDataProps::Level& e) {
    auto& board = *VGameRuntime::UserData()->m3UserData;
    for (auto booster : VTableManager::GetBooster().entries)
        board.SetCurrentLevelBoosterUnlimited(booster->Id,
                                              booster->UnlockLevel == e.level && booster->UnlimitedIntro == 1);
}
