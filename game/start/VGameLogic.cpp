#include "game/start/VGameLogic.h"

#include "engine/host/Input.h"
#include "game/account/VChannelInfo.h"
#include "game/activities/VCalenderLogic.h"
#include "game/platform/PayCN.h"
#include "game/playerdata/VActiveDaysData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/shell/settings/VMainAndroidQuitDialog.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/VUIManager.h"

LOGIC(VGameLogic, 60);

void VGameLogic::registerEvents() {
    Listen(VelSDK::PayCN::OnGameServiceCallBack, [](VPayResult code, const std::string& data) {
        Log::Info("OnGameServiceCallBack code:{0} data:{1}", code,
                  code == VPayResult::GET_USER_INFO ? "(withheld)" : data);
        if (code == VPayResult::GAME_EXIT) Send<GameEvents::GameQuit>();
    });
}

// The back key does nothing during a tutorial, behind a fade, while the game waits for an answer, and while the home is
// changing: it would reach what the player cannot touch.
static bool isBackKeyFree() {
    const bool isHomeProtected = IsScreenProtected() && VUIManager::GetTop().as<IMainDialog>();
    return !VGameRuntime::IsIntroRunning() && !IsScreenCovered() && !isHomeProtected && !AreTouchesKeptOff();
}

void VGameLogic::Frame() {
    if (Input::back && isBackKeyFree()) VUIManager::OnBackKey();
}

// ---- days ----
// The calendar turns first. Else who hears of the new day may find an event that is over, and its successor not yet.
static void beginDay() {
    if (auto calendar = VGameRuntime::GetLogic<VCalenderLogic>()) calendar->ScheduleCheckEvents();
    Send<GameEvents::NormalDayRefresh>();
}

void VGameLogic::On(GameEvents::LoginFinished&) {
    if (RefreshNormalDayChange()) {
        beginDay();
        Send(GameEvents::AddNewInviteTaskProgress::Create("login", 1));
    } else {
        Send<GameEvents::NormalDayNotRefreshWhenLogin>();
    }
    TryRecordActiveDayInt();
    if (_updatePerSecHdl.Running()) return;  // from an earlier login
    _updatePerSecHdl = Repeat(1, [] {
        if (RefreshNormalDayChange()) beginDay();
        TryRecordActiveDayInt();
    });
}

bool VGameLogic::RefreshNormalDayChange() {
    auto user = VGameRuntime::UserData();
    int today = VTimeUtils::TimeToDateInt(GameDate::Now());
    if (user->lastRefreshNormalTime == today) return false;
    user->lastRefreshNormalTime = today;
    return true;
}

// The days on which the player was here, by the calendar on his wall.
void VGameLogic::TryRecordActiveDayInt() {
    auto& days = *VGameRuntime::UserData()->ActiveDaysData;
    int today = VTimeUtils::TimeToDateInt(LocalDate::Now());
    if (days.LastDayInt() != today) days.AddPayActiveDayList(today);
}

// ---- the device ----
void VGameLogic::On(VSettingEvents::HighQualityEnabled& e) {
    Application::targetFrameRate = e.enabled ? 60 : 30;
    Log::Info("[ Game Quality ]: frameRate={0}", Application::targetFrameRate);
}

void VGameLogic::On(GameEvents::GameAskForQuit&) {
    using VelSDK::PayCN;
    // An update that is offered has to be answered first.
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
    if (VGameRuntime::HasLoggedIn()) return e.callback(true);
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
