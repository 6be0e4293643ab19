#include "engine/core/Digest.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VChannelInfo.h"
#include "game/account/certification/VCertificationLogic.h"
#include "game/account/certification/VMainRealNameTipsDialog.h"
#include "game/account/certification/VMainUnderAgeTipsDialog.h"
#include "game/account/certification/VRC4Encryption.h"
#include "game/account/login/ServerConfig.h"
#include "game/events/Ask.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/VPopEvent.h"
#include "game/shop/purchase/StoreTypes.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
using Helper = VCertificationHelper;
constexpr const char *adult = "110000199001010005", *child = "110000201601010009";
constexpr const char *form = "Main_Real_Name_Tips_Dialog", *waiting = "Main_Real_Name_Verify_Dialog";
constexpr const char *result = "Main_Real_Name_Result_Dialog", *underAge = "Main_Under_Age_Tips_Dialog";

VCertificationData& record() { return Helper::CertificationData(); }
void setLocalTime(DateTime time) { Clock::SetUtc(time.AddSeconds(-Clock::zone)); }

struct CertificationRules : LivePlayer {};

struct Certification : Accounts {
    Certification() { Server().settings.certification = true; }
    static void StartAtTheForm() {
        Start();
        ASSERT_TRUE(RunUntil([] { return IsOpen(form); }));
        World::Run(1);
    }
    static void Enter(const std::string& name, const std::string& number) {
        auto look = Helper::GetRealNameTipsDialog()->GetCurTipUi();
        look->nameInputField->Set(name);
        look->cardInputField->Set(number);
        look->OnClickCheckRealName("manual");
        World::Run(1);
    }
    static void Look(const char* dialog, const char* shot) {
        ASSERT_TRUE(IsOpen(dialog)) << VUIManager::DumpUIStack();
        ExpectUsable(VUIManager::FindDialogByName(dialog));
        Shot(shot);
    }
    static bool IsLockedOutAt(DateTime time) {
        setLocalTime(time);
        World::Run(5.5);
        auto dialog = VUIManager::FindDialogByName(underAge).as<VMainUnderAgeTipsDialog>();
        return dialog && dialog->TipType() == UnderAgeTipType::Fixed;
    }
    // Answers why he may not buy for this price. When he may, it answers nothing, and he has paid.
    static std::string Buy(int price) {
        Fill(VTableManager::GetIapStore(), {{{"ID_ID", "1"},
                                             {"ID_PURCHASE_DOLLAR", std::to_string(price)},
                                             {"ID_PRODUCT_IDENTIFIER_ANDROID", "gems"}}});
        std::string reason = "unanswered";
        Send(GameEvents::CertificationVerifyPurchase::Create(VTableManager::GetIapStoreByID(1),
                                                             loose([&](auto told) { reason = told; })));
        if (reason.empty()) Send(GameEvents::IAP_PurchaseVerified::Create("gems", "1", {}, "", {}, ""));
        return reason;
    }
    static bool KeepsEntries() { return Secrets.Has(VCertificationLogic::TempINKey + Player().GetUserId()); }
    static int Checks() { return Log::Count("WWW req: https://certification.invalid/idcard/authentication/check"); }
};
}  // namespace

TEST_F(CertificationRules, WhichNumbersAndNamesCanBeRight) {
    const std::pair<const char*, const char*> numbers[] = {
        {adult, "1990-01-01"},
        {"11010519491231002X", "1949-12-31"},  // the standard's own example
        {"11010519491231002x", "1949-12-31"},
        {"110000199001010006", ""},  // the check character
        {"100000199001010003", ""},  // the province
        {"110000199002300004", ""},  // the day
        {"110000202701010000", ""},  // the year
        {"11000019900101000", ""},
        {"1100001990010100X5", ""},
    };
    for (auto [number, birthday] : numbers) {
        auto read = Helper::CheckCardReturnAge(number);
        EXPECT_EQ(read ? read->Text("yyyy-MM-dd") : "", birthday) << number;
    }
    for (auto* name : {"小满", "A.b", "买买提·艾力", "abcdefghijklmno"})
        EXPECT_TRUE(Helper::CheckChineseText(name)) << name;
    for (auto* name : {"满", "小m", "a b", "abcdefghijklmnop", ""})
        EXPECT_FALSE(Helper::CheckChineseText(name)) << name;
}

TEST_F(CertificationRules, APlayerComesOfAgeAboutHisBirthday) {
    record().SetCertificationInfo(LocalDate::Of(2006, 6, 2), CertificationState::Certified, "pi");
    setLocalTime(DateTime::Of(2024, 5, 31, 12));
    EXPECT_EQ(Helper::GetBiCertificationState(), "teenager");
    setLocalTime(DateTime::Of(2024, 6, 1, 12));
    EXPECT_EQ(Helper::GetBiCertificationState(), "adult");
    record().SetCertificationInfo(CertificationState::Failed, "");
    EXPECT_EQ(record().Age(), 0);
}

TEST_F(CertificationRules, TheRecordIsSavedEncipheredAndSurvivesDamage) {
    constexpr const char* password = "tqrvbadw";
    EXPECT_EQ(Hex(VRC4Encryption::Transform("Key", "Plaintext")), "bbf316e8d940af0ad3");
    record().SetCertificationInfo(LocalDate::Of(1970, 1, 2, 8), CertificationState::Pending, "号");
    Json save = ToJson(*user);
    std::string data = save["_certificationData"]["_data"];
    EXPECT_EQ(data.substr(0, 16), "4gahtSqIC6VPd0Zg");
    EXPECT_EQ(VRC4Encryption::Decrypt(password, data),
              R"({"_birthdayInt":86400,"_todayPlayedTime":0,"_lastPurchaseTimeInt":0,"_totalPurchaseThisMonth":0,)"
              R"("_hasClaimedReaward":true,"_playedTimeAsGuest":0,"_lockedTimeAsGuestInt":0,"_age":0,)"
              R"("_startPlayedTimeInt":0,"_zxbCertState":1,"_pi":"号"})");

    std::string unfit = VRC4Encryption::Encrypt(password, R"({"_zxbCertState":1,"_pi":[]})");
    for (const std::string& text : {data, data.substr(4), std::string("no base 64"), unfit}) {
        VUserData read;
        save["_certificationData"]["_data"] = text;
        read.Load(save);
        EXPECT_EQ(read.CertificationData->Certificating(), text == data);
    }
    EXPECT_TRUE(Logged("the certification record cannot be read"));
}

TEST_F(CertificationRules, AGuestsHourIsCountedAndBeginsAgainAfterFifteenDays) {
    for (int times = 0; times < 5; ++times) record().CheckPlayTime(1000.9f);
    EXPECT_EQ(record().PlayedTimeAsGuest(), 4000) << "whole seconds, and none after his hour";
    setLocalTime(Clock::Local().AddDays(15));
    record().CheckPlayTime(5);
    EXPECT_FALSE(record().LockedAsGuest());
}

TEST_F(CertificationRules, TheHalfHourTipCountsDownToTheEnd) {
    Clock::SetUtc(DateTime::Of(2027, 1, 31, 12, 35));
    VUIManager::PushDialog<VMainUnderAgeTipsDialog>(VMainUnderAgeTipsDialog::TemplateName)
        ->Init(UnderAgeTipType::SurplusHalf);
    World::Run(1);
    ExpectUsable(VUIManager::GetTop());
    Shot("half-hour");
    auto countdown = VUIManager::GetTop()->object->FindBelow("timeObj");
    EXPECT_TRUE(countdown->Active());
    Clock::SetUtc(DateTime::Of(2027, 1, 31, 13));
    World::Run(1.1);
    EXPECT_FALSE(countdown->Active());
}

TEST_F(CertificationRules, AnUnreadableSwitchOfTheServerEndsOnlyTheLimitsOfMinors) {
    ServerSwitches& switches = VGameRuntime::server;
    switches.CertificationEnabled = switches.CertificationUnderageEnabled = true;
    const Json older = {
        {"certification_enable_new", "x"}, {"certification_channels", ""}, {"certification_underage", "x"}};
    ApplyServerConfig(older);
    EXPECT_TRUE(switches.CertificationEnabled && switches.CertificationUnderageEnabled);
    const std::string channel = Lower(VChannelInfo::GetChannelName());
    for (auto [limits, areOn] : {std::pair{"1", true}, {"x", false}}) {
        const Json newer = {{"certification_underage_new", limits}, {"certification_underage_channels", channel}};
        ApplyServerConfig(newer);
        EXPECT_EQ(switches.CertificationUnderageEnabled, areOn) << limits;
    }
}

TEST_F(Certification, TheFormReturnsUntilAnAdultIsCertified) {
    StartAtTheForm();
    Look(form, "real-name");
    EXPECT_EQ(Buy(6), "not real Name");
    while (auto dialog = Helper::GetRealNameTipsDialog()) dialog->OnClose();
    ASSERT_TRUE(RunUntil([] { return IsOpen(form); }, 5.1));

    const std::array<const char*, 3> slips[] = {{"小满", "", "请填写完整"},
                                                {"小满", "1100", "身份证号格式不正确"},
                                                {"满", adult, "认证没有成功，请核对后重试"}};
    for (auto [name, number, tip] : slips) {
        Enter(name, number);
        EXPECT_TRUE(IsShown(tip)) << tip;
    }
    Look(form, "real-name-tip");
    EXPECT_EQ(Checks(), 0);

    Enter("王小满", adult);
    Look(result, "real-name-certified");
    EXPECT_FALSE(IsOpen(form));
    EXPECT_EQ(Buy(648), "");
    EXPECT_FALSE(IsLockedOutAt(DateTime::Of(2027, 1, 4, 3)));
    World::Run(60);
    EXPECT_TRUE(Log::Has("WWW rsp: https://certification.invalid/behavior/collection/loginout"));
    EXPECT_FALSE(Log::Has(adult) || Log::Has("王小满") || Log::Has(*record().Pi()));
}

TEST_F(Certification, AMinorKeepsToHisHoursAndHisLimits) {
    setLocalTime(DateTime::Of(2027, 1, 31, 20, 10));  // a Sunday
    StartAtTheForm();
    Enter("小满", child);
    VUIManager::PopDialog(result);
    EXPECT_FALSE(IsLockedOutAt(DateTime::Of(2027, 1, 31, 20, 59, 40)));
    EXPECT_EQ(Buy(51), "exceed once");
    for (int times = 0; times < 3; ++times) EXPECT_EQ(Buy(50), "");
    VOrderNotes& orders = VOrderNotes::OfPresentPlayer();
    OrderNote order = OrderNote::Of(VTableManager::GetIapStoreByID(1));
    order.id = "open";
    orders.Add(order);
    orders.BeginCheck({order.product, order.id, "store"});
    EXPECT_EQ(Buy(50), "exceed month") << "he may have paid the open one too";
    Player().AddTransaction(order.id);
    EXPECT_EQ(Buy(50), "");
    EXPECT_EQ(Buy(1), "exceed month");
    while (VUIManager::PopDialog("Common_Message_text_Dialog")) World::Run(1);

    EXPECT_TRUE(IsLockedOutAt(DateTime::Of(2027, 1, 31, 21)));
    World::Run(1);
    VUIManager::OnBackKey();
    Look(underAge, "time-out");
    EXPECT_GT(record().TodayPlayedTime, 0);
    EXPECT_TRUE(IsLockedOutAt(DateTime::Of(2027, 1, 31, 23, 59, 59)));  // and into the Monday
    EXPECT_EQ(record().TodayPlayedTime, 0);
    EXPECT_TRUE(IsLockedOutAt(DateTime::Of(2027, 2, 1, 20, 10)));
    EXPECT_TRUE(IsLockedOutAt(DateTime::Of(2027, 2, 8, 19, 59, 40)));  // a Monday of the new year's holidays
    EXPECT_FALSE(IsLockedOutAt(DateTime::Of(2027, 2, 8, 20)));
    EXPECT_EQ(Buy(50), "");
}

TEST_F(Certification, WhoComesOfAgeIsLetIn) {
    setLocalTime(DateTime::Of(2027, 1, 31, 20, 10));
    StartAtTheForm();
    Enter("小满", "110000200902010008");
    VUIManager::PopDialog(result);
    EXPECT_TRUE(IsLockedOutAt(DateTime::Of(2027, 1, 31, 23, 59)));
    EXPECT_FALSE(IsLockedOutAt(DateTime::Of(2027, 2, 1, 0, 1)));
}

TEST_F(Certification, AMinorIsToldOfHisLastHalfHourOnceADay) {
    SkipOpening();
    setLocalTime(DateTime::Of(2027, 1, 30, 20, 10));  // a Saturday
    StartAtTheForm();
    Enter("小满", child);
    VUIManager::PopDialog(result);
    EXPECT_FALSE(Pops(VPopEvent::under_age_tips));
    for (int day : {30, 31}) {
        setLocalTime(DateTime::Of(2027, 1, day, 20, 40));
        EXPECT_TRUE(Pops(VPopEvent::under_age_tips)) << day;
        EXPECT_FALSE(Pops(VPopEvent::under_age_tips)) << day;
    }
}

TEST_F(Certification, APendingCheckOutlivesTheRunAndItsRefusalIsFinal) {
    Server().settings.certificationStatus = CertificationState::Pending;
    EarlierRun([] {
        StartAtTheForm();
        Enter("小满", adult);
        Look(waiting, "real-name-pending");
        World::Run(2);
    });
    for (auto* file : {"/preferences.json", "/secrets.json", "/standin/accounts.json"})
        EXPECT_EQ(Files::Read(dataFolder + file)->find(adult), std::string::npos) << file;

    Server().settings.certificationStatus = CertificationState::Failed;
    StartSettled();
    EXPECT_TRUE(KeepsEntries());
    EXPECT_FALSE(IsOpen(waiting) || IsOpen(form));
    ASSERT_TRUE(RunUntil([] { return IsOpen(result); }, 70));
    World::Run(6);
    VUIManager::OnBackKey();
    Look(result, "real-name-refused");
    EXPECT_FALSE(KeepsEntries() || IsOpen(form));
    EXPECT_EQ(Checks(), 0);
    Press(result, "OnConfirm");
    EXPECT_TRUE(IsOpen(form));
}

TEST_F(Certification, HisEntriesGoAlsoWhenAnotherPhoneHasHeardTheDecision) {
    Server().settings.certificationStatus = CertificationState::Pending;
    StartAtTheForm();
    Enter("小满", adult);
    EXPECT_TRUE(KeepsEntries());
    record().SetCertificationInfo(CertificationState::Certified, "pi");  // as the save of the cloud has it
    World::Run(60);
    EXPECT_FALSE(KeepsEntries());
}

TEST_F(Certification, InTheStrictModeAPendingPlayerWaits) {
    Server().settings.certificationStatus = CertificationState::Pending;
    *Server().settings.loginExtras = {{"config_vals", {{"real_name_enable", "2"}}}};
    StartAtTheForm();
    Enter("小满", adult);
    VUIManager::OnBackKey();
    EXPECT_TRUE(IsOpen(waiting));
    Server().settings.certificationStatus = CertificationState::Certified;
    EXPECT_TRUE(RunUntil([] { return record().Certificated(); }, 70));
    EXPECT_FALSE(IsOpen(waiting) || KeepsEntries());
}

TEST_F(Certification, AServiceThatDoesNotDecideCertifiesNobody) {
    StartAtTheForm();
    const std::pair<const char*, int> replies[] = {{R"({"errcode":2004})", 6},
                                                   {R"({"errcode":1001})", 1},
                                                   {R"({"errcode":0,"data":{"result":{}}})", 1},
                                                   {"{}", 1}};
    for (auto [reply, requests] : replies) {
        Network().tamper = [reply](WebRequest& exchange) {
            if (!exchange.url.ends_with("/check")) return;
            exchange.answer = reply;
            exchange.answerHeaders.clear();
        };
        int before = Checks();
        Enter("小满", adult);
        EXPECT_EQ(Checks() - before, requests) << reply;
        EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
        EXPECT_TRUE(IsOpen(form) && !record().Certificated());
    }
}

TEST_F(Certification, WhoSwitchesToAnotherAccountAboveHisLevelHasLeftIt) {
    SkipOpening();
    setLocalTime(DateTime::Of(2027, 1, 31, 20, 10));
    StartAtTheForm();
    Enter("小满", child);
    VUIManager::PopDialog(result);
    Settle();
    Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
    ASSERT_TRUE(RunUntil([] { return Ask<GameEvents::IsInGame>(); }));
    ASSERT_TRUE(IsLockedOutAt(DateTime::Of(2027, 1, 31, 21)));
    Press(underAge, "OnClickLogin");
    World::Run(8);
    Press("Main_Login_Dialog", "OnClickMobileLogin");
    SwitchTo(standin::Server::ReadyMobile);
    EXPECT_EQ(Player().GetLevel(), 6);
    EXPECT_FALSE(Ask<GameEvents::IsInGame>());
    EXPECT_TRUE(IsOpen("Main_Dialog"));
}

TEST_F(Certification, WhoLogsOutTwiceInARowDoesNotEscapeTheTimeOut) {
    SkipOpening();
    setLocalTime(DateTime::Of(2027, 1, 31, 20, 10));
    StartAtTheForm();
    Enter("小满", child);
    VUIManager::PopDialog(result);
    ASSERT_TRUE(IsLockedOutAt(DateTime::Of(2027, 1, 31, 21)));
    VUIManager::PopDialog(underAge);
    ASSERT_TRUE(RunUntil([] { return IsOpen(underAge); }, 5.1));  // from now on it is due every five seconds
    Press(underAge, "OnClickLogin");
    World::Run(6);
    Send<GameEvents::FromLogoutLoginDialogClose>();  // of the first log-out, whose screen closes only now
    Press("Main_Login_Dialog", "OnClickGuestLogin");
    EXPECT_TRUE(RunUntil([] { return IsOpen(underAge); }, 2));
}

TEST_F(Certification, TheFormLeadsToTheLoginAndComesBackForAGuest) {
    SkipOpening();
    StartAtTheForm();
    Helper::GetRealNameTipsDialog()->OnClickLogin();
    World::Run(8);
    EXPECT_FALSE(IsOpen(form));
    Shot("login-ways");
    Press("Main_Login_Dialog", "OnClickGuestLogin");
    EXPECT_TRUE(RunUntil([] { return IsOpen(form); }, 3));
}
