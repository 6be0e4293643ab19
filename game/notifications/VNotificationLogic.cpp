#include "game/notifications/VNotificationLogic.h"

#include "engine/scene/Application.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/notifications/NotificationPass.h"
#include "game/notifications/VMainNotificationDialog.h"
#include "game/notifications/VMainNotificationGuideDialog.h"
#include "game/platform/VPlatformUtils.h"
#include "game/platform/VSDKManager.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/VUIManager.h"

LOGIC(VNotificationLogic, 860);

using Occasion = RequestNotificationType;

static constexpr const char* STATE_DENIED = "denied";

// ---- what the preferences remember ----

static bool wasGranted() {
    return Preferences.GetString(VNotificationLogic::KEY_NOTIFICATION_PERMISSION_STATE) == VSDKManager::Authorized;
}
static int systemPromptFlag() { return Preferences.GetInt(VNotificationLogic::KEY_REQUEST_NOTIFICATION_AUTHORIZATION); }
static bool hasWithdrawn() { return Preferences.GetInt(VNotificationLogic::KEY_USER_CLOSE_AUTHORIZATION) == 1; }
static int closeCount() { return Preferences.GetInt(VNotificationLogic::KEY_NOTIFICATION_REQUEST_CLOSE_COUNT); }

static std::string lastShowKey(Occasion type) {
    return Format(VNotificationLogic::KEY_NOTIFICATION_TYPE_LAST_SHOW_TIME,
                  VNotificationLogic::GetRequestNotificationGroupName(type));
}

static int secondsSince(int time) { return PhoneTime::Now() - PhoneTime(time); }

// Who was often asked in vain, or has withdrawn his permission, is left alone for longer.
static int cooldown() {
    const auto& seconds = VGameRuntime::GameConfig()->NotificationRequestCd;
    if (hasWithdrawn()) return seconds[2];
    return closeCount() >= 3 ? seconds[1] : seconds[0];
}

std::string VNotificationLogic::GetRequestNotificationGroupName(Occasion type) {
    if (type == Occasion::Days8 || type == Occasion::DailyTask) return "Days8_DailyTask";
    return NameOf(type == Occasion::EventPreNotice ? Occasion::FestivalNotice : type);
}

// The system shows its own question only once.
static void useSystemPrompt() {
    VPlatformUtils::Instance().RequestNotificationAuthorization();
    Preferences.SetInt(VNotificationLogic::KEY_REQUEST_NOTIFICATION_AUTHORIZATION, 1);
}

static void promptWhoHasComeFar() {
    const int level = VGameRuntime::GameConfig()->NotificationRequestPassLevel;
    if (level <= 0 || VUserData::Current()->GetLevel() <= level || systemPromptFlag() == 1) return;
    Log::Info("RequestNotificationAuthorization 002 {0}", systemPromptFlag());
    useSystemPrompt();
}

// ---- life ----

// From now on each pause makes the notifications anew. Who leaves while the game loads keeps those that he has.
void VNotificationLogic::registerEvents() {
    VPlatformUtils::Instance().ClearNotifications();
    Listen(Application::paused, [this](bool paused) {
        if (!paused) HandleApplicationPause(false);  // VLeavingLogic tells when he goes
    });
    OfferPopDialog(this, VPopEvent::check_notification_8days,
                   [this] { return OfferIfDue(_asksAfterEightDays, Occasion::Days8); });
    OfferPopDialog(this, VPopEvent::check_notification_clearall, [this] {
        promptWhoHasComeFar();
        return OfferIfDue(_asksAfterLastLevel, Occasion::AllLevelClear);
    });
    Listen<SDKManagerEvents::SDKManagerCB>([this](auto& e) {
        if (e.cbType == SDKManagerEvents::CBType::VelSDK_GetNotificationSettings) OnAnswer(e.cbStr);
    });
    RefreshNotificationState();
}

void VNotificationLogic::HandleApplicationPause(bool paused) {
    if (!paused) RefreshNotificationState();
    VPlatformUtils::Instance().ClearNotifications();
    if (!paused || !VGameSettings::Instance()->notificationEnabled()) return;
    Log::Info("VNotificationLogic CheckOpenNotification isOpen:True");
    NotificationPass().ScheduleNotifications();
}

void VNotificationLogic::On(GameEvents::DebugScheduleNotifications&) { NotificationPass().ScheduleNotifications(); }

// ---- the permission ----

void VNotificationLogic::OnGetNotificationAuthorization(Callback<bool> callBack) {
    _waitingForAnswer.push_back(std::move(callBack));  // first: the answer may come within the call
    VPlatformUtils::Instance().GetNotificationAuthorization();
}

void VNotificationLogic::OnAnswer(const std::string& state) {
    const bool hadIt = wasGranted(), isGranted = state == VSDKManager::Authorized;
    if (systemPromptFlag() == 0 && state == STATE_DENIED) {
        Log::Info("VNotificationLogic old user request notification");
        Preferences.SetInt(KEY_REQUEST_NOTIFICATION_AUTHORIZATION, 1);
    }
    if (hadIt && !isGranted) Preferences.SetInt(KEY_USER_CLOSE_AUTHORIZATION, 1);
    _isGranted = isGranted;
    VGameRuntime::SetNotifyAuthorizationState(state);
    Preferences.SetString(KEY_NOTIFICATION_PERMISSION_STATE, state);
    Preferences.Save();
    Log::Info("VNotificationLogic GetNotificationAuthorization isPermission:{0} isLastOwned:{1}", isGranted, hadIt);

    if (_waitingForAnswer.empty()) Log::Warning("VNotificationLogic GetNotificationAuthorization callBack is null");
    for (auto& callBack : std::exchange(_waitingForAnswer, {})) callBack(isGranted);
}

// The player's own switch is left alone for as long as the permission stays.
void VNotificationLogic::RefreshNotificationState() {
    OnGetNotificationAuthorization(loose([hadIt = wasGranted()](bool isGranted) {
        Log::Info("VNotificationLogic RefreshNotificationState isAuth:{0} isLastAuth:{1}", isGranted, hadIt);
        if (!isGranted || !hadIt) VGameSettings::Instance()->SetNotificationEnabled(isGranted);
    }));
}

// He has said yes to our dialog.
void VNotificationLogic::On(GameEvents::HandleNotificationState& e) {
    OnGetNotificationAuthorization(loose([type = e.requestType](bool isGranted) {
        if (isGranted) {
            VGameSettings::Instance()->SetNotificationEnabled(true);
        } else if (systemPromptFlag() != 1) {
            Send(GameEvents::BiNotificationAuth::Create(type, "first"));
            Log::Info("RequestNotificationAuthorization 001 False, False, {0}", systemPromptFlag());
            useSystemPrompt();
        } else if (auto guide = VUIManager::PushDialog<VMainNotificationGuideDialog>(
                       VMainNotificationGuideDialog::TemplateName)) {
            guide->Init(type);
        }
    }));
}

// ---- the offer ----

void VNotificationLogic::On(GameEvents::CycleRewardReceiveCloseDialog& e) {
    if (e.isPopupShow)
        _asksAfterEightDays = true;
    else
        CheckShowNotificationDialog(Occasion::Days8, {});
}

void VNotificationLogic::On(GameEvents::BiNotificationAuth& e) {
    static const Dict<Occasion, std::string> slots{{Occasion::Hand, "manual"},
                                                   {Occasion::Days8, "8days"},
                                                   {Occasion::DailyTask, "daily"},
                                                   {Occasion::FestivalBuyFurGroup, "festival_room"},
                                                   {Occasion::FestivalNotice, "herald"},
                                                   {Occasion::BeginnerFestivalIapGift, "buy_gift"},
                                                   {Occasion::EventPreNotice, "event_notice"},
                                                   {Occasion::MembershipPaySuccess, "vip_member"},
                                                   {Occasion::AllLevelClear, "levels_clear"}};
    Send(BiEvents::VGB_Notification::Create(e.step, slots.Get(e.requestType)));
}

void VNotificationLogic::CheckShowNotificationDialog(Occasion type, Callback<Offer> dialogCallBack) {
    OnGetNotificationAuthorization(
        loose([=](bool isGranted) { dialogCallBack(CheckShowNotificationDialogNoDelay(isGranted, type)); }));
}

VNotificationLogic::Offer VNotificationLogic::OfferIfDue(bool& isDue, Occasion type) {
    return std::exchange(isDue, false) ? CheckShowNotificationDialogNoDelay(_isGranted, type) : nullptr;
}

VNotificationLogic::Offer VNotificationLogic::CheckShowNotificationDialogNoDelay(bool isPermission, Occasion type) {
    const bool isOn = VGameSettings::Instance()->notificationEnabled();
    Log::Info("VNotificationLogic CheckShowNotificationDialogNoDelay isPermission:{0} notificationEnabled:{1}",
              isPermission, isOn);
    if (isPermission && (isOn || type == Occasion::Hand)) return nullptr;
    return TryShowNotificationDialog(type);
}

// Each objection tells why no dialog is offered; it is empty when nothing speaks against one.
static std::string objectionOfTheScreen() {
    if (Ask<GameEvents::IsInGame>()) return "isInGame";
    return VUIManager::GetDialogDepth() > 1 ? "dialog > 1" : "";
}

static std::string objectionOfTheRoom() {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    if (!room) return "curRoom is null";
    if (room->FurnitureOwnedCount() < 3) return "FurnitureOwnedCount not enough 3";
    auto story = VGameRuntime::GetLogic<VStoryLogic>();
    if (story && (story->HasStoryRunning() || story->TriggerStoryLater() || story->NewRoomTriggerLater() ||
                  story->TriggerDialogItemLater()))
        return Format(
            "Trigger Story HasStoryRunning:{0} TriggerStoryLater:{1} NewRoomTriggerLater:{2} "
            "TriggerDialogItemLater:{3}",
            story->HasStoryRunning(), story->TriggerStoryLater(), story->NewRoomTriggerLater(),
            story->TriggerDialogItemLater());
    return room->AllDecoratedAndSelectId() ? "Decorated" : "";
}

static std::string objectionTo(Occasion type) {
    if (VPlatformUtils::Instance().GetPlatform() == "Android") return "android Not Supported";
    auto player = VUserData::Current();
    if (!player) return "userData is null";
    if (type != Occasion::Hand && player->GetLevel() < VGameRuntime::GameConfig()->NotificationRequestLevel)
        return Format("level not enough  level:{0}", player->GetLevel());
    const int lastShown = Preferences.GetInt(lastShowKey(type));
    if (lastShown > 0 && Clocks::LeftOf(cooldown(), cooldown() - secondsSince(lastShown)) > 0)
        return Format("cdTime offset:{0} cdTime:{1} type:{2}", secondsSince(lastShown), cooldown(), NameOf(type));
    if (type == Occasion::DailyTask || type == Occasion::BeginnerFestivalIapGift) return objectionOfTheScreen();
    return type == Occasion::FestivalBuyFurGroup ? objectionOfTheRoom() : "";
}

VNotificationLogic::Offer VNotificationLogic::TryShowNotificationDialog(Occasion type) {
    Log::Info("VNotificationLogic TryShowNotificationDialog name:{0} isUserClose:{1} closeCount:{2}",
              GetRequestNotificationGroupName(type), hasWithdrawn(), closeCount());
    if (const std::string objection = objectionTo(type); !objection.empty()) {
        Log::Info("VNotificationLogic TryShowNotificationDialog {0}", objection);
        return nullptr;
    }
    auto dialog = VUIManager::PushDialog<VMainNotificationDialog>(VMainNotificationDialog::TemplateName);
    if (!dialog) return nullptr;
    dialog->Init(type, [] { Preferences.SetInt(KEY_NOTIFICATION_REQUEST_CLOSE_COUNT, closeCount() + 1); });
    if (type != Occasion::Hand) Preferences.SetInt(lastShowKey(type), PhoneTime::Now().Number());
    return dialog;
}

// ---- for the debug dialog ----

void VNotificationLogic::ClearNotificationAuthData() {
    Preferences.SetInt(KEY_NOTIFICATION_REQUEST_CLOSE_COUNT, 0);
    Preferences.SetString(KEY_NOTIFICATION_PERMISSION_STATE, STATE_DENIED);
    Preferences.SetInt(KEY_USER_CLOSE_AUTHORIZATION, 0);
    Preferences.SetInt(KEY_REQUEST_NOTIFICATION_AUTHORIZATION, 0);
    for (Occasion type : AllOf<Occasion>()) Preferences.SetInt(lastShowKey(type), 0);
}

static void printCooldowns() {
    std::string text;
    for (Occasion type : AllOf<Occasion>()) {
        const int lastShown = Preferences.GetInt(lastShowKey(type)), passed = secondsSince(lastShown);
        Log::Info("VNotificationLogic PrintNotificationAuthData cdTime offset:{0} cdTime:{1} type:{2}", passed,
                  cooldown(), NameOf(type));
        text += Format("type:{0} cdTime offset:{1} cdTime:{2}  lastTime:{3} leftTime:{4}   ", NameOf(type), passed,
                       cooldown(), lastShown, cooldown() - passed);
    }
    Send(GameEvents::DebugSetValue::Create("notification cd=", text));
}

void VNotificationLogic::PrintNotificationAuthData() {
    const std::string before =
        Format("closeRequestNotificationCount:{0} isUserClose:{1} isLastAuth:{2} isRequestSystem:{3}", closeCount(),
               hasWithdrawn(), wasGranted(), systemPromptFlag() == 1);
    OnGetNotificationAuthorization(loose([before](bool) {
        Log::Info("VNotificationLogic PrintNotificationAuthData {0}", before);
        printCooldowns();
    }));
}
