#include "game/account/VChannelProcessHelper.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/account/certification/VCertificationLogic.h"
#include "game/account/certification/VMainRealNameTipsDialog.h"
#include "game/account/certification/VMainUnderAgeTipsDialog.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

static VCertificationData& playersRecord() { return VCertificationHelper::CertificationData(); }
static constexpr const char* tipShownKey = VCertificationLogic::Key_Show_Under_Age_Tip;

// The lines are as testers know them: two lack a colon, and "playTime" is what is left of today's.
static std::string describeCertification() {
    const VCertificationData& record = playersRecord();
    auto limits = VGameTableTools::GetUnderageShoppingConfig(record.Age());
    return Join(
        {Format("Certificated:{0} age:{1} IsAdult:{2}", record.Certificated(), record.Age(), record.IsAdult()),
         Format("Guest_Time:{0} Reset_Time:{1} PlayedTimeAsGuest:{2} lockCountDown:{3}",
                VCertificationData::Guest_Player_Time, VCertificationData::Guest_Player_Reset_Time,
                record.PlayedTimeAsGuest(), record.GetLockedGuestCountDown()),
         Format("configTime:{0} playTime:{1} pop_Tip_config:{2} isPop:{3} startTime{4}",
                VCertificationHelper::GetUnderAgePlayerConfigTime(), record.TimeLeftToday(),
                VCertificationHelper::Under_Surplus_Time, Preferences.GetInt(tipShownKey, -1),
                record.StartPlayedTime()),
         Format("oncePrice{0} monthPrice:{1} totalPrice:{2} lastBuyTime:{3}", limits ? limits->BuyingLimitOnce : -1,
                limits ? limits->BuyingLimitMonth : -1, record.TotalPurchaseThisMonth, record.lastPurchaseTime()),
         Format("Certification Enabled:{0} Underage:{1} pop:{2}", VGameRuntime::CertificationEnabled(),
                VGameRuntime::CertificationUnderageEnabled(), VGameRuntime::CertificationPopEnabled()),
         Format("IsUseChannelRealName:{0}", VChannelProcessHelper::IsUseChannelRealName())},
        "\n");
}

static void closeTips() {
    for (const char* name : {VMainUnderAgeTipsDialog::TemplateName, VMainRealNameTipsDialog::TemplateName})
        if (auto dialog = VUIManager::FindDialogByName(name)) dialog->OnClose();
}

static void delayLastPurchase() {
    VCertificationData& record = playersRecord();
    record.lastPurchaseTimeInt = PhoneTime::Of(record.lastPurchaseTime().AddMonths(1));
    VUserData::Current()->NotifyDataChange();
}

static void setBirthday(int date) {
    const LocalDate morning(GameUtils::ConvertStampToDateTime(date, 8));
    playersRecord().BirthdayInt = PhoneTime::Of(morning);
    VUserData::Current()->NotifyDataChange();
}

static const DebugCommands certificationCommands(257, [](VCommonDebugDialog& dialog) {
    constexpr auto group = ItemGroup::None;
    dialog.AddLine("certification", &describeCertification);
    dialog.AddButton("[防沉迷]实名开关", [] {
        VGameRuntime::server.CertificationEnabled = !VGameRuntime::CertificationEnabled();
        closeTips();
    }, group);
    dialog.AddButton("[防沉迷]沉迷开关", [] {
        VGameRuntime::server.CertificationUnderageEnabled = !VGameRuntime::CertificationUnderageEnabled();
        closeTips();
    }, group);

    int& number = dialog.Keep(-1);  // an amount, or a date: 20100131
    dialog.AddInputField("[防沉迷]相关输入", Typed(number, {.otherwise = 0}), group, {.placeholder = "配置相关"});
    dialog.AddButton("[防沉迷]月充值", [&number] {
        playersRecord().TotalPurchaseThisMonth = number;
        VUserData::Current()->NotifyDataChange();
    }, group);
    dialog.AddButton("[防沉迷]充值加1月", &delayLastPurchase, group);
    dialog.AddButton("[防沉迷]年龄", [&number] { setBirthday(number); }, group);
    dialog.AddButton("[防沉迷]清除popPref", [] { Preferences.Delete(tipShownKey); }, group);
    dialog.AddButton("[防沉迷]重置实名制", [] {
        Preferences.Delete(tipShownKey);
        playersRecord().ResetCertificationInfo();
    }, group);
});
